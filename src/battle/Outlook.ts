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
  /** How deep the ground is. */
  ground: number;
  /** What a much higher screen adds between two rows; nothing by itself. */
  spread?: number;
  /** How much further behind the edge somebody huge has to wait, so that nothing of him is seen. */
  further?: number;
}

/** A much higher screen. There small figures are so much larger for each unit that is added between the rows. */
const MUCH_HIGHER = 300;
const LARGEST = 1.5;
const GROWTH = 1 / 150;
const MIDDLE_ROW = 4;
const MIDDLE = 320;
/** The rows in front are so much wider. */
const WIDENING = 1.1;
/** Who stands further out than the rows beside the middle one keeps to the field. */
const OUTER_ROWS = 0.3;
/** The row at the back stays where it is, however far the others are from it. */
const BACK = 1.12;
/** The depth of a ground that isn't deepened. */
const GROUND = 248;
/** Nobody stands nearer to the edge, and who is drawn larger keeps further away. */
const MARGIN = 64;

/** Turns cells of the battle grid into what is seen of them. The fight knows nothing of it. */
export class Outlook {
  static readonly FAR = new Outlook({ y: 410, row: 88, size: 1.07, growth: 0.075, ground: 1, spread: 75 });
  static readonly NEARER = new Outlook({ y: 442, row: 108, size: 1.28, growth: 0.085, ground: 1.35, spread: 75 });
  static readonly NEAR = new Outlook({ y: 494, row: 144, size: 1.5, growth: 0.1, ground: 1.88, spread: 75 });
  /** Before somebody huge. */
  static readonly CLOSE = new Outlook({ y: 530, row: 104, size: 1.45, growth: 0.1, ground: 1.9, further: 320 });
  /** The same on a screen that is so much higher: both stand lower, further apart, and are larger. */
  static closeOn(higher: number): Outlook {
    const { distance } = Outlook.CLOSE;
    const [y, row] = [distance.y + 0.36 * higher, distance.row + 0.1 * higher];
    return new Outlook({
      ...distance,
      y,
      row,
      size: distance.size + higher / 2000,
      ground: distance.ground + higher / 300,
    });
  }

  private constructor(private readonly distance: Distance) {}

  get further(): number {
    return this.distance.further ?? 0;
  }

  get ground(): number {
    return this.distance.ground + ((1 + BACK) * this.more) / GROUND;
  }

  /** On a higher screen the rows in front take the room below them: so much more is between two of them. */
  private get more(): number {
    const { spread = 0 } = this.distance;
    return spread * Math.max(0, Math.min(1, (stage.height - DESIGN_HEIGHT) / MUCH_HIGHER));
  }

  private get middle(): number {
    return this.distance.y + BACK * this.more;
  }

  private get row(): number {
    return this.distance.row + this.more;
  }

  pointOf(column: number, row: number): PointData {
    const x = column * PosUtils.GRID_SIZE;
    const down = MIDDLE_ROW - row;
    const rows = Math.abs(down) > 1 ? Math.sign(down) * (1 + (Math.abs(down) - 1) * OUTER_ROWS) : down;
    return { x: down > 0 ? MIDDLE + (x - MIDDLE) * WIDENING : x, y: this.middle + rows * this.row };
  }

  postOf(column: number, row: number): PointData {
    const { x, y } = this.pointOf(column, row);
    const margin = MARGIN * this.sizeAt(y);
    return { x: Math.max(margin, Math.min(2 * MIDDLE - margin, x)), y };
  }

  sizeAt(y: number): number {
    const { size, growth } = this.distance;
    return size + this.more * GROWTH * (LARGEST - size) + ((y - this.middle) / this.row) * growth;
  }
}
