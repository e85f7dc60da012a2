import type { UIComponent } from '#ui/UIComponent';

type Point = [x: number, y: number];

export interface Terrace {
  /** How far its picture reaches above the line on which the buildings stand. All else is measured from that line. */
  above: number;
  /** From the foot of the waterfall round a bend, as a Bézier curve, and then straight down to `end`. */
  brook: [from: Point, Point, Point, to: Point];
  end: number;
}

/** The terraces of a homeland's valley. */
export const terraces: Terrace[] = [
  {
    above: 500,
    brook: [
      [430, -31],
      [462, -50],
      [398, -30],
      [430, 56],
    ],
    end: 160,
  },
  {
    above: 170,
    brook: [
      [430, -107],
      [455, -50],
      [405, -30],
      [430, 56],
    ],
    end: 160,
  },
  {
    above: 170,
    brook: [
      [430, -107],
      [448, -50],
      [412, -30],
      [430, 56],
    ],
    end: 160,
  },
  {
    above: 170,
    brook: [
      [430, -107],
      [424, -72],
      [350, -106],
      [290, -12],
    ],
    end: -12,
  },
];

const DESIGN_HEIGHT = 1136;

/** On higher screens a homeland's terraces lie further apart; each takes along what follows it. */
export function spreadTerraces(valley: UIComponent): void {
  const spare = valley.height - DESIGN_HEIGHT;
  let share = 0.14;
  for (const child of valley.children as UIComponent[]) {
    if (child.label.startsWith('terrace')) share += 0.2;
    child.y = child.placement!.y! + spare * share;
  }
}
