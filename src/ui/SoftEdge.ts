import { BufferImageSource, type Container, MaskFilter, Matrix, Sprite, Texture } from 'pixi.js';

const STEPS = 64;
/** Beyond the edge, where the last step would be drawn half. */
const MARGIN = 4;

let fog: Texture | null = null;

/** Clear at its top, thick at its end. */
function fogTexture(): Texture {
  const pixels = Array.from({ length: STEPS }, (_, y) => {
    const thickness = Math.min(255, Math.round((255 * y) / (STEPS - 8)));
    return [thickness, thickness, thickness, 255];
  });
  fog ??= new Texture({
    source: new BufferImageSource({ resource: new Uint8Array(pixels.flat()), width: 1, height: STEPS }),
  });
  return fog;
}

/** Lies over its holder without being part of it: only the filter looks at it. */
class Fog extends Sprite {
  private readonly place = new Matrix();

  constructor(private readonly holder: Container) {
    super(fogTexture());
  }

  override get worldTransform(): Matrix {
    this.updateLocalTransform();
    return this.place.appendFrom(this.localTransform, this.holder.worldTransform);
  }
}

/** Takes away what comes near an edge, the more the nearer it is. */
export class SoftEdge {
  private readonly fog: Fog;
  private filter: MaskFilter | null = null;

  constructor(holder: Container) {
    this.fog = new Fog(holder);
    holder.once('destroyed', () => this.filter?.destroy());
  }

  /** The edge lies at this height of the holder; the fog reaches so far above it, or below it with a negative depth. */
  place(y: number, width: number, depth: number): void {
    this.fog.position.set(0, y - depth);
    this.fog.scale.set(width, (depth + Math.sign(depth) * MARGIN) / STEPS);
  }

  /** Whether the object comes near the edge. */
  cover(object: Container, isNear: boolean): void {
    if (isNear) this.filter ??= new MaskFilter({ sprite: this.fog, inverse: true });
    const filters = [...(object.filters ?? [])];
    const others = filters.filter((filter) => filter !== this.filter);
    if (isNear === others.length < filters.length) return;
    object.filters = isNear ? [...others, this.filter!] : others;
  }
}
