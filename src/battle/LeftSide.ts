/*
 * Brings the player's team into the ranks and gives its members their cells. Entering puts a
 * combatant at a waiting point derived from his cell and loads his figure; `render` then adds the
 * figures to the field, and `takePosts` hands out the real cells. The leader has a cell of his
 * own, apart from those shared among the partners.
 */
import type { BaseCombatView } from '#battle/BaseCombatView';
import { cellsFor } from '#battle/cellsFor';
import { BattlePos } from '#consts/BattlePos';
import type { JoinerInfo } from '#model/JoinerInfo';
import { PosUtils } from '#rules/PosUtils';

const SCALE = 0.36;

/** The player's side: his partners around the leader. */
export class LeftSide {
  constructor(private readonly battle: BaseCombatView) {}

  async enterPartners(team: JoinerInfo[]): Promise<void> {
    const { battle } = this;
    const cells = cellsFor(battle._posCfg.left, team.length);
    // A partner without a cell, or one the ranks don't enlist, is left out and gets no figure.
    const entered = team.filter((partner, i) => cells[i] && this.enter(partner, cells[i]));
    // Done before the wait for the figures. A, B, C are put in front as C, B, A.
    battle._parnters.unshift(...[...entered].reverse());
    await Promise.all(entered.map((partner) => battle.ranks.showFigure(partner, SCALE)));
  }

  async enterLeader(): Promise<void> {
    const { battle } = this;
    const { leader } = battle._userInfo;
    if (!leader) return;
    if (!this.enter(leader, battle._posCfg.leader, true)) return;
    battle._leader = leader;
    await battle.ranks.showFigure(leader, SCALE);
  }

  takePosts(): void {
    const { _posCfg, _leader, ranks } = this.battle;
    const partners = ranks.of(BattlePos.LEFT).filter((joiner) => joiner !== _leader);
    const cells = cellsFor(_posCfg.left, partners.length);
    for (const [i, partner] of partners.entries()) takeCell(partner, cells[i]);
    if (_leader) takeCell(_leader, _posCfg.leader);
  }

  render(): void {
    const { _leader, _parnters, _battleSprite } = this.battle;
    // The leader goes in the middle of the list: at index 2 among three partners, and at 2 among
    // four.
    if (_leader) _parnters.splice(Math.ceil(_parnters.length / 2), 0, _leader);
    for (const { spine } of _parnters) if (spine) _battleSprite.addChild(spine);
    this.battle.sortRightSpinesByDepth();
  }

  private enter(joiner: JoinerInfo, cell: { x: number; y: number }, hasHpBar = false): boolean {
    // Only a provisional cell; the real one determines the starting point below.
    takeCell(joiner, { x: 0, y: 4 });
    const { ranks, _battleSprite } = this.battle;
    return ranks.enlist(joiner, BattlePos.LEFT, PosUtils.getLeftPrePos(_battleSprite, cell.x, cell.y), hasHpBar);
  }
}

function takeCell(joiner: JoinerInfo, { x, y }: { x: number; y: number }): void {
  joiner.xPos = x;
  joiner.yPos = y;
}
