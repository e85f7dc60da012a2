/*
 * Adds the guild's message signatures to the framework's Messages by declaration merging.
 */
import type { GameConst } from '#consts/GameConst';
import type { Gender } from '#consts/Gender';
import type { JoinerType } from '#consts/JoinerType';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.GUILD_INIT]: (userInfo: UserInfo) => void;
    [GameConst.GUILD_INITED]: () => void;
    /**
     * The gender is optional because LeaderSelWin sends the job alone, while GuildView sends both.
     */
    [GameConst.GUILD_LEADER_SEL]: (type: JoinerType, gender?: Gender) => void;
  }
}
