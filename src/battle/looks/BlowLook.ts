import type { BaseCombatView } from '#battle/BaseCombatView';
import { SkillMc } from '#battle/effects/SkillMc';
import { LORD_FALLS } from '#battle/effects/Tally';
import { showShot, showStream, showTrail } from '#battle/effects/trace';
import { isBetweenPeople } from '#battle/isBetweenPeople';
import { isLord } from '#battle/isLord';
import { FATAL_SHARE, HEAVY_SHARE, showGraze, showHit, showLoss, showStatuses } from '#battle/looks/showHit';
import { isAlive } from '#battle/Ranks';
import { ATTACK, flies, SKILL, type Swing, swingOf } from '#battle/swings';
import { ActType } from '#consts/ActType';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { CharType } from '#consts/CharType';
import { EndMcPos } from '#consts/EndMcPos';
import { JoinerStatus } from '#consts/JoinerStatus';
import { JoinerType } from '#consts/JoinerType';
import { Range } from '#consts/Range';
import { ActRst } from '#model/ActRst';
import { JoinerInfo } from '#model/JoinerInfo';
import type { SkillEntry } from '#rules/skillEntry';

/** So long before his blow falls his face is that of a fighter, whatever has met him. */
const RALLIES_MS = 280;
/** A clip strikes its target so long after its beginning. */
export const CLIP_STRIKES_MS = 170;

/** What the player sees of a blow: who draws back his arm, what strikes, and what that has done. The fight has decided it all. */
export class BlowLook {
  constructor(private readonly battle: BaseCombatView) {}

  /** It lands after the time. */
  begin(hit: ActRst, entry: SkillEntry | null, swing: Swing, ms: number): void {
    const { rescues, effectOrder, dashes, time, _showsBlows } = this.battle;
    if (!_showsBlows) return;
    const { actor } = hit;
    rescues.expect(hit, ms);
    const isSeen = effectOrder.begin(hit, ms);
    if (isSeen) actor.spine?.strike((effectOrder.isGrand(hit) ? swing : ATTACK).animation, swing.ms);
    if (isSeen) time.after(swing.ms - RALLIES_MS, () => actor.spine?.rally());
    // Whoever holds his arm doesn't leap.
    if (isSeen || ['loud', 'hushed'].includes(effectOrder.volumeOf(hit)))
      dashes.begin(this.asSeen(hit), swing.ms, entry?.range === Range.ALL);
    if (!flies(hit, entry)) time.after(swing.ms - CLIP_STRIKES_MS, () => this.showClip(hit, entry));
  }

  private asSeen(hit: ActRst): ActRst {
    const aim = this.battle.effectOrder.aimOf(hit);
    return aim === hit.target ? hit : new ActRst(hit.actor, aim, hit.skill);
  }

  /** It strikes when the blow lands. What flies sets out when the arm has swung. */
  showClip(blow: ActRst, entry: SkillEntry | null, flightMs = 0): void {
    const hit = this.asSeen(blow);
    if (!this.battle._showsBlows || !entry || !hit.actor.spine?.ske || !isAlive(hit.actor)) return;
    // A lord's plain blow leaves the mark of his family.
    if (this.battle._enableLunges && isLord(hit.actor) && swingOf(hit.actor, entry) === ATTACK) return;
    // Nothing flies at whoever lies there when all is over, nor at a lord who falls.
    if ((this.battle._isEnd || isLord(hit.target)) && !isAlive(hit.target)) return;
    const role = this.battle.effectOrder.roleOf(hit, rankOf(hit.actor, entry));
    if (role === 'leftOut') return;
    const isFeint = hit !== blow;
    if (flightMs && isBetweenPeople(hit.actor, hit.target)) showTrail(hit.actor.spine, hit.target.spine, flightMs);
    else if (flightMs && (role === 'hinted' || isFeint)) showShot(hit.actor.spine, hit.target.spine, flightMs);
    const isSpell = hit.actor.type === JoinerType.WIZARD && entry.type === ActType.ATK;
    if (role === 'hinted') {
      if (isSpell && hit.actor.leader === 1) this.showSource(hit, entry, [hit.target]);
      return;
    }
    const isAside = role === 'aside';
    const postOf = (joiner: JoinerInfo) => this.battle.steps.goalOf(joiner);
    const clip = new SkillMc({ flightMs, strikesAfter: CLIP_STRIKES_MS, isAside, postOf });
    if (entry.range === Range.ALL) {
      const reached = this.battle.strikes.reached(hit.actor, entry);
      clip.playAll(hit, entry.type ?? '', reached, this.battle._battleSprite);
      if (hit.actor.leader === 1 && entry.type === ActType.ATK) {
        if (!isAside) this.battle.spotlight?.cast(hit, reached);
        // What comes from the sky doesn't come from his weapon, but a lord is struck by him all the same.
        if (entry.pos !== EndMcPos.TOP || isLord(hit.target)) this.showSource(hit, entry, reached);
      }
    } else {
      clip.playPoint(hit);
      if (isSpell) this.showSource(hit, entry, [hit.target]);
    }
    if (isFeint) this.battle.time.after(flightMs || CLIP_STRIKES_MS, () => showGraze(hit));
  }

  /** What begins far away from him has come from his weapon, if one sees him strike. */
  private showSource({ actor, target }: ActRst, entry: SkillEntry, struck: JoinerInfo[]): void {
    const figures = struck.flatMap(({ spine }) => spine ?? []);
    // Between two teams it has the colour of his side.
    const sideColor = actor.pos === BattlePos.LEFT ? 'Yellow' : 'Red';
    const color = target.charType === CharType.CHAR ? sideColor : entry.color;
    if (this.battle.showsSources && actor.spine?.isStriking) showStream(actor.spine, figures, color);
  }

  /** What it has done, which may be known before it falls. Whoever falls or is healed does so at once. */
  land(felt: ActRst, kills: boolean, earlyMs: number): void {
    const { battle } = this;
    const { target, rst } = felt;
    const doubtMs = kills ? battle.rescues.msInDoubt(target) : 0;
    if (doubtMs) battle.time.after(doubtMs + 1, () => this.show(felt, target.status === JoinerStatus.DEAD));
    else if (earlyMs && rst?.atk && !kills) battle.time.after(earlyMs, () => battle._isEnd || this.show(felt, kills));
    else this.show(felt, kills);
  }

  private show(felt: ActRst, kills: boolean): void {
    const { dashes, spotlight, effectOrder, _enableLunges, _showsBlows } = this.battle;
    if (!_showsBlows && !kills) return;
    if (kills) {
      effectOrder.fell(felt);
      dashes.breakOff(felt);
    }
    const isEvaded = felt.rst?.buff === BuffType.DODGE;
    if (isEvaded) effectOrder.missed(felt);
    const volume = effectOrder.volumeOf(felt);
    if (volume === 'unseen') {
      showStatuses(felt);
      showLoss(felt.target, felt.rst?.atk ?? 0, 0);
      return;
    }
    // Nobody falls in the dark. However little a monster takes of the team's lives, one sees whom it strikes.
    const isByMonster = _enableLunges && felt.actor.charType === CharType.MONSTER;
    if (isByMonster || kills) spotlight?.include(felt.target);
    if (kills) JoinerInfo.display?.showEnd(felt.target);
    const isHushed = volume === 'hushed';
    const isLoud = volume === 'loud';
    const fatal = isLord(felt.target) ? LORD_FALLS : isLoud ? FATAL_SHARE : HEAVY_SHARE;
    const least = kills ? fatal : isByMonster || isLoud ? HEAVY_SHARE : 0;
    if (isEvaded && isLord(felt.actor)) dashes.evade(felt.target, felt.actor);
    showHit(felt, least, isHushed || spotlight?.leavesOut(felt.target), !isHushed);
    if (isHushed) return;
    effectOrder.told(felt);
    spotlight?.follow(felt);
  }
}

/** What the leader has learned goes before areas, and they before the rest. */
function rankOf(actor: JoinerInfo, entry: SkillEntry): number {
  if (swingOf(actor, entry) === SKILL) return 2;
  return entry.range === Range.ALL ? 1 : 0;
}
