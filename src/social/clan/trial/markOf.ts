import { JoinerType } from '#consts/JoinerType';
import type { ActRst } from '#model/ActRst';
import type { Mark } from '#social/clan/trial/marks';

/** Skills that leave another mark than those of their job do. */
const skills: Partial<Record<Mark, number[]>> = {
  fire: [301013, 301017, 302003, 302013, 302017, 302021, 303009, 303016, 304004],
  ice: [302004, 302010, 302018, 304009],
  thunder: [302006, 302015, 302019, 302024, 303017],
  blade: [302007],
  fist: [302009, 303004, 303008, 303013, 303020],
};
const marks = new Map(Object.entries(skills).flatMap(([mark, ids]) => ids.map((id) => [id, mark as Mark])));

/** What the leader's blow leaves on the beast. */
export function markOf({ actor, skill }: ActRst): Mark {
  const isWeapon = actor.type === JoinerType.WARRIOR || actor.type === JoinerType.ARCHER;
  return marks.get(Number(skill?.itemId)) ?? (isWeapon ? 'blade' : 'light');
}
