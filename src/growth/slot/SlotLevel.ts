import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { tell } from '#framework/tell';
import type { SlotController } from '#growth/slot/SlotController';
import type { LevelInfo, SlotLvWin } from '#growth/slot/SlotLvWin';
import { readWhole } from '#model/readRecord';
import type { Answer, AnswerCallback } from '#net/Answer';
import { Errands } from '#net/Errands';
import { toNumber } from '#rules/toNumber';

/** The level of the lottery, on which the quality of drawn pieces depends: what it is, its raise, and speeding that up. */
export class SlotLevel {
  private readonly errands = new Errands();

  constructor(private readonly slot: SlotController) {}

  onServerClient(): void {
    this.errands.forget();
  }

  showSlotLvWin(): void {
    const hasLeft = App.SceneManager.watchVisit();
    this.ask('bag.bagHandler.lotteryRate', {}, (answer) => {
      const info = readInfo(answer);
      const hasRisen = toNumber(answer.up) === 1;
      const { ViewManager } = App;
      this.slot.userInfo.lotteryLv = info[0];
      if (hasRisen) tell('Explore', GameConst.COMMON_REFRESH_LOTTERY_UPGRADE, info[0], false);
      if (ViewManager.isShow(ViewConst.SlotLv)) {
        this.window.info(...info);
        if (!hasRisen) return;
        this.celebrate(info[0]);
        ViewManager.close(ViewConst.SlotLvSpeedUp);
      } else if (!hasLeft()) {
        ViewManager.openWin(ViewConst.SlotLv, this.slot.userInfo, ...info);
      }
    });
  }

  buySlotLv(): void {
    this.ask('bag.bagHandler.buyLotteryLv', {}, ({ gold, duration }) => {
      this.slot.takeGold(gold);
      if (App.ViewManager.isShow(ViewConst.SlotLv)) this.window.showUpgrading(toNumber(duration));
      tell('Explore', GameConst.COMMON_REFRESH_LOTTERY_UPGRADE, this.slot.userInfo.lotteryLv, true);
    });
  }

  showSpeedUpSlotLv(remaining: number): void {
    const key = ViewConst.SlotLvSpeedUp;
    this.ask('bag.bagHandler.getSpeedUpInfo', {}, ({ val }) => {
      // The level window may have closed meanwhile.
      if (!App.ViewManager.isShow(ViewConst.SlotLv)) return;
      App.ViewManager.openWin(key, toNumber(val), remaining, undefined, EntityType.SLOT);
    });
  }

  slotLvSpeedUp(count: number): void {
    this.ask('bag.bagHandler.lotterySpeedUp', { val: count }, (answer) => this.takeSpeedUp(answer));
  }

  slotLvSpeedUpAd(): void {
    this.ask(
      'bag.bagHandler.lotterySpeedUp4AD',
      {},
      (answer) => this.takeSpeedUp(answer),
      () => this.window.setAdBtn(true),
    );
  }

  private takeSpeedUp(answer: Answer): void {
    const isShown = App.ViewManager.isShow(ViewConst.SlotLv);
    if (toNumber(answer.up) !== 1) {
      if (isShown) this.window.setDurationForce(toNumber(answer.duration));
      return;
    }
    const info = readInfo(answer);
    this.slot.userInfo.lotteryLv = info[0];
    if (isShown) this.window.info(...info);
    this.celebrate(info[0]);
  }

  /** The level has just risen. */
  private celebrate(lv: number): void {
    App.SoundManager.playEffect('cheer');
    if (App.ViewManager.isShow(ViewConst.SlotLv)) this.window.showLvUpEffe();
    this.slot.applyFunc(GameConst.SLOT_REFRESH_LV, lv);
  }

  /** The player is told of a failure, which goes no further. */
  private ask(route: string, body: object, callback: AnswerCallback, atLast?: () => void): void {
    this.errands.ask(route, body, (answer) => {
      if (answer.error) this.slot.view.showTipByCode(answer.code);
      else callback(answer);
      atLast?.();
    });
  }

  private get window(): SlotLvWin {
    return App.ViewManager.getView<SlotLvWin>(ViewConst.SlotLv)!;
  }
}

function readInfo({ curLv, nextLv, cur, next, status, price, duration }: Answer): LevelInfo {
  const rates = (list: unknown) => (Array.isArray(list) ? list.map((rate) => toNumber(rate)) : []);
  const lv = readWhole(curLv, 1);
  return [lv, toNumber(nextLv, lv + 1), rates(cur), rates(next), toNumber(status), toNumber(price), toNumber(duration)];
}
