/*
 * Gathers the component classes under their own names, so that code can pick a class by a string
 * and still get its exact type. The types below derive from the object: a class added there is a
 * valid kind at once.
 */
import { AutoBattleComponent } from '#tile/AutoBattleComponent';
import { AvatarComponent } from '#tile/AvatarComponent';
import { AvatarSkillComponent } from '#tile/AvatarSkillComponent';
import { BattleComponent } from '#tile/BattleComponent';
import { CameraComponent } from '#tile/CameraComponent';
import { ControlComponent } from '#tile/ControlComponent';
import { HeadComponent } from '#tile/HeadComponent';
import { MoveComponent } from '#tile/MoveComponent';
import { SortComponent } from '#tile/SortComponent';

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
 * The instance type for a kind: ComponentOf<'MoveComponent'> is MoveComponent.
 */
export type ComponentOf<Kind extends ComponentKind> = InstanceType<(typeof componentClasses)[Kind]>;
