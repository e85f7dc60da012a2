/*
 * Builds the partners who wait in the veteran's reserve from a fixed table. Each row goes through
 * `createCharacter`, and the result is then made weaker and plainer and given an id of its own.
 */
import type { CharRecord } from '#model/CharRecord';
import { createCharacter, scale } from '#standin/server/game/fighters';

/**
 * The fields in `more` are laid over the finished record and win over it.
 */
type Follower = [itemId: string, lv: number, quality: number, val: number, more?: CharRecord];

/** Somebody lent by another player. */
const GUEST = {
  externalSourceType: 'friend',
  externalOwnerName: '白鹿',
  externalOwnerPlayerId: 'rival-2',
  externalReferenceId: 'loan-1',
  isAssign: 1,
};

/** Partners of the veteran who wait behind his best: more than one page of his list. */
const FOLLOWERS: Follower[] = [
  ['102041', 44, 5, 15],
  ['102053', 42, 5, 2],
  ['102002', 40, 4, 6],
  ['102040', 38, 4, 14],
  ['102024', 36, 4, 0, GUEST],
  ['102058', 30, 3, 5],
  ['102008', 28, 3, 1],
  ['102020', 26, 2, 7],
  ['102044', 24, 2, 3],
  ['102064', 22, 2, 0],
  ['102005', 18, 2, 4],
  ['102021', 15, 1, 1],
  ['102038', 12, 1, 0],
  ['102055', 9, 1, 2],
  ['102016', 5, 1, 0],
];
export function createFollowers(): CharRecord[] {
  return FOLLOWERS.map(([itemId, lv, quality, val, more], index) => {
    const { hp, atk, def, skills, ...char } = createCharacter(itemId, lv, quality);
    // The three values are halved, so that a follower is weaker than a new character of the same
    // level and quality. `Number` is needed because the record may hold them in another form.
    const weaker = scale({ hp: Number(hp), atk: Number(atk), def: Number(def) }, 0.5);
    const plainSkills = skills!.map(({ baseVal, baseIncrease, ...skill }) => skill);
    // Ids follow the order of the rows, from `follower-1` on; a row put in between renumbers those
    // after it. `val` and the weaker values replace what `createCharacter` made.
    return { ...char, ...weaker, id: `follower-${index + 1}`, val, skills: plainSkills, ...more };
  });
}
