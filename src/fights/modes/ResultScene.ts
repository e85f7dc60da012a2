import { GlobalCfg } from '#consts/GlobalCfg';
import { SpineType } from '#consts/SpineType';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { after } from '#engine/timers';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { fadeAway } from '#framework/fadeAway';
import { isAboveGround } from '#model/isAboveGround';
import { SpineSprite } from '#model/SpineSprite';
import { createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';
import type { UINode } from '#ui/UINode';

/** So far below the upper edge of the brush stroke he stands. */
const HERO = { scale: 1.28, below: 96 };
const GROUND = { scale: 1.4, ms: 180 };
const [LEAP_MS, STROKE_MS, REST_MS] = [260, 140, 200];
const WORD = { scale: 2.6, ms: 160 };
/** Its pictures are drawn and so come, but nothing stands there before the ground does. */
const UNSEEN = 0.01;

/** The end of a fight fills the screen with the winner's colour. The player's leader stands behind the word for it. */
export class ResultScene {
  private readonly ground = createComponent('resultGround');
  private hero: SpineSprite | null = null;

  constructor() {
    this.ground.setAnchor(0.5);
  }

  /** The window has just begun to spring open: its parts come one after another instead. */
  open(view: UIComponent, leader: string, isWon: boolean, onEntered: () => void): void {
    const [stroke, word] = [view.find('imgTitleBg')!, view.find('labTitle')!];
    const others = view.children.slice(view.getChildIndex(word) + 1);
    this.placeGround(view, isWon);
    const hero = this.placeHero(view, stroke, leader, isWon ? 'Joy' : 'Dizzy');
    stopTweens(view);
    view.alpha = UNSEEN;
    view.scale.set(1);
    stroke.origin.set(0, stroke.height / 2);
    stroke.scale.x = 0;
    word.origin.set(word.width / 2, word.height / 2);
    word.scale.set(WORD.scale);
    for (const part of [word, ...others]) part.alpha = 0;
    pictureMemory.whenSeen(() => {
      // It may have been closed unseen.
      if (hero !== this.hero) return;
      tween(this.ground).to({ alpha: 1, scale: 1 }, GROUND.ms, Ease.cubicOut);
      tween(view).to({ alpha: 1 }, GROUND.ms, Ease.cubicOut);
      tween(hero).to({ scale: 1 }, LEAP_MS, Ease.backOut);
      tween(stroke).to({ scaleX: 1 }, STROKE_MS, Ease.cubicOut);
      tween(word)
        .wait(STROKE_MS)
        .to({ alpha: 1 }, WORD.ms / 3);
      tween(word).wait(STROKE_MS).to({ scale: 1 }, WORD.ms, Ease.cubicIn);
      for (const part of others) tween(part).wait(STROKE_MS).to({ alpha: 1 }, REST_MS);
      tween(view)
        .wait(STROKE_MS + WORD.ms)
        .call(() => {
          App.ShockUtils.shock(App.ShockUtils.MAP, view, 2);
          onEntered();
        });
    });
  }

  close(): void {
    fadeAway(this.ground);
    const { hero } = this;
    this.hero = null;
    // He fades with the window.
    after(GlobalCfg.TWEEN_TIME, () => {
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
    ground.alpha = 0;
    ground.scale.set(GROUND.scale);
  }

  private placeHero(view: UIComponent, stroke: UINode, id: string, mood: string): SpineSprite {
    const { scale, below } = HERO;
    const hero = new SpineSprite(SpineType.CHAR, id, view.width / 2, stroke.y + below, scale, scale);
    this.hero = hero;
    view.addChildAt(hero, view.getChildIndex(stroke));
    hero.origin.set(view.width / 2, stroke.y + below);
    hero.scale.set(0.1);
    void hero.playAction(mood).then(() => {
      if (hero.ske) hero.ske.skel.shows = isAboveGround;
    });
    return hero;
  }
}
