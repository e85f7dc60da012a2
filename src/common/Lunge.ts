import type { PointData } from 'pixi.js';
import type { SpineSprite } from '#model/SpineSprite';

/** So far they draw back. Bodies stay on their side of the edge: only weapons cross it. */
const BACK = 34;
/** From the left side to the right one, at right angles to the edge between them. */
const ACROSS: PointData = { x: Math.sqrt(0.75), y: -0.5 };
/** How much nearer to the player they are when they strike. */
const NEARER = 0.1;
/**
 * How far they come forward, and throw themselves into it: the one above dives, but monsters do that by themselves, and too
 * far. An archer steps back until he aims at the middle.
 */
const BLOWS = {
  left: { forward: 20, turn: -0.12 },
  right: { forward: 20, turn: -0.5 },
  monster: { forward: -30, turn: 0 },
  archer: { forward: -115, turn: -0.95 },
};
const LEAN_BACK = 0.09;

/** Throws a figure at the other side, whatever its skeleton does meanwhile. */
export class Lunge {
  private readonly start: PointData;
  private readonly head: PointData;
  private readonly size: number;
  private readonly turn: number;
  private readonly side: number;
  private share = 0;

  constructor(
    private readonly figure: SpineSprite,
    private readonly kind: keyof typeof BLOWS,
  ) {
    this.start = figure.position.clone();
    this.head = headOf(figure);
    this.size = figure.scale.x;
    this.turn = figure.rotation;
    this.side = kind === 'left' ? 1 : -1;
  }

  /** 0 where the figure has stood, 1 where it strikes, -1 where it draws back to. */
  get reach(): number {
    return this.share;
  }
  set reach(share: number) {
    this.share = share;
    const { figure, start, side } = this;
    const { forward, turn } = BLOWS[this.kind];
    // It may have been put away meanwhile.
    if (!figure.ske) return;
    figure.rotation = this.turn + share * (share < 0 ? side * LEAN_BACK : turn);
    figure.scale.set(this.size * (1 + NEARER * Math.max(0, share)));
    // However far a swing throws the head about, the face stays in sight.
    const head = headOf(figure);
    const way = side * share * (share < 0 ? BACK : forward);
    figure.position.set(
      start.x + this.head.x - head.x + way * ACROSS.x,
      start.y + this.head.y - head.y + way * ACROSS.y,
    );
  }
}

/** From the figure's feet, as the side on which it stands sees it. */
function headOf({ ske, scale, rotation }: SpineSprite): PointData {
  const { skel } = ske!;
  const { x, y } = skel.bonePosition('head') ?? skel.bonePosition('all') ?? { x: 0, y: 0 };
  const [cos, sin] = [Math.cos(rotation), Math.sin(rotation)];
  const [right, down] = [x * skel.scale.x * scale.x, -y * skel.scale.y * scale.y];
  return { x: right * cos - down * sin, y: right * sin + down * cos };
}
