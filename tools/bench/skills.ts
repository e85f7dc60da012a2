/*
 * Measures the skill window in two stages: the time from the request until it is completely shown,
 * then the median script time of a frame while its list moves down.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { stage } from '#engine/Stage';
import { frameTime, untilShown } from '#tools/bench/stage';
import { hub } from '#tools/bench/visit';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** From the tap to the list of skills, and the script of a frame while it scrolls. */
export async function skills(): Promise<{ opening: number; scrolling: number }> {
  const tapped = performance.now();
  hub().applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_SKILLS);
  await untilShown('cmpSkill');
  const opening = performance.now() - tapped;
  const { scroll } = (stage.getChildByLabel('cmpSkill', true) as unknown as ComponentMap['cmpSkill']).get('listItem');
  // With steps of a 300th, the 140 frames of `frameTime` end at 139/300, a little under half the
  // list.
  const step = scroll.contentHeight / 300;
  const scrolling = await frameTime((frame) => scroll.moveTo(0, frame * step));
  return { opening, scrolling };
}
