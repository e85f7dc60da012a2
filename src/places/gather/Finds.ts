import type { Container, PointData } from 'pixi.js';
import { Scraps } from '#battle/effects/Scraps';
import { bestReward, qualityOf } from '#common/bestReward';
import { getQualityColor } from '#display/qualities';
import { showReward } from '#display/rewardList';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { BonusItem } from '#model/BonusItem';
import { StarLight } from '#places/gather/StarLight';
import { spreadRays } from '#places/gather/spreadRays';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import { UIImage } from '#ui/UIImage';

/** How far above the foot of the screen they lie. A few are larger than many. */
const ROW = { pitch: 100, floor: 236, few: 4, large: 1.25 };
/** They fall out of the light one after another, small first, and grow on their way. */
const FALL = { apartMs: 50, ms: 380, from: 0.25, growMs: 170 };
/** The light flares up in the colour of what it brings. */
const STAR = { from: 0.8, flare: 2, ms: 260 };
/** What lands is flat for a moment. */
const LANDED = { wide: 1.14, high: 0.84, ms: 130 };
/** The player looks at them before he reads. */
const LOOK_MS = 130;
/**
 * The best find comes when all others lie there, and hangs alone in the middle with rays of its own before it falls, too. The
 * rarer it is, the larger is all of that.
 */
const BEST = {
  afterMs: 240,
  above: 640,
  size: 1.5,
  star: 1.5,
  popMs: 170,
  aloneMs: 300,
  fallMs: 230,
  landing: 1.2,
  shakes: 2,
  rays: 360,
};
const RARE = { from: 1, to: 6, size: 0.5, rays: 240, sparks: 22, shakes: 3 };

type Find = ComponentMap['cmpItemProp088'];
interface Way {
  quality: number;
  isBest: boolean;
  /** Out of which light it falls, where it comes to lie, and how large it is there. */
  from: PointData;
  end: PointData;
  size: number;
}

/** What a cave gives: falls out of lights to the floor, and lies there in a row. */
export class Finds {
  private finds: Find[] = [];
  private stars: StarLight[] = [];
  private sparks: Scraps | null = null;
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
    const best = bestReward(items);
    const flying = new Set(items.keys());
    this.finds = items.map((item) => this.create(item));
    const { finds } = this;
    const land = (index: number) => {
      if (flying.delete(index)) onLanding(finds[index], items[index]);
      if (!flying.size) this.handOn(done);
    };
    const ways = items.map((item, index): Way => {
      const light = lights[Math.floor(((index + 0.5) * lights.length) / items.length)];
      const aside = (index - (items.length - 1) / 2) * ROW.pitch * size;
      return {
        quality: qualityOf(item),
        isBest: index === best,
        from: this.layer.toLocal(light, this.altar),
        end: this.place(aside, ROW.floor),
        size,
      };
    });
    for (const [index, find] of finds.entries()) {
      const isBest = index === best;
      const turn = isBest ? items.length - 1 : index - (index > best ? 1 : 0);
      tween(find, this)
        .wait(turn * FALL.apartMs + (isBest ? BEST.afterMs : 0))
        .call(() => (isBest ? this.present : this.drop).call(this, find, ways[index], () => land(index)));
    }
    if (!finds.length) this.handOn(done);
    else this.layer.addChild(finds[best]);
    this.landAll = () => {
      this.stop();
      for (const [index, find] of finds.entries()) {
        find.position.copyFrom(ways[index].end);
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

  private get layer(): Container {
    return this.altar.parent!;
  }

  private stop(): void {
    this.landAll = null;
    stopTweens(this);
    for (const star of this.stars.splice(0)) star.destroy({ children: true });
    this.sparks?.destroy();
    this.sparks = null;
  }

  private handOn(done: (finds: Find[]) => void): void {
    tween({}, this)
      .wait(LOOK_MS)
      .call(() => {
        this.landAll = null;
        done(this.finds.splice(0));
      });
  }

  /** So far aside from the middle of the screen, and so far above its foot. */
  private place(aside: number, above: number): PointData {
    return this.layer.toLocal({ x: stage.width / 2 + aside, y: stage.height - above }, stage);
  }

  /** With the light of its quality behind it, but it isn't seen yet. */
  private create(item: BonusItem): Find {
    const find = this.layer.addChild(createComponent('cmpItemProp088'));
    showReward(find, item);
    find.touchable = false;
    find.setAnchor(0.5);
    find.scale.set(0);
    lightUp(find, 'altarGlow', qualityOf(item));
    return find;
  }

  private drop(find: Find, way: Way, onLanding: () => void): void {
    const { from, end, size } = way;
    this.flare(way);
    find.position.copyFrom(from);
    find.scale.set(FALL.from);
    tween(find, this).to({ scale: size }, FALL.growMs, Ease.backOut);
    tween(find, this).to({ x: end.x }, FALL.ms, Ease.sineOut);
    tween(find, this)
      .to({ y: end.y }, FALL.ms, Ease.cubicIn)
      .call(() => this.land(find, way, onLanding));
  }

  private present(find: Find, way: Way, onLanding: () => void): void {
    const { quality, from, end, size } = way;
    const rare = rarity(quality);
    const middle = this.place(0, BEST.above);
    this.flare(way);
    find.position.copyFrom(from);
    find.scale.set(FALL.from);
    const rays = lightUp(find, 'altarRays', quality, BEST.rays + RARE.rays * rare);
    spreadRays(rays, find);
    if (rare) {
      this.sparks = this.layer.addChild(new Scraps(0));
      const ground = { x: middle.x, y: end.y };
      const tint = getQualityColor(quality);
      this.sparks.throw('glints', Math.ceil(RARE.sparks * rare), ground, { height: end.y - middle.y, tint });
    }
    tween(find, this)
      .to({ x: middle.x, y: middle.y, scale: size * (BEST.size + RARE.size * rare) }, BEST.popMs, Ease.backOut)
      .wait(BEST.aloneMs)
      .to({ x: end.x, y: end.y, scale: size * BEST.landing }, BEST.fallMs, Ease.sineIn)
      .call(() => this.land(find, way, onLanding));
  }

  private land(find: Find, { quality, isBest, size }: Way, onLanding: () => void): void {
    find.scale.set(LANDED.wide * find.scale.x, LANDED.high * find.scale.y);
    tween(find, this).to({ scale: size }, LANDED.ms, Ease.backOut);
    const shakes = isBest ? BEST.shakes + Math.round(RARE.shakes * rarity(quality)) : 1;
    App.ShockUtils.shock(App.ShockUtils.MAP, this.altar, shakes);
    App.SoundManager.playEffect('pick');
    onLanding();
  }

  private flare({ from, quality, isBest }: Way): void {
    const star = this.layer.addChild(new StarLight(colourOf(quality)));
    this.stars.push(star);
    star.position.copyFrom(from);
    star.scale.set(STAR.from);
    star.alpha = 1;
    tween(star, this).to({ scale: STAR.flare * (isBest ? BEST.star : 1), alpha: 0 }, STAR.ms, Ease.cubicOut);
  }
}

const colourOf = (quality: number): string | number => getQualityColor(quality) ?? 'white';

/** From 0 for what is found everywhere to 1. */
const rarity = (quality: number): number => Math.min(1, (quality - RARE.from) / (RARE.to - RARE.from));

function lightUp(find: Find, src: string, quality: number, size?: number): UIImage {
  const light = Object.assign(new UIImage(), { src, color: colourOf(quality) });
  if (size) light.setSize(size, size);
  light.setAnchor(0.5);
  light.position.copyFrom(find.pivot);
  return find.addChildAt(light, find.getChildIndex(find.get('imgBg')));
}
