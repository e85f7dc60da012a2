/** The time of the server, which a test may move on by its `ahead`. */
export const clock = {
  ahead: 0,
  now: () => Date.now() + clock.ahead,
};

/** Whole seconds until the time; 0 once it is over. */
export function secondsUntil(time: number): number {
  return Math.max(0, Math.ceil((time - clock.now()) / 1000));
}

/** The day as a number, which changes at midnight. */
export function today(): number {
  const now = new Date(clock.now());
  return now.getFullYear() * 10_000 + (now.getMonth() + 1) * 100 + now.getDate();
}
