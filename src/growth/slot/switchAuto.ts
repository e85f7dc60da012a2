import { GameConst } from '#consts/GameConst';
import { tell } from '#framework/tell';
import type { UserInfo } from '#model/UserInfo';

/** Switches automatic drawing. The exploration's button says what a tap on it would do. */
export function switchAuto(userInfo: UserInfo, isOn: boolean): void {
  userInfo.autoSlot = isOn;
  tell('Explore', GameConst.SLOT_SET_AUTO_LABEL);
}
