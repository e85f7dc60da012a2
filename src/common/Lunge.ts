import type { PointData } from 'pixi.js';
import { weaponOf } from '#battle/effects/figurePoints';
import type { SpineSprite } from '#model/SpineSprite';

/** So far they draw back. Bodies stay on their side of the edge: only weapons cross it. */
const BACK = 34;
/** From the left side to the right one, at right angles to the edge between them. */
const ACROSS: PointData = { x: Math.sqrt(0.75), y: -0.5 };
/** How much nearer to the player they are when they strike; whoever lies in the air then needs more room. */
const [NEARER, FURTHER] = [0.1, -0.1];
/** As they draw back for the blow, they come closer, too. */
const LOOMS = 0.13;
/**
 * How far they come forward, and throw themselves into it: the one above dives, but monsters do that by themselves, and too
 * far. An archer leaps up until he aims at the middle. A staff is long: its tip is where both meet, whatever that takes.
 */
const BLOWS = {
  left: { forward: 20, turn: -0.12 },
  right: { forward: 20, turn: -0.5 },
  monster: { forward: -30, turn: 0 },
  archer: { forward: 0, turn: -0.85 },
  leftStaff: { forward: 0, turn: -0.8 },
};
const LEAN_BACK = 0.09;
/** From there his head looks along the arrow to the middle, at the size of figures. */
const AIM: PointData = { x: 60, y: -70 };
/** So far from the middle the tip of a staff strikes. */
const TIP = 20;
/** Half a face, as drawn. It stays in the picture, even if a staff reaches too far then. */
const FACE = 62;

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
    /** Where both sides meet, as the side on which the figure stands sees it. */
    private readonly middle: () => PointData,
  ) {
    this.start = figure.position.clone();
    this.head = placeOf(figure, headOf(figure));
    this.size = figure.scale.x;
    this.turn = figure.rotation;
    this.side = kind.startsWith('left') ? 1 : -1;
  }

  /** Whether the weapon itself strikes the middle. */
  get meets(): boolean {
    return this.kind === 'leftStaff';
  }

  /** 0 where the figure has stood, 1 where it strikes, -1 where it draws back to, 2 where a staff is thrown back to. */
  get reach(): number {
    return this.share;
  }
  set reach(share: number) {
    this.share = share;
    const { figure, start, side } = this;
    const { forward, turn } = BLOWS[this.kind];
    // It may have been put away meanwhile. Where it stands follows from its pose at this very moment.
    figure.ske?.skel.catchUp();
    if (!figure.ske) return;
    const out = Math.min(1, share);
    figure.rotation = this.turn + out * (out < 0 ? side * LEAN_BACK : turn);
    const isAiming = this.kind === 'archer';
    const nearer = isAiming ? FURTHER : NEARER;
    figure.scale.set(this.size * (1 + (out < 0 ? -out * LOOMS : out * nearer)));
    // However far a swing throws the head about, the face stays in sight.
    const head = placeOf(figure, headOf(figure));
    const way = side * out * (out < 0 ? BACK : forward);
    figure.position.set(
      start.x + this.head.x - head.x + way * ACROSS.x,
      start.y + this.head.y - head.y + way * ACROSS.y,
    );
    if (this.meets && out > 0) this.meet(out, share - out);
    if (isAiming && out > 0) this.aim(out);
  }

  private aim(share: number): void {
    const { figure, start, head } = this;
    const { x, y } = this.middle();
    figure.x += share * (x + AIM.x * figure.scale.x - start.x - head.x);
    figure.y += share * (y + AIM.y * figure.scale.y - start.y - head.y);
  }

  /** The tip of the weapon is where both meet, or thrown back from there. */
  private meet(share: number, thrownBack: number): void {
    const { figure, side } = this;
    const [{ x, y }, tip] = [this.middle(), placeOf(figure, weaponOf(figure.ske!.skel))];
    const away = side * (TIP + thrownBack * BACK);
    figure.x += share * (x - away * ACROSS.x - tip.x - figure.x);
    figure.y += share * (y - away * ACROSS.y - tip.y - figure.y);
    // Whoever stands alone is large.
    const face = FACE * figure.ske!.skel.scale.y * figure.scale.y;
    const head = figure.x + placeOf(figure, headOf(figure)).x;
    figure.x += side * share * Math.max(0, side * (x - head) - (x - face));
  }
}

function headOf({ ske }: SpineSprite): PointData {
  const { skel } = ske!;
  return skel.bonePosition('head') ?? skel.bonePosition('all') ?? { x: 0, y: 0 };
}

/** Where a bone is from the figure's feet, as the side on which it stands sees it. */
function placeOf({ ske, scale, rotation }: SpineSprite, { x, y }: PointData): PointData {
  const { skel } = ske!;
  const [cos, sin] = [Math.cos(rotation), Math.sin(rotation)];
  const [right, down] = [x * skel.scale.x * scale.x, -y * skel.scale.y * scale.y];
  return { x: right * cos - down * sin, y: right * sin + down * cos };
}
