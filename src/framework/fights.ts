import type { ControllerConst } from '#consts/ControllerConst';
import { SceneConsts } from '#consts/SceneConsts';
import { SceneManager } from '#framework/SceneManager';

/** Scenes in which the player is busy, until they lead him on. The defence of a city is one too, but has its own rules. */
export const fights: (keyof typeof ControllerConst & keyof typeof SceneConsts)[] = [
  'Assault',
  'Boss',
  'Arean',
  'Challenge',
  'Steal',
  'Rob',
  'Crusade',
  'Invade',
];

export function isInFight(): boolean {
  const current = SceneManager.getSingtonInstance().getCurrScene();
  return fights.some((name) => SceneConsts[name] === current);
}
