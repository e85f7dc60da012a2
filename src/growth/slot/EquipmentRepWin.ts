/*
 * Sets a drawn piece beside the worn one and lets the player sell or use it. Two measures are kept
 * apart: one weighs the totals of the two pieces alone and decides whether a choice needs a
 * confirmation, the other is the difference in the player's whole power and decides which button
 * is recommended. Opening computes both anew, and the button handlers rely on that result.
 */
import { CompareVal } from '#consts/CompareVal';
import { ViewConst } from '#consts/ViewConst';
import { cardStats } from '#display/cards';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { DrawnPieceWin } from '#growth/slot/DrawnPieceWin';
import type { DrawnPiece } from '#growth/slot/drawnPiece';
import { fitCards } from '#growth/slot/fitCards';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { UserInfo } from '#model/UserInfo';
import { totalWith } from '#rules/totalWith';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const BETTER_SOLD = 26008;
const WORSE_USED = 26009;
const GAIN = '#7FE08A';
const LOSS = '#F2947A';
/**
 * Keyed by how the worn piece compares but shown on the new card, so the directions look reversed:
 * worn 90 against drawn 170 is SMALL and gives 'up'.
 */
const marks = { [CompareVal.LARGE]: 'down', [CompareVal.SMALL]: 'up', [CompareVal.EQUAL]: 'none' } as const;

/** A drawn piece beside the one that the leader wears in its place. */
export class EquipmentRepWin extends DrawnPieceWin {
  declare protected _view: ComponentMap['cmpEquipmentReplace'];
  /** Of the two pieces by themselves, as the questions speak of them. */
  private compared: CompareVal = CompareVal.EQUAL;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpEquipmentReplace');
    const card = this._view.get('cmpNew');
    card.get('btnSell').onTap = () => this.askToSell();
    card.get('btnUse').onTap = () => this.askToUse();
  }

  override open(key: number, userInfo: UserInfo, worn: AccessoryInfo, piece: DrawnPiece): void {
    super.open(key);
    const [oldCard, newCard] = [this._view.get('cmpOld'), this._view.get('cmpNew')];
    UIUtils.setCard(oldCard, worn);
    UIUtils.setCard(newCard, piece);
    this.compared = compare(worn.total, piece.total);
    // Each side is rounded down before the subtraction, so the change is a difference of whole
    // numbers: from 100.6 to 101.2 counts as 1, not 0.6.
    const change = Math.floor(totalWith(userInfo, piece)) - Math.floor(userInfo.total);
    const isWorse = change < 0;
    newCard.get('btnSell').pages('rank').selectedPage = isWorse ? 'best' : 'danger';
    newCard.get('btnUse').pages('rank').selectedPage = isWorse ? 'other' : 'best';
    newCard.get('cmpTotal').pages('change').selectedPage = marks[this.compared];
    const wornStats = new Map(cardStats(worn));
    for (const [index, [stat, value]] of cardStats(piece).entries()) {
      const row = newCard.get(`cmpAbility${index + 1}` as 'cmpAbility1');
      // A stat that the worn piece lacks counts as 0, so a drawn value above 0 is marked 'up'. A
      // stat that only the worn piece has is not looked at here.
      row.pages('change').selectedPage = marks[compare(wornStats.get(stat) ?? 0, value)];
    }
    this.showChange(change);
    fitCards(this._view, [oldCard, newCard]);
    this.offer(userInfo, piece, newCard);
  }

  /** Of the player's power: attack also strengthens his leader's skills. */
  private showChange(change: number): void {
    // The sign is written apart from the absolute amount, so a change of 0 reads as a gain with
    // '+'.
    const sign = change < 0 ? '-' : '+';
    const amount = `[color=${change < 0 ? LOSS : GAIN}]${sign}${shortNumber(Math.abs(change))}[/color]`;
    this._view.get('txtChange').text = `${this.getGameUI('player', 'txtTotal')} ${amount}`;
  }

  private askToSell(): void {
    // SMALL means that the worn total is the lower one, so the better piece is about to be sold.
    // Equal pieces are sold unasked.
    if (this.compared === CompareVal.SMALL) this.confirm(ViewConst.SlotSellConfirm, BETTER_SOLD, () => this.sell());
    else this.sell();
  }

  private askToUse(): void {
    if (this.compared === CompareVal.LARGE) this.confirm(ViewConst.SlotUseConfirm, WORSE_USED, () => this.use());
    else this.use();
  }

  private confirm(key: number, question: number, decide: () => void): void {
    this.showConfirmWin(key, this.getGameUI('common', 'OK'), this.getGameMsg(question), () => {
      this.hideConfirmWin(key);
      decide();
    });
  }
}

/** The worn piece's value is the first. */
function compare(worn: number, drawn: number): CompareVal {
  if (worn === drawn) return CompareVal.EQUAL;
  return worn > drawn ? CompareVal.LARGE : CompareVal.SMALL;
}
