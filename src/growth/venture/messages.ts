/*
 * Declares the arguments of each adventurer message by merging into the framework's `Messages`. It
 * holds types alone and does nothing at run time; the handlers in the controller should change
 * together with it.
 */
import type { AbilityType } from '#consts/AbilityType';
import type { GameConst } from '#consts/GameConst';
import type { Usage } from '#consts/Usage';
import type { Adventurer } from '#growth/venture/Adventurer';
import type { Stone } from '#growth/venture/stones';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.VENTURE_INIT]: (userInfo: UserInfo, adventurers: Adventurer[]) => void;
    [GameConst.VENTURE_INITED]: () => void;
    [GameConst.VENTURE_TO_HOME]: () => void;
    [GameConst.VENTURE_SHOW_INFO]: (id: Id | undefined) => void;
    [GameConst.VENTURE_ADD_ABILITY]: (id: Id, type: AbilityType) => void;
    [GameConst.VENTURE_GET_SKILLS]: (id: Id) => void;
    [GameConst.VENTURE_UPGRADE_SKILL]: (id: Id, skill: Id | undefined) => void;
    /**
     * An empty socket is passed too, with just its `pos`; the missing `id` is what tells it apart.
     */
    [GameConst.VENTURE_SHOW_UPDATE_ITEMS]: (usage: Usage, socket: Stone) => void;
    [GameConst.VENTURE_SHOW_MOUNT_ITEM]: (stone: Stone) => void;
    [GameConst.VENTURE_MOUNT_ITEM]: (stone: Stone) => void;
    /**
     * Text, unlike the other ids, because the window converts it before sending.
     */
    [GameConst.VENTURE_UNMOUNT_ITEM]: (id: string) => void;
  }
}
