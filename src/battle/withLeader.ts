import type { CharRecord } from '#model/CharRecord';
import { readList } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';

export const leads = ({ leader }: CharRecord): boolean => toNumber(leader) === 1;

/** The enemies as a fight needs them: when nobody is marked as their leader, the first one leads. */
export function withLeader(given: CharRecord[] | null | undefined): CharRecord[] {
  const records = readList(given);
  return records.length && !records.some(leads) ? [{ ...records[0], leader: 1 }, ...records.slice(1)] : records;
}
