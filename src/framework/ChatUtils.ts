import { ChatMsgType } from '#consts/ChatMsgType';
import { EntityType } from '#consts/EntityType';
import { GlobalCfg } from '#consts/GlobalCfg';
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
const MOST_RECEIVED = 200;
const lineBreaks = /[\r\n\v\f\u0085\u2028\u2029]+/g;
const directionMarks = /[\u200e\u200f\u061c\u202a-\u202e\u2066-\u2069]/g;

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

  /** A player may bear the name too: only its id or the system's own channel tells. */
  static isAdmin({ from, fromId, type }: { from?: string | null; fromId?: unknown; type?: ChatMsgType }): boolean {
    if (String(fromId) === String(GlobalCfg.ADMIN_ID)) return true;
    return from === 'Admin' && (fromId === undefined || type === ChatMsgType.SYSTEM);
  }

  /** The display text of a preset or action message, whose body is a JSON text with a message code and its parameters. */
  static getPreSetMsg(body: string): string {
    const { code, param } = parseRecord(body);
    // Names that players chose are no markup.
    const params = Object.fromEntries(
      Object.entries(isRecord(param) ? param : {}).map(([name, value]) => [
        name,
        typeof value === 'string' ? App.StringUtils.replaceSymbol(ChatUtils.formatReceived(value)) : value,
      ]),
    );
    for (const [name, kind, idParam = name] of nameRules[Number(code)] ?? []) {
      params[name] = LangResService.getGameObj(kind, String(params[idParam])).name ?? text('unknow');
    }
    if (Number(code) === GATHERED) params.items = ChatUtils.formatAutoGatherItems(params.items);
    return App.StringUtils.replaceParam(LangResService.getGameMsg(String(code)), params);
  }

  /** Lists gathered herbs, those of one kind and quality together. */
  static formatAutoGatherItems(items: unknown): string {
    const groups = new Map<string, { herb: string; grade: number; quantity: number }>();
    const found: GatheredItem[] = Array.isArray(items) ? items.filter(isRecord) : [];
    for (const { itemId = '', quality, val } of found) {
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

  /** What another player wrote, as far as one row shows it: on one line, without marks that turn the text round. */
  static formatReceived(text: unknown): string {
    const whole = typeof text === 'string' || typeof text === 'number' ? String(text) : '';
    const shown = [
      ...whole
        .slice(0, 2 * MOST_RECEIVED)
        .replace(lineBreaks, ' ')
        .replace(directionMarks, ''),
    ];
    return shown.length > MOST_RECEIVED ? `${shown.slice(0, MOST_RECEIVED).join('')}…` : shown.join('');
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
