import { isRecord, parseRecord } from '#framework/parseRecord';
import type { ChatMsgInfo } from '#model/ChatMsgInfo';
import type { Deed } from '#social/chat/messages';

/** Message codes by what the player can do about them. */
const FIGHTS = [5036, 5037, 5038];
export const [FRIEND_ASKS, PARTNER_OFFERED] = [5057, 5059];

export const isFight = (code: unknown) => FIGHTS.includes(Number(code));
export const isRequest = (code: unknown) => [FRIEND_ASKS, PARTNER_OFFERED].includes(Number(code));

/** What the button of an action message is about, with the message's code. */
export function deedOf({ msg }: ChatMsgInfo): Deed {
  const { code, param } = parseRecord(String(msg));
  const action = isRecord(param) && isRecord(param.action) ? param.action : {};
  return { ...action, code };
}
