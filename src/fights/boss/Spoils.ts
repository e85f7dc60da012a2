import { Container, type PointData, Sprite } from 'pixi.js';
import { anyFrom } from '#battle/effects/chance';
import { getBezierPoint } from '#battle/effects/curves';
import { Progress } from '#battle/effects/Progress';
import { Scraps } from '#battle/effects/Scraps';
import { GameConst } from '#consts/GameConst';
import { PropId } from '#consts/PropId';
import { type Flying, setOnTheWay } from '#display/onTheWay';
import { showReward } from '#display/rewardList';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { Pearl } from '#fights/boss/Pearl';
import { App } from '#framework/App';
import { refreshCurrency, sendApplyFunc } from '#framework/sceneRouter';
import type { BonusItem } from '#model/BonusItem';
import { unpackReward } from '#rules/unpackReward';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';

/** As a share of the screen's height: below it one sees the team, which already runs on. */
const OVER_HEADS = 0.152;
/** The pearl swells and bursts; the ribbon unrolls, and its things leap out to their places. */
const SWELLS = { from: 0.9, to: 2, ms: 200 };
const GLINTS = { burst: 14, arrival: 2, size: 0.9 };
const UNROLLS_MS = 200;
const LEAP = { ms: 300, eachMs: 90 };
/** The next enemies aren't there yet when it flies across the field. */
const READ_MS = 620;
/** Each goes to where it is counted in a stream of so many. */
const STREAM = { count: 7, eachMs: 45, ms: 430, size: 52, aside: 70 };
/** What flies down turns where nobody of the team runs, within such a breadth. */
const LANE = { x: 770, breadth: 36 };
const OUT_MS = 220;
/** From one to the next, where they have room, and what the ends of the ribbon take. */
const CELL = { pitch: 128, size: 0.72 };
const EDGE = 78;
/** The title reaches into the ribbon: they stand lower than its middle. */
const BELOW_TITLE = 8;

/** Where each kind is counted, if that shows, and what shows it anew. */
interface Counter {
  part: string;
  balance: Flying;
  refresh: () => void;
}
const counters: Record<string, Counter> = {
  [PropId.GOLD]: { part: 'cmpGold', balance: 'gold', refresh: refreshCurrency },
  [PropId.DIAMOND]: { part: 'cmpDiamond', balance: 'diamond', refresh: refreshCurrency },
  [PropId.LOTTERY]: {
    part: 'btnLottery',
    balance: 'lottery',
    refresh: () => sendApplyFunc(GameConst.COMMON_REFRESH_LOTTERY),
  },
};

/** What a layer has brought: the lord's pearl bursts over the team, and what was in it flies to where it is counted. */
export class Spoils {
  private readonly banner = createComponent('cmpSpoils');
  private readonly cells: ComponentMap['spoil'][];
  private readonly flying = new Container({ label: 'spoils', eventMode: 'none' });
  private readonly glints = this.flying.addChild(new Scraps(0));
  /** What is still on its way, by its kind. */
  private readonly coming = new Map<string, number>();

  constructor(title: string, rewards: BonusItem[]) {
    const { banner } = this;
    banner.get('txtTitle').text = title;
    this.cells = rewards.map((reward) => {
      const cell = banner.addChild(createComponent('spoil'));
      showReward(cell, reward);
      cell.setAnchor(0.5);
      const { itemId, val } = unpackReward(reward);
      cell.label = itemId;
      this.coming.set(itemId, val + (this.coming.get(itemId) ?? 0));
      cell.scale.set(0);
      return cell;
    });
  }

  /** The player has it already; its counters tell so when it arrives there. */
  withhold(): void {
    for (const [id, amount] of this.coming) if (counters[id]) setOnTheWay(counters[id].balance, amount);
  }

  private arrive(id: string, amount: number): void {
    const left = this.coming.get(id) ?? 0;
    const counter = counters[id];
    if (!counter || !left) return;
    const arrived = Math.min(left, amount);
    this.coming.set(id, left - arrived);
    setOnTheWay(counter.balance, -arrived);
    if (stage.getChildByLabel(counter.part, true)) counter.refresh();
  }

  /** In the colour of the lord's kind. */
  show(colour: number): void {
    const { banner, flying } = this;
    banner.x = (stage.width - banner.width) / 2;
    banner.y = OVER_HEADS * stage.height;
    // Sparks of the pearl fly behind the ribbon, and later its things before it.
    stage.addChild(flying, banner);
    const band = banner.get('imgBand');
    band.width = Math.min(band.width, this.cells.length * CELL.pitch + 2 * EDGE);
    band.x = (banner.width - band.width) / 2;
    banner.origin.set(banner.width / 2, band.y + band.height / 2);
    banner.scale.x = 0;
    const pearl = flying.addChild(new Pearl(colour));
    pearl.position.set(stage.width / 2, banner.y + band.y + band.height / 2);
    pearl.scale.set(SWELLS.from);
    tween(pearl, this)
      .to({ scale: SWELLS.to }, SWELLS.ms, Ease.cubicIn)
      .call(() => {
        this.glints.throw('glints', GLINTS.burst, pearl, { size: GLINTS.size });
        pearl.destroy();
        this.unroll();
      });
  }

  private unroll(): void {
    const { banner, cells } = this;
    const band = banner.get('imgBand');
    const middle = band.y + band.height / 2 + BELOW_TITLE;
    tween(banner, this).to({ scaleX: 1 }, UNROLLS_MS, Ease.cubicOut);
    const pitch = Math.min(CELL.pitch, (band.width - 2 * EDGE) / cells.length);
    for (const [i, cell] of cells.entries()) {
      cell.position.set(banner.width / 2, middle);
      const x = banner.width / 2 + (i - (cells.length - 1) / 2) * pitch;
      tween(cell, this)
        .wait(i * LEAP.eachMs)
        .to({ scale: (CELL.size * pitch) / CELL.pitch, x }, LEAP.ms, Ease.backOut)
        .wait(READ_MS)
        .call(() => this.pour(cell));
    }
    tween(banner, this)
      .wait(LEAP.ms + READ_MS + cells.length * LEAP.eachMs + STREAM.count * STREAM.eachMs)
      .to({ alpha: 0 }, OUT_MS)
      .wait(STREAM.ms)
      .call(() => this.end());
  }

  private pour(cell: ComponentMap['spoil']): void {
    stage.addChild(this.flying);
    const { texture } = cell.get('icon');
    const box = cell.stageBox();
    const from = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
    const to = this.goalOf(cell);
    const { label: id } = cell;
    const share = Math.ceil((this.coming.get(id) ?? 0) / STREAM.count);
    tween(cell, this).to({ scale: 0 }, STREAM.count * STREAM.eachMs, Ease.cubicIn);
    for (let i = 0; texture && i < STREAM.count; i++) {
      const thing = this.flying.addChild(new Sprite({ texture, anchor: 0.5, visible: false }));
      thing.setSize(STREAM.size);
      const bend = { x: (from.x + to.x) / 2 + anyFrom(-STREAM.aside, STREAM.aside), y: (from.y + to.y) / 2 };
      if (to.y > from.y) bend.x = LANE.x + anyFrom(-LANE.breadth, LANE.breadth);
      const way = new Progress(thing, (share) => {
        thing.visible = true;
        thing.position.copyFrom(getBezierPoint(share, from, bend, to));
      });
      tween(way, this)
        .wait(i * STREAM.eachMs)
        .to({ share: 1 }, STREAM.ms, Ease.sineIn)
        .call(() => {
          thing.destroy();
          this.arrive(id, share);
          this.glints.throw('glints', GLINTS.arrival, to, { size: GLINTS.size / 2 });
          if (i === 0) App.SoundManager.playEffect('coin');
        });
    }
  }

  /** What isn't counted on the screen the leader takes with him. */
  private goalOf(cell: UIComponent): PointData {
    const counter = stage.getChildByLabel(counters[cell.label]?.part ?? '', true) as UIComponent | null;
    if (!counter) return { x: stage.width / 2, y: stage.height / 2 };
    const { x, y, height } = counter.stageBox();
    return { x: x + height / 2, y: y + height / 2 };
  }

  private end(): void {
    for (const [id, amount] of this.coming) this.arrive(id, amount);
    stopTweens(this);
    this.flying.destroy({ children: true });
    this.banner.destroy({ children: true });
  }
}
