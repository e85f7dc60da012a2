/*
 * Turns the answers of a sign-in or a reconnect into the player's profile, changing the given
 * UserInfo in place. Both ways go through fill and differ in what it falls back on: defaults at
 * sign-in, the profile's own values at a reconnect. The combat power is compared last, because
 * leader and total have to be up to date by then.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { Gender } from '#consts/Gender';
import { JobStatus } from '#consts/JobStatus';
import { App } from '#framework/App';
import { readWhole } from '#model/readRecord';
import { UserInfo } from '#model/UserInfo';
import { outdateLeader } from '#rules/leaderNews';
import { SenseUtils } from '#rules/SenseUtils';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { type LoginAggregate, LoginFlowUtils } from '#session/connection/LoginFlowUtils';

const MAX_ALCHEMY_LV = 9;

/** Fills the profile at sign-in. */
export function fillProfile(userInfo: UserInfo, aggregate: LoginAggregate): void {
  const { alchemyLv, alchemyProgress, alchemyNextRequired } = aggregate.userData ?? {};
  // The fallbacks come from a new UserInfo, so that level, experience and sense of an earlier
  // session in the same object don't carry over.
  fill(userInfo, aggregate, new UserInfo());
  userInfo.head = aggregate.player?.head ?? '';
  userInfo.alchemyLv = Math.min(MAX_ALCHEMY_LV, readWhole(alchemyLv, 1));
  userInfo.alchemyProgress = readWhole(alchemyProgress);
  userInfo.alchemyNextRequired = readWhole(alchemyNextRequired);
  if (!userInfo.onboardingV2) userInfo.onboardingBattleId = '';
}

/** Brings the profile up to date after a reconnect. What the answers lack of the cultivation stays. */
export function refreshProfile(userInfo: UserInfo, aggregate: LoginAggregate): void {
  // The profile can be its own fallback because fill works out all the new values before
  // Object.assign writes the first one. Head, alchemy and battle id aren't touched on this way.
  fill(userInfo, aggregate, userInfo);
  userInfo.cultivationMutationEpoch++;
}

function fill(userInfo: UserInfo, aggregate: LoginAggregate, held: Pick<UserInfo, 'lv' | 'exp' | 'sense'>): void {
  const player = aggregate.player ?? {};
  const { enabled, stage } = LoginFlowUtils.normalizeOnboardingState(aggregate);
  // A level of 0 falls back on the held one, just as a missing level does. Gold has no such
  // fallback: if it is missing, it becomes 0 at a reconnect too.
  Object.assign(userInfo, {
    id: aggregate.id,
    playerName: player.name ?? userInfo.playerName,
    isRecruit: !!aggregate.recruit,
    gold: toNumber(player.gold),
    diamond: toNumber(player.diamond),
    lv: readWhole(player.lv) || held.lv,
    exp: toNumber(player.exp, held.exp),
    sense: toNumber(player.sense, held.sense),
    gender: player.gender || Gender.UNKNOWN,
    tutorial: player.tutorial || JobStatus.INIT,
    newbie: player.newbie ?? '',
    onboardingV2: enabled,
    onboardingStage: stage,
  });
  SenseUtils.applySnapshot(userInfo, player, true);
  UserinfoUtils.refreshUserData(userInfo, aggregate.userData);
  outdateLeader();
  reportTotal(userInfo, aggregate);
}

/** The client computes the combat power; the server hears of it when it knows another one. */
function reportTotal({ leader, total }: UserInfo, { userData }: LoginAggregate): void {
  if (!leader || !total || total === toNumber(userData?.total)) return;
  App.ControllerManager.applyFunc(ControllerConst.Common, GameConst.COMMON_REFRESH_TOTAL, total);
}
