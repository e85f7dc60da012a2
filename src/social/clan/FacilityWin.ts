import { BaseWin } from '#framework/BaseWin';
import type { ClanController } from '#social/clan/ClanController';

/** A window that shows what the clan's server tells: at its opening, and again when there is news. */
export abstract class FacilityWin<Data extends object> extends BaseWin {
  declare protected _controller: ClanController;
  protected readonly hidesOnTapBeside: boolean = true;
  protected data!: Data;
  /** While something that the player has decided here is under way. */
  protected isBusy = false;

  override open(key: number, data: Data, ..._more: unknown[]): void {
    super.open(key);
    this.isBusy = false;
    this.setData(data);
    this.showWin(this.hidesOnTapBeside);
  }

  setData(data: Data): void {
    this.data = data;
    this.draw();
  }

  setBusy(isBusy: boolean): void {
    this.isBusy = isBusy;
    this.draw();
  }

  /** Shows the data, and whether buttons rest. */
  protected abstract draw(): void;
}
