import { showReward } from '#display/rewardList';
import { platform } from '#engine/platform';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { BonusItem } from '#model/BonusItem';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import { UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

const stones = ['imgStone1', 'imgStone2', 'imgStone3'] as const;
const plants = ['imgPlant1', 'imgPlant2', 'imgPlant3'] as const;

/** Where the light gathers. */
const HEART = { x: 150, y: 56 };
const FLARE = 1.6;
const DARKNESS = 0.6;
const MOTES = 18;
/** From how far they come, and how long it takes them. */
const [REACH, WAY_MS] = [290, 800];

const FIND = { gap: 96, rise: 190 };
const [LEAP_MS, PAUSE_MS, LOOK_MS] = [420, 60, 350];

/** The altar in a cave: it draws light to itself, its stones tremble, and what was found leaps out of it. */
export class Altar {
  /** How much light has gathered, 0 to 1, and more in a flare. */
  light = 0;
  /** How much the stones tremble, 0 to 1. */
  unrest = 0;
  private readonly motes: UIImage[];
  private finds: UINode[] = [];
  private readonly step = () => this.draw(platform.now());

  /** The shade lies over the cave, so that the light shines. */
  constructor(
    private readonly parts: ComponentMap['caveAltar'],
    private readonly shade: UINode,
  ) {
    const light = parts.get('imgLight');
    light.origin.set(light.width / 2, HEART.y - light.y);
    for (const name of plants) {
      const plant = parts.get(name);
      plant.origin.set(plant.width / 2, plant.height * 0.78);
    }
    this.motes = Array.from({ length: MOTES }, () => {
      const mote = parts.addChild(Object.assign(new UIImage(), { src: 'altarMote' }));
      mote.setAnchor(0.5);
      return mote;
    });
  }

  start(): void {
    ticker.add(this.step);
  }

  stop(): void {
    stopTweens(this);
    this.light = this.unrest = 0;
    for (const find of this.finds) find.destroy();
    this.finds = [];
    ticker.remove(this.step);
  }

  rouse(light: number, unrest: number, ms: number): void {
    stopTweens(this);
    tween(this).to({ light, unrest }, ms);
  }

  /** Shows the finds one after another, and hands them on when the player has seen them. */
  burst(items: BonusItem[], done: (finds: UINode[]) => void): void {
    stopTweens(this);
    tween(this).to({ light: FLARE }, 120).to({ light: 0.5, unrest: 0 }, LEAP_MS);
    this.finds = items.map((item, index) => {
      const find = createComponent('cmpItemProp088');
      showReward(find, item);
      Object.assign(find, { alpha: 0, touchable: false });
      find.setAnchor(0.5);
      find.position.copyFrom(HEART);
      find.scale.set(0.2);
      const aside = index - (items.length - 1) / 2;
      tween(find, this)
        .wait(index * PAUSE_MS)
        .to({ alpha: 1 }, 0)
        .to(
          { x: HEART.x + aside * FIND.gap, y: HEART.y - FIND.rise + 12 * aside ** 2, scale: 1 },
          LEAP_MS,
          Ease.backOut,
        );
      return this.parts.addChild(find);
    });
    tween(this.parts, this)
      .wait(LEAP_MS + items.length * PAUSE_MS + LOOK_MS)
      .call(() => done(this.finds.splice(0)));
  }

  private draw(now: number): void {
    const { parts, light, unrest } = this;
    this.shade.alpha = DARKNESS * Math.min(1, light);
    const glow = parts.get('imgLight');
    glow.alpha = Math.min(1, light * (0.9 + 0.1 * Math.sin(now / 50)));
    glow.scale.set(0.5 + 0.7 * light);
    for (const [index, name] of stones.entries()) {
      parts
        .get(name)
        .pivot.set(5 * unrest * Math.sin(now / 17 + 2 * index), 7 * unrest * Math.abs(Math.sin(now / 31 + index)));
    }
    const { x, y } = parts.get('imgStone1').pivot;
    for (const [index, name] of plants.entries()) {
      const plant = parts.get(name);
      plant.pivot.set(x, 2 * y);
      plant.scale.y = 1 + 0.06 * light * Math.sin(now / 90 + 2 * index);
    }
    for (const [index, mote] of this.motes.entries()) this.placeMote(mote, index, now / WAY_MS + index * 0.37);
  }

  /** Each comes from a side of its own, again and again. */
  private placeMote(mote: UIImage, index: number, time: number): void {
    const age = time % 1;
    const angle = index * 2.4 + 0.9 * age;
    const way = REACH * (1 - age ** 2);
    mote.position.set(HEART.x + way * Math.cos(angle), HEART.y - 0.8 * way * Math.sin(angle));
    mote.alpha = this.light * Math.sin(Math.PI * age);
    mote.scale.set(2.4 - age);
  }
}
