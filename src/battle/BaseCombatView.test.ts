/*
 * Fights whole battles on a clock moved by hand and checks their outcomes, their blows and what
 * the figures show. Each test puts its view into `battle`, which is closed after it, and the
 * tables and the seed are set again before each. `JoinerInfo.display` decides whether there are
 * figures: it is null by default, and a test that looks at them sets it before opening the battle.
 * `machine.advance` moves only the clock, while `playFrames` is used where the figures have to
 * move too.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { GameConst } from '#consts/GameConst';
import { JoinerType } from '#consts/JoinerType';
import { ManualPlatform } from '#engine/ManualPlatform';
import { ticker } from '#engine/Ticker';
import { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import { JoinerDisplay } from '#model/JoinerDisplay';
import { JoinerInfo } from '#model/JoinerInfo';
import { SpineObject } from '#model/SpineObject';
import { SpineSprite } from '#model/SpineSprite';
import { UserInfo } from '#model/UserInfo';
import { ActValUtils } from '#rules/ActValUtils';
import {
  createVeteran,
  createWave,
  openBattle,
  TestBattle,
  TestBossFight,
  TestController,
  TestDuel,
  useFigures,
  useSeed,
} from '#test/battles';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { UIText } from '#ui/UIText';

let machine: ManualPlatform;
let restore: () => void;
let battle: TestBattle | TestDuel | TestBossFight;

beforeAll(useGameScreens);
beforeEach(() => {
  useGameTables();
  [machine, restore] = ManualPlatform.install();
  useSeed();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  // Each test must have set `battle`. Some have closed it already, so closing twice has to do no
  // harm.
  battle.close();
  // Shared by all tests; left in place it would give figures to those that count on having none.
  JoinerInfo.display = null;
  restore();
  vi.restoreAllMocks();
});

const FRAME_MS = 25;

/** Fights, and gives who has hit whom when and for how much. */
async function fight(one: typeof battle, enemies: CharRecord[], ms = 130_000): Promise<string[]> {
  battle = one;
  const hits: string[] = [];
  // The original is kept bound, because the next statement covers it with a property on the view
  // itself.
  const touched = one.touched.bind(one);
  one.touched = (hit: ActRst) => {
    touched(hit);
    // Read after the original has run, since the newest entry in the target's `acts` is the result
    // of this very hit.
    const { atk, def, buff } = hit.target.acts.at(-1)?.rst ?? {};
    hits.push([machine.time - start, hit.actor.id, hit.target.id, atk, def, buff].join(' '));
  };
  await openBattle(one, createVeteran(), enemies);
  // Set only once the battle is open. The recorder above reads it, so a blow during the opening
  // would throw instead of being noted with a wrong time.
  const start = machine.time;
  for (let left = ms; left > 0; left -= FRAME_MS) {
    // The last step is cut to what is left: 60 ms run as 25, 25 and 10.
    machine.advance(Math.min(left, FRAME_MS));
    ticker.step();
  }
  return hits;
}

test.each([
  ['a wave', () => new TestBattle(), 12],
  ['a duel', () => new TestDuel(), 4],
  ['a boss fight', () => new TestBossFight(), 1],
])('the same chance ends %s the same way, with figures or without', async (_, create, enemies) => {
  const wave = createWave(enemies, { hp: 400_000 }).map((one, i) => ({ ...one, leader: i ? 0 : 1 }));
  // The first run has no figures, and its list of times, fighters and values is the measure for
  // the second.
  const unseen = await fight(create(), wave);
  expect(battle.outcomes).toEqual(['won']);
  expect(unseen.length).toBeGreaterThan(10);
  battle.close();

  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
  // The first fight has used up part of the random sequence. Without seeding again the second
  // would differ for that reason alone.
  useSeed();
  const seen = await fight(create(), wave);
  // Makes sure that the second run really had figures; otherwise the comparison would prove
  // nothing.
  expect(battle._battleSprite.children.length).toBeGreaterThan(3);
  expect(seen).toEqual(unseen);
});

test('no blow takes less than was foreseen, and few take much more', async () => {
  battle = new TestBattle();
  const strikes = vi.spyOn(ActValUtils, 'calAtkVal');
  const shares: number[] = [];
  const touched = battle.touched.bind(battle);
  battle.touched = (hit) => {
    // Foreseen before the blow is dealt, because the blow itself may change what the estimate
    // depends on.
    const least = battle.hits.foresee(hit, hit.target);
    // Clears the calls of earlier blows, so that `results[0]` below belongs to this one.
    strikes.mockClear();
    touched(hit);
    const { value } = strikes.mock.results[0] ?? {};
    // Blows without an attack value are left out. A share of 1.05 means 5 percent more than
    // foreseen.
    if (value?.atk) shares.push(value.atk / least);
  };
  await openBattle(battle, createVeteran(), createWave(6, { hp: 400_000 }));
  machine.advance(60_000);
  expect([shares.length > 50, Math.min(...shares) >= 1]).toEqual([true, true]);
  // With 80 blows, at most 19 may exceed the estimate by more than 12 percent.
  expect(shares.filter((share) => share > 1.12).length).toBeLessThan(shares.length / 4);
});

test('whoever dies of his wounds while the battle is held falls when it goes on', async () => {
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
  battle = new TestBattle();
  // So much life and so little attack keep both sides standing until the test itself kills the
  // enemy.
  await openBattle(battle, createVeteran(), createWave(2, { hp: 9e9, atk: 1 }));
  machine.advance(10_000);
  const [enemy] = battle.ranks.of(BattlePos.RIGHT);
  const { skel } = enemy.spine!.ske!;
  battle.pauseBattleCore();
  // The death comes between pause and resume. The figure must then play its fall at normal speed
  // and not stay frozen.
  enemy.dead(new ActRst(battle._leader!, enemy, null));
  battle.resumeBattleCore();
  expect([skel.playing, skel.timeScale]).toEqual(['Dead', 1]);
});

test.each([
  ['a wave', () => new TestBattle(), 6],
  ['a duel', () => new TestDuel(), 3],
  ['a boss fight', () => new TestBossFight(), 4],
])('in %s nobody stands before the face of another', async (_, open, enemies) => {
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
  battle = open();
  await openBattle(
    battle,
    createVeteran(),
    createWave(enemies, { hp: 9e9, atk: 1 }).map((one, i) => ({ ...one, leader: i ? 0 : 1 })),
  );
  machine.advance(20_000);
  const joiners = [...battle._joiners.values()];
  // Four on the player's side and all the enemies have to be there, or the check for hidden
  // figures would pass too easily.
  expect(joiners).toHaveLength(4 + enemies);
  battle.sortRightSpinesByDepth();
  // A figure hides another if it is drawn over it, less than 40 away sideways and not clearly
  // lower on the screen. How much lower depends on the scale of the one behind: at 0.5 it takes at
  // least 30.
  const hidden = joiners.flatMap(({ id, spine: far }) =>
    joiners
      .filter(({ spine: near }) => near!.zIndex > far!.zIndex)
      .filter(({ spine: near }) => Math.abs(near!.x - far!.x) < 40 && near!.y - far!.y < 60 * far!.scale.y)
      .map((near) => `${near.id} hides ${id}`),
  );
  expect(hidden).toEqual([]);
});

test('who has leapt to his victim stays there while others come to the field, and once he is back he leaps again', async () => {
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
  battle = new TestBattle();
  await openBattle(battle, createVeteran(), createWave(1, { hp: 9e9, atk: 1 }));
  const by = battle.ranks.of(BattlePos.LEFT).find(({ type }) => type === JoinerType.WARRIOR)!;
  const [on] = battle.ranks.of(BattlePos.RIGHT);
  playFrames(machine, 5000);
  // Ends whatever dash the battle itself has begun, so that only the ones started here are
  // measured.
  battle.dashes.clear();
  battle.dashes.begin(new ActRst(by, on, null), 400, false);
  playFrames(machine, 400);
  const { x } = by.spine!;
  // `seenOf` gives his place without the dash, so the difference is the leap alone.
  expect(x - battle.steps.seenOf(by).x).toBeGreaterThan(50);
  battle.sortRightSpinesByDepth();
  // Sorting by depth must not put him back at his post while he is away.
  expect(by.spine!.x).toBe(x);

  // His next blow comes before a frame has shown him back at his post.
  playFrames(machine, 375);
  // 375 and 25 make up the 400 of the way back, but the last part passes on the clock alone,
  // without a frame.
  machine.advance(FRAME_MS);
  battle.dashes.begin(new ActRst(by, on, null), 400, false);
  playFrames(machine, 400);
  // The same place as after the first leap: he didn't start from where the last frame had left his
  // figure.
  expect(by.spine!.x).toBe(x);

  // Somebody else fells his next victim before he is there.
  playFrames(machine, 400 + FRAME_MS);
  battle.dashes.begin(new ActRst(by, on, null), 400, false);
  playFrames(machine, 250);
  const turned = by.spine!.x;
  // The hit names the leader as the one who struck, so the dash loses its victim halfway. Soon
  // after, the figure must be further left than at the turn.
  battle.dashes.breakOff(new ActRst(battle._leader!, on, null));
  playFrames(machine, 100);
  expect(by.spine!.x).toBeLessThan(turned);
  playFrames(machine, 250);
  expect(battle.dashes.isOn(by)).toBe(false);
});

const strong: CharRecord = { hp: 900_000, atk: 90_000, def: 90_000 };

test('that a blow has stunned somebody is seen, also when the blow itself is not', async () => {
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
  battle = new TestBattle();
  await openBattle(battle, createVeteran(), createWave(1, { hp: 9e9, atk: 1 }));
  playFrames(machine, 1000);
  const [enemy] = battle.ranks.of(BattlePos.RIGHT);
  // The blow gets no show of its own, and the next mock makes it stun for certain. What appears
  // can then only come from the ailment.
  vi.spyOn(battle.effectOrder, 'volumeOf').mockReturnValue('unseen');
  vi.spyOn(ActValUtils, 'calAtkVal').mockReturnValue({ atk: 1, def: 0, buff: BuffType.DIZZINESS });
  battle.touched(new ActRst(battle._leader!, enemy, { itemId: 'none' }));
  // Lets pending promises finish before the children of the figure are read.
  await new Promise(setImmediate);
  expect(enemy.spine!.children.map(({ label }) => label)).toContain(BuffType.DIZZINESS);
});

test('monsters that are too strong win', async () => {
  await fight(new TestBattle(), createWave(3, strong));
  expect(battle.outcomes).toEqual(['lost']);
});

test('a wave tells how many have fallen; in a duel nobody counts them', async () => {
  const reports: unknown[][] = [];
  for (const one of [new TestBattle(), new TestDuel()]) {
    // `count` gathers whatever follows the fourth argument, so a call without a number of fallen
    // leaves it empty. The mock hands damage and figure back because the caller goes on with them.
    vi.spyOn(one, 'applyControllerFunc').mockImplementation((_, id, damage, figure, ...count) => {
      if (id === GameConst.COMMON_ADD_EXP) reports.push(count);
      return [damage, figure] as never;
    });
    await fight(one, createWave(2, { hp: 1, def: 0, atk: 1 }));
    // Closed here, since `battle` holds only the latest view when the test ends.
    one.close();
  }
  expect(reports).toEqual([[2], []]);
});

test('whoever falls when the fight ends lies there until the team marches on, or the field is left', async () => {
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
  const one = new TestBattle();
  await fight(one, createWave(2, { hp: 1, def: 0, atk: 1 }), 20_000);
  // Counts figures by the animation they play, so one that has been taken off the field no longer
  // appears.
  const lying = () => one._battleSprite.children.filter((child) => (child as SpineSprite).ske?.skel.playing === 'Dead');
  expect(one.outcomes).toEqual(['won']);
  expect(lying()).not.toEqual([]);
  // The march is what clears the field; until then the fallen stay, even though the fight is
  // decided.
  one.leftMoveOp();
  playFrames(machine, 300);
  expect(lying()).toEqual([]);

  await openBattle(one, createVeteran(), createWave(2, { hp: 1, def: 0, atk: 1 }));
  machine.advance(20_000);
  const [figure] = lying() as SpineSprite[];
  // Leaving the field must take the figure off its parent and also let go of its skeleton.
  one.clearData();
  expect([figure.parent, figure.ske]).toEqual([null, null]);
});

test.each([
  ['in a wave', TestBattle],
  ['in a duel', TestDuel],
])('while others fight on %s, whoever has fallen clears the way', async (_where, Battle) => {
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
  battle = new Battle();
  await openBattle(battle, createVeteran(), [
    ...createWave(1, { hp: 1, def: 0 }),
    ...createWave(1, { hp: 1e9, atk: 1 }),
  ]);
  const dead = () => battle._battleSprite.children.filter((child) => (child as SpineSprite).isDead).length;
  // Waits up to 20 seconds for the first to fall and stops right there, while the figure is still
  // on the field.
  for (let left = 200; left && !dead(); left--) playFrames(machine, 100);
  expect([dead(), battle.ranks.count(BattlePos.RIGHT)]).toEqual([1, 1]);
  playFrames(machine, 1500);
  // The battle must still be running, so that the figure has gone on its own and not because the
  // field was cleared.
  expect([dead(), battle._isEnd]).toEqual([0, false]);
});

test('while a decisive blow is felt only the two whom it concerns stand in the light, and only the numbers of one', async () => {
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
  const duel = new TestDuel();
  battle = duel;
  await openBattle(duel, createVeteran(), createWave(4, { hp: 300_000, atk: 9000 }));
  const { children } = duel._battleSprite;
  // Numbers and figures lie in the same layer; a number is known by its `txtVal` child.
  const numbers = () => children.filter((child) => child.getChildByLabel('txtVal'));
  const isDark = () => children.some(({ tint }) => tint !== 0xffffff);
  // A white tint means lit, any other means darkened. The labels tell to whom a figure or a number
  // belongs.
  const litOf = (some: typeof children) => some.filter(({ tint }) => tint === 0xffffff).map(({ label }) => label);
  // When the leaders cross their weapons, all numbers are left in the dark.
  const isSeen = () => duel.spotlight.depth === 1 && isDark() && litOf(numbers()).length > 0;
  // Looks at each frame for up to 50 seconds, because the moment is short and when it comes
  // depends on the fight.
  for (let left = 2000; left && !isSeen(); left--) playFrames(machine, FRAME_MS);
  // Whoever is on his way between all is never a mere shadow.
  const atPost = children.filter((child) => child instanceof SpineSprite && !child.isOut);
  const figures = litOf(atPost);
  // Several numbers of the same combatant count as one.
  const lit = [...new Set(litOf(numbers()))];
  expect([isSeen(), figures.length, lit.length]).toEqual([true, 2, 1]);
  // The lit numbers must belong to one of the two figures in the light.
  expect(figures).toContain(lit[0]);
});

test('when the time is over the leader falls, once', async () => {
  // Neither side can kill the other here, so only the clock can decide. Running on well past the
  // first outcome would reveal a second.
  await fight(new TestBattle(), createWave(3, { hp: 9e9, atk: 1 }), 200_000);
  expect(battle.outcomes).toEqual(['lost']);
});

test('a duel goes on until one side is down to the last', async () => {
  const { team, leader } = createVeteran();
  // The rivals are the player's own team with three times the life, which keeps the duel from
  // ending at once.
  const rivals = [leader!, ...team].map(({ itemId, type, skills, maxHp, atk, def, agility, leader: leads }) => ({
    ...{ itemId, type, skills, atk, def, agility, leader: leads },
    hp: 3 * maxHp,
  }));
  await fight(new TestDuel(), rivals, 600_000);
  expect(battle.outcomes).toHaveLength(1);
  // Side 1 is the player's. Comparing with the outcome covers both endings, as the test doesn't
  // care who wins.
  expect(battle.ranks.hasAlive(1)).toBe(battle.outcomes[0] === 'won');
  expect(battle.ranks.hasAlive(2)).toBe(battle.outcomes[0] === 'lost');
});

// biome-ignore lint/suspicious/noExplicitAny: what a server should never send
const broken: [what: string, wave: any][] = [
  ['none', []],
  ['no list at all', undefined],
  ['empty places', [null, undefined, ...createWave(1)]],
  ['forty', createWave(40)],
  ['unknown kinds', createWave(3, { itemId: 'nobody' })],
  ['no kind', createWave(3, { itemId: null })],
  ['no life', createWave(3, { hp: 0 })],
  ['life below nothing', createWave(3, { hp: -5 })],
  ['text for numbers', createWave(3, { hp: 'much', atk: 'some', def: '1e', agility: 'x' } as never)],
  ['numbers as text', createWave(3, { hp: '60000', atk: '2500' } as never)],
  ['one id for all', createWave(3, { id: 'same' })],
  ["the leader's id", createWave(3, { id: 'leader-1' })],
  ['no job', createWave(3, { type: null })],
  ['skills that are none', createWave(3, { skills: [null, {}, { itemId: -1 }, { itemId: 'x', cd: 'soon' }] as never })],
  ['heals only', createWave(3, { skills: [{ itemId: '302002', cd: 1000 }] })],
  ['endless quickness', createWave(3, { agility: 1e9 })],
  ['endless luck', createWave(3, { fortune: 1e9 })],
  ['endless life', createWave(3, { hp: Number.POSITIVE_INFINITY })],
  ['a far too great attack', createWave(3, { atk: 1e300 })],
];

// Either result will do, but there must be exactly one: a wave that hangs gives none, and one that
// ends twice gives two.
test.each(broken)('a wave of %s ends as every other', async (_what, wave) => {
  await fight(new TestBattle(), wave);
  expect(battle.outcomes).toHaveLength(1);
});

test('figures that come late hold nobody up, and have one HP bar each', async () => {
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
  // Taken before the spy replaces it, as the mock calls the real one once `load` has been called.
  const { create } = SpineObject;
  let load = () => {};
  const loading = new Promise<void>((resolve) => (load = resolve));
  vi.spyOn(SpineObject, 'create').mockImplementation((...kind) => loading.then(() => create(...kind)));
  battle = new TestDuel();
  await openBattle(battle, createVeteran(), createWave(3));
  machine.advance(4000);
  await new Promise(setImmediate);
  machine.advance(5000);
  // The rounds have begun although not one figure has been loaded.
  expect(battle.rounds.isRunning).toBe(true);

  load();
  // The sprites exist from the start; what arrives late is the `ske` inside them, which the next
  // step waits for.
  const figures = [...battle._joiners.values()].map(({ spine }) => spine!);
  await vi.waitFor(() => expect(figures.every(({ ske }) => ske)).toBe(true));
  await new Promise(setImmediate);
  const bars = figures.map(({ children }) => children.filter(({ label }) => label === 'ProgHp').length);
  // One bar each, neither missing because the figure came late nor added twice.
  expect(bars).toEqual(figures.map(() => 1));
  machine.advance(600_000);
  expect(battle.outcomes).toHaveLength(1);
});

test('the clock shows the time of the new fight before it begins', async () => {
  const duel = new TestDuel();
  // The interface has to exist before the clock can be read from it.
  duel.initUI();
  const clock = () => duel.getRootUI()!.find('cmpCostTime.txtTime', UIText)!.text;
  await fight(duel, createWave(3, { hp: 9e9, atk: 1 }), 20_000);
  // Proves that the old fight has moved the clock; otherwise the last check would hold without any
  // reset.
  expect(clock()).not.toBe('02:00');
  duel.close();
  await openBattle(duel, createVeteran(), createWave(3));
  // A duel lasts 120 seconds, which must show as 02:00 while the rounds are not yet running.
  expect([duel.rounds.isRunning, clock()]).toEqual([false, '02:00']);
});

test('a player without a leader has lost', async () => {
  battle = new TestBattle();
  await openBattle(battle, new UserInfo(), createWave(3));
  machine.advance(10_000);
  expect(battle.outcomes).toEqual(['lost']);
});

test('a view that closes while its sides are coming leaves nothing behind', async () => {
  battle = new TestBattle(new TestController());
  const inited = vi.spyOn(battle, 'inited');
  battle.initData();
  // Deliberately not awaited: the view closes while both sides are still on their way in.
  battle.open(createVeteran(), createWave(3));
  battle.close();
  await new Promise(setImmediate);
  // No timer may be left on the clock, nobody may have joined, and `inited` must not have been
  // called late.
  expect(machine.pending).toBe(0);
  expect([battle._joiners.size, inited.mock.calls]).toEqual([0, []]);
});

test('an answer that comes after the view has closed begins nothing', async () => {
  await fight(new TestBattle(), createWave(3), 5000);
  battle.close();
  // Not awaited, as nothing should come of it. These are the calls that a late answer could still
  // make on a closed view.
  void battle.restart(createWave(3));
  battle.startJoinerAutoAtk();
  battle.startJoinerAutoAtkNow();
  battle.refreshSkills(battle._userInfo.leader!.skills);
  battle.leftMove();
  // Gives a wrongly started fight ten seconds to show itself before the check.
  machine.advance(10_000);
  expect([battle._joiners.size, battle.outcomes]).toEqual([0, []]);
});
