import type { PointData } from 'pixi.js';
import type { Skeleton } from '#engine/skeleton/Skeleton';
import type { SpineSprite } from '#model/SpineSprite';

/** Blades and staves meet at this share of their length. */
const CONTACT = 0.72;
/** Nobody goes further to the side: a long weapon strikes through the target, and all faces stay in sight. */
const ASIDE = 70;
/** Where a monster strikes, as shares of its size. */
const FRONT = { x: 0.14, y: 0.42 };

/** Brings a figure to where its weapon strikes the target, whatever it does with the weapon meanwhile. */
export class Lunge {
  private readonly start: PointData;
  private readonly startTurn: number;
  private share = 0;

  constructor(
    private readonly figure: SpineSprite,
    private readonly target: PointData,
    private readonly lean: number,
  ) {
    this.start = figure.position.clone();
    this.startTurn = figure.rotation;
  }

  /** 0 where the figure has stood, 1 where it strikes, less than 0 further back. */
  get reach(): number {
    return this.share;
  }
  set reach(share: number) {
    this.share = share;
    const { figure, start, target } = this;
    figure.rotation = this.startTurn + this.lean * share;
    const contact = contactOf(figure);
    const x = Math.max(start.x - ASIDE, Math.min(start.x + ASIDE, target.x - contact.x));
    figure.position.set(start.x + (x - start.x) * share, start.y + (target.y - contact.y - start.y) * share);
  }
}

/** From the figure's feet. */
function contactOf(figure: SpineSprite): PointData {
  const skel = figure.ske?.skel;
  if (!skel) return { x: 0, y: 0 };
  const point = weaponOf(skel) ?? frontOf(skel);
  const [cos, sin] = [Math.cos(figure.rotation), Math.sin(figure.rotation)];
  const [right, down] = [point.x * skel.scale.x * figure.scale.x, -point.y * skel.scale.y * figure.scale.y];
  return { x: right * cos - down * sin, y: right * sin + down * cos };
}

function weaponOf(skel: Skeleton): PointData | null {
  const hand = skel.bonePosition('weapon');
  // Bows stay in the hand.
  const tip = skel.bonePosition('flare') && skel.tipPosition('weapon');
  if (!hand || !tip) return hand;
  return { x: hand.x + (tip.x - hand.x) * CONTACT, y: hand.y + (tip.y - hand.y) * CONTACT };
}

/** Monsters look to the left, and throw themselves forward. */
function frontOf(skel: Skeleton): PointData {
  const { box } = skel.data;
  const body = skel.bonePosition('all') ?? { x: 0, y: 0 };
  return { x: body.x + box.x + box.width * FRONT.x, y: body.y + box.height * FRONT.y };
}
