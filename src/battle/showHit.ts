import { EffeUtils } from '#battle/effects/EffeUtils';
import { showEvasion, showImpact, showLeap } from '#battle/effects/impact';
import { showHitStar, showTrace } from '#battle/effects/trace';
import { isLord } from '#battle/isLord';
import { pendingHp } from '#battle/pendingHp';
import { weightOf } from '#battle/weightOf';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { JoinerStatus } from '#consts/JoinerStatus';
import { Range } from '#consts/Range';
import { ValColor } from '#consts/ValColor';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { skillEntry } from '#rules/skillEntry';

/** Of a life: a heavy blow, and one that decides, look like no less. */
export const [HEAVY_SHARE, FATAL_SHARE] = [0.3, 0.7];

/** What strikes nobody goes out. */
const MISSED_MS = 110;

/**
 * What is seen of a hit or a heal: numbers, statuses that begin, and the end of those that are over. A blow may look
 * like such a share of a life at least. In the dark every one is a scratch. It may do without words: then
 * the next number tells what it takes.
 */
export function showHit({ actor, target, skill, rst }: ActRst, least = 0, isInDark = false, isCounted = true): void {
  if (!rst) return;
  hideEndedDebuffs(actor);
  hideEndedDebuffs(target);
  const { atk, def, buff } = rst;
  const [by, on] = [actor.spine, target.spine];
  if (target.status !== JoinerStatus.DEAD && target.actBuff === BuffType.NONE) EffeUtils.clearBuffEffe(on);
  switch (buff) {
    case BuffType.DODGE:
      if (isCounted) EffeUtils.showDodge(on);
      if (on) (isLord(actor) ? showLeap : showEvasion)(on, by);
      if (on) McObject.fade(on, String(skill?.itemId), MISSED_MS);
