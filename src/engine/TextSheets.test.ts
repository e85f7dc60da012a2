/*
 * Runs TextSheets on a stubbed renderer and checks by the identity of textures and sources which
 * texts share a picture or a sheet. Uses are counted by key and not by Text object, so a leave may
 * come from another, equal text.
 */
import { Text, TextStyle, type WebGLRenderer } from 'pixi.js';
import { beforeEach, expect, test, vi } from 'vitest';
import { TextSheets } from '#engine/TextSheets';

const style = new TextStyle({ fontSize: 40 });
const textOf = (text: string) => new Text({ text, style });

let sheets: TextSheets;

beforeEach(() => {
  // With another webGLVersion, write gives null and no sheet is used.
  const renderer = { uid: 1, resolution: 1, context: { webGLVersion: 2 }, texture: { initSource: vi.fn() } };
  sheets = new TextSheets(renderer as unknown as WebGLRenderer);
});

const show = (text: Text) => sheets.getManagedTexture(text);
const leave = (text: Text) => sheets.decreaseReferenceCount(text.styleKey);

test('equal texts share a picture, also after a while; others stand beside it on the same sheet', () => {
  const first = show(textOf('云中客'));
  expect(show(textOf('云中客'))).toBe(first);
  const other = show(textOf('石破岳'));
  expect(other.source).toBe(first.source);
  expect(other.frame.intersects(first.frame)).toBe(false);
  for (let i = 0; i < 2; i++) leave(textOf('云中客'));
  expect(show(textOf('云中客'))).toBe(first);
});

test('however many texts come and go, they take a few sheets, and none loses its place while it shows', () => {
  const kept = textOf('宗门');
  const { x, y } = show(kept).frame;
  const sources = new Set();
  for (let i = 0; i < 1500; i++) {
    const text = textOf(`还有${i}年`);
    const { source, frame } = show(text);
    sources.add(source);
    // This show is never taken back, so kept stays in use and can't be forgotten, as the passing
    // texts can.
    expect(source === show(kept).source && frame.x === x && frame.y === y).toBe(false);
    leave(text);
  }
  expect(sources.size).toBeLessThanOrEqual(6);
});

test('where all sheets are full of what shows, a text gets a picture of its own, which equal ones share', () => {
  const texts = Array.from({ length: 2000 }, (_, i) => textOf(`第${i}行`));
  const pictures = texts.map(show);
  expect(new Set(pictures.map(({ source }) => source)).size).toBeGreaterThan(6);
  // It came when six sheets were full, so it has its own picture. Places that the others free
  // don't move it, as a picture of its own is looked for first.
  const last = texts.pop()!;
  texts.forEach(leave);
  expect(show(last)).toBe(pictures.at(-1));
});

test('after the graphics chip has lost everything, texts are written anew', () => {
  const text = textOf('云中客');
  const former = show(text);
  sheets.contextChange();
  // Its key is cleared already, so this goes on to the base class.
  leave(text);
  expect(show(text).source).not.toBe(former.source);
});
