/*
 * Puts together the texts of a tribulation from the realmBreak section of the game's language
 * table. Raw values from server answers are first brought into a form for which a text exists,
 * with a general text where there is none, and then every text goes through `format`.
 */
import { EntityType } from '#consts/EntityType';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { readText } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { toNumber } from '#rules/toNumber';

const COUNTS = [6, 7, 8, 9];
const MOST_BOLTS = 9;

/** The words of a tribulation. */
export class RealmBreakMessageFormatter {
  static pillConfirm({ pillId, maxThunderRates }: Answer): string {
    // The methods are taken off the class and called bare, which is why they all name the class
    // and none relies on `this`.
    const { pillName, probability, format } = RealmBreakMessageFormatter;
    return format('confirm', { pillName: pillName(pillId), probability: probability(maxThunderRates) });
  }

  static pillName(pillId: unknown): string {
    const id = readText(pillId);
    // An empty id, an id that the table lacks and an entry without a name all end in the default
    // name.
    const entry = id ? LangResService.getGameObjs<{ name?: string }>(EntityType.PILL)?.[id] : null;
    return entry?.name || RealmBreakMessageFormatter.format('defaultPillName');
  }

  /** The chances of so many bolts, as far as the pill names them. */
  static probability(rates: Record<string, unknown> | null | undefined): string {
    const { format, thunderTitle } = RealmBreakMessageFormatter;
    // Only the key is looked for, so a rate of 0 is still listed. { 9: 40 } gives one entry, null
    // gives none.
    const entries = COUNTS.filter((count) => rates && count in rates).map((count) =>
      format('probabilityEntry', { rate: toNumber(rates![count]), thunderTitle: thunderTitle(count) }),
    );
    return entries.length ? entries.join(format('probabilitySeparator')) : format('probabilityFallback');
  }

  static thunderTitle(count: number): string {
    const { format } = RealmBreakMessageFormatter;
    return COUNTS.includes(count) ? format(`thunderTitle${count}`) : format('thunderTitleGeneric', { count });
  }

  /** Named after the bolts that the leader has outlived. */
  static resultTitle(passCount: unknown): string {
    // The language table needs ten keys, resultTitle0 to resultTitle9: a count of 12.7 becomes 9,
    // and -1 becomes 0.
    return RealmBreakMessageFormatter.format(`resultTitle${boltsOf(passCount)}`);
  }

  static format(key: string, values: object = {}): string {
    return App.StringUtils.replaceParam(LangResService.getGameUI('realmBreak', key), values);
  }
}

/** A whole number from none to nine. */
export const boltsOf = (count: unknown): number => Math.min(MOST_BOLTS, Math.max(0, Math.floor(toNumber(count))));
