import { EffeUtils } from '#battle/effects/EffeUtils';
import { showEvasion, showImpact } from '#battle/effects/impact';
import { showHitStar, showTrace } from '#battle/effects/trace';
import { isBetweenPeople } from '#battle/isBetweenPeople';
import { isLord } from '#battle/isLord';
import { weightOf } from '#battle/looks/weightOf';
import { pendingHp } from '#battle/pendingHp';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { JoinerStatus } from '#consts/JoinerStatus';
import { Range } from '#consts/Range';
import { ValColor } from '#consts/ValColor';
import type { ActRst } from '#model/ActRst';
import { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { skillEntry } from '#rules/skillEntry';

/** Of a life: a heavy blow, and one that decides, look like no less. */
export const [HEAVY_SHARE, FATAL_SHARE] = [0.3, 0.7];

/** And from what on his face shows it. */
const HURTS_SHARE = 0.025;
/** While he strikes himself. */
const DISTURBS_SHARE = 0.06;
/** Nobody recoils from less when another person strikes him, however the blow is shown. */
const FLINCHES_SHARE = 0.01;

/** What strikes nobody goes out. */
const MISSED_MS = 110;

/**
 * What is seen of a hit or a heal: numbers, statuses that begin, and the end of those that are over. A blow may look
 * like such a share of a life at least. In the dark every one is a scratch. It may do without words: then
 * the next number tells what it takes.
 */
export function showHit(hit: ActRst, least = 0, isInDark = false, isCounted = true): void {
  const { actor, target, skill, rst, healed } = hit;
  if (!rst) return;
  showStatuses(hit);
  const { atk, def, buff } = rst;
  const [by, on] = [actor.spine, target.spine];
  if (buff === BuffType.DODGE) {
    // Out of a lord's way he leaps (`Dashes`).
    if (isCounted && !isLord(actor)) EffeUtils.showDodge(on);
    if (on && !isLord(actor)) showEvasion(on, by);
    if (on) McObject.fade(on, String(skill?.itemId), MISSED_MS);
    return;
  }
  if (isCounted || healed.leader === 1) showGain(healed, gainOf(healed, def));
  if (!(atk > 0)) return;
  const weight = isInDark ? 'scratch' : least ? 'heavy' : weightOf(target, rst);
  const share = Math.max(atk / target.maxHp, least);
  // To all whom an area skill reaches it would be a fan, and what flies has shown the way already.
  const entry = skillEntry(skill);
  const isTraced = weight !== 'scratch' && entry?.range !== Range.ALL && !entry?.flight;
  const isFatal = least >= FATAL_SHARE;
  // What costs the player much mustn't come from nowhere, nor does what a leader takes from the others.
  const isOfNote = target.pos === BattlePos.LEFT || (actor.leader === 1 && !isLord(target));
  const isHeavy = weight === 'heavy' && isOfNote && !isLord(actor);
  if (by && on && (isTraced || isFatal)) showTrace(by, on, isFatal ? 'fatal' : isHeavy ? 'heavy' : 'usual');
  if (by && on && !isCounted) showHitStar(by, on);
  const isNothing = isBetweenPeople(actor, target) && pendingHp(target) > 0 && atk < FLINCHES_SHARE * target.maxHp;
  if (on) showImpact(on, by, isNothing ? 'scratch' : weight, share, !pendingHp(target));
  showLoss(target, atk, isCounted ? share : target.leader === 1 ? atk / target.maxHp : 0);
}

/** Those that begin, and the end of those that are over: one sees them whoever has struck, and how. */
export function showStatuses({ actor, target, rst }: ActRst): void {
  hideEndedDebuffs(actor);
  hideEndedDebuffs(target);
  const [by, on] = [actor.spine, target.spine];
  if (target.status !== JoinerStatus.DEAD && target.actBuff === BuffType.NONE) EffeUtils.clearBuffEffe(on);
  switch (rst?.buff) {
    case BuffType.DIZZINESS:
      EffeUtils.showDizzy(on);
      break;
    case BuffType.CURE:
      EffeUtils.showCure(by);
      break;
    case BuffType.BLOOD:
      EffeUtils.showBlood(by);
      break;
    case BuffType.WEAK:
      EffeUtils.showWeak(on);
      break;
    case BuffType.EXHAUSTED:
      EffeUtils.showExhausted(on);
      break;
    case BuffType.POISON:
      EffeUtils.showPoison(on);
      break;
  }
}

/** Only for the player the blow has met this one. */
export function showGraze({ actor, target }: ActRst): void {
  if (target.spine && pendingHp(target)) showImpact(target.spine, actor.spine, 'felt', 0);
}

/** Of the number that tells what he has lost. */
export const lossColor = ({ pos }: JoinerInfo): ValColor => (pos === BattlePos.LEFT ? ValColor.RED : ValColor.YELLOW);

/** The bar over his head follows with the number, and his face tells of it, whatever he does. */
export function showLoss(joiner: JoinerInfo, amount: number, share = amount / joiner.maxHp): void {
  const isTold = showChange(joiner, amount, lossColor(joiner), share);
  const hurtsFrom = joiner.spine?.isStriking ? DISTURBS_SHARE : HURTS_SHARE;
  const isHurt = isTold && amount / joiner.maxHp >= hurtsFrom && pendingHp(joiner) > 0;
  // More would throw him over.
  if (isHurt && joiner.spine?.ske?.skel.playing !== 'Hit') joiner.spine?.wince();
}

/** Nobody gains more life than he lacks. */
export const gainOf = ({ hp, maxHp }: JoinerInfo, amount: number): number => Math.min(amount, maxHp - hp);

export function showGain(joiner: JoinerInfo, gained: number): void {
  if (gained > 0) showChange(joiner, gained, ValColor.GREEN, gained / joiner.maxHp);
}

/** Whether a number tells of it. */
function showChange(joiner: JoinerInfo, amount: number, color: ValColor, share: number): boolean {
  const life = pendingHp(joiner);
  const isTold = EffeUtils.showVal(joiner.spine, amount, color, share, { leads: joiner.leader === 1, dies: !life });
  if (isTold) JoinerInfo.display?.showLife(joiner, life, true);
  return isTold;
}

function hideEndedDebuffs({ spine, debuffV2States }: JoinerInfo): void {
  if (!spine) return;
  const now = DebuffV2Utils.getNow();
  for (const id of DebuffV2Utils.getEffectIds()) {
    const isActive = debuffV2States.some((state) => state.effectId === id && state.expiresAt > now);
    if (!isActive) EffeUtils.hideDebuffV2(spine, id);
  }
}
