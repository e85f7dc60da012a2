/*
 * Puts combatants through damage, healing, death, animations and changes of gear, on a clock that
 * the tests advance by hand. The usual path is to make a combatant with create, bring it on stage
 * with enterBattle, queue results in its acts and let tick apply them. Deaths arrive in the shared
 * deaths array through the controller, and a Figure keeps what was played on it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { BattlePos } from '#consts/BattlePos';
import { CharType } from '#consts/CharType';
import { GameConst } from '#consts/GameConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { AccessoryInfo } from '#model/AccessoryInfo';
import { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import { JoinerInfo } from '#model/JoinerInfo';
import { SpineSprite } from '#model/SpineSprite';
import { UserInfo } from '#model/UserInfo';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { useGameTables } from '#test/gameTables';
import { UIProgressBar } from '#ui/UIProgressBar';

/** A figure that loads nothing: it writes down what it plays and when it goes. */
class Figure {
  /**
   * A name that isn't in animations gives undefined: findAction then settles on the last name it
   * was offered, and run on its usual length.
   */
  readonly ske = { skel: { playing: 'Attack', findAnimation: (name: string) => this.animations[name] } };
  readonly played: unknown[][] = [];
  isOnStage = true;

  constructor(readonly animations: Record<string, { duration: number }> = {}) {}

  playAction = async (...play: unknown[]) => this.played.push(play) > 0;
  playActionWithNext = async (...play: unknown[]) => void this.played.push(play);
  reclaim = () => void (this.isOnStage = false);
}

let machine: ManualPlatform;
let restore: () => void;
let deaths: unknown[][];
let fighters: JoinerInfo[] = [];

beforeEach(() => {
  useGameTables();
  [machine, restore] = ManualPlatform.install();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  deaths = [];
  JoinerInfo.display = {
    createSpine: () => new Figure(),
    createHpBar: () => new UIProgressBar(),
    clearDebuffs: () => {},
    hideHpBar: () => {},
    showLife: () => {},
  } as never;
});
afterEach(() => {
  // Cancels the timers and leaves the hit beat while the manual platform is still installed, and
  // takes the combatant out of the static list of corpses, which outlives a test.
  for (const joiner of fighters) joiner.reclaim();
  fighters = [];
  restore();
  vi.restoreAllMocks();
});

const create = (record: CharRecord, charType: CharType = CharType.CHAR) =>
  JoinerInfo.createData(new UserInfo(), charType, record);

/**
 * createSpineData has to come before setSpine: it reclaims a corpse that still waits, and in the
 * other order that would take the new figure. A partner also needs createHpBar, or its results are
 * thrown away.
 */
function enterBattle(joiner: JoinerInfo, figure = new Figure()): Figure {
  fighters.push(joiner);
  joiner.setCtrl({ applyFunc: (...message: unknown[]) => void deaths.push(message) });
  joiner.createSpineData(1, 1);
  joiner.setSpine(figure as never);
  joiner.createHpBar();
  joiner.start();
  return figure;
}

const hit = (actor: JoinerInfo, target: JoinerInfo, atk: number, def = 0, buff = 'none') =>
  new ActRst(actor, target, null, { atk, def, buff });

/** Lets the 200 ms pass after which results are applied, and what follows the start of an animation. */
async function tick(): Promise<void> {
  // The clock alone doesn't run what is chained to a promise, such as the callback of a
  // character's attack.
  machine.advance(200);
  await Promise.resolve();
  await Promise.resolve();
}

test('results are applied newest first; the one that kills is reported once, and the corpse goes after 500 ms', async () => {
  const [hero, enemy] = [create({ leader: 1, hp: 500 }), create({ hp: 1000 }, CharType.MONSTER)];
  const figure = enterBattle(enemy);
  enemy.pos = BattlePos.RIGHT;
  const [older, newer] = [hit(hero, enemy, 600), hit(hero, enemy, 600)];
  // Taken from the end: newer leaves 1000 - 600 = 400, then older brings it to 0 and is the one
  // reported. dead empties the queue, so the 50 points of healing at the front are never applied.
  enemy.acts.push(hit(enemy, enemy, 0, 50), older, newer);

  await tick();
  expect(enemy).toMatchObject({ hp: 0, status: 'dead', acts: [] });
  expect(deaths).toEqual([[GameConst.BATTLE_RIGHT_DEATH, older]]);

  // The 500 ms count from the death, so after these 400 ms the figure still stands; the next tick
  // makes it 600.
  await tick();
  await tick();
  expect(figure.isOnStage).toBe(true);
  await tick();
  expect(figure.isOnStage).toBe(false);
  expect(deaths).toHaveLength(1);
});

test('a heal goes to whom its effect names, up to the maximum, and never from the dead', async () => {
  const [hero, enemy] = [create({ leader: 1, hp: 1000 }), create({ hp: 1000 }, CharType.MONSTER)];
  for (const joiner of [hero, enemy]) enterBattle(joiner);
  hero.hp = 980;
  // Both queue the same result and each takes its own side of it: the hero's 980 + 50 is cut to
  // 1000, the enemy falls from 1000 to 900.
  const cure = hit(hero, enemy, 100, 50, 'cure');
  hero.acts.push(cure);
  enemy.acts.push(cure);
  await tick();
  expect([hero.hp, enemy.hp]).toEqual([1000, 900]);

  hero.status = 'dead';
  enemy.acts.push(hit(hero, enemy, 0, 50));
  await tick();
  expect(enemy.hp).toBe(900);
});

test('a partner without an HP bar takes neither damage nor healing', async () => {
  const partner = create({ hp: 100 });
  enterBattle(partner);
  // This clears hasHpBar too, so hitted empties the queue before a blow of 500 can meet a life of
  // 100.
  partner.setHpBar(null);
  partner.acts.push(hit(partner, partner, 500));
  await tick();
  expect(partner).toMatchObject({ hp: 100, acts: [] });
});

test('whoever fights again right after a death keeps its new figure', async () => {
  const hero = create({ leader: 1, hp: 100 });
  const former = enterBattle(hero);
  hero.dead(hit(hero, hero, 100));
  await tick();
  // Only 200 of the 500 ms are over. createSpineData reclaims the former figure now and cancels
  // the timer, which would otherwise take the new one.
  const next = enterBattle(hero);
  machine.advance(1000);
  expect([former.isOnStage, next.isOnStage]).toEqual([false, true]);
  expect(JoinerInfo._pendingReclaimJoiners).toEqual([]);
});

test('a character goes from its attack to rest and calls back at once, a monster at the end', async () => {
  const calls: unknown[] = [];
  const call = (arg: unknown) => calls.push(arg);
  const char = create({});
  // With both spellings there, the first one asked for wins. No rest animation is listed, so the
  // last name, 'idle', is used.
  const animations = { Attack: { duration: 1 }, attack: { duration: 1 } };
  const figure = enterBattle(char, new Figure(animations));
  char.defaultAttack(call, null, 'char');
  await tick();
  expect(figure.played).toEqual([['Attack', 'idle', 1, 0.1, 0]]);
  expect(calls).toEqual(['char']);

  const monster = create({}, CharType.MONSTER);
  const body = enterBattle(monster, new Figure(animations));
  monster.defaultAttack(call, null, 'monster');
  await tick();
  expect(calls).toEqual(['char']);
  // The third argument of playAction is the callback. A Figure never ends an animation, so the
  // test does it by hand.
  (body.played[0][2] as () => void)();
  expect(calls).toEqual(['char', 'monster']);
});

test('a monster without a figure strikes once all the same', async () => {
  const monster = create({}, CharType.MONSTER);
  enterBattle(monster);
  monster.setSpine(new SpineSprite('monster', 'nobody'));
  const call = vi.fn();
  monster.defaultAttack(call);
  await new Promise((done) => setTimeout(done));
  machine.advance(0);
  expect(call).toHaveBeenCalledOnce();
});

test('a run calls back after six steps, or after 2 s when its length is unknown', () => {
  const calls: string[] = [];
  const [one, other] = [create({}), create({})];
  enterBattle(one, new Figure({ run: { duration: 0.5 } }));
  enterBattle(other);
  // 0.5 s times 6 loops makes 3000 ms, so the run that starts first calls back last.
  one.run((who: string) => calls.push(who), null, 'known');
  other.run((who: string) => calls.push(who), null, 'unknown');
  machine.advance(2000);
  expect(calls).toEqual(['unknown']);
  machine.advance(1000);
  expect(calls).toEqual(['unknown', 'known']);
});

// Worked out, the power is 1000 / 5 + 8 * 110 = 1080. createData keeps a total of 0, while the
// card turns it into null and gets the computed one.
test.each([
  ['a full record', { total: 0 }, 0, 1080],
  ['a card', { total: 77 }, 77, 77],
  ['no total', {}, 1080, 1080],
])('power of %s: %o', (_what, { total }: { total?: number }, full, card) => {
  const record = { hp: 1000, atk: 110, total };
  expect(create(record).total).toBe(full);
  expect(JoinerInfo.create4AssaultCharInfo(CharType.CHAR, record).total).toBe(card);
});

const weapon = (fields: object) => ({ itemId: '10010101', ...fields });

test('a new piece takes the place of the old one, in the midst of a battle too', () => {
  const player = new UserInfo();
  UserinfoUtils.refreshLeader(player, {
    id: 1,
    hp: 1000,
    atk: 50,
    equipment: { weapon: weapon({ hp: 400, atk: 10 }) },
  });
  const hero = player.leader!;
  expect(hero).toMatchObject({ maxHp: 1400, hp: 1400, atk: 60 });

  enterBattle(hero);
  hero.hp = 100;
  hero.resetEquipment(player, weapon({ hp: 50, atk: 30, agility: 9, fortune: 9, wisdom: 9 }));
  // 400 goes and 50 comes: the maximum falls by 350 to 1050, and 100 - 350 stops at 1 instead of
  // killing. Attack is 60 - 10 + 30 = 80.
  expect(hero).toMatchObject({ maxHp: 1050, hp: 1, atk: 80, agility: 0, fortune: 0, wisdom: 0 });
  expect(hero.hpBar).toMatchObject({ max: 1050, value: 1 });
  expect(hero.equipments.weapon).toMatchObject({ atk: 30 });
  expect(player.total).toBe(1050 / 5 + 8 * 80);

  hero.setHpBar(null);
  // This piece goes into another slot, so the weapon's 50 stays: 1050 + 10 and 1 + 10.
  hero.resetEquipment(player, { itemId: '10020101', hp: 10 });
  expect(hero).toMatchObject({ maxHp: 1060, hp: 11 });
});

test("affixes of worn pieces count beside the amulet's, and go with the piece", () => {
  const player = new UserInfo();
  player.amulet = AccessoryInfo.createAccessory('amulet', { itemId: '1', buff1: 'crit', buff1Val: 20 });
  const crit = { buff1: 'crit', buff1Val: 20 };
  UserinfoUtils.refreshLeader(player, { id: 1, hp: 1000, equipment: { weapon: weapon(crit) } });
  expect(player.actBuffs).toEqual({ crit: 40 });
  player.leader!.resetEquipment(player, weapon({}));
  expect(player.actBuffs).toEqual({ crit: 20 });
  player.leader!.resetEquipment(player, weapon(crit));
  // The former weapon's 20 leaves the sum before the 5 joins it: 40 - 20 + 5 = 25.
  player.leader!.resetEquipment(player, weapon({ buff1: 'crit', buff1Val: 5 }));
  expect(player.actBuffs).toEqual({ crit: 25 });
});
