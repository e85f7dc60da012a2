import { expect, test, vi } from 'vitest';
import type { BattleAction } from '#battle/ActionLoop';
import { BattlePos } from '#consts/BattlePos';
import { GameConst } from '#consts/GameConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { BossView } from '#fights/boss/BossView';
import { LayerManager } from '#framework/LayerManager';
import { ActRst } from '#model/ActRst';
import { createVeteran, createWave, useFigures } from '#test/battles';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';

await useGameScreens();
useGameTables();

test('a boss who dies of poison, of which no blow tells, falls in the light all the same', async () => {
  const [machine, restore] = ManualPlatform.install();
  useFigures();
  const controller = new PlainController();
  const view = new BossView(controller, LayerManager.UI_Main);
  controller.registerFunc(GameConst.BATTLE_RIGHT_DEATH, (hit) => view.death(hit));
  view.initUI();
  view.initData();
  view.open(createVeteran(), 'city003', 10, 4, createWave(1, { leader: 1 }));
  await new Promise(setImmediate);
  playFrames(machine, 3000);
  const [boss] = view.ranks.of(BattlePos.RIGHT);
  boss.dead(new ActRst(view.ranks.aliveLeftLeader!, boss, null));
  playFrames(machine, 100);
  expect([boss.spine, view.spotlight.depth]).toEqual([null, 1]);
  view.close();
  restore();
});

test('with the leader’s first blow the partners fall upon the boss, and take nothing from him', async () => {
  const [machine, restore] = ManualPlatform.install();
  useFigures();
  const view = new BossView(new PlainController(), LayerManager.UI_Main);
  view.initUI();
  view.initData();
  view.open(createVeteran(), 'city003', 10, 4, createWave(1, { leader: 1 }));
  await new Promise(setImmediate);
  playFrames(machine, 3000);
  const [boss] = view.ranks.of(BattlePos.RIGHT);
  const partners = view.ranks.aliveOf(BattlePos.LEFT).filter(({ leader }) => leader !== 1);
  const areOut = () => partners.map((partner) => view.dashes.isOn(partner));
  const struck = vi.spyOn(boss.acts, 'push');
  const strike = () => view.leftAtk(view.ranks.aliveLeftLeader!, { itemId: '301000' } as BattleAction);
  strike();
  expect(areOut()).toEqual(partners.map(() => true));
  playFrames(machine, 1500);
  expect(new Set(struck.mock.calls.map(([{ actor }]) => actor.leader))).toEqual(new Set([1]));
  strike();
  expect(areOut()).toEqual(partners.map(() => false));
  view.close();
  restore();
});
