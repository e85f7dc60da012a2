import { EntityType } from '#consts/EntityType';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { toNumber } from '#rules/toNumber';

/** The short form of an amount; "0" for what is no number. */
export function shortNumber(amount: unknown): string {
  return App.NumberUtils.getCnShort(toNumber(amount));
}

export function fillMessage(code: number | string | undefined, params: object): string {
  return App.StringUtils.replaceParam(LangResService.getGameMsg(code), params);
}

/** Name of an entry of the object table, or the word for an unknown one. */
export function nameOf(kind: string, id: string | number): string {
  return LangResService.getGameObj(kind, id)?.name ?? LangResService.getGameUI('common', 'unknow');
}

/** "攻击:+5%". The message gives only the value. */
export function affixLine(id: string, value: number, code: number | string | undefined): string {
  const name = nameOf(EntityType.BUFF, id);
  return `${name}:${fillMessage(code, { name, val: App.StringUtils.formatNumber(value, 1) })}`;
}
