/*
 * Fights series of automatic duels against teams from createOpponents and compares the share of
 * victories with the rate that BattleUtils gives for the two powers. The duels run on the time of
 * a manual platform, so minutes of fighting need no real waiting. Math.random draws from the same
 * platform, which keeps all chance in one source.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { platform } from '#engine/platform';
import type { CharRecord } from '#model/CharRecord';
import { UserInfo } from '#model/UserInfo';
import { BattleUtils } from '#rules/BattleUtils';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { createOpponents } from '#standin/server/game/rivals';
import { type Player, readyPlayers } from '#standin/server/Player';
import { openBattle, TestController, TestDuel, useSeed } from '#test/battles';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { ServerClient } from '#test/ServerClient';

/**
 * One duel more or less moves the rate by about 2.2 points, so the tolerance of 20 is worth about
 * nine duels.
 */
const DUELS = 45;
const OPPONENTS = ['102002', '102005', '102018'];

let machine: ManualPlatform;
let restore: () => void;
beforeAll(useGameScreens);
beforeEach(() => {
  useGameTables();
  [machine, restore] = ManualPlatform.install();
  useSeed();
  vi.spyOn(Math, 'random').mockImplementation(() => platform.random());
  vi.spyOn(console, 'warn').mockReturnValue();
});
afterEach(() => {
  restore();
  vi.restoreAllMocks();
});

/** How long the fight itself takes. */
async function duel(userInfo: UserInfo, opponents: CharRecord[]): Promise<{ isWon: boolean; seconds: number }> {
  let [start, end] = [0, 0];
  const view = new TestDuel(new TestController(() => (end = machine.time)));
  // Bound before the method is replaced, since the replacement calls it and would otherwise call
  // itself.
  const begin = view.startJoinerAutoAtkNow.bind(view);
  view.startJoinerAutoAtkNow = () => {
    // Whatever comes before the first automatic attack is left out of the measured time.
    start = machine.time;
    begin();
  };
  await openBattle(view, userInfo, opponents);
  machine.advance(180_000);
  view.close();
  return { isWon: view.outcomes[0] === 'won', seconds: (end - start) / 1000 };
}

function newcomer(): Player {
  const client = new ServerClient();
  client.createLeader('archer');
  return client.player;
}

test.each([
  ['an advanced player', () => new ServerClient(readyPlayers.veteran.account).player],
  ['a new one', newcomer],
])('the power of those whom %s meets says truly who wins, and among equals it takes a while', async (_, create) => {
  const player = create();
  const userInfo = new UserInfo();
  UserinfoUtils.refreshUserData(userInfo, { ...player.resources, ...player.formation } as never);
  // The player's record takes the power just reckoned, so that it agrees with the total from which
  // the shares below are taken.
  player.formation.total = userInfo.total;
  for (const share of [0.72, 1, 1.4]) {
    const power = share * userInfo.total;
    const fights: Awaited<ReturnType<typeof duel>>[] = [];
    while (fights.length < DUELS) fights.push(await duel(userInfo, createOpponents(player, OPPONENTS, 20, power)));
    const rate = (100 * fights.filter(({ isWon }) => isWon).length) / DUELS;
    // With 27 victories of 45 the rate is 60, which passes for a foretold rate between 40 and 80.
    expect(Math.abs(rate - BattleUtils.getWinRate(userInfo.total, power))).toBeLessThan(20);
    if (share !== 1) continue;
    const usual = fights.filter(({ seconds }) => seconds >= 15 && seconds <= 40);
    // More than 36 of the 45 duels, so at least 37, have to last from 15 to 40 seconds.
    expect(usual.length).toBeGreaterThan(0.8 * DUELS);
  }
});
