import { Dir } from '#consts/Dir';
import { GameData } from '#consts/GameData';
import { ObjectPool } from '#framework/ObjectPool';
import { Action } from '#places/tile/Action';
import type { Component } from '#places/tile/Component';
import { ComponentSystem } from '#places/tile/ComponentSystem';
import { type ComponentKind, type ComponentOf, componentClasses } from '#places/tile/componentClasses';
import { GameUtils } from '#places/tile/GameUtils';
import type { GameView } from '#places/tile/GameView';
import type { PathNode } from '#places/tile/PathNode';

export interface PropertyData {
  name: string;
  title: string;
  hp: number;
  /** How far its attacks reach, in cells. */
  attackDis: number;
  /** Ms from one attack to the next. */
  attackInterval: number;
  /** Rows of cells, 0 where it can't walk. */
  blocks: number[][];
}

interface GameObjectRecord {
  id: string | number;
  col: number;
  row: number;
  gameView: GameView;
  /** Where the files of its animation lie, and their name. */
  mcPath: string;
  mcName: string;
  /** Where the files of its attack animation lie. */
  skillPath: string;
  propertyData: PropertyData;
  /** In pixels a sixtieth of a second. */
  speed?: number;
  dir?: Dir;
  radian?: number;
}

/** An entity of the tile world. What it does is in its components. */
export class GameObject {
  id!: string | number;
  col!: number;
  row!: number;
  x!: number;
  y!: number;
  gameView!: GameView;
  mcPath!: string;
  mcName!: string;
  skillPath!: string;
  propertyData!: PropertyData;
  speed!: number;
  dir!: Dir;
  /** Where it moves to; `dir` is where it looks. */
  radian!: number;
  action: Action = Action.Stand;
  /** The entity that this one fights. */
  battleObj: GameObject | null = null;
  /** True once a path has been set. */
  pathChange = false;

  private currPath: PathNode[] | null = null;
  private isInCamera = false;
  private readonly components = new Map<ComponentKind, Component>();

  init(record: GameObjectRecord): void {
    Object.assign(this, record, GameUtils.convertCellToXY(record.col, record.row));
    this.speed = record.speed || GameData.WalkSpeed;
    this.dir = record.dir ?? Dir.Bottom;
    this.radian = record.radian ?? 0;
    this.action = Action.Stand;
  }

  /** From `init` until `destory`. */
  get isInWorld(): boolean {
    return Boolean(this.gameView);
  }

  get path(): PathNode[] | null {
    return this.currPath;
  }
  set path(path: PathNode[] | null) {
    this.currPath = path;
    this.pathChange = true;
    this.action = path ? Action.Move : Action.Stand;
  }

  setInCamera(isInCamera: boolean): void {
    this.isInCamera = isInCamera;
  }

  getInCamera(): boolean {
    return this.isInCamera;
  }

  /** Does nothing when there is one of that kind. The avatar comes before the components that stand on its body. */
  addComponent(kind: ComponentKind): void {
    if (this.components.has(kind)) return;
    const component: Component = ObjectPool.pop<Component>(componentClasses[kind]);
    component.type = kind;
    component.entity = this;
    component.start();
    ComponentSystem.addComponent(component);
    this.components.set(kind, component);
  }

  removeComponent(kind: ComponentKind): void {
    const component = this.components.get(kind);
    if (!component) return;
    ComponentSystem.removeComponent(component);
    component.stop();
    ObjectPool.push(component);
    this.components.delete(kind);
  }

  getComponent<Kind extends ComponentKind>(kind: Kind): ComponentOf<Kind> | null {
    return (this.components.get(kind) as ComponentOf<Kind>) ?? null;
  }

  destory(): void {
    for (const kind of this.components.keys()) this.removeComponent(kind);
    this.path = null;
    Object.assign(this, { gameView: null, battleObj: null, propertyData: null });
  }
}
