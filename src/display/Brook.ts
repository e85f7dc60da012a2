/*
 * Draws moving light on a terrace's water. The constructor turns the curved part of the brook and
 * the straight fall after it into a chain of marks, each with its distance from the source, and
 * places a number of lights that suits the length. From then on flow puts the lights on that chain
 * by the time it is given. No position is carried from one frame to the next, so a skipped frame
 * does no harm.
 */
import type { Container } from 'pixi.js';
import type { Terrace } from '#display/terraces';
import { UIImage } from '#ui/UIImage';

/**
 * The curve becomes 24 straight pieces between 25 marks; the fall adds one mark more.
 */
const BEND_STEPS = 24;
/**
 * The least distance between two lights. A brook of 620 units gets 12 lights, which then stand
 * about 51.7 apart; one shorter than 50 gets none.
 */
const PITCH = 50;
/**
 * 30 units in a second.
 */
const UNITS_PER_MS = 0.03;
/** At both ends the light comes and goes within so many units. */
const FADE = 18;

interface Mark {
  x: number;
  y: number;
  /** The way to here. */
  way: number;
}

/** Strokes of light that run down the water of a terrace. */
export class Brook {
  /**
   * Ordered from the source to the end, with ways that never decrease; the search in flow relies
   * on it.
   */
  private readonly marks: Mark[] = [];
  private readonly lights: UIImage[];

  constructor({ above, brook: [from, ...bends], end }: Terrace, terrace: Container) {
    for (let step = 0; step <= BEND_STEPS; step++) {
      // Both ends of the curve are included, since the step runs from 0 to 24.
      const [x, y] = bezier([from, ...bends], step / BEND_STEPS);
      // The curve is measured from the height above, so that is added to each y.
      this.add(x, above + y);
    }
    const { x } = this.last;
    // Same x as the end of the curve: from there the water falls straight down.
    this.add(x, above + end);
    this.lights = Array.from({ length: Math.floor(this.last.way / PITCH) }, (_, index) => {
      const light = new UIImage();
      light.src = 'valleyLight';
      light.setAnchor(0.5);
      // Long and short strokes alternate, beginning with a short one.
      light.scale.x = index % 2 ? 1 : 0.6;
      // Right on the ground, below what stands there.
      return terrace.addChildAt(light, 1);
    });
  }

  /**
   * Expects a time that is not negative; a negative way would lie before the first mark.
   */
  flow(now: number): void {
    const { way: length } = this.last;
    for (const [index, light] of this.lights.entries()) {
      // The lights share the length evenly and start again at the source after the end. On 600
      // units with 12 lights, light 3 at 1000 ms is at 30 + 150 = 180.
      const way = (now * UNITS_PER_MS + (index * length) / this.lights.length) % length;
      // The way is below the full length, so a mark beyond it exists, and the first mark has way
      // 0, so there is also one before it. Marks that coincide are skipped, which keeps the
      // division below from being by zero.
      const next = this.marks.findIndex((mark) => mark.way > way);
      const [from, to] = [this.marks[next - 1], this.marks[next]];
      const share = (way - from.way) / (to.way - from.way);
      light.position.set(from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share);
      // The stroke lies along the piece of water it is on.
      light.rotation = Math.atan2(to.y - from.y, to.x - from.x);
      // Nearest end decides: 9 units from either one the light is half visible.
      light.alpha = Math.min(1, way / FADE, (length - way) / FADE);
    }
  }

  /**
   * Undefined before the first mark is added, which add checks for.
   */
  private get last(): Mark {
    return this.marks[this.marks.length - 1];
  }

  private add(x: number, y: number): void {
    const { last } = this;
    // The source has way 0; each later mark adds the straight distance from the one before.
    this.marks.push({ x, y, way: last ? last.way + Math.hypot(x - last.x, y - last.y) : 0 });
  }
}

/**
 * A cubic curve, so exactly four points: it starts at the first and ends at the last, while the
 * middle two only pull. The weights add up to 1; at t = 0.5 they are 0.125, 0.375, 0.375 and
 * 0.125.
 */
function bezier(points: Terrace['brook'], t: number): [x: number, y: number] {
  const weights = [(1 - t) ** 3, 3 * t * (1 - t) ** 2, 3 * t ** 2 * (1 - t), t ** 3];
  const sum = (axis: 0 | 1): number => points.reduce((total, point, index) => total + weights[index] * point[axis], 0);
  return [sum(0), sum(1)];
}
