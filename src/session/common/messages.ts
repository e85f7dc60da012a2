/*
 * Declares what the session-wide messages carry, keyed by their GameConst ids. It holds types only
 * and does nothing at run time. The controller isn't listed among the arguments, since
 * CommonController adds it in front when it calls a handler. The rows in handlers.ts are checked
 * against these signatures, so a change here shows up there as a type error.
 */
import type { GameConst } from '#consts/GameConst';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { Id } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import type { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import type { NumberLike } from '#rules/toNumber';
import type { ProfileChange } from '#session/common/profile';

/**
 * Merges into the framework's interface of the same name. That needs the same module path and at
 * least one import or export in this file; otherwise it would declare a module instead of
 * extending one.
 */
declare module '#framework/Messages' {
  interface Messages {
    [GameConst.COMMON_INITED]: (userInfo: UserInfo) => void;
    [GameConst.COMMON_SHOW_ITEM_DESP]: (item: { itemId?: Id }) => void;
    /**
     * Without a count of the defeated, addLeaderExp takes 1.
     */
    [GameConst.COMMON_ADD_EXP]: (damage: number, figure?: SpineSprite | null, defeated?: number) => void;
    [GameConst.COMMON_LVUP]: (id: string, kind: string) => void;
    [GameConst.COMMON_USE]: (id: string, kind: string) => void;
    [GameConst.COMMON_UNUSE]: (id: string, kind: string) => void;

    [GameConst.COMMON_SHOW_SKILLS]: () => void;
    [GameConst.COMMON_SHOW_SKILL_UPGRADE]: (skill: SkillInfo) => void;
    [GameConst.COMMON_SKILL_INFO]: (id: Id | undefined) => void;
    [GameConst.COMMON_SKILL_DESP]: (owner: string, kind: Id | undefined, attack: number) => void;
    [GameConst.COMMON_SHOW_CLIENT_SKILL_DESP]: (skill: SkillInfo, attack: number) => void;
    [GameConst.COMMON_SKILL_AUTO_FIGHT]: () => void;
    [GameConst.COMMON_SKILL_AUTO_LVUP]: () => void;
    [GameConst.COMMON_SKILL_UPGRADE]: (skill: SkillInfo, materials: string[]) => void;
    [GameConst.COMMON_SKILL_UPGRADE_RST]: (id: string) => void;

    [GameConst.COMMON_SHOW_AMULETS]: () => void;
    /**
     * The owned amulets go along to the info window. The message for a horse has no such list.
     */
    [GameConst.COMMON_SHOW_AMULET_INFO]: (amulet: AccessoryInfo, owned: AccessoryInfo[]) => void;
    [GameConst.COMMON_AMULET_FIGHT]: (amulet: AccessoryInfo) => void;
    /**
     * The amulet isn't sent to the server: as only one is worn, the request needs no id.
     */
    [GameConst.COMMON_AMULET_UNFIGHT]: (amulet: AccessoryInfo) => void;
    [GameConst.COMMON_AMULET_AUTO_FIGHT]: () => void;
    [GameConst.COMMON_AMULET_LVUP_ALL]: () => void;
    [GameConst.COMMON_AMULET_SHOW_UPGRADE]: (amulet: AccessoryInfo, owned: AccessoryInfo[]) => void;
    [GameConst.COMMON_AMULET_UPGRADE]: (amulet: AccessoryInfo, materials: string[]) => void;
    [GameConst.COMMON_AMULET_KEEP_UPGRADE]: (amulet: AccessoryInfo) => void;
    [GameConst.COMMON_AMULET_CANCEL_UPGRADE]: (amulet: AccessoryInfo) => void;
    [GameConst.COMMON_AMULET_CHK_UPGRADE]: () => void;
    [GameConst.COMMON_AMULET_UPGRADE_RST]: (id: string) => void;

    [GameConst.COMMON_SHOW_HORSES]: () => void;
    [GameConst.COMMON_SHOW_HORSE_INFO]: (horse: AccessoryInfo) => void;
    [GameConst.COMMON_HORSE_FIGHT]: (horse: AccessoryInfo) => void;
    [GameConst.COMMON_HORSE_AUTO_FIGHT]: () => void;
    [GameConst.COMMON_HORSE_LVUP_ALL]: () => void;
    [GameConst.COMMON_HORSE_UPGRADE]: (horse: AccessoryInfo, materials: string[]) => void;
    [GameConst.COMMON_HORSE_UPGRADE_RST]: (id: string) => void;

    [GameConst.COMMON_SHOW_CHAR_INFO]: (partner: { id?: Id; isFight?: unknown }) => void;
    [GameConst.COMMON_CHAR_UNFIGHT]: (id: string) => void;
    [GameConst.COMMON_SHOW_LEADER]: () => void;
    [GameConst.COMMON_SHOW_SOCIAL_INFO]: (id: Id | undefined) => void;
    [GameConst.COMMON_REFRESH_LEADER_TIP]: () => void;
    [GameConst.COMMON_CHG_NAME]: (change?: string | ProfileChange) => void;
    [GameConst.COMMON_COMPLAIN]: (id: string, name: string, reason: string) => void;
    /**
     * This is the gold that is left and replaces the balance, whereas COMMON_SURRENDER carries an
     * amount to be added.
     */
    [GameConst.COMMON_ROB_GOLD]: (balance: { gold: NumberLike }) => void;
    [GameConst.COMMON_REFRESH_FIGHTER]: () => void;
    [GameConst.COMMON_FINISH_DEFEATENEMY]: (defeat: unknown) => void;
    [GameConst.COMMON_DEFEND_FIGHT]: (id: string, name: string, city: string, chars?: object[] | null) => void;
    [GameConst.COMMON_DEFEND_SURRENDER]: (id: string, name: string, city: string) => void;
    [GameConst.COMMON_SURRENDER]: (amount: NumberLike) => void;
    /**
     * Carries no client, because the proxy takes the present one from App.
     */
    [GameConst.COMMON_RECONNECT_PROXY]: () => void;
  }
}
