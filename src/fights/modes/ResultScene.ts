import { Graphics } from 'pixi.js';
import { Scraps } from '#battle/effects/Scraps';
import { GlobalCfg } from '#consts/GlobalCfg';
import { SpineType } from '#consts/SpineType';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { after } from '#engine/timers';
import { Ease, stopTweens, tween } from '#engine/tween';
import { CoinRain } from '#fights/modes/CoinRain';
import { HeldGold } from '#fights/modes/HeldGold';
import { HeldHammer } from '#fights/modes/HeldHammer';
import { isUnarmed } from '#fights/modes/isUnarmed';
import { App } from '#framework/App';
import { fadeAway } from '#framework/fadeAway';
import { isAboveGround } from '#model/isAboveGround';
import { SpineSprite } from '#model/SpineSprite';
import { createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';
import type { UINode } from '#ui/UINode';

/** How large he is, how far below the upper edge of the brush stroke he stands, and how high the middle of the sign is. */
const HERO = { won: 1.16, lost: 1.5, below: 96, sign: 270 };
/** So far beside the middle stands whoever has lost: his broken weapon is on the other side. */
const ASIDE = 146;
/** How far below the middle of the screen the window lies, as a share of what is free there. */
const LOWER = 0.4;
/** The ground opens as a ring of light, and covers the field. */
const RING = { radius: 100, ms: 280 };
const RIM = [
  { width: 22, color: '#FFD070', alpha: 0.35 },
  { width: 13, color: '#FFE08A', alpha: 0.6 },
  { width: 5, color: '#FFFBE8', alpha: 1 },
];
/** Only then he is there: nobody sees him twice. */
export const LEAP = { afterMs: 250, ms: 200, from: 0.5 };
const REST_MS = 200;
const SPLASHES = 20;
/** It falls before his feet, and the stroke spreads under it meanwhile. */
const WORD = { scale: 1.7, afterMs: 430, ms: 130 };
/** Its pictures are drawn and so come, but nothing stands there before the ground does. */
const UNSEEN = 0.01;

/** The end of a fight fills the screen with the winner's colour. The player's leader stands behind the word for it. */
export class ResultScene {
  private readonly ground = createComponent('resultGround');
  private hero: SpineSprite | null = null;
  private hammer: HeldHammer | null = null;
  private gold: HeldGold | null = null;
  private rain: CoinRain | null = null;
  /** While it opens the ground. */
  private ring: Graphics[] = [];

  /** Whoever has won by the hammer holds it, and the gold that it has brought. */
  constructor(private readonly isByHammer: boolean) {
    this.ground.setAnchor(0.5);
  }

  /** The window has just begun to spring open: its parts come one after another instead. */
  open(view: UIComponent, leader: string, isWon: boolean, onEntered: () => void): void {
    const [stroke, word] = [view.find('imgTitleBg')!, view.find('labTitle')!];
    const others = view.children.slice(view.getChildIndex(word) + 1);
    this.placeGround(view, isWon);
    const hero = this.placeHero(view, stroke, leader, isWon);
    stopTweens(view);
    view.alpha = UNSEEN;
    view.scale.set(1);
    view.y += Math.max(0, (LOWER * (stage.height - view.height)) / 2);
    stroke.origin.set(stroke.width / 2, stroke.height / 2);
    stroke.scale.set(0);
    word.origin.set(word.width / 2, word.height / 2);
    word.scale.set(WORD.scale);
    for (const part of [word, ...others]) part.alpha = 0;
    pictureMemory.whenSeen(() => {
      // It may have been closed unseen.
      if (hero !== this.hero) return;
      this.openGround(view.y - view.pivot.y + hero.origin.y - HERO.sign);
      view.alpha = 1;
      hero.scale.set(0);
      tween(hero).wait(LEAP.afterMs).to({ scale: LEAP.from }, 0).to({ scale: 1 }, LEAP.ms, Ease.backOut);
      tween(stroke).wait(WORD.afterMs).to({ scale: 1 }, WORD.ms, Ease.backOut);
      tween(word)
        .wait(WORD.afterMs)
        .to({ alpha: 1 }, WORD.ms / 3);
      tween(word)
        .wait(WORD.afterMs)
        .to({ scale: 1 }, WORD.ms, Ease.cubicIn)
        .call(() => {
          if (hero !== this.hero) return;
          splash(view, stroke, isWon);
          for (const part of others) tween(part).to({ alpha: 1 }, REST_MS);
          if (isWon && this.isByHammer) this.letCoinsRain();
          onEntered();
        });
    });
  }

  close(): void {
    fadeAway(this.ground);
    const { hero, hammer, gold, rain } = this;
    this.hero = this.hammer = this.gold = this.rain = null;
    // He fades with the window.
    after(GlobalCfg.TWEEN_TIME, () => {
      hammer?.reclaim();
      gold?.destroy();
      rain?.destroy();
      if (!hero?.destroyed) hero?.reclaim();
    });
  }

  private placeGround(view: UIComponent, isWon: boolean): void {
    const { ground } = this;
    ground.pages('side').selectedPage = isWon ? 'won' : 'lost';
    ground.fillStage();
    ground.position.set(stage.width / 2, stage.height / 2);
    stage.addChildAt(ground, stage.getChildIndex(view));
    stopTweens(ground);
    this.showWhole();
    ground.alpha = 0;
  }

  private openGround(y: number): void {
    const { ground } = this;
    const hole = new Graphics().circle(0, 0, RING.radius).fill('white');
    const rim = new Graphics();
    for (const look of RIM) rim.circle(0, 0, RING.radius).stroke({ ...look, alignment: 1 });
    const reach = Math.hypot(stage.width / 2, Math.max(y, stage.height - y)) / RING.radius;
    this.ring = [hole, rim];
    ground.alpha = 1;
    ground.mask = hole;
    ground.addChild(hole, rim);
    for (const part of this.ring) {
      part.position.set(stage.width / 2, y);
      part.scale.set(0);
      tween(part, ground).to({ scale: 1.1 * reach }, RING.ms, Ease.sineIn);
    }
    tween({}, ground)
      .wait(RING.ms)
      .call(() => this.showWhole());
  }

  /** On the ground, behind all else. */
  private letCoinsRain(): void {
    const { ground } = this;
    this.rain = ground.addChild(new CoinRain(ground.width, ground.height));
  }

  private showWhole(): void {
    this.ground.mask = null;
    for (const part of this.ring.splice(0)) part.destroy();
  }

  private placeHero(view: UIComponent, stroke: UINode, id: string, isWon: boolean): SpineSprite {
    const { below } = HERO;
    const x = view.width / 2 - (isWon ? 0 : ASIDE);
    const scale = isWon ? HERO.won : HERO.lost;
    const hero = new SpineSprite(SpineType.CHAR, id, x, stroke.y + below, scale, scale);
    this.hero = hero;
    view.addChildAt(hero, view.getChildIndex(stroke));
    hero.origin.set(x, stroke.y + below);
    hero.scale.set(0.1);
    void hero.playAction(isWon ? 'Proud' : 'Dizzy').then(() => {
      if (!hero.ske) return;
      // His weapon lies there broken.
      hero.ske.skel.shows = isWon ? isAboveGround : isUnarmed;
      if (!isWon || !this.isByHammer || hero !== this.hero) return;
      this.hammer = new HeldHammer(hero);
      this.gold = new HeldGold(hero);
    });
    return hero;
  }
}

/** The word has fallen onto the stroke. */
function splash(view: UIComponent, stroke: UINode, isWon: boolean): void {
  const middle = { x: view.width / 2, y: stroke.y + stroke.height / 2 };
  const scraps = view.addChildAt(new Scraps(0), view.getChildIndex(stroke));
  scraps.throw(isWon ? 'glints' : 'dust', SPLASHES, middle, { size: 1.6 });
  App.ShockUtils.shock(App.ShockUtils.MAP, view, 2);
}
