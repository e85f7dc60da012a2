/*
 * Shows one listed partner with his values, his owner and his station, and offers a single button.
 * The action given at opening decides whether that button borrows or takes back. The tap only
 * applies a command with the listing; the question and the request are left to the receiver.
 */
import { PartnerWin } from '#common/PartnerWin';
import { CharType } from '#consts/CharType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { nameOf } from '#display/texts';
import { JoinerInfo } from '#model/JoinerInfo';
import { readText } from '#model/readRecord';
import { UserInfo } from '#model/UserInfo';
import { toNumber } from '#rules/toNumber';
import { type Listing, ownedTitle, titleOf } from '#social/clan/arena/listings';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/**
 * These names are fields of the listing and of JoinerInfo alike, which lets joinerOf copy them in
 * a loop.
 */
const bonuses = ['addHp', 'addAtk', 'addDef', 'addAgility', 'addFortune', 'addWisdom'] as const;

/** A shared partner in full. He can be borrowed, or taken back by his owner. */
export class ClanCharInfoWin extends PartnerWin {
  declare protected _view: ComponentMap['cmpClanCharInfo'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpClanCharInfo');
    this._view.get('txtTitle').text = this.getGameUI('char', 'txtTitle');
    this.prepare();
  }

  override open(key: number, _userInfo: UserInfo, listing: Listing, action: string): void {
    super.open(key);
    const partner = joinerOf(listing);
    const station = partner.city ? nameOf(EntityType.CITY, partner.city) : this.getGameUI('common', 'none');
    this.begin(partner);
    this.showPartner(partner, `来自${ownedTitle(listing)}`, station);
    const button = this._view.get('btnExcute');
    button.title = action === 'recycle' ? '回收' : '借用';
    // Set anew at each opening, since the handler holds the listing and the action of this one.
    button.onTap = () => this.execute(listing, action);
    this.showWin(true);
  }

  private execute(listing: Listing, action: string): void {
    if (action === 'recycle') {
      this.applyFunc(GameConst.CLAN_RECYCLE_MARTIAL_PARTNER, listing, `确认回收共享的${titleOf(listing)}吗？`);
    } else this.applyFunc(GameConst.CLAN_BORROW_MARTIAL_PARTNER, listing);
    // The window goes as soon as the command is applied, whatever the player then answers to the
    // question.
    this.hide();
  }
}

/** What he wears stays with his owner: the server says what it adds. */
function joinerOf(listing: Listing): JoinerInfo {
  // Built on a blank UserInfo, as he isn't the player's own. The null for equipment must follow
  // the spread, or the listing's would win.
  const joiner = JoinerInfo.createData(
    new UserInfo(),
    CharType.CHAR,
    { ...listing, equipment: null },
    null,
    readText(listing.id),
  );
  // The bonuses have to be in place before the next line, which reads addHp: with an addHp of 5,
  // maxHp rises by 5.
  for (const bonus of bonuses) joiner[bonus] = toNumber(listing[bonus]);
  joiner.maxHp += joiner.addHp;
  return joiner;
}
