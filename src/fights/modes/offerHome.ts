import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { after } from '#engine/timers';
import { App } from '#framework/App';
import type { BaseSpriteView } from '#framework/BaseSpriteView';

/** Whoever is still here then has not got away. */
const TRIP_MS = 500;

/** The player reads why it doesn't go on here, and leaves for the map. A trip that fails leaves him this way. */
export function offerHome(view: BaseSpriteView, text: string): void {
  const goHome = () => {
    const askAgain = App.SceneManager.whileHere(() => offerHome(view, text));
    after(TRIP_MS, askAgain);
    view.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME);
  };
  view.showAlertWin(ViewConst.CommonAlert, '返回九州', text, goHome);
}
