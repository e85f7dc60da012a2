import type { GameConst } from '#consts/GameConst';
import type { Id } from '#model/readRecord';
import type { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import type { NumberLike } from '#rules/toNumber';
import type { ProfileChange } from '#session/common/profile';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.COMMON_INITED]: (userInfo: UserInfo) => void;
    [GameConst.COMMON_SHOW_ITEM_DESP]: (item: { itemId?: Id }) => void;
    [GameConst.COMMON_ADD_EXP]: (damage: number, figure?: SpineSprite | null, defeated?: number) => void;
    [GameConst.COMMON_LVUP]: (id: string, kind: string) => void;
    [GameConst.COMMON_SHOW_CHAR_INFO]: (partner: { id?: Id; isFight?: unknown }) => void;
    [GameConst.COMMON_CHAR_UNFIGHT]: (id: string) => void;
    [GameConst.COMMON_SHOW_LEADER]: () => void;
    [GameConst.COMMON_SHOW_SOCIAL_INFO]: (id: Id | undefined) => void;
    [GameConst.COMMON_REFRESH_LEADER_TIP]: () => void;
    [GameConst.COMMON_CHG_NAME]: (change?: string | ProfileChange) => void;
    [GameConst.COMMON_COMPLAIN]: (id: string, name: string, reason: string) => void;
    [GameConst.COMMON_ROB_GOLD]: (balance: { gold: NumberLike }) => void;
    [GameConst.COMMON_REFRESH_FIGHTER]: () => void;
    [GameConst.COMMON_FINISH_DEFEATENEMY]: (defeat: unknown) => void;
    [GameConst.COMMON_DEFEND_FIGHT]: (id: string, name: string, city: string, chars?: object[] | null) => void;
    [GameConst.COMMON_DEFEND_SURRENDER]: (id: string, name: string, city: string) => void;
    [GameConst.COMMON_SURRENDER]: (amount: NumberLike) => void;
    [GameConst.COMMON_RECONNECT_PROXY]: () => void;
  }
}
