import { Container } from 'pixi.js';
import { GlobalCfg } from '#consts/GlobalCfg';
import { stopTweens, tween } from '#engine/tween';

/** Lets an object fade where it stands, out of reach of touches. It may be shown again at any moment. */
export function fadeAway(object: Container): void {
  stopTweens(object);
  const { parent } = object;
  if (!parent) return;
  if (object.alpha === 0) {
    object.removeFromParent();
    return;
  }
  const place = new Container({ eventMode: 'none' });
  parent.addChildAt(place, parent.getChildIndex(object));
  place.addChild(object);
  tween(place)
    .to({ alpha: 0 }, GlobalCfg.TWEEN_TIME)
    .call(() => {
      place.removeChildren();
      place.destroy();
    });
}
