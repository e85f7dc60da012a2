/*
 * Lists accessories and puts the one in use on a card above them; with none in use, an empty place
 * with its own picture stands there. An opening and a later answer both run through showAll, which
 * picks the used item, loads the list and sets two tips from flags that count only when they
 * convert to 1.
 */
import { TreasureListWin } from '#common/TreasureListWin';
import { affixName } from '#display/affixLines';
import { setCard2 } from '#display/cards';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { UserInfo } from '#model/UserInfo';
import { affixesOf } from '#rules/affixes';
import { toNumber } from '#rules/toNumber';
import { isUsed } from '#rules/treasures';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** Amulets or horses: the one that the leader has on stands above them all. */
export abstract class GearListWin extends TreasureListWin<AccessoryInfo> {
  declare protected _view: ComponentMap['gearList'];
  private used: AccessoryInfo | undefined;

  protected override prepare(useAll: () => void, riseAll: () => void): void {
    super.prepare(useAll, riseAll);
    const place = this._view.get('cmpNullFighter');
    place.icon = this.words.picture;
    // Reads the field at the moment of the tap, so this one handler serves whichever item is in
    // use later.
    this._view.get('cmpCard').get('cmpAvatar').onTap = () => this.used && this.choose(this.used);
  }

  override open(key: number, _userInfo: UserInfo, items: AccessoryInfo[], hasFight: unknown, hasLvUp: unknown): void {
    super.open(key);
    this.showAll(items, hasFight, hasLvUp);
    this.showWin(true);
  }

  /** As an answer tells it. */
  showAll(items: AccessoryInfo[], hasFight: unknown, hasLvUp: unknown): void {
    // Should several items count as used, the last one wins; with none, undefined brings up the
    // empty place.
    this.showFighter(items.filter(isUsed).at(-1));
    this.loadList(items);
    this.showFightTip(toNumber(hasFight) === 1);
    this.showLvUpTip(toNumber(hasLvUp) === 1);
  }

  showFighter(item: AccessoryInfo | undefined): void {
    this.used = item;
    this._view.get('cmpCard').visible = !!item;
    this._view.get('cmpNullFighter').visible = !item;
    if (!item) return;
    const card = this._view.get('cmpCard');
    setCard2(card, item);
    // The amulet's own window tells what they do.
    card.get('txtBuff').text = affixesOf(item)
      .map(([id, value]) => affixName(id, value, item.quality))
      .join('\n');
  }
}
