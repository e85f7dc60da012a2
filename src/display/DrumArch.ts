/*
 * Builds a row of drums along an arch, joined by cords, and shows how far a series of bolts has
 * come. The constructor only places the parts; reset gives them their starting look and has to run
 * before a series. Then light marks the drum whose turn it is, and pass or passLater marks it as
 * done and gilds the cord that leads to it. The tweens belong to the DrumArch, so stop ends them
 * together.
 */
import { stopTweens, tween } from '#engine/tween';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import { UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

type Drum = ComponentMap['thunderDrum'];
type Point = [x: number, y: number];

/** The upper half of an ellipse. */
interface Arch {
  /**
   * The middle of the arch, not its left edge.
   */
  x: number;
  /**
   * The height of both ends; the arch rises from here.
   */
  y: number;
  /**
   * Half the span: the ends are at x - width and x + width.
   */
  width: number;
  /**
   * From the ends up to the top, which is at y - height.
   */
  height: number;
}

/**
 * Its length sets the number of drums, and BOLT_COLOURS must have an entry for each.
 */
const NUMERALS = ['一', '二', '三', '四', '五', '六', '七', '八', '九'];
/** The light of each bolt. */
export const BOLT_COLOURS = [
  '#7FD8FF',
  '#6FE3D0',
  '#8CF07A',
  '#FFE27A',
  '#FFB04A',
  '#FF7A5C',
  '#FF6FA8',
  '#A878FF',
  '#FFD36B',
];
const CORD = { width: 3.4, dark: '#5A5A88', gold: '#FFE9A0' };
const LIT_SIZE = 1.28;

/** The nine drums of thunder on their arch: those that have sounded, the one whose bolt falls, and those to come. */
export class DrumArch {
  private readonly drums: Drum[];
  /**
   * One fewer than the drums: cord 0 joins drums 0 and 1, cord 7 joins drums 7 and 8.
   */
  private readonly cords: UIImage[];

  constructor(host: UINode, arch: Arch) {
    const places = placesOn(arch, NUMERALS.length);
    // The cords go into the host before the drums, so the drums cover their ends.
    this.cords = places.slice(1).map((to, index) => host.addChild(cord(places[index], to)));
    this.drums = places.map(([x, y], index) => {
      const drum = createComponent('thunderDrum');
      // Centred, so that a drum grows around its place on the arch.
      drum.setAnchor(0.5);
      drum.position.set(x, y);
      drum.title = NUMERALS[index];
      drum.get('imgGlow').color = BOLT_COLOURS[index];
      return host.addChild(drum);
    });
  }

  reset(): void {
    // First of all, or a pass still waiting from passLater would mark its drum after the reset.
    this.stop();
    for (const drum of this.drums) show(drum, 'next');
    for (const one of this.cords) one.color = CORD.dark;
  }

  /**
   * Leaves the drums in the state and size they have reached; reset restores them.
   */
  stop(): void {
    stopTweens(this);
  }

  /** Its bolt is about to fall. */
  light(index: number): void {
    const drum = this.drums[index];
    // An index without a drum is ignored.
    if (!drum) return;
    show(drum, 'now');
    // Adding a child again moves it to the end of the children, so the enlarged drum is drawn over
    // its neighbours.
    drum.parent!.addChild(drum);
    drum.scale.set(1);
    // Swells to about 1.47, then settles at 1.28 and keeps that size until its state changes.
    tween(drum, this)
      .to({ scale: LIT_SIZE * 1.15 }, 120)
      .to({ scale: LIT_SIZE }, 120);
  }

  pass(index: number): void {
    const drum = this.drums[index];
    if (!drum) return;
    show(drum, 'past');
    // The first drum has no cord before it. Drum 3 gilds cord 2, which comes from drum 2.
    if (index > 0) this.cords[index - 1].color = CORD.gold;
  }

  /**
   * Marks the drum after a delay, with a short pulse. The index must be one of a drum, 0 to 8. The
   * pulse starts from size 1, because pass resets the size just before it.
   */
  passLater(index: number, ms: number): void {
    tween(this.drums[index], this)
      .wait(ms)
      .call(() => this.pass(index))
      .to({ scale: 1.2 }, 80)
      .to({ scale: 1 }, 120);
  }
}

function show(drum: Drum, state: 'next' | 'now' | 'past'): void {
  drum.pages('state').selectedPage = state;
  // A drum that was lit is still at 1.28 and would otherwise stay larger than the rest.
  drum.scale.set(1);
}

/** Points that are equally far apart, from the left end of the arch to the right one. */
function placesOn({ x, y, width, height }: Arch, count: number): Point[] {
  // Equal angles do not give equal distances on an ellipse, so the arch is cut into 400 small
  // pieces and their lengths are added up.
  const steps = 400;
  const points = Array.from({ length: steps + 1 }, (_, step): Point => {
    const angle = (Math.PI * step) / steps;
    // Angle 0 is the left end and half a turn the right one. The y is subtracted because it grows
    // downwards on the screen.
    return [x - Math.cos(angle) * width, y - Math.sin(angle) * height];
  });
  // The distance from the left end to each sampled point.
  const ways = [0];
  for (let step = 1; step <= steps; step++) ways.push(ways[step - 1] + distance(points[step - 1], points[step]));
  return Array.from({ length: count }, (_, index) => {
    // With nine places, index 4 lies at half the whole length. A count of 1 would divide by zero.
    const way = (ways[steps] * index) / (count - 1);
    // Takes the first sample at or beyond the distance. The small allowance is for the right end,
    // where a rounding error could otherwise leave no sample that is far enough.
    return points[ways.findIndex((one) => one >= way - 0.001)];
  });
}

const distance = ([x, y]: Point, [toX, toY]: Point): number => Math.hypot(toX - x, toY - y);

function cord(from: Point, to: Point): UIImage {
  // A white picture stretched to the distance between the drums; its colour comes from reset and
  // pass.
  const image = Object.assign(new UIImage(), { src: 'white', width: distance(from, to), height: CORD.width });
  image.position.set(...from);
  image.rotation = Math.atan2(to[1] - from[1], to[0] - from[0]);
  return image;
}
