/*
 * Runs real duels on a platform whose time moves only by hand, and reads from the panel's bar what
 * TeamLife draws there. A wound shortens the bar at once, while the strip of lost life stays for
 * 380 ms and then runs out, so the lengths of the waits decide which state is seen.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { TeamLife } from '#battle/looks/TeamLife';
import { BattlePos } from '#consts/BattlePos';
import { ManualPlatform } from '#engine/ManualPlatform';
import { JoinerDisplay } from '#model/JoinerDisplay';
import { JoinerInfo } from '#model/JoinerInfo';
import { createVeteran, createWave, openBattle, TestDuel, useFigures } from '#test/battles';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { createComponent } from '#ui/screens';

let machine: ManualPlatform;
let restore: () => void;
beforeEach(async () => {
  await useGameScreens();
  useGameTables();
  [machine, restore] = ManualPlatform.install();
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
});
afterEach(() => {
  // The display is static and would otherwise reach into the next test.
  JoinerInfo.display = null;
  restore();
});

test('a side loses what each of its members does, shows it for a moment, and has nothing left with the last one', async () => {
  const battle = new TestDuel();
  const rivals = createWave(3, { hp: 1000, atk: 1, def: 0 }).map((one, i) => ({ ...one, leader: i ? 0 : 1 }));
  await openBattle(battle, createVeteran(), rivals);
  const panel = createComponent('panelArena');
  const bar = panel.get('progLifeR');
  const life = new TeamLife(battle, BattlePos.RIGHT);
  life.open(panel);
  const members = battle.ranks.of(BattlePos.RIGHT);
  const seen: [share: number, hasLost: boolean][] = [];
  const look = (ms: number) => {
    playFrames(machine, ms);
    seen.push([bar.value / bar.max, bar.get('imgLost').width > 0]);
  };
  look(100);
  members[0].loseHp(members[0].maxHp / 2);
  members[0].showHp();
  // 200 ms is within the 380 for which the strip stays; the next 1200 are enough for it to run
  // out.
  look(200);
  look(1200);
  // The duel itself has to finish the side off; the limit of 900 frames keeps a fight without end
  // from hanging the test.
  for (let left = 900; left && members.some(({ hp }) => hp > 0); left--) playFrames(machine, 34);
  look(1200);
  life.close();
  battle.close();
  // With three equal lives, half of one is a sixth of the whole, which leaves 5/6.
  const wounded = 1 - members[0].maxHp / 2 / bar.max;
  expect(seen).toEqual([
    [1, false],
    [wounded, true],
    [wounded, false],
    [0, false],
  ]);
  // Closing hides the bar but leaves its max, which can still be compared with the sum of lives.
  expect([bar.visible, bar.max]).toEqual([false, members.reduce((sum, { maxHp }) => sum + maxHp, 0)]);
});

test('what was just being lost in a duel that the player left doesn’t show in the next one', async () => {
  const battle = new TestDuel();
  await openBattle(battle, createVeteran(), createWave(3));
  const panel = createComponent('panelArena');
  const lost = panel.get('progLifeR').get('imgLost');
  const life = new TeamLife(battle, BattlePos.RIGHT);
  life.open(panel);
  const [wounded] = battle.ranks.of(BattlePos.RIGHT);
  wounded.loseHp(wounded.maxHp / 2);
  wounded.showHp();
  playFrames(machine, 200);
  const before = lost.width;
  life.close();
  life.open(panel);
  // No frame has run since the panel was opened again, so it is open itself that empties the
  // strip.
  expect([before > 0, lost.width]).toEqual([true, 0]);
  life.close();
  battle.close();
});
