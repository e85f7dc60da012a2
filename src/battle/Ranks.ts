import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { BattlePos } from '#consts/BattlePos';
import { JoinerStatus } from '#consts/JoinerStatus';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { Log } from '#framework/Log';
import type { JoinerInfo } from '#model/JoinerInfo';

/** The gap that a bar leaves above the hair, and how much of it is kept. */
const BAR_GAP = 24;
const BAR_SHARE = 0.9;

export const isAlive = (joiner: JoinerInfo): boolean => joiner.status !== JoinerStatus.DEAD && joiner.hp > 0;

/** Who takes part, from the entry to the fall. */
export class Ranks {
  constructor(private readonly battle: BaseCombatView) {}

  /**
   * Lets a combatant take part at full health; false when somebody of its id does already, or when it has no life. Its
   * figure comes as soon as it is loaded: see `showFigure`.
   */
  enlist(joiner: JoinerInfo, pos: BattlePos, at: PointData, hasHpBar: boolean): boolean {
    const { battle } = this;
    if (!(joiner.maxHp > 0) || battle._joiners.has(joiner.id)) {
      Log.warn(`${joiner.id || 'somebody without an id'} stays out of the battle`);
      return false;
    }
    // Its corpse of the battle before may still lie there.
    joiner.reclaim();
    joiner.setCtrl(battle);
    Object.assign(joiner, { pos, hasHpBar, status: JoinerStatus.NORMAL, hp: joiner.maxHp });
    battle._joiners.set(joiner.id, joiner);
    battle._targets.set(joiner.id, null);
    if (pos === BattlePos.LEFT) battle._leftTotal += joiner.total;
    else battle._rightTotal += joiner.total;
    battle.steps.put(joiner, at);
    joiner.start();
    return true;
  }

  async showFigure(joiner: JoinerInfo, scaleX: number, scaleY = scaleX): Promise<void> {
    const spine = joiner.createSpineData(scaleX, scaleY);
    if (!spine) return;
    spine.label = joiner.id;
    this.battle.steps.show(joiner);
    await spine.createSpine();
    if (joiner.spine === spine && joiner.hasHpBar) this.showHpBar(joiner);
  }

  /** Takes a combatant out of the fight, with all that it was about to do. */
  dismiss(joiner: JoinerInfo): void {
    const { battle } = this;
    battle.deaths.clearTargetsOn(joiner.id);
    battle.sources.clearAtkByUid(joiner.id);
    battle.actions.drop(joiner.id);
    battle.steps.leave(joiner);
    battle.posts.leave(joiner);
    if (this.isIn(joiner)) battle._joiners.delete(joiner.id);
  }

  createMissingHpBars(): void {
    for (const joiner of this.battle._joiners.values()) if (!joiner.hasHpBar) this.showHpBar(joiner);
  }

  private showHpBar(joiner: JoinerInfo): void {
    const { battle } = this;
    const bar = joiner.createHpBar();
    if (!bar) return;
    // All bars are of one size, however near their figures stand. Only what is huge has a longer one.
    const size = joiner.spine?.scale.y ?? 1;
    const length = joiner.pos === BattlePos.RIGHT ? Math.max(1, battle.getMonsterSize(joiner)) : 1;
    bar.scale.set((bar.scale.x * length) / size, 1 / size);
    bar.y += BAR_GAP * (1 - BAR_SHARE / size);
    battle.showHpBar(joiner, bar);
  }

  // ---- Questions

  isIn(joiner: JoinerInfo): boolean {
    return this.battle._joiners.get(joiner.id) === joiner;
  }

  of(side: BattlePos): JoinerInfo[] {
    return [...this.battle._joiners.values()].filter(({ pos }) => pos === side);
  }

  /** Those whom the player sees. */
  getAllBySide(side: BattlePos): JoinerInfo[] {
    const { steps } = this.battle;
    return this.of(side).filter((joiner) => {
      const { x } = steps.pointOf(joiner);
      return x > 0 && x < stage.width;
    });
  }

  aliveOf(side: BattlePos): JoinerInfo[] {
    return this.of(side).filter(isAlive);
  }

  count(side: BattlePos): number {
    let count = 0;
    for (const { pos } of this.battle._joiners.values()) if (pos === side) count++;
    return count;
  }

  hasAlive(side: BattlePos): boolean {
    for (const joiner of this.battle._joiners.values()) if (joiner.pos === side && isAlive(joiner)) return true;
    return false;
  }

  pickAlive(side: BattlePos, except?: JoinerInfo): JoinerInfo | null {
    const alive = this.aliveOf(side).filter((joiner) => joiner !== except);
    return alive.length ? alive[App.RawRandomUtils.RandIntBetween(0, alive.length - 1)] : null;
  }

  /** The player's leader while he lives and fights. */
  get aliveLeftLeader(): JoinerInfo | null {
    const { _leader } = this.battle;
    return _leader && isAlive(_leader) && this.isIn(_leader) ? _leader : null;
  }

  get rightLeader(): JoinerInfo | null {
    const leaders = this.of(BattlePos.RIGHT).filter(({ leader }) => leader === 1);
    return leaders.at(-1) ?? null;
  }

  findByCell(exceptId: string, x: number, y: number): JoinerInfo | null {
    let found: JoinerInfo | null = null;
    for (const joiner of this.battle._joiners.values()) {
      if (joiner.id !== exceptId && joiner.xPos === x && joiner.yPos === y) found = joiner;
    }
    return found;
  }
}
