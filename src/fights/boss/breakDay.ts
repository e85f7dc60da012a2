import { Sprite, Texture } from 'pixi.js';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { after, cancelTimer, every } from '#engine/timers';
import { Ease, tween } from '#engine/tween';
import { App } from '#framework/App';

const LIGHT = 0xfff4d2;
/** So bright the light of the victory is by then. It is full before the next scene can be there. */
export const DAWN = 0.75;
const RISE_MS = 160;
const STAYS_MS = 120;
const FADE_MS = 800;
const LOOK_MS = 30;
/** If nobody goes on, it gives the field back. */
const PATIENCE_MS = 1500;

/** Covers all that shows, as far as its opacity goes. */
export function daylight(alpha: number): Sprite {
  const light = new Sprite({ texture: Texture.WHITE, tint: LIGHT, alpha, eventMode: 'none', label: 'daylight' });
  light.setSize(stage.width, stage.height);
  return light;
}

/** The gold light of a victory opens until nothing else is seen, and fades over the scene that comes then. */
export function breakDay(): void {
  const light = stage.addChild(daylight(DAWN));
  tween(light).to({ alpha: 1 }, RISE_MS, Ease.sineOut);
  const hasLeft = App.SceneManager.watchVisit();
  let isFading = false;
  const fade = () => {
    if (isFading) return;
    isFading = true;
    cancelTimer(looking);
    pictureMemory.whenSeen(() =>
      tween(light)
        .wait(STAYS_MS)
        .to({ alpha: 0 }, FADE_MS, Ease.sineInOut)
        .call(() => light.destroy()),
    );
  };
  const looking = every(LOOK_MS, () => hasLeft() && fade());
  after(PATIENCE_MS, fade);
}
