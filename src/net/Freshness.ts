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
const turnOf = (answer: Answer): number => turns.get(answer) ?? lastTurn;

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

/** No question waits longer than it takes to gain so often. */
const MOST_GAINS = 50;

/** Amounts that some answers tell, and others only add to. */
export class Amounts {
  private readonly told = new Freshness();
  /** What has been gained lately of each, by the turn of its question. */
  private readonly gains = new Map<string, { turn: number; amount: number }[]>();

  /** The amount after an answer that tells it: what was gained later comes on top. None when newer news are known. */
  tell(thing: string, answer: Answer, amount: number): number | null {
    if (!(amount >= 0) || !this.told.takes(thing, answer)) return null;
    const later = (this.gains.get(thing) ?? []).filter(({ turn }) => turn > turnOf(answer));
    this.gains.set(thing, later);
    return later.reduce((sum, gain) => sum + gain.amount, amount);
  }

  /** False when a newer amount holds the gain already. */
  gain(thing: string, answer: Answer, amount: number): boolean {
    if (this.told.isOld(thing, answer)) return false;
    const former = this.gains.get(thing) ?? [];
    this.gains.set(thing, [...former.slice(1 - MOST_GAINS), { turn: turnOf(answer), amount }]);
    return true;
  }
}
