import { Color, type ColorSource, defaultFilterVert, Filter, GlProgram } from 'pixi.js';

/** How thick the rim is, on the screen. */
const RIM = 2.2;
/** Beyond a figure's box reaches what it holds. */
const REACH = 36;

const fragment = `
in vec2 vTextureCoord;
out vec4 finalColor;
uniform sampler2D uTexture;
uniform highp vec4 uInputSize;
uniform vec3 uBody;
uniform vec3 uRim;

float opacity(float x, float y) {
  return texture(uTexture, vTextureCoord + vec2(x, y) * uInputSize.zw * ${RIM.toFixed(1)}).a;
}

void main() {
  vec4 own = texture(uTexture, vTextureCoord);
  float least = min(min(opacity(-1.0, 0.0), opacity(1.0, 0.0)), min(opacity(0.0, -1.0), opacity(0.0, 1.0)));
  least = min(least, min(min(opacity(-0.7, -0.7), opacity(0.7, -0.7)), min(opacity(-0.7, 0.7), opacity(0.7, 0.7))));
  vec3 body = uBody * own.a + 0.6 * uBody * dot(own.rgb, vec3(0.3, 0.6, 0.1));
  finalColor = vec4(mix(body, uRim * own.a, own.a - least), own.a);
}`;

const channels = (color: ColorSource) => ({
  value: new Float32Array(new Color(color).toArray().slice(0, 3)),
  type: 'vec3<f32>' as const,
});

/** Leaves a figure one colour, which hints at what it wears, and a light rim. */
export class Silhouette extends Filter {
  constructor(body: ColorSource, rim: ColorSource) {
    super({
      glProgram: GlProgram.from({ vertex: defaultFilterVert, fragment, name: 'silhouette' }),
      resources: { colours: { uBody: channels(body), uRim: channels(rim) } },
      resolution: 'inherit',
      antialias: 'inherit',
      padding: REACH,
    });
  }
}
