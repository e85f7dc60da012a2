import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { SharedCells } from '#battle/SharedCells';
import { BattlePos } from '#consts/BattlePos';
import { CharType } from '#consts/CharType';
import { stage } from '#engine/Stage';
import type { JoinerInfo } from '#model/JoinerInfo';
import { PosUtils } from '#rules/PosUtils';

/** Where those stand who share a cell: side by side, so that each HP bar can be read. */
const PLACES: PointData[] = [
  { x: 0, y: 0 },
  { x: -36, y: 16 },
  { x: 36, y: 16 },
  { x: -72, y: 0 },
  { x: -108, y: 16 },
  { x: -18, y: -22 },
  { x: 18, y: -22 },
  { x: -54, y: -22 },
];

/** So much further back stand a rival's partners, and every other row of monsters: nobody hides who is behind him. */
const STAGGER = 54;

/** An enemy counts as there once he stands so far inside the screen: all posts are. */
export const IN_SIGHT = 60;

/** The points at which combatants have to stand. */
export class Posts {
  private readonly cells = new SharedCells();

  constructor(private readonly battle: BaseCombatView) {}

  pointOf(joiner: JoinerInfo): PointData {
    const { x, y } = PosUtils.getPos(this.battle._battleSprite, joiner.xPos, joiner.yPos);
    const offset = PLACES[this.cells.placeOf(joiner) % PLACES.length];
    const column = x + offset.x + (standsBack(joiner) ? STAGGER : 0);
    return { x: Math.min(column, stage.width - IN_SIGHT - 1), y: y + offset.y };
  }

  leave(joiner: JoinerInfo): void {
    this.cells.leave(joiner);
  }

  clear(): void {
    this.cells.clear();
  }
}

function standsBack({ pos, charType, leader, yPos }: JoinerInfo): boolean {
  return pos === BattlePos.RIGHT && (charType === CharType.CHAR ? leader !== 1 : yPos % 2 !== 0);
}
