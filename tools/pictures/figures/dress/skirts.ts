/*
 * Draws everything between the hips and the feet, as SVG markup. Most entries call `skirt` with
 * one of the shared outlines and then lay a front panel, plates or leaves over it; the open coat
 * and the torn skirt build their own cloth. The order of joining is the order of painting, so what
 * hangs in front is added last. Path data must go through `sized` exactly once: some helpers do
 * that themselves, while others expect it done.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { clipped, path, stroke } from '#tools/pictures/drawing/svg';
import type { Wearer } from '#tools/pictures/figures/look';
import { cloth, lined, shining, steel } from '#tools/pictures/figures/paint';

// What hangs from the hips at y -96.

interface Skirt {
  /**
   * Serves as fill, as clip and as outline, so it has to be a closed path.
   */
  shape: string;
  /** Where the trimmed hem begins. */
  hem: number;
}

/**
 * Most outlines serve several skirts: `long` is also under `plain` and `petals`, and `middle`
 * under `double` and `plates`. A change here shows in all of them.
 */
const shapes = {
  long: {
    shape:
      'M-18 -100C-25 -72 -40 -42 -52 -14Q-40 -3 -27 -10Q-14 -17 -2 -7Q12 1 25 -9Q35 -15 45 -10C38 -40 29 -72 20 -100Z',
    hem: -24,
  },
  flared: {
    shape:
      'M-18 -100C-28 -72 -48 -42 -66 -12Q-52 0 -38 -7Q-22 -15 -6 -5Q10 3 26 -6Q42 -14 60 -8C50 -40 32 -72 20 -100Z',
    hem: -22,
  },
  straight: {
    shape: 'M-19 -100C-23 -72 -29 -42 -33 -13Q-18 -7 2 -7Q22 -7 36 -12C33 -40 26 -72 21 -100Z',
    hem: -23,
  },
  middle: {
    shape:
      'M-18 -100C-24 -76 -35 -52 -45 -30Q-34 -19 -23 -26Q-12 -32 -1 -23Q12 -15 24 -25Q33 -31 41 -26C36 -50 28 -76 20 -100Z',
    hem: -40,
  },
  short: {
    shape:
      'M-18 -100C-23 -82 -31 -62 -38 -46Q-28 -36 -18 -42Q-8 -47 2 -39Q14 -32 24 -41Q31 -46 37 -42C32 -60 27 -82 20 -100Z',
    hem: -56,
  },
} satisfies Record<string, Skirt>;

/**
 * Cloth, then folds and hem clipped to the cloth, then the outline alone. The outline has to come
 * last, or the folds and hem would paint over its inner half.
 */
function skirt({ sized, robe, trim }: Wearer, { shape, hem }: Skirt, colour = robe, border = trim): string {
  // The shadow and lines reach down to about y -2 whatever the skirt's length. On the short one,
  // which ends near -40, the clip in the return cuts off the rest.
  const folds =
    path(sized('M20 -100C28 -72 39 -40 60 -2H18C19 -40 16 -72 8 -100Z'), darken(colour, 0.35), { opacity: 0.32 }) +
    stroke(sized('M-8 -96C-14 -66 -24 -36 -32 -8M12 -96C14 -66 20 -36 24 -6'), darken(colour, 0.45), 2, 0.45);
  // The whole outline is stroked, but only a band of 60 units below `hem` is kept, for `long` from
  // -24 to 36. The later clip to the cloth removes the outer half of the 8.5 stroke, so the border
  // is 4.25 wide.
  const hemline = clipped(sized(`M-90 ${hem}H90V${hem + 60}H-90Z`), stroke(sized(shape), border, 8.5));
  return (
    path(sized(shape), cloth(colour)) + clipped(sized(shape), folds + hemline) + path(sized(shape), 'none', lined())
  );
}

/** Hangs from the belt in front. */
const panel = ({ sized, second, trim }: Wearer, end: number): string =>
  path(sized(`M-7 -94H12L17 ${end}Q4 ${end + 9} -9 ${end}Z`), cloth(second), lined(2)) +
  stroke(sized(`M-3 -90L-4.5 ${end - 1}M8 -90L12 ${end - 1}`), trim, 1.8, 0.9);

export const skirts = {
  // The panel's end is its corner height; its curve dips 4.5 further, here to -13.5.
  long: (wearer: Wearer) => skirt(wearer, shapes.long) + panel(wearer, -18),
  // The robe is passed only to reach the last argument, which borders the hem in the second colour
  // instead of the trim.
  plain: (wearer: Wearer) => skirt(wearer, shapes.long, wearer.robe, wearer.second),
  flared: (wearer: Wearer) => skirt(wearer, shapes.flared, wearer.robe, wearer.second),
  straight: (wearer: Wearer) => skirt(wearer, shapes.straight),
  middle: (wearer: Wearer) => skirt(wearer, shapes.middle) + panel(wearer, -32),
  short: (wearer: Wearer) => skirt(wearer, shapes.short) + panel(wearer, -48),
  jacket: (wearer: Wearer) => skirt(wearer, shapes.short),
  /** A short skirt over a long one. */
  double: (wearer: Wearer) => skirt(wearer, shapes.flared, wearer.second, wearer.robe) + skirt(wearer, shapes.middle),
  /** A coat that falls open over the trousers. */
  coat: ({ sized, robe, dark, trim }: Wearer) => {
    // Both halves are sized here, so `side` below takes them as they are. They part from a gap of
    // 5 units at the hips to one of 40 at the hem.
    const [left, right] = [
      'M-18 -100C-27 -72 -42 -42 -54 -16Q-36 -6 -20 -12C-12 -40 -5 -70 -1 -100Z',
      'M20 -100C30 -72 41 -42 50 -14Q34 -5 20 -12C14 -40 7 -70 4 -100Z',
    ].map(sized);
    // Drawn first, so it shows only through the gap between the halves.
    const lining = path(
      sized('M-10 -100C-16 -70 -26 -40 -34 -22H36C28 -44 20 -72 16 -100Z'),
      darken(dark, 0.2),
      lined(2),
    );
    // The same three steps as in `skirt`, but the trim follows the entire edge; clipping leaves 3
    // of its 6 units.
    const side = (shape: string): string =>
      path(shape, cloth(robe)) + clipped(shape, stroke(shape, trim, 6)) + path(shape, 'none', lined());
    return (
      lining +
      side(left) +
      side(right) +
      stroke(sized('M-20 -84C-28 -62 -36 -42 -42 -26M26 -84C32 -62 37 -42 40 -26'), darken(robe, 0.45), 2, 0.45)
    );
  },
  /** Plates that hang over a skirt. */
  plates: (wearer: Wearer) => {
    const { sized, robe, trim } = wearer;
    const colour = mix(steel, robe, 0.3);
    // Takes raw path data and sizes it, unlike the helper of the same name in the coat.
    const side = (data: string): string => path(sized(data), shining(colour), lined(2.2));
    return (
      skirt(wearer, shapes.middle) +
      panel(wearer, -32) +
      side('M-19 -100L-38 -46Q-26 -38 -12 -44L-6 -100Z') +
      side('M21 -100L36 -42Q26 -35 15 -41L10 -100Z') +
      stroke(
        sized('M-24 -86L-8 -84M-29 -72L-9 -69M-34 -58L-11 -54M25 -86L12 -84M29 -72L13 -69M33 -56L14 -53'),
        darken(colour, 0.45),
        1.8,
        0.9,
      ) +
      stroke(sized('M-37 -48Q-26 -40 -13 -46M35 -44Q26 -37 16 -43'), trim, 2.6)
    );
  },
  /** Pointed leaves of cloth. */
  petals: (wearer: Wearer) => {
    const { sized, robe, second, trim } = wearer;
    const leaf = (data: string, colour: string): string => path(sized(data), cloth(colour), lined(2.2));
    // The long skirt underneath swaps the colours, with the second as cloth and the robe as
    // border, so that the leaves stand out. The middle leaf is lighter and comes last, over the
    // inner edges of the other two.
    return (
      skirt(wearer, shapes.long, second, robe) +
      leaf('M-18 -100C-34 -76 -48 -50 -50 -26C-34 -34 -18 -52 -6 -98Z', robe) +
      leaf('M20 -100C34 -76 44 -50 44 -26C30 -34 18 -52 8 -98Z', robe) +
      leaf('M-9 -98C-16 -70 -10 -44 2 -26C14 -44 20 -70 12 -98Z', lighten(robe, 0.12)) +
      stroke(sized('M-46 -32C-32 -44 -20 -60 -10 -92M40 -32C30 -44 20 -60 12 -92M2 -34V-90'), trim, 1.8, 0.8)
    );
  },
  torn: (wearer: Wearer) => {
    const { sized, robe, second } = wearer;
    // Sized once, since the ragged hem needs neither a border nor clipping. The patch and folds
    // therefore have to stay inside this outline by their own coordinates.
    const shape = sized(
      'M-18 -100C-25 -76 -38 -50 -50 -28L-40 -32L-36 -16L-26 -28L-18 -14L-8 -26L0 -12L10 -26L20 -14L26 -28L36 -18L42 -30C37 -52 29 -76 20 -100Z',
    );
    return (
      path(shape, cloth(robe), lined()) +
      path(sized('M-26 -66L-12 -68L-10 -54L-24 -51Z'), mix(second, robe, 0.3), lined(1.6)) +
      stroke(sized('M-22 -68L-21 -64M-16 -69L-15 -65M-20 -54L-19 -50'), darken(robe, 0.5), 1.6) +
      stroke(sized('M12 -96C14 -70 20 -44 22 -30'), darken(robe, 0.45), 2, 0.45)
    );
  },
} satisfies Record<string, (wearer: Wearer) => string>;
