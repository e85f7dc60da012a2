/*
 * Shows the arena's ranking in rows of alternating look and the player's own place in a row of its
 * own. open keeps the ranking for the render and tap callbacks and hands the other values straight
 * to the view. The rows and the own place go through showRival, which leaves the face, name and
 * figures to the exported showFace. The versus button passes the player's numbers on to
 * ArenaEntry.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { shortNumber } from '#display/texts';
import { BaseWin } from '#framework/BaseWin';
import type { CharRecord } from '#model/CharRecord';
import { type Id, readText, readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';

/** A player of the arena. */
export interface Rival {
  id?: Id;
  name?: string;
  leader?: CharRecord | null;
  total?: NumberLike;
  medal?: NumberLike;
}

const BADGES = 3;
const LAST_RANK = 99;
const [WHITE, BROWN] = [0xffffff, 0x665852];

/** The arena's ranking, and the player's own place in it. */
export class ArenaWin extends BaseWin {
  declare protected _view: ComponentMap['cmpArenaRank'];
  private ranking: Rival[] = [];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpArenaRank');
    this._view.get('btnClose').onTap = () => this.hide();
    const list = this._view.get('listItem');
    list.itemFor = (index) => (index % 2 ? 'cmpArenaItem2' : 'cmpArenaItem');
    // The index counts from 0 and the rank from 1.
    list.render = (index, row) => showRival(row as ComponentMap['cmpArenaItem'], this.ranking[index], index + 1);
    list.onItemTap = (index) => this.showPlayer(this.ranking[index]);
  }

  override open(
    key: number,
    userInfo: UserInfo,
    ranking: Rival[],
    medal: number,
    total: number,
    rank: number,
    ticket: number,
  ): void {
    super.open(key);
    this.ranking = ranking;
    this._view.get('listItem').count = ranking.length;
    this._view.get('listItem').scrollTo(0);
    // Ids are compared as text. A player who is not in the list gives -1 + 1 = 0, and one at index
    // 4 gives place 5.
    const place = ranking.findIndex(({ id }) => readText(id) === readText(userInfo.id)) + 1;
    const { id, playerName: name, leader } = userInfo;
    const own = { id, name, leader: leader as unknown as CharRecord, total, medal };
    // The place found in the list goes before the server's rank, which is used when the place is
    // 0.
    const shown = place || toNumber(rank);
    showRival(this._view.get('cmpMyRank'), own, shown);
    // Must follow showRival, which writes the plain number. Rank 99 stays as it is, and 100
    // becomes "99+".
    if (shown > LAST_RANK) this._view.get('cmpMyRank').get('txtRank').text = `${LAST_RANK}+`;

    const button = this._view.get('btnVs');
    button.visible = toNumber(ticket) > 0;
    this._view.get('btnVsD').visible = !button.visible;
    button.get('txtVal').text = ticket;
    // Set again at each opening, so the button carries the numbers of this opening.
    button.onTap = () => this.applyFunc(GameConst.HOMELAND_SHOW_OPPO, medal, total, rank, ticket);
    this.showWin(true);
  }

  private showPlayer({ id }: Rival): void {
    this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_SOCIAL_INFO, id);
  }
}

function showRival(row: ComponentMap['arenaSelf'], rival: Rival, rank: number): void {
  // The lower bound keeps rank 0, a player without a place, from getting a badge.
  const isFirst = rank > 0 && rank <= BADGES;
  // Rank 2 takes arenaRankBg02, while rank 57 takes the shared arenaRankBg04.
  row.get('loadRank').src = `arenaRankBg0${isFirst ? rank : BADGES + 1}`;
  row.get('txtRank').text = rank;
  row.get('txtRank').color = isFirst ? WHITE : BROWN;
  row.get('txtLv').text = `${readWhole(rival.leader?.lv, 1)}级`;
  showFace(row, rival);
}

export function showFace(row: UIComponent, { name, leader, total, medal }: Rival): void {
  row.get('cmpAvatar').icon = `avatar${readText(leader?.itemId)}`;
  row.get('txtName').text = readText(name);
  row.get('txtTotal').text = shortNumber(total);
  row.get('txtMedal').text = toNumber(medal);
}
