import {
  type Container,
  defaultFilterVert,
  Filter,
  type FilterSystem,
  GlProgram,
  Matrix,
  Rectangle,
  Sprite,
  Texture,
} from 'pixi.js';
import type { Edge } from '#ui/Edge';
import type { UINode } from '#ui/UINode';

/** Over so much of its height what is cut fades. */
const FADE = 56;
/** Beyond the edge, where the last step of the fog would be drawn half. */
const MARGIN = 4;

const whole: Cut = { beyond: 0, reach: 0 };

/** Fog begins at 0 and reaches its full thickness just before the edge. Nearer than `uFrom` stands the next row. */
const fragment = `
in vec2 vTextureCoord;
out vec4 finalColor;
uniform sampler2D uTexture;
uniform vec2 uRate;
uniform vec2 uStart;
uniform vec2 uFrom;

void main() {
  vec2 way = vTextureCoord.y * uRate + uStart;
  vec2 fog = clamp((way * 64.0 - 0.5) / 56.0, 0.0, 1.0) * step(uFrom, way);
  finalColor = texture(uTexture, vTextureCoord) * (1.0 - fog.x) * (1.0 - fog.y);
}`;

/** A row that an edge of the box may cut: how much of it stands beyond, and how far into the box it reaches. */
export interface Cut {
  beyond: number;
  reach: number;
}

/** Hides what scrolls beyond its owner's box. The rows that the upper and the lower edge cut fade out there. */
export class SoftEdge extends Filter implements Edge {
  cuts: [upper: Cut, lower: Cut] = [whole, whole];

  /** Stands where the owner does. */
  private readonly corner: Sprite;
  /** What shows, in the content's units. */
  private readonly area = new Rectangle();
  private readonly toOwner = new Matrix();

  constructor(
    private readonly owner: UINode,
    private readonly content: Container,
  ) {
    const pair = () => ({ value: new Float32Array(2), type: 'vec2<f32>' as const });
    super({
      glProgram: GlProgram.from({ vertex: defaultFilterVert, fragment, name: 'soft-edge' }),
      resources: { fog: { uRate: pair(), uStart: pair(), uFrom: pair() } },
    });
    this.corner = owner.addChild(new Sprite({ texture: Texture.EMPTY, visible: false }));
    owner.once('destroyed', () => this.destroy());
  }

  hideBeyond(hide: boolean): void {
    const { content, area } = this;
    content.filters = hide ? this : [];
    content.filterArea = hide ? area : undefined;
    content.hitArea = hide ? area : null;
    // What scrolls is drawn as one: neither its way nor a change in it has the rest of the screen put together anew.
    content.isRenderGroup = hide;
  }

  /** The box shows the content from here on. */
  place(y: number, upper = whole, lower = whole): void {
    this.cuts = [upper, lower];
    Object.assign(this.area, { y, width: this.owner.width, height: this.owner.height });
  }

  override apply(filters: FilterSystem, input: Texture, output: Texture, clear: boolean): void {
    // From shares of the picture to the owner's units.
    const { d, ty } = filters.calculateSpriteMatrix(this.toOwner, this.corner);
    const { uRate, uStart, uFrom } = this.resources.fog.uniforms;
    for (const [i, { beyond, reach }] of this.cuts.entries()) {
      const depth = Math.min(FADE, Math.max(0, beyond));
      const length = depth && depth + MARGIN;
      uRate[i] = length && (i ? d : -d) / length;
      uStart[i] = length && (depth - (i ? this.owner.height - ty : ty)) / length;
      uFrom[i] = length && (depth - reach) / length;
    }
    super.apply(filters, input, output, clear);
  }
}
