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
const [POP_MS, HANG_MS, FALL_MS] = [140, 80, 280];
/** Each star flies to its place in the colour of what it brings, and flares up as it becomes a find. */
const STAR = { ms: 180, pauseMs: 50, size: 0.8, flare: 2, fadeMs: 240 };
/** What lands is flat for a moment. */
const LANDED = { wide: 1.14, high: 0.84, ms: 130 };
/** The player looks at them before he reads. */
const LOOK_MS = 130;
/** The best find comes after the others, from a larger star, with rays of its own, and is larger until it has landed. */
const BEST = { afterMs: 100, size: 1.4, star: 1.5, shakes: 3 };

type Find = ComponentMap['cmpItemProp088'];
interface Look {
  quality: number;
  size: number;
  isBest: boolean;
}

/** What a cave gives: springs out of stars into a row, falls to the floor and lies there as large as it was. */
export class Finds {
  private finds: Find[] = [];
  private stars: StarLight[] = [];
  private landAll: (() => void) | null = null;

  constructor(private readonly altar: ComponentMap['caveAltar']) {}

  /** The lights stand from left to right; where there are more finds, some part. */
  show(
    items: BonusItem[],
    lights: PointData[],
    onLanding: (find: Find, item: BonusItem) => void,
    done: (finds: Find[]) => void,
  ): void {
    const size = items.length > ROW.few ? 1 : ROW.large;
    const qualities = items.map(({ quality }) => readWhole(quality, 1, 10));
    const best = qualities.lastIndexOf(Math.max(...qualities));
    const flying = new Set(items.keys());
    this.finds = items.map((item, index) => {
      const aside = (index - (items.length - 1) / 2) * ROW.pitch * size;
      return this.place(item, qualities[index], aside);
    });
    const { finds } = this;
    const land = (index: number) => {
      if (flying.delete(index)) onLanding(finds[index], items[index]);
      if (!flying.size) this.handOn(done);
    };
    for (const [index, find] of finds.entries()) {
      const isBest = index === best;
      const light = lights[Math.floor(((index + 0.5) * lights.length) / items.length)];
      const turn = isBest ? items.length - 1 : index - (index > best ? 1 : 0);
      const look = { quality: qualities[index], size, isBest };
      this.sendStar(light, find, turn * STAR.pauseMs + (isBest ? BEST.afterMs : 0), look, () => land(index));
    }
    if (!finds.length) this.handOn(done);
    else finds[best].parent!.addChild(finds[best]);
    this.landAll = () => {
      this.stop();
      for (const find of finds) {
        find.y = floorOf(find);
        find.scale.set(size);
      }
      if (!flying.size) this.handOn(done);
      for (const index of [...flying]) land(index);
    };
    App.SoundManager.playEffect('soulGet');
  }

  /** All that still flies lies there. */
  hurry(): void {
    this.landAll?.();
  }

  clear(): void {
    this.stop();
    for (const find of this.finds.splice(0)) find.destroy({ children: true });
  }

  private stop(): void {
    this.landAll = null;
    stopTweens(this);
    for (const star of this.stars.splice(0)) star.destroy({ children: true });
  }

  private handOn(done: (finds: Find[]) => void): void {
    tween({}, this)
      .wait(LOOK_MS)
      .call(() => {
        this.landAll = null;
        done(this.finds.splice(0));
      });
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

  private sendStar({ x, y }: PointData, find: Find, wait: number, look: Look, onLanding: () => void): void {
    const { quality, isBest } = look;
    const size = isBest ? BEST.size * look.size : look.size;
    const glow = isBest ? BEST.star : 1;
    const star = find.parent!.addChild(new StarLight(colourOf(quality)));
    this.stars.push(star);
    star.position.copyFrom(find.parent!.toLocal({ x, y }, this.altar));
    star.scale.set(STAR.size);
    star.alpha = 1;
    tween(star, this)
      .wait(wait)
      .to({ x: find.x, y: find.y, scale: STAR.size * glow }, STAR.ms, Ease.cubicInOut)
      .call(() => {
        if (isBest) spreadRays(lightUp(find, 'rays', quality), find);
        tween(find, this)
          .to({ scale: size }, POP_MS, Ease.backOut)
          .wait(HANG_MS)
          .call(() => this.drop(find, look, onLanding));
      })
      .to({ scale: STAR.flare * glow, alpha: 0 }, STAR.fadeMs, Ease.cubicOut);
  }

  private drop(find: Find, { size, isBest }: Look, onLanding: () => void): void {
    tween(find, this)
      .to({ y: floorOf(find) }, FALL_MS, Ease.sineIn)
      .call(() => {
        find.scale.set(LANDED.wide * find.scale.x, LANDED.high * find.scale.y);
        tween(find, this).to({ scale: size }, LANDED.ms, Ease.backOut);
        App.ShockUtils.shock(App.ShockUtils.MAP, this.altar, isBest ? BEST.shakes : 1);
        App.SoundManager.playEffect('pick');
        onLanding();
      });
  }
}

const colourOf = (quality: number): string | number => getQualityColor(quality) ?? 'white';

const floorOf = (find: Find): number => find.parent!.toLocal({ x: 0, y: stage.height - ROW.floor }, stage).y;

function lightUp(find: Find, src: string, quality: number): UIImage {
  const light = Object.assign(new UIImage(), { src, color: colourOf(quality) });
  light.setAnchor(0.5);
  light.position.copyFrom(find.pivot);
  return find.addChildAt(light, find.getChildIndex(find.get('imgBg')));
}
