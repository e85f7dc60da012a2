import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { Log } from '#framework/Log';
import type { Answer } from '#net/Answer';
import { LoginConnectPolicy } from '#session/connection/LoginConnectPolicy';

/** A text of the login that the server names by its key. */
export interface LoginMessage {
  messageCode?: string;
  messageParams?: object | null;
}

/** Refusals that only another sign-in mends: wrong token, account in disorder, account frozen. */
const SIGN_IN_AGAIN = [501, 502, 4005];

/** The server has forgotten the login, of which the data are a part. */
const LAPSED = ['loginFlowExpired', 'loginFlowNotReady', 'loginSessionNotReady'];

/** Why a login has ended. */
export class LoginFailure extends Error {
  /** The stage behind those of the policy. */
  static readonly LOAD = 'load';

  constructor(
    readonly stage: string,
    /** One of the policy's failures. */
    readonly kind: string,
    /** What the server says of it, or the client in its place. */
    readonly answer: Answer & LoginMessage = {},
  ) {
    super(`login failed at ${stage}: ${kind}`);
  }

  get wantsSignIn(): boolean {
    return SIGN_IN_AGAIN.includes(Number(this.answer.code));
  }

  /** Loading the data once more would fail again. */
  get wantsAuthentication(): boolean {
    return this.stage !== LoginFailure.LOAD || LAPSED.includes(this.answer.messageCode ?? '');
  }

  /** What the player reads. */
  get text(): string {
    const { messageCode, error, code } = this.answer;
    if (messageCode) return loginText(this.answer);
    if (!error) return LangResService.getGameMsg(LoginConnectPolicy.getErrorCode(this.stage, this.kind));
    return code ? refusalText(code) : loginText();
  }

  /** What he reads on the loading screen, where it is the authentication that has been tried again. */
  get loadingText(): string {
    const { messageCode, error, code } = this.answer;
    if (this.stage !== LoginConnectPolicy.STAGE_AUTH_LOGIN || messageCode) return this.text;
    if (error) return loginText({ messageCode: 'loginAuthFailed', messageParams: { code } });
    return this.kind === LoginConnectPolicy.FAILURE_TIMEOUT ? loginText({ messageCode: 'loginAuthEmpty' }) : this.text;
  }
}

/** Why the player may not come in. For how long an account is frozen the server doesn't say, so its clause goes. */
export function refusalText(code: number | string): string {
  return LangResService.getGameMsg(code).replace(/，[^，。]*\{[^，。]*/, '');
}

/** Tells the console why a login has ended. Gives nothing when the game itself has gone wrong. */
export function readFailure(error: unknown): LoginFailure | null {
  if (error instanceof LoginFailure) {
    Log.warn(error.message);
    return error;
  }
  Log.error('login failed', error);
  return null;
}

export function loginText(message: LoginMessage = {}, otherwise = 'loginLoadFailed'): string {
  const text = LangResService.getGameUI('login', message.messageCode || otherwise);
  return App.StringUtils.replaceParam(text, message.messageParams ?? {});
}
