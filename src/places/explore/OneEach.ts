import { EffectOrder, type EffectRole, type Volume } from '#battle/EffectOrder';
import { type ComingBlow, lifeAfter, reachesAll } from '#battle/lifeAfter';
import { pendingHp } from '#battle/pendingHp';
import { isHeal } from '#battle/skillEffects';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { JoinerType } from '#consts/JoinerType';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';

/** Between two blows of partners that are seen to meet the same one. */
const APART_MS = 250;
/** Whoever has been seen to strike leaves the next blow in vain to others. */
const RESTS_MS = 1000;

interface Blow extends ComingBlow {
  /** Whom the player sees it strike; none when whoever strikes holds his arm. */
  aim: JoinerInfo | null;
}

/**
 * Waves fall fast, and all strike the same monster. The player sees each blow meet somebody who still stands: who would come
 * too late turns to another one, or holds his arm. For the fight nobody changes his target.
 */
export class OneEach extends EffectOrder {
  private struck: JoinerInfo | null = null;
  private readonly blows = new Map<SkillInfo, Blow>();

  override begin(hit: ActRst, ms: number): boolean {
    const { now } = this.battle.time;
    for (const [skill, { at }] of this.blows) if (at < now - RESTS_MS) this.blows.delete(skill);
    const at = now + ms;
    const aim =
      hit.actor.pos === BattlePos.LEFT ? this.choose(hit, at) : this.threatens(hit.actor, at) ? hit.target : null;
    if (hit.skill) this.blows.set(hit.skill, { hit, at, aim });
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
    if (reachesAll(hit)) return ranks.aliveOf(BattlePos.RIGHT).some((one) => !this.falls(one, at)) ? target : null;
    const isTooLate = this.falls(target, at);
    if (actor.leader === 1) return isTooLate ? null : target;
    const counts = this.isFree(target, at) || this.fells(hit, at);
    // A blow at somebody out of reach would seem to miss.
    if (actor.type === JoinerType.WARRIOR) return !isTooLate && counts && dashes.canLeap(actor) ? target : null;
    if (isTooLate) return this.turn(hit, at);
    return counts ? target : null;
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

  override volumeOf(hit: ActRst): Volume {
    const blow = hit.skill && this.blows.get(hit.skill);
    return !blow || blow.aim === hit.target || (blow.aim && reachesAll(hit)) ? 'usual' : 'unseen';
  }

  override roleOf(hit: ActRst, rank: number): EffectRole {
    const isVain = !pendingHp(hit.target) && !reachesAll(hit);
    if (isVain || this.volumeOf(hit) === 'unseen') return 'leftOut';
    // Whoever only turns to somebody draws the eye from nobody.
    if (hit.skill && this.blows.get(hit.skill)?.hit.target !== hit.target) return 'aside';
    const role = super.roleOf(hit, hit.actor.leader === 1 ? rank + 1 : rank);
    if (role === 'leads') this.struck = hit.target;
    else if (hit.target === this.struck && !reachesAll(hit)) return 'leftOut';
    return role;
  }

  /** Whomever a monster strikes reels. */
  override told({ actor, target, rst }: ActRst): void {
    const isStruck = actor.pos === BattlePos.RIGHT && rst?.atk && rst.buff !== BuffType.DODGE;
    if (isStruck && pendingHp(target)) void target.spine?.playActionWithNext('Hit', target.spine.rest, 1, 0.1, 0);
  }

  override clear(): void {
    super.clear();
    this.blows.clear();
  }
}
