import type { Container } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { BattlePos } from '#consts/BattlePos';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { DESIGN_WIDTH, stage } from '#engine/Stage';
import { after } from '#engine/timers';
import { CrusadeController } from '#fights/crusade/CrusadeController';
import { CrusadeScene } from '#fights/crusade/CrusadeScene';
import type { CrusadeView } from '#fights/crusade/CrusadeView';
import { App } from '#framework/App';
import { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import { SpineObject } from '#model/SpineObject';
import { SpineSprite } from '#model/SpineSprite';
import type { AnswerCallback } from '#net/Answer';
import { createWave, useFigures } from '#test/battles';
import { playFrames } from '#test/frames';
import { ModeTrial } from '#test/modes';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIDigits } from '#ui/UIDigits';

const trial = await ModeTrial.create('Crusade', CrusadeController, CrusadeScene);
const { view } = App.ControllerManager.getController<CrusadeController>(ControllerConst.Crusade)!;
const bosses = (fields: CharRecord) =>
  [...Array(5).keys()].flatMap(() => createWave(1, { leader: 1, hp: 1, def: 0, atk: 1, ...fields }));
const methods = () => trial.asked.map(([method]) => method);
const settlements = () => methods().filter((method) => method !== 'lastMsg');

const next = { itemId: '100007' };
test.each([
  ['the next level follows by itself', [next], [GameConst.DISPATCH_TO_CRUSADE, [next]]],
  ['with nobody left to fight it goes home', [], [GameConst.DISPATCH_TO_HOME]],
])('five bosses are beaten one by one; the last one brings the rewards, and %s', async (_, boss, way) => {
  const bonus = [{ itemId: '701001', val: 50 }];
  trial.answers = [{}, {}, {}, {}, {}, {}, { bonus }, { boss }];
  await trial.fight([bosses({})], 7);
  expect(settlements()).toEqual([...Array(5).fill('bossPass'), 'crusadePass']);
  const window = trial.shown('cmpCrusadeSWin')!;
  expect([trial.userInfo.gold, window.get('listItem').count]).toEqual([150, 1]);
  expect(window.get('btnCrusade').title).toMatch(/^继续讨伐\(\d\)$/);
  const last = window.get('cmpBoard').get('cmpItem5');
  expect([last.get('loadIcon').src, last.get('imgStroke').visible]).toEqual(['100001', true]);
  playFrames(trial.machine, 5000);
  expect(trial.toHub.mock.calls).toEqual([way]);
});

test('the next boss is announced by name with a full clock, and the team runs until he comes', async () => {
  const list = bosses({ hp: 300_000 });
  list[1].itemId = '100007';
  const held: AnswerCallback[] = [];
  trial.keep = (answer) => held.push(answer);
  await trial.fight([list], 2, 0);
  for (const answer of held) answer({});
  expect(settlements()).toEqual(['bossPass']);
  const start = trial.machine.time;
  const panel = stage.getChildByLabel('panelCrusade', true) as ComponentMap['panelCrusade'];
  const next = panel.get('cmpNext');
  // While the dead one falls, nobody looks at anything else.
  expect(next.visible).toBe(false);
  trial.machine.advance(1100);
  expect(panel.get('labInBattle').text).toBe('讨伐中[120]');
  expect([next.visible, next.get('txtName').text, next.get('cmpHead').get('loadIcon').src]).toEqual([
    true,
    '泥塘蟾',
    '100007',
  ]);

  const [stop, come] = [vi.spyOn(view, 'leftStopMove'), vi.spyOn(view, 'restart').mockClear()];
  while (!come.mock.calls.length) {
    expect(stop).not.toHaveBeenCalled();
    trial.machine.advance(100);
  }
  expect(trial.machine.time - start).toBe(4200);
  await trial.pass(6000);
  expect([stop.mock.calls.length, next.visible]).toEqual([1, false]);
});

test.each([0, 1000, 2800])(
  'a boss whose figure loads for %i ms steps out of his shadow, if there is one, and leaves it',
  async (ms) => {
    useFigures();
    const { create } = SpineObject;
    const loading = vi.spyOn(SpineObject, 'create').mockImplementation(async (type, id) => {
      if (id === '100007') await new Promise<void>((done) => after(ms, done));
      return create(type, id);
    });
    const list = bosses({ hp: 300 });
    list[1].itemId = '100007';
    trial.enter([list]);
    const isShadow = (one: Container) => one instanceof SpineSprite && !!one.filters?.length;
    const hasShadow = () => [view.gameObjcetLayer, view._battleSprite].some(({ children }) => children.some(isShadow));
    let wasSeen = false;
    const boss = () => view.ranks.of(BattlePos.RIGHT).find(({ itemId }) => itemId === '100007');
    while (!boss()?.spine?.ske) {
      await trial.pass(100);
      // The first one has his own.
      wasSeen ||= hasShadow() && !view.ranks.count(BattlePos.RIGHT);
    }
    loading.mockRestore();
    await trial.pass(200);
    expect([wasSeen, boss()!.spine!.x < DESIGN_WIDTH]).toEqual([ms < 2000, ms < 2000]);
    await trial.pass(1000);
    expect(hasShadow()).toBe(false);
  },
);

test('a boss who dies before he has stepped out of his shadow takes it with him', async () => {
  useFigures();
  trial.enter([bosses({ hp: 9e9 })]);
  const shadows = () => view.gameObjcetLayer.children.filter((one) => one instanceof SpineSprite);
  while (!view.getRightLeader()?.spine?.ske || !shadows().length) await trial.pass(20);
  const [his] = shadows();
  const boss = view.getRightLeader()!;
  boss.dead(new ActRst(view._leader!, boss, null));
  for (let i = 0; i < 50 && view.getRightLeader() === boss; i++) await trial.pass(100);
  await trial.pass(4000);
  expect(shadows()).not.toContain(his);
});

test('the last boss may come while the page is hidden', async () => {
  useFigures();
  const errors = vi.spyOn(console, 'error').mockReturnValue();
  trial.enter([bosses({ hp: 300 })]);
  for (let i = 0; i < 900 && settlements().length < 4; i++) await trial.pass(100);
  await trial.pass(1500);
  for (let i = 0; i < 10; i++) {
    trial.machine.advance(500);
    await new Promise(setImmediate);
  }
  await trial.pass(100);
  expect([settlements().length > 3, errors.mock.calls]).toEqual([true, []]);
  errors.mockRestore();
});

test('the next boss strikes from afar: whoever is in its way leaps over it, and nobody is harmed or stays in the air', async () => {
  useFigures();
  trial.enter([bosses({ hp: 300 })]);
  for (let i = 0; i < 200 && !view.deaths.fallen.size; i++) await trial.pass(100);
  await trial.pass(1000);
  const team = view.ranks.aliveOf(BattlePos.LEFT);
  const lives = () => team.map(({ hp }) => hp);
  const heightOf = ({ spine }: JoinerInfo) => -spine!.ske!.skel.y;
  const before = lives();
  const rowOf = (joiner: JoinerInfo) => view.steps.seenOf(joiner).y;
  const inItsWay = team.filter((joiner) => rowOf(joiner) >= rowOf(view._leader!));
  const highest = inItsWay.map(() => 0);
  while (!view.ranks.count(BattlePos.RIGHT)) {
    await trial.pass(50);
    for (const [i, joiner] of inItsWay.entries()) highest[i] = Math.max(highest[i], heightOf(joiner));
  }
  expect(highest.length).toBeGreaterThan(1);
  expect(Math.min(...highest)).toBeGreaterThan(40);
  expect(lives()).toEqual(before);
  expect(team.map(heightOf)).toEqual(team.map(() => expect.closeTo(0)));
});

test('nothing of his life is left as soon as one sees the blow that fells a boss', async () => {
  useFigures();
  trial.enter([bosses({ hp: 300 })]);
  const life = () => stage.getChildByLabel('txtLife', true) as UIDigits;
  for (let i = 0; i < 200 && !view.getRightLeader()?.acts.length; i++) await trial.pass(20);
  await trial.pass(60);
  expect([view.getRightLeader()!.hp, life().text]).toEqual([300, '0']);
});

test('a boss who threatens the team goes on when it is told again that he is there', async () => {
  useFigures();
  trial.enter([bosses({ hp: 9e12 })]);
  for (let i = 0; i < 100 && !view.getRightLeader()?.spine?.ske; i++) await trial.pass(100);
  const boss = view.getRightLeader()!;
  boss.spine!.strike('Skill1', 400);
  view.rightPreBattle(boss);
  expect(boss.spine!.isStriking).toBe(true);
});

test('a boss is upon whom he strikes as his blow lands, and then back at his post', async () => {
  useFigures();
  trial.enter([bosses({ hp: 9e12 })]);
  const { touched } = view;
  const blows: number[] = [];
  const touching = vi.spyOn(view, 'touched').mockImplementation((hit) => {
    if (hit.actor.pos === BattlePos.RIGHT) blows.push(hit.actor.spine!.x - view.steps.seenOf(hit.actor).x);
    touched.call(view, hit);
  });
  // His first one may land while the whole team is upon him.
  for (let i = 0; i < 100 && blows.length < 2; i++) await trial.pass(100);
  touching.mockRestore();
  const { spine } = view.getRightLeader()!;
  expect([blows[1] < -20, spine!.isOut]).toEqual([true, true]);
  await trial.pass(600);
  expect([spine!.x, spine!.isOut]).toEqual([view.steps.seenOf(view.getRightLeader()!).x, false]);
});

test.each([
  ['leaves', () => App.SceneManager.clear(), false],
  ['still falls', ({ _leader }: CrusadeView) => _leader!.dead(new ActRst(_leader!, _leader!, null)), true],
])('whoever %s after the last victory isn’t shown its result', async (_, end, isLost) => {
  trial.enter([bosses({}).slice(0, 1)]);
  for (let i = 0; i < 200 && settlements().length < 2; i++) await trial.pass(100);
  expect(settlements()).toEqual(['bossPass', 'crusadePass']);
  end(view);
  await trial.pass(3000);
  expect([!!trial.shown('cmpCrusadeSWin'), !!trial.shown('cmpCrusadeFWin')]).toEqual([false, isLost]);
});

test('a boss comes from the edge of the screen', () => {
  trial.enter([bosses({})]);
  expect(view.steps.pointOf(view.getRightLeader()!).x).toBe(720);
});

test('a defeat ends the run; the same five bosses wait until the player has had enough', async () => {
  const deadly = bosses({ hp: 9e9, atk: 9e6 });
  await trial.fight([deadly], 1);
  for (let i = 0; i < 200 && !trial.shown('cmpCrusadeFWin'); i++) {
    for (let j = 0; j < 10; j++) await Promise.resolve();
    trial.machine.advance(500);
  }
  playFrames(trial.machine, 600);
  expect(settlements()).toEqual([]);
  const window = trial.shown('cmpCrusadeFWin')!;
  tap(window.get('btnRestart'));
  tap(window.get('btnCancel'));
  playFrames(trial.machine, 6000);
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_CRUSADE, deadly], [GameConst.DISPATCH_TO_HOME]]);
});

test('who falls after the boss has lost: nobody marches on behind the result, and no boss comes', async () => {
  await trial.fight([bosses({})], 2, 1000);
  expect(settlements()).toEqual(['bossPass']);
  const leader = view._leader!;
  const idle = vi.spyOn(view.ranks.of(BattlePos.LEFT).find((one) => one !== leader)!, 'idle');
  const next = vi.spyOn(view, 'restart').mockClear();
  leader.dead(new ActRst(leader, leader, null));
  expect(idle).toHaveBeenCalled();
  await trial.pass(8000);
  expect([!!trial.shown('cmpCrusadeFWin'), next.mock.calls, settlements()]).toEqual([true, [], ['bossPass']]);
});

test.each([
  ['before the server has heard of the boss', true],
  ['as the team stands again', false],
])('nothing follows either when he falls %s', async (_, isUnheard) => {
  const held: AnswerCallback[] = [];
  if (isUnheard) trial.keep = (answer) => held.push(answer);
  await trial.fight([bosses({})], 2, 0);
  const arrive = vi.spyOn(view, 'refreshRight').mockClear();
  for (let i = 0; i < 50 && !isUnheard && !arrive.mock.calls.length; i++) await trial.pass(200);
  const march = vi.spyOn(view, 'leftMove').mockClear();
  const next = vi.spyOn(view, 'restart').mockClear();
  const leader = view._leader!;
  leader.dead(new ActRst(leader, leader, null));
  for (const answer of held) answer({});
  await trial.pass(8000);
  expect([arrive.mock.calls.length, !!trial.shown('cmpCrusadeFWin')]).toEqual([isUnheard ? 0 : 1, true]);
  expect([march.mock.calls, next.mock.calls, settlements()]).toEqual([[], [], ['bossPass']]);
});

test('whoever stops while the next bosses are still being asked for goes home', async () => {
  await trial.fight([bosses({}).slice(0, 1)], 3, 1000);
  const held: AnswerCallback[] = [];
  trial.keep = (answer) => held.push(answer);
  const window = trial.shown('cmpCrusadeSWin')!;
  tap(window.get('btnCrusade'));
  tap(window.get('btnCancel'));
  for (const answer of held) answer({ boss: [next] });
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_HOME]]);
});
