import { BodyText } from '#battle/effects/BodyText';
import { isLord } from '#battle/isLord';
import type { EffectRole, Volume } from '#battle/looks/EffectOrder';
import { type ComingBlow, lifeAfter } from '#battle/looks/lifeAfter';
import { Solo } from '#battle/looks/Solo';
import { BattlePos } from '#consts/BattlePos';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';

/** So long before he falls a lord is no longer seen to strike. */
const QUIET_MS = 500;
/** When his own blow is so near, he is above his victim already: then he is seen to strike after all. */
const TOO_LATE_MS = 130;

/** The blow that fells a lord stands for itself: whoever is about to fall strikes nobody before the player's eyes. */
export class LastBlow extends Solo {
  private coming: ComingBlow[] = [];
  private own: ComingBlow | null = null;
  /** His blows of which only the loss is left. */
  private readonly brokenOff = new WeakSet<object>();
  private awedUntil = Number.NEGATIVE_INFINITY;

  /** For so long nobody is seen to strike the lord. What he loses meanwhile is still told. */
  awe(ms: number): void {
    this.awedUntil = this.battle.time.now + ms;
  }

  override begin(hit: ActRst, ms: number): boolean {
    const isSeen = super.begin(hit, ms);
    const { now } = this.battle.time;
    const blow = { hit, at: now + ms };
    if (isLord(hit.actor)) {
      this.own = blow;
      return !this.holdBack(hit.actor);
    }
    this.coming = this.coming.filter(({ at }) => at > now);
    this.coming.push(blow);
    const lord = this.own?.hit.actor;
    if (lord && this.own!.at > now + TOO_LATE_MS && this.holdBack(lord)) this.battle.dashes.recall(lord);
    return isSeen && !this.isAwed(hit);
  }

  /** Whether he will fall before one has understood whom he strikes. */
  private holdBack(lord: JoinerInfo): boolean {
    const { own, coming, battle, brokenOff } = this;
    const skill = own?.hit.skill;
    if (!own || !skill || brokenOff.has(skill) || lifeAfter(battle, coming, lord, own.at + QUIET_MS) > 0) return false;
    brokenOff.add(skill);
    return true;
  }

  override volumeOf(hit: ActRst): Volume {
    return this.isBrokenOff(hit) ? 'unseen' : super.volumeOf(hit);
  }

  override roleOf(hit: ActRst): EffectRole {
    return this.isBrokenOff(hit) ? 'leftOut' : super.roleOf(hit);
  }

  isBrokenOff(hit: ActRst): boolean {
    return (!!hit.skill && this.brokenOff.has(hit.skill)) || this.isAwed(hit);
  }

  private isAwed({ target }: ActRst): boolean {
    return isLord(target) && this.battle.time.now < this.awedUntil;
  }

  /** What he has done just before goes with him. Nobody of the team falls unseen. */
  override fell(hit: ActRst): void {
    super.fell(hit);
    const { target, skill } = hit;
    if (skill) this.brokenOff.delete(skill);
    if (!isLord(target)) return;
    this.awedUntil = Number.NEGATIVE_INFINITY;
    for (const { spine } of this.battle.ranks.aliveOf(BattlePos.LEFT)) {
      if (!spine) continue;
      McObject.fadeAll(spine);
      BodyText.leave(spine);
    }
  }

  override clear(): void {
    super.clear();
    this.coming = [];
    this.own = null;
    this.awedUntil = Number.NEGATIVE_INFINITY;
  }
}
