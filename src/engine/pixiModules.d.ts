/**
 * Lets TypeScript accept imports of these three pixi.js subpaths, untyped.
 */
declare module 'pixi.js/events';
declare module 'pixi.js/filters';
declare module 'pixi.js/graphics';
