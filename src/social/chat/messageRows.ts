/*
 * Chooses the kind of row for a message and fills it with time, speaker and text. `rowFor` names
 * the component, and `showMessage` later tells the kinds apart by the row's label. Texts are
 * filled in before anything is measured, because the place of the level, the size of the bubble
 * and the height of the row all follow from them. Nothing is kept between calls: what a row shows
 * comes from its message and the one before it.
 */
import { GlobalCfg } from '#consts/GlobalCfg';
import { JobStatus } from '#consts/JobStatus';
import { MsgStyle } from '#consts/MsgStyle';
import { SysBool } from '#consts/SysBool';
import { headPicture } from '#display/avatar';
import { platform } from '#engine/platform';
import { App } from '#framework/App';
import { ChatUtils } from '#framework/ChatUtils';
import { LangResService } from '#framework/LangResService';
import type { ChatMsgInfo } from '#model/ChatMsgInfo';
import { readText } from '#model/readRecord';
import { deedOf, isFight, isRequest } from '#social/chat/deeds';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';
import type { UIText } from '#ui/UIText';

type Bubble = ComponentMap['cmpChatL'];
type Request = ComponentMap['cmpChatAct'];
/** What all kinds have. */
export type Row = UIComponent<{
  cmpTime: ComponentMap['chatTime'];
  cmpHead: ComponentMap['chatHead'];
  txtName: UIText;
  txtLv: UIText;
}>;

/** Around a text in its bubble. */
const MARGIN = { across: 54, above: 28 };
const GAP = 22;
const NAME_GAP = 8;
/** Below the head and the text of a request. */
const REQUEST = { belowHead: 44, belowText: 36 };
/** After so much silence the time is told. */
const SILENCE_MINUTES = 5;

/**
 * The player's own messages are sorted out first, so even his action messages get the plain row
 * without a button.
 */
export function rowFor({ isMe, style }: ChatMsgInfo): string {
  if (isMe === SysBool.TRUE) return 'cmpChatR';
  return style === MsgStyle.ACTION ? 'cmpChatAct' : 'cmpChatL';
}

/** Shows a message, and the time if it comes after a silence. */
export function showMessage(row: Row, record: ChatMsgInfo, former: ChatMsgInfo | undefined): void {
  const time = timeAfter(record.sendDate, former?.sendDate);
  row.pages('time').selectedPage = time ? 'shown' : 'none';
  row.get('cmpTime').title = time;
  showSpeaker(row, record);
  if (row.label === 'cmpChatAct') showRequest(row as Request, record);
  else showWords(row as Bubble, record);
}

function showSpeaker(row: Row, record: ChatMsgInfo): void {
  const isAdmin = ChatUtils.isAdmin(record);
  // Compared as texts, so that an id may come as a number or a string.
  const isOffice = String(record.fromId) === String(GlobalCfg.ADMIN_ID);
  const head = row.get('cmpHead').get('loadAvatar');
  // ADMIN_ID always gets the admin picture, any other admin only if he has no head of his own.
  head.src = isOffice || (isAdmin && !readText(record.head)) ? 'avatarAdmin' : headPicture(record.head);
  const [name, lv] = [row.get('txtName'), row.get('txtLv')];
  name.text = isAdmin ? LangResService.getGameUI('common', 'adminName') : ChatUtils.formatReceived(record.from);
  const level = isAdmin ? '99' : readText(record.lv);
  // Without a level the text stays empty instead of showing the suffix alone.
  lv.text = level && `${level}级`;
  const { x, right } = name.placement!;
  const behind = name.width + NAME_GAP;
  // The level follows the name on whichever side the name is anchored. With a name 60 wide at x
  // 100 it goes to x 168; with `right` 100 it goes to `right` 168.
  lv.placement = { ...lv.placement, ...(right === undefined ? { x: x! + behind } : { right: right + behind }) };
  lv.place(row.width, row.height);
}

function showWords(row: Bubble, record: ChatMsgInfo): void {
  const words = row.get('cmpWords');
  const text = words.get('txtMsg');
  fillText(text, record);
  // A text of 200 by 40 gives a bubble of 254 by 68. If that stands at y 30, the row becomes 30 +
  // 68 + 22 = 120 high.
  words.setSize(text.width + MARGIN.across, text.height + MARGIN.above);
  words.place(row.width, row.height);
  row.height = words.y + words.height + GAP;
}

function showRequest(row: Request, record: ChatMsgInfo): void {
  const text = row.get('txtMsg');
  fillText(text, record);
  const head = row.get('cmpHead');
  // The taller side decides. A head ending at 90 needs 134, a text ending at 110 needs 146, so the
  // row is 146 high.
  row.height = Math.max(head.y + head.height + REQUEST.belowHead, text.y + text.height + REQUEST.belowText);

  const { code } = deedOf(record);
  const button = row.get('btnGo');
  const isFightBack = isFight(code);
  // Every code that is no fight gets the 'agree' page, but only a request also gets the icon and
  // title; for other codes both stay empty.
  button.pages('deed').selectedPage = isFightBack ? 'fight' : 'agree';
  button.icon = isFightBack ? 'iconFightBack' : isRequest(code) ? 'iconAgree' : '';
  const title = isFightBack ? 'fightBack' : isRequest(code) && 'agree';
  button.title = title ? LangResService.getGameUI('chat', title) : '';
  // A status that is missing or no number becomes NaN, which leaves the button enabled.
  button.enabled = Number(record.status) !== JobStatus.DONE;
}

/** Only the game's own texts have colours. */
function fillText(text: UIText, { style, msg }: ChatMsgInfo): void {
  const isOwnText = style === MsgStyle.PRESET || style === MsgStyle.ACTION;
  text.rich = isOwnText;
  // Received text goes through `formatReceived` and is shown with `rich` off, so markup typed by a
  // player isn't meant to act as such.
  text.text = isOwnText ? ChatUtils.getPreSetMsg(String(msg)) : ChatUtils.formatReceived(msg);
}

/** "21:36", with the day if it isn't today; empty when the message follows the former one closely. */
function timeAfter(date: unknown, formerDate: unknown): string {
  const [time, former] = [readTime(date), readTime(formerDate)];
  // Exactly five minutes of silence show the time, 4:59 don't. It is also shown when the former
  // message is missing or has no readable time, but not when that one is later than this.
  if (!time || (former && time.getTime() - former.getTime() < SILENCE_MINUTES * 60_000)) return '';
  const day = (of: Date) => App.DateUtils.format(of, 'yyyyMMdd');
  // Calendar days are compared, not hours: a message of 23:58 read at 00:02 already carries its
  // day.
  const isToday = day(time) === day(new Date(platform.wallClock()));
  return App.DateUtils.format(time, isToday ? 'hh:mm' : 'MM-dd hh:mm');
}

function readTime(date: unknown): Date | null {
  // A missing date becomes the text 'undefined', fails the pattern and ends as null.
  const parts = /^(\d{4})(\d\d)(\d\d)(\d\d)(\d\d)(\d\d)$/.exec(String(date))?.slice(1).map(Number);
  if (!parts) return null;
  const [year, month, ...rest] = parts;
  // `Date` counts months from 0 and takes the parts as local time: '20270102150405' becomes 2
  // January 2027, 15:04:05.
  return new Date(year, month - 1, ...(rest as [number, number, number, number]));
}
