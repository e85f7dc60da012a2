/*
 * Keeps the clans of each player's world and the rules for getting in and out of them. Membership
 * is not noted on the player: clanOf looks for his id among the members, and the require functions
 * build on it and refuse those without a clan or without the rights. Joining and founding both
 * pass checkFreedom first and end in enter, which adds the member and his first contribution.
 * Leaving starts the rest that checkFreedom later asks about.
 */
import { ClanRole } from '#consts/ClanRole';
import { toNumber } from '#rules/toNumber';
import { clock } from '#standin/server/clock';
import { leaderOf } from '#standin/server/game/experience';
import { findRival, ownPower } from '#standin/server/game/rivals';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

export const HOUR_MS = 3_600_000;

export const refusals = {
  LEVEL: 39001,
  MEMBER_ALREADY: 39002,
  NO_CLAN: 39003,
  FULL: 39005,
  GOLD: 39006,
  NAME: 39007,
  DESCRIPTION: 39008,
  COOLDOWN: 39012,
  NO_MEMBER: 39013,
  NO_RIGHT: 39014,
} as const;

const LEAST_LV = 5;
const PRICE = 10_000;
const COOLDOWN_HOURS = 24;
const WELCOME_GIFT = 500;
const FOUNDED_LIMIT = 12;

export interface Member {
  id: string;
  role: ClanRole;
  joinedAt: number;
}

export interface Clan {
  id: string;
  name: string;
  desp: string;
  lv: number;
  limit: number;
  members: Member[];
  /** Contribution by player, which stays when he leaves. */
  balances: Record<string, number>;
}

/** Other players by their place among the rivals, the leader first and two elders after him. */
const READY: [name: string, desp: string, lv: number, limit: number, rivals: number[]][] = [
  ['青云剑宗', '山门常开，剑心长明。每晚同守护山大阵。', 8, 26, [1, 4, 6, 9, 12, 15, 18]],
  ['听雨阁', '听雨、炼丹、不问世事。', 1, 10, [2, 5, 7, 8, 10, 11, 13, 14, 16, 17]],
  ['落霞谷', '新宗初立，诚邀同道共修。', 2, 14, [3, 19, 20]],
];

interface World {
  clans: Clan[];
  /** Until then the player can neither join nor found a clan. */
  restsUntil: number;
}

/** Each player has a world with clans of his own. */
export const worldOf = stateOf((): World => ({ clans: READY.map(open), restsUntil: 0 }));

/**
 * The order of the rivals decides the roles: in the first clan rival-1 leads, rival-4 and rival-6
 * are elders, and the rest are members. All of them count as having joined 30 days ago. Balances
 * start empty, which balanceOf reads as 0.
 */
function open([name, desp, lv, limit, rivals]: (typeof READY)[number], index: number): Clan {
  const roleAt = (place: number) => (place === 0 ? ClanRole.LEADER : place < 3 ? ClanRole.ELDER : ClanRole.MEMBER);
  const joinedAt = clock.now() - 30 * 24 * HOUR_MS;
  const members = rivals.map((rival, place) => ({ id: `rival-${rival}`, role: roleAt(place), joinedAt }));
  return { id: `clan-${index + 1}`, name, desp, lv, limit, members, balances: {} };
}

/** The player's clan, if he has one. */
export function clanOf(player: Player): Clan | undefined {
  // The first clan with the id wins, so a player must never be in two; checkFreedom sees to that
  // for joining and founding.
  return worldOf(player).clans.find(({ members }) => members.some(({ id }) => id === player.id));
}

/** The player's clan with his place in it. */
export function requireClan(player: Player): { clan: Clan; self: Member } {
  const clan = clanOf(player);
  if (!clan) throw new Refusal(refusals.NO_MEMBER);
  // The member is there for certain, as clanOf found the clan by this very id.
  return { clan, self: clan.members.find(({ id }) => id === player.id)! };
}

/** As `requireClan`, for what only the leader and the elders may do. */
export function requireOfficer(player: Player): { clan: Clan; self: Member } {
  const found = requireClan(player);
  // Only plain members are turned away, so any other role counts as an officer.
  if (found.self.role === ClanRole.MEMBER) throw new Refusal(refusals.NO_RIGHT);
  return found;
}

export function balanceOf(clan: Clan, { id }: { id: string }): number {
  return clan.balances[id] ?? 0;
}

export function changeBalance(clan: Clan, id: string, by: number): void {
  // A negative amount takes contribution away, and nothing here stops at 0, so whoever charges a
  // player has to compare with balanceOf first.
  clan.balances[id] = (clan.balances[id] ?? 0) + by;
}

// ---- What answers tell

export function membershipOf(player: Player): object {
  const clan = clanOf(player);
  if (!clan) return { joined: false };
  const { role, joinedAt } = clan.members.find(({ id }) => id === player.id)!;
  return { joined: true, role, clanId: clan.id, joinedAt: new Date(joinedAt).toISOString() };
}

export function describeClan({ id, name, desp, lv, limit, members }: Clan): object {
  // The level goes out under two names with the same value.
  return { id, name, desp, lv, level: lv, memberCount: members.length, memberLimit: limit };
}

/** What the way into the clan shows: the player's own, or all others. */
export function entryState(player: Player): object {
  const clan = clanOf(player);
  const membership = membershipOf(player);
  return clan
    ? { membership, clan: describeClan(clan) }
    : { membership, clans: worldOf(player).clans.map(describeClan) };
}

/** Name, face, level and power of the player or of somebody else. */
export function describePerson(player: Player, id: string) {
  if (id === player.id) {
    const leader = leaderOf(player);
    return {
      playerName: player.player.name,
      leaderItemId: leader?.itemId,
      leaderLv: toNumber(leader?.lv, 1),
      total: ownPower(player),
      alchemyLv: player.resources.alchemyLv ?? 1,
    };
  }
  // Rivals have no alchemy level of their own. It is drawn from the first character of the name,
  // which gives 1 to 9 and stays the same for each call: a name with A in front, code 65, gets 3.
  const { name, lv, total, chars } = findRival(player, id);
  return {
    playerName: name,
    leaderItemId: chars[0].itemId,
    leaderLv: lv,
    total,
    alchemyLv: 1 + (name.charCodeAt(0) % 9),
  };
}

// ---- In and out

function checkFreedom(player: Player): void {
  if (toNumber(leaderOf(player)?.lv) < LEAST_LV) throw new Refusal(refusals.LEVEL);
  if (clanOf(player)) throw new Refusal(refusals.MEMBER_ALREADY);
  // Rounded up, so that even a fifth of a second left counts as 1 and still refuses. Who has never
  // left has restsUntil at 0 and gets a negative number.
  const remainingSeconds = Math.ceil((worldOf(player).restsUntil - clock.now()) / 1000);
  if (remainingSeconds > 0) throw new Refusal(refusals.COOLDOWN, { data: { remainingSeconds } });
}

export function enter(clan: Clan, id: string, role: ClanRole = ClanRole.MEMBER): void {
  clan.members.push({ id, role, joinedAt: clock.now() });
  // The gift comes once per clan. Who returns finds his old balance, even if it is 0, because only
  // a missing entry is filled.
  clan.balances[id] ??= WELCOME_GIFT;
}

export function join(player: Player, clanId: string): Clan {
  checkFreedom(player);
  const clan = worldOf(player).clans.find(({ id }) => id === clanId);
  if (!clan) throw new Refusal(refusals.NO_CLAN);
  // A clan at its limit takes nobody: 10 of 10 is full, 9 of 10 lets one more in.
  if (clan.members.length >= clan.limit) throw new Refusal(refusals.FULL);
  enter(clan, player.id);
  return clan;
}

/** Chinese characters weigh twice as much as letters and digits. */
function isGoodName(name: string): boolean {
  // Taken apart by code points, so a rare character made of two units still counts once. Two to
  // eight Chinese characters fit, or four to sixteen letters.
  const weight = [...name].reduce((sum, sign) => sum + (sign > 'ÿ' ? 2 : 1), 0);
  return /^[\p{Script=Han}A-Za-z0-9]+$/u.test(name) && weight >= 4 && weight <= 16;
}

export function found(player: Player, name: string, desp: string): Clan {
  checkFreedom(player);
  if (!isGoodName(name)) throw new Refusal(refusals.NAME);
  if ([...desp].length > 60) throw new Refusal(refusals.DESCRIPTION);
  // The last of the checks. Gold is taken only after all of them, so a refusal costs nothing.
  if (player.player.gold < PRICE) throw new Refusal(refusals.GOLD);
  player.player.gold -= PRICE;
  const { clans } = worldOf(player);
  // The clock in the id keeps clans apart when the count repeats after one has been dissolved.
  const clan: Clan = {
    id: `clan-${clans.length + 1}-${clock.now()}`,
    name,
    desp,
    lv: 1,
    limit: FOUNDED_LIMIT,
    members: [],
    balances: {},
  };
  clans.push(clan);
  // The founder comes in like anybody else and so gets the welcome gift too.
  enter(clan, player.id, ClanRole.LEADER);
  return clan;
}

export function removeMember(clan: Clan, id: string): void {
  // An unknown id changes nothing. The balance is left alone on purpose of the rule above: it
  // outlasts the membership.
  clan.members = clan.members.filter((member) => member.id !== id);
}

/** Who leaves by himself has to rest before he joins another clan. */
export function leave(player: Player): void {
  // The role plays no part here, so a leader who may not go has to be stopped before this call.
  const { clan } = requireClan(player);
  removeMember(clan, player.id);
  worldOf(player).restsUntil = clock.now() + COOLDOWN_HOURS * HOUR_MS;
}

export function dissolve(player: Player): void {
  const { clan } = requireClan(player);
  const world = worldOf(player);
  // The balances go with the clan. No rest is set, unlike in leave.
  world.clans = world.clans.filter((one) => one !== clan);
}
