import type { Answer } from '#net/Answer';

/** When each answer's question was asked. */
const turns = new WeakMap<Answer, number>();
let lastTurn = 0;

export function nextTurn(): number {
  return ++lastTurn;
}

export function markTurn(answer: Answer, turn: number | undefined): void {
  if (turn) turns.set(answer, turn);
}

/** What comes without a question is as new as the last one. */
export const turnOf = (answer: Answer): number => turns.get(answer) ?? lastTurn;

/** Keeps old figures from overwriting new ones: of all answers about a thing, what was asked last counts. */
export class Freshness {
  private readonly taken = new Map<string, number>();

  /** Whether nothing newer is known of the thing. What comes without a question is as new as it gets. */
  takes(thing: string, answer: Answer): boolean {
    if (this.isOld(thing, answer)) return false;
    this.taken.set(thing, turnOf(answer));
    return true;
  }

  /** Whatever has been asked until now is old. */
  outdate(thing: string): void {
    this.taken.set(thing, nextTurn());
  }

  isOld(thing: string, answer: Answer): boolean {
    return turnOf(answer) < this.latest(thing);
  }

  /** The turn of the newest answer. */
  latest(thing: string): number {
    return this.taken.get(thing) ?? 0;
  }
}
