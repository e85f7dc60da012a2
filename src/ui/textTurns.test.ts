/*
 * Opens a container full of texts on the stage and steps the ticker by hand, counting after each
 * step how many texts are written and renderable. The container's opacity decides whether they are
 * written together or take turns.
 */
import { Container, Text } from 'pixi.js';
import { afterEach, expect, test } from 'vitest';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { UIText } from '#ui/UIText';

const TEXTS = 30;

let window: Container;
afterEach(() => window.destroy({ children: true }));

/** How many texts show of a window with that opacity. */
function open(alpha: number): () => number {
  const texts = Array.from({ length: TEXTS }, (_, i) => Object.assign(new UIText(), { grow: true, text: `第${i}行` }));
  window = stage.addChild(new Container({ alpha, children: texts }));
  const views = texts.map(({ children }) => children.find((child) => child instanceof Text)!);
  return () => {
    ticker.step();
    return views.filter(({ text, renderable }) => text && renderable).length;
  };
}

test('what the player sees is written at once', () => {
  expect(open(1)()).toBe(TEXTS);
});

test('while a window fades in, each frame writes some of its texts; all are there when he can read them', () => {
  const frame = open(0);
  const counts = [frame(), frame(), frame()];
  // Compared with its own sorted copy: the count may stand still but must not fall from one frame
  // to the next.
  expect(counts).toEqual([...counts].sort((a, b) => a - b));
  expect(counts[0]).toBeLessThan(TEXTS / 2);
  // At half opacity the window no longer counts as faint, so the texts still waiting are written
  // in the next frame.
  window.alpha = 0.5;
  expect(frame()).toBe(TEXTS);
});

test('a text whose size somebody asks for still waits for its turn to show', () => {
  const frame = open(0);
  // Asking for the height must give a real size without using up the text's turn.
  for (const text of window.children as UIText[]) expect(text.height).toBeGreaterThan(0);
  expect(frame()).toBeLessThan(TEXTS / 2);
});
