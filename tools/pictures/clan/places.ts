/*
 * Lists the clan's pictures by name, as functions that draw when called and return a size with the
 * SVG. standing sets a drawing into its picture by its foot: the hall's is at (172, 228) of 344 by
 * 252. The crystal's frames become clanCrystal0 to clanCrystal8.
 */
import { altar, arena, crystal, token } from '#tools/pictures/clan/courts';
import { board, greatHall, shop, store, trialGate } from '#tools/pictures/clan/houses';
import { gold } from '#tools/pictures/drawing/colours';
import { cutRect, downward, outline, path, place } from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

/** Puts the foot of a place at this point of a picture. */
const standing = (svg: string, width: number, height: number, x: number, y: number, scale: number): Drawing => ({
  width,
  height,
  svg: place(svg, { x, y, scale }),
});

/** The crystal goes up through these and down again. */
const FRAMES = 9;
/**
 * Eases in and out: frame 0 gives 0, frame 2 about 0.15, frame 4 0.5 and frame 8 1. Dividing by
 * FRAMES - 1 lets the last frame reach the top.
 */
const rise = (frame: number): number => (1 - Math.cos((Math.PI * frame) / (FRAMES - 1))) / 2;

/** Behind the word for what somebody is in the clan. */
const rank = (colours: string[], edge: string): Drawing => ({
  width: 52,
  height: 28,
  svg: path(cutRect(0.8, 0.8, 50.4, 26.4, 6), downward(...colours), outline(edge, 1.5)),
});

export const clanPlaces: Drawings = {
  clanHall: () => standing(greatHall(), 344, 252, 172, 228, 1),
  clanArena: () => standing(arena(), 216, 140, 108, 108, 0.92),
  clanAltar: () => standing(altar(), 264, 208, 132, 166, 0.96),
  ...Object.fromEntries(
    Array.from({ length: FRAMES }, (_, frame) => [
      `clanCrystal${frame}`,
      () => standing(crystal(rise(frame)), 132, 152, 66, 146, 0.96),
    ]),
  ),
  clanStore: () => standing(store(), 216, 152, 102, 134, 0.9),
  clanShop: () => standing(shop(), 184, 152, 92, 142, 0.92),
  clanBoard: () => standing(board(), 180, 156, 96, 134, 1),
  clanTrial: () => standing(trialGate(), 216, 164, 108, 144, 0.84),
  clanPlate: () => {
    // gold is a scale of shades here, not the single colour from parts. The margin of 1 leaves
    // room for half the outline.
    const svg = path(cutRect(1, 1, 38, 34, 8), downward('#2F4853', '#16242C'), outline(gold[500], 2));
    return { width: 40, height: 36, svg, slice: [14, 0, 14, 0] };
  },
  clanLeader: () => rank(['#FFE9A6', '#DFA040'], '#FFF6D2'),
  clanElder: () => rank(['#74CDBB', '#2B8278'], '#C6F3E7'),
  clanMember: () => rank(['#CDBB94', '#A8936A'], '#F0E4CB'),
  clanToken: () => standing(token, 32, 44, 16, 20, 0.38),
};
