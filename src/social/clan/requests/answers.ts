import type { Answer } from '#net/Answer';
import { toNumber } from '#rules/toNumber';

export function isSuccess(answer: Answer | null | undefined): answer is Answer {
  return !!answer && answer.error !== true && toNumber(answer.code) === 200;
}

/** Whether a failed request may have been carried out all the same. */
export function isAmbiguousFailure(answer: Answer | null | undefined): boolean {
  return !answer || answer.timeout === true || toNumber(answer.code) === 500;
}
