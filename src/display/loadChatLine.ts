import { GameConst } from '#consts/GameConst';
import type { BaseController } from '#framework/BaseController';
import type { Answer } from '#net/Answer';

/** Asks for the newest chat message, which the header of a main screen shows. After silence its line stays as it is. */
export function loadChatLine(owner: BaseController): void {
  const show = ({ msg }: Answer) => owner.applyFunc(GameConst.COMMON_SET_SIMPLE_CHATMSG, msg);
  owner.ask('chat.chatHandler.lastMsg', {}, { show, reload: () => {} });
}
