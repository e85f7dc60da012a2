import type { Container } from 'pixi.js';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { showImpact } from '#battle/effects/impact';
import { BuffType } from '#consts/BuffType';
import { JoinerStatus } from '#consts/JoinerStatus';
import { ValColor } from '#consts/ValColor';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';

/** Of all the life that its target can have. */
const HEAVY_SHARE = 0.2;

/** What is seen of a hit or a heal: numbers, statuses that begin, and the end of those that are over. */
export function showHit({ actor, target, rst }: ActRst, shaken?: Container | null): void {
  if (!rst) return;
  hideEndedDebuffs(actor);
  hideEndedDebuffs(target);
  const { atk, def, buff } = rst;
  const [by, on] = [actor.spine, target.spine];
  if (on && atk > 0 && buff !== BuffType.DODGE) {
    showImpact(on, by, buff === BuffType.CRIT || atk > HEAVY_SHARE * target.maxHp);
  }
  if (target.status !== JoinerStatus.DEAD && target.actBuff === BuffType.NONE) EffeUtils.clearBuffEffe(on);
  switch (buff) {
    case BuffType.DODGE:
      EffeUtils.showDodge(on);
      return;
    case BuffType.DIZZINESS:
      EffeUtils.showDizzy(on);
      return;
    case BuffType.CRIT:
      EffeUtils.showVal(on, atk, ValColor.ORANGE, shaken);
      return;
    case BuffType.CURE:
      EffeUtils.showCure(by);
      EffeUtils.showVal(by, def, ValColor.GREEN);
      return;
    case BuffType.BLOOD:
      EffeUtils.showBlood(by);
      EffeUtils.showVal(by, def, ValColor.GREEN);
      return;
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
  if (atk > 0) EffeUtils.showVal(on, atk, ValColor.YELLOW);
  else if (def > 0) EffeUtils.showVal(on, def, ValColor.GREEN);
}

function hideEndedDebuffs({ spine, debuffV2States }: JoinerInfo): void {
  if (!spine) return;
  const now = DebuffV2Utils.getNow();
  for (const id of DebuffV2Utils.getEffectIds()) {
    const isActive = debuffV2States.some((state) => state.effectId === id && state.expiresAt > now);
    if (!isActive) EffeUtils.hideDebuffV2(spine, id);
  }
}
