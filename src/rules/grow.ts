import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { EasyTip } from '#framework/EasyTip';
import { LangResService } from '#framework/LangResService';
import { sendApplyFunc } from '#framework/sceneRouter';
import { tell } from '#framework/tell';
import type { UserInfo } from '#model/UserInfo';
import type { AnswerCallback } from '#net/Answer';

const TIMEOUT_MS = 12_000;

/**
 * Asks the server for what changes the player's combat power. `take` brings a good answer into the profile; then the
 * running scene shows the new power and by how much it has changed. A failure is told, and goes to `fail`, which gives
 * the window its buttons back.
 */
export function grow(userInfo: UserInfo, route: string, body: object, take: AnswerCallback, fail?: AnswerCallback) {
  App.pomelo!.requestBounded(route, body, TIMEOUT_MS, (answer) => {
    if (answer.error) {
      // Whoever restores a lost connection tells the player of it.
      if (!answer.connection) new EasyTip(LangResService.getGameMsg(answer.code)).show();
      fail?.(answer);
      return;
    }
    const former = userInfo.total;
    take(answer);
    showPowerChange(former);
  });
}

/** After a change of the profile: the running scene's total, and the difference to the former one. */
export function showPowerChange(former: number): void {
  sendApplyFunc(GameConst.COMMON_REFRESH_TOTAL);
  tell('Dispatch', GameConst.DISPATCH_SHOW_TOTAL_CHG, former);
}
