/*
 * Draws the parts of a furnace and of a round button that is held, each as a function that returns
 * a size and the SVG inside it. Stand, belly and lid are drawn in one system of coordinates, and
 * layer shifts each by its own top height, so they fit together when they are placed by the same
 * foot. The button's pictures go through inMiddle instead, which puts the origin in the centre of
 * a square, so they are stacked by their centres. Within a picture, what is added later to the
 * string covers what came before.
 */
import { goldLine } from '#tools/pictures/controls/ornaments';
import { gold } from '#tools/pictures/drawing/colours';
import {
  circle,
  clipped,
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
import { tongue } from '#tools/pictures/drawing/tongue';
import { contour, fittings, gemstone, lined } from '#tools/pictures/items/paint';
import { glow } from '#tools/pictures/market/lights';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// The furnace in layers, so that its lid can rise and its fire can grow. The middle of its foot is (0, 0).

const WIDTH = 380;
/**
 * Shrinks the drawn paths only. The heights given to layer are measured after it: the lid's brim
 * ends at -206, which becomes about -189.5 and so lies inside that layer's lower bound of -186.
 */
const SCALE = 0.92;

/**
 * Adds a copy mirrored at x = 0, so a drawing handed to it holds the right side alone.
 */
const both = (drawing: string): string => drawing + place(drawing, { scale: [-1, 1] });

/** The part of the furnace between two heights. */
function layer(top: number, bottom: number, svg: string, width = WIDTH): Drawing {
  // The origin lands at y = -top, which may be outside the picture: the belly, from -258 to -46,
  // is 212 high and has its foot at 258, 46 below its lower edge. A change of top therefore moves
  // the layer against the others unless its placing changes too.
  return { width, height: bottom - top, svg: place(svg, { x: width / 2, y: -top, scale: SCALE }) };
}

/** Ground, stones and legs, behind the fire. */
function stand(): Drawing {
  const leg =
    path(
      'M62 -92C100 -84 92 -50 104 -26C108 -14 118 -8 122 2H86C84 -10 78 -16 76 -28C74 -48 58 -62 52 -80Z',
      sideward('#D89E40', '#6E3D16'),
      lined(),
    ) +
    stroke('M84 -72C90 -54 86 -40 94 -22', '#FFE9A8', 3, 0.6) +
    gemstone(80, -80, 10, '#C8392B');
  // The glow comes after the stones and before the legs, so it lights the ground and leaves the
  // legs in front of it.
  const svg =
    ellipse(0, 2, 190, 26, '#0B1218', { opacity: 0.5 }) +
    ellipse(0, 0, 104, 20, downward('#7C8A8A', '#33464C'), lined(2.6)) +
    ellipse(0, -4, 84, 13, '#3A1410', lined(2)) +
    glow(0, -80, 108, '#FFC25A', 0.9) +
    both(leg);
  return layer(-176, 30, svg);
}

function belly(): Drawing {
  const handle = 'M132 -196C170 -200 186 -226 176 -252C166 -272 140 -262 146 -242C150 -230 164 -234 160 -244';
  // Two strokes along one line make an outlined tube: the dark one is 19 wide and the metal 13,
  // which leaves a contour of 3 on either side.
  const ear =
    stroke(handle, contour, 19) +
    stroke(handle, downward('#FFF0B8', ['#EDBB52', 0.45], '#A9691F'), 13) +
    stroke('M150 -202C168 -212 176 -230 171 -248', '#FFF8DC', 2.6, 0.8);
  const curls =
    stroke(
      'M62 -136C76 -156 106 -152 104 -132C102 -118 84 -118 86 -130C88 -136 94 -134 94 -130M104 -140C116 -146 128 -140 ' +
        '128 -126M62 -120C74 -104 92 -100 108 -110',
      '#6E3D16',
      4.6,
    ) + stroke('M62 -138C76 -158 106 -154 104 -134', '#FFF0B8', 1.8, 0.8);
  const body = 'M-138 -196C-162 -120 -112 -60 0 -56C112 -60 162 -120 138 -196Z';
  const metal = sideward('#8A5520', ['#E0AA4A', 0.22], ['#FFEDB0', 0.36], ['#D89E40', 0.6], '#6E3D16');
  // These shapes run past the body, as far as x = 170, and are cut at its outline by clipped
  // below.
  const shades =
    path('M-170 -60H170V-120C110 -70 -110 -70 -170 -120Z', '#5E2A10', { opacity: 0.34 }) +
    halo(0, -40, 110, '#FFB45A', 0.8) +
    stroke('M-146 -174Q0 -150 146 -174M-140 -94Q0 -62 140 -94', contour, 2.4, 0.5) +
    stroke('M-146 -171Q0 -147 146 -171', '#FFF0B8', 2.4, 0.7);
  // The stud is drawn 37.5 above the origin, turned around it and only then moved to the door's
  // middle, so the six sit on the ring between the radii 33 and 42.
  const stud = (turn: number): string => place(circle(0, -37.5, 3, '#C8392B', lined(1.4)), { y: -122, turn });
  const door =
    circle(0, -122, 45, contour) +
    circle(0, -122, 42, fittings) +
    circle(0, -122, 33, '#3A1410', lined(2.4)) +
    circle(0, -122, 31, radialFrom([0.5, 0.5, 0.5], '#FFF6D0', ['#FFC24A', 0.45], ['#E8562A', 0.8], '#8A1E18')) +
    gemstone(0, -122, 13, '#8FB0FF') +
    [0, 60, 120, 180, 240, 300].map(stud).join('');
  // Reaches from -210 to -186 and so hides the body's straight upper edge at -196.
  const rim =
    rect(-148, -210, 296, 24, 10, fittings, lined(3.2)) + rect(-138, -206, 276, 5, 2.5, '#ffffff', { opacity: 0.55 });
  const light =
    ellipse(
      0,
      -212,
      168,
      30,
      radialFrom([0.5, 0.5, 0.5], ['#FFF6C8', 0, 1], ['#FFC24A', 0.5, 0.7], ['#FF9A3A', 1, 0]),
    ) + rect(-122, -216, 244, 8, 4, '#FFF6C8');
  return layer(
    -258,
    -46,
    both(ear) + path(body, metal, lined(3.4)) + clipped(body, shades) + both(curls) + door + rim + light,
  );
}

/** With windows in the form of clouds, and a pearl. */
function lid(): Drawing {
  const dome = 'M-130 -212C-124 -262 -66 -286 0 -286C66 -286 124 -262 130 -212Z';
  const cloud = 'M-16 8Q-24 8 -23 0Q-22 -7 -14 -6Q-11 -15 -1 -14Q8 -14 10 -6Q21 -8 22 1Q22 8 14 8Z';
  const fire = radialFrom([0.5, 0.5, 0.5], '#FFF6C8', ['#FFB43A', 0.7], '#E8702A');
  // The cloud is drawn around its own origin, so scaling it does not shift the window.
  const hole = (x: number, y: number, scale: number): string => place(path(cloud, fire, lined(2.4)), { x, y, scale });
  const svg =
    path(dome, downward('#A9EFD6', ['#3FA394', 0.45], '#12504E'), lined(3.4)) +
    clipped(dome, path('M-110 -214C-108 -250 -66 -274 -20 -280L-40 -286H-140V-214Z', '#ffffff', { opacity: 0.22 })) +
    hole(-66, -238, 1) +
    hole(66, -238, 1) +
    hole(0, -246, 1.15) +
    path('M-136 -220H136V-206H-136Z', fittings, lined()) +
    path('M-52 -284C-44 -304 -24 -312 0 -312C24 -312 44 -304 52 -284Z', fittings, lined()) +
    gemstone(0, -326, 14, '#E8705A');
  return layer(-318, -186, svg, 264);
}

/** Jade steam that curls up. */
function steam(): Drawing {
  const curl = 'M0 0C-26 -22 18 -44 -6 -72C-24 -94 -62 -84 -58 -62C-55 -46 -34 -50 -38 -64';
  const svg = place(stroke(curl, '#BFF5E6', 15, 0.3), { blur: 5 }) + stroke(curl, '#BFF5E6', 7, 0.75);
  // The curl leans to the left, hence an origin right of the middle: its control points reach x =
  // -62 and y = -94, which leaves 10 units at the left and 8 at the top for the width of the
  // stroke and the blur.
  return { width: 96, height: 112, svg: place(svg, { x: 72, y: 102 }) };
}

// ---- The button that is held

const RING = 89;
/**
 * Twice the radius of the glow in track, the widest thing drawn at this size.
 */
const BUTTON = 240;

const inMiddle = (svg: string, size = BUTTON): Drawing => ({
  width: size,
  height: size,
  svg: place(svg, { x: size / 2, y: size / 2 }),
});

/**
 * Full discs, each smaller than the one before, show as rings: of the golden one only the 3.5
 * units between the radii 95 and 98.5 stay visible.
 */
const track =
  circle(0, 0, 120, radialFrom([0.5, 0.5, 0.5], ['#FFB84A', 0.7, 0.6], ['#FF8A3A', 1, 0])) +
  circle(0, 0, RING + 11, '#0B151B') +
  circle(0, 0, RING + 9.5, goldLine) +
  circle(0, 0, RING + 6, '#0F1920') +
  circle(0, 0, RING, 'none', outline('#22343E', 9));

/**
 * The sharp ring is 10 wide and the groove of the track 9, both at the same radius, so the groove
 * is covered to its edges.
 */
const fill =
  place(circle(0, 0, RING, 'none', { ...outline('#FF9A3A', 15), opacity: 0.5 }), { blur: 3 }) +
  circle(0, 0, RING, 'none', outline(downward('#FFF3B8', ['#FFC24A', 0.5], '#F0702A'), 10));

function disc(isHeld: boolean): string {
  // The dark backing keeps its radius of 74, so pressing widens the edge around the metal from 2
  // to 5. Both states have the same picture size and can be exchanged without a shift.
  const r = isHeld ? 69 : 72;
  const metal = isHeld
    ? downward('#E8C06A', ['#D99A3A', 0.45], '#B8701F')
    : downward('#FFE9AE', ['#F2BE4E', 0.45], '#C9832A');
  const light = isHeld
    ? circle(0, 0, r - 2, radialFrom([0.5, 0.5, 0.5], ['#FFFBE0', 0, 0.85], ['#FFE9A0', 0.5, 0.35], ['#FFE9A0', 1, 0]))
    : '';
  const waves = [0.5, 0.74].map((share) =>
    circle(0, 0, r * share, 'none', { ...outline('#FFFFFF', 2.4), opacity: isHeld ? 0.6 : 0.25 }),
  );
  return (
    circle(0, 0, 74, '#3A1A0C') +
    circle(0, 0, r, metal, outline('#4A260C', 3)) +
    circle(0, 0, r - 7, 'none', { ...outline('#FFF6D2', 1.8), opacity: 0.8 }) +
    light +
    waves.join('')
  );
}

export const furnace: Drawings = {
  furnaceStand: stand,
  // The tongue's origin lands in the middle of the lower edge, so a flame scaled from there keeps
  // its foot in place.
  furnaceFlame: () => ({ width: 50, height: 82, svg: place(tongue, { x: 25, y: 82 }) }),
  furnaceBelly: belly,
  furnaceLid: lid,
  furnaceSteam: steam,
  /** Around a herb that flies. */
  herbLight: () => inMiddle(glow(0, 0, 46, '#8FD8C8', 0.95) + glow(0, 0, 30, '#F4FFFA', 0.8), 92),
  holdTrack: () => inMiddle(track),
  holdFill: () => inMiddle(fill),
  holdDisc: () => inMiddle(disc(false), 152),
  holdDiscDown: () => inMiddle(disc(true), 152),
  /** The bright end of what is filled. */
  holdSpark: () =>
    inMiddle(
      circle(0, 0, 19, radialFrom([0.5, 0.5, 0.5], '#FFFFFF', ['#FFE08A', 0.4, 0.8], ['#FFB43A', 1, 0])) +
        circle(0, 0, 6, '#FFFFFF'),
      40,
    ),
  holdFlash: () => inMiddle(circle(0, 0, RING, 'none', outline(gold[100], 12)) + glow(0, 0, 118, '#FFE9A0', 0.8)),
};
