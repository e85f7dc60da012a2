/*
 * Decides what follows each answer of the server while a player breaks through a realm. Every
 * waiting state has a route to ask and a table of rows, and a row pairs a test on the answer with
 * the step to take on the Breakthrough. Rows are tried from the top, so their order is part of the
 * rules: a narrow test has to stand above a wider one that would also fit. Each table ends with a
 * row that fits anything, so no answer is left without a next step.
 */
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import type { Breakthrough, Question } from '#growth/realm/Breakthrough';
import { readText } from '#model/readRecord';
import { type Answer, hasFailed } from '#net/Answer';

/** The states in which the player waits for the server. */
export type Asking = 'CHECKING' | 'PREPARING' | 'SETTLING' | 'QUERYING';

type Fits = (answer: Answer, question: Question) => boolean;
export type Turn = [fits: Fits, next: (way: Breakthrough, answer: Answer, question: Question) => void];

export const routes: Record<Asking, string> = {
  CHECKING: 'player.playerHandler.getRealmBreakPillInfo',
  PREPARING: 'player.playerHandler.prepareRealmBreak',
  SETTLING: 'player.playerHandler.settleRealmBreak',
  QUERYING: 'player.playerHandler.getRealmBreakAttempt',
};

/**
 * Silence doesn't tell whether the server has acted. PREPARING therefore checks again after it,
 * where a plain refusal gives up, and this row has to stay above that of refused.
 */
const silent: Fits = ({ timeout }) => !!timeout;
const refused: Fits = (answer) => hasFailed(answer);
const otherwise: Fits = () => true;
const holdsAttempt: Fits = ({ attemptId }) => readText(attemptId) !== '';
/**
 * The code is turned into a number first, so one that comes as text matches too. The row stands
 * above refused, because these two codes lead to a new check and not to the end of the attempt.
 */
const lacksPill: Fits = ({ code }) => pillCodes().includes(Number(code));

/** An answer about another attempt has no status for this one. */
const statusOf = ({ status, attemptId }: Answer, question: Question): string =>
  attemptId === undefined || readText(attemptId) === question.attemptId ? readText(status) : '';
const isSettled: Fits = (answer, question) => !hasFailed(answer) && statusOf(answer, question) === 'SETTLED';
const isOpen: Fits = (answer, question) => !hasFailed(answer) && statusOf(answer, question) === 'PREPARED';
/**
 * Doesn't ask whether the answer failed: a refusal that carries REFUNDED still ends the attempt.
 * SETTLED gets this far only in a failed answer, since isSettled is tried first.
 */
const isOver: Fits = (answer, question) =>
  ['SETTLED', 'REFUNDED', 'REFUND_REJECTED'].includes(statusOf(answer, question));
const isUnknown: Fits = (answer, question) => statusOf(answer, question) === 'NOT_FOUND';

/** Which answer leads where: in each state the first row that fits counts. */
export const turns: Record<Asking, Turn[]> = {
  CHECKING: [
    [silent, (way, _, question) => way.giveUp(question, '渡劫信息查询超时，请稍后重试')],
    [refused, (way, answer, question) => way.giveUp(question, textOf(answer) || 'RealmBreak pill check failed')],
    [
      (answer, question) => answer.hasPreparedAttempt === true && holdsAttempt(answer, question),
      (way, answer, question) => way.resume(answer, question),
    ],
    [otherwise, (way, answer, question) => way.confirm(answer, question)],
  ],
  PREPARING: [
    [silent, (way, _, question) => way.checkAgain(question)],
    [lacksPill, (way, _, question) => way.checkAgain(question)],
    [refused, (way, answer, question) => way.giveUp(question, textOf(answer) || 'RealmBreak prepare failed')],
    [holdsAttempt, (way, answer, question) => way.play(answer, question)],
    [otherwise, (way, _, question) => way.checkAgain(question, 'RealmBreak prepare response invalid')],
  ],
  SETTLING: [
    [isSettled, (way, answer, question) => way.complete(answer, question)],
    [isOver, (way, answer, question) => way.drop(answer, question)],
    [otherwise, (way, _, question) => way.recover(question)],
  ],
  QUERYING: [
    [isSettled, (way, answer, question) => way.complete(answer, question)],
    [isOpen, (way, answer, question) => way.goOn(answer, question)],
    [isOver, (way, answer, question) => way.drop(answer, question)],
    [isUnknown, (way, answer, question) => way.drop(answer, question)],
    [otherwise, (way, _, question) => way.queryAgain(question)],
  ],
};

/**
 * Reads the code table at each call, so that loading this module needs nothing from App yet.
 */
function pillCodes(): number[] {
  const { CodeUtils } = App;
  return [CodeUtils.get('CULTIVATION', 'REALM_BREAK_PILL_NOT_ENOUGH'), CodeUtils.get('BAG', 'FA_ITEM_NOT_ENOUGH')];
}

const textOf = ({ code }: Answer): string => (code ? LangResService.getGameMsg(code) : '');
