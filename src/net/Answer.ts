/** What a request's callback gets: the server's answer, or the client's record of what went wrong. */
export interface Answer {
  code?: number;
  error?: unknown;
  // biome-ignore lint/suspicious/noExplicitAny: each route answers with fields of its own.
  [field: string]: any;
}

export type AnswerCallback = (answer: Answer) => void;

/** Code of the message that says why an answer has brought nothing: that of success mustn't. */
export function failureCode({ code }: Answer): number {
  return Number(code) === 200 ? 503 : code || 500;
}

/** For routes that may refuse by their code alone. */
export function hasFailed({ error, code }: Answer): boolean {
  return !!error || (code !== undefined && Number(code) !== 200);
}

/** Whether the server hasn't answered, so that another try may do. */
export function isLost({ timeout, connection, key }: Answer): boolean {
  return timeout || connection || key === 'REQUEST_CAPACITY';
}
