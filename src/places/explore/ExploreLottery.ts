/*
 * Keeps the lottery's level and its level button in step with the user record. On entering, the
 * button is first decided from what is known locally; then the server's answer passes through
 * refreshLv, which updates both record and view. A refusal is swallowed, so the local decision
 * stands.
 */
import { EntityType } from '#consts/EntityType';
import { DramaUtils } from '#drama/DramaUtils';
import { LangResService } from '#framework/LangResService';
import { AccessoryInfo, type ItemRecord } from '#model/AccessoryInfo';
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
    const show = ({ lv, upgrading }: Answer) =>
      this.refreshLv(toNumber(lv, explore.userInfo.lotteryLv), toNumber(upgrading) === 1);
    explore.ask('bag.bagHandler.upgradeLotteryLv', {}, { show, refuse: () => {} });
  }

  wear(item: ItemRecord): void {
    const piece = AccessoryInfo.createAccessory(EntityType.EQUIPMENT, item);
    if (piece) this.explore.view.setEquipment(piece, true);
  }

  refreshLv(level: number, upgrading = false): void {
    const { view, userInfo } = this.explore;
    userInfo.lotteryLv = level;
    view.setLotteryLv(level, upgrading);
    // This only shows the button and never hides it, so level 1 without an upgrade leaves it as
    // decideLvBtn has set it.
    if (level > 1 || upgrading) view.showLotteryLvBtn(true);
  }

  /** The way to higher levels comes with a story, once the player can afford one. */
  private decideLvBtn(): void {
    const { view, userInfo } = this.explore;
    const isGrown = (userInfo.leader?.lv ?? 0) >= STORY_LV;
    const isKnown = userInfo.lotteryLv > 1 || (isGrown && DramaUtils.hasObj(STORY));
    view.showLotteryLvBtn(isKnown);
    // With 9999 gold, for example, the button stays hidden until a later enter or refreshLv.
    if (isKnown || !isGrown || userInfo.gold < STORY_GOLD || !LangResService.getGameDrama(STORY)) return;
    view.pause();
    // The pause lasts until this callback, which alone resumes the view.
    DramaUtils.tellOnce(view, STORY, userInfo, () => {
      view.showLotteryLvBtn(true);
      view.resume();
    });
  }
}
