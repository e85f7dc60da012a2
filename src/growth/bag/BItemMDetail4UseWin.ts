/*
 * Lets the player take or sell pills of a stack, with one use under way at a time. use sends pill,
 * count and request id along with this window, and the answer comes back through finishUse, which
 * unlocks the buttons and brings the count up to date. The id is kept while the outcome is unclear
 * and dropped once it is known, so that a repeat can be told from a new use.
 */
import { GameConst } from '#consts/GameConst';
import { shortNumber } from '#display/texts';
import { ownedOf, StackWin } from '#growth/bag/StackWin';
import { type Id, readText, readWhole } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { RequestIds } from '#net/RequestIds';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** After these nobody knows whether the pill was used. */
const UNCLEAR = ['REQUEST_TIMEOUT', 'CONNECTION_CLOSED', 'CONNECTION_ERROR', 'REQUEST_CAPACITY'];

/** Pills that work for some time, to be taken or sold. */
export class BItemMDetail4UseWin extends StackWin {
  /** Pills for more experience while exploring, and for faster cultivation. */
  static readonly PILL_IDS = new Set(Array.from({ length: 8 }, (_, index) => String(708045 + index)));

  /**
   * The set holds the ids 708045 to 708052 as strings, hence readText.
   */
  static isPillEffectItem(id?: Id): boolean {
    return BItemMDetail4UseWin.PILL_IDS.has(readText(id));
  }

  declare protected _view: ComponentMap['cmpBItemMDetail4Use'];
  private _using = false;
  private readonly ids = new RequestIds('pill');
  private _requestId = '';
  /** The pill and the count that the id stands for. */
  private _requestKey = '';

  override initUI(): void {
    super.initUI();
    this._view.get('btnUse').onTap = () => this.use();
  }

  protected override create(): ComponentMap['cmpBItemMDetail4Use'] {
    return createComponent('cmpBItemMDetail4Use');
  }

  protected override begin(): void {
    super.begin();
    this.forgetRequest();
    this.setUsing(false);
  }

  override close(...args: unknown[]): void {
    this._using = false;
    super.close(...args);
  }

  protected override sell(): void {
    if (!this._using) super.sell();
  }

  private use(): void {
    const { itemId } = this._data;
    if (this._using || !BItemMDetail4UseWin.isPillEffectItem(itemId)) return;
    const deed = `${itemId}:${this.count}`;
    // Trying three of a pill again after a timeout doesn't clear the ids; changing the count to
    // four does, since that is another deed.
    if (deed !== this._requestKey) this.forgetRequest();
    this._requestKey = deed;
    this._requestId = this.ids.idOf(deed);
    this.setUsing(true);
    this.applyFunc(GameConst.BAG_USE_PILL, this._data, this.count, this._requestId, this);
  }

  /** The answer to a request that was made before the window was opened anew changes nothing. */
  finishUse(requestId: string, answer?: Answer): void {
    // Forgetting a request empties the id, so a late answer matches nothing.
    if (!this._requestId || requestId !== this._requestId) return;
    this.setUsing(false);
    // The buttons work again, but the id stays for another try.
    if (!answer || answer.timeout || UNCLEAR.includes(answer.key)) return;
    this.forgetRequest();
    if (answer.error) return;
    // Written into the shared row first, since both the text and the new upper limit are taken
    // from it.
    this._data.val = readWhole(answer.bagRemaining);
    if (!this._data.val) {
      this.hide();
      return;
    }
    this._view.get('txtVal').text = shortNumber(this._data.val);
    this.stepper.most = ownedOf(this._data);
  }

  private forgetRequest(): void {
    this.ids.clear();
    this._requestId = this._requestKey = '';
  }

  private setUsing(isUsing: boolean): void {
    this._using = isUsing;
    this._view.get('btnUse').enabled = !isUsing;
    this.setSellEnabled(!isUsing);
    const buttons = this._view.get('cmpSellVal');
    buttons.get('btnAdd').touchable = buttons.get('btnSub').touchable = !isUsing;
    // Ends stepping that is still going on, so the count stays what was sent.
    if (isUsing) this.stepper.stop();
  }
}
