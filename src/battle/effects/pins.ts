import type { Container } from 'pixi.js';

const LOWEST = -2;
/** Above the depths at which figures stand. */
let highest = 1_000_000;

/** Keeps the child above all others of the container, also those that come later. */
export function pinToTop(container: Container, child: Container): void {
  container.sortableChildren = true;
  child.zIndex = ++highest;
}

/** Keeps the child below all others of the container. */
export function pinToBottom(container: Container, child: Container): void {
  container.sortableChildren = true;
  child.zIndex = LOWEST;
}

/** Keeps the child directly above the anchor. */
export function pinAboveAnchor(container: Container, anchor: Container, child: Container): void {
  container.sortableChildren = true;
  if (anchor.zIndex === 0) anchor.zIndex = -1;
  child.zIndex = anchor.zIndex + 0.5;
}
