// PixiJS, which comes along with the game's rules, asks for its browser as soon as it is imported.
globalThis.navigator ??= { userAgent: 'node', platform: 'node' } as Navigator;
