/*
 * Adds the alchemy messages to the Messages interface by declaration merging, so that the compiler
 * knows the arguments of each. It holds types only and leaves nothing to run.
 */
import type { GameConst } from '#consts/GameConst';
import type { AlchemyRecipe } from '#growth/alchemy/AlchemyRecipe';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.ALCHEMY_INIT]: (userInfo: UserInfo, recipe: AlchemyRecipe) => void;
    [GameConst.ALCHEMY_INITED]: () => void;
    /** `again` is for a craft from the window of the last result. */
    [GameConst.ALCHEMY_CRAFT]: (recipeId: string, again?: boolean) => void;
    [GameConst.ALCHEMY_SHOW_RESULT]: (answer: Answer) => void;
    [GameConst.ALCHEMY_TO_LEADER]: () => void;
    [GameConst.ALCHEMY_TO_AGAIN]: () => void;
  }
}
