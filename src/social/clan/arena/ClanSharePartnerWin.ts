/*
 * Lets the player gather partners from several tabs and share them in one request. The choice
 * lives in chosen, apart from the list, because each tab replaces data with other partners. Every
 * redraw marks the cards and fills the slots from it, and only an opening empties it.
 */
import { GameConst } from '#consts/GameConst';
import { showPartnerCard } from '#display/partnerCell';
import { readList, readText } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';
import type { ShareCandidate, ShareData } from '#social/clan/arena/listings';
import { PartnerCardsWin } from '#social/clan/arena/PartnerCardsWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const slots = ['cmpPartner1', 'cmpPartner2', 'cmpPartner3', 'cmpPartner4'] as const;

/** The player's partners, of whom he shares some. He may choose among all jobs before he does. */
export class ClanSharePartnerWin extends PartnerCardsWin<ShareData> {
  declare protected _view: ComponentMap['winClanSharePartner'];
  /** By id, in the order in which they were chosen. */
  private readonly chosen = new Map<string, ShareCandidate>();

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winClanSharePartner');
    this.prepare(({ type }) => this.applyFunc(GameConst.CLAN_SHOW_SHARE_PARTNER, type, true));
    // All the candidates are the player's own, so that tab would make no difference.
    this._view.get('cmpType').get('btnMine').visible = false;
    this._view.get('btnShare').onTap = () => this.share();
  }

  override open(key: number, data: ShareData): void {
    // Must come before super.open, which draws at once and would show the previous choice.
    this.chosen.clear();
    super.open(key, data);
  }

  protected override draw(): void {
    const isChosen = ({ id }: ShareCandidate) => this.chosen.has(readText(id));
    this.showCards(readList(this.data.items), (partner) => this.choose(partner), isChosen);
    this.showChosen();
    this._view.get('btnShare').enabled = !this.isBusy;
  }

  private choose(partner: ShareCandidate): void {
    const id = readText(partner.id);
    // A second tap takes the partner out again, and delete tells whether he was in. This comes
    // before the limit, so with remaining at 2 and two chosen, a third is refused but either of
    // the two can still be given up.
    if (!this.chosen.delete(id)) {
      if (this.chosen.size >= toNumber(this.data.remaining)) {
        this.showTip('一次性最多共享4名同伴。');
        return;
      }
      this.chosen.set(id, partner);
    }
    // Only the marks on the cards have changed, so the rows are refreshed without building the
    // list again.
    this._view.get('listItems').refresh();
    this.showChosen();
  }

  private showChosen(): void {
    const chosen = [...this.chosen.values()];
    // Goes over all the slots and not just the chosen, so that one left empty by a removal is
    // cleared too.
    for (const [index, name] of slots.entries()) {
      const slot = this._view.get(name);
      showPartnerCard(slot, chosen[index]);
      slot.get('imgSel').visible = false;
      if (!chosen[index]) slot.get('txtName').text = '----';
    }
  }

  private share(): void {
    if (this.chosen.size) this.applyFunc(GameConst.CLAN_SHARE_MARTIAL_PARTNERS, [...this.chosen.keys()]);
    else this.showTip('至少需要选择一名同伴进行共享。');
  }
}
