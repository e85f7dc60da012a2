/*
 * Checks two things about an invaded city: that a fight is won by the leader and team handed over
 * with the message, and that the question whether to watch answers itself when nobody taps. The
 * first runs a whole fight through ModeTrial; the second opens InvadeConfirmWin alone and lets
 * time pass.
 */
import { expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { InvadeConfirmWin } from '#fights/invade/InvadeConfirmWin';
import { InvadeController } from '#fights/invade/InvadeController';
import { InvadeScene } from '#fights/invade/InvadeScene';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { ModeTrial, weak } from '#test/modes';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';

const trial = await ModeTrial.create('Invade', InvadeController, InvadeScene);

test('those who were sent defend the city, not the team of the player', async () => {
  // Taken before the player's own team is emptied below, so these two still hold fighters to send.
  const { leader, team } = trial.userInfo;
  const opened = vi.spyOn(App.ViewManager, 'open');
  trial.answers = [{ bonus: [{ itemId: '701001', val: 7 }] }];
  // With no team of his own, partners can stand on the field only if the view uses those who were
  // sent.
  trial.userInfo.team = [];
  await trial.fight(['300005', 'city010', 'city003', leader, team, weak[0], weak]);
  opened.mockRestore();
  expect(trial.asked).toEqual([['invadeDefPass', { from: 'city010', to: 'city003' }]]);
  // The 7 of the bonus in the answer are part of this sum.
  expect(trial.userInfo.gold).toBe(107);
  const view = Reflect.get(App.ControllerManager.getController(ControllerConst.Invade)!, 'view');
  expect(view._parnters.length).toBeGreaterThan(1);
  tap(trial.shown('cmpInvadeSWin')!.get('btnExit'));
  expect(trial.toHub.mock.calls).toEqual([[GameConst.DISPATCH_TO_HOME]]);
});

test('whoever leaves the question alone has the city defended without him', () => {
  // Takes the place of the Common controller, only to catch the message.
  const session = new PlainController();
  const heard = vi.fn();
  session.registerFunc(GameConst.COMMON_INVADE_AUTO, heard);
  App.ControllerManager.register(ControllerConst.Common, session);
  const key = ViewConst.CommonAgeAlert;
  App.ViewManager.register(key, new InvadeConfirmWin(session, LayerManager.UI_Popup));
  App.ViewManager.openWin(key, '300005', 'city010', 'city003');
  // Twenty seconds are well past the ten after which the window cancels by itself, and cancelling
  // means COMMON_INVADE_AUTO.
  trial.machine.advance(20_000);
  expect(heard.mock.calls).toEqual([['300005', 'city010', 'city003']]);
  expect(App.ViewManager.isShow(key)).toBe(false);
});
