/*
 * Adds a stepper to the sale windows, so that the count they sell and total up is the chosen one.
 * The base class calls `begin` before it asks for the offer, so the stepper starts with the owned
 * count as its limit and takes over the offer's limit when that arrives.
 */
import { paces, Stepper } from '#display/Stepper';
import type { BagRow } from '#growth/bag/BagRow';
import { SaleWin } from '#growth/bag/SaleWin';
import { readWhole } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** Base of the windows about a stack, of which the player chooses how many he means. */
export abstract class StackWin extends SaleWin {
  declare protected _view: ComponentMap['cmpBItemMDetail'];
  protected stepper!: Stepper;

  override initUI(): void {
    // Has to come first, since it creates the view from which the stepper is taken.
    super.initUI();
    this.stepper = Stepper.on(this._view.get('cmpSellVal'), paces.sell);
  }

  protected abstract override create(): ComponentMap['cmpBItemMDetail'];

  protected override get count(): number {
    return this.stepper.count;
  }

  protected override begin(): void {
    // Each new count redraws the total. Until there is an offer, the price in it is 0.
    this.stepper.begin({ most: ownedOf(this._data), show: () => this.showTotal() });
  }

  override setSellInfo(offer?: Answer | null): void {
    super.setSellInfo(offer);
    // The base class has just set `_price`, so this must follow it. Without a price the limit
    // stays as it was; with one, the offer's count goes before the owned one.
    if (offer && this._price) this.stepper.most = readWhole(offer.val ?? this._data.val, 1);
  }

  override close(...args: unknown[]): void {
    this.stepper.stop();
    super.close(...args);
  }
}

export const ownedOf = ({ val }: BagRow): number => readWhole(val, 1);
