import 'pixi.js/graphics';
import { Container, Graphics, Sprite } from 'pixi.js';
import { photograph } from '#engine/photograph';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { Ease, tween } from '#engine/tween';

const MS = 420;
const NEARER = 1.7;
/** Where the player looks: at the middle of the land above the menu. */
const LEVEL = 0.4;
/** Header and menu stay as they are. */
const [HEADER, MENU] = [118, 110];

/** The player comes down from what shows now to what opens below it: it grows, and gives way. */
export function leaveMap(): void {
  const texture = photograph();
  if (!texture) return;
  const { width, height } = stage;
  const land = new Graphics().rect(0, HEADER, width, height - HEADER - MENU).fill(0xffffff);
  const scene = stage.addChild(new Container({ label: 'leftMap', eventMode: 'none', mask: land }));
  const map = new Sprite(texture);
  map.pivot.set(width / 2, LEVEL * height);
  map.position.copyFrom(map.pivot);
  scene.addChild(land, map);
  pictureMemory.whenSeen(() => {
    tween(map).to({ scale: NEARER }, MS, Ease.sineIn);
    tween(map)
      .to({ alpha: 0 }, MS, Ease.sineInOut)
      .call(() => {
        scene.destroy({ children: true });
        texture.destroy(true);
      });
  });
}
