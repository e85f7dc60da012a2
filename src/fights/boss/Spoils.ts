import type { PointData } from 'pixi.js';
import { PropId } from '#consts/PropId';
import { showReward } from '#display/rewardList';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { BonusItem } from '#model/BonusItem';
import { unpackReward } from '#rules/unpackReward';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';

/** There it leaves the team free, which already runs on. */
const OVER_HEADS = 0.155;
const IN_MS = 160;
/** Its things leap out one after another, can be read for a while, and are counted one after another. */
const LEAP = { afterMs: 0, ms: 240, eachMs: 70 };
const READ_MS = 1500;
const FLIGHT = { ms: 460, size: 0.3 };
const OUT_MS = 300;
/** From one to the next, where they have room, and what the ends of the ribbon take. */
const CELL = 86;
const EDGE = 50;
/** The title reaches into the ribbon: they stand lower than its middle. */
const BELOW_TITLE = 7;

/** Where each kind is counted, if that shows. */
const counters: Record<string, string> = {
  [PropId.GOLD]: 'cmpGold',
  [PropId.DIAMOND]: 'cmpDiamond',
  [PropId.LOTTERY]: 'btnLottery',
};

/** What a layer has brought: a gold banner over the team, whose things fly to where they are counted. */
export class Spoils {
  private readonly banner = createComponent('cmpSpoils');
  private readonly cells: ComponentMap['cmpItemProp072'][];

  constructor(title: string, rewards: BonusItem[]) {
    const { banner } = this;
    banner.get('txtTitle').text = title;
    this.cells = rewards.map((reward) => {
      const cell = banner.addChild(createComponent('cmpItemProp072'));
      showReward(cell, reward);
      cell.setAnchor(0.5);
      cell.label = unpackReward(reward).itemId;
      return cell;
    });
  }

  show(): void {
    const { banner, cells } = this;
    banner.x = (stage.width - banner.width) / 2;
    banner.y = OVER_HEADS * stage.height;
    stage.addChild(banner);
    const band = banner.get('imgBand');
    const middle = band.y + band.height / 2 + BELOW_TITLE;
    banner.alpha = 0;
    tween(banner, this).to({ alpha: 1 }, IN_MS);
    const pitch = Math.min(CELL, (band.width - 2 * EDGE) / cells.length);
    for (const [i, cell] of cells.entries()) {
      cell.position.set(banner.width / 2 + (i - (cells.length - 1) / 2) * pitch, middle);
      cell.scale.set(0);
      tween(cell, this)
        .wait(LEAP.afterMs + i * LEAP.eachMs)
        .to({ scale: 1 }, LEAP.ms, Ease.backOut)
        .wait(READ_MS)
        .call(() => this.fly(cell));
    }
    tween(this.banner, this)
      .wait(LEAP.afterMs + LEAP.ms + READ_MS + cells.length * LEAP.eachMs + FLIGHT.ms / 2)
      .to({ alpha: 0 }, OUT_MS)
      .call(() => this.end());
  }

  private fly(cell: UIComponent): void {
    const { x, y } = this.goalOf(cell);
    tween(cell, this)
      .to({ x, y, scale: FLIGHT.size }, FLIGHT.ms, Ease.cubicIn)
      .call(() => {
        cell.visible = false;
        App.SoundManager.playEffect('coin');
      });
  }

  /** In the banner. What isn't counted on the screen the leader takes with him. */
  private goalOf(cell: UIComponent): PointData {
    const counter = stage.getChildByLabel(counters[cell.label] ?? '', true) as UIComponent | null;
    if (!counter) return { x: this.banner.width / 2, y: this.banner.height + 200 };
    const { x, y, height } = counter.stageBox();
    return this.banner.toLocal({ x: x + height / 2, y: y + height / 2 });
  }

  private end(): void {
    stopTweens(this);
    this.banner.destroy({ children: true });
  }
}
