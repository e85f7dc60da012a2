import type { PointData } from 'pixi.js';
import { DESIGN_HEIGHT, stage } from '#engine/Stage';
import { PosUtils } from '#rules/PosUtils';

/** From how near the player looks on, so that the field fills what his controls leave free. */
interface Distance {
  /** Where the feet of the middle row stand in the battle area, and how far the next row is from them. */
  y: number;
  row: number;
  /** How large figures are drawn in the middle row, and how much larger in the next one. */
  size: number;
  growth: number;
  /** How deep the ground is, and by how much it begins higher. */
  ground: number;
  rise?: number;
  /** And so much further up it reaches, bare, so that nobody stands before what grows there. */
  more?: number;
}

/** So much higher than the design's, a screen shows all as on a much higher one. */
const MUCH_HIGHER = 300;
const MIDDLE_ROW = 4;
const MIDDLE = 320;
/** The rows in front are so much wider. */
const WIDENING = 1.1;
/** Who stands further out than the rows beside the middle one keeps to the field. */
const OUTER_ROWS = 0.3;
/** Nobody stands nearer to the edge, and who is drawn larger keeps further away. */
const MARGIN = 64;

/** Turns cells of the battle grid into what is seen of them. The fight knows nothing of it. */
export class Outlook {
  static readonly FAR = new Outlook(
    { y: 428, row: 100, size: 1.4, growth: 0.09, ground: 1.2 },
    { y: 500, row: 172, size: 1.68, growth: 0.09, ground: 1.75 },
    30,
  );
  static readonly NEARER = new Outlook(
    { y: 448, row: 122, size: 1.3, growth: 0.1, ground: 1.4 },
    { y: 530, row: 200, size: 1.5, growth: 0.1, ground: 2.05 },
    110,
  );
  static readonly NEAR = new Outlook(
    { y: 494, row: 144, size: 1.5, growth: 0.1, ground: 1.88 },
    { y: 578, row: 219, size: 1.5, growth: 0.1, ground: 2.52 },
  );
  /** On a team before somebody who towers over it. */
  static readonly BEFORE_LORD = new Outlook(
    { y: 486, row: 190, size: 1.52, growth: 0.24, ground: 2.25, rise: 70 },
    { y: 560, row: 290, size: 1.8, growth: 0.28, ground: 3.05, rise: 120 },
    150,
  );
  /** On two teams that stand over the whole depth of the ground. */
  static readonly WIDE = new Outlook(
    { y: 474, row: 214, size: 1.55, growth: 0.42, ground: 2.34, rise: 84, more: 134 },
    { y: 528, row: 326, size: 1.85, growth: 0.42, ground: 3.2, rise: 150, more: 190 },
    70,
  );
  /** Before somebody huge. */
  static readonly CLOSE = new Outlook(
    { y: 512, row: 128, size: 1.5, growth: 0.72, ground: 1.9 },
    { y: 600, row: 196, size: 1.62, growth: 0.85, ground: 2.9 },
    320,
  );

  /** Whoever is large has to wait `further` behind the edge, so that nothing of him is seen. */
  private constructor(
    private readonly usual: Distance,
    private readonly onHighScreens: Distance,
    readonly further = 0,
  ) {}

  get ground(): number {
    return this.measure('ground');
  }

  get rise(): number {
    return this.measure('rise');
  }

  get more(): number {
    return this.measure('more');
  }

  pointOf(column: number, row: number): PointData {
    const x = column * PosUtils.GRID_SIZE;
    const down = MIDDLE_ROW - row;
    const rows = Math.abs(down) > 1 ? Math.sign(down) * (1 + (Math.abs(down) - 1) * OUTER_ROWS) : down;
    return { x: down > 0 ? MIDDLE + (x - MIDDLE) * WIDENING : x, y: this.measure('y') + rows * this.measure('row') };
  }

  /** `half` the breadth of whoever stands there, before his size, may need more room. */
  postOf(column: number, row: number, half = 0): PointData {
    const { x, y } = this.pointOf(column, row);
    const margin = Math.max(MARGIN, half) * this.sizeAt(y);
    return { x: Math.max(margin, Math.min(2 * MIDDLE - margin, x)), y };
  }

  sizeAt(y: number): number {
    const rows = (y - this.measure('y')) / this.measure('row');
    return this.measure('size') + rows * this.measure('growth');
  }

  /** A higher screen has more room below: there the rows in front stand lower, and small figures are larger. */
  private measure(part: keyof Distance): number {
    const share = Math.max(0, Math.min(1, (stage.height - DESIGN_HEIGHT) / MUCH_HIGHER));
    const usual = this.usual[part] ?? 0;
    return usual + share * ((this.onHighScreens[part] ?? 0) - usual);
  }
}
