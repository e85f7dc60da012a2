import { BattlePos } from '#consts/BattlePos';
import { CharType } from '#consts/CharType';
import type { JoinerInfo } from '#model/JoinerInfo';

/** A monster that leads the others, or fights alone, and towers over the team. */
export const isLord = ({ pos, leader, charType }: JoinerInfo): boolean =>
  pos === BattlePos.RIGHT && leader === 1 && charType === CharType.MONSTER;
