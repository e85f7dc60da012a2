/*
 * Fills the slots with the leader's skills and runs their cooldowns. A cooldown drives the mask of
 * its slot and a timer alike; when the timer fires, the battle is told that the skill is ready,
 * and `queue` puts it among the leader's actions. `restart` begins the next cooldown after the
 * use. `show` must come before all this, since the other methods work on the slots that it has
 * filled.
 */
import { isSame } from '#battle/ActionLoop';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { EffeUtils } from '#battle/effects/EffeUtils';
import type { Moment } from '#battle/FightTime';
import { SkillSlot } from '#battle/SkillSlot';
import { BattlePos } from '#consts/BattlePos';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { Log } from '#framework/Log';
import type { SkillInfo } from '#model/SkillInfo';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { hasItem } from '#rules/skillEntry';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UINode } from '#ui/UINode';

const SLOTS = 7;
const LEVELS_PER_SLOT = 10;

/** The leader's skills. Each is used whenever its cooldown has run. */
export class SkillBar {
  /** Those that hold a skill. */
  private _skillCmps: SkillSlot[] = [];
  /**
   * The running timers. A slot leaves when its timer fires or the bar is reset.
   */
  private readonly cooling = new Map<SkillSlot, Moment>();
  /** Asked for while somebody was still on his way. */
  private isStartPending = false;

  constructor(private readonly battle: BaseCombatView) {}

  get masks(): UINode[] {
    return this._skillCmps.flatMap(({ mask }) => mask ?? []);
  }

  show(skills: SkillInfo[]): void {
    const { battle } = this;
    const { leader } = battle._userInfo;
    // Before the slots are replaced, or timers of the old ones would still fire. Without a leader
    // the bar stays empty.
    this.clear();
    if (!leader) return;
    battle.actions.drop(leader.id);
    // The shortest cooldown comes first, and of equal ones the higher `itemId`. So what finds no
    // slot has the longest cooldowns.
    const known = App.ArrayUtils.multiSort(skills.filter(hasItem), [
      { key: 'cd', order: 'asc' },
      { key: 'itemId', order: 'desc' },
    ]);
    if (known.length > SLOTS) Log.warn(`showSkill技能数量超过技能槽上限:${SLOTS}`);
    // Level 9 gives 1 slot, level 10 gives 2, level 60 all 7. Slot `i` thus opens at level `i *
    // 10`, the number that `lock` shows. A known skill gets its slot whatever the level.
    const unlocked = Math.min(SLOTS, Math.ceil((leader.lv + 1) / LEVELS_PER_SLOT));
    for (let i = 0; i < SLOTS; i++) {
      const slot = new SkillSlot(this.partAt(i + 1));
      const skill = known[i];
      if (skill) {
        slot.fill(skill, battle.getAttackCooldown(leader, toNumber(skill.cd)), () => this.showSkillInfo(skill));
        this._skillCmps.push(slot);
      } else if (i < unlocked) slot.open(() => this.showSkills());
      else slot.lock(i * LEVELS_PER_SLOT);
    }
  }

  /** Starts those that rest. */
  startCooldowns(): void {
    const { entry, ranks } = this.battle;
    // The wish is kept until `startPending` fulfils it, when the fight starts.
    if (entry.isStartPending) {
      this.isStartPending = true;
      return;
    }
    if (!ranks.count(BattlePos.RIGHT)) {
      this.reset();
      return;
    }
    for (const slot of this._skillCmps) if (!this.isBusy(slot)) this.cool(slot);
  }

  /** At the start of a fight. */
  startPending(): void {
    if (!this.isStartPending) return;
    // Lowered before the calls, so that a wish noted during them isn't lost.
    this.isStartPending = false;
    this.battle.refreshDc();
    this.battle.startRefreshDc();
  }

  /** The leader has used the skill. */
  restart(itemId: SkillInfo['itemId'], quality: SkillInfo['quality']): void {
    const slot = this.slotOf(itemId, quality);
    if (slot) this.cool(slot);
  }

  /** The leader begins to use the skill. */
  showUse({ itemId, quality }: SkillInfo, leaps = true): void {
    const slot = this.slotOf(itemId, quality);
    slot?.showReady(false);
    if (leaps) slot?.leap();
  }

  /**
   * Compares item and quality, not the object, since the skill may come from another copy of the
   * data. Undefined when no slot holds it.
   */
  private slotOf(itemId: SkillInfo['itemId'], quality: SkillInfo['quality']): SkillSlot | undefined {
    return this._skillCmps.find(({ skill }) => skill && isSame(skill, itemId, quality));
  }

  /** The skill waits for its turn, unless the leader has lost it meanwhile. */
  queue(slot: SkillSlot): void {
    const { battle } = this;
    const { leader } = battle._userInfo;
    const { skill } = slot;
    // The leader's skills may have changed while the cooldown ran, so they are asked again here.
    if (!leader || !skill || !leader.skills.some((own) => isSame(own, skill.itemId, skill.quality))) return;
    battle.skillReadyEffe(slot, true);
    battle.actions.add(leader, skill);
  }

  /** The next fight begins after the time, and all cooldowns with it. */
  recover(ms: number): void {
    for (const slot of this._skillCmps) slot.recover(ms);
  }

  /** Full masks that stand still. */
  reset(): void {
    for (const moment of this.cooling.values()) this.battle.time.cancel(moment);
    this.cooling.clear();
    this.clearStatus();
  }

  stop(): void {
    this.reset();
    EffeUtils.clearBuffEffe(this.battle._leader?.spine);
  }

  clearStatus(): void {
    for (const slot of this._skillCmps) this.battle.clearSkillCmpStatus(slot);
  }

  clear(): void {
    // Must precede the emptying of the list, because the reset walks through the slots to clear
    // their masks.
    this.reset();
    this._skillCmps = [];
    this.isStartPending = false;
  }

  private cool(slot: SkillSlot): void {
    const { battle } = this;
    const { leader } = battle._userInfo;
    if (!leader) return;
    const usual = DebuffV2Utils.getAttackInterval(leader, slot.cd, DebuffV2Utils.getNow());
    // Mask and timer share this one value, so a mask that starts full is down just when the skill
    // is ready.
    const ms = battle.normalizeAttackInterval(leader, usual);
    // A slot has one timer at most: a second cooldown replaces the first.
    battle.time.cancel(this.cooling.get(slot));
    slot.showCooldown(ms);
    battle.pausing.holdTweens(slot.mask);
    const ready = battle.time.after(ms, () => {
      // Gone before the battle hears of it, so from here on the slot is busy only if its skill
      // waits among the actions.
      this.cooling.delete(slot);
      battle.skillReady(slot);
    });
    this.cooling.set(slot, ready);
  }

  /**
   * A skill that is ready and waits for its turn counts as busy too; otherwise `startCooldowns`
   * would make it cool once more. Slots in the list always hold a skill.
   */
  private isBusy(slot: SkillSlot): boolean {
    const { actions, _userInfo } = this.battle;
    return this.cooling.has(slot) || actions.has(_userInfo.leader!, slot.skill!);
  }

  private partAt(number: number): ComponentMap['skillSlot'] | null {
    return this.battle.getRootUI()?.find<ComponentMap['skillSlot']>(`cmpSkill.cmpSkill${number}`) ?? null;
  }

  private showSkillInfo(skill: SkillInfo): void {
    this.battle.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_SKILL_UPGRADE, skill);
  }

  private showSkills(): void {
    this.battle.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_SKILLS);
  }
}
