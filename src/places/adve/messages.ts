/*
 * Adds the Adve messages to the framework's Messages interface by declaration merging, so that
 * whoever sends one and whoever handles it share one signature.
 */
import type { GameConst } from '#consts/GameConst';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';
import type { AdveLayer } from '#places/adve/AdveView';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.ADVE_INIT]: (userInfo: UserInfo, city: string, party: JoinerInfo[], layers: AdveLayer[]) => void;
    [GameConst.ADVE_TO_HOME]: () => void;
    [GameConst.ADVE_TO_EXPLORE]: () => void;
    [GameConst.ADVE_TO_BOSS]: (layer: number) => void;
  }
}
