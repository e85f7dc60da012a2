/*
 * Runs the entity's side of a fight. An update attacks when the target is in reach, the entity
 * stands and the interval is over; the harm follows later through a timer. The entity's `action`
 * and `battleObj` are shared with the other components, so both are checked again at each step.
 */
import { platform } from '#engine/platform';
import { after } from '#engine/timers';
import { RandomUtils } from '#framework/RandomUtils';
import { Action } from '#places/tile/Action';
import { Component } from '#places/tile/Component';
import type { GameObject } from '#places/tile/GameObject';
import { GameUtils } from '#places/tile/GameUtils';

const HARM_DELAY = 500;
const LEAST_HARM = 200;
const MOST_HARM = 800;

/** Attacks the entity's target again and again while it is in reach. */
export class BattleComponent extends Component {
  /** When the latest attack began; none while it isn't attacking. */
  private attackTime: number | null = null;

  override start(): void {
    super.start();
    this.attackTime = null;
  }

  override update(): void {
    const { entity, attackTime } = this;
    const target = entity.battleObj;
    if (!target || entity.action !== Action.Stand) return;
    if (isInReach(entity, target)) {
      // The first attack is due at once. With an interval of 2000, one begun at 10000 allows the
      // next from 12000, provided the entity stands again.
      const isDue = attackTime === null || platform.now() - attackTime >= entity.propertyData.attackInterval;
      if (isDue) this.attack(target);
    } else if (attackTime !== null) {
      // Only a target that has already been attacked is given up when out of reach; before the
      // first attack it is kept, as the entity may still be on its way.
      this.attackTime = null;
      entity.battleObj = null;
    }
  }

  private attack(target: GameObject): void {
    const { entity } = this;
    this.attackTime = platform.now();
    entity.dir = GameUtils.computeGameObjDir(entity.x, entity.y, target.x, target.y);
    entity.action = Action.Attack;
    // A target without an opponent turns on its attacker. Clearing its path also sets its action
    // to `Stand`, so it can strike back.
    if (!target.battleObj) {
      target.battleObj = entity;
      target.path = null;
    }
    after(HARM_DELAY, () => {
      // By then the component may serve another entity.
      if (this.entity === entity && entity.battleObj === target && target.isInWorld) harm(target);
    });
  }
}

function isInReach({ col, row, propertyData }: GameObject, target: GameObject): boolean {
  // The larger of the two distances counts, so a diagonal step is 1: 3 columns and 2 rows away
  // makes 3.
  const distance = Math.max(Math.abs(target.col - col), Math.abs(target.row - row));
  return target.isInWorld && distance <= propertyData.attackDis;
}

function harm(target: GameObject): void {
  const loss = RandomUtils.getSingtonInstance().limitInteger(LEAST_HARM, MOST_HARM);
  const hp = Math.max(0, target.propertyData.hp - loss);
  target.propertyData.hp = hp;
  // Only a standing target shows the blow; a move or an attack under way isn't interrupted.
  if (hp > 0 && target.action === Action.Stand) target.action = Action.Attacked;
}
