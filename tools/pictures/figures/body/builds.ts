import { round } from '#tools/pictures/drawing/svg';
import type { Point } from '#tools/pictures/figures/parts';

/** How a body differs from the one that all clothes are drawn for, as shares of its measures. */
interface Build {
  legs: number;
  /** From the hips to the neck, and the arms. */
  trunk: number;
  hips: number;
  shoulders: number;
  head: number;
  /** How far the neck comes before the hips. */
  lean?: number;
}

export const builds = {
  middle: { legs: 1, trunk: 1, hips: 1, shoulders: 1, head: 1 },
  sturdy: { legs: 1.06, trunk: 1.05, hips: 1.04, shoulders: 1.17, head: 0.98 },
  slight: { legs: 1, trunk: 0.98, hips: 0.88, shoulders: 0.84, head: 0.98 },
  tall: { legs: 1.24, trunk: 1.12, hips: 0.96, shoulders: 1.02, head: 0.94 },
  broad: { legs: 1.02, trunk: 1.1, hips: 1.14, shoulders: 1.32, head: 0.98 },
  giant: { legs: 1.1, trunk: 1.34, hips: 1.36, shoulders: 1.66, head: 0.95 },
  stout: { legs: 0.84, trunk: 1.04, hips: 1.42, shoulders: 1.24, head: 1.03 },
  stooped: { legs: 0.84, trunk: 0.86, hips: 1.08, shoulders: 1.06, head: 0.97, lean: 15 },
  child: { legs: 0.62, trunk: 0.76, hips: 0.86, shoulders: 0.78, head: 1.02 },
} satisfies Record<string, Build>;

export type BuildName = keyof typeof builds;

const HIPS = 96;
const NECK = 150;
const MIDDLE = 2;

/** Brings points and path data that were drawn for the middle build to another one. */
export function fitting(name: BuildName) {
  const { legs, trunk, hips, shoulders, lean = 0 }: Build = builds[name];
  const at = (x: number, y: number): Point => {
    const above = Math.min(1.2, Math.max(0, (-y - HIPS) / (NECK - HIPS)));
    const height = Math.min(HIPS, -y) * legs + Math.max(0, -y - HIPS) * trunk;
    return [MIDDLE + (x - MIDDLE) * (hips + (shoulders - hips) * above) + lean * above, -height];
  };
  return { at, sized: (data: string) => moved(data, at) };
}

/** Path data of absolute commands with each of its points moved. */
function moved(data: string, at: (x: number, y: number) => Point): string {
  let [x, y] = [0, 0];
  return data.replace(/([A-Z])([^A-Z]*)/g, (_, command: string, text: string) => {
    const numbers = (text.match(/-?[\d.]+/g) ?? []).map(Number);
    if (command === 'H') numbers.push(y);
    if (command === 'V') numbers.unshift(x);
    const points: string[] = [];
    for (let i = 0; i < numbers.length; i += 2) {
      [x, y] = [numbers[i], numbers[i + 1]];
      points.push(at(x, y).map(round).join(' '));
    }
    return (command === 'H' || command === 'V' ? 'L' : command) + points.join(' ');
  });
}

export type Fitting = ReturnType<typeof fitting>;
