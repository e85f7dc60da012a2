/*
 * Draws the grounds that other pictures and texts are laid on, coloured by quality or by union.
 * Each function derives its whole palette from one colour by lightening, darkening and mixing, so
 * a new colour needs no further values. Partner cards, filled or empty, share one size, one border
 * and one inner shape; the other grounds have measures of their own. Scenery is clipped to the
 * inner shape, so it may be drawn larger than the card.
 */
import { byQuality } from '#tools/pictures/controls/cells';
import { folded } from '#tools/pictures/controls/ornaments';
import { darken, gold, ink, jade, lighten, mix, paper, qualities } from '#tools/pictures/drawing/colours';
import {
  circle,
  clipped,
  cutRect,
  d,
  downward,
  outline,
  path,
  place,
  radial,
  rect,
  roundRect,
  silhouette,
} from '#tools/pictures/drawing/svg';
import { figure } from '#tools/pictures/figures/figure';
import { heroes } from '#tools/pictures/figures/looks';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { unions } from '#tools/tables/unions';

// What partners, pieces of equipment and cities stand on.

const [width, height] = [150, 192];
/**
 * Serves both as the filled ground and as the clip. It starts 1.5 units inside the dark field of
 * the border, which leaves a thin dark line around the scene.
 */
const inside = roundRect(7.5, 7.5, width - 15, height - 15, 8);

const border = (fill: string): string =>
  rect(0, 0, width, height, 14, '#16222A') +
  rect(1.5, 1.5, width - 3, height - 3, 13, fill) +
  rect(6, 6, width - 12, height - 12, 9, '#16222A');

/** A sky and a hill in the colour of the quality. */
function partnerCard(colour: string): Drawing {
  const sky = downward(mix(colour, '#1A2A38', 0.62), [mix(colour, '#2A4454', 0.25), 0.62], lighten(colour, 0.25));
  // T mirrors the control point before it, so the hills run on without a kink. The path closes
  // along the foot of the card.
  const hill = d`M0 ${height * 0.62}Q${width * 0.2} ${height * 0.46} ${width * 0.34} ${height * 0.58}T${width * 0.7} ${height * 0.56}T${width} ${height * 0.52}V${height}H0Z`;
  const svg =
    border(downward(lighten(colour, 0.55), [colour, 0.4], mix(colour, '#2A2030', 0.42))) +
    path(inside, sky) +
    clipped(
      inside,
      circle(width / 2, height * 0.42, width * 0.42, radial([lighten(colour, 0.7), 0, 0.75], [colour, 1, 0])) +
        path(hill, mix(colour, '#1F3A48', 0.5), { opacity: 0.4 }),
    );
  // Left, top, right, bottom: of the 192 units in height, the 84 between 44 and 64 are stretched.
  return { width, height, svg, slice: [24, 44, 24, 64] };
}

/** Waits for a partner. */
function emptyCard(): Drawing {
  // Placed at y 257, below the card's own 192, so the figure hangs over the foot and the clip cuts
  // it there.
  const somebody = place(silhouette(figure(heroes.male), [0.33, 0.47, 0.52]), {
    x: width / 2 - 2,
    y: height * 1.34,
    scale: 0.92,
    opacity: 0.5,
  });
  const dashes = { ...outline(jade[300], 1.6), 'stroke-dasharray': '8 7', opacity: 0.7 };
  const svg =
    border(downward('#5B737C', '#2F444E')) +
    path(inside, downward('#14222A', '#2A404B')) +
    clipped(inside, somebody) +
    rect(12, 12, width - 24, height - 24, 7, 'none', dashes);
  return { width, height, svg };
}

/** Something worn, on ink in the colour of its quality; its values stand on the paper below. */
function gearCard(quality: number, head = 190): Drawing {
  const colour = qualities[quality];
  // These hide the partner card's measures within this function. A head of 190 gives a height of
  // 240, one of 114 gives 164.
  const [width, height] = [296, head + 50];
  const layer = (inset: number, corner: number): string =>
    cutRect(inset, inset, width - 2 * inset, height - 2 * inset, corner);
  // Edge, sheet and slice all take their folds from here, so they stay in step. For a head of 190,
  // 196 units above and 24 below are kept, and 20 between them stretch.
  const fold = { height, top: head + 6, bottom: 24, tall: 522 };
  const edge = folded(fold, [lighten(colour, 0.35), 0], [colour, 0.4], [mix(colour, '#2A2030', 0.45), 1]);
  const sheet = folded(fold, [paper[50], 0], [paper[100], 0.4], [paper[200], 1]);
  const top = head - 50;
  // The ridge moves with the head: top is 140 for 190 and 64 for 114. The path ends at the head,
  // so the paper stays clear.
  const hills = `M0 ${head}V${top + 20}Q59 ${top - 22} 107 ${top + 16}T207 ${top + 10}T${width} ${top}V${head}Z`;
  const svg =
    path(layer(1.5, 14), edge, outline(ink.edge, 2.5)) +
    path(layer(6, 12), sheet, outline('#16222A', 2)) +
    clipped(
      layer(7, 11),
      rect(0, 0, width, head, 0, downward(mix(colour, '#14202C', 0.82), mix(colour, '#1C2F3C', 0.5))) +
        circle(width / 2, 0.45 * head, head / 2, radial([lighten(colour, 0.4), 0, 0.65], [colour, 1, 0])) +
        path(hills, '#0E181F', { opacity: 0.35 }) +
        rect(0, head, width, 3, 0, colour),
    );
  return { width, height, svg, slice: [24, fold.top, 24, fold.bottom] };
}

/** Land in the colour of a union, behind one of its cities. */
function cityGround(colour: string): Drawing {
  const size = 112;
  const layer = (inset: number): string => cutRect(inset, inset, size - 2 * inset, size - 2 * inset, 12);
  const land = downward(lighten(colour, 0.75), [lighten(colour, 0.45), 0.55], mix(colour, ink[600], 0.25));
  const svg =
    path(layer(1.5), land, outline(darken(colour, 0.6), 3)) +
    path(layer(5), 'none', { ...outline(gold[100], 1.6), opacity: 0.8 });
  return { width: size, height: size, svg, slice: [24, 24, 24, 24] };
}

/**
 * The first colour is dropped, so index 0 is quality 1 and is named partnerCard101.
 */
export const cards: Drawings = {
  ...Object.fromEntries(
    qualities.slice(1).map((colour, index) => [`partnerCard${101 + index}`, () => partnerCard(colour)]),
  ),
  partnerCardBg001: emptyCard,
  /** Names stand on it, at the foot of a card. */
  cardShade: () => ({
    width: 16,
    height: 60,
    svg: rect(0, 0, 16, 60, 0, downward(['#0E181F', 0, 0], ['#0E181F', 0.45, 0.9], ['#0E181F', 1, 0.96])),
    slice: [4, 0, 4, 0],
  }),
  ...Object.fromEntries(Object.entries(unions()).map(([id, { color }]) => [`img${id}Bg`, () => cityGround(color)])),
};

/**
 * byQuality passes the quality alone, so gearCard keeps its default head; the lower card has to
 * hand over 114 itself.
 */
export const gearCards: Drawings = {
  ...byQuality('gearCard', gearCard),
  ...byQuality('rollCard', (quality) => gearCard(quality, 114)),
};
