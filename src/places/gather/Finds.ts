import type { PointData } from 'pixi.js';
import { getQualityColor } from '#display/qualities';
import { showReward } from '#display/rewardList';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { BonusItem } from '#model/BonusItem';
import { readWhole } from '#model/readRecord';
import { StarLight } from '#places/gather/StarLight';
import { spreadRays } from '#places/gather/spreadRays';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import { UIImage } from '#ui/UIImage';

/** How far above the foot of the screen they hang, and lie. A few are larger than many. */
const ROW = { pitch: 100, above: 620, floor: 236, few: 4, large: 1.25 };
const [POP_MS, HANG_MS, PAUSE_MS, FALL_MS] = [200, 60, 110, 400];
/** Each star flies to its place, and flares up as it becomes a find. */
const STAR = { ms: 230, pauseMs: 70, size: 0.8, flare: 2, fadeMs: 260 };
/** What lands is flat for a moment. */
const LANDED = { wide: 1.14, high: 0.84, ms: 130 };
/** The player looks at them before he reads. */
const LOOK_MS = 300;
/** One of that quality comes after the others, harder, and with rays of its own. */
const RARE = { from: 4, afterMs: 180, shakes: 3 };

type Find = ComponentMap['cmpItemProp088'];
/** Where a star hovers over the altar. */
type Light = PointData & { color: string };

/** What a cave gives: springs out of stars into a row, falls to the floor and lies there as large as it was. */
export class Finds {
  private finds: Find[] = [];
  private stars: StarLight[] = [];

  constructor(private readonly altar: ComponentMap['caveAltar']) {}

  /** The lights stand from left to right; where there are more finds, some part. */
  show(
    items: BonusItem[],
    lights: Light[],
    onLanding: (find: Find, item: BonusItem) => void,
    done: (finds: Find[]) => void,
  ): void {
    const size = items.length > ROW.few ? 1 : ROW.large;
    const qualities = items.map(({ quality }) => readWhole(quality, 1, 10));
    const hungMs = STAR.ms + Math.max(0, items.length - 1) * STAR.pauseMs + POP_MS + HANG_MS;
    const waits = qualities.map((quality, index) =>
      quality >= RARE.from ? items.length * PAUSE_MS + RARE.afterMs : index * PAUSE_MS,
    );
    this.finds = items.map((item, index) => {
      const light = lights[Math.floor(((index + 0.5) * lights.length) / items.length)];
      const aside = (index - (items.length - 1) / 2) * ROW.pitch * size;
      const find = this.place(item, qualities[index], aside);
      this.sendStar(light, find, index * STAR.pauseMs, size);
      return find;
    });
    for (const [index, find] of this.finds.entries()) {
      tween({}, this)
        .wait(hungMs + waits[index])
        .call(() => this.drop(find, qualities[index], size, () => onLanding(find, items[index])));
    }
    App.SoundManager.playEffect('soulGet');
    tween({}, this)
      .wait(hungMs + Math.max(0, ...waits) + FALL_MS + LOOK_MS)
      .call(() => done(this.finds.splice(0)));
  }

  clear(): void {
    stopTweens(this);
    for (const part of [...this.finds.splice(0), ...this.stars.splice(0)]) part.destroy({ children: true });
  }

  /** With the light of its quality behind it, so far aside from the middle; but it isn't there yet. */
  private place(item: BonusItem, quality: number, aside: number): Find {
    const find = this.altar.parent!.addChild(createComponent('cmpItemProp088'));
    showReward(find, item);
    find.touchable = false;
    find.setAnchor(0.5);
    find.position.copyFrom(find.parent!.toLocal({ x: stage.width / 2 + aside, y: stage.height - ROW.above }, stage));
    find.scale.set(0);
    lightUp(find, 'altarGlow', quality);
    return find;
  }

  private sendStar({ x, y, color }: Light, find: Find, wait: number, size: number): void {
    const star = find.parent!.addChild(new StarLight(color));
    this.stars.push(star);
    star.position.copyFrom(find.parent!.toLocal({ x, y }, this.altar));
    star.scale.set(STAR.size);
    star.alpha = 1;
    tween(star, this)
      .wait(wait)
      .to({ x: find.x, y: find.y }, STAR.ms, Ease.cubicInOut)
      .call(() => tween(find, this).to({ scale: size }, POP_MS, Ease.backOut))
      .to({ scale: STAR.flare, alpha: 0 }, STAR.fadeMs, Ease.cubicOut);
  }

  private drop(find: Find, quality: number, size: number, onLanding: () => void): void {
    const isRare = quality >= RARE.from;
    const { y } = find.parent!.toLocal({ x: 0, y: stage.height - ROW.floor }, stage);
    tween(find, this)
      .to({ y }, FALL_MS, Ease.sineIn)
      .call(() => {
        onLanding();
        find.scale.set(LANDED.wide * size, LANDED.high * size);
        tween(find, this).to({ scale: size }, LANDED.ms, Ease.backOut);
        if (isRare) spreadRays(lightUp(find, 'rays', quality), this);
        App.ShockUtils.shock(App.ShockUtils.MAP, this.altar, isRare ? RARE.shakes : 1);
        App.SoundManager.playEffect('pick');
      });
  }
}

function lightUp(find: Find, src: string, quality: number): UIImage {
  const light = Object.assign(new UIImage(), { src, color: getQualityColor(quality) ?? 'white' });
  light.setAnchor(0.5);
  light.position.copyFrom(find.pivot);
  return find.addChildAt(light, find.getChildIndex(find.get('imgBg')));
}
