import type { BattleAction } from '#battle/ActionLoop';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { SkillMc } from '#battle/effects/SkillMc';
import { showShot, showStream } from '#battle/effects/trace';
import { isLord } from '#battle/isLord';
import { showGraze } from '#battle/looks/showHit';
import { isAlive } from '#battle/Ranks';
import { ActType } from '#consts/ActType';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { JoinerType } from '#consts/JoinerType';
import { Range } from '#consts/Range';
import { App } from '#framework/App';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { SkillUtils } from '#rules/SkillUtils';
import { type SkillEntry, skillEntry } from '#rules/skillEntry';
import { toNumber } from '#rules/toNumber';

/** How a figure strikes, and when it does. */
interface Swing {
  animation: string;
  ms: number;
}

const ATTACK: Swing = { animation: 'Attack', ms: 400 };
const SKILL: Swing = { animation: 'Skill1', ms: 600 };
const LONGEST_MS = 1200;
/** So long before his blow falls his face is that of a fighter, whatever has met him. */
const RALLIES_MS = 280;
/** A clip strikes its target so long after its beginning. */
export const CLIP_STRIKES_MS = 170;

/**
 * Performs actions. When a blow lands is a matter of the fight alone; the figure and what flies from it keep to that,
 * and nothing changes when they are missing.
 */
export class Strikes {
  constructor(private readonly battle: BaseCombatView) {}

  performLeft(joiner: JoinerInfo, action: BattleAction): void {
    const target = this.prepare(joiner, action, () => this.battle.getLeftTarget(joiner, action));
    if (!target) return;
    if (this.battle._showsBlows) App.SoundManager.playEffect('attack');
    this.strike(new ActRst(joiner, target, action));
  }

  performRight(joiner: JoinerInfo, action: BattleAction): void {
    const { battle } = this;
    if (isAlive(joiner) && !battle.entry.isAtPost(joiner)) {
      if (!battle.steps.isWalking(joiner)) battle.rightMove(joiner);
      this.finish(joiner, action);
      return;
    }
    const target = this.prepare(joiner, action, () => battle.getRightTarget(joiner, action));
    if (target) this.strike(new ActRst(joiner, target, action));
  }

  /** Gives the target; without one the action is over. */
  private prepare(joiner: JoinerInfo, action: BattleAction, choose: () => JoinerInfo | null): JoinerInfo | null {
    const { battle } = this;
    if (!isAlive(joiner)) {
      battle.actions.drop(joiner.id);
      battle.endBattle();
      return null;
    }
    let target = choose();
    if (target && !isAlive(target)) {
      battle.ranks.dismiss(target);
      target = choose();
    }
    if (target && isAlive(target)) return target;
    battle._targets.set(joiner.id, null);
    this.finish(joiner, action);
    battle.endBattle();
    return null;
  }

  private strike(hit: ActRst): void {
    const { battle } = this;
    const { actor, skill } = hit;
    const entry = skillEntry(skill);
    const swing = swingOf(actor, entry);
    const landsAtOnce = battle.shouldResolveAttackAtStart(actor);
    battle.actions.takeTurn(actor.id);
    if (battle._showsBlows) {
      battle.rescues.expect(hit, swing.ms + this.flightMs(hit, entry, swing));
      const isSeen = battle.effectOrder.begin(hit, swing.ms + this.flightMs(hit, entry, swing));
      if (isSeen) actor.spine?.strike((battle.effectOrder.isGrand(hit) ? swing : ATTACK).animation, swing.ms);
      if (isSeen) battle.time.after(swing.ms - RALLIES_MS, () => actor.spine?.rally());
      // Whoever holds his arm doesn't leap.
      if (isSeen || ['loud', 'hushed'].includes(battle.effectOrder.volumeOf(hit)))
        battle.dashes.begin(this.asSeen(hit), swing.ms, entry?.range === Range.ALL);
    }
    if (actor === battle._leader && skill) battle.skillBar.showUse(skill, battle._showsBlows);
    if (landsAtOnce)
      battle.hits.resolveBefore(swing.ms + this.flightMs(hit, entry, swing), () => this.land(hit, entry));
    if (!flies(hit, entry)) battle.time.after(swing.ms - CLIP_STRIKES_MS, () => this.showClip(hit, entry));
    battle.time.after(swing.ms, () => {
      // Whoever falls while he draws back his arm strikes nobody.
      if (!isAlive(actor)) {
        this.finish(actor, skill as BattleAction);
        return;
      }
      const flight = this.flightMs(hit, entry, swing);
      if (flies(hit, entry)) this.showClip(hit, entry, flight);
      if (landsAtOnce) return;
      if (flight) battle.time.after(flight, () => this.land(hit, entry));
      else this.land(hit, entry);
    });
  }

  /** An area skill reaches all who live then. */
  private land(hit: ActRst, entry: SkillEntry | null): void {
    const { actor, skill } = hit;
    const targets = entry?.range === Range.ALL ? this.reached(actor, entry) : [];
    if (!targets.length) this.battle.touched(hit);
    for (const target of targets) this.battle.touched(new ActRst(actor, target, skill));
  }

  private reached({ pos }: JoinerInfo, entry: SkillEntry): JoinerInfo[] {
    const other = pos === BattlePos.LEFT ? BattlePos.RIGHT : BattlePos.LEFT;
    const isHeal = entry.type === ActType.DEF && entry.buff === BuffType.HP;
    return this.battle.ranks.aliveOf(isHeal ? pos : other);
  }

  private asSeen(hit: ActRst): ActRst {
    const aim = this.battle.effectOrder.aimOf(hit);
    return aim === hit.target ? hit : new ActRst(hit.actor, aim, hit.skill);
  }

  /** It strikes when the blow lands. */
  private showClip(blow: ActRst, entry: SkillEntry | null, flightMs = 0): void {
    const hit = this.asSeen(blow);
    if (!this.battle._showsBlows || !entry || !hit.actor.spine?.ske || !isAlive(hit.actor)) return;
    // A lord's plain blow leaves the mark of his family.
    if (this.battle._enableLunges && isLord(hit.actor) && swingOf(hit.actor, entry) === ATTACK) return;
    // Nothing flies at whoever lies there when all is over.
    if (this.battle._isEnd && !isAlive(hit.target)) return;
    const role = this.battle.effectOrder.roleOf(hit, rankOf(hit.actor, entry));
    if (role === 'leftOut') return;
    const isFeint = hit !== blow;
    if (flightMs && (role === 'hinted' || isFeint)) showShot(hit.actor.spine, hit.target.spine, flightMs);
    if (role === 'hinted') return;
    const isAside = role === 'aside';
    const clip = new SkillMc({ flightMs, strikesAfter: CLIP_STRIKES_MS, isAside });
    if (entry.range === Range.ALL) {
      const reached = this.reached(hit.actor, entry);
      clip.playAll(hit, entry.type ?? '', reached, this.battle._battleSprite);
      if (hit.actor.leader === 1 && entry.type === ActType.ATK) {
        if (!isAside) this.battle.spotlight?.cast(hit, reached);
        this.showSource(hit, entry, reached);
      }
    } else {
      clip.playPoint(hit);
      if (hit.actor.type === JoinerType.WIZARD && entry.type === ActType.ATK) this.showSource(hit, entry, [hit.target]);
    }
    if (isFeint) this.battle.time.after(flightMs || CLIP_STRIKES_MS, () => showGraze(hit));
  }

  /** What begins far away from him has come from his weapon, if one sees him strike. */
  private showSource({ actor }: ActRst, { color }: SkillEntry, struck: JoinerInfo[]): void {
    const figures = struck.flatMap(({ spine }) => spine ?? []);
    if (this.battle.showsSources && actor.spine?.isStriking) showStream(actor.spine, figures, color);
  }

  /** What flies takes a millisecond for a pixel. */
  private flightMs(hit: ActRst, entry: SkillEntry | null, swing: Swing): number {
    if (!flies(hit, entry)) return 0;
    const { actor, target } = hit;
    const { steps } = this.battle;
    const [from, to] = [steps.pointOf(actor), steps.pointOf(target)];
    return Math.min(Math.ceil(Math.hypot(to.x - from.x, to.y - from.y)), LONGEST_MS - swing.ms);
  }

  private finish(joiner: JoinerInfo, { itemId, quality }: BattleAction): void {
    this.battle.skillActEnd(joiner, itemId, quality);
  }
}

/** Whether the skill's own clip flies at its target. */
export function flies({ actor }: ActRst, entry: SkillEntry | null): boolean {
  return Boolean(entry?.flight) && entry?.range !== Range.ALL && actor.type !== JoinerType.WIZARD;
}

/** The leader has a gesture of his own for all that he has learned. */
function swingOf({ type, pos, leader }: JoinerInfo, entry: SkillEntry | null): Swing {
  if (!entry) return ATTACK;
  const isLearned = pos === BattlePos.LEFT && leader === 1 && entry.id !== SkillUtils.getDefaultUtils(type);
  return isLearned || toNumber(entry.lv) > 1 ? SKILL : ATTACK;
}

/** What the leader has learned goes before areas, and they before the rest. */
function rankOf(actor: JoinerInfo, entry: SkillEntry): number {
  if (swingOf(actor, entry) === SKILL) return 2;
  return entry.range === Range.ALL ? 1 : 0;
}
