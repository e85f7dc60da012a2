/*
 * Composes the pictures for the upper edge of several windows. They come in pairs: scene() sets
 * things before a round window with a sky, and host() makes the person as a separate picture.
 * Small helpers turn middles and sizes into placements, and each exported entry puts its picture
 * together when it is called.
 */
import { sealedLetter } from '#tools/pictures/controls/daily';
import { downward, halo, outline, path, place } from '#tools/pictures/drawing/svg';
import { figure } from '#tools/pictures/figures/figure';
import { lookById } from '#tools/pictures/figures/looks';
import { book, scroll } from '#tools/pictures/items/goods';
import { materials, type Painter } from '#tools/pictures/items/paint';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { crane, type Hour, hours } from '#tools/pictures/scenery/landscape';
import { moonWindow, sparks } from '#tools/pictures/scenery/moonWindow';
import { plumBranch } from '#tools/pictures/scenery/plum';

// Who looks over the upper edge of a window, and what stands on that edge.

const width = 608;
/** Where the frame covers all. */
const edge = 336;

function scene(hour: Hour, name: string, light: string, things: string): Drawing {
  // The things follow the moon window in the sum and so stand before it.
  const moon = place(moonWindow(hour, name) + sparks(name, light), { x: width / 2, y: 226 });
  return { width, height: edge, svg: moon + things };
}

/** The feet stand 10 above the lower edge. */
function host(id: string, scale: number): Drawing {
  // The box grows with the figure: scale 1.16 gives 278.4 by 324.8, with the feet at 313.2. The id
  // has to be one that lookById() knows, as nothing here checks it.
  const size = { width: 240 * scale, height: 280 * scale };
  return { ...size, svg: place(figure(lookById(id)!), { x: size.width / 2, y: size.height - 10 * scale, scale }) };
}

/**
 * Quality counts from 1, the list of materials from 0. The point given is the middle of a drawing
 * 100 wide and high: size 66 at (102, 294) starts at (69, 261) with scale 0.66.
 */
const thing = (paint: Painter, quality: number, x: number, y: number, size: number): string =>
  place(paint(materials[quality - 1]), { x: x - size / 2, y: y - size / 2, scale: size / 100 });

const letterAt = (x: number, y: number, size: number, turn: number): string =>
  place(sealedLetter, { x, y, turn, scale: size / 100 });

/**
 * Middle and size belong together: each y plus half the size gives 327 or 328, so all four stand
 * on one line. A larger thing needs a smaller y.
 */
const onTheShelf = (): string =>
  thing(book, 3, 102, 294, 66) +
  thing(book, 5, 148, 290, 74) +
  thing(scroll, 1, 520, 297, 60) +
  thing(scroll, 1, 470, 292, 72);

export const taskHost: Drawings = {
  moonTask: () => scene(hours.dawn, 'tasks', '#FFD98A', onTheShelf()),
  hostTask: () => host('102062', 1.16),
};

export const mailHost: Drawings = {
  moonMail: () => {
    const letters = letterAt(156, 300, 66, -12) + letterAt(116, 306, 58, 8) + letterAt(468, 304, 62, 10);
    return scene(hours.day, 'mail', '#FFD98A', letters);
  },
  hostMail: () => host('102026', 1.12),
  /** On its way with a letter. */
  postCrane: () => ({
    width: 150,
    height: 106,
    svg: place(crane, { x: 78, y: 58, scale: 1.6 }) + letterAt(122, 86, 44, -8),
  }),
};

export const signinHost: Drawings = {
  moonSignin: () => {
    // The second branch is mirrored by its negative x scale, so both grow from their own side.
    const branches =
      place(plumBranch(4), { x: 454, y: 318, scale: 0.86 }) +
      place(plumBranch(2), { x: 154, y: 318, scale: [-0.86, 0.86] });
    return scene({ ...hours.dusk, near: '#6A5A8A' }, 'signin', '#FFC2D0', branches);
  },
  hostSignin: () => host('102056', 1.24),
};

/** Two who are about to cross their weapons. */
export const arenaHosts: Drawings = {
  moonArena: () => {
    const clash =
      halo(0, 0, 66, '#FFE27A', 1) +
      path(
        'M0 -46L7 -12L34 -30L13 -5L48 2L13 9L30 34L6 14L0 46L-6 14L-30 34L-13 9L-48 2L-13 -5L-34 -30L-7 -12Z',
        downward('#FFFFFF', '#FFD86A'),
        outline('#E8862E', 2),
      );
    const hour = { ...hours.dusk, near: '#6A5A8A' };
    return scene(hour, 'arena', '#FFD98A', place(clash, { x: 306, y: 196 }));
  },
  hostArena: () => {
    const [left, right] = [host('102002', 1.02), host('102001', 1.02)];
    // The added 216 is the distance between the two figures. The left one stands at 122.4; the
    // right one, mirrored from the far edge at 460.8, stands at 338.4.
    const [width, height] = [left.width + 216, left.height];
    return { width, height, svg: left.svg + place(right.svg, { x: width, scale: [-1, 1] }) };
  },
};
