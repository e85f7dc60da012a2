import { downward, halo, outline, path, place, rect, stroke } from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { pieces } from '#tools/pictures/scenery/pieces';

// The altar of a cave: three stones with glowing mushrooms on them, and the light that a search awakes.

const stone = (width: number, height: number) => (): Drawing => ({
  width,
  height,
  svg:
    rect(2, 2, width - 4, height - 4, 6, downward('#8795A0', '#4C5C6A', '#2E3B48'), outline('#1B252E', 2.6)) +
    rect(8, 6, width - 16, 3, 1.5, '#D6E2E4', { opacity: 0.5 }),
});

const mushroom =
  (size: number, ...cap: [light: string, dark: string]) =>
  (): Drawing => ({
    width: size,
    height: size,
    svg: place(
      halo(60, 60, 60, cap[0], 0.5) +
        path('M53 94Q57 78 54 60H66Q63 78 68 94Z', downward('#FBEFD8', '#B59A8C'), outline('#2B2230', 2.2)) +
        path('M26 62Q30 30 60 30Q90 30 94 62Q60 74 26 62Z', downward(...cap), outline('#2B2230', 2.4)) +
        stroke('M38 52Q52 40 72 42M46 60Q56 52 84 54', '#FFFFFF', 2, 0.5),
      { scale: size / 120 },
    ),
  });

export const altar: Drawings = {
  altarStone1: stone(172, 32),
  altarStone2: stone(236, 32),
  altarStone3: stone(300, 34),
  altarViolet: mushroom(204, '#E7B6FF', '#8A4FC0'),
  altarJade: mushroom(120, '#B8FFEA', '#2F9A86'),
  /** It rises from the altar towards the roof. */
  altarLight: () => ({
    width: 420,
    height: 560,
    svg:
      place(path('M150 430L90 40H330L270 430Z', downward(['#FFF3B8', 0, 0], ['#FFE9A0', 0.6, 0.35], '#FFFDF0')), {
        blur: 14,
      }) +
      halo(210, 400, 160, '#FFE9A0', 0.9) +
      halo(210, 400, 90, '#FFFFFF', 0.9),
    scale: 1,
  }),
  altarMote: pieces.mote,
};
