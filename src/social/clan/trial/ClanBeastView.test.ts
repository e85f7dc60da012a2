/*
 * Plays whole fights against the clan beast on a clock moved by hand, and checks both what the
 * player sees and what the view reports. Before each test a fresh view gets a plain controller
 * whose messages are gathered in `told`; afterwards the view is closed and the real platform put
 * back. Most tests call `open()`, which carries the view past its entrance, then `beginFight()`,
 * and then let time pass. Some bypass the view's own fight and feed an Exchange, a BeastBlows or a
 * BeastActing directly, so that the order and size of the blows are known.
 */
import type { Container } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { halfOf } from '#battle/effects/figurePoints';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { GameConst } from '#consts/GameConst';
import { ValColor } from '#consts/ValColor';
import { ManualPlatform } from '#engine/ManualPlatform';
import { DESIGN_WIDTH, stage } from '#engine/Stage';
import { LayerManager } from '#framework/LayerManager';
import { ActRst } from '#model/ActRst';
import type { SkillInfo } from '#model/SkillInfo';
import { SpineSprite } from '#model/SpineSprite';
import { UserInfo } from '#model/UserInfo';
import { BeastActing } from '#social/clan/trial/BeastActing';
import { BeastBlows } from '#social/clan/trial/BeastBlows';
import { ClanBeastView } from '#social/clan/trial/ClanBeastView';
import { Exchange } from '#social/clan/trial/Exchange';
import { readRules, toPace } from '#social/clan/trial/fightRules';
import { LEAPT_MS } from '#social/clan/trial/leap';
import type { AttemptRecord } from '#social/clan/trial/records';
import { readyPlayers } from '#standin/server/Player';
import { useFigures, useSeed } from '#test/battles';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { ServerClient } from '#test/ServerClient';
import type { ComponentMap } from '#ui/ComponentMap.gen';

await useGameScreens();
useGameTables();

/**
 * The background is left out: no test here looks at it, and all else is inherited from the real
 * view.
 */
class UnseenView extends ClanBeastView {
  override createBg(): void {}
}

const { CLAN_BEAST_BATTLE_READY: READY, CLAN_BEAST_BATTLE_FINISH: FINISH } = GameConst;
const { CLAN_BEAST_BATTLE_LOAD_FAILED: FAILED, CLAN_BEAST_BATTLE_SKIP: SKIP } = GameConst;
let machine: ManualPlatform;
let restore: () => void;
let view: UnseenView;
/**
 * Messages in the order in which they came, each with its arguments behind its name, as in
 * [FINISH, damage].
 */
let told: unknown[][];

// The manual platform comes first, so that the view is built on the clock that the tests move.
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  useSeed();
  useFigures();
  told = [];
  const controller = new PlainController();
  view = new UnseenView(controller, LayerManager.UI_Main);
  for (const message of [READY, FINISH, FAILED, SKIP]) {
    controller.registerFunc(message, (...args: unknown[]) => void told.push([message, ...args]));
  }
  // Deaths go back to the view instead of into `told`, so a test that counts messages counts just
  // the four above.
  for (const message of [GameConst.BATTLE_LEFT_DEATH, GameConst.BATTLE_RIGHT_DEATH]) {
    controller.registerFunc(message, (hit) => view.death(hit));
  }
  view.initUI();
});
afterEach(() => {
  // The view closes while the manual platform is still in place; the real one returns last.
  view.close();
  vi.restoreAllMocks();
  restore();
});

/**
 * With a million hp he outlives a usual fight. Tests that need him wounded or dead lower his hp,
 * and those that need blows from afar make him a wizard.
 */
const leader = {
  ...{ id: 'a', itemId: '102901', type: 'warrior', lv: 60, hp: 1e6, atk: 1000, def: 100 },
  ...{ agility: 0, fortune: 0, wisdom: 0, snapshotVersion: 1 },
  skills: [{ itemId: '301001', lv: 1, quality: 1, cd: 1000, val: 100 }],
};
const boss = { id: 'b', itemId: '100901', type: 'warrior', lv: 60, hp: 5000, atk: 500, def: 10 };
/**
 * The version is text here and a number in the leader's record, yet both mean the same: the last
 * test expects this pace to be accepted for him.
 */
const adaptive = { snapshotVersion: '1', actionTickMs: 100, minActionGapMs: 100, rampStartSec: 20 };
const full = { ...adaptive, rampIncreasePctPerSec: 0, rampCapPct: 0, maxCombatStat: 1e7 };
const balance = { durationMs: 20_000, adaptive: full };
/**
 * The reference damage is so high that the bar doesn't fill within the 20 seconds, so this fight
 * ends by its time. Tests that want a full bar lower it.
 */
const usual: AttemptRecord = { leader, boss, battleBalance: balance, referenceDamage: 1e9 };

/**
 * Leaves the view ready to fight, or with FAILED told when the attempt is unfit. It doesn't begin
 * the fight.
 */
async function open(attempt: AttemptRecord): Promise<void> {
  view.initData();
  view.open(new UserInfo(), attempt);
  // Lets promises that are already waiting settle; moving the manual clock alone would not do
  // that.
  await new Promise(setImmediate);
  // Long enough for the whole entrance: READY has been told after it, but not yet after 1500 ms.
  machine.advance(5000);
}
const bar = () => (view.getRootUI() as ComponentMap['panelTeam']).get('progVal');

// Two steps of 10 seconds make up the 20 of the fight. The time that runs on afterwards must
// change neither the standing nor the number of messages.
test('the beast strikes but isn’t hurt; the fight ends with its time, and what was reached stays', async () => {
  await open(usual);
  expect(told).toEqual([[READY]]);
  view.beginFight();
  machine.advance(10_000);
  // The view has a field for the leader but the beast is found by elimination: it is the joiner at
  // another post than his.
  const beast = [...view._joiners.values()].find(({ pos }) => pos !== view._leader!.pos)!;
  expect([beast.hp, beast.hpBar, view._leader!.hp < view._leader!.maxHp]).toEqual([beast.maxHp, null, true]);
  machine.advance(10_000);
  const { standing } = view;
  expect(standing).toMatchObject({ clientElapsedMs: 20_000, damage: expect.toSatisfy((damage) => damage > 10_000) });
  expect(told.slice(1)).toEqual([[FINISH, standing.damage]]);
  const goBack = vi.fn();
  // The way back is held until the closing scene is over: a second is too short for it, ten are
  // enough, and it is called once.
  view.finale.afterwards(goBack);
  machine.advance(1000);
  expect(goBack).not.toHaveBeenCalled();
  machine.advance(9000);
  expect([view.standing, told.length, goBack.mock.calls.length]).toEqual([standing, 2, 1]);
});

// What the bar gains between two blows is credited to the earlier one. When the second blow is
// seen, the difference since the first belongs to call 0, which is `seen - 1` while `seen` is
// still 1. The first blow therefore just sets the starting value.
test('only blows that are seen move the bar, the heavy ones most, and in the end it shows all', async () => {
  const steps: [number, boolean][] = [];
  const show = vi.spyOn(BeastActing.prototype, 'suffer');
  await open(usual);
  view.beginFight();
  let [seen, before] = [0, 0];
  for (let ms = 0; ms < 12_000; ms += 100) {
    playFrames(machine, 100);
    const isNew = show.mock.calls.length > seen;
    if (!isNew) continue;
    if (seen) steps.push([bar().value - before, show.mock.calls[seen - 1][0].isHeavy]);
    seen = show.mock.calls.length;
    before = bar().value;
  }
  const most = (isHeavy: boolean) => Math.max(...steps.filter((one) => one[1] === isHeavy).map(([points]) => points));
  expect([steps.length > 4, most(true) > most(false)]).toEqual([true, true]);
  // Together with the loop that is 24 seconds, past the end of the fight, so the bar has had time
  // to catch up.
  playFrames(machine, 12_000);
  expect(bar().value).toBe(view.reached);
});

// During the fight the damage is already recorded while its text stays empty.
test('all that the beast would have lost is seen in the end, and gone before the next fight', async () => {
  await open(usual);
  const text = () => (view.getRootUI() as ComponentMap['panelTeam']).get('txtDealt').text;
  view.beginFight();
  machine.advance(15_000);
  expect([view.getRecordedLeaderDamage() > 0, text()]).toEqual([true, '']);
  playFrames(machine, 10_000);
  // Counted in full ten thousands and rounded down: 123,456 would read as 12万.
  expect(text()).toBe(`总伤害 ${Math.floor(view.standing.damage / 1e4)}万`);
  view.initData();
  expect(text()).toBe('');
});

// The number of children on the stage tells whether something dark lies over it. Leaving in the
// middle of the fight adds none and goes back within 40 ms.
test('the end leaves the player in the dark until he is back in his clan, and a skip never does', async () => {
  const others = stage.children.length;
  const goBack = vi.fn();
  await open(usual);
  view.beginFight();
  view.leaveTo(goBack);
  playFrames(machine, 40);
  expect([goBack.mock.calls.length, stage.children.length]).toEqual([1, others]);
  playFrames(machine, 20_000);
  // The fight has ended by now, so the same call takes another way: the topmost child is fully
  // opaque when the player is sent back, and it goes only after the view has closed.
  view.leaveTo(goBack);
  playFrames(machine, 3500);
  expect([goBack.mock.calls.length, stage.children.at(-1)!.alpha]).toEqual([2, 1]);
  view.close();
  playFrames(machine, 400);
  expect(stage.children).toHaveLength(others);
});

// The leader deals 100 five times a second, far more often than blows can be shown, so the damage
// of unseen ones must be gathered up and not lost.
test('one blow is seen at a time, each is answered, and every third brings what the others have left', async () => {
  await open(usual);
  const beast = view.ranks.of(BattlePos.RIGHT)[0];
  const order: string[] = [];
  let [dealt, seen, heavy] = [0, 0, 0];
  const blows = { strike: () => order.push('beast') } as unknown as BeastBlows;
  const exchange = new Exchange(view, blows, ({ damage, isHeavy }) => {
    order.push('leader');
    seen += damage;
    // `++heavy` runs before the expected side is built, so the first entries are equal in any
    // case. They are there to tell in a failure which heavy blow was wrong; the check itself is
    // that all dealt so far has been seen.
    if (isHeavy) expect([++heavy, seen]).toEqual([heavy, dealt]);
  });
  for (let ms = 0; ms < 20_000; ms += 200) {
    // The remainder runs through 0, 2, 1 as the time goes up by 200, so the three skills 301001,
    // 301003 and 301002 take turns.
    exchange.deal(new ActRst(view._leader!, beast, { itemId: String(301001 + (ms % 3)) } as SkillInfo), 100);
    dealt += 100;
    if (ms % 1000 === 0)
      exchange.suffer(new ActRst(beast, view._leader!, null, { atk: 5, def: 0, buff: BuffType.NONE }));
    machine.advance(200);
  }
  expect([order.length > 15, heavy > 2]).toEqual([true, true]);
  // No side strikes twice running. The first entry is compared with undefined and so passes.
  expect(order.filter((one, i) => one === order[i - 1])).toEqual([]);
});

// Here the beast has a blow waiting all the time, so where it strikes is decided by the Exchange
// and not by a lack of blows.
test('from afar two quick blows lead up to each heavy one, which the beast answers', async () => {
  await open({ ...usual, leader: { ...leader, type: 'wizard' } });
  const beast = view.ranks.of(BattlePos.RIGHT)[0];
  let order = '';
  const blows = { strike: () => (order += ' ') } as unknown as BeastBlows;
  const exchange = new Exchange(view, blows, ({ isHeavy }) => (order += isHeavy ? 'H' : 'l'));
  for (let ms = 0; ms < 12_000; ms += 100) {
    exchange.deal(new ActRst(view._leader!, beast, { itemId: '302001' } as SkillInfo), 100);
    exchange.suffer(new ActRst(beast, view._leader!, null, { atk: 5, def: 0, buff: BuffType.NONE }));
    machine.advance(100);
  }
  // A blank is the beast's blow, l a quick one and H a heavy one. After an opening blow that is
  // answered, two quick ones and a heavy one come without an answer in between; then a single
  // quick one is answered, and it starts over.
  expect(order).toMatch(/^l llH l llH l /);
});

test('it gets dark for what has gathered, not for the little that the first blow brings', async () => {
  const suffer = vi.spyOn(BeastActing.prototype, 'suffer');
  const show = vi.spyOn(view.spotlight, 'show');
  await open(usual);
  view.beginFight();
  // Stops at the first blow seen, so that the light is checked before a second one can add to it.
  for (let ms = 0; ms < 3000 && !suffer.mock.calls.length; ms += 100) playFrames(machine, 100);
  expect(suffer).toHaveBeenCalledOnce();
  expect(show).not.toHaveBeenCalled();
  playFrames(machine, 8000);
  expect(show).toHaveBeenCalled();
});

// Blows of 90,000 fall among others of 100, at moments that may meet a quick blow. Such a peak
// must not be shown whole before a heavy one that then brings less.
test('no quick blow tops the heavy one that follows, however hard it was', async () => {
  await open({ ...usual, leader: { ...leader, type: 'wizard' } });
  const beast = view.ranks.of(BattlePos.RIGHT)[0];
  let most = 0;
  let heavy = 0;
  const exchange = new Exchange(view, new BeastBlows(view), ({ damage, isHeavy }) => {
    if (isHeavy) expect([++heavy, damage > most]).toEqual([heavy, true]);
    // The comparison starts afresh after a heavy blow: what counts is the quick ones since the
    // last heavy one.
    most = isHeavy ? 0 : Math.max(most, damage);
  });
  for (let ms = 0; ms < 12_000; ms += 100) {
    const isHard = ms === 0 || ms === 1500 || ms === 5000;
    const skill = { itemId: isHard ? '302006' : '302001' } as SkillInfo;
    exchange.deal(new ActRst(view._leader!, beast, skill), isHard ? 90_000 : 100);
    machine.advance(100);
  }
  expect(heavy).toBeGreaterThan(2);
});

// A reference of 200,000 instead of a billion makes the bar move visibly within the 30 seconds
// watched.
test('the bar is as full as what it counts, and a heavy blow tells what it has brought', async () => {
  const panel = view.getRootUI() as ComponentMap['panelTeam'];
  const [word, full] = [panel.get('txtGained'), bar().get('imgFull')];
  const gains = new Set<string>();
  await open({ ...usual, battleBalance: { ...balance, durationMs: 60_000 }, referenceDamage: 200_000 });
  view.beginFight();
  for (let ms = 0; ms < 30_000; ms += 100) {
    playFrames(machine, 100);
    const shown = (full.mask as Container).width / full.width;
    // The mask's width is what one sees of the bar; it may differ from the counted share by less
    // than 0.005.
    expect(shown).toBeCloseTo(bar().value / bar().max, 2);
    if (word.text) gains.add(word.text);
  }
  // The gain must begin with a digit from 1 to 9, so a blow that brought nothing may not show +0.
  // More than one text must have been seen, or the number would be standing still.
  expect([gains.size > 1, [...gains].every((text) => /^\+[1-9]/.test(text))]).toEqual([true, true]);
  view.initData();
  expect(word.text).toBe('');
});

// Each blow is heavy and has the same share, so the rank alone decides: above 1 it tops those
// before it. Thus 1.4 and 1.01 fell the beast, while 0.7 between them doesn't.
test('the greatest blow fells the beast, whatever its turn', async () => {
  const strike = vi.spyOn(SpineSprite.prototype, 'strike');
  await open(usual);
  const beast = view.ranks.of(BattlePos.RIGHT)[0];
  const acting = new BeastActing(view);
  const hit = new ActRst(view._leader!, beast, { itemId: '301001' } as SkillInfo);
  const motionAt = (rank: number) => {
    acting.suffer({ hit, damage: 100, isHeavy: true, share: 1, rank }, false);
    return strike.mock.calls.at(-1)![0];
  };
  expect([0, 1.4, 0.7, 1.01, 0.3].map(motionAt)).toEqual(['Hit', 'Felled', 'Hit', 'Felled', 'Hit']);
});

// The callback makes the beast reel for 1500 ms as soon as the blow is seen. The roar asked for
// meanwhile is still held back at 1600 ms and has come once by 2600.
test('whoever wants to be seen next waits until the beast has got up', async () => {
  await open(usual);
  const exchange = new Exchange(view, new BeastBlows(view), () => exchange.reel(1500));
  const roar = vi.fn();
  exchange.deal(new ActRst(view._leader!, view.ranks.of(BattlePos.RIGHT)[0], null), 100);
  exchange.interrupt(1000, roar);
  machine.advance(1600);
  expect(roar).not.toHaveBeenCalled();
  machine.advance(1000);
  expect(roar).toHaveBeenCalledOnce();
});

// Losses of 300 and then 200 allow the bar to rest at 300 or 500 but not at 350. An earlier sum is
// valid too, since `strike` hears of a loss before its blow lands.
test('only a blow that is seen takes its bite out of the leader’s life: as much of it as its number says', async () => {
  const strike = vi.spyOn(BeastBlows.prototype, 'strike');
  await open({ ...usual, leader: { ...leader, hp: 30_000 } });
  const { hpBar, maxHp } = view._leader!;
  // The life is taken to be the topmost child of his bar.
  const life = hpBar!.children.at(-1) as ComponentMap['trialLife'];
  view.beginFight();
  let struck = 0;
  for (let ms = 0; ms < 9000; ms += 50) {
    const before = life.value;
    playFrames(machine, 50);
    const losses = strike.mock.calls.map(([, loss]) => loss);
    const told = maxHp - life.value;
    // Looks only when the bar has rested for a whole step and shows another loss than last time,
    // so values on its way down are not judged.
    if (life.value === before && told !== struck) {
      struck = told;
      expect(losses.map((_, i) => losses.slice(0, i + 1).reduce((sum, loss) => sum + loss))).toContain(told);
    }
  }
  expect(struck).toBeGreaterThan(0);
});

test('halfway a blow breaks one of its antlers, which has grown again before the next fight', async () => {
  // Asks for the beast anew at each call, so it doesn't hold on to the figure of the fight before.
  // A figure that can't tell what it shows counts as having its horn.
  const hasHorn = () => view.ranks.of(BattlePos.RIGHT)[0].spine!.ske!.skel.shows?.('horn') ?? true;
  await open(usual);
  view.beginFight();
  machine.advance(8000);
  // Of 20 seconds 8 have passed, which is before the middle; after 6 more it is behind.
  expect(hasHorn()).toBe(true);
  machine.advance(6000);
  expect(hasHorn()).toBe(false);
  view.close();
  await open(usual);
  expect(hasHorn()).toBe(true);
});

// Either time or the bar can bring these moments on. With a reference of a billion the bar hardly
// moves and time must do it; with 40,000 the bar gets there first.
test.each([
  ['the time passes', 1e9],
  ['the bar fills', 40_000],
])('as %s it loses an antler, rages and makes its last stand, with calm between', async (_, referenceDamage) => {
  const moments: [string, number][] = [];
  // The spies replace the acting and note just its name and time.
  for (const name of ['rage', 'challenge'] as const)
    vi.spyOn(BeastActing.prototype, name).mockImplementation(() => void moments.push([name, machine.now()]));
  await open({ ...usual, battleBalance: { ...balance, durationMs: 60_000 }, referenceDamage });
  view.beginFight();
  machine.advance(59_000);
  expect(moments.map(([name]) => name)).toEqual(['rage', 'challenge']);
  expect(moments[1][1] - moments[0][1]).toBeGreaterThan(4000);
});

// A call to `show` proves nothing by itself, since the light may be refused. So its result is
// looked at, and only for blows whose actor stands on the right.
test('it gets dark for a single blow of the beast’s: the first one after its rage', async () => {
  const show = vi.spyOn(view.spotlight, 'show');
  const rage = vi.spyOn(BeastActing.prototype, 'rage');
  let ragedAt = 0;
  let darkAt: number[] = [];
  await open({ ...usual, battleBalance: { ...balance, durationMs: 60_000 } });
  view.beginFight();
  for (let ms = 0; ms < 55_000; ms += 100) {
    playFrames(machine, 100);
    if (rage.mock.calls.length) ragedAt ||= ms;
    const isDark = show.mock.calls.some(
      ([{ actor }], i) => actor.pos === BattlePos.RIGHT && show.mock.results[i].value,
    );
    if (isDark) darkAt = [...darkAt, ms];
    // Cleared after each step, so that whatever is found next belongs to that step's time.
    show.mockClear();
  }
  expect(darkAt).toHaveLength(1);
  expect(darkAt[0] - ragedAt).toSatisfy((ms: number) => ms > 0 && ms < 4000);
});

test('in the end all of the beast lies in the picture', async () => {
  await open(usual);
  view.beginFight();
  // Three seconds longer than the fight, so that the beast has come to lie where it stays.
  playFrames(machine, 23_000);
  const beast = view.ranks.of(BattlePos.RIGHT)[0].spine!;
  expect([beast.x - halfOf(beast) >= 0, beast.x + halfOf(beast) <= DESIGN_WIDTH]).toEqual([true, true]);
});

// He begins with 2000 hp. Lacking 100 he has 1900, and a heal can make him whole; lacking 1999 he
// has 1 left, and the next loss kills him. In both cases the number must still appear over him.
test.each([
  { what: 'a heal that makes the leader whole', skill: '302002', lacks: 100, color: ValColor.GREEN },
  { what: 'the blow that kills him', skill: '301001', lacks: 1999, color: ValColor.RED },
])('$what has its number', async ({ skill, lacks, color }) => {
  const skills = [{ itemId: skill, lv: 1, quality: 1, cd: 1000, val: 100 }];
  await open({ ...usual, leader: { ...leader, hp: 2000, skills }, boss: { ...boss, atk: 101 } });
  const { spine } = view._leader!;
  const show = vi.spyOn(EffeUtils, 'showVal');
  view._leader!.hp -= lacks;
  view.beginFight();
  machine.advance(3000);
  expect(show.mock.calls.filter(([figure, , its]) => figure === spine && its === color)).not.toEqual([]);
});

// The heal is handed in first and the blow second, and the numbers must come out the other way
// round: 500 in red, then 300 in green.
test('a blow of the beast’s is seen before what heals it, whatever came first', async () => {
  await open(usual);
  const [fighter, [beast]] = [view._leader!, view.ranks.of(BattlePos.RIGHT)];
  const show = vi.spyOn(EffeUtils, 'showVal');
  const exchange = new Exchange(view, new BeastBlows(view), () => {});
  fighter.hp -= 500;
  const cure = { itemId: '302002' } as SkillInfo;
  exchange.heal(new ActRst(fighter, fighter, cure, { atk: 0, def: 300, buff: BuffType.HP }));
  exchange.suffer(new ActRst(beast, fighter, null, { atk: 500, def: 0, buff: BuffType.NONE }));
  // His hp is changed by hand, because the Exchange is fed here without the fight that would have
  // reckoned it.
  fighter.hp += 500;
  playFrames(machine, 2000);
  expect(show.mock.calls.map(([, amount, color]) => [amount, color])).toEqual([
    [500, ValColor.RED],
    [300, ValColor.GREEN],
  ]);
});

// A loss of 0 is what makes `strike` let him leap. It lands after 540 ms, and at that moment he
// must be farthest from where it falls.
test('whoever evades a blow has leapt away when it lands, and comes back to his post', async () => {
  await open(usual);
  const [fighter, [beast]] = [view._leader!, view.ranks.of(BattlePos.RIGHT)];
  const { x: post } = fighter.spine!;
  const felt = new ActRst(beast, fighter, null, { atk: 0, def: 0, buff: BuffType.DODGE });
  new BeastBlows(view).strike(felt, 0, 540);
  playFrames(machine, 540);
  // Out of its reach, and whole in the picture.
  const { x } = fighter.spine!;
  expect([post - x > 90, x - halfOf(fighter.spine!) >= 0]).toEqual([true, true]);
  playFrames(machine, LEAPT_MS + 40);
  expect(fighter.spine!.x).toBe(post);
  // So he does when the page was hidden meanwhile.
  new BeastBlows(view).strike(felt, 0, 540);
  // One jump of the clock with no frames between, then a few frames in which he must be found at
  // his post.
  machine.advance(540 + LEAPT_MS);
  playFrames(machine, 40);
  expect(fighter.spine!.x).toBe(post);
  // When all is over, nothing comes down on him.
  new BeastBlows(view).strike(felt, 0, 540);
  // Set after `strike` has been called, so what it has planned must still heed the end when its
  // time comes.
  view._isEnd = true;
  playFrames(machine, 540);
  expect(fighter.spine!.x).toBe(post);
});

// The helper `open()` would let it stride in, so the view is opened by hand. Its middle must lie
// beyond one and a half screens: with half a screen of beast to its left, its edge is then still
// outside.
test('nothing of the beast, which is as long as the screen is wide, shows before it strides in', async () => {
  view.initData();
  view.open(new UserInfo(), usual);
  await new Promise(setImmediate);
  const beast = view.ranks.of(BattlePos.RIGHT)[0].spine!;
  expect(beast.x).toBeGreaterThan(1.5 * DESIGN_WIDTH);
});

// After 1500 ms it has reached its place though READY hasn't been told; after 5000 it stands at
// the same x.
test('the beast is there as soon as the leader, however much later the fight begins', async () => {
  view.initData();
  view.open(new UserInfo(), usual);
  await new Promise(setImmediate);
  const beast = view.ranks.of(BattlePos.RIGHT)[0].spine!;
  playFrames(machine, 1500);
  const { x } = beast;
  expect(told).toEqual([]);
  playFrames(machine, 3500);
  expect([beast.x, told]).toEqual([x, [[READY]]]);
});

test('both heads are in their rings', async () => {
  await open(usual);
  const panel = view.getRootUI() as ComponentMap['panelTeam'];
  for (const name of ['cmpAvatarL', 'cmpAvatarR'] as const) {
    const [ring, head] = [panel.get(name), panel.get(name).get('loadAvatar')];
    expect([head.x, head.y]).toEqual([ring.width / 2, ring.height / 2]);
  }
});

test('the leader stands before the beast, which would hide him', async () => {
  await open(usual);
  const beast = [...view._joiners.values()].find(({ pos }) => pos !== view._leader!.pos)!;
  const [his, its] = [view._leader!.spine!, beast.spine!];
  // A greater y is lower on the screen and so nearer to the player, and the greater zIndex draws
  // him over the beast.
  expect([its.x - his.x > 200, his.y > its.y, his.zIndex > its.zIndex]).toEqual([true, true, true]);
});

// This is the blow that `feint` gives: it costs nothing, so he leaps, and being the first in turn
// it is the Stomp. Skill1 must follow it, once.
test('before the fight begins the beast strikes at the leader, who has leapt away, and it roars', async () => {
  const strike = vi.spyOn(SpineSprite.prototype, 'strike');
  view.initData();
  view.open(new UserInfo(), usual);
  await new Promise(setImmediate);
  playFrames(machine, 1500);
  const { spine, hp, maxHp } = view._leader!;
  const post = spine!.x;
  let least = post;
  for (let ms = 0; ms < 3500; ms += 50) {
    playFrames(machine, 50);
    // His leap is over before the loop is, so his leftmost place is kept along the way.
    least = Math.min(least, spine!.x);
  }
  const motions = strike.mock.calls.map(([motion]) => motion);
  expect([post - least > 90, spine!.x, hp]).toEqual([true, post, maxHp]);
  expect(motions.filter((motion) => motion === 'Stomp' || motion === 'Skill1')).toEqual(['Stomp', 'Skill1']);
});

// Both may change their posts, but the distance at which a blow lands must vary by less than 45,
// or the beast would strike short or too far.
test('each hour both are seen elsewhere, and the beast’s blows still reach the leader', async () => {
  const strike = vi.spyOn(BeastBlows.prototype, 'strike');
  await open({ ...usual, battleBalance: { ...balance, durationMs: 60_000 } });
  const [fighter, [beast]] = [view._leader!, view.ranks.of(BattlePos.RIGHT)];
  const places = new Set<string>();
  const reach: number[] = [];
  view.beginFight();
  for (let ms = 0; ms < 55_000; ms += 100) {
    const struck = strike.mock.calls.length;
    playFrames(machine, 100);
    places.add([fighter, beast].map((one) => Math.round(view.steps.seenOf(one).x)).join());
    if (strike.mock.calls.length === struck) continue;
    const [, , untilMs] = strike.mock.calls.at(-1)!;
    // Plays on to the moment the blow lands, since before that the beast is still on its way. The
    // time spent is added to the loop's, which would otherwise run longer than the fight.
    playFrames(machine, untilMs);
    reach.push(beast.spine!.x - view.steps.seenOf(fighter).x);
    ms += untilMs;
  }
  expect([places.size, Math.max(...reach) - Math.min(...reach) < 45]).toEqual([5, true]);
});

// Checks how hard the prepared attempt is, over six fights: at most two may end with his death,
// yet on average his lowest life must be under half.
test('the stand-in’s beast brings a leader who heals himself near his end, which few meet', async () => {
  const client = new ServerClient(readyPlayers.veteran.account);
  const write = (name: string, label: string, body = {}) =>
    client.ask(`clan.${name}`, { ...body, requestId: `clan-${label}-1798761600000-1` });
  write('joinClan', 'join', { clanId: 'clan-1' });
  const attempt = write('prepareClanBeastAttempt', 'beast-prepare').data;
  const least: number[] = [];
  for (let round = 0; round < 6; round++) {
    await open(attempt);
    const { _leader } = view;
    let hp = 1;
    view.beginFight();
    for (let second = 0; second < 60; second++) {
      machine.advance(1000);
      hp = Math.min(hp, view.standing.leaderHp / _leader!.maxHp);
    }
    least.push(hp);
    view.close();
  }
  expect(least.filter((hp) => !hp).length).toBeLessThan(3);
  expect(least.reduce((sum, hp) => sum + hp) / least.length).toBeLessThan(0.5);
});

// Two messages, READY and FINISH, and less than 12 of the 20 seconds on the clock: the fight has
// not waited for its time.
test.each<[string, AttemptRecord]>([
  ['a full bar', { ...usual, referenceDamage: 3000 }],
  ['the leader’s death', { ...usual, leader: { ...leader, hp: 600 } }],
])('%s ends the fight at once', async (_, attempt) => {
  await open(attempt);
  view.beginFight();
  machine.advance(12_000);
  expect([told.length, view.standing.clientElapsedMs < 12_000]).toEqual([2, true]);
});

// The first request comes too early and tells nobody. The second, after 15 seconds, tells SKIP,
// and the third adds nothing while that is pending.
test('while the player waits for a skip the fight goes on; refused, it ends if its time is over', async () => {
  await open(usual);
  view.beginFight();
  view.skip();
  expect(told).toHaveLength(1);
  machine.advance(15_000);
  view.skip();
  view.skip();
  // The clock stands at 25 seconds, past the end, but FINISH is held back until the pending skip
  // is released.
  machine.advance(10_000);
  expect(told.slice(1)).toEqual([[SKIP]]);
  view.releaseSkipPending();
  expect(told.slice(2)).toEqual([[FINISH, view.standing.damage]]);
});

// Each case spoils one thing in an attempt that is otherwise good. The type is a loose object
// because such values don't fit the record.
test.each<[string, object]>([
  ['no leader', { leader: null }],
  ['no beast', { boss: null }],
  ['a beast without life', { boss: { ...boss, hp: 0 } }],
  ['a leader without life', { leader: { ...leader, hp: 0 } }],
  ['half an attack', { leader: { ...leader, atk: 1.5 } }],
  ['a defence below 0', { leader: { ...leader, def: -1 } }],
  ['no agility', { leader: { ...leader, agility: undefined } }],
  ['too much wisdom', { leader: { ...leader, wisdom: 1e8 } }],
  ['no skills', { leader: { ...leader, skills: [] } }],
  ['no id', { leader: { ...leader, id: 0 } }],
  ['too short a fight', { battleBalance: { ...balance, durationMs: 10_000 } }],
  ['a skip after the end', { battleBalance: { ...balance, skipAvailableAfterMs: 20_001 } }],
])('with %s there is no fight', async (_, more) => {
  await open({ ...usual, ...more });
  // The refusal is the only message: READY must not come as well, or a fight without a valid
  // attempt could begin.
  expect(told).toEqual([[FAILED]]);
});

test('the pace counts only for the leader for whom it was reckoned', () => {
  const other = { ...leader, snapshotVersion: 2 };
  const { seconds, skipAfterMs, pace } = readRules({ ...usual, leader: other });
  // The pace was reckoned for version 1, so for version 2 the whole balance is set aside: the
  // fight lasts 60 seconds instead of its 20.
  expect([seconds, skipAfterMs, pace]).toEqual([60, 15_000, undefined]);
  expect(readRules(usual)).toMatchObject({ seconds: 20, pace: { tickMs: 100, gapMs: 100 }, maxPoints: 1250 });
  // Rounded up to a full tick, and at least the smallest gap: 1234 becomes 1300, while 40 and even
  // -5 become 100.
  expect([1234, 40, -5].map((ms) => toPace(ms, { tickMs: 100, gapMs: 100 }))).toEqual([1300, 100, 100]);
});
