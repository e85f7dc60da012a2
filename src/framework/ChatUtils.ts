import { ChatMsgType } from '#consts/ChatMsgType';
import { EntityType } from '#consts/EntityType';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { isRecord, parseRecord } from '#framework/parseRecord';

/** One herb that automatic gathering found. */
interface GatheredItem {
  itemId?: unknown;
  quality?: unknown;
  val?: unknown;
}

/** Fills a parameter with the name of an object, whose id is in that parameter or in another one. */
type NameRule = [param: string, kind: EntityType, idParam?: string];

const GATHERED = 5061;

const city: NameRule = ['city', EntityType.CITY];
const journey: NameRule[] = [
  ['fromCity', EntityType.CITY],
  ['toCity', EntityType.CITY],
];
const invasion: NameRule[] = [...journey, ['union', EntityType.UNION]];
const partner: NameRule = ['char', EntityType.PARTNER, 'itemId'];

/** By message code. All other parameters are shown as they come. */
const nameRules: Record<number, NameRule[]> = {
  5033: [city],
  5034: [city],
  5035: [city],
  5036: [city],
  5038: [city],
  5039: [city, ['name', EntityType.ITEM, 'itemId']],
  5040: [city],
  5041: journey,
  5042: journey,
  5043: journey,
  5044: journey,
  5047: journey,
  5049: [['type', EntityType.BUILDING]],
  5050: [city],
  5051: [city],
  5053: [partner],
  5054: [partner],
  5055: [partner],
  5056: [partner],
  5059: [partner],
  5062: invasion,
  5063: invasion,
};

const channels: Record<string, ChatMsgType> = {
  0: ChatMsgType.GLOBAL,
  1: ChatMsgType.FRIEND,
  2: ChatMsgType.SYSTEM,
  3: ChatMsgType.CLAN,
};

/** The texts of the chat. */
export class ChatUtils {
  /** The channel of a server number, or none. */
  static getClientType(serverType: number | string): ChatMsgType | undefined {
    return channels[serverType];
  }

  /** The display text of a preset or action message, whose body is a JSON text with a message code and its parameters. */
  static getPreSetMsg(body: string): string {
    const { code, param } = parseRecord(body);
    const params = isRecord(param) ? { ...param } : {};
    for (const [name, kind, idParam = name] of nameRules[Number(code)] ?? []) {
      params[name] = LangResService.getGameObj(kind, String(params[idParam])).name ?? text('unknow');
    }
    if (Number(code) === GATHERED) params.items = ChatUtils.formatAutoGatherItems(params.items);
    return App.StringUtils.replaceParam(LangResService.getGameMsg(String(code)), params);
  }

  /** Lists gathered herbs, those of one kind and quality together. */
  static formatAutoGatherItems(items: unknown): string {
    const groups = new Map<string, { herb: string; grade: number; quantity: number }>();
    for (const { itemId = '', quality, val } of (Array.isArray(items) ? items : []) as GatheredItem[]) {
      const grade = Math.min(4, Math.max(1, wholeNumber(quality)));
      const key = `${itemId} ${grade}`;
      const group = groups.get(key) ?? { herb: String(itemId), grade, quantity: 0 };
      group.quantity += Math.max(0, wholeNumber(val));
      groups.set(key, group);
    }
    return [...groups.values()]
      .filter(({ quantity }) => quantity > 0)
      .map(({ herb, grade, quantity }) => text('itemQuantity', { quantity, itemName: herbName(herb, grade) }))
      .join(text('itemListSeparator'));
  }

  /** What the player typed, on one line and without the space around it. */
  static formatChatMsg(typed: string): string {
    return typed.replace(/[\r\n]/g, '').trim();
  }
}

function herbName(itemId: string, grade: number): string {
  const { name } = LangResService.getGameObj(EntityType.HERB, itemId);
  return text(`herbQuality${grade}`) + (name ?? text('itemUnknown', { itemId }));
}

function text(key: string, params: object = {}): string {
  return App.StringUtils.replaceParam(LangResService.getGameUI('common', key), params);
}

/** 0 for what is no number. */
function wholeNumber(value: unknown): number {
  return Math.trunc(Number(value)) || 0;
}
