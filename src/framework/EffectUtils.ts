import { type ColorMatrix, ColorMatrixFilter, type Container, type Filter, type Rectangle } from 'pixi.js';
import { GlowFilter, type GlowFilterOptions } from 'pixi-filters/glow';
import { Ease, stopTweens, tween } from '#engine/tween';
import { AnchorUtils } from '#framework/AnchorUtils';
import { SingtonClass } from '#framework/SingtonClass';

type Glows = WeakMap<Container, GlowFilter>;

const JUMP_MS = 300;
const FLASH = { distance: 16, strength: 2 };
/** Strong enough to give the glow a hard rim. */
const STROKE_STRENGTH = 255;

// biome-ignore format: a row a colour
const black: ColorMatrix = [
  0, 0, 0, 0, 0,
  0, 0, 0, 0, 0,
  0, 0, 0, 0, 0,
  0, 0, 0, 1, 0,
];
// biome-ignore format: a row a colour
const grey: ColorMatrix = [
  0.3, 0.6, 0, 0, 0,
  0.3, 0.6, 0, 0, 0,
  0.3, 0.6, 0, 0, 0,
  0, 0, 0, 1, 0,
];

/** Effects on display objects. What starts goes on until it is stopped. */
export class EffectUtils extends SingtonClass {
  /** Where shaken objects stood. */
  private restingY = new WeakMap<Container, number>();
  private strokes: Glows = new WeakMap();
  private flashes: Glows = new WeakMap();

  /** Lets an icon jump four times, each time lower. */
  macIconShake(object: Container, baseY: number): void {
    const jumps = tween(object);
    for (const height of [20, 15, 10, 5]) jumps.to({ y: baseY - height }, JUMP_MS).to({ y: baseY }, JUMP_MS);
  }

  startScale(object: Container, ms: number): void {
    object.scale.set(1);
    tween(object).to({ scale: 1.1 }, ms).to({ scale: 1 }, ms).to({ scale: 0.9 }, ms).to({ scale: 1 }, ms).loop();
  }

  stopScale(object: Container): void {
    stopTweens(object);
  }

  startFlicker(object: Container, ms: number, fromAlpha: number, toAlpha: number): void {
    object.alpha = fromAlpha;
    tween(object).to({ alpha: toAlpha }, ms).to({ alpha: fromAlpha }, ms).loop();
  }

  stopFlicker(object: Container): void {
    stopTweens(object);
  }

  startShake(object: Container, ms: number, distance = 20): void {
    const y = this.restingY.get(object) ?? object.y;
    this.restingY.set(object, y);
    tween(object)
      .to({ y: y + distance }, ms)
      .to({ y }, ms)
      .loop();
  }

  stopShake(object: Container): void {
    const y = this.restingY.get(object);
    if (y === undefined) return;
    this.restingY.delete(object);
    stopTweens(object);
    object.y = y;
  }

  /** Leaves a black shape of the object. */
  setDisplayObjectBlack(object: Container): void {
    object.filters = [colorFilter(black)];
  }

  setDisplayObjectGray(object: Container): void {
    object.filters = [colorFilter(grey)];
  }

  startWobble(object: Container, ms = 100, angle = 20): void {
    const ease = Ease.bounceInOut;
    tween(object).to({ angle }, ms, ease).to({ angle: -angle }, ms, ease).to({ angle }, ms, ease).loop();
  }

  stopWobble(object: Container): void {
    stopTweens(object);
    object.angle = 0;
  }

  /** Draws an outline round the object. */
  stroke(object: Container, color: number, distance: number): void {
    addGlow(this.strokes, object, { color, distance, outerStrength: STROKE_STRENGTH });
  }

  removeStroke(object: Container): void {
    removeGlow(this.strokes, object);
  }

  /** Gives the object a glow that, with `loop`, goes out and comes back, each within `halfMs`. */
  startFlash(object: Container, loop: boolean, color: number, halfMs: number, inner = false): void {
    const { distance, strength } = FLASH;
    const strengths = inner ? { innerStrength: strength, outerStrength: 0 } : { outerStrength: strength };
    const glow = addGlow(this.flashes, object, { color, distance, ...strengths });
    if (glow && loop) tween(glow).to({ alpha: 0 }, halfMs).to({ alpha: 1 }, halfMs).loop();
  }

  stopFlash(object: Container): void {
    removeGlow(this.flashes, object);
  }

  /** Turns the object round its centre, which comes to lie on that of the area, if there is one. */
  rotate(object: Container, ms: number, area?: Rectangle): void {
    AnchorUtils.getSingtonInstance().setAnchor(object, 0.5);
    if (area) object.position.set(area.x + area.width / 2, area.y + area.height / 2);
    stopTweens(object);
    tween(object).to({ angle: 0 }, 0).to({ angle: 360 }, ms).loop();
  }

  rmRotate(object: Container): void {
    stopTweens(object);
  }
}

function colorFilter(matrix: ColorMatrix): Filter {
  const filter = new ColorMatrixFilter();
  filter.matrix = matrix;
  return filter;
}

/** None when the object has that glow already. */
function addGlow(
  glows: Glows,
  object: Container,
  options: GlowFilterOptions & { distance: number },
): GlowFilter | null {
  if (glows.has(object)) return null;
  // Looks in 12 directions for what glows, whatever the distance.
  const glow = new GlowFilter({ ...options, quality: 2 / options.distance });
  glows.set(object, glow);
  object.filters = [...(object.filters ?? []), glow];
  return glow;
}

function removeGlow(glows: Glows, object: Container): void {
  const glow = glows.get(object);
  if (!glow) return;
  glows.delete(object);
  stopTweens(glow);
  object.filters = [...(object.filters ?? [])].filter((filter) => filter !== glow);
}
