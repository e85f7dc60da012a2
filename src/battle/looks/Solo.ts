import type { BaseCombatView } from '#battle/BaseCombatView';
import { isLord } from '#battle/isLord';
import { EffectOrder, type EffectRole, type Volume } from '#battle/looks/EffectOrder';
import { pendingHp } from '#battle/pendingHp';
import { ActType } from '#consts/ActType';
import { JoinerType } from '#consts/JoinerType';
import { Range } from '#consts/Range';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { skillEntry } from '#rules/skillEntry';

/** What a blow has done is looked at for so long, and so is a fall. */
const LOOK_MS = 330;
const FALL_MS = 900;
/** Nobody is seen to draw back his arm while somebody falls, a leader or another. */
const STILL_MS = { leader: 800, other: 640 };
/** The leaders go first: others and those who help wait so much longer, and whoever has just had his turn longest. */
const PATIENCE_MS = { others: 160, again: 420 };
const [RESTS_MS, DUE_MS] = [1500, 2200];
/** Beside them one companion after another is seen to strike, in such a time. */
const CHORUS_MS = 700;
/** Whoever has no more than such a share of his life left may fall to the next blow: one sees who strikes it. */
const IN_DANGER = 0.3;
/** What takes such a share of a life at once tells how much it was, and so does such a share of the greatest amount. */
const EVENT = 0.2;
const GREAT = 0.5;
/**
 * What is seen, whatever is seen already: a fall, then what a leader does with a heavy blow, or after a long time, then what
 * others do with a heavy one.
 */
const RANKS = { usual: 0, great: 1, leads: 2, fall: 3 };

/** With ten blows a second only one at a time is seen and heard in full. */
export class Solo extends EffectOrder {
  private blow: ActRst['skill'] = null;
  /** Nothing that ranks lower takes its place. */
  private rank = RANKS.usual;
  /** That a blow of this fight was sure to take. */
  private greatest = 0;
  /** What has been seen in full is felt in full, whatever has happened since. */
  private readonly seen = new WeakSet<object>();
  /** What companions do beside it. */
  private readonly chorus = new WeakSet<object>();
  /** When somebody has had a blow to himself. */
  private ledAt = new WeakMap<JoinerInfo, number>();
  /** Whoever should have leapt for it had no room. */
  private readonly held = new WeakSet<object>();
  private soloist: JoinerInfo | null = null;
  private endsAt = Number.NEGATIVE_INFINITY;
  private chorusFrom = Number.NEGATIVE_INFINITY;
  private stillUntil = Number.NEGATIVE_INFINITY;

  constructor(
    battle: BaseCombatView,
    /** Not two teams, but one against a lord: whoever leaps to him is seen anyway. */
    private readonly isAgainstLord = false,
  ) {
    super(battle);
  }

  override begin(hit: ActRst, ms: number): boolean {
    const { actor, target, skill } = hit;
    const { now } = this.battle.time;
    if (isLord(actor)) return true;
    // One still sees who has felled him, and nobody strikes whoever falls.
    if (isLord(target) && !pendingHp(target)) return false;
    if (this.leaps(actor) && skill && !this.battle.dashes.hasRoom(actor, ms)) {
      this.held.add(skill);
      return false;
    }
    if (!this.isAgainstLord && now < this.stillUntil) return false;
    const isGreat = this.isGreat(hit);
    const isFree = now >= this.endsAt + this.patienceOf(hit);
    const isDue = !this.isAgainstLord && this.restOf(actor) > DUE_MS;
    const rank = actor.leader === 1 && (isGreat || isDue) ? RANKS.leads : isGreat ? RANKS.great : RANKS.usual;
    // By the time a heavy blow falls, one has looked at what has landed now.
    const hasLanded = now >= this.endsAt - LOOK_MS;
    if (isFree || rank > this.rank || (isGreat && hasLanded && actor !== this.soloist)) {
      this.soloist = actor;
      this.ledAt.set(actor, now);
      this.give(skill, ms + LOOK_MS, rank);
      return true;
    }
    if (isGreat || this.isAgainstLord || target.hp <= IN_DANGER * target.maxHp) return true;
    if (now < this.chorusFrom) return false;
    this.chorusFrom = now + CHORUS_MS;
    if (skill) this.chorus.add(skill);
    return true;
  }

  private patienceOf({ actor, skill }: ActRst): number {
    if (!this.isAgainstLord && this.restOf(actor) < RESTS_MS) return PATIENCE_MS.again;
    return actor.leader !== 1 || actor === this.soloist || isHelp(skill) ? PATIENCE_MS.others : 0;
  }

  private restOf(joiner: JoinerInfo): number {
    return this.battle.time.now - (this.ledAt.get(joiner) ?? Number.NEGATIVE_INFINITY);
  }

  /** Between two teams only what reaches many, helps or takes much is: who casts all the time would always do the same. */
  override isGrand(hit: ActRst): boolean {
    if (this.isAgainstLord) return true;
    const { skill } = hit;
    return skill === this.blow && (skillEntry(skill)?.range === Range.ALL || this.rank > RANKS.usual);
  }

  /** Nobody falls unseen, whoever has struck him. */
  override fell({ skill, target }: ActRst): void {
    this.give(skill, FALL_MS, RANKS.fall);
    this.stillUntil = this.battle.time.now + (target.leader === 1 ? STILL_MS.leader : STILL_MS.other);
  }

  /** Whoever has done it doesn't stand there idly, unless one has seen it come; when somebody falls, not even then. */
  override told({ actor, target, skill }: ActRst): void {
    // He has been felled by another blow meanwhile.
    if (!pendingHp(target) && skill !== this.blow) return;
    const isKnown = skill && this.seen.has(skill) && pendingHp(target) > 0;
    if (!isKnown && actor.spine && !actor.spine.isStriking) actor.spine.strike('Attack', 0);
  }

  /** There is nothing to look at. */
  override missed({ skill }: ActRst): void {
    if (skill === this.blow && skillEntry(skill)?.range !== Range.ALL) this.endsAt = this.battle.time.now;
  }

  override roleOf(hit: ActRst): EffectRole {
    if (!this.isHeard(hit)) {
      if (isHelp(hit.skill) || this.isChorus(hit) || this.isGreat(hit)) return 'aside';
      return this.isAgainstLord ? 'hinted' : 'leftOut';
    }
    if (hit.skill) this.seen.add(hit.skill);
    return 'leads';
  }

  override volumeOf(hit: ActRst): Volume {
    if (this.isHeard(hit) || (hit.skill && this.seen.has(hit.skill))) return 'loud';
    const { rst, target, skill } = hit;
    if (isHelp(skill) || this.isChorus(hit) || (rst && this.isMuch(rst.atk, target))) return 'usual';
    // Between two teams whoever isn't seen to strike brings no number.
    return this.isAgainstLord ? 'hushed' : 'unseen';
  }

  private isChorus({ skill }: ActRst): boolean {
    return skill !== null && this.chorus.has(skill);
  }

  /** Whether one knows before it falls that it takes much. Of all that strike a lord none stands out. */
  private isGreat(hit: ActRst): boolean {
    if (this.isAgainstLord || isHelp(hit.skill)) return false;
    const least = this.battle.hits.foresee(hit, hit.target);
    this.greatest = Math.max(this.greatest, least);
    return this.isMuch(least, hit.target);
  }

  private isMuch(amount: number, { maxHp }: JoinerInfo): boolean {
    return amount >= EVENT * maxHp || (!this.isAgainstLord && amount > 0 && amount >= GREAT * this.greatest);
  }

  /** A lord strikes seldom, and nobody drowns him. */
  private isHeard({ actor, skill }: ActRst): boolean {
    return skill === this.blow || isLord(actor) || (this.leaps(actor) && !(skill && this.held.has(skill)));
  }

  private leaps({ type }: JoinerInfo): boolean {
    return this.isAgainstLord && type === JoinerType.WARRIOR;
  }

  private give(skill: ActRst['skill'], ms: number, rank: number): void {
    this.blow = skill;
    this.rank = rank;
    this.endsAt = this.battle.time.now + ms;
  }

  override clear(): void {
    this.blow = this.soloist = null;
    this.rank = RANKS.usual;
    this.greatest = 0;
    this.ledAt = new WeakMap();
    this.endsAt = this.chorusFrom = this.stillUntil = Number.NEGATIVE_INFINITY;
  }
}

/** It is always seen: nobody's life grows by itself. */
const isHelp = (skill: ActRst['skill']): boolean => skillEntry(skill)?.type === ActType.DEF;
