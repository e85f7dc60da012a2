/*
 * Checks through a client's requests how levels are gained: ordinary breaks paid for with years of
 * practice, and the tribulation that leads into the next realm. Both parts repeat requests on
 * purpose, to show that an answer already given comes back without a second effect.
 */
import { beforeAll, expect, test } from 'vitest';
import { UserInfo } from '#model/UserInfo';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { putIntoBag } from '#standin/server/game/bag';
import { readyPlayers } from '#standin/server/Player';
import { useGameTables } from '#test/gameTables';
import { ServerClient } from '#test/ServerClient';

beforeAll(useGameTables);

test('years come by the clock, a break takes each level once, and the same request hears of it again', () => {
  const client = new ServerClient(readyPlayers.newcomer.account);
  client.createLeader();
  const tooEarly = client.ask('player.breakCultivation', { expectedFromLv: 1, requestId: 'a' });
  expect(tooEarly).toMatchObject({ error: true });
  // 660 seconds are 11 minutes, at ten years each the 110 exp expected below.
  client.server.passTime(660);
  const { hp } = client.player.formation.fighter[0];
  const first = client.get('player.breakCultivation', { expectedFromLv: 1, requestId: 'b' });
  expect(first).toMatchObject({ toLv: 2, lv: 2, exp: 110 });
  expect(Number(first.leader.hp)).toBeGreaterThan(Number(hp));
  // The known request id is answered from memory; the unchanged hp shows that the leader hasn't
  // risen again.
  const again = client.get('player.breakCultivation', { expectedFromLv: 1, requestId: 'b' });
  expect(again).toMatchObject({ toLv: 2, replayed: true, leader: { hp: first.leader.hp } });
  // A new id doesn't help when the level it starts from is already past.
  expect(client.ask('player.breakCultivation', { expectedFromLv: 1, requestId: 'c' })).toMatchObject({ code: 36004 });
});

test('a tribulation costs its pill, and its outcome is the same however often it is settled', () => {
  const client = new ServerClient(readyPlayers.challenger.account);
  const { player, server } = client;
  expect(client.get('player.getRealmBreakPillInfo')).toMatchObject({ hasPill: true, pillId: '708001' });
  server.next.survival = false;
  const { attemptId, thunders, hp } = client.get('player.prepareRealmBreak');
  // Rebuilds the leader from formation and buildings by the shared rules; the hp of the answer
  // must equal the maximum found there.
  const userInfo = new UserInfo();
  UserinfoUtils.refreshUserData(userInfo, player.formation as never);
  UserinfoUtils.refreshUserData(userInfo, { building: player.building });
  expect(hp).toBe(userInfo.leader!.maxHp);
  expect(client.get('player.getRealmBreakPillInfo')).toMatchObject({ hasPreparedAttempt: true, attemptId });
  // Preparing again returns the open attempt with the same thunders.
  expect(client.get('player.prepareRealmBreak')).toMatchObject({ attemptId, thunders });
  const lost = client.get('player.settleRealmBreak', { attemptId });
  const outlived = thunders
    .slice(0, lost.passCount)
    .reduce((sum: number, { damage }: { damage: number }) => sum + damage, 0);
  // The thunders he passed add up to less than his hp, and the next one would reach it.
  expect([outlived < hp, outlived + thunders[lost.passCount].damage >= hp]).toEqual([true, true]);
  expect(lost).toMatchObject({ success: false, lv: 30 });
  // The failed attempt has used up the pill, so another one can't be prepared.
  expect(client.ask('player.prepareRealmBreak')).toMatchObject({ code: 36001 });
  expect(client.get('player.getRealmBreakPillInfo')).toMatchObject({ hasPill: false, shopPillId: '708001' });

  server.next.survival = true;
  putIntoBag(player, '708004', 1);
  const won = client.get('player.prepareRealmBreak').attemptId;
  const first = client.get('player.settleRealmBreak', { attemptId: won });
  // Level 31 opens a realm, as 30 is a multiple of 30, hence the 40 sense instead of the 2 of a
  // plain level.
  expect(first).toMatchObject({ success: true, lv: 31, senseAdd: 40 });
  expect(client.get('player.settleRealmBreak', { attemptId: won })).toEqual(first);
  expect(player.player.lv).toBe(31);
});
