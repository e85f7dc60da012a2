import { ClanEventReviewDecision } from '#consts/ClanEventReviewDecision';
import { describeClan, entryState, found, join, membershipOf } from '#standin/server/game/clan/clans';
import { clanWrite } from '#standin/server/game/clan/clanWrite';
import { listEvents, record, reviewEvent } from '#standin/server/game/clan/events';
import { dissolveOwn, listMembers, manage, quit } from '#standin/server/game/clan/members';
import { anyText, oneOf, route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

const target = { targetPlayerId: text };

const manageRoute = (action: Parameters<typeof manage>[1]) =>
  clanWrite(action, target, (player, { targetPlayerId }) => {
    manage(player, action, targetPlayerId);
    return { membership: membershipOf(player) };
  });

export const routes: Routes = {
  'clan.clanHandler.getEntryState': route({}, (player) => ({ data: entryState(player) })),
  'clan.clanHandler.refreshList': route({}, (player) => ({ data: entryState(player) })),
  'clan.clanHandler.joinClan': clanWrite('join', { clanId: text }, (player, { clanId }) => {
    const clan = join(player, clanId);
    record(clan, player.id, 'MemberJoined');
    return { clan: describeClan(clan), membership: membershipOf(player) };
  }),
  'clan.clanHandler.createClan': clanWrite('create', { name: anyText, desp: anyText }, (player, { name, desp }) => {
    const clan = found(player, name, desp);
    record(clan, player.id, 'ClanCreated');
    return { clan: describeClan(clan), membership: membershipOf(player), gold: player.player.gold };
  }),

  // ---- The hall
  'clan.clanHandler.getMembers': route({}, (player) => ({
    data: { membership: membershipOf(player), members: listMembers(player) },
  })),
  'clan.clanHandler.banishMember': manageRoute('banish'),
  'clan.clanHandler.promoteMember': manageRoute('promote'),
  'clan.clanHandler.demoteMember': manageRoute('demote'),
  'clan.clanHandler.transferLeader': manageRoute('transfer'),
  'clan.clanHandler.leaveClan': clanWrite('leave', {}, (player, _, server) => quit(player, server)),
  'clan.clanHandler.dissolveClan': clanWrite('dissolve', {}, (player, _, server) => dissolveOwn(player, server)),
  'clan.clanHandler.listEvents': route({ cursor: anyText, limit: whole }, (player, { cursor, limit }) => ({
    data: { ...listEvents(player, cursor, limit), membership: membershipOf(player) },
  })),
  'clan.clanHandler.reviewEvent': clanWrite(
    'review-event',
    { eventId: text, decision: oneOf(...Object.values(ClanEventReviewDecision)), expectedReviewVersion: whole },
    (player, { eventId, decision, expectedReviewVersion }) => {
      reviewEvent(player, eventId, decision, expectedReviewVersion);
      return {};
    },
  ),
};
