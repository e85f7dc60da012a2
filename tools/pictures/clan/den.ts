/*
 * Draws the moonlit ground of the den and two round marks for milestones. The scene is one string
 * painted from back to front, from the sky to the sparks, and then clipped. Its scattered stars
 * and sparks take their numbers from one seeded source that is made anew for each drawing, so
 * repeated drawings agree.
 */
import { gold } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  between,
  circle,
  clipped,
  cutRect,
  d,
  downward,
  ellipse,
  halo,
  outline,
  path,
  place,
  radialFrom,
  rect,
  sideward,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { mountains } from '#tools/pictures/scenery/landscape';

// The ground on which the clan's beast waits: a large moon, pillars with lights, a ring of runes.

const [width, height] = [582, 332];
const middle = width / 2;
const line = '#141C30';

/**
 * The foot at y 280 reaches below the floor's edge, which is near 262 at the pillars. The floor is
 * painted later and covers it.
 */
const pillar = (x: number): string =>
  place(
    path('M-15 280L-12 156H12L15 280Z', sideward('#7F8AA0', '#2B3450'), outline(line, 2.2)) +
      rect(-18, 146, 36, 12, 2, '#59647E', outline(line, 2)) +
      halo(0, 134, 30, '#7FF0DA', 0.8) +
      path('M0 120l8 13l-8 13l-8 -13Z', downward('#FFFFFF', '#3FC4AE'), outline(line, 1.8)),
    { x },
  );

function den(): Drawing {
  // The order of calls is part of the picture. The 26 stars take four numbers each, so 104 are
  // used up before the first spark; another number of stars would also move the sparks.
  const random = randomFrom('den');
  const star = () => {
    const at: [number, number] = [random() * width, random() * height * 0.5];
    return circle(...at, 0.8 + random() * 1.2, '#FFF3D6', { opacity: 0.3 + random() * 0.6 });
  };
  const spark = () => {
    // The radius r runs from 1.6 to 3.8 and sizes both parts: with r 2 the glow has radius 6 and
    // the core 1.6.
    const [x, y, r] = [50 + random() * 480, 40 + random() * 230, 1.6 + random() * 2.2];
    return halo(x, y, 3 * r, '#FFD36B', 0.8) + circle(x, y, 0.8 * r, '#FFF6D0');
  };
  // Left open, so that the stroke follows only the upper edge; the fill adds sides and bottom. The
  // edge rises from 266 at the sides to 253 in the middle.
  const floor = d`M0 ${height - 66}Q${middle} ${height - 92} ${width} ${height - 66}`;
  const ring = { ...outline('#FFC98A', 2), opacity: 0.7 };
  // The moon follows the stars and covers those behind it.
  const svg =
    rect(0, 0, width, height, 0, between([0, 0], [0, height * 0.86], '#14223C', '#2B3A62', '#7A4E74', '#E58A62')) +
    Array.from({ length: 26 }, star).join('') +
    halo(308, 148, 270, '#FFC08A', 0.8) +
    circle(308, 148, 152, radialFrom([0.5, 0.5, 0.5], '#FFFDF0', ['#FFF1CC', 0.7], '#FBD9A0')) +
    mountains({
      seed: 'den',
      width,
      base: height * 0.8,
      at: [
        [17, 150, 90],
        [137, 80, 80],
        [427, 90, 90],
        [547, 180, 110],
      ],
      colour: '#5A4474',
      mist: '#D98E74',
      strokes: 0.7,
      depth: 70,
    }) +
    pillar(44) +
    pillar(width - 44) +
    path(`${floor}V${height}H0Z`, downward('#4E5478', '#1E2740')) +
    stroke(floor, '#8A84A8', 2, 0.7) +
    ellipse(middle, height - 40, 214, 30, 'none', ring) +
    ellipse(middle, height - 40, 180, 23, 'none', ring) +
    Array.from({ length: 16 }, spark).join('');
  // The cut shape ends 40 below the picture, so only its upper corners show.
  return { width, height, svg: clipped(cutRect(0, 0, width, height + 40, 14), svg) };
}

/** Behind the number of a milestone. */
const mark = (...colours: string[]): Drawing => ({
  width: 42,
  height: 42,
  svg: circle(21, 21, 19, downward(...colours), outline('#4A260C', 2.2)),
});

export const trialDen: Drawings = {
  trialDen: den,
  milestoneNow: () => mark(gold[100], gold[500]),
  milestoneNext: () => mark('#D9C8A4', '#A8936A'),
};
