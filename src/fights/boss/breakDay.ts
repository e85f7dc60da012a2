import 'pixi.js/graphics';
import { Container, Graphics, Sprite } from 'pixi.js';
import { photograph } from '#engine/photograph';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { Ease, tween } from '#engine/tween';

const [SWEEP_MS, PASSED_MS] = [560, 340];
/** The edge of the light leans forward by such a share of the screen's height. */
const LEAN = 0.3;
/** Along that edge, each over the ones before: from where to where it reaches, and how strong it is. */
const STRIPES = [
  { from: -190, to: 36, color: 0xffe9a8, alpha: 0.3 },
  { from: -110, to: 24, color: 0xffe9a8, alpha: 0.45 },
  { from: -48, to: 14, color: 0xfff3cc, alpha: 0.8 },
  { from: -16, to: 8, color: 0xffffff, alpha: 1 },
];

/**
 * The light of the next day sweeps what shows now off the screen, and leaves behind it what has come below. Calls when it has
 * passed the middle.
 */
export function breakDay(onPassed: () => void): void {
  const texture = photograph();
  const dawn = stage.addChild(new Container({ label: 'daylight', eventMode: 'none' }));
  const edge = dawn.addChild(new Container());
  const lean = LEAN * stage.height;
  const slanted = (from: number, to: number) => [from + lean, 0, to + lean, 0, to, stage.height, from, stage.height];
  if (texture) {
    const left = edge.addChild(new Graphics().poly(slanted(0, stage.width + 2 * lean)).fill(0xffffff));
    dawn.addChildAt(new Sprite({ texture, mask: left }), 0);
  }
  for (const { from, to, color, alpha } of STRIPES) {
    edge.addChild(new Graphics().poly(slanted(from, to)).fill({ color, alpha }));
  }
  edge.x = -lean - STRIPES[0].to;
  pictureMemory.whenSeen(() => {
    tween(edge)
      .to({ x: stage.width - STRIPES[0].from }, SWEEP_MS, Ease.sineInOut)
      .call(() => {
        dawn.destroy({ children: true });
        texture?.destroy(true);
      });
    tween(dawn).wait(PASSED_MS).call(onPassed);
  });
}
