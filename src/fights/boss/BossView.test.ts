/*
 * Checks what the player sees in a boss fight: throws, anger, great blows, the leader's leap and
 * the finale. `meetBoss` sets up the field and returns the boss; the tests then send blows and
 * deaths straight to the view and let time pass by `playFrames`. Several of them set his life just
 * under half, because the next blow then makes him angry. Figures are read directly, by their
 * place, tint and children, so the order of blow, frames and reading matters.
 */
import type { PointData } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { BattleAction } from '#battle/ActionLoop';
import { LordActing } from '#battle/looks/LordActing';
import { BattlePos } from '#consts/BattlePos';
import { GameConst } from '#consts/GameConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { BossView } from '#fights/boss/BossView';
import { LayerManager } from '#framework/LayerManager';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { SpineObject } from '#model/SpineObject';
import { createVeteran, createWave, useFigures } from '#test/battles';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';

// Screens and tables have to be there before the first view is built.
await useGameScreens();
useGameTables();

let machine: ManualPlatform;
let restore: () => void;
let view: BossView;
beforeEach(() => {
  // A fresh platform for each test, whose clock stands still until frames are played.
  [machine, restore] = ManualPlatform.install();
  useFigures();
});
afterEach(() => {
  // The view goes first, while the platform it was built on is still installed.
  view.close();
  restore();
  vi.restoreAllMocks();
});

/** The team stands before a boss whom no blow fells. */
async function meetBoss(controller = new PlainController()): Promise<JoinerInfo> {
  view = new BossView(controller, LayerManager.UI_Main);
  view.initUI();
  view.initData();
  // With 1e9 points of life he outlasts the blows of these tests, so he falls when a test says so.
  view.open(createVeteran(), 'city003', 10, 4, createWave(1, { leader: 1, hp: 1e9 }));
  // Lets waiting promises finish, since playing frames alone does not run them. The 3000 ms after
  // it bring the figures to their places.
  await new Promise(setImmediate);
  playFrames(machine, 3000);
  return view.ranks.of(BattlePos.RIGHT)[0];
}

/** The leader strikes him. */
const blowOn = (boss: JoinerInfo) =>
  new ActRst(view.ranks.aliveLeftLeader!, boss, { itemId: '301000' } as BattleAction);

test('a boss who dies of poison, of which no blow tells, falls in the light all the same', async () => {
  const controller = new PlainController();
  // The plain controller has no handler of its own for a death, so the test leads the message to
  // the view.
  controller.registerFunc(GameConst.BATTLE_RIGHT_DEATH, (hit) => view.death(hit));
  const boss = await meetBoss(controller);
  // No action stands behind this hit, as with poison; the view must cope with the null.
  boss.dead(new ActRst(view.ranks.aliveLeftLeader!, boss, null));
  playFrames(machine, 100);
  expect([boss.spine, view.spotlight.depth]).toEqual([null, 1]);
});

test('after the leader’s first blow one partner after another falls upon the boss, and takes nothing from him', async () => {
  const boss = await meetBoss();
  const partners = view.ranks.aliveOf(BattlePos.LEFT).filter(({ leader }) => leader !== 1);
  const setOut = () => {
    const order = new Set<JoinerInfo>();
    for (let ms = 0; ms < 1500; ms += 50) {
      playFrames(machine, 50);
      const news = partners.filter((partner) => view.dashes.isOn(partner) && !order.has(partner));
      // Partners set out in turn, so a step of 50 ms may bring one new name at most. Thirty steps
      // cover the 1500 ms.
      expect(news.length).toBeLessThan(2);
      for (const partner of news) order.add(partner);
    }
    return order.size;
  };
  const struck = vi.spyOn(boss.acts, 'push');
  const strike = () => view.leftAtk(view.ranks.aliveLeftLeader!, { itemId: '301000' } as BattleAction);
  strike();
  expect(setOut()).toBe(partners.length);
  // What is pushed to the boss's `acts` comes from the leader alone: the partners' rush is a show
  // and costs him nothing.
  expect(new Set(struck.mock.calls.map(([{ actor }]) => actor.leader))).toEqual(new Set([1]));
  strike();
  // The second blow sends nobody, so the rush belongs to the first.
  expect(setOut()).toBe(0);
});

test('the more of his life a blow takes, the further it throws a boss back', async () => {
  const boss = await meetBoss();
  const thrownWith = (life: number) => {
    // The blow stays at 400 while the life changes: of 2e5 it takes 0.2 percent, of 1e9 only
    // 0.00004 percent.
    Object.assign(boss, { hp: life, maxHp: life });
    const skill = { itemId: '301000', val: 400 } as BattleAction;
    view.touched(new ActRst(view.ranks.aliveLeftLeader!, boss, skill));
    playFrames(machine, 60);
    const far = boss.spine!.ske!.skel.x;
    // Time to come back to his place, or the second throw would be measured from the wrong spot.
    playFrames(machine, 1500);
    return far;
  };
  expect(thrownWith(2e5)).toBeGreaterThan(4 * thrownWith(1e9));
});

test('with half of his life gone a boss burns with anger, until he falls', async () => {
  const boss = await meetBoss();
  const figure = boss.spine!;
  const calm = figure.children.length;
  const scratch = blowOn(boss);
  const colour = () => figure.ske!.skel.tint;
  view.touched(scratch);
  // At full life the same blow leaves his colour alone, so the change below is due to the lost
  // half.
  expect(colour()).toBe(0xffffff);
  boss.hp = 0.49 * boss.maxHp;
  view.touched(scratch);
  // A second blow below half must not add a second anger; two further children, not four, prove
  // it.
  view.touched(scratch);
  playFrames(machine, 300);
  const angry = colour();
  expect([angry === 0xffffff, figure.children.length]).toEqual([false, calm + 2]);
  view.death(scratch);
  playFrames(machine, 600);
  expect([colour() === angry, figure.children.length]).toEqual([false, calm]);
});

test('as an angry boss comes down the whole team is thrown back, and nobody is hurt by it', async () => {
  const boss = await meetBoss();
  const team = view.ranks.aliveOf(BattlePos.LEFT);
  // The sign alone counts: -1 is to the left, away from the boss on the right, and 0 is in place.
  const places = () => team.map(({ spine }) => Math.sign(spine!.ske!.skel.x));
  boss.hp = 0.49 * boss.maxHp;
  view.touched(blowOn(boss));
  // At the blow itself nobody has moved yet; the throw comes with his landing, within the next 500
  // ms.
  expect(places()).toEqual(team.map(() => 0));
  playFrames(machine, 500);
  expect(places()).toEqual(team.map(() => -1));
  expect(team.map(({ hp, maxHp }) => hp === maxHp)).toEqual(team.map(() => true));
});

test('an angry boss shows where his next blow will fall, until it does', async () => {
  const boss = await meetBoss();
  view.sources.build();
  const hero = view.ranks.aliveLeftLeader!;
  const circle = () => view._battleSprite.getChildByLabel('targetCircle');
  const strike = () => {
    // Names the hero as the boss's target, attacker's id first.
    view._targets.set(boss.id, hero.id);
    view.touched(new ActRst(boss, hero, { itemId: '301000' } as BattleAction));
    playFrames(machine, 950);
    return circle()?.x;
  };
  // A calm boss strikes without a circle, so there is no x to read.
  expect(strike()).toBeUndefined();
  boss.hp = 0.49 * boss.maxHp;
  view.touched(blowOn(boss));
  // The circle lies where the hero is seen.
  expect(strike()).toBe(view.steps.seenOf(hero).x);
  view.death(blowOn(boss));
  playFrames(machine, 300);
  // His death takes the sign away even though the blow never fell.
  expect(circle()).toBe(null);
});

test('a great blow that comes long after its sign has gone falls all the same', async () => {
  const boss = await meetBoss();
  view.sources.build();
  const hero = view.ranks.aliveLeftLeader!;
  view._targets.set(boss.id, hero.id);
  const strike = () => view.touched(new ActRst(boss, hero, { itemId: '301000' } as BattleAction));
  boss.hp = 0.49 * boss.maxHp;
  view.touched(blowOn(boss));
  strike();
  playFrames(machine, 3000);
  // After 3000 ms the circle has gone, but the great blow is still owed.
  expect([view.dashes.isGreat, view._battleSprite.getChildByLabel('targetCircle')]).toEqual([true, null]);
  strike();
  // The late blow has used it up.
  expect(view.dashes.isGreat).toBe(false);
});

test('for a moment after that nobody is seen to strike the boss', async () => {
  const boss = await meetBoss();
  boss.hp = 0.49 * boss.maxHp;
  view.touched(blowOn(boss));
  const isSeen = () => view.effectOrder.begin(blowOn(boss), 400);
  // Asked before any frame is played, in the midst of his outburst; 1500 ms later the same
  // question is answered with yes.
  const atOnce = isSeen();
  playFrames(machine, 1500);
  expect([atOnce, isSeen()]).toEqual([false, true]);
});

test('the leader leaps out of the boss’s way to where he hides nobody, and back', async () => {
  const boss = await meetBoss();
  const hero = view.ranks.aliveLeftLeader!;
  const figure = hero.spine!;
  // Copied as numbers, because the figure itself is about to move.
  const post = { x: figure.x, y: figure.y };
  const awayFrom = ({ x, y }: PointData) => Math.hypot(figure.x - x, figure.y - y);
  const others = [...view._joiners.values()].filter((one) => one !== hero);
  const nearest = () => Math.min(...others.map(({ spine }) => awayFrom(spine!)));
  const before = nearest();
  view.dashes.evade(hero, boss);
  playFrames(machine, 300);
  // After 300 ms he is more than 80 away from his post and farther from his nearest neighbour than
  // before, so he covers nobody.
  expect([awayFrom(post) > 80, nearest() > before]).toEqual([true, true]);
  playFrames(machine, 700);
  // One second after the leap he stands exactly on his post and counts as free again.
  expect([awayFrom(post), view.dashes.isOn(hero)]).toEqual([0, false]);
});

test('the leader holds up what a boss has left, and all rejoice until the field is left', async () => {
  const boss = await meetBoss();
  const team = view.ranks.aliveOf(BattlePos.LEFT);
  view.death(blowOn(boss));
  view.finale.play(true);
  let isOver = false;
  view.finale.afterwards(() => (isOver = true));
  playFrames(machine, 3000);
  const { x, y } = view.ranks.aliveLeftLeader!.spine!;
  const pearl = view._battleSprite.getChildByLabel('pearl')!;
  // Rounded, because the pearl follows the leader by fractions; both differences must come to 0.
  expect([isOver, Math.round(pearl.x - x), Math.round(pearl.y - y)]).toEqual([true, 0, 0]);
  const heights = () => team.map(({ spine }) => spine!.ske!.skel.y);
  const before = heights();
  playFrames(machine, 60);
  const now = heights();
  // Nobody has the same height as 60 ms before, so the whole team is still jumping after the
  // finale has ended.
  expect(now.filter((height, i) => height === before[i])).toEqual([]);
});

test('the field can be left while the pearl still rolls', async () => {
  // Silences the console and keeps count of what would have been written to it.
  const errors = vi.spyOn(console, 'error').mockReturnValue();
  const boss = await meetBoss();
  view.death(blowOn(boss));
  playFrames(machine, 800);
  // Makes sure that the pearl is really there, or the test would prove nothing.
  expect(view._battleSprite.getChildByLabel('pearl')).not.toBeNull();
  view.close();
  // Frames go on after the closing, so a movement that had outlived its field would touch removed
  // figures now.
  playFrames(machine, 1500);
  expect(errors).not.toHaveBeenCalled();
});

test('a boss whose figure comes late gets angry when it is there, once', async () => {
  // Taken before the spy replaces it, so that the late figures can still be made by the real
  // function.
  const { create } = SpineObject;
  let load = () => {};
  const loading = new Promise<void>((resolve) => (load = resolve));
  // No figure is created until `load` is called, so `meetBoss` comes back with a boss who has none
  // to show.
  vi.spyOn(SpineObject, 'create').mockImplementation((...kind) => loading.then(() => create(...kind)));
  const enrage = vi.spyOn(LordActing.prototype, 'enrage');
  const boss = await meetBoss();
  boss.hp = 0.49 * boss.maxHp;
  const scratch = blowOn(boss);
  const angerAfterTwoBlows = () => {
    for (let i = 0; i < 2; i++) view.touched(scratch);
    // Counts the calls since the start of the test, not those of this round.
    return enrage.mock.calls.length;
  };
  const before = angerAfterTwoBlows();
  load();
  await vi.waitFor(() => expect(boss.spine!.ske).not.toBe(null));
  // None while the figure was missing, then one for two blows: the anger is neither lost nor
  // repeated.
  expect([before, angerAfterTwoBlows()]).toEqual([0, 1]);
});
