/*
 * Holds what the two windows of partner cards have in common: the tabs, the breathing host picture
 * and the list. A subclass creates its view in initUI and then calls prepare, which needs that
 * view. A tap on a tab only reports its filter; the cards change when new data arrives and the
 * subclass's draw calls showCards.
 */
import { JoinerType } from '#consts/JoinerType';
import { breathe } from '#display/breathe';
import { type PartnerRecord, showPartnerCard } from '#display/partnerCell';
import { stopTweens } from '#engine/tween';
import type { ArenaFilter } from '#social/clan/arena/listings';
import { FacilityWin } from '#social/clan/FacilityWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const tabs: Record<'btnAll' | 'btnWarrior' | 'btnArcher' | 'btnEnchanter' | 'btnWizard' | 'btnMine', ArenaFilter> = {
  btnAll: { type: '' },
  btnWarrior: { type: JoinerType.WARRIOR },
  btnArcher: { type: JoinerType.ARCHER },
  btnEnchanter: { type: JoinerType.ENCHANTER },
  btnWizard: { type: JoinerType.WIZARD },
  btnMine: { type: '', mine: true },
};

/** A window full of partners, with a tab for each job. */
export abstract class PartnerCardsWin<Data extends object> extends FacilityWin<Data> {
  declare protected _view: ComponentMap['partnerCardsWin'];

  protected prepare(onFilter: (filter: ArenaFilter) => void): void {
    const bar = this._view.get('cmpType');
    for (const [name, filter] of Object.entries(tabs)) {
      bar.get(name as keyof typeof tabs).onTap = () => onFilter(filter);
    }
  }

  override open(key: number, data: Data): void {
    // The window is used again, so the tab of the last visit is put back to match the unfiltered
    // list.
    this._view.get('cmpType').pages('ctrlType').selectedPage = 'all';
    super.open(key, data);
    breathe(this._view.get('imgHost'), this);
  }

  override close(...args: unknown[]): void {
    // The breathing was started with this window as its owner, and is stopped by the same key.
    stopTweens(this);
    super.close(...args);
  }

  protected showCards<Partner extends PartnerRecord>(
    partners: Partner[],
    choose: (partner: Partner) => void,
    isChosen: (partner: Partner) => boolean = () => false,
  ): void {
    const list = this._view.get('listItems');
    // Replaced together with the rows, so that an index is looked up in the very list that is
    // drawn.
    list.onItemTap = (index) => choose(partners[index]);
    list.showRows('btnCardS', partners, (card, partner) => {
      showPartnerCard(card, partner);
      card.get('imgSel').visible = isChosen(partner);
    });
    this._view.get('cmpNull').visible = !partners.length;
  }
}
