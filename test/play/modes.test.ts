/*
 * Plays the fights against others: assaults on a city, its defence, arena duels and crusades. The
 * opponents' strength is fixed through meet before the game loads, so the outcome is known. Fights
 * run in accelerated time, while stories that interrupt them are tapped away. Results are checked
 * on the screen and, for the city and the gold, in the server's records.
 */
import { afterEach, expect, test } from 'vitest';
import type { CharRecord } from '#model/CharRecord';
import { cityMap } from '#standin/server/game/cities';
import { readyPlayers } from '#standin/server/Player';
import { hurry } from './hurry';
import { Visitor } from './Visitor';

const FOREIGN = 'city030';
const PATIENCE_MS = 60_000;

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

/**
 * Builds two warriors, the first of them the leader. The given fields are spread last and so
 * override the defaults.
 */
const team = (fields: CharRecord): CharRecord[] =>
  ['102010', '102011'].map((itemId, index) => ({
    id: `rival${index}`,
    itemId,
    leader: index ? 0 : 1,
    type: 'warrior',
    lv: 9,
    quality: 2,
    def: 0,
    ...fields,
  }));
/**
 * With 1 hp these fall at the first wound; the deadly ones below outlast and outhit the veteran.
 */
const weak = team({ hp: 1, atk: 1 });
const deadly = team({ hp: 9e9, atk: 9e6 });

/** The veteran on the map, whose next opponents are known. */
async function meet(opponents: CharRecord[]): Promise<void> {
  // The player's records exist after arrive, but the game loads with open. What it shall find at
  // the start is therefore set between the two.
  visitor = await Visitor.arrive({ remembers: readyPlayers.veteran.account, heartbeat: 100_000 });
  visitor.player.offlineBonus = undefined;
  visitor.server.next.opponents = opponents;
  await visitor.open();
  await visitor.see('panelHome.btnSetting');
}

/** Lets the time fly and hears out all stories until the component shows. */
async function goOnUntil(path: string, speed = 10): Promise<void> {
  await hurry(visitor.page, speed);
  // A story can come up at any moment and hold the game, so every round taps it on before looking
  // for the component.
  const look = async () => {
    if (await visitor.sees('cmpDrama')) await visitor.page.touchscreen.tap(160, 142);
    return visitor.sees(path);
  };
  await visitor.until(`${path} doesn't show`, look, PATIENCE_MS);
  // Back to normal speed, so that the caller's next taps meet windows that move at their usual
  // pace.
  await hurry(visitor.page, 1);
}

async function attack(): Promise<void> {
  await visitor.tap(`panelHome.cmpMap.${FOREIGN}`);
  await visitor.tap('cmpAssaultCity.btnAssault');
  await visitor.see('panelArena');
}

/**
 * Asks the server's map anew at each call, so it can be used before and after a change of owner.
 */
const owner = () => cityMap(visitor.player).find(({ cityId }) => cityId === FOREIGN)!.unionId;

test('a conquered city belongs to the player when he comes back to the map', async () => {
  await meet(weak);
  await attack();
  await goOnUntil('cmpAssaultSWin');
  await visitor.tap('cmpAssaultSWin.btnExit');
  expect(await visitor.read(`panelHome.cmpMap.${FOREIGN}.icon`)).toContain('300001');
  expect(owner()).toBe('300001');
});

test('a lost assault whose settlement falls victim to a cut leads on into an exploration', async () => {
  await meet(deadly);
  const { server } = visitor;
  await attack();
  // The server loses its answer to this request. The list becomes empty when that has happened,
  // which is the sign awaited below.
  server.faults.lost = ['city.cityHandler.assaultFail'];
  await hurry(visitor.page, 10);
  // Written out instead of goOnUntil, because the end shows on the server and not as a component
  // on the screen.
  await visitor.until(
    'the fight is not settled',
    async () => {
      if (await visitor.sees('cmpDrama')) await visitor.page.touchscreen.tap(160, 142);
      return !server.faults.lost.length;
    },
    PATIENCE_MS,
  );
  await hurry(visitor.page, 1);
  // Cut after the settlement has reached the server, so the game has to find its way on without
  // the answer.
  server.dropLinks();
  await visitor.see('panelBattle.cmpTask');
  expect(owner()).not.toBe('300001');
});

test('whoever defends his city strikes back and takes gold from the attacker', async () => {
  await meet(weak);
  const { server, player } = visitor;
  Object.assign(server.next, { attack: true, shield: false });
  await goOnUntil('cmpDefendConfirmWin', 40);
  await visitor.tap('cmpDefendConfirmWin.btnFight');
  await goOnUntil('cmpDefendSWin');
  await visitor.tap('cmpDefendSWin.cmpCityBonusItem');
  // Read just before the counterattack, so that gold received earlier does not count as taken from
  // the attacker.
  const { gold } = player.player;
  await visitor.tap('cmpDefendSWin.btnExcute');
  await goOnUntil('cmpRobSWin', 4);
  expect(player.player.gold).toBeGreaterThan(gold);
  await visitor.tap('cmpRobSWin.btnExit');
  await visitor.see('panelHome.btnSetting');
});

test('a duel in the arena begins and ends in the homeland', async () => {
  await meet(weak);
  await visitor.tap('panelHome.btnHomeland');
  await visitor.see('cmpHomeland.btnArena');
  // At normal speed this waits for the homeland's story to begin; the loop below then taps until
  // it is over. Otherwise it could cover the arena's button.
  await goOnUntil('cmpDrama', 1);
  await visitor.until('the story has no end', async () => {
    await visitor.page.touchscreen.tap(160, 142);
    return !(await visitor.sees('cmpDrama'));
  });
  await visitor.tap('cmpHomeland.btnArena');
  await visitor.tap('cmpArenaRank.btnVs');
  await visitor.tap('cmpArenaOppo.listItem.btnVs');
  await visitor.see('panelArena');
  await goOnUntil('cmpArenaSWin');
  await visitor.tap('cmpArenaSWin.btnExit');
  await visitor.see('cmpHomeland.btnArena');
});

test('a crusade beats five bosses and stops when the player wants', async () => {
  await meet([]);
  // Not each run is won.
  visitor.player.formation.fighter[0].hp = 9e6;
  await visitor.tap('panelHome.btnCrusade');
  await visitor.tap('winCrusadeInfo.btnCrusade');
  await visitor.see('panelCrusade');
  // The result goes on by itself before long.
  await goOnUntil('cmpCrusadeSWin', 5);
  // Left alone, the result would lead into the next run; this button ends the crusade instead.
  await visitor.tap('cmpCrusadeSWin.btnCancel');
  await visitor.see('panelHome.btnSetting');
});
