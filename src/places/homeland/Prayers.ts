/*
 * Asks the server about prayers and puts what they bring into the player's stock and onto the
 * windows. It works through the controller it is given: askHome does the common booking and
 * showing first, then the callbacks here add the prayers' part.
 */
import { BuildingType } from '#consts/BuildingType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { BonusItem } from '#model/BonusItem';
import { readList } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import type { HomelandController } from '#places/homeland/HomelandController';
import type { SlotInfoWin } from '#places/homeland/SlotInfoWin';
import { takeBalances, takeRewards } from '#rules/balances';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { unpackReward } from '#rules/unpackReward';

const { SLOT } = BuildingType;

/** The day's prayers and what they bring. */
export class Prayers {
  constructor(private readonly owner: HomelandController) {
    owner.registerFunc(GameConst.HOMELAND_SLOT, this.slot, this);
  }

  getSlotInfo(isWanted: () => boolean): void {
    const { owner } = this;
    const key = ViewConst.HomelandSlotInfo;
    const show = ({ crew }: Answer) => {
      // Asked when the answer arrives and not when the request is sent, as the player may have
      // turned to something else meanwhile.
      if (isWanted()) App.ViewManager.openWin(key, owner.userInfo, owner.buildings.get(SLOT), crew);
    };
    owner.askHome('getSlot', {}, { show, reload: undefined });
  }

  /** One prayer, or all that are left. The window's buttons rest until the answer. */
  private slot(all = false): void {
    const { owner } = this;
    // Looked up afresh at each use, because the window may have gone between the request and its
    // answer.
    const window = () => App.ViewManager.getView<SlotInfoWin>(ViewConst.HomelandSlotInfo);
    window()?.setSlotBtn(false);
    // Only a real `true` asks for all; any other argument that comes with the message means a
    // single prayer.
    owner.askHome('slot', all === true ? { all } : {}, {
      book: (answer) => this.book(answer),
      show: (answer) => {
        const temple = owner.buildings.get(SLOT);
        if (temple) App.ViewManager.getShown<SlotInfoWin>(ViewConst.HomelandSlotInfo)?.setData(temple);
        const key = ViewConst.HomelandSlotRst;
        const rewards = readList<BonusItem>(answer.bonus);
        // No window opens for an empty bonus, nor a second one over results still on show.
        if (rewards.length && !App.ViewManager.isShow(key)) App.ViewManager.openWin(key, rewards);
      },
      end: () => window()?.setSlotBtn(true),
    });
  }

  /** What the answer tells of the stock holds the rewards already. */
  private book(answer: Answer): void {
    const { userInfo, buildings } = this.owner;
    const { val: remain, dailyTicketLimit, dailyTicketsClaimed, dailyDrawLimit } = answer;
    buildings.takePrayers(answer, { remain, dailyTicketLimit, dailyTicketsClaimed, dailyDrawLimit });
    const { gold, crew, balances, building } = answer;
    // The balances are spread last, so a gold or crew among them wins over the one beside them. If
    // there are none at all, the spread adds nothing.
    const stock: Record<string, unknown> = { gold, crew, ...(balances ?? building?.balances) };
    // If the answer tells 500 gold and a bonus of 20 gold, the 500 holds the 20 already and the
    // reward is left out below. Null must become NaN first: Number(null) is 0 and would pass for a
    // told amount.
    const isTold = (reward: BonusItem) =>
      Number.isFinite(Number(stock[UserinfoUtils.fieldOf(unpackReward(reward).itemId) ?? ''] ?? Number.NaN));
    const others = readList<BonusItem>(answer.bonus).filter((reward) => !isTold(reward));
    // Gets only the rewards for which the answer tells no total; the others come in with the stock
    // on the next line.
    takeRewards(userInfo, answer, others);
    takeBalances(userInfo, answer, stock);
  }
}
