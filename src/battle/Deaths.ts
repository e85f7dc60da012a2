import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { BodyText } from '#battle/effects/BodyText';
import { showDust } from '#battle/effects/dust';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { showFarewell } from '#battle/effects/farewell';
import { halfOf, heightOf } from '#battle/effects/figurePoints';
import { remainsOf } from '#battle/effects/scrapManners';
import { isBetweenPeople } from '#battle/isBetweenPeople';
import { isLord } from '#battle/isLord';
import { inField } from '#battle/looks/inField';
import { isAlive } from '#battle/Ranks';
import { BattlePos } from '#consts/BattlePos';
import { CharType } from '#consts/CharType';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { UIUtils } from '#display/UIUtils';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';
import type { SpineSprite } from '#model/SpineSprite';
import { BuffUtils } from '#rules/BuffUtils';

/** Whoever falls closer to the edge slips inwards: he is longer than he was broad. */
const EDGE = 128;
/** Nobody is thrown so close to it that his hair or his ribbons would leave the picture. */
const CLEAR = 84;
/** Of his height: whoever is huge needs more room to lie in. */
const LENGTH = 0.6;
/** Of half his breadth: whoever drops flat gets broader. */
const FLAT = 1.45;
/**
 * How far whoever falls is thrown back and up, how long he rises and comes down, and how far behind his post he lies.
 * Monsters are heavy. Whoever towered over all only sinks back as he falls, and leaves the ground in front of him to those
 * who have beaten him. While others fight on, nobody lies in their way for longer than it takes to see him fall.
 */
const THROWN = {
  person: { back: 46, up: 34, upMs: 130, downMs: 190, behind: 20, liesMs: 620 },
  /** Between the rows, so that neither his leader hides him nor he his own. He comes down as he falls on his back. */
  dueller: { back: 22, up: 16, upMs: 260, downMs: 320, behind: 50, liesMs: 840 },
  monster: { back: 54, up: 40, upMs: 130, downMs: 190, behind: 0, liesMs: 1000 },
  lord: { back: 0, up: 0, upMs: 130, downMs: 190, behind: 60, liesMs: 1000 },
};
type Kind = keyof typeof THROWN;
/** In a duel one after another falls: who is next stands for so long first. */
const APART_MS = 420;
const SINK_MS = 520;
/** The blow has thrown it back already: so many seconds of its fall it need not rear up once more. */
const REARED = { from: 0.2, mix: 0.1 };
/** Pixels a ms: whoever is struck down before his victim is seen to fly back to his own. */
const FASTEST = 0.9;
/** Slots of what floats around whoever stands. */
const REGALIA = ['wheel', 'silk', 'ribbons'];
/** Who lies there is no longer part of the fight. */
const FADED = 0xd2d0dc;
const FADE_MS = 250;
/** What becomes of a person: light rises from where he lies, and he is gone in it. */
const ASCENT = { up: 54, ms: 400, fadeMs: 220 };
const PIECES = { each: 8, last: 14 };
/** The last one of a wave falls slowly. */
const LAST_FALL = { ms: 260, pace: 0.35 };
/** Of a monster on the screen. */
const USUAL_HEIGHT = 110;

/** What follows from a death. */
export class Deaths {
  /** Who falls last lies on the field until it is left, or the team marches on. */
  readonly fallen = new Set<SpineSprite>();

  private nextFallsAt = Number.NEGATIVE_INFINITY;

  constructor(private readonly battle: BaseCombatView) {}

  handle({ actor, target: dead }: ActRst): void {
    const { battle } = this;
    const { x, y } = this.middleOf(dead);
    this.layDown(dead, actor);
    battle.ranks.dismiss(dead);
    if (dead.pos === BattlePos.RIGHT) {
      battle._defeatEnemy++;
      // Only now its cell is free for those who wait.
      battle.refreshTargetOp();
      battle.hud?.updateDefeatEnemyTask();
      if (App.SceneManager.getCurrScene() === SceneConsts.Explore) {
        UIUtils.sendBattleApplyFunc(GameConst.COMMON_RIGHT_BONUS, x, y);
      }
    }
    battle.endBattle();
  }

  /** Those who attacked it look for somebody else, and their amulets may help them at once. */
  clearTargetsOn(id: string): void {
    const { _targets, _joiners } = this.battle;
    _targets.delete(id);
    for (const [other, target] of _targets) {
      if (target !== id) continue;
      _targets.set(other, null);
      const joiner = _joiners.get(other);
      if (joiner && isAlive(joiner)) BuffUtils.clearAmuletProcCooldowns(joiner);
    }
  }

  /** The record may be needed for the next fight; its figure stays. */
  private layDown(dead: JoinerInfo, killer: JoinerInfo): void {
    const { battle } = this;
    const { ranks } = battle;
    const { spine } = dead;
    if (!spine?.parent) return;
    if (dead.charType === CharType.MONSTER && !ranks.hasAlive(BattlePos.RIGHT)) this.slowDown(dead);
    dead.setSpine(null);
    EffeUtils.clearBuffEffe(spine);
    if (spine.ske) spine.ske.skel.shows = (slot) => !REGALIA.includes(slot);
    this.fallen.add(spine);
    const isLast = !ranks.hasAlive(dead.pos);
    const kind = kindOf(dead, killer);
    const waitMs = kind === 'dueller' && ranks.hasAlive(dead.pos) ? this.takeTurn() : 0;
    if (waitMs) {
      spine.ske?.skel.hold(waitMs);
      tween(spine, this)
        .wait(waitMs)
        .call(() => this.throwBack(dead, spine, killer));
    } else this.throwBack(dead, spine, killer);
    const isMonster = dead.charType === CharType.MONSTER;
    tween(spine, this)
      .wait(waitMs + THROWN[kind].liesMs)
      .call(() => {
        // Nobody lies behind those who cheer.
        if (battle._isEnd && (isLast || kind !== 'dueller')) return;
        if (isMonster) this.clearAway(spine);
        else this.ascend(spine);
      });
  }

  /** Gives how long he has to wait for it. */
  private takeTurn(): number {
    const { now } = this.battle.time;
    const waitMs = Math.min(APART_MS, Math.max(0, this.nextFallsAt - now));
    this.nextFallsAt = now + waitMs + APART_MS;
    return waitMs;
  }

  /** To behind his post, wherever he was when he was struck. */
  private throwBack(dead: JoinerInfo, spine: SpineSprite, killer: JoinerInfo): void {
    const size = spine.scale.y;
    const length = Math.max(LENGTH * heightOf(spine) * size, FLAT * halfOf(spine));
    const edge = Math.max(EDGE * size, length);
    const post = this.battle.steps.seenOf(dead);
    const kind = kindOf(dead, killer);
    const { back, up, behind, downMs, ...thrown } = THROWN[kind];
    const y = post.y - behind * size;
    // A monster sweeps whom it strikes off his feet, towards itself: nobody lands among his own then.
    const away = (dead.pos === BattlePos.LEFT && killer.charType !== CharType.MONSTER ? -back : back) * size;
    const upMs = Math.max(thrown.upMs, Math.hypot(spine.x - post.x, spine.y - post.y) / FASTEST);
    const isDueller = kind === 'dueller';
    const to = inField(isDueller ? post.x : post.x + away, edge);
    const thrownTo = inField(post.x + away, CLEAR * size);
    const slide = tween(spine, this);
    // Only his feet slip inwards then: his head comes down where the blow has thrown him.
    if (isDueller) slide.to({ x: thrownTo }, upMs, Ease.sineOut).to({ x: to }, downMs, Ease.cubicIn);
    else slide.to({ x: to }, upMs + downMs, Ease.sineOut);
    if (kind === 'monster') this.collapse(spine, upMs + downMs);
    // What has struck it doesn't hang where it stood.
    if (kind === 'monster') McObject.fadeAll(spine, upMs);
    const way = tween(spine, this);
    if (up) way.to({ y: Math.min(spine.y, y) - up * size }, upMs, Ease.sineOut);
    way
      .to({ y }, up ? downMs : SINK_MS, up ? Ease.sineIn : Ease.cubicIn)
      .call(() => this.land(spine, { x: to, y }, kind, killer));
  }

  private land(spine: SpineSprite, { x, y }: PointData, kind: Kind, killer: JoinerInfo): void {
    if (!spine.parent) return;
    spine.zIndex = y;
    if (spine.ske) spine.ske.skel.tint = FADED;
    if (kind === 'monster' || kind === 'lord') BodyText.leave(spine);
    if (kind === 'monster') {
      // What has struck it doesn't play on over its body.
      McObject.fadeAll(spine);
      this.burst(spine, killer);
    } else showDust(spine.parent, x, y, spine.scale.y);
  }

  /** It leans back as the blow has left it until it lies there. */
  private collapse({ ske }: SpineSprite, ms: number): void {
    if (!ske) return;
    const { skel } = ske;
    stopTweens(skel);
    tween(skel).to({ x: 0, y: 0, rotation: 0 }, ms, Ease.cubicIn);
    if (skel.playing) skel.play(skel.playing, { times: 1, ...REARED });
  }

  /** The last one of a wave falls. */
  private slowDown(dead: JoinerInfo): void {
    const { scenery, _joiners } = this.battle;
    for (const { spine } of _joiners.values()) spine?.ske?.skel.hold(LAST_FALL.ms, LAST_FALL.pace);
    if (!isLord(dead)) App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 1);
  }

  /** As it comes down, what it was made of flies on in the direction of the blow. */
  private burst(figure: SpineSprite, { pos }: JoinerInfo): void {
    const { scenery, _isEnd } = this.battle;
    const tall = heightOf(figure) * figure.scale.y;
    scenery.scraps?.throw(remainsOf(figure.spineId), _isEnd ? PIECES.last : PIECES.each, figure, {
      side: pos === BattlePos.LEFT ? 1 : -1,
      size: Math.sqrt(tall / USUAL_HEIGHT),
      height: tall / 2,
    });
  }

  private ascend(figure: SpineSprite): void {
    const { ms, fadeMs } = ASCENT;
    const up = ASCENT.up * figure.scale.y;
    showFarewell(figure, this.battle.scenery.scraps, up, ms);
    tween(figure, this).to({ y: figure.y - up }, ms, Ease.sineInOut);
    tween(figure, this)
      .to({ alpha: 0 }, fadeMs)
      .call(() => this.remove(figure));
  }

  private clearAway(figure: SpineSprite, pace = 0): void {
    tween(figure, this)
      .to({ alpha: 0, x: figure.x - pace * FADE_MS }, FADE_MS)
      .call(() => this.remove(figure));
  }

  /** They fade, and a land that moves takes them along: nobody walks through them. */
  passBy(): void {
    const { landscape } = this.battle.scenery;
    stopTweens(this);
    for (const figure of this.fallen) this.clearAway(figure, landscape?.isMoving ? landscape.pace : 0);
  }

  clear(): void {
    stopTweens(this);
    for (const figure of this.fallen) this.remove(figure);
  }

  private remove(figure: SpineSprite): void {
    figure.reclaim();
    this.fallen.delete(figure);
  }

  /** On the stage, at his post: there he will lie. */
  private middleOf(dead: JoinerInfo): PointData {
    const { spine } = dead;
    if (!spine?.parent) return { x: 0, y: 0 };
    const { x, y } = this.battle.steps.seenOf(dead);
    return spine.parent.toGlobal({ x, y: y - (heightOf(spine) * spine.scale.y) / 2 });
  }
}

function kindOf(dead: JoinerInfo, killer: JoinerInfo): Kind {
  if (isLord(dead)) return 'lord';
  if (dead.charType === CharType.MONSTER) return 'monster';
  return isBetweenPeople(dead, killer) ? 'dueller' : 'person';
}
