import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';

/** The player reads what has failed. Nothing else leads on from where he is, so he can only try again. */
export function offerAgain(text: string, again: () => void): void {
  const { CommonAlert } = ViewConst;
  App.ViewManager.openWin(CommonAlert, '重试', text, () => {
    App.ViewManager.close(CommonAlert);
    again();
  });
}
