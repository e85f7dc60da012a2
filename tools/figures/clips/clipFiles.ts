/*
 * Turns a clip into a sheet of drawings and the JSON that says where each lies and how long it
 * stays. The names f0, f1 and so on tie a frame to its spot on the sheet.
 */
import type { Clip } from '#tools/figures/clips/Clip';
import { drawPage } from '#tools/figures/drawPage';
import { boxed } from '#tools/pictures/figures/parts';

const FRAME_RATE = 24;
/** Each drawing stays for so many frames. */
const HOLD = 2;
const LARGEST_SHEET = 2048;

interface ClipFiles {
  json: string;
  /** The sheet's name in the cache. */
  sheet: string;
}

/** The files of a clip, as the game's player reads them. */
export async function clipFiles(key: string, { draw, drawings }: Clip): Promise<ClipFiles> {
  // Shares are taken from the middle of each slot: four drawings give 0.125, 0.375, 0.625 and
  // 0.875, so neither 0 nor 1 is drawn.
  const shares = Array.from({ length: drawings }, (_, i) => (i + 0.5) / drawings);
  const frames = shares.map((share, i) => {
    const svg = draw(share);
    // A drawing without shapes stays off the sheet, but its frame still counts with its duration
    // and keeps the timing.
    const isEmpty = !/<(path|circle|ellipse|rect)/.test(svg);
    return isEmpty ? null : boxed({ name: `f${i}`, svg, joint: [0, 0] });
  });
  const { spots, file } = await drawPage(
    frames.filter((frame) => frame !== null),
    1,
    LARGEST_SHEET,
    0.3,
  );
  const res = Object.fromEntries(
    [...spots].map(([name, { x, y, width, height }]) => [name, { x, y, w: width, h: height }]),
  );
  const clip = {
    frameRate: FRAME_RATE,
    frames: frames.map((frame) => ({
      ...(frame && { res: frame.name, x: frame.box[0], y: frame.box[1] }),
      duration: HOLD,
    })),
  };
  return { json: JSON.stringify({ res, mc: { [key]: clip } }), sheet: file };
}
