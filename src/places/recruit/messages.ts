/*
 * Merges the recruit messages into the framework's `Messages` interface, giving each key its
 * argument types. The imports make this a module, so the block extends `#framework/Messages`
 * rather than declaring it anew; it exists for the type checker alone.
 */
import type { GameConst } from '#consts/GameConst';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Offer, Recruit } from '#places/recruit/RecruitView';
import type { Odds } from '#rules/recruitOdds';
import type { NumberLike } from '#rules/toNumber';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.RECRUIT_INIT]: (userInfo: UserInfo, offers: Offer[], tried: NumberLike) => void;
    [GameConst.RECRUIT_INITED]: () => void;
    [GameConst.RECRUIT_TO_HOME]: () => void;
    [GameConst.RECRUIT_SHOW_INFO]: (partner: Recruit, odds: Odds) => void;
    [GameConst.RECRUIT_RECRUIT]: (id: Id | undefined, name: string, diamonds: number) => void;
  }
}
