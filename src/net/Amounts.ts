import type { Answer } from '#net/Answer';
import { Freshness, turnOf } from '#net/Freshness';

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
