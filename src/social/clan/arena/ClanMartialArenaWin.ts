/*
 * Lists the shared partners and decides what a tap on one means. The player's own can be taken
 * back, another's can be borrowed, and while a borrowed one is with him another's only brings an
 * explanation. It passes that decision on as an action and sends nothing itself.
 */
import { GameConst } from '#consts/GameConst';
import { readList } from '#model/readRecord';
import { type ArenaData, type Listing, ownedTitle } from '#social/clan/arena/listings';
import { PartnerCardsWin } from '#social/clan/arena/PartnerCardsWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const ONE_AT_A_TIME = '，一个玩家一次只能拥有一名来自外部的同伴，请先归还借用的同伴才能继续借用。';

/** The partners whom members share. */
export class ClanMartialArenaWin extends PartnerCardsWin<ArenaData> {
  declare protected _view: ComponentMap['winClanMartialArena'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winClanMartialArena');
    // btnMine alone sets mine; for the other tabs it becomes false.
    this.prepare(({ type, mine = false }) => this.applyFunc(GameConst.CLAN_REFRESH_MARTIAL_ARENA, type, mine));
    this._view.get('btnShare').onTap = () => this.applyFunc(GameConst.CLAN_SHOW_SHARE_PARTNER);
  }

  protected override draw(): void {
    this.showCards(readList(this.data.items), (listing) => this.choose(listing));
  }

  private choose(listing: Listing): void {
    const { external } = this.data;
    // The field is of unknown type, so nothing but a real true makes the partner his own.
    const isMine = listing.isMine === true;
    if (external && !isMine) {
      const text = `您已经借用了来自${ownedTitle(external)}${ONE_AT_A_TIME}`;
      this.applyFunc(GameConst.CLAN_SHOW_MARTIAL_INFO, null, 'alert', text);
    } else this.applyFunc(GameConst.CLAN_SHOW_MARTIAL_INFO, listing, isMine ? 'recycle' : 'borrow');
  }
}
