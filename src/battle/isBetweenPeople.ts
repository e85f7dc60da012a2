import { CharType } from '#consts/CharType';
import type { JoinerInfo } from '#model/JoinerInfo';

/** As between two teams, where no monster has a part in it. */
export const isBetweenPeople = (one: JoinerInfo, other: JoinerInfo): boolean =>
  one.charType === CharType.CHAR && other.charType === CharType.CHAR;
