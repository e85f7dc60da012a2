/*
 * Adds the signatures of these messages to the framework's Messages interface by declaration
 * merging, so that their arguments are checked by type. It holds types only and does nothing at
 * run time.
 */
import type { GameConst } from '#consts/GameConst';
import type { PillEffect } from '#display/PillTimePresenter';
import type { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import type { Abilities } from '#rules/leaderAbilities';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.LEADER_INIT]: (userInfo: UserInfo, figure: SpineSprite | null) => void;
    [GameConst.LEADER_INITED]: () => void;
    [GameConst.LEADER_BREAK]: () => void;
    /**
     * The values exp and lv are unknown because they go unread to raiseCultivation; a missing
     * afterBreak counts as false.
     */
    [GameConst.LEADER_REFRESH_CULT]: (oldExp: number, exp: unknown, lv: unknown, afterBreak?: boolean) => void;
    [GameConst.LEADER_REFRESH_SENSE]: () => void;
    [GameConst.LEADER_SHOW_BREAK_RST]: (toLv: number, gains: Abilities, before: Abilities) => void;
    [GameConst.LEADER_SHOW_BUFF]: () => void;
    [GameConst.LEADER_SHOW_RECIPE]: () => void;
    [GameConst.COMMON_REFRESH_PILL_TIME]: (effect: PillEffect) => void;
  }
}
