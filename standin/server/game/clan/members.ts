/*
 * Shows who is in the clan, changes roles, and ends the player's membership. manage serves the
 * player's own orders and takes its rules from the actions table. Quitting, dissolving and being
 * banished share one course: endLoans first, then the removal, then tellChange, which sends the
 * client the membership as it is by then.
 */
import { ClanRole } from '#consts/ClanRole';
import {
  type Clan,
  describePerson,
  dissolve,
  leave,
  membershipOf,
  refusals,
  removeMember,
  requireClan,
} from '#standin/server/game/clan/clans';
import { record } from '#standin/server/game/clan/events';
import { endLoans } from '#standin/server/game/clan/martial';
import { isFriend } from '#standin/server/game/friends';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import type { StandInServer } from '#standin/server/StandInServer';

const [NO_TARGET, ROLE_CHANGED, SELF, LEADER_STAYS, ELDERS, OTHERS_LEFT] = [39015, 39016, 39017, 39029, 39066, 39067];
const MOST_ELDERS = 3;
const { LEADER, ELDER, MEMBER } = ClanRole;

export function listMembers(player: Player): object[] {
  const { clan } = requireClan(player);
  const ranks = [LEADER, ELDER, MEMBER];
  // toSorted makes a new array, so clan.members keeps its own order, in which the clan's life
  // looks for the last one to come.
  const members = clan.members.toSorted((a, b) => ranks.indexOf(a.role) - ranks.indexOf(b.role));
  return members.map(({ id, role }) => ({
    playerId: id,
    role,
    ...describePerson(player, id),
    isFriend: isFriend(player, id),
  }));
}

type Action = 'banish' | 'promote' | 'demote' | 'transfer';

/** By what a member has to be, and what he is told in the clan's journal. */
const actions: Record<Action, { of: ClanRole[]; by: ClanRole[]; event: string }> = {
  banish: { of: [MEMBER, ELDER], by: [LEADER, ELDER], event: 'MemberBanished' },
  promote: { of: [MEMBER], by: [LEADER], event: 'MemberPromoted' },
  demote: { of: [ELDER], by: [LEADER], event: 'MemberDemoted' },
  transfer: { of: [MEMBER, ELDER], by: [LEADER], event: 'LeaderTransferred' },
};

export function manage(player: Player, action: Action, targetId: string): void {
  const { clan, self } = requireClan(player);
  const { of, by, event } = actions[action];
  // Checks run from the player's right to the target's state, and all of them precede the first
  // change. A leader can't be a target, since no list in the table's "of" names him.
  if (!by.includes(self.role)) throw new Refusal(refusals.NO_RIGHT);
  if (targetId === player.id) throw new Refusal(SELF);
  const target = clan.members.find(({ id }) => id === targetId);
  if (!target) throw new Refusal(NO_TARGET);
  if (!of.includes(target.role)) throw new Refusal(ROLE_CHANGED);
  // The table alone would let an elder banish another elder; this line keeps that to the leader.
  if (self.role === ELDER && target.role === ELDER) throw new Refusal(refusals.NO_RIGHT);
  const elders = clan.members.filter(({ role }) => role === ELDER);
  // With three elders a fourth is refused. Demoting or banishing one makes room again.
  if (action === 'promote' && elders.length >= MOST_ELDERS) throw new Refusal(ELDERS);

  const { playerName } = describePerson(player, targetId);
  // Written while the target is still in the clan, and before any role changes.
  record(clan, player.id, event, { actorName: player.player.name, targetName: playerName });
  if (action === 'banish') removeMember(clan, targetId);
  if (action === 'promote') target.role = ELDER;
  if (action === 'demote') target.role = MEMBER;
  // Both roles change together, so the clan keeps exactly one leader. The old one becomes a plain
  // member, whereas setRole makes him an elder.
  if (action === 'transfer') [target.role, self.role] = [LEADER, MEMBER];
}

export function quit(player: Player, server: StandInServer): object {
  const { clan, self } = requireClan(player);
  // A leader has to transfer his role first or, when he is alone, dissolve the clan.
  if (self.role === LEADER) throw new Refusal(LEADER_STAYS);
  record(clan, player.id, 'MemberLeft');
  endLoans(player, clan);
  leave(player);
  return tellChange(player, 'LEAVE_CLAN', server);
}

export function dissolveOwn(player: Player, server: StandInServer): object {
  const { clan, self } = requireClan(player);
  if (self.role !== LEADER) throw new Refusal(refusals.NO_RIGHT);
  if (clan.members.length > 1) throw new Refusal(OTHERS_LEFT);
  endLoans(player, clan);
  dissolve(player);
  return tellChange(player, 'DISSOLVE_CLAN', server);
}

// ---- What others do to the player, as a test wants it

export function banishPlayer(player: Player, server: StandInServer): void {
  const { clan } = requireClan(player);
  endLoans(player, clan);
  removeMember(clan, player.id);
  tellChange(player, 'BANISH_MEMBER', server);
}

/** Gives him another role; a leader that there is steps back. */
export function changeRole(player: Player, role: ClanRole, server: StandInServer): void {
  setRole(requireClan(player).clan, player.id, role);
  tellChange(player, 'CHANGE_ROLE', server);
}

function setRole({ members }: Clan, id: string, role: ClanRole): void {
  // Looked up before the new role is written, or the search could find the new leader himself. If
  // the player leads already, he is set to ELDER and then back to LEADER.
  const leader = members.find((member) => member.role === LEADER);
  if (role === LEADER && leader) leader.role = ELDER;
  members.find((member) => member.id === id)!.role = role;
}

function tellChange(player: Player, changeType: string, server: StandInServer): object {
  // Reads the membership at this moment, so callers have to make their change first.
  const change = { membership: membershipOf(player), changeType };
  server.push(player, 'onClanMembershipChanged', change);
  return change;
}
