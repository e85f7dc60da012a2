import { Gender } from '#consts/Gender';
import { SpineType } from '#consts/SpineType';
import { App } from '#framework/App';
import { SpineSprite } from '#model/SpineSprite';
import { features } from '#session/dispatch/features';
import type { Travel } from '#session/dispatch/Travel';

const FEMALE_FIGURE = '9000001';
const MALE_FIGURE = '9000002';

/** The leader screen opens with the player's figure, which is loaded first. */
export async function goToLeader(travel: Travel, gender: Gender): Promise<void> {
  if (!features.Leader) {
    travel.turnAway(() => goToLeader(travel, gender));
    return;
  }
  const isLast = travel.depart();
  const scene = App.SceneManager.getCurrScene();
  const sprite = new SpineSprite(SpineType.CHAR, gender === Gender.FEMALE ? FEMALE_FIGURE : MALE_FIGURE);
  const figure = await sprite.createSpine();
  if (isLast() && scene === App.SceneManager.getCurrScene()) {
    travel.arrive({ scene: 'Leader', args: () => [figure] });
  } else sprite.reclaim();
}
