/*
 * Keeps the added components in one set per kind and walks through the sets once a frame in a
 * fixed order. Movement and battle come before the avatar, which therefore draws the state of the
 * same frame, and the camera follows after that.
 */
import { TimerManager } from '#framework/TimerManager';
import type { Component } from '#places/tile/Component';
import { ComponentType } from '#places/tile/ComponentType';

/** The order within a frame. A kind that isn't here is never updated. */
const frameOrder = [
  ComponentType.Ai,
  ComponentType.AutoBattle,
  ComponentType.Move,
  ComponentType.Aoi,
  ComponentType.Battle,
  ComponentType.Avatar,
  ComponentType.AvatarSkill,
  ComponentType.Camera,
  ComponentType.Sort,
];

/** Updates the components of all entities. */
export class ComponentSystem {
  /**
   * Every kind gets its set up front, so the lookups below can't miss.
   */
  private static readonly lists = new Map(Object.values(ComponentType).map((type) => [type, new Set<Component>()]));

  static addComponent(component: Component): void {
    ComponentSystem.lists.get(component.type)!.add(component);
  }

  /**
   * Must run before the component's `stop`, which clears the `type` that finds the set.
   */
  static removeComponent(component: Component): void {
    ComponentSystem.lists.get(component.type)!.delete(component);
  }

  static start(): void {
    TimerManager.getSingtonInstance().doFrame(1, 0, ComponentSystem.onFrame, ComponentSystem);
  }

  static stop(): void {
    TimerManager.getSingtonInstance().remove(ComponentSystem.onFrame, ComponentSystem);
  }

  private static onFrame(elapsedMs: number): void {
    for (const type of frameOrder) {
      for (const component of ComponentSystem.lists.get(type)!) updateWhenDue(component, elapsedMs);
    }
  }
}

/**
 * Time adds up until the interval is reached, then starts from 0 and the excess is dropped. With
 * 500 and frames of 16 ms, the 32nd frame updates at 512; `update` still gets 16.
 */
function updateWhenDue(component: Component, elapsedMs: number): void {
  if (!component.isRuning) return;
  component.dealTime += elapsedMs;
  if (component.dealTime < component.dealInterval) return;
  component.dealTime = 0;
  component.update(elapsedMs);
}
