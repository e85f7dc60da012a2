import { GameConst } from '#consts/GameConst';
import { PropId } from '#consts/PropId';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { BonusItem } from '#model/BonusItem';
import { readList } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { readBuilding } from '#places/homeland/Building';
import type { HomelandController } from '#places/homeland/HomelandController';
import type { SlotInfoWin } from '#places/homeland/SlotInfoWin';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { unpackReward } from '#rules/unpackReward';

/** The day's prayers and what they bring. */
export class Prayers {
  constructor(private readonly owner: HomelandController) {
    owner.registerFunc(GameConst.HOMELAND_SLOT, this.slot, this);
  }

  getSlotInfo(): void {
    const { owner } = this;
    const key = ViewConst.HomelandSlotInfo;
    const open = App.SceneManager.whileHere(({ building, crew, val }: Answer) =>
      App.ViewManager.openWin(key, owner.userInfo, readBuilding({ ...building, remain: val }), crew),
    );
    owner.inquire('city.cityHandler.getSlot', {}, (answer) => {
      owner.buildings.take(answer.building && { ...answer.building, remain: answer.val });
      open(answer);
    });
  }

  /** One prayer, or all that are left. The window's buttons rest until the answer. */
  private slot(all = false): void {
    const { owner } = this;
    const window = () => App.ViewManager.getView<SlotInfoWin>(ViewConst.HomelandSlotInfo);
    window()?.setSlotBtn(false);
    owner.inquire(
      'city.cityHandler.slot',
      all === true ? { all } : {},
      (answer) => {
        window()?.setSlotBtn(true);
        this.takeRewards(answer);
        if (App.ViewManager.isShow(ViewConst.HomelandSlotInfo)) window()!.showLeft(answer);
      },
      ({ code }) => {
        window()?.setSlotBtn(true);
        owner.view.showTipByCode(code);
      },
    );
  }

  /** What the answer says of the stock goes before what the rewards add to it. */
  private takeRewards(answer: Answer): void {
    const { owner } = this;
    const { gold, bonus } = answer;
    const rewards = readList<BonusItem>(bonus);
    const knowsGold = toNumber(gold, -1) >= 0;
    for (const reward of rewards) {
      const { itemId, val } = unpackReward(reward);
      if (itemId !== PropId.GOLD || !knowsGold) UserinfoUtils.refreshBonus(owner.userInfo, itemId, val);
    }
    if (knowsGold) owner.userInfo.gold = toNumber(gold);
    owner.syncOutpost(answer);
    const key = ViewConst.HomelandSlotRst;
    if (owner.isHere && rewards.length && !App.ViewManager.isShow(key)) App.ViewManager.openWin(key, rewards);
  }
}
