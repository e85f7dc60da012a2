import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { BaseProxy } from '#framework/BaseProxy';
import type { Answer } from '#net/Answer';
import { askAccountServer } from '#session/connection/askAccountServer';

/** Asks the account server for the sign-in. When it can't be reached there is no answer to hand on, only the message. */
export class LoginProxy extends BaseProxy {
  private questions = 0;

  /** Has a code sent to the phone. */
  requestCode(tel: string): Promise<Answer | null> {
    return askAccountServer('code', { tel });
  }

  checkCode(tel: string, code: string): void {
    const answer = askAccountServer('check', { tel, code });
    void this.handOn(
      GameConst.LOGIN_CHK_CODE_S2C,
      answer.then((checked) => checked && { tel, ...checked }),
    );
  }

  login(account: string, platToken: string, kind: number): void {
    const form = { account, platToken, prod: App.GlobalData.product, kind };
    void this.handOn(GameConst.LOGIN_S2C, askAccountServer('login', form));
  }

  /** Somebody else signs in: an answer that is still to come isn't his. */
  forget(): void {
    this.questions++;
  }

  private async handOn(message: number, coming: Promise<Answer | null>): Promise<void> {
    const question = ++this.questions;
    const answer = await coming;
    if (question === this.questions) this.applyFunc(message, answer);
  }
}
