import type { Container, PointData } from 'pixi.js';
import { ticker } from '#engine/Ticker';
import type { SpineSprite } from '#model/SpineSprite';

/** Moves the thing with a point on a bone of the holder's figure, until the function that it gives is called. */
export function keepInHand(thing: Container, holder: SpineSprite, bone: string, grip?: PointData): () => void {
  const hand = { x: 0, y: 0 };
  const follow = () => {
    const skel = holder.ske?.skel;
    if (!skel?.bonePosition(bone, hand, grip)) return;
    thing.position.set(skel.x + hand.x * skel.scale.x, skel.y - hand.y * skel.scale.y);
  };
  ticker.add(follow);
  return () => ticker.remove(follow);
}
