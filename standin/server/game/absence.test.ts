/*
 * Moves the server's clock on to compare a short absence with a long one.
 */
import { expect, test } from 'vitest';
import { creditAbsence } from '#standin/server/game/absence';
import { ServerClient } from '#test/ServerClient';

test('a player finds what he has gained while away, but not after a short break', () => {
  const client = new ServerClient();
  client.createLeader();
  const { player, server } = client;
  const [{ gold }, { lottery }] = [player.player, player.resources];
  creditAbsence(player);
  server.passTime(120);
  // Two minutes are below the least of 5, but they renew lastSeen.
  creditAbsence(player);
  expect(player.offlineBonus).toBeUndefined();
  server.passTime(7200);
  creditAbsence(player);
  // 7200 seconds are 120 minutes, and each full 10 bring one lottery: 12.
  expect(player.offlineBonus).toMatchObject({ lottery: 12, exp: expect.any(Number) });
  expect(player.player.gold).toBe(gold + player.offlineBonus!.gold);
  expect(player.resources.lottery).toBe(lottery + 12);
});
