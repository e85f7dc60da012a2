import { showImpact } from '#battle/effects/impact';
import { showHitStar } from '#battle/effects/trace';
import { EffectOrder, type EffectRole, type Volume } from '#battle/looks/EffectOrder';
import { type ComingBlow, lifeAfter, reachesAll } from '#battle/looks/lifeAfter';
import { showGraze } from '#battle/looks/showHit';
import { pendingHp } from '#battle/pendingHp';
import { isHeal } from '#battle/skillEffects';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { JoinerType } from '#consts/JoinerType';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';

/** Between two blows of partners that are seen to meet the same one. */
const APART_MS = 250;
/** Whoever has been seen to strike leaves the next blow in vain to others. */
const RESTS_MS = 1000;
/** A monster strikes back at whoever stands before it so soon, or sooner if it is about to fall; or with its own next blow. */
const ANSWERS_MS = [200, 90];
const OWN_MS = 320;
/** So long does he stay for it. */
const LINGERS_MS = 110;

interface Blow extends ComingBlow {
  /** Whom the player sees it strike; none when whoever strikes holds his arm. */
  aim: JoinerInfo | null;
}

/**
 * Waves fall fast, and all strike the same monster. The player sees each blow meet somebody who still stands: who would come
 * too late turns to another one, or holds his arm. For the fight nobody changes his target.
 */
export class OneEach extends EffectOrder {
  private readonly blows = new Map<SkillInfo, Blow>();

  override begin(hit: ActRst, ms: number): boolean {
    const { now } = this.battle.time;
    for (const [skill, { at }] of this.blows) if (at < now - RESTS_MS) this.blows.delete(skill);
    const at = now + ms;
    const aim =
      hit.actor.pos === BattlePos.LEFT ? this.choose(hit, at) : this.threatens(hit.actor, at) ? hit.target : null;
    if (hit.skill) this.blows.set(hit.skill, { hit, at, aim });
    if (aim && aim !== hit.target && leaps(hit.actor) && !reachesAll(hit))
      this.feign(new ActRst(hit.actor, aim, null), ms);
    return aim !== null;
  }

  /** A monster is seen to strike when it stands there, and will be able to do so. */
  private threatens(monster: JoinerInfo, at: number): boolean {
    return !this.battle.steps.isWalking(monster) && !this.falls(monster, at);
  }

  private choose(hit: ActRst, at: number): JoinerInfo | null {
    const { ranks, dashes } = this.battle;
    const { actor, target, skill } = hit;
    if (skill && isHeal(skill)) return target;
    const isTooLate = this.falls(target, at);
    const stands = isTooLate ? ranks.aliveOf(BattlePos.RIGHT).find((one) => !this.falls(one, at)) : target;
    // A blow at somebody out of reach would seem to miss.
    if (leaps(actor)) return stands && dashes.canLeap(actor) ? stands : null;
    if (reachesAll(hit)) return stands ? target : null;
    if (actor.leader === 1) return isTooLate ? null : target;
    if (isTooLate) return this.turn(hit, at);
    return this.isFree(target, at) || this.fells(hit, at) ? target : null;
  }

  /** To somebody who will still stand. */
  private turn({ actor, target, skill }: ActRst, at: number): JoinerInfo | null {
    for (const { hit, aim } of this.blows.values()) if (hit.actor === actor && hit.skill !== skill && aim) return null;
    const others = this.battle.ranks.aliveOf(BattlePos.RIGHT);
    return others.find((one) => one !== target && !this.falls(one, at) && this.isFree(one, at)) ?? null;
  }

  /** Nobody else is seen to strike it at that moment. */
  private isFree(one: JoinerInfo, at: number): boolean {
    for (const blow of this.blows.values()) if (blow.aim === one && Math.abs(at - blow.at) < APART_MS) return false;
    return true;
  }

  private falls(one: JoinerInfo, at: number): boolean {
    return lifeAfter(this.battle, this.blows.values(), one, at) <= 0;
  }

  private fells(hit: ActRst, at: number): boolean {
    const { battle, blows } = this;
    return lifeAfter(battle, blows.values(), hit.target, at) <= battle.hits.foresee(hit, hit.target);
  }

  /** What flies leaves later than its archer has drawn: whoever was to be struck may be about to fall by then. */
  override aimOf(hit: ActRst): JoinerInfo {
    const blow = hit.skill && this.blows.get(hit.skill);
    if (!blow?.aim) return hit.target;
    if (blow.aim === hit.target && !reachesAll(hit) && this.falls(hit.target, blow.at - 1))
      blow.aim = this.turn(hit, blow.at) ?? hit.target;
    return blow.aim;
  }

  /** Whoever has done it isn't seen to stand there idly. */
  override fell(hit: ActRst): void {
    const blow = hit.skill && this.blows.get(hit.skill);
    if (!blow || this.volumeOf(hit) !== 'unseen') return;
    blow.aim = hit.target;
    const { spine } = hit.actor;
    if (!spine?.isStriking) spine?.strike('Attack', 0);
  }

  /** Nobody is seen to evade a monster that hasn't come to him. */
  override missed({ actor, target, skill }: ActRst): void {
    const blow = skill && this.blows.get(skill);
    if (blow && actor.pos === BattlePos.RIGHT && !this.battle.dashes.isUpon(actor, target)) blow.aim = null;
  }

  /** All have fallen: whoever still draws back his arm lowers it. */
  breakOff(): void {
    const { time, dashes } = this.battle;
    for (const { hit, at } of this.blows.values())
      if (at > time.now && hit.actor.pos === BattlePos.LEFT) dashes.recall(hit.actor);
  }

  override volumeOf(hit: ActRst): Volume {
    const blow = hit.skill && this.blows.get(hit.skill);
    if (!blow) return 'usual';
    if (blow.aim === hit.target) return leaps(hit.actor) ? 'loud' : 'usual';
    return blow.aim && reachesAll(hit) ? 'usual' : 'unseen';
  }

  /** Whoever leaps needs no spell, and of all others only the leader's is shown in full. */
  override roleOf(hit: ActRst, rank: number): EffectRole {
    const { actor, target, skill } = hit;
    const isVain = !pendingHp(target) && !reachesAll(hit);
    if (isVain || leaps(actor) || this.volumeOf(hit) === 'unseen') return 'leftOut';
    const blow = skill && this.blows.get(skill);
    // Whoever only turns to somebody draws the eye from nobody.
    if (blow && blow.hit.target !== target) return 'aside';
    if (actor.pos === BattlePos.LEFT && actor.leader !== 1) return this.isLed ? 'hinted' : 'aside';
    // What fells somebody goes before all else.
    return super.roleOf(hit, blow && this.falls(target, blow.at) ? rank + 1 : rank);
  }

  override lingersMs({ actor }: ActRst): number {
    return leaps(actor) ? LINGERS_MS : 0;
  }

  /** Whomever a monster strikes reels. */
  override told({ actor, target, skill, rst }: ActRst): void {
    if (actor.pos === BattlePos.RIGHT && rst?.atk && rst.buff !== BuffType.DODGE) reel(target);
    if (leaps(actor) && skill && this.blows.get(skill)?.aim === target) this.answer(target, actor);
  }

  private feign(leap: ActRst, ms: number): void {
    this.battle.time.after(ms, () => {
      if (!pendingHp(leap.target) || !pendingHp(leap.actor)) return;
      showGraze(leap);
      this.answer(leap.target, leap.actor);
    });
  }

  /** With the blow that it has begun, if there is one. That is only seen: the blow hits whom it has to. */
  private answer(monster: JoinerInfo, striker: JoinerInfo): void {
    const { time } = this.battle;
    const { now } = time;
    const stands = (at: number) => !this.falls(monster, at);
    const isNext = ({ hit, at }: Blow) => hit.actor === monster && at > now && at <= now + OWN_MS && stands(at);
    const own = [...this.blows.values()].find(isNext);
    const at = own?.at ?? ANSWERS_MS.map((ms) => now + ms).find(stands);
    if (!at) return;
    if (own) own.aim = striker;
    else monster.spine?.strike('Attack', at - now);
    time.after(at - now, () => {
      if (!pendingHp(monster)) return;
      if (monster.spine && striker.spine) {
        showImpact(striker.spine, monster.spine, 'heavy', 0);
        showHitStar(monster.spine, striker.spine);
      }
      reel(striker);
    });
  }

  override clear(): void {
    super.clear();
    this.blows.clear();
  }
}

/** To strike hand to hand. */
const leaps = ({ pos, type, leader }: JoinerInfo): boolean =>
  pos === BattlePos.LEFT && type === JoinerType.WARRIOR && leader !== 1;

function reel(struck: JoinerInfo): void {
  if (pendingHp(struck)) struck.spine?.playOnce('Hit');
}
