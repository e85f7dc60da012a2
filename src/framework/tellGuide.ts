import { GameConst } from '#consts/GameConst';
import type { NewbieStepType } from '#consts/NewbieStepType';
import { tell } from '#framework/tell';

/** Reports to the guide what has happened on a screen: a step may wait for it. */
export function tellGuide(type: NewbieStepType, value?: unknown, key: string = type): void {
  tell('Newbie', GameConst.NEWBIE_TUTORIAL, type, key, value);
}
