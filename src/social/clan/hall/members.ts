/*
 * Describes a clan member as the server lists him and fills the rows that show one. `showPerson`
 * draws what several kinds of row share, and `showMember` builds on it with rank, total and
 * alchemy title. The tables at the top turn a role into a title and a plate; a role that they lack
 * counts as an ordinary member.
 */
import { ClanRole } from '#consts/ClanRole';
import { headPicture } from '#display/avatar';
import { shortNumber } from '#display/texts';
import { type Id, readText, readWhole } from '#model/readRecord';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { Membership } from '#social/clan/membership';
import type { ComponentMap } from '#ui/ComponentMap.gen';

export interface MemberRecord {
  playerId?: Id;
  playerName?: string;
  /** A `ClanRole`. */
  role?: NumberLike;
  leaderItemId?: Id;
  leaderLv?: NumberLike;
  total?: NumberLike;
  alchemyLv?: NumberLike;
  isFriend?: unknown;
}

const numerals = ['一', '二', '三', '四', '五', '六', '七', '八', '九'];
const titles: Record<number, string> = { [ClanRole.LEADER]: '宗主', [ClanRole.ELDER]: '长老' };
const plates: Record<number, string> = { [ClanRole.LEADER]: 'leader', [ClanRole.ELDER]: 'elder' };

function alchemistTitle(lv: unknown): string {
  // Keeps the rank within the nine numerals: level 0 gives 1 and so 一, level 3 gives 三, level 12
  // gives 9 and so 九.
  const rank = Math.min(numerals.length, Math.max(1, Math.floor(toNumber(lv))));
  return `${numerals[rank - 1]}级炼丹师`;
}

export function isSelf({ playerId }: MemberRecord, membership: Membership): boolean {
  return readText(playerId) === readText(membership.playerId);
}

/** Who somebody is, in rows that take turns in their colours. */
export function showPerson(
  row: ComponentMap['clanPersonRow'],
  { role, leaderItemId, leaderLv, playerName }: Pick<MemberRecord, 'role' | 'leaderItemId' | 'leaderLv' | 'playerName'>,
  index: number,
): void {
  // The row and the head inside it each have `rank` pages of their own, so both have to be set.
  for (const part of [row, row.get('cmpHead')]) part.pages('rank').selectedPage = plates[toNumber(role)] ?? 'member';
  row.get('imgRow').src = index % 2 ? 'rowOdd' : 'rowEven';
  row.get('cmpHead').get('loadAvatar').src = headPicture(leaderItemId);
  row.get('txtLv').text = readWhole(leaderLv, 1);
  row.get('txtName').text = readText(playerName);
}

export function showMember(row: ComponentMap['clanMemberRow'], member: MemberRecord, index: number): void {
  const role = toNumber(member.role);
  showPerson(row, member, index);
  // Has to come after `showPerson`, which has just given the row its odd or even colour and would
  // paint over the gold.
  if (role === ClanRole.LEADER) row.get('imgRow').src = 'rowGold';
  row.get('txtRank').text = titles[role] ?? '门人';
  row.get('txtTotal').text = shortNumber(member.total);
  row.get('txtAlchemy').text = alchemistTitle(member.alchemyLv);
}
