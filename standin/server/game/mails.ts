/*
 * Keeps a box of mails for the player and pays out what they carry. Readers go through mailsOf,
 * which first adds the gift of a new day, so the counts and the list agree. Emptying a mail marks
 * it as fetched and hands its parsed attachment to the stock.
 */
import { MsgStyle } from '#consts/MsgStyle';
import { PropId } from '#consts/PropId';
import { today } from '#standin/server/clock';
import { newId } from '#standin/server/game/fighters';
import { type Amount, give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';
import { items } from '#tools/tables/items';

interface Mail {
  id: string;
  /** The code of a message, unless the style is RAW. */
  title: string;
  style: MsgStyle;
  /** Such as "702001_200,703002_60". */
  attachment: string;
  isFetched: 0 | 1;
}

const GIFT_OF_THE_DAY = { title: '13002', attachment: `${PropId.GOLD}_2000,703017_10,${PropId.SPEEDUP}_1` };
const GONE = 21002;

const qualities = items();
/**
 * The box starts with the current day, so the first gift comes when the day changes.
 */
const boxOf = stateOf((player) => ({ day: today(), mails: player.mails.map(write) }));

function write({ title, attachment = '' }: Player['mails'][number]): Mail {
  const style = /^\d+$/.test(title) ? MsgStyle.PRESET : MsgStyle.RAW;
  return { id: newId('mail'), title, style, attachment, isFetched: 0 };
}

/** The newest first; each day brings one. */
export function mailsOf(player: Player): Mail[] {
  const box = boxOf(player);
  // Days are compared, not counted: after three days without a request a single gift is added.
  if (box.day !== today()) {
    box.day = today();
    box.mails.unshift(write(GIFT_OF_THE_DAY));
  }
  return box.mails;
}

export const unreadMails = (player: Player): number => mailsOf(player).filter(({ isFetched }) => !isFetched).length;

/** How many still have something to take. */
export const fullMails = (player: Player): number =>
  mailsOf(player).filter(({ attachment, isFetched }) => attachment && !isFetched).length;

export function emptyMail(player: Player, id: string): Amount[] {
  const mail = mailsOf(player).find((one) => one.id === id);
  if (!mail || mail.isFetched) throw new Refusal(GONE);
  // Marked before anything is given, so a second request for the same mail is refused.
  mail.isFetched = 1;
  return give(player, ...read(mail));
}

export function emptyAllMails(player: Player): Amount[] {
  const full = mailsOf(player).filter(({ isFetched }) => !isFetched);
  return full.flatMap(({ id }) => emptyMail(player, id));
}

/**
 * "702001_200,703002_60" gives two amounts, 200 and 60. An empty attachment splits into one empty
 * part, which the filter drops. Items without a table entry get quality 3.
 */
function read({ attachment }: Mail): Amount[] {
  const parts = attachment.split(',').filter(Boolean);
  return parts.map((part) => {
    const [itemId, val] = part.split('_');
    return { itemId, val: Number(val), quality: qualities[itemId]?.quality ?? 3 };
  });
}
