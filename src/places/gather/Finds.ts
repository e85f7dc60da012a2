import type { PointData } from 'pixi.js';
import { getQualityColor } from '#display/qualities';
import { showReward } from '#display/rewardList';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { BonusItem } from '#model/BonusItem';
import { readWhole } from '#model/readRecord';
import { spreadRays } from '#places/gather/spreadRays';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import { UIImage } from '#ui/UIImage';

/** How far above the foot of the screen they hang, and lie. A few are larger than many. */
const ROW = { pitch: 100, above: 620, floor: 236, few: 4, large: 1.25 };
const [POP_MS, HANG_MS, PAUSE_MS, FALL_MS] = [240, 120, 110, 230];
/** What lands is flat for a moment. */
const LANDED = { wide: 1.14, high: 0.84, ms: 130 };
/** The player looks at them before he reads. */
const LOOK_MS = 600;
/** One of that quality comes after the others, harder, and with rays of its own. */
const RARE = { from: 4, afterMs: 180, shakes: 3 };

type Find = ComponentMap['cmpItemProp088'];

/** What a cave gives: springs out of lights into a row, falls to the floor and lies there as large as it was. */
export class Finds {
  private finds: Find[] = [];

  constructor(private readonly altar: ComponentMap['caveAltar']) {}

  /** The lights stand from left to right. `onLanding` is told where on the altar's own scale a foot meets the floor. */
  show(
    items: BonusItem[],
    lights: PointData[],
    onLanding: (foot: PointData) => void,
    done: (finds: Find[]) => void,
  ): void {
    const size = items.length > ROW.few ? 1 : ROW.large;
    const qualities = items.map(({ quality }) => readWhole(quality, 1, 10));
    const waits = qualities.map((quality, index) =>
      quality >= RARE.from ? items.length * PAUSE_MS + RARE.afterMs : index * PAUSE_MS,
    );
    this.finds = items.map((item, index) => {
      const light = lights[Math.floor(((index + 0.5) * lights.length) / items.length)];
      const find = this.spring(item, qualities[index], light);
      const aside = (index - (items.length - 1) / 2) * ROW.pitch * size;
      const place = find.parent!.toLocal({ x: stage.width / 2 + aside, y: stage.height - ROW.above }, stage);
      tween(find, this).to({ x: place.x, y: place.y, scale: size }, POP_MS, Ease.backOut);
      return find;
    });
    for (const [index, find] of this.finds.entries()) {
      tween({}, this)
        .wait(POP_MS + HANG_MS + waits[index])
        .call(() => this.drop(find, qualities[index], onLanding));
    }
    App.SoundManager.playEffect('soulGet');
    tween({}, this)
      .wait(POP_MS + HANG_MS + Math.max(0, ...waits) + FALL_MS + LOOK_MS)
      .call(() => done(this.finds.splice(0)));
  }

  clear(): void {
    stopTweens(this);
    for (const find of this.finds.splice(0)) find.destroy();
  }

  /** With the light of its quality behind it. */
  private spring(item: BonusItem, quality: number, light: PointData): Find {
    const find = this.altar.parent!.addChild(createComponent('cmpItemProp088'));
    showReward(find, item);
    find.touchable = false;
    find.setAnchor(0.5);
    find.position.copyFrom(find.parent!.toLocal(light, this.altar));
    find.scale.set(0.2);
    lightUp(find, 'altarGlow', quality);
    return find;
  }

  private drop(find: Find, quality: number, onLanding: (foot: PointData) => void): void {
    const size = find.scale.x;
    const isRare = quality >= RARE.from;
    const { y } = find.parent!.toLocal({ x: 0, y: stage.height - ROW.floor }, stage);
    tween(find, this)
      .to({ y }, FALL_MS, Ease.cubicIn)
      .call(() => {
        onLanding(this.altar.toLocal({ x: find.x, y: y + (size * find.height) / 2 }, find.parent!));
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
