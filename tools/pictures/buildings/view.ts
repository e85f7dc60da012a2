/*
 * Composes a framed landscape from back to front: sky, sun, mountains, cloud, ground and then the
 * caller's content. All measures but a few small ones are shares of the width and height, so the
 * scene fits pictures of different size. The seed settles the mountains and, through a second
 * generator, the places of sun and cloud.
 */
import { gold, ink } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import { between, clipped, cutRect, d, downward, outline, path, rect } from '#tools/pictures/drawing/svg';
import type { Drawing } from '#tools/pictures/Picture';
import { cloud, type Hour, mountains, sun } from '#tools/pictures/scenery/landscape';

interface View {
  width: number;
  height: number;
  seed: string;
  hour: Hour;
  /** From the horizon to the front. */
  ground: string[];
  /**
   * In the picture's own coordinates, from its upper left corner. What reaches past the frame is
   * cut off.
   */
  content: string;
}

/** A small landscape in a frame. */
export function view({ width, height, seed, hour, ground, content }: View): Drawing {
  const layer = (inset: number): string => cutRect(inset, inset, width - 2 * inset, height - 2 * inset, 10);
  const horizon = height * 0.68;
  // Drawn from in the order sun, cloud place, cloud shape; another order would change existing
  // pictures.
  const random = randomFrom(`${seed}sun`);
  const scene =
    rect(0, 0, width, height, 0, between([0, 0], [0, horizon], ...hour.sky)) +
    sun(width * (0.14 + random() * 0.7), height * 0.26, height * 0.1, hour.sun) +
    mountains({
      seed,
      width,
      base: horizon,
      summits: { count: 5, low: height * 0.16, high: height * 0.46, width: width * 0.2 },
      colour: hour.far,
      mist: hour.mist,
      strokes: 0.5,
      depth: height * 0.3,
    }) +
    cloud(width * random(), height * 0.42, width * 0.26, Math.floor(random() * 90), { opacity: 0.75 }) +
    path(
      d`M0 ${horizon}Q${width * 0.26} ${horizon - 8} ${width * 0.52} ${horizon}T${width} ${horizon - 3}V${height}H0Z`,
      downward(...ground),
    ) +
    content;
  // The dark outline is 3 wide and runs along the clipping edge, so it covers the cut and ends
  // exactly at the picture's border.
  const svg =
    clipped(layer(1.5), scene) +
    path(layer(1.5), 'none', outline(ink.edge, 3)) +
    path(layer(4), 'none', { ...outline(gold[300], 1.6), opacity: 0.85 });
  return { width, height, svg };
}

export const meadow = ['#B9D09A', '#7FA878', '#4E7F68'];
