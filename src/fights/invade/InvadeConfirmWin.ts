import { ConfirmWin } from '#common/ConfirmWin';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { fillMessage, nameOf } from '#display/texts';

const QUESTION = 33017;
const PATIENCE = 10;

/** Whether the player watches how his city is defended. Nothing asks him yet. */
export class InvadeConfirmWin extends ConfirmWin {
  /** It takes the ids of the union, of the city that it comes from, and of the one that it attacks. */
  override open(key: number, ...ids: unknown[]): void {
    const [union, from, to] = ids as string[];
    const send = (message: number) => () => this.applyControllerFunc(ControllerConst.Common, message, union, from, to);
    const watch = send(GameConst.COMMON_INVADE_WATCH);
    const text = fillMessage(QUESTION, {
      union: nameOf(EntityType.UNION, union),
      from: nameOf(EntityType.CITY, from),
      to: nameOf(EntityType.CITY, to),
    });
    const options = {
      __confirmOptions: true,
      cancelBtnTitle: this.getGameUI('invade', 'auto'),
      cancelCallback: send(GameConst.COMMON_INVADE_AUTO),
      autoCancelSeconds: PATIENCE,
    };
    const choose = () => {
      watch();
      this.hide();
    };
    super.open(key, this.getGameUI('invade', 'watch'), text, choose, this, options);
  }
}
