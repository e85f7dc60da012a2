/*
 * Draws the garments of the upper body and the belts as SVG strings, one function for each style,
 * looked up by key. A garment usually starts from the shared trunk shape and lays collars, panels
 * and trimmings over it, and since later strings cover earlier ones, the order of the additions
 * matters. Path data passes through the wearer's `sized` and single points through `at`, so a new
 * part has to do the same to stay in line with the rest. The shapes are centred near x 2 rather
 * than 0, as the trunk's top runs from -21 to 24. Colours come mainly from the wearer, so one
 * style suits many outfits.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { circle, clipped, downward, path, stroke } from '#tools/pictures/drawing/svg';
import type { Wearer } from '#tools/pictures/figures/look';
import { band, cloth, lined, shining, skinShade, steel } from '#tools/pictures/figures/paint';

// What covers the upper body, from the neck at y -150 to the hips at y -96.

const trunk = 'M-21 -147C-24 -128 -20 -112 -18 -94H20C22 -112 27 -128 24 -147C13 -153 -11 -153 -21 -147Z';
/** Two bands that cross on the chest, over a shirt. */
const collar = ({ sized }: Wearer, shirt: string, colour: string, width = 5.2): string =>
  path(sized('M-9 -152L4 -120L15 -152Z'), shirt, lined(1.8)) +
  band(sized('M-10 -151L5 -120'), colour, width) +
  band(sized('M16 -151L-14 -102'), colour, width);

/**
 * Fills and outlines the trunk in one step. Anything laid on top may therefore cover part of the
 * outline.
 */
const plain = ({ sized }: Wearer, colour: string): string => path(sized(trunk), cloth(colour), lined());

/**
 * Gives path data for rows of hanging arcs, without any clipping; the caller has to cut them to
 * the body.
 */
const scales = (rows: number[], sized: Wearer['sized']): string =>
  rows
    .map((y, row) => {
      // Odd rows shift by half a cup, so the scales interlock like roof tiles: even rows start at
      // -28, odd ones at -24.
      const start = -28 + (row % 2) * 4;
      // Seven cups of 8 make 56, so an even row spans -28 to 28 and an odd one -24 to 32, enough
      // to cross the trunk. The control point 7 below makes each cup sag by 3.5.
      const cups = Array.from({ length: 7 }, (_, i) => `Q${start + i * 8 + 4} ${y + 7} ${start + i * 8 + 8} ${y}`);
      return sized(`M${start} ${y}${cups.join('')}`);
    })
    .join('');

const fur = (data: string, colour: string): string => path(data, downward(lighten(colour, 0.45), colour), lined(2));

export const tops = {
  // The shirt and the wearer's trim fill the neck; the second band is painted over the first,
  // which settles which side of the robe lies on top.
  crossed: (wearer: Wearer) => plain(wearer, wearer.robe) + collar(wearer, wearer.second, wearer.trim),
  /** A light shirt under broad bands in the colour of the robe. */
  banded: (wearer: Wearer) => plain(wearer, wearer.second) + collar(wearer, wearer.second, wearer.robe, 7.5),
  round: (wearer: Wearer) => {
    const { sized, at, trim, robe } = wearer;
    // The trim follows the neckline 1 unit lower than the shirt's edge, covering the seam. The
    // darker line down the right side is the closure on which the two buttons sit.
    return (
      plain(wearer, robe) +
      path(sized('M-12 -152Q3 -134 18 -152Q3 -158 -12 -152Z'), lighten(wearer.second, 0.2), lined(1.8)) +
      stroke(sized('M-12 -151Q3 -133 18 -151'), trim, 3) +
      stroke(sized('M13 -143Q18 -120 17 -98'), darken(robe, 0.4), 1.8, 0.8) +
      [-132, -118].map((y) => circle(...at(17, y), 2.6, trim, lined(1.3))).join('')
    );
  },
  plate: (wearer: Wearer) => {
    const { sized, at, trim, robe } = wearer;
    // The robe and collar go down first because the steel starts only at y -139 and leaves the
    // neck and shoulders to them. The boss at (2, -120) hides the place where the ridge and the
    // cross line meet.
    return (
      plain(wearer, robe) +
      collar(wearer, wearer.second, trim) +
      path(sized('M-21 -139Q2 -126 25 -139L22 -104Q2 -96 -18 -104Z'), shining(steel), lined(2.2)) +
      stroke(sized('M2 -130V-101M-18 -122Q2 -112 23 -122'), darken(steel, 0.4), 1.8, 0.8) +
      circle(...at(2, -120), 5, trim, lined(1.8))
    );
  },
  scaled: (wearer: Wearer) => {
    const { sized, trim, robe } = wearer;
    const iron = mix(steel, robe, 0.35);
    // The trunk is outlined twice on purpose. The clipped scales run right up to the edge and
    // paint over the inner half of the first outline, so an unfilled path draws it again before
    // the collar is added.
    return (
      path(sized(trunk), shining(iron), lined()) +
      clipped(sized(trunk), stroke(scales([-139, -130, -121, -112, -103], sized), darken(iron, 0.5), 1.7, 0.85)) +
      path(sized(trunk), 'none', lined()) +
      path(sized('M-14 -153Q3 -128 19 -153Q3 -158 -14 -153Z'), cloth(robe), lined(1.8)) +
      stroke(sized('M-14 -152Q3 -127 19 -152'), trim, 3.2)
    );
  },
  vest: (wearer: Wearer) => {
    const { sized, skin, robe, trim } = wearer;
    // The trunk is painted as skin, then the two front panels go over it as one path with two
    // subpaths. At the hem they end at x -8 and 12, which leaves a gap of 20 for the chest, and
    // the trim follows those inner edges.
    return (
      path(sized(trunk), downward(skin, skinShade(skin, 0.5)), lined()) +
      stroke(
        sized('M3 -134V-106M-9 -130Q-3 -124 2 -127M4 -127Q9 -124 15 -130M-5 -112H10'),
        skinShade(skin, 1),
        1.8,
        0.8,
      ) +
      path(
        sized(
          'M-22 -147C-25 -128 -21 -112 -18 -94H-8C-8 -114 -6 -132 -10 -152ZM25 -147C27 -128 23 -112 20 -94H12C13 -114 12 -132 15 -152Z',
        ),
        cloth(robe),
        lined(2.2),
      ) +
      stroke(sized('M-9 -150C-6 -132 -8 -114 -8 -96M15 -150C12 -132 13 -114 12 -96'), trim, 2.4)
    );
  },
  apron: (wearer: Wearer) => {
    const { sized, dark, second, trim, at } = wearer;
    // The straps come after the apron so that their lower ends lie over its top corners, and the
    // two studs then cover the spots where they are fastened.
    return (
      plain(wearer, second) +
      collar(wearer, lighten(second, 0.3), wearer.robe) +
      path(sized('M-14 -132H16L20 -94H-18Z'), cloth(dark), lined(2.2)) +
      stroke(sized('M-14 -132L-16 -149M16 -132L20 -149'), dark, 4) +
      circle(...at(-12, -129), 2.2, trim) +
      circle(...at(14, -129), 2.2, trim)
    );
  },
  /** The skirt is tied above the breast. */
  highWaist: (wearer: Wearer) => {
    const { sized, robe, second, trim } = wearer;
    // The neckline is filled with skin and edged by the band, and the skirt then covers the body
    // from about y -132 down. The two ribbons start at -126, just under the trim band, and hang
    // loose over the skirt.
    return (
      plain(wearer, lighten(second, 0.1)) +
      path(sized('M-10 -152L3 -132L16 -152Z'), wearer.skin, lined(1.6)) +
      band(sized('M-11 -151L3 -131L17 -151'), robe, 3.4) +
      path(
        sized('M-22 -132Q2 -126 26 -132C25 -116 22 -108 22 -92H-20C-20 -108 -22 -116 -22 -132Z'),
        cloth(robe),
        lined(),
      ) +
      band(sized('M-22 -130Q2 -124 26 -130'), trim, 4) +
      stroke(sized('M8 -126C6 -114 10 -104 6 -92M11 -126C14 -116 13 -106 16 -94'), trim, 2.6)
    );
  },
  /** Closed at the side with loops, as riders wear it. */
  riding: (wearer: Wearer) => {
    const { sized, at, robe, second, trim } = wearer;
    // The loops sit at x 13, 16 and 19 as they go down, which keeps them close to the curve of the
    // closing band.
    return (
      plain(wearer, robe) +
      path(sized('M-12 -152Q2 -138 18 -152L14 -146Q2 -134 -8 -147Z'), second, lined(1.8)) +
      band(sized('M2 -142C16 -140 20 -126 18 -98'), second, 4.4) +
      [-136, -122, -108].map((y, i) => circle(...at(13 + i * 3, y), 2.7, trim, lined(1.3))).join('')
    );
  },
  furCollar: (wearer: Wearer) => {
    const { sized, robe, second, dark } = wearer;
    // The front seam begins at y -138, beneath the fur, so its upper end is hidden only because
    // the fur is painted last.
    return (
      plain(wearer, robe) +
      stroke(sized('M3 -138V-96'), dark, 3) +
      fur(
        sized(
          'M-25 -149C-29 -140 -22 -132 -15 -134C-12 -126 -4 -126 2 -128C8 -125 17 -126 20 -134C28 -132 33 -142 28 -150C18 -158 -14 -158 -25 -149Z',
        ),
        second,
      )
    );
  },
  /** A dark coat that stands open over something light. */
  open: (wearer: Wearer) => {
    const { sized, robe, second, dark, trim } = wearer;
    // The two coat fronts leave a gap of 17 at the hem, from x -6 to 11. The trim runs 1 unit
    // inside that gap, so it straddles the cut edge.
    return (
      plain(wearer, second) +
      band(sized('M-6 -151L4 -132L13 -151'), dark, 3.6) +
      path(
        sized(
          'M-22 -147C-25 -128 -21 -112 -18 -94H-6C-10 -112 -6 -132 -11 -153ZM25 -147C27 -128 23 -112 20 -94H11C15 -112 13 -132 17 -153Z',
        ),
        cloth(robe),
        lined(2.2),
      ) +
      stroke(sized('M-10 -151C-5 -132 -9 -112 -5 -96M16 -151C12 -132 14 -112 10 -96'), trim, 2.6)
    );
  },
} satisfies Record<string, (wearer: Wearer) => string>;

/**
 * A lookup by job, so a job added to the wearer's type needs a colour here too.
 */
const gem = (job: Wearer['job']): string =>
  ({ warrior: '#FF8A6A', archer: '#7FE0B0', enchanter: '#E7A6FF', wizard: '#8FE3F0' })[job];

/**
 * Belt shapes lie across the trunk's lower edge at y -94, so they hide the hem when painted over
 * the top.
 */
export const belts = {
  buckle: ({ sized, at, dark, trim, job }: Wearer) =>
    path(
      sized('M-21 -106Q1 -100 23 -106L24 -92Q1 -86 -22 -92Z'),
      downward(lighten(dark, 0.15), darken(dark, 0.2)),
      lined(2.2),
    ) +
    stroke(sized('M-19 -103Q1 -97 21 -103M-20 -94Q1 -88 22 -94'), trim, 1.6, 0.9) +
    circle(...at(2, -96), 5.8, trim, lined(2)) +
    circle(...at(2, -96), 2.8, gem(job)),
  sash: ({ sized, second, robe }: Wearer) => {
    const colour = mix(second, robe, 0.12);
    // The order builds the knot: band and crease, then the right tail, then the left tail over it,
    // and last the knot from y -104 to -92, which covers the upper ends of both tails at about
    // -98.
    return (
      path(sized('M-21 -108Q1 -101 23 -108L24 -92Q1 -85 -22 -92Z'), cloth(colour), lined(2.2)) +
      stroke(sized('M-20 -100Q1 -93 22 -101'), darken(colour, 0.4), 1.5, 0.7) +
      path(sized('M10 -98C16 -84 12 -70 16 -54L24 -58C22 -72 24 -86 16 -100Z'), cloth(colour), lined(2)) +
      path(sized('M8 -98C8 -84 2 -74 3 -62L11 -60C11 -74 16 -86 14 -99Z'), cloth(colour), lined(2)) +
      path(sized('M5 -104H18V-92H5Z'), lighten(colour, 0.15), lined(2))
    );
  },
  // Spans y -114 to about -83, a good deal deeper than the buckle belt, so it hides more of
  // whatever the top shows near the waist.
  wide: ({ sized, dark, trim, job }: Wearer) =>
    path(
      sized('M-22 -114Q1 -107 24 -114L25 -90Q1 -83 -23 -90Z'),
      downward(lighten(dark, 0.12), darken(dark, 0.25)),
      lined(2.2),
    ) +
    stroke(sized('M-20 -110Q1 -103 22 -110M-21 -93Q1 -86 23 -93'), trim, 2) +
    path(sized('M-9 -109H13L11 -90Q2 -86 -7 -90Z'), shining(trim), lined(2)) +
    path(sized('M2 -106L8 -99L2 -91L-4 -99Z'), gem(job), lined(1.5)),
  // The hanging ends are stroked twice along the same path: 5 wide in dark, then 2.6 in the rope's
  // colour, which leaves a dark rim of 1.2 on either side. Both strings must stay identical.
  rope: ({ sized }: Wearer) =>
    band(sized('M-20 -100Q1 -93 22 -100'), '#D9B878', 4) +
    stroke(sized('M10 -96C14 -84 10 -76 13 -66M13 -96C20 -86 17 -76 21 -70'), '#6A4A2E', 5) +
    stroke(sized('M10 -96C14 -84 10 -76 13 -66M13 -96C20 -86 17 -76 21 -70'), '#D9B878', 2.6),
  // The bead of radius 4.6 around y -76 reaches from -80.6 to -71.4, so it joins the cord ending
  // at -80 to the tassel starting at -72.
  cord: ({ sized, at, trim }: Wearer) =>
    band(sized('M-20 -99Q1 -93 22 -99'), trim, 2.6) +
    stroke(sized('M12 -95V-80'), trim, 2.2) +
    circle(...at(12, -76), 4.6, '#A9EBD0', lined(1.8)) +
    stroke(sized('M12 -72V-58'), '#D2513C', 3.6),
  // An empty string adds nothing when joined to other markup, so callers need no special case.
  none: () => '',
} satisfies Record<string, (wearer: Wearer) => string>;
