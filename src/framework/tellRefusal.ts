import { EasyTip } from '#framework/EasyTip';
import { LangResService } from '#framework/LangResService';
import type { Answer } from '#net/Answer';

/** Whoever restores a lost connection tells the player of it. */
export function tellRefusal({ code, connection }: Answer): void {
  if (!connection) new EasyTip(LangResService.getGameMsg(code)).show();
}
