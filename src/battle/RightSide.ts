/*
 * Turns the records of enemies into combatants of the right side, each with a cell to stand in and
 * a point from which it enters. The three entrances differ in the places they hand to `enterAll`,
 * which enlists the combatants at once and then waits for their figures. So an enemy takes part
 * before it can be seen, and the promise given back tells of the loading alone.
 */
import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { cellsFor } from '#battle/cellsFor';
import { leads } from '#battle/withLeader';
import { BattlePos } from '#consts/BattlePos';
import { CharType } from '#consts/CharType';
import { Log } from '#framework/Log';
import type { CharRecord } from '#model/CharRecord';
import { JoinerInfo } from '#model/JoinerInfo';
import { readList } from '#model/readRecord';
import { UserInfo } from '#model/UserInfo';
import type { Cell } from '#rules/formation';
import { PosUtils } from '#rules/PosUtils';

/** Left of here nobody sees a monster yet. */
const OFF_SCREEN = 480;
const CHARACTER_SCALE = 0.36;

/** The enemies: a wave of monsters, or the team of another player. */
export class RightSide {
  /**
   * Goes up with each entrance, a boss or a team included, and is part of the ids.
   */
  private waves = 0;

  constructor(private readonly battle: BaseCombatView) {}

  /** They wait off the screen. */
  async enterMonsters(given: CharRecord[]): Promise<void> {
    const records = readList(given);
    const cells = cellsFor(this.battle._posCfg.right, records.length);
    await this.enterAll(records, CharType.MONSTER, (i) => {
      const post = cells[i] && this.pointOf(cells[i]);
      // It enters at the height of its own cell, beyond the right edge of the field. Without a
      // cell the result is undefined, and `enterAll` leaves that monster out.
      return post && { cell: cells[i], from: { x: this.battle._battleSprite.width + OFF_SCREEN, y: post.y } };
    });
  }

  /** A boss alone: he waits close by. */
  async enterBoss(boss: CharRecord): Promise<void> {
    const { assault, preAssault } = this.battle._posCfg;
    await this.enterAll([boss], CharType.MONSTER, () => ({
      cell: assault.leader,
      from: this.pointOf(preAssault.leader),
    }));
  }

  /** The first of them who leads stands before the others. */
  async enterTeam(given: CharRecord[]): Promise<void> {
    const records = readList(given);
    const { assault, preAssault } = this.battle._posCfg;
    const leader = records.findIndex(leads);
    // The leader has a cell of his own, so he takes none of the others.
    const count = records.length - (leader < 0 ? 0 : 1);
    const [posts, entries] = [cellsFor(assault, count), cellsFor(preAssault, count)];
    await this.enterAll(records, CharType.CHAR, (i) => {
      // Those behind the leader move up by one. With the leader at index 2 of 4, the records 0, 1
      // and 3 take the places 0, 1 and 2.
      const place = leader >= 0 && i > leader ? i - 1 : i;
      const cell = i === leader ? assault.leader : posts[place];
      const from = i === leader ? preAssault.leader : entries[place];
      return cell && from && { cell, from: this.pointOf(from) };
    });
  }

  /** From the last to the first. Ids of their own would tell nobody apart: two waves may bring the same. */
  private async enterAll(
    records: CharRecord[],
    kind: CharType,
    placeOf: (index: number) => { cell: Cell; from: PointData } | undefined,
  ): Promise<void> {
    const { ranks, _enableEnemyHpBars } = this.battle;
    const wave = ++this.waves;
    const figures: Promise<void>[] = [];
    // Of several with `leader` 1, the first in the list is enlisted last, and it is the last one
    // that `ranks.rightLeader` gives.
    for (let i = records.length - 1; i >= 0; i--) {
      const place = placeOf(i);
      if (!place) {
        Log.warn(`no place for enemy ${i + 1} of ${records.length}`);
        continue;
      }
      const joiner = JoinerInfo.createData(
        new UserInfo(),
        kind,
        { ...records[i], id: null },
        null,
        `right_${i}_${wave}`,
      );
      joiner.xPos = place.cell.x;
      joiner.yPos = place.cell.y;
      const hasHpBar = _enableEnemyHpBars && (kind === CharType.MONSTER || joiner.leader === 1);
      if (ranks.enlist(joiner, BattlePos.RIGHT, place.from, hasHpBar)) figures.push(this.showFigure(joiner));
    }
    await Promise.all(figures);
  }

  private async showFigure(joiner: JoinerInfo): Promise<void> {
    const { ranks, _battleSprite } = this.battle;
    const { charType, scaleX } = joiner;
    const loading =
      charType === CharType.MONSTER
        ? ranks.showFigure(joiner, scaleX * this.battle.getMonsterSize(joiner))
        : ranks.showFigure(joiner, -CHARACTER_SCALE, CHARACTER_SCALE);
    // `ranks.showFigure` runs up to its first await before it returns, so the figure can join the
    // field while it still loads.
    if (joiner.spine) _battleSprite.addChild(joiner.spine);
    await loading;
  }

  private pointOf({ x, y }: Cell): PointData {
    return PosUtils.getPos(this.battle._battleSprite, x, y);
  }
}
