/*
 * Asks the server for the lottery's level, for its raise and for speeding that up, and carries the
 * answers to the player's record and the level window. Where an answer changes the player, book
 * enters it into userInfo and show updates the window, so the record is right even if the window
 * has closed. show relies on book having run, because celebrate reads the new level from userInfo.
 * When the window's countdown ends, SLOTLV_SHOW leads back to showSlotLvWin, which learns whether
 * the level has risen.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { tell } from '#framework/tell';
import type { SlotController } from '#growth/slot/SlotController';
import type { LevelInfo, SlotLvWin } from '#growth/slot/SlotLvWin';
import { readWhole } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { recount, takeBalances } from '#rules/balances';
import { toNumber } from '#rules/toNumber';

/** The level of the lottery, on which the quality of drawn pieces depends: what it is, its raise, and speeding that up. */
export class SlotLevel {
  constructor(private readonly slot: SlotController) {}

  showSlotLvWin(): void {
    // Taken before the request and called when the answer is there, to decide whether the window
    // may still open. A window that is already open is refreshed whatever this says.
    const isWanted = App.ViewManager.want(ViewConst.SlotLv);
    const book = ({ curLv, up }: Answer) => {
      const lv = this.takeLevel(curLv);
      // false tells Explore that no raise is under way any more, as true in buySlotLv tells it
      // that one has begun.
      if (toNumber(up) === 1) tell('Explore', GameConst.COMMON_REFRESH_LOTTERY_UPGRADE, lv, false);
    };
    this.slot.ask(
      'bag.bagHandler.lotteryRate',
      {},
      { book, show: (answer) => this.showLevel(answer, isWanted()), anew: !!this.shownWindow },
    );
  }

  showGold(): void {
    this.shownWindow?.showGold();
  }

  buySlotLv(): void {
    const { userInfo } = this.slot;
    const book = (answer: Answer) => {
      takeBalances(userInfo, answer);
      // Paying only starts the raise, so this is still the old level; a later answer brings the
      // new one through takeLevel.
      tell('Explore', GameConst.COMMON_REFRESH_LOTTERY_UPGRADE, userInfo.lotteryLv, true);
    };
    const show = ({ duration }: Answer) => this.shownWindow?.showUpgrading(toNumber(duration));
    this.slot.ask(
      'bag.bagHandler.buyLotteryLv',
      {},
      { book, show, recover: this.recover, reload: () => this.reload() },
    );
  }

  showSpeedUpSlotLv(remaining: number): void {
    const show = ({ val }: Answer) => {
      // The level window may have closed meanwhile.
      if (!this.shownWindow) return;
      // SpeedUpWin hands its third argument back beside the chosen count. It can stay undefined
      // here, because slotLvSpeedUp reads nothing but the count.
      App.ViewManager.openWin(ViewConst.SlotLvSpeedUp, toNumber(val), remaining, undefined, EntityType.SLOT);
    };
    this.slot.ask('bag.bagHandler.getSpeedUpInfo', {}, { show });
  }

  slotLvSpeedUp(count: number): void {
    this.speedUp('lotterySpeedUp', { val: count });
  }

  slotLvSpeedUpAd(): void {
    // SlotLvWin.watchAd hides the button before it sends the message, and this callback brings it
    // back.
    this.speedUp('lotterySpeedUp4AD', {}, () => this.shownWindow?.setAdBtn(true));
  }

  private speedUp(method: string, body: object, end?: () => void): void {
    const book = ({ up, curLv }: Answer) => {
      // Without up 1 the raise has merely become shorter, and the recorded level stays as it is.
      if (toNumber(up) === 1) this.takeLevel(curLv);
    };
    const show = (answer: Answer) => {
      // Time is left, so the countdown starts again from the seconds in the answer.
      if (toNumber(answer.up) !== 1) this.shownWindow?.setDurationForce(toNumber(answer.duration));
      else {
        this.shownWindow?.info(...readInfo(answer));
        this.celebrate();
      }
    };
    this.slot.ask(`bag.bagHandler.${method}`, body, {
      book,
      show,
      end,
      recover: this.recover,
      reload: () => this.reload(),
    });
  }

  private showLevel(answer: Answer, isWanted: boolean): void {
    const { ViewManager } = App;
    const { shownWindow, slot } = this;
    if (!shownWindow) {
      if (isWanted) ViewManager.openWin(ViewConst.SlotLv, slot.userInfo, ...readInfo(answer));
      return;
    }
    shownWindow.info(...readInfo(answer));
    if (toNumber(answer.up) !== 1) return;
    this.celebrate();
    // The raise is over, so there is nothing left to speed up.
    ViewManager.close(ViewConst.SlotLvSpeedUp);
  }

  /** After silence the player sees how things stand before he pays again. */
  private reload(): void {
    if (this.shownWindow) this.showSlotLvWin();
  }

  /**
   * An arrow function, since it is handed over bare as recover and would otherwise lose its this.
   */
  private readonly recover = (): void => recount(this.slot, this.slot.userInfo);

  private takeLevel(lv: unknown): number {
    const { userInfo } = this.slot;
    userInfo.lotteryLv = readWhole(lv, 1);
    return userInfo.lotteryLv;
  }

  /** The level has just risen. */
  private celebrate(): void {
    App.SoundManager.playEffect('cheer');
    this.shownWindow?.showLvUpEffe();
    this.slot.applyFunc(GameConst.SLOT_REFRESH_LV, this.slot.userInfo.lotteryLv);
  }

  /**
   * Looked up at each use rather than kept, because an answer can arrive after the window has
   * closed; null then lets the callers skip the display.
   */
  private get shownWindow(): SlotLvWin | null {
    return App.ViewManager.getShown(ViewConst.SlotLv);
  }
}

function readInfo({ curLv, nextLv, cur, next, status, price, duration }: Answer): LevelInfo {
  const rates = (list: unknown) => (Array.isArray(list) ? list.map((rate) => toNumber(rate)) : []);
  // Read in the same way as in takeLevel, so that the window and the player's record agree. Odds
  // that are not an array become an empty list.
  const lv = readWhole(curLv, 1);
  return [lv, toNumber(nextLv, lv + 1), rates(cur), rates(next), toNumber(status), toNumber(price), toNumber(duration)];
}
