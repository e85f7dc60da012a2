import { platform } from '#engine/platform';
import { App } from '#framework/App';
import { parseRecord } from '#framework/parseRecord';
import type { Answer } from '#net/Answer';
import { LoginFlowUtils } from '#session/connection/LoginFlowUtils';

const TIMEOUT_MS = 12_000;

/** Codes of a server in trouble: not found, failed, unknown. */
const TROUBLE = [404, 500, 503];
/** Wrong token, account in disorder, not accepted, expired, account frozen. */
const REFUSALS = [501, 502, 2003, 2014, 4005];

/** What the account server does: it sends a code to a phone, checks the code, or opens the game with a token. */
type Request = 'code' | 'check' | 'login';

interface Form {
  /** Opens the game; the answer may bring a new one for the next time. */
  platToken?: string | null;
  [field: string]: unknown;
}

/** Gives the answer; none when it doesn't come in time, or says nothing about the player. */
export async function askAccountServer(request: Request, form: Form): Promise<Answer | null> {
  const text = LoginFlowUtils.createHttpParamString(form);
  try {
    const answer: Answer = parseRecord(await App.Http.post(`/account/${request}`, text, TIMEOUT_MS));
    if (!Object.keys(answer).length || TROUBLE.includes(Number(answer.code))) return null;
    if (form.platToken && answer.platToken) replaceToken(form.platToken, answer.platToken);
    return answer;
  } catch {
    return null;
  }
}

/** Whoever has asked may have given up: the next one finds the new token all the same, since the old one is used up. */
function replaceToken(former: string, next: string): void {
  const { storage } = platform;
  if (storage.getItem('platToken') === former) storage.setItem('platToken', next);
}

/** Whether the token doesn't open the game any more. Every other failure leaves it for another try. */
export function refusesToken(answer: { code?: unknown } | null): boolean {
  return REFUSALS.includes(Number(answer?.code));
}
