import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { DramaUtils } from '#drama/DramaUtils';
import { platform } from '#engine/platform';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { parseRecord } from '#framework/parseRecord';
import { AccessoryInfo, type ItemRecord } from '#model/AccessoryInfo';
import { readText } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import type { ExploreController } from '#places/explore/ExploreController';
import { toNumber } from '#rules/toNumber';

const STORY = 'showLotteryLvBtn';
const STORY_LV = 5;
const STORY_GOLD = 10_000;

/** The equipment lottery's part in an exploration. */
export class ExploreLottery {
  constructor(private readonly explore: ExploreController) {}

  enter(): void {
    const { explore } = this;
    this.decideLvBtn();
    const take = App.SceneManager.whileHere(({ error, lv, upgrading }: Answer) => {
      if (!error) this.refreshLv(toNumber(lv, explore.userInfo.lotteryLv), toNumber(upgrading) === 1);
    });
    App.pomelo!.request('bag.bagHandler.upgradeLotteryLv', {}, take);
  }

  /** Shows the piece that was drawn before and neither used nor sold; automatic drawing goes on. */
  resume(): void {
    const isPending = readText(parseRecord(platform.storage.getItem('lottery') ?? '').id) !== '';
    if (!isPending && !this.explore.userInfo.autoSlot) return;
    this.explore.applyControllerFunc(ControllerConst.Slot, GameConst.SLOT);
  }

  use(item: ItemRecord): void {
    const piece = AccessoryInfo.createAccessory(EntityType.EQUIPMENT, item);
    if (piece) this.explore.view.setEquipment(piece, true);
    this.explore.applyFunc(GameConst.COMMON_REFRESH_TOTAL);
  }

  refreshLv(level: number, upgrading = false): void {
    const { view, userInfo } = this.explore;
    userInfo.lotteryLv = level;
    view.setLotteryLv(level, upgrading);
    if (level > 1 || upgrading) view.showLotteryLvBtn(true);
  }

  /** The way to higher levels comes with a story, once the player can afford one. */
  private decideLvBtn(): void {
    const { view, userInfo } = this.explore;
    const isGrown = (userInfo.leader?.lv ?? 0) >= STORY_LV;
    const isKnown = userInfo.lotteryLv > 1 || (isGrown && DramaUtils.hasObj(STORY));
    view.showLotteryLvBtn(isKnown);
    if (isKnown || !isGrown || userInfo.gold < STORY_GOLD || !LangResService.getGameDrama(STORY)) return;
    view.pause();
    DramaUtils.tellOnce(view, STORY, userInfo, () => {
      view.showLotteryLvBtn(true);
      view.resume();
    });
  }
}
