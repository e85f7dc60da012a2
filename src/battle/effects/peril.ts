import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext } from 'pixi.js';
import { DESIGN_WIDTH, stage } from '#engine/Stage';
import { Ease, tween } from '#engine/tween';

/** From each edge inwards: how far the light reaches, in how many steps, and how much each adds. */
const EDGE = { breadth: 130, steps: 14, alpha: 0.05 };
const [FLARES_MS, FADES_MS] = [50, 520];

/** One unit high. */
const edges = new GraphicsContext();
for (let i = 1; i <= EDGE.steps; i++) {
  const breadth = EDGE.breadth * (i / EDGE.steps) ** 1.6;
  for (const x of [0, DESIGN_WIDTH - breadth])
    edges.rect(x, 0, breadth, 1).fill({ color: 0xe0201a, alpha: EDGE.alpha });
}

/** The player's own leader is hurt: for a moment the edges of the picture are red. */
export function showPeril(layer: Container, strength: number): void {
  const light = layer.addChild(new Graphics({ context: edges, alpha: 0, eventMode: 'none' }));
  light.scale.y = stage.height;
  tween(light)
    .to({ alpha: strength }, FLARES_MS)
    .to({ alpha: 0 }, FADES_MS, Ease.sineIn)
    .call(() => light.destroy());
}
