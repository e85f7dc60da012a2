/** The kinds of components, each the name of its class. There is none yet for `Ai` and `Aoi`. */
export const ComponentType = {
  Ai: 'AiComponent',
  AutoBattle: 'AutoBattleComponent',
  Move: 'MoveComponent',
  Aoi: 'AoiComponent',
  Battle: 'BattleComponent',
  Avatar: 'AvatarComponent',
  AvatarSkill: 'AvatarSkillComponent',
  Camera: 'CameraComponent',
  Sort: 'SortComponent',
  Control: 'ControlComponent',
  Head: 'HeadComponent',
} as const;
export type ComponentType = (typeof ComponentType)[keyof typeof ComponentType];
