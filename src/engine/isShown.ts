import type { Container } from 'pixi.js';

/** What PixiJS says of an object that shows, with all that holds it. */
const SHOWN = 0b111;

export const isShown = ({ globalDisplayStatus }: Container): boolean => globalDisplayStatus === SHOWN;
