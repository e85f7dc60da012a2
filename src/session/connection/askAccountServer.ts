import { App } from '#framework/App';
import { parseRecord } from '#framework/parseRecord';
import type { Answer } from '#net/Answer';
import { LoginFlowUtils } from '#session/login/LoginFlowUtils';

const TIMEOUT_MS = 12_000;

/** What the account server does: it sends a code to a phone, checks the code, or opens the game with a token. */
type Request = 'code' | 'check' | 'login';

/** Gives the answer, an empty one when it is damaged, and none when the server can't be reached in time. */
export async function askAccountServer(request: Request, form: object): Promise<Answer | null> {
  const text = LoginFlowUtils.createHttpParamString(form);
  try {
    return parseRecord(await App.Http.post(`/account/${request}`, text, TIMEOUT_MS));
  } catch {
    return null;
  }
}
