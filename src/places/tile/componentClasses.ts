/*
 * One table ties the name of each component kind to its class, and both types are derived from it,
 * so a new entry extends them without further changes.
 */
import { AutoBattleComponent } from '#places/tile/AutoBattleComponent';
import { AvatarComponent } from '#places/tile/AvatarComponent';
import { AvatarSkillComponent } from '#places/tile/AvatarSkillComponent';
import { BattleComponent } from '#places/tile/BattleComponent';
import { CameraComponent } from '#places/tile/CameraComponent';
import { ControlComponent } from '#places/tile/ControlComponent';
import { HeadComponent } from '#places/tile/HeadComponent';
import { MoveComponent } from '#places/tile/MoveComponent';
import { SortComponent } from '#places/tile/SortComponent';

/** What an entity can have a component of, by kind. */
export const componentClasses = {
  AutoBattleComponent,
  MoveComponent,
  BattleComponent,
  AvatarComponent,
  AvatarSkillComponent,
  CameraComponent,
  SortComponent,
  ControlComponent,
  HeadComponent,
};

export type ComponentKind = keyof typeof componentClasses;
/**
 * For the kind "MoveComponent" this is MoveComponent, which lets a lookup by kind return the exact
 * class.
 */
export type ComponentOf<Kind extends ComponentKind> = InstanceType<(typeof componentClasses)[Kind]>;
