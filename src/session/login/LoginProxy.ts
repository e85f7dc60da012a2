import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { BaseProxy } from '#framework/BaseProxy';
import type { Answer } from '#net/Answer';
import { askAccountServer } from '#session/connection/askAccountServer';

/** Asks the account server for the sign-in. When it can't be reached there is no answer to hand on, only the message. */
export class LoginProxy extends BaseProxy {
  /** Has a code sent to the phone. */
  requestCode(tel: string): Promise<Answer | null> {
    return askAccountServer('code', { tel });
  }

  async checkCode(tel: string, code: string): Promise<void> {
    const answer = await askAccountServer('check', { tel, code });
    this.applyFunc(GameConst.LOGIN_CHK_CODE_S2C, answer && { tel, ...answer });
  }

  async login(account: string, platToken: string, kind: number): Promise<void> {
    const form = { account, platToken, prod: App.GlobalData.product, kind };
    this.applyFunc(GameConst.LOGIN_S2C, await askAccountServer('login', form));
  }
}
