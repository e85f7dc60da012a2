import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { heightOf } from '#battle/effects/figurePoints';
import { TargetCircle } from '#battle/effects/TargetCircle';
import type { Moment } from '#battle/FightTime';
import { isAlive } from '#battle/Ranks';
import { BuffType } from '#consts/BuffType';
import { App } from '#framework/App';
import type { JoinerInfo } from '#model/JoinerInfo';

/** So long before he may strike again he rears up, and the ground glows where he will. */
const GATHERS_MS = 460;
/** From the beginning of his swing until it falls, and for how long he may have to wait for his turn. */
const [SWING_MS, WAITS_MS] = [400, 250];
/** Of the victim's height. */
const BREADTH = 0.62;

/** The blow of a lord that one sees coming. It is like any other for the fight. */
export class GreatBlow {
  private gathering: Moment | null = null;
  private circle: TargetCircle | null = null;
  /** Of the circle, which has gone before a blow that comes very late. */
  private place: PointData = { x: 0, y: 0 };

  constructor(private readonly battle: BaseCombatView) {}

  /** He has just struck. When his next blow is near, it is asked whether that is a great one. */
  prepare(lord: JoinerInfo, isGreat: () => boolean): void {
    const { time, sources } = this.battle;
    const due = sources.dueOf(lord);
    time.cancel(this.gathering);
    if (due === null) return;
    this.gathering = time.after(Math.max(0, due - time.now - GATHERS_MS), () => {
      if (isGreat()) this.gather(lord);
    });
  }

  private gather(lord: JoinerInfo): void {
    const { battle } = this;
    const { dashes, steps, _targets, _joiners, _battleSprite } = battle;
    const victim = _joiners.get(_targets.get(lord.id) ?? '');
    const canStrike = isAlive(lord) && lord.actBuff !== BuffType.DIZZINESS && !dashes.isOn(lord);
    if (battle._isEnd || !canStrike || !lord.spine || !victim?.spine || !isAlive(victim)) return;
    this.breakOff();
    dashes.isGreat = true;
    // He is still up when his swing begins.
    lord.spine.strike('Skill1', GATHERS_MS + WAITS_MS);
    App.SoundManager.playEffect('attack');
    const radius = BREADTH * heightOf(victim.spine) * victim.spine.scale.y;
    const { x, y } = steps.seenOf(victim);
    this.place = { x, y };
    this.circle = new TargetCircle(_battleSprite, this.place, radius, GATHERS_MS + SWING_MS, WAITS_MS);
  }

  /** His blow has fallen. Gives where, if it was a great one. */
  land(): PointData | null {
    const { dashes } = this.battle;
    if (!dashes.isGreat) return null;
    dashes.isGreat = false;
    this.circle?.burst();
    this.circle = null;
    return this.place;
  }

  /** He doesn't strike after all. */
  breakOff(): void {
    this.circle?.fade();
    this.clear();
  }

  clear(): void {
    const { time, dashes } = this.battle;
    time.cancel(this.gathering);
    dashes.isGreat = false;
    this.gathering = this.circle = null;
  }
}
