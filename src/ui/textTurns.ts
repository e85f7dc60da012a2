import type { Container } from 'pixi.js';
import { attempt } from '#engine/attempt';
import { stage } from '#engine/Stage';
import { FAINT, lettersAFrame, ONE } from '#engine/TextPipe';
import { ticker } from '#engine/Ticker';

interface Text extends Container {
  readonly text: string;
  write(): void;
  /** Nothing shows of it until it is written. */
  hold(): void;
}

const waiting = new Set<Text>();
let isGoingOn = false;

/**
 * Has the text written before the next frame is drawn. A window with dozens of them would make that frame late: while it
 * is only fading in, they take turns.
 */
export function writeSoon(text: Text): void {
  if (!waiting.size) ticker.callLater(writeAll);
  waiting.add(text);
}

function writeAll(): void {
  const texts = [...waiting];
  waiting.clear();
  const letters = texts.reduce((sum, { text }) => sum + text.length, 0);
  let left = isGoingOn ? lettersAFrame(letters) : ONE;
  isGoingOn = false;
  for (const text of texts) {
    const waits = isFaint(text);
    if (waits && left <= 0) {
      text.hold();
      writeSoon(text);
      isGoingOn = true;
      continue;
    }
    if (waits) left -= text.text.length;
    attempt('[Error]text', () => text.write());
  }
}

function isFaint(text: Container): boolean {
  let alpha = 1;
  let top = text;
  for (let one: Container | null = text; one; one = one.parent) {
    alpha *= one.alpha;
    top = one;
  }
  return alpha < FAINT && top === stage;
}
