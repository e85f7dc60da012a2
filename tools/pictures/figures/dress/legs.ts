/*
 * Draws one leg with its footwear, from under the skirt at y -80 down to the ground at y 0.
 * Trousers and foot are prepared first, and the switch then stacks them with whatever the kind of
 * footwear adds, later pieces covering earlier ones.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { downward, path, stroke } from '#tools/pictures/drawing/svg';
import type { Wearer } from '#tools/pictures/figures/look';
import { cloth, lined, skinShade } from '#tools/pictures/figures/paint';

/**
 * The switch in `leg` has a case for each name and no default, so under strict checks a new name
 * without a case is a compile error.
 */
export type Legs = 'boots' | 'shoes' | 'wraps' | 'sandals' | 'greaves';

/** `x` is where the leg's left side stands. */
export function leg(wearer: Wearer, legs: Legs, x: number): string {
  const { sized, second, dark, robe, skin } = wearer;
  const leather = mix(dark, '#2B2230', 0.35);
  const trousers = legs === 'sandals' ? mix(robe, dark, 0.5) : mix(second, dark, 0.4);
  // `top` is the height of the upper edge. At -30 a boot covers the last 14 units of the trousers,
  // which end at -16.
  const foot = (colour: string, top: number): string =>
    path(
      sized(`M${x} ${top}H${x + 15}L${x + 15.5} -9Q${x + 24} -6 ${x + 24} 0H${x - 1}Q${x - 3} -12 ${x} ${top}Z`),
      downward(lighten(colour, 0.18), darken(colour, 0.25)),
      lined(2.2),
    ) + stroke(sized(`M${x} -2.6H${x + 23}`), '#F1E4CC', 2.4, 0.85);
  const shin = path(sized(`M${x - 1} -80H${x + 18}L${x + 15.5} -16H${x}Z`), cloth(trousers), lined(2.2));
  switch (legs) {
    case 'boots':
      return shin + foot(leather, -30);
    case 'greaves':
      return (
        shin +
        foot(leather, -20) +
        path(sized(`M${x - 1} -42H${x + 16}L${x + 15} -14H${x}Z`), downward('#D5DDE3', '#7C8C9A'), lined(2))
      );
    case 'shoes':
      return shin + foot(dark, -14);
    case 'wraps':
      return (
        shin +
        path(sized(`M${x} -40H${x + 15}V-12H${x}Z`), '#EFE4CE', lined(2)) +
        stroke(sized(`M${x + 1} -32L${x + 14} -28M${x + 1} -24L${x + 14} -20`), '#A8987C', 1.7) +
        foot(dark, -13)
      );
    // Skin and foot are one outline down to the ground. The trousers lie over it and stop at -34,
    // leaving the rest bare for the straps.
    case 'sandals':
      return (
        path(
          sized(`M${x + 1} -80H${x + 15}L${x + 14} -8Q${x + 22} -6 ${x + 22} 0H${x}Z`),
          downward(skin, skinShade(skin)),
          lined(2),
        ) +
        path(sized(`M${x - 2} -80H${x + 18}L${x + 16} -34H${x - 1}Z`), cloth(trousers), lined(2.2)) +
        stroke(sized(`M${x + 2} -9L${x + 18} -4M${x - 1} -1.5H${x + 23}`), '#7A5430', 3)
      );
  }
}
