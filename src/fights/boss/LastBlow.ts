import { EffectOrder, type EffectRole, type Volume } from '#battle/EffectOrder';
import { BodyText } from '#battle/effects/BodyText';
import { isLord } from '#battle/isLord';
import { type ComingBlow, lifeAfter } from '#battle/lifeAfter';
import { BattlePos } from '#consts/BattlePos';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';

/** So long before he falls a lord is no longer seen to strike. */
const QUIET_MS = 500;
/** When his own blow is so near, he is above his victim already: then he is seen to strike after all. */
const TOO_LATE_MS = 130;

/** The blow that fells a lord stands for itself: whoever is about to fall strikes nobody before the player's eyes. */
export class LastBlow extends EffectOrder {
  private coming: ComingBlow[] = [];
  private own: ComingBlow | null = null;
  /** His blows of which only the loss is left. */
  private readonly held = new WeakSet<object>();

  override begin(hit: ActRst, ms: number): boolean {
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
    return true;
  }

  /** Whether he will fall before one has understood whom he strikes. */
  private holdBack(lord: JoinerInfo): boolean {
    const { own, coming, battle, held } = this;
    const skill = own?.hit.skill;
    if (!own || !skill || held.has(skill) || lifeAfter(battle, coming, lord, own.at + QUIET_MS) > 0) return false;
    held.add(skill);
    return true;
  }

  override volumeOf({ skill }: ActRst): Volume {
    return skill && this.held.has(skill) ? 'unseen' : 'usual';
  }

  override roleOf(hit: ActRst, rank: number): EffectRole {
    return this.volumeOf(hit) === 'unseen' ? 'leftOut' : super.roleOf(hit, rank);
  }

  /** What he has done just before goes with him. Nobody of the team falls unseen. */
  override fell({ target, skill }: ActRst): void {
    if (skill) this.held.delete(skill);
    if (!isLord(target)) return;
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
  }
}
