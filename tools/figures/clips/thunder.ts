import type { Clip } from '#tools/figures/clips/Clip';
import { cel, contour, fading, glow, type InkName, inks, many, quick, show } from '#tools/figures/clips/paint';
import { randomFrom } from '#tools/pictures/drawing/random';
import { d, ellipse, path } from '#tools/pictures/drawing/svg';

// The nine bolts of a tribulation, each fiercer than the one before. The game shows them at twice their size and puts their
// lowest point below the feet.

const colours: InkName[] = ['ice', 'water', 'jade', 'indigo', 'violet', 'rose', 'gold', 'fire', 'blood'];
const TOP = -430;

/** A jagged bolt from the sky to (x, 0), as thick as `width`. */
function bolt(seed: string, x: number, width: number): string {
  const random = randomFrom(seed);
  const steps = 9;
  const bends = Array.from({ length: steps }, (_, i) => {
    const far = 1 - i / steps;
    return { x: x + (random() - 0.5) * 92 * Math.sqrt(far) + far * 30, y: TOP * far };
  });
  const left = bends.map((bend, i) => d`${bend.x - width * (1 - (i / steps) * 0.6)} ${bend.y}`);
  const right = bends.map((bend, i) => d`${bend.x + width * (1 - (i / steps) * 0.6)} ${bend.y + 12}`);
  return d`M${left.join('L')}L${x} 0L${right.reverse().join('L')}Z`;
}

function thunder(order: number): Clip {
  const ink = inks[colours[order - 1]];
  const width = 5 + order * 0.9;
  const count = 1 + Math.floor(order / 3);
  const draw = (share: number): string => {
    const flicker = Math.floor(share * 5);
    const strikes = many(count, (i) => {
      const shape = bolt(`thunder${order}${i}${flicker}`, (i - (count - 1) / 2) * 26, i ? width * 0.6 : width);
      return (
        path(shape, ink.main, { ...contour({ ...ink, dark: ink.main }, 9), opacity: 0.4 }) +
        path(shape, '#FFFFFF', contour({ ...ink, dark: ink.main }, 2.4))
      );
    });
    const splinters = many(4 + order, (i, random) => {
      const angle = Math.PI * (1 + (i + random()) / (4 + order));
      const far = quick(share) * (50 + order * 5);
      return show(cel('M0 -9L4 0L0 9L-4 0Z', ink, 1.6), {
        x: Math.cos(angle) * far,
        y: Math.sin(angle) * far * 0.8,
        turn: (angle * 180) / Math.PI + 90,
        scale: 1.3 - share,
        opacity: fading(share, 0.6),
      });
    });
    return (
      show(glow(80 + order * 5, ink, 0.8), { scale: [1, 0.4], opacity: fading(share, 0.5) }) +
      show(strikes, { opacity: fading(share, 0.75) }) +
      show(ellipse(0, 0, 70 + order * 4, 17, 'none', contour({ ...ink, dark: ink.light }, 4)), {
        scale: 0.3 + 0.7 * quick(share),
        opacity: fading(share, 0.5),
      }) +
      splinters
    );
  };
  return { drawings: 10, draw };
}

export const thunders: Record<string, Clip> = Object.fromEntries(
  colours.map((_, i) => [`thunder/thunder${i + 1}`, thunder(i + 1)]),
);
