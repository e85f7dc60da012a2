/*
 * Holds everything said to and by a player, and lets the others answer and speak up as time
 * passes. Messages lie in one list per channel, or per friend's id, oldest first; each goes in
 * through `file`, which gives it its number and date. Delayed events wait in `later` until
 * `passMoment` runs them, so nothing happens unless that is called regularly. What others say then
 * goes through `hear`, which files it and pushes it to the player.
 */
import { GlobalCfg } from '#consts/GlobalCfg';
import { JobStatus } from '#consts/JobStatus';
import { MsgStyle } from '#consts/MsgStyle';
import { TaskType } from '#consts/TaskType';
import type { ServerChatMsg } from '#model/ChatMsgInfo';
import { toNumber } from '#rules/toNumber';
import { clock } from '#standin/server/clock';
import { chance, pick, whole } from '#standin/server/game/chance';
import { clanOf } from '#standin/server/game/clan/clans';
import { leaderOf } from '#standin/server/game/experience';
import { befriend, friendsOf, isAway, isBlocked, isFriend } from '#standin/server/game/friends';
import { OFFERS } from '#standin/server/game/offers';
import { clanPhrases, friendPhrases, worldPhrases } from '#standin/server/game/phrases';
import { findRival } from '#standin/server/game/rivals';
import { promote } from '#standin/server/game/tasks';
import type { Player } from '#standin/server/Player';
import type { StandInServer } from '#standin/server/StandInServer';
import { stateOf } from '#standin/server/stateOf';

/** The server's numbers for the channels. */
export const channels = { GLOBAL: 0, FRIEND: 1, SYSTEM: 2, CLAN: 3 };

const ADMIN = { from: 'Admin', fromId: GlobalCfg.ADMIN_ID, head: '', lv: 99 };
const MINUTE_MS = 60_000;
const VOICES = 20;
const CLAN_SHARE = 0.3;

interface Later {
  at: number;
  happen: (server: StandInServer) => void;
}

/** All that is said, the oldest first: by channel, and with a friend by his id. */
const talkOf = stateOf((player: Player) => {
  const state = { count: 0, talks: new Map<number | string, ServerChatMsg[]>(), later: [] as Later[], nextVoice: 0 };
  begin(player, state);
  return state;
});
type Talk = ReturnType<typeof talkOf>;

/**
 * Fills a new player's talk with a past. `file` appends and the pages go by position, not by date,
 * so within one key the minutes must fall from call to call. The state comes as an argument
 * because it is still being made here.
 */
function begin(player: Player, talk: Talk): void {
  const ago = (minutes: number) => clock.now() - minutes * MINUTE_MS;
  const tell = (key: number | string, type: number, id: string, msg: string, minutes: number) =>
    file(talk, key, { ...speakerOf(player, id), msg, type, style: MsgStyle.RAW }, ago(minutes));
  // Runs from 260 minutes ago down to 4. As 7 and 20 share no factor, any 20 messages in a row
  // have different speakers: index 65 gives `rival-16`, 64 gives `rival-9`.
  for (let index = 65; index > 0; index--) {
    const msg = worldPhrases[(65 - index) % worldPhrases.length];
    tell(channels.GLOBAL, channels.GLOBAL, `rival-${1 + ((index * 7) % VOICES)}`, msg, 4 * index);
  }
  const members = clanmatesOf(player);
  // Without clanmates the loop doesn't run. Otherwise it uses the clan phrases 0 to 7, from 200
  // minutes ago down to 25.
  for (let index = members.length ? 8 : 0; index > 0; index--) {
    tell(channels.CLAN, channels.CLAN, members[index % members.length], clanPhrases[8 - index], 25 * index);
  }
  // Both are used unchecked, so a player must have two friends by the time his talk is first asked
  // for.
  const [first, second] = friendsOf(player);
  tell(first.id, channels.FRIEND, first.id, '天劫那一夜，多谢你替我护法。', 32);
  tell(first.id, channels.FRIEND, first.id, '新炼了三炉筑基丹，分你一炉。再借你一位帮手。', 30);
  const [{ id, char }] = OFFERS;
  const offer = { name: findRival(player, id).name, itemId: char, action: { id, charId: char } };
  const msg = JSON.stringify({ code: 5059, param: offer });
  file(talk, id, { ...speakerOf(player, id), msg, type: channels.FRIEND, style: MsgStyle.ACTION }, ago(29));
  tell(second.id, channels.FRIEND, second.id, '有空来我洞府坐坐。', 90);

  const inform = (style: MsgStyle, code: number, param: object, minutes: number) =>
    file(
      talk,
      channels.SYSTEM,
      { ...ADMIN, msg: JSON.stringify({ code, param }), type: channels.SYSTEM, style },
      ago(minutes),
    );
  const about = (id: string) => ({
    name: findRival(player, id).name,
    action: { id, name: findRival(player, id).name },
  });
  inform(MsgStyle.PRESET, 5048, { lv: 2 }, 600);
  inform(MsgStyle.ACTION, 5037, about('rival-12'), 240);
  inform(MsgStyle.ACTION, 5057, about('rival-10'), 120);
  inform(MsgStyle.ACTION, 5057, about('rival-7'), 15);
}

function clanmatesOf(player: Player): string[] {
  // The player himself is left out, so that he never hears his own voice. Without a clan the list
  // is empty.
  return (clanOf(player)?.members ?? []).map(({ id }) => id).filter((id) => id !== player.id);
}

function speakerOf(player: Player, id: string): Pick<ServerChatMsg, 'from' | 'fromId' | 'head' | 'lv'> {
  const { name, lv, chars } = findRival(player, id);
  return { from: name, fromId: id, head: chars[0].itemId!, lv };
}

function file(talk: Talk, key: number | string, said: Omit<ServerChatMsg, 'id' | 'sendDate' | 'status'>, at: number) {
  // One counter serves all the lists of a player, so a number is unique across channels. `finish`
  // relies on that, as it looks by number alone.
  const message: ServerChatMsg = { ...said, id: ++talk.count, sendDate: dateText(at), status: JobStatus.INIT };
  talk.talks.set(key, [...(talk.talks.get(key) ?? []), message]);
  return message;
}

/** "20270102150405" */
function dateText(at: number): string {
  // `toISOString` writes UTC, so the moment is shifted to make it show local time. At UTC+2 the
  // offset is -120, and subtracting it adds two hours. The cut to 14 digits drops the
  // milliseconds.
  const local = new Date(at - new Date(at).getTimezoneOffset() * MINUTE_MS);
  return local.toISOString().replace(/\D/g, '').slice(0, 14);
}

/** A page of messages, the newest first. */
export function pageOf(player: Player, key: number | string, page: number): ServerChatMsg[] {
  // Despite its name this is where the page starts: page 0 begins at the newest message.
  const end = page * GlobalCfg.CHAT_MSG_PAGE_SIZE;
  const said = [...(talkOf(player).talks.get(key) ?? [])].reverse();
  return said.slice(end, end + GlobalCfg.CHAT_MSG_PAGE_SIZE);
}

export function newestOf(player: Player, key: number | string): ServerChatMsg | undefined {
  return talkOf(player).talks.get(key)?.at(-1);
}

/** The player speaks. */
export function speak(player: Player, key: number | string, type: number, msg: string): ServerChatMsg {
  const { id: fromId, player: profile } = player;
  const lv = toNumber(leaderOf(player)?.lv, 1);
  const own = { from: profile.name, fromId, head: String(profile.head), lv, msg, type, style: MsgStyle.RAW };
  const talk = talkOf(player);
  // The answer is only planned here and comes seconds later, so it lands after the player's own
  // message, which is filed below.
  if (type === channels.FRIEND && !isAway(String(key))) {
    soon(player, whole(2, 5), (server) => hear(player, key, type, String(key), pick(friendPhrases), server));
  }
  return file(talk, key, own, clock.now());
}

/** Somebody else speaks. */
function hear(
  player: Player,
  key: number | string,
  type: number,
  id: string,
  msg: string,
  server: StandInServer,
): void {
  // Asked when the answer is due, not when it was planned, so somebody who stopped being a friend
  // in between stays silent.
  if (type === channels.FRIEND && !isFriend(player, id)) return;
  const message = file(talkOf(player), key, { ...speakerOf(player, id), msg, type, style: MsgStyle.RAW }, clock.now());
  server.push(player, 'onChat', message);
}

/** Who is asked for friendship agrees a moment later, unless he has been blocked since. */
export function considerFriendship(player: Player, id: string): void {
  soon(player, 2, (server) => {
    if (isBlocked(player, id)) return;
    befriend(player, id);
    promote(player, TaskType.FRIENDVAL, server);
    server.push(player, 'onFriended', { from: id });
  });
}

export function finish(player: Player, id: string): void {
  for (const said of talkOf(player).talks.values()) {
    // The numbers are compared as text because `id` comes as a string. An unknown one changes
    // nothing.
    for (const message of said) if (String(message.id) === id) message.status = JobStatus.DONE;
  }
}

function soon(player: Player, seconds: number, happen: Later['happen']): void {
  talkOf(player).later.push({ at: clock.now() + 1000 * seconds, happen });
}

/** Lets happen what is due. Now and then somebody speaks up; called while the player is there. */
export function passMoment(player: Player, server: StandInServer): void {
  if (!leaderOf(player)) return;
  const talk = talkOf(player);
  const now = clock.now();
  const due = talk.later.filter(({ at }) => at <= now);
  // What is due leaves the list before it runs. Whatever an event plans itself then lands in the
  // new list and isn't lost, and no event runs twice.
  talk.later = talk.later.filter(({ at }) => at > now);
  for (const { happen } of due) happen(server);
  if (now < talk.nextVoice) return;
  // `nextVoice` starts at 0, so the first call just sets a time and nobody speaks. Later times
  // count from now, so a long absence brings one voice, not a burst.
  const isFirst = !talk.nextVoice;
  talk.nextVoice = now + 1000 * whole(20, 60);
  if (isFirst) return;
  const members = clanmatesOf(player);
  if (members.length && chance(CLAN_SHARE)) {
    hear(player, channels.CLAN, channels.CLAN, pick(members), freshLine(talk, channels.CLAN, clanPhrases), server);
    return;
  }
  const id = `rival-${whole(1, VOICES)}`;
  hear(player, channels.GLOBAL, channels.GLOBAL, id, freshLine(talk, channels.GLOBAL, worldPhrases), server);
}

/** One that hasn't been said lately. */
function freshLine({ talks }: Talk, key: number, phrases: string[]): string {
  // Half as many messages as there are phrases are looked at: with 8 phrases the last 4 are
  // barred, which leaves at least 4 to pick from. A fraction is cut, so 7 phrases bar 3.
  const lately = (talks.get(key) ?? []).slice(-phrases.length / 2).map(({ msg }) => msg);
  return pick(phrases.filter((phrase) => !lately.includes(phrase)));
}
