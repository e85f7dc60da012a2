/*
 * Reports the damage of a fight to the server and writes the experience and level from the answer
 * into userInfo.leader. A level-up also adds the gained values, renews the sums and shows the
 * effects.
 */
import { showLvUp } from '#battle/effects/showLvUp';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { sendApplyFunc, sendBattleApplyFunc } from '#framework/sceneRouter';
import type { CharRecord } from '#model/CharRecord';
import { readWhole } from '#model/readRecord';
import type { SpineSprite } from '#model/SpineSprite';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { showPowerChange } from '#rules/grow';
import { type Growth, growLeader } from '#rules/leaderNews';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import type { CommonController } from '#session/common/CommonController';
import { isCurrent } from '#session/features';

/**
 * Rounded up, so 250 damage gives 3 points and even 1 damage gives 1.
 */
const DAMAGE_PER_POINT = 100;
const SKILL_SLOT_EVERY = 10;
const LAST_SKILL_SLOT = 60;

/** What the server has told of his experience. */
const told = new Freshness();

/** Turns the damage that the leader has dealt in a battle into experience. */
export function addLeaderExp(
  session: CommonController,
  damage: number,
  figure?: SpineSprite | null,
  defeated = 1,
): void {
  // Written this way round, it stops NaN as well as zero and negative damage.
  if (!(damage > 0)) return;
  const { userInfo } = session;
  const body = {
    exp: Math.ceil(damage / DAMAGE_PER_POINT),
    defeat: defeated,
    exploreToken: isCurrent('Explore') ? userInfo.pillExploreToken : '',
  };
  // Two fights may bring the same experience: each counts.
  App.pomelo!.request('char.charHandler.addLeaderExp', body, (answer) => {
    if (answer.error) {
      session.view.showTipByCode(answer.code);
      return;
    }
    const { leader } = userInfo;
    const record: CharRecord = answer.char ?? {};
    if (!leader) return;
    // Only the experience is a final value that an old answer could spoil. The gains below are
    // differences and are added regardless.
    if (told.takes('exp', answer)) leader.exp = toNumber(record.exp, leader.exp);
    // Has to be read before the growth changes it, or there would be no difference to show.
    const formerTotal = userInfo.total;
    if (toNumber(answer.lvUp) && growLeader(userInfo, answer, growthIn(answer))) {
      // A late answer can't lower the level: at 12, a record with 11 leaves 12.
      leader.lv = Math.max(leader.lv, readWhole(record.lv));
      UserinfoUtils.refreshSums(userInfo);
      showLvUp(figure);
      if (opensSkillSlot(leader.lv)) sendBattleApplyFunc(GameConst.COMMON_REFRESH_SKILL);
      showPowerChange(userInfo, formerTotal);
    }
    sendApplyFunc(GameConst.COMMON_CHAR_EXPUP);
  });
}

/** The record is without gear: only what it has gained counts. */
function growthIn({ char, oldHp, oldAtk, oldDef }: Answer): Growth {
  return { hp: gain(char?.hp, oldHp), atk: gain(char?.atk, oldAtk), def: gain(char?.def, oldDef) };
}

/**
 * 130 after 120 gives 10; a missing value falls back to the former one and gives 0.
 */
const gain = (value: unknown, former: unknown): number => toNumber(value, toNumber(former)) - toNumber(former);

/**
 * True at 20 and at 60, but not at 25 or 70.
 */
const opensSkillSlot = (lv: number): boolean => lv % SKILL_SLOT_EVERY === 0 && lv <= LAST_SKILL_SLOT;
