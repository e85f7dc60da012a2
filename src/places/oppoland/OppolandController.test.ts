/*
 * Plays a raid from entering the land to going home, with prepared answers in place of a server.
 * ModeTrial keeps what was asked and what was sent to the hub, and the buttons are tapped as a
 * player would.
 */
import { expect, test } from 'vitest';
import { BuildingType } from '#consts/BuildingType';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { OppolandController } from '#places/oppoland/OppolandController';
import { OppolandScene } from '#places/oppoland/OppolandScene';
import { playFrames } from '#test/frames';
import { ModeTrial } from '#test/modes';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { uiRoot } from '#ui/uiRoot';

const trial = await ModeTrial.create('Oppoland', OppolandController, OppolandScene);
const buildings = [
  { type: BuildingType.BANK, lv: 1 },
  { type: BuildingType.CAMP, lv: 4 },
];
const land = () => (uiRoot.children[0] as ComponentMap['panelArenaHomeland']).get('cmpHomeland');

function enter(): void {
  App.SceneManager.runScene(SceneConsts.Oppoland, trial.userInfo, buildings, 'p7', '墨尘');
  playFrames(trial.machine, 600);
}

test('a building is chosen only after the way to attack; the result leads home', () => {
  enter();
  tap(land().get('btnCamp'));
  // No action is chosen yet, so the tap on the camp must not reach the server.
  expect(trial.asked).toEqual([]);
  const menu = trial.shown('cmpAtkOppoEntry')!;
  expect(menu.stageBox()).toMatchObject({ x: 20, y: stage.height - 110 });
  tap(menu.get('btnDestory'));
  const marks = (['btnBank', 'btnCamp'] as const).map((name) => land().get(name).get('imgAtk').visible);
  // The bank at level 1 cannot sink further and gets no mark, the camp at level 4 does. The
  // academy has no record and stays hidden.
  expect([marks, land().get('btnAcademy').visible]).toEqual([[false, true], false]);
  // The first attack is refused, the second succeeds. The same request must go out twice, which
  // shows that the chosen action outlives a refusal.
  trial.answers = [{ error: true, code: 1 }, { building: { lv: 3 } }];
  tap(land().get('btnCamp'));
  playFrames(trial.machine, 4000);
  tap(land().get('btnCamp'));
  playFrames(trial.machine, 600);
  expect(trial.asked).toEqual(Array(2).fill(['destory', { id: 'p7', type: BuildingType.CAMP }]));
  // The camp sank from 4 to 3.
  expect(land().get('btnCamp').title).toContain('LV.3');
  tap(trial.shown('cmpAlertWin')!.get('btnExcute'));
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_HOMELAND]]);
});
