/*
 * Plays fights on a clock that is moved by hand and checks the rules by what comes of them: who
 * struck whom and when, what life and statuses remain, and what the skill bar shows. Most tests
 * call begin, which opens a battle, records its blows in hits and lets time pass until the rounds
 * run; then they advance the machine and read the record through times and gaps. The battle, the
 * machine and the record are shared variables, and the cleanup closes the battle, so a test has to
 * assign one first.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { BattlePos } from '#consts/BattlePos';
import { GameConst } from '#consts/GameConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';
import { UserInfo } from '#model/UserInfo';
import { type UserData, UserinfoUtils } from '#rules/UserinfoUtils';
import { openBattle, TestBattle, useSeed } from '#test/battles';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { UIComponent } from '#ui/UIComponent';

let machine: ManualPlatform;
let restore: () => void;
let battle: TestBattle;
/** Who struck whom when. */
let hits: [time: number, actor: string, target: string][];

beforeAll(useGameScreens);
beforeEach(() => {
  useGameTables();
  [machine, restore] = ManualPlatform.install();
  useSeed();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  // The battle closes while the manual clock is still installed, and only then is the platform
  // given back.
  battle.close();
  restore();
  vi.restoreAllMocks();
});

/**
 * Times are in milliseconds. The given fields come last, so they win over the defaults.
 */
const skill = (itemId: string, cd: number, fields: SkillInfo = {}): SkillInfo => ({
  itemId,
  cd,
  quality: 1,
  lv: 1,
  ...fields,
});
/**
 * With a million of life and an attack of 1 nobody falls by chance in a long fight; a test that
 * needs a death or real damage brings it about itself.
 */
const leader = (fields: CharRecord = {}): CharRecord => ({
  id: 'me',
  leader: 1,
  type: 'warrior',
  hp: 1e6,
  atk: 1,
  ...fields,
});
const monster = (fields: CharRecord = {}): CharRecord => ({
  itemId: '100001',
  type: 'warrior',
  hp: 1e6,
  atk: 1,
  ...fields,
});

/**
 * Resolves when the rounds are running, so the time a test advances counts from there, give or
 * take a step of 100 ms.
 */
async function begin(fighter: CharRecord[], monsters: CharRecord[], data: UserData = {}): Promise<void> {
  const player = new UserInfo();
  UserinfoUtils.refreshUserData(player, { fighter, ...data });
  battle = new TestBattle();
  hits = [];
  // Bound before the property below hides the method, so that the blow can still be passed on to
  // it with the right this.
  const touched = battle.touched.bind(battle);
  battle.touched = (hit) => {
    // Recorded before the battle deals with it, so heals and blows without effect are in the list
    // too.
    hits.push([battle.time.now, hit.actor.id, hit.target.id]);
    touched(hit);
  };
  await openBattle(battle, player, monsters);
  while (!battle.rounds.isRunning) machine.advance(100);
}

/**
 * The underscore after the index keeps right_1_ from matching right_10_ as well.
 */
const right = (index: number) => battle.ranks.of(BattlePos.RIGHT).find(({ id }) => id.startsWith(`right_${index}_`))!;
const times = (id: string) => hits.filter(([, actor]) => actor === id).map(([time]) => time);
/**
 * The index runs one behind the sliced list, so list[i] is the blow before: [400, 2900, 5300]
 * gives [2500, 2400]. Fewer than two blows give an empty list.
 */
const gaps = (list: number[]) => list.slice(1).map((time, i) => time - list[i]);

test('a cooldown begins with the end of the blow, and agility shortens it', async () => {
  const partner = (id: string, agility: number) => ({ id, hp: 1, agility, skills: [skill('303001', 2000)] });
  await begin([leader(), partner('slow', 0), partner('quick', 1500)], [monster({ agility: -1e6 })]);
  machine.advance(20_000);
  // The blow itself takes 400 ms, and a turn may be late by a tick or two.
  for (const gap of gaps(times('slow'))) expect(gap).toBeGreaterThanOrEqual(2400);
  expect(Math.max(...gaps(times('slow')))).toBeLessThanOrEqual(2700);
  // Without the 400 ms of the blow 500 remain: an agility of 1500 leaves a quarter of the cooldown
  // of 2000.
  for (const gap of gaps(times('quick'))) expect(gap).toBeGreaterThanOrEqual(900);
  expect(Math.max(...gaps(times('quick')))).toBeLessThanOrEqual(1200);
});

test('only three monsters find room before the leader; the next comes when one of them falls', async () => {
  await begin([leader()], [monster(), monster(), monster(), monster()]);
  machine.advance(10_000);
  // A function, since hits keeps growing. Earlier strikers stay in the set, which is why the last
  // check asks only whether the fourth is among them.
  const strikers = () => new Set(hits.map(([, actor]) => actor).filter((id) => id !== 'me'));
  // The highest index comes first: 3, 2 and 1 have the three places, and 0 has to wait.
  expect(strikers()).toEqual(new Set([3, 2, 1].map((index) => right(index).id)));
  const fourth = right(0).id;
  // Felled by hand, because a million of life would outlast the test.
  right(3).dead(new ActRst(battle._leader!, right(3), null));
  machine.advance(10_000);
  expect(strikers()).toContain(fourth);
});

test('all strike the oldest enemy; what reaches an area reaches everybody', async () => {
  const [healer, archer, mage] = ['healer', 'archer', 'mage'];
  await begin(
    [
      leader(),
      { id: healer, hp: 100, type: 'wizard', skills: [skill('302002', 1000)] },
      { id: archer, hp: 100, type: 'archer', skills: [skill('304002', 1000)] },
      { id: mage, hp: 100, type: 'wizard', skills: [skill('302009', 1000)] },
    ],
    [monster(), monster(), monster()],
  );
  machine.advance(4000);
  const targets = (id: string) => new Set(hits.filter(([, actor]) => actor === id).map(([, , target]) => target));
  expect(targets(archer)).toEqual(new Set([right(2).id]));
  // 302002 is a heal, so its targets are the healer's own side, himself included.
  expect(targets(healer)).toEqual(new Set(['me', healer, archer, mage]));
  expect(targets(mage)).toEqual(new Set(battle.ranks.of(BattlePos.RIGHT).map(({ id }) => id)));
});

test('all posts of the enemies are near enough for the fight to begin', async () => {
  await begin([leader()], Array(15).fill(monster()));
  for (const joiner of battle.ranks.of(BattlePos.RIGHT)) {
    // His own column comes first, while his row is still his own: the cells after it overwrite
    // both in the joiner himself.
    for (const cell of [{ xPos: joiner.xPos }, { xPos: 9, yPos: 3 }, { xPos: 9, yPos: 4 }]) {
      expect(battle.posts.pointOf(Object.assign(joiner, cell)).x).toBeLessThan(580);
    }
  }
});

test('a heal that only the server knows as one helps the own side', async () => {
  // What marks 399999 as a heal are its own fields, type 'def' and buff 'hp'.
  await begin([leader({ skills: [skill('399999', 1000, { type: 'def', buff: 'hp' })] })], [monster({ skills: [] })]);
  machine.advance(5000);
  const targets = hits.filter(([, actor]) => actor === 'me').map(([, , target]) => target);
  // An empty record would fail here too, so this also proves that he has cast it.
  expect(new Set(targets)).toEqual(new Set(['me']));
});

test('a heal is wasted while nobody in sight is hurt', async () => {
  await begin([leader()], [monster()]);
  const [hero, enemy] = [battle._leader!, right(0)];
  const cast = (itemId: string) => battle.targeting.shouldCastHealSkill(hero, skill(itemId, 1000));
  // 302002 heals and is held back; 303001 is no heal, so full life doesn't stop it.
  expect([cast('302002'), cast('303001')]).toEqual([false, true]);
  // One point of a million is enough to make the heal worth casting.
  hero.hp--;
  expect(cast('302002')).toBe(true);
  expect(battle.targeting.getAtkor(hero)).toBe(enemy);
});

// Before the same archer another archer stands two columns further away than a warrior, 8 instead
// of 6. The row is 4 in all three cases.
test.each([
  ['archer', 'warrior', 6],
  ['archer', 'archer', 8],
  ['wizard', 'warrior', 6],
])('before a leader who is %s, a monster who is %s stands in column %d', async (leaderType, type, column) => {
  await begin([leader({ type: leaderType })], [monster({ type })]);
  expect([right(0).xPos, right(0).yPos]).toEqual([column, 4]);
});

test('who never ends his blow is set free after five seconds', async () => {
  await begin([leader()], [monster()]);
  // This takes the place of the recorder from begin and doesn't pass the blow on, so nothing
  // brings it to its end.
  battle.touched = (hit) => hits.push([battle.time.now, hit.actor.id, hit.target.id]);
  machine.advance(16_000);
  const [gap] = gaps(times(right(0).id));
  expect(gap).toBeGreaterThan(5000);
  // Beyond the five seconds there must be time for his next turn and blow.
  expect(gap).toBeLessThan(7500);
});

test('a pause holds everything but poison, and the fight goes on as if it had not been', async () => {
  await begin([leader({ skills: [skill('303001', 1000)] })], [monster()]);
  machine.advance(1200);
  const struck = hits.length;
  const at = battle.time.now;
  // Paused twice on purpose: a single resume must end it and return the whole 60,000 ms, and a
  // second one returns 0.
  battle.pauseBattleCore();
  battle.pauseBattleCore();
  const late = new ActRst(right(0), battle._leader!, { itemId: '301000', type: 'atk', val: 100 });
  battle.touched(late);
  machine.advance(60_000);
  // The one more is the late blow, which was handed over by hand; a minute of pause adds none.
  expect(hits.length).toBe(struck + 1);
  expect(battle._leader!.acts).toEqual([]);
  expect([battle._duration, battle.time.now]).toEqual([119, at]);

  expect(battle.resumeBattleCore()).toBe(60_000);
  // The blow that was held back reaches him with the resume itself, before the clock moves again.
  expect(battle._leader!.acts).toMatchObject([{ target: { id: 'me' }, rst: { buff: 'none' } }]);
  expect(battle.resumeBattleCore()).toBe(0);
  machine.advance(3000);
  expect(times('me').length).toBeGreaterThanOrEqual(2);
});

test('everybody strikes harder from the 21st second on', async () => {
  await begin([leader()], [monster()]);
  const multipliers: number[] = [];
  // Read after 20, 21, 30, 40 and 60 seconds in all. From the 20th on each second adds 0.2, so 30
  // gives 1 + 10 * 0.2 = 3, and at 5 it stops.
  for (const seconds of [20, 1, 9, 10, 20]) {
    machine.advance(1000 * seconds);
    multipliers.push(battle.clock._atkRampMul);
  }
  expect(multipliers).toEqual([1, 1.2, 3, 5, 5]);
});

test('poison takes its share twice, a second apart, and then leaves', async () => {
  await begin([leader()], [monster({ hp: 100_000 })]);
  const victim = right(0);
  battle.ailments.startPoison(new ActRst(battle._leader!, victim, null));
  // The first half second puts the readings between the ticks, at 0.5, 1.5, 2.5 and 3.5 seconds.
  // Each of the two ticks takes 1150 of 100,000, and the status goes with the second.
  const felt = [500, 1000, 1000, 1000].map((ms) => {
    machine.advance(ms);
    return [100_000 - victim.hp, victim.actBuff];
  });
  expect(felt).toEqual([
    [0, 'poison'],
    [1150, 'poison'],
    [2300, 'none'],
    [2300, 'none'],
  ]);
});

test('who is dizzy for two seconds begins nothing', async () => {
  // A cooldown of 100 ms, so that it isn't what keeps him from striking.
  await begin([leader()], [monster({ skills: [skill('303001', 100)] })]);
  machine.advance(1000);
  const victim = right(0);
  victim.actBuff = 'dizziness';
  battle.ailments.startDizziness(victim);
  // A blow that had begun before may still land in this time. The count then has to hold until
  // 1900 ms, just short of the two seconds.
  machine.advance(600);
  const struck = hits.length;
  machine.advance(1300);
  expect(hits.length).toBe(struck);
  machine.advance(2000);
  expect(hits.length).toBeGreaterThan(struck);
});

test('who is dizzy at the end of a fight begins the next one awake', async () => {
  await begin([leader({ skills: [skill('303001', 1000)] })], [monster()]);
  const stun = () => {
    battle._leader!.actBuff = 'dizziness';
    battle.ailments.startDizziness(battle._leader!);
  };
  stun();
  // Without its only enemy the fight is won within 100 ms, while the leader is still dizzy.
  battle.ranks.dismiss(right(0));
  machine.advance(100);
  expect(battle.outcomes).toEqual(['won']);
  // Emptied, so that only blows of the second fight count.
  hits = [];
  await battle.restart([monster()]);
  machine.advance(5000);
  expect(times('me').length).toBeGreaterThan(1);

  stun();
  battle.close();
  // The same battle is opened again with the same player, so a status left over from before would
  // show.
  await openBattle(battle, battle._userInfo, [monster()]);
  expect(battle._leader!.actBuff).toBe('none');
});

test('after a defeat nobody walks on', async () => {
  await begin([leader()], [monster(), monster(), monster(), monster()]);
  machine.advance(5000);
  // With three others before the leader this one has no place yet; he is sent to column 7 so that
  // somebody is walking when the defeat comes.
  battle.rightMove(Object.assign(right(0), { xPos: 7 }));
  expect(battle.steps.isWalking(right(0))).toBe(true);
  battle.leftFail();
  expect(battle.steps.isWalking(right(0))).toBe(false);
});

test.each(['dizziness', 'cure'])('who is invulnerable feels nothing of a blow with %s', async (type) => {
  await begin([leader({ atk: 1000 })], [monster()]);
  const [me, victim] = [battle._leader!, right(0)];
  battle.isInvulnerableTarget = (joiner) => joiner === victim;
  // Far below his full life, so that a heal would show as well as a loss.
  victim.hp = 5000;
  const blow = skill('303001', 1000, { type: 'atk', val: 100, prop: { type, val: 1e6 } });
  for (let i = 0; i < 100; i++) battle.touched(new ActRst(me, victim, blow));
  // What has touched him waits in acts until he feels it; without this call his life would tell
  // nothing.
  victim.hitted();
  expect([victim.hp, victim.actBuff]).toEqual([5000, 'none']);
});

test('a blow that comes after the death starts nothing', async () => {
  await begin([leader()], [monster()]);
  const dead = right(0);
  dead.dead(new ActRst(battle._leader!, dead, null));
  battle.close();
  // What is still scheduled after closing is the measure: a timer for dizziness or poison would
  // raise it.
  const resting = machine.pending;
  for (const buff of ['dizziness', 'poison']) {
    dead.actBuff = buff;
    battle.ailments.begin(new ActRst(dead, dead, null, { atk: 1, def: 0, buff }));
  }
  expect(machine.pending).toBe(resting);
});

test("a fight writes nothing into the player's skills", async () => {
  const skills = [skill('303001', 1500)];
  await begin([leader({ agility: 600, skills })], [monster()]);
  const { total } = battle._userInfo;
  machine.advance(5000);
  expect(battle._userInfo.leader!.skills).toMatchObject([skill('303001', 1500)]);
  expect(UserinfoUtils.calTotal(battle._userInfo)).toBe(total);
  // With its full cooldown the gap would be at least 1500 + 400 = 1900, so agility did count in
  // the fight although the player's record still says 1500.
  expect(gaps(times('me'))[0]).toBeLessThan(1600);
});

test.each(['blood', 'cure'])('a blow with %s heals whoever strikes', async (type) => {
  await begin([leader({ atk: 1000 })], [monster()]);
  const me = battle._leader!;
  // At full life there would be no room for a heal.
  me.hp = 5000;
  const blow = skill('303001', 1000, { type: 'atk', val: 100, prop: { type, val: 1e6 } });
  for (let i = 0; i < 100; i++) battle.touched(new ActRst(me, right(0), blow));
  me.hitted();
  expect(me.hp).toBeGreaterThan(5000);
});

test('the stronger side strikes harder than among equals, the weaker one less', async () => {
  await begin([leader({ atk: 1000 })], [monster({ atk: 1000 })]);
  const [me, enemy] = [battle._leader!, right(0)];
  const strength = (actor: JoinerInfo, target: JoinerInfo, leftTotal: number) => {
    // The same seed before each blow, and an empty acts, so that acts[0] is this blow and two
    // results differ only by the totals of the sides.
    useSeed();
    Object.assign(battle, { _leftTotal: leftTotal, _rightTotal: 1000 });
    target.acts = [];
    battle.touched(new ActRst(actor, target, skill('303001', 1000, { type: 'atk', val: 100 })));
    return target.acts[0].rst!.atk;
  };
  expect(strength(me, enemy, 5000)).toBeGreaterThan(strength(me, enemy, 1000));
  expect(strength(enemy, me, 5000)).toBeLessThan(strength(enemy, me, 1000));
});

test("the leader's damage is his experience, once, also on somebody who can't be hurt; a defeat brings none", async () => {
  // Spied on the prototype, since begin creates the battle only afterwards. The calls still go
  // through.
  const told = vi.spyOn(TestBattle.prototype, 'applyControllerFunc');
  const reports = () => told.mock.calls.filter(([, id]) => id === GameConst.COMMON_ADD_EXP).map(([, , exp]) => exp);
  await begin([leader({ atk: 1000, skills: [skill('303001', 1000, { val: 100 })] })], [monster()]);
  // The enemies lose no life, yet the damage dealt to them has to be counted.
  battle.isInvulnerableTarget = ({ pos }) => pos === BattlePos.RIGHT;
  machine.advance(5000);
  expect(right(0).hp).toBe(1e6);
  const damage = battle.getRecordedLeaderDamage();
  expect(damage).toBeGreaterThan(1000);
  battle.rightFail();
  // The second call must not report the experience again.
  battle.rightFail();
  expect(reports()).toEqual([damage]);

  await battle.restart([monster()]);
  // Nobody has struck since the restart, so a 0 shows that the damage of the last fight is gone.
  battle.rightFail();
  expect(reports()).toEqual([damage, 0]);

  await battle.restart([monster()]);
  machine.advance(5000);
  battle.leftFail();
  expect(reports()).toEqual([damage, 0, 0]);
});

// ---- The skill bar

/** What each slot shows: its text, its picture, and whether a badge calls. */
function readBar(): string[] {
  const bar = battle.getRootUI()!.find('cmpSkill', UIComponent)!;
  return [1, 2, 3, 4, 5, 6, 7].map((number) => {
    const slot = bar.find(`cmpSkill${number}`, UIComponent)!;
    const texts = [slot.get('txtVal').text, slot.icon.split('/').at(-1), slot.get('imgTip').visible && '!'];
    return texts.filter(Boolean).join(' ');
  });
}

// Slots open at levels 1, 10, 20 and 30. The order isn't that of the record: at level 70 its last
// skill, 303003, comes first.
test.each([
  [1, [], ['!', '10级 skillLock', '20级 skillLock']],
  [10, [], ['!', '!', '20级 skillLock']],
  [25, [skill('303001', 1000)], ['1级 303001', '!', '!', '30级 skillLock']],
  [
    70,
    [skill('303001', 1000), skill('303002', 1000), skill('303003', 500)],
    ['1级 303003', '1级 303002', '1级 303001', '!'],
  ],
])('at level %d the bar shows %o', async (lv, skills, slots) => {
  // Opened without begin, because initUI has to come before the battle opens.
  battle = new TestBattle();
  battle.initUI();
  const player = new UserInfo();
  UserinfoUtils.refreshUserData(player, { fighter: [leader({ lv, skills })] });
  await openBattle(battle, player, [monster()]);
  expect(readBar().slice(0, slots.length)).toEqual(slots);
});

test('a cooldown that begins in a pause is seen to wait', async () => {
  battle = new TestBattle();
  battle.initUI();
  const player = new UserInfo();
  UserinfoUtils.refreshUserData(player, { fighter: [leader({ skills: [skill('303001', 1000)] })] });
  await openBattle(battle, player, [monster()]);
  battle.pauseBattleCore();
  battle.refreshDc();
  const [mask] = battle.skillBar.masks;
  playFrames(machine, 600);
  // Still at full height after 600 ms of frames.
  expect(mask.height).toBe(72);
  battle.resumeBattleCore();
  playFrames(machine, 500);
  // Half of the 1000 ms are over, so half of 72 is left.
  expect(mask.height).toBeCloseTo(36);
});
