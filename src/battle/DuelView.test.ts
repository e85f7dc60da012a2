/*
 * Plays whole duels on a clock moved by hand and checks what the player sees of them: robes,
 * places, glances, numbers and falls. The screens and tables are loaded once, while the clock, the
 * display and the battle are made anew for each test. A test opens the battle with a veteran team
 * against created rivals, lets time run through `playFrames` or `machine.advance`, and then reads
 * figures, ranks and spies. Rivals with 1e9 life and an attack of 1 keep both teams standing, so
 * that a death happens where the test wants it.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { BattleAction } from '#battle/ActionLoop';
import { BodyText } from '#battle/effects/BodyText';
import { showGain } from '#battle/looks/showHit';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { LeaderWomanId } from '#consts/LeaderWomanId';
import { ValColor } from '#consts/ValColor';
import { ManualPlatform } from '#engine/ManualPlatform';
import { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import { JoinerDisplay } from '#model/JoinerDisplay';
import { JoinerInfo } from '#model/JoinerInfo';
import { createVeteran, createWave, openBattle, TestDuel, useFigures } from '#test/battles';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';

let machine: ManualPlatform;
let restore: () => void;
let battle: TestDuel;
beforeAll(async () => {
  await useGameScreens();
  useGameTables();
});
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  // The display hangs on the class, not on a battle, so every joiner shares it; it is set before
  // the battle is built and taken away again afterwards.
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
  battle = new TestDuel();
});
afterEach(() => {
  // Closed while the manual platform is still installed, so that what the battle stops is stopped
  // on the clock it was started on.
  battle.close();
  JoinerInfo.display = null;
  restore();
  vi.restoreAllMocks();
});

/** The first one leads. */
const createRivals = (count: number, fields: CharRecord = {}) =>
  createWave(count, fields).map((one, i) => ({ ...one, leader: i ? 0 : 1 }));

test('an opponent whose leader looks like the player’s own wears another robe', async () => {
  const player = createVeteran();
  const colours: (number | undefined)[] = [];
  for (const itemId of [player.leader!.itemId, LeaderWomanId.wizard, '102903']) {
    // With `inited` doing nothing, the figures are looked at as they were set up, without what it
    // would start.
    vi.spyOn(battle, 'inited').mockReturnValue();
    await openBattle(battle, player, createRivals(2, { itemId }));
    const [leader, partner] = battle.ranks.of(BattlePos.RIGHT).sort((a, b) => b.leader - a.leader);
    for (const { spine } of [leader, partner, battle._leader!]) colours.push(spine!.dyes?.('robe'));
    battle.close();
  }
  const [dyed, plain] = [expect.any(Number), undefined];
  // Three entries a round: rival leader, his partner, own leader. The first two rounds dye the
  // rival leader alone, though his partner has the same `itemId`; in the third nobody needs it.
  expect(colours).toEqual([dyed, plain, plain, dyed, ...Array(5).fill(plain)]);
  // `expect.any(Number)` would accept white as well, and a white tint changes nothing.
  expect(colours[0]).not.toBe(0xffffff);
});

test('before the fight the leaders meet and cross their weapons once, and when it begins they stand apart', async () => {
  const { ranks, steps, rounds, spotlight } = battle;
  const cross = vi.spyOn(spotlight, 'cross');
  await openBattle(battle, createVeteran(), createRivals(4, { hp: 1e9 }));
  const leaders = [battle._leader!, ranks.rightLeader!];
  const gap = () => steps.seenOf(leaders[1]).x - steps.seenOf(leaders[0]).x;
  const gaps: number[] = [];
  let met = 0;
  // The countdown bounds the wait: a fight that never begins ends in a failed expectation instead
  // of an endless loop.
  for (let left = 200; left && !rounds.isRunning; left--) {
    playFrames(machine, 34);
    gaps.push(gap());
    // Kept from the first step after the crossing only; `met` stays 0 until then, and later steps
    // don't overwrite it.
    if (!met && cross.mock.calls.length) met = gap();
  }
  // Read before time goes on, since from now on real blows cost life. A share of 1 shows that the
  // crossing itself hurt nobody.
  const lives = leaders.map(({ hp, maxHp }) => hp / maxHp);
  playFrames(machine, 400);
  const stands = leaders.map((one) => !steps.isWalking(one));
  expect([lives, stands, cross.mock.calls]).toEqual([[1, 1], [true, true], [leaders.map(({ spine }) => spine)]]);
  // Had they met at a gap of 100, no gap on the way in could be 83 or less, and afterwards they
  // would have to stand more than 130 apart.
  expect([met < 1.2 * Math.min(...gaps), gap() > 1.3 * met]).toEqual([true, true]);
});

test('the leaders also meet when the fight begins as soon as they are there', async () => {
  const cross = vi.spyOn(battle.spotlight, 'cross');
  // `Object.assign` gets past `readonly` and `protected`. With 100 instead of the 600 in
  // `DuelView`, the opponents are at their posts much sooner.
  Object.assign(battle, { msPerCell: 100 });
  await openBattle(battle, createVeteran(), createRivals(4, { hp: 1e9 }));
  playFrames(machine, 3000);
  expect(cross).toHaveBeenCalledOnce();
});

test('when a leader has fallen, the next one of his side is seen to take his place, and fights on from his own', async () => {
  // Only the leader has 1 life, so the first blow that hurts him fells him, and his partners
  // outlast the test.
  const opponents = createRivals(3, { hp: 1e9, atk: 1 }).map((one, i) => ({ ...one, hp: i ? 1e9 : 1 }));
  await openBattle(battle, createVeteran(), opponents);
  const { ranks, steps } = battle;
  const leader = ranks.rightLeader!;
  for (let left = 600; left && leader.hp > 0; left--) playFrames(machine, 34);
  const place = steps.seenOf(leader);
  const posts = ranks.aliveOf(BattlePos.RIGHT).map((joiner) => steps.pointOf(joiner));
  playFrames(machine, 4000);
  const others = ranks.aliveOf(BattlePos.RIGHT);
  const inFront = others.filter((joiner) => steps.seenOf(joiner).y === place.y);
  const now = others.map((joiner) => steps.pointOf(joiner));
  // `seenOf` is where somebody is drawn, `pointOf` where he fights from: one survivor has moved to
  // the fallen leader's height, yet no fighting point has changed.
  expect([leader.hp, inFront.length, now]).toEqual([0, 1, posts]);
});

test('whoever dies last of poison, without a blow, has the last light as well', async () => {
  await openBattle(battle, createVeteran(), createRivals(1, { hp: 1e9, atk: 1 }));
  const { ranks, spotlight, _leader: leader } = battle;
  for (let left = 600; left && !battle.rounds.isRunning; left--) playFrames(machine, 34);
  const rival = ranks.rightLeader!;
  const partner = ranks.of(BattlePos.LEFT).find((joiner) => joiner !== leader)!;
  rival.hp = 0;
  // Without it the dead would be dismissed and the battle ended; here only the light matters.
  vi.spyOn(battle.deaths, 'handle').mockReturnValue();
  spotlight.clear();
  expect(spotlight.leavesOut(partner)).toBe(false);
  // No action and no result are passed, as with poison, so `tellDeath` has no loss to show.
  battle.death(new ActRst(leader!, rival, null));
  playFrames(machine, 100);
  expect(spotlight.leavesOut(partner)).toBe(true);
});

test('a leader looks back at a companion who falls, and ahead again', async () => {
  const opponents = createRivals(3, { hp: 1e9, atk: 1 }).map((one, i) => ({ ...one, hp: i === 1 ? 1 : 1e9 }));
  await openBattle(battle, createVeteran(), opponents);
  const { ranks } = battle;
  const leader = ranks.rightLeader!.spine!;
  // Fixed, so that the result doesn't depend on whether he happens to be in the middle of a blow.
  vi.spyOn(leader, 'isStriking', 'get').mockReturnValue(false);
  const { skel } = leader.ske!;
  const ahead = skel.scale.x;
  const seen: number[] = [];
  for (let left = 600; left && ranks.count(BattlePos.RIGHT) === 3; left--) playFrames(machine, 34);
  for (let i = 0; i < 30; i++) {
    playFrames(machine, 34);
    seen.push(skel.scale.x);
  }
  // Looking back is a mirrored `scale.x`: it must have been exactly `-ahead` at some step, and
  // `ahead` again at the last.
  expect([seen.includes(-ahead), seen.at(-1)]).toEqual([true, ahead]);
});

test('of two who die at once one falls after the other', async () => {
  await openBattle(battle, createVeteran(), createRivals(4, { hp: 1e9, atk: 1 }));
  const { ranks, _leader } = battle;
  const dying = ranks.of(BattlePos.RIGHT).filter(({ leader }) => leader !== 1);
  playFrames(machine, 5000);
  // Taken before they die, because `Deaths` parts the record from its figure at once.
  const figures = dying.slice(0, 2).map(({ spine }) => spine!);
  const from = figures.map(({ y }) => y);
  for (const one of dying.slice(0, 2)) one.dead(new ActRst(_leader!, one, null));
  const haveMoved = () => figures.map(({ y }, i) => y !== from[i]);
  playFrames(machine, 300);
  const first = haveMoved();
  playFrames(machine, 400);
  // The first waits 0 and books the next fall 420 ms later, so the second waits 420. After 300 ms
  // only one has moved, after 700 both have.
  expect([first, haveMoved()]).toEqual([
    [true, false],
    [true, true],
  ]);
});

test('whoever dies after he has been healed shows what he has lost, not what he has gained', async () => {
  await openBattle(battle, createVeteran(), createRivals(4, { hp: 1e9, atk: 1 }));
  playFrames(machine, 6000);
  battle.sources.stop();
  battle.actions.stop();
  // Time for blows and heals already on their way to land, so that no stray number is counted.
  playFrames(machine, 3000);
  const dying = battle.ranks.of(BattlePos.RIGHT).find(({ leader }) => leader !== 1)!;
  const figure = dying.spine!;
  const numbers = () => [ValColor.GREEN, ValColor.YELLOW].map((color) => BodyText.isOn(figure, color));
  showGain(dying, 5e8);
  const healed = numbers();
  // The result carries a loss of 1e6 that no number has shown yet, so `tellDeath` shows it, and
  // the green one gives way.
  dying.dead(new ActRst(battle._leader!, dying, null, { atk: 1e6, def: 0, buff: BuffType.NONE }));
  expect([healed, numbers()]).toEqual([
    [true, false],
    [false, true],
  ]);
});

test('a leader who loses two companions at once looks ahead again, too', async () => {
  await openBattle(battle, createVeteran(), createRivals(4, { hp: 1e9, atk: 1 }));
  const leader = battle.ranks.rightLeader!;
  vi.spyOn(leader.spine!, 'isStriking', 'get').mockReturnValue(false);
  const { skel } = leader.spine!.ske!;
  const ahead = skel.scale.x;
  playFrames(machine, 5000);
  const companions = battle.ranks.of(BattlePos.RIGHT).filter((one) => one !== leader);
  for (const fallen of companions.slice(0, 2)) {
    fallen.dead(new ActRst(battle._leader!, fallen, null));
    // The second dies within the 420 ms kept between two falls, so his own fall begins only 220 ms
    // after his death.
    playFrames(machine, 200);
  }
  playFrames(machine, 1500);
  expect(skel.scale.x).toBe(ahead);
});

test.each([
  ['is not seen to fall if help comes before he feels the blow', 1, 0],
  ['is seen to fall if it comes too late', 0, 1],
])('whoever would die %s', async (_, lives, falls) => {
  await openBattle(battle, createVeteran(), createRivals(1, { hp: 1e9, atk: 5000 }));
  playFrames(machine, 6000);
  const { _leader: leader, ranks, effectOrder, strikes } = battle;
  const partner = ranks.aliveOf(BattlePos.LEFT).find((one) => one !== leader)!;
  battle.sources.stop();
  battle.actions.stop();
  playFrames(machine, 3000);
  const fell = vi.spyOn(effectOrder, 'fell');
  const heal = { itemId: '302002', quality: 1 } as BattleAction;
  vi.spyOn(battle, 'getLeftTarget').mockReturnValue(partner);
  // The heal lands 600 ms later, the blow just before or after the beat before that.
  strikes.performLeft(leader!, heal);
  partner.hp = 1;
  machine.advance(lives ? 590 : 380);
  battle.touched(new ActRst(ranks.rightLeader!, partner, { itemId: '303001', quality: 1 } as BattleAction));
  playFrames(machine, 600);
  // A blow at 590 has the heal 10 ms behind it and is survived. After one at 380 the heal is 220
  // ms away; it is due before the test ends at 980, but the dead stays at 0.
  expect([Number(partner.hp > 0), fell.mock.calls.length]).toEqual([lives, falls]);
});
