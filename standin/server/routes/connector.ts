/*
 * Leads a player through the login and then keeps the client's time in step. authLogin checks the
 * account, signs the player in, credits the absence and returns the load plan; the client then
 * fetches each step with loadLoginStep and closes with finishLogin. The bonus for the absence
 * waits on the player object in between. The entry route gets a link because there is no player
 * yet, while the other routes start from one.
 */
import { clock } from '#standin/server/clock';
import { creditAbsence } from '#standin/server/game/absence';
import { isLevelFull, onlineExperience } from '#standin/server/game/cultivation';
import { senseOf } from '#standin/server/game/sense';
import { passMoment } from '#standin/server/game/talk';
import type { Player } from '#standin/server/Player';
import type { EntryRoutes, Routes } from '#standin/server/routes';

/**
 * Compared after Number(), so the channel may arrive as 1 or as '1'.
 */
const PHONE_CHANNEL = 1;

/** The steps of the login in their order: what the loading screen says, and the data that the step brings. */
const steps: Record<string, { messageCode: string; data: (player: Player) => object }> = {
  prepare: {
    messageCode: 'loginLoadPrepare',
    // senseState is added to a copy, so the stored player does not gain the field.
    data: (player) => ({ player: { ...player.player, senseState: senseOf(player) } }),
  },
  resources: { messageCode: 'loginLoadResources', data: ({ resources }) => ({ userData: resources }) },
  formation: { messageCode: 'loginLoadFormation', data: ({ formation }) => ({ userData: formation }) },
  building: { messageCode: 'loginLoadBuilding', data: ({ building }) => ({ userData: { building } }) },
  settlement: { messageCode: 'loginLoadSettlement', data: (player) => ({ offlineBonus: bonusOf(player) }) },
};

/** What the player has gained while away, and the totals after it. */
function bonusOf({ offlineBonus, player, resources, formation }: Player): object | undefined {
  // Without a leader the experience and level below become undefined instead of failing.
  const leader = formation.fighter.find((one) => one.leader);
  const totals = { nowGold: player.gold, nowLottery: resources.lottery, nowExp: leader?.exp, nowLv: leader?.lv };
  // With no bonus waiting, the falsy value itself is returned and no totals are sent, as happens
  // once finishLogin has cleared it.
  return offlineBonus && { ...offlineBonus, ...totals };
}

/**
 * The plan follows the order in which the steps are written above, each with weight 1; with
 * finalize added that makes six entries, each a sixth of the total weight.
 */
const loadPlan = [
  ...Object.entries(steps).map(([step, { messageCode }]) => ({ step, weight: 1, messageCode })),
  { step: 'finalize', weight: 1, messageCode: 'loginLoadFinalize' },
];

export const entryRoutes: EntryRoutes = {
  'connector.entryHandler.authLogin': (link, { account, curTime = 0, token, channel, playerName }, server) => {
    // A missing time counts as 0 and passes; 1.5 or the text '5' throws, and does not get the 501
    // answer.
    if (!Number.isInteger(curTime)) throw new Error(`curTime is ${curTime}, no whole number`);
    // The tokens of the other channels are the shell's, which is a stand-in as well.
    const known = Number(channel) === PHONE_CHANNEL ? server.tokens.get(token) === account : token;
    // The account is tested separately because an unknown token and a missing account are both
    // undefined, which the comparison above would take for a match.
    if (!account || !known) return { error: true, code: 501 };
    const player = server.signIn(link, account, playerName);
    // Has to happen before the client asks for the settlement step, which reads offlineBonus, and
    // before the answer below is built from the player.
    creditAbsence(player);
    return { id: player.id, player: player.player, loadPlan };
  },
};

/**
 * For loadLoginStep, an answer set in the server's faults goes first, even for a step that does
 * not exist.
 */
export const routes: Routes = {
  'connector.entryHandler.loadLoginStep': (player, { step }, server) =>
    server.faults.answers[step] ??
    (steps[step] ? { data: steps[step].data(player) } : { error: true, code: 500, messageCode: 'loginStepNotFound' }),

  'connector.entryHandler.finishLogin': (player) => {
    // Cleared here and not when the settlement step is read, so that step can be repeated during
    // one login and still show the bonus.
    player.offlineBonus = undefined;
    const { id, account, createTime, recruit, onboardingStage } = player;
    return { id, account, createTime, recruit, onboardingStage, onboardingV2: true };
  },

  'connector.timeSyncHandler.timeSync': (player, _, server) => {
    passMoment(player, server);
    // The preset is asked for only once the level is full, so before that it is not touched.
    const breaksByItself = isLevelFull(player) && server.take('autoBreak');
    return { T: clock.now(), onlineExp: onlineExperience(player, breaksByItself) };
  },
  'player.playerHandler.chk': () => ({}),
};
