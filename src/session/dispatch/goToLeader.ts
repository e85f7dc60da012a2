/*
 * Loads the player's figure before the change of scene, hands it to the Leader scene as its
 * argument, and gives the sprite back if the trip has lapsed meanwhile.
 */
import type { Gender } from '#consts/Gender';
import { SpineType } from '#consts/SpineType';
import { heroFigureOf } from '#display/hero';
import { App } from '#framework/App';
import { SpineSprite } from '#model/SpineSprite';
import type { Travel } from '#session/dispatch/Travel';
import { features } from '#session/features';

/** The leader screen opens with the player's figure, which is loaded first. */
export async function goToLeader(travel: Travel, gender: Gender): Promise<void> {
  if (!features.Leader) {
    travel.turnAway({ again: () => goToLeader(travel, gender) });
    return;
  }
  const isLast = travel.depart();
  const scene = App.SceneManager.getCurrScene();
  const sprite = new SpineSprite(SpineType.CHAR, heroFigureOf(gender));
  const figure = await sprite.createSpine();
  // The player may have moved on during the load: arriving now would pull him out of another
  // scene, so the sprite is reclaimed instead.
  if (isLast() && scene === App.SceneManager.getCurrScene()) {
    travel.arrive({ scene: 'Leader', args: () => [figure], music: 'home' });
  } else sprite.reclaim();
}
