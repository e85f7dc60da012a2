import { GameConst } from '#consts/GameConst';
import type { BaseController } from '#framework/BaseController';
import type { Change } from '#framework/Questions';
import { sendApplyFunc } from '#framework/sceneRouter';
import { tell } from '#framework/tell';
import type { UserInfo } from '#model/UserInfo';

type Owner = Pick<BaseController, 'ask'> & { userInfo: UserInfo };

/**
 * Asks the server for what changes the player's combat power. Once `book` has brought the answer into the profile, the
 * running scene shows the new power, and the player sees by how much it has changed.
 */
export function grow(owner: Owner, route: string, body: object, { book, ...reply }: Change): void {
  owner.ask(route, body, {
    ...reply,
    book: (answer) => {
      const former = owner.userInfo.total;
      book?.(answer);
      showPowerChange(owner.userInfo, former);
    },
  });
}

/** After a change of the profile: the running scene's total, and the difference to the former one. */
export function showPowerChange({ total }: UserInfo, former: number): void {
  sendApplyFunc(GameConst.COMMON_REFRESH_TOTAL);
  if (total !== former) tell('Dispatch', GameConst.DISPATCH_SHOW_TOTAL_CHG, former);
}
