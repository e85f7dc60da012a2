import { gold } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import { circle, cutRect, d, outline, path, place, radial, radialFrom } from '#tools/pictures/drawing/svg';
import { tongue } from '#tools/pictures/drawing/tongue';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// What a new roll comes out of, and skills as balls of light.

const TONGUES = 15;

/** Half of a ring of flames: the one behind what burns in it, or the one before it. */
function fire(isBehind: boolean): Drawing {
  const random = randomFrom('refining');
  const flames = Array.from({ length: TONGUES }, (_, index) => {
    const angle = (2 * Math.PI * index) / TONGUES + 0.2;
    const [x, y] = [140 + 98 * Math.cos(angle), 124 + 20 * Math.sin(angle)];
    const scale: [number, number] = [(30 + 12 * random()) / 40, (52 + 38 * random()) / 80];
    const flame = place(place(tongue, { scale }), { x, y, turn: -10 * Math.cos(angle) });
    return Math.sin(angle) < 0 === isBehind ? flame : '';
  });
  return { width: 280, height: 150, svg: flames.join('') };
}

/** Lies around a card. */
function glow(): Drawing {
  const card = path(cutRect(18, 18, 60, 60, 16), '#FFC95A', outline('#FFC95A', 8));
  return { width: 96, height: 96, svg: place(card, { blur: 8, opacity: 0.9 }), slice: [40, 40, 40, 40] };
}

export const refining: Drawings = {
  refineFireBack: () => fire(true),
  refineFireFront: () => fire(false),
  rollGlow: glow,
};

/** Both take the colour of the skill's quality. */
export const skillBalls: Drawings = {
  skillHalo: () => ({
    width: 112,
    height: 112,
    svg: circle(56, 56, 56, radial(['#FFFFFF', 0, 0.9], ['#FFFFFF', 0.45, 0.4], ['#FFFFFF', 1, 0])),
  }),
  skillBall: () => {
    const light = radialFrom([0.4, 0.34, 0.75], '#FFFFFF', ['#BFE2F6', 0.35], '#3F7FB4');
    return { width: 56, height: 56, svg: circle(28, 28, 26, light, outline(gold[100], 3)) };
  },
  skillArc: () => {
    const line = { ...outline('#BFF5E6', 2.4), 'stroke-dasharray': '2 9', opacity: 0.7 };
    return { width: 400, height: 130, svg: path(d`M6 64C122 -24 292 -4 394 126`, 'none', line) };
  },
};
