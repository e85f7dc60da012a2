/*
 * Plays the clan's beast trial through the client's requests, from the lobby to the reward. The
 * tests share helpers that read the lobby and the bag afresh at each call, so values from before
 * and after a step can be compared.
 */
import { beforeEach, expect, test } from 'vitest';
import { bagOf } from '#standin/server/game/bag';
import { readyPlayers } from '#standin/server/Player';
import { ServerClient } from '#test/ServerClient';

let client: ServerClient;
/**
 * Not reset between tests, so no two writes carry the same requestId.
 */
let lastId = 0;
beforeEach(() => {
  client = new ServerClient(readyPlayers.veteran.account);
  write('joinClan', 'join', { clanId: 'clan-1' });
});

const ask = (name: string, body: object = {}) => client.ask(`clan.${name}`, body);
const write = (name: string, label: string, body: object = {}) =>
  ask(name, { ...body, requestId: `clan-${label}-1798761600000-${++lastId}` });
const prepare = () => write('prepareClanBeastAttempt', 'beast-prepare').data;
/**
 * An entry missing from the bag counts as no passes.
 */
const tickets = () => bagOf(client.player).find(({ itemId }) => itemId === '703015')?.val ?? 0;
const lobby = () => ask('getClanBeastLobby').data;

test('a trial costs a pass, and its rewards are given once, however often they are asked for', () => {
  const start = lobby().ticketCount;
  const { attemptToken, referenceDamage } = prepare();
  // The array is filled from left to right: the passes are counted before the second attempt is
  // refused with 39059.
  expect([tickets(), write('prepareClanBeastAttempt', 'beast-prepare').code]).toEqual([start - 1, 39059]);
  expect(lobby()).toMatchObject({ canStart: false, activeAttempt: { attemptToken, status: 'PREPARED' } });
  ask('readyClanBeastAttempt', { attemptToken });
  const report = {
    attemptToken,
    seq: 1,
    damage: Math.ceil(referenceDamage / 2),
    clientElapsedMs: 30_000,
    leaderHp: 5,
    retries: 0,
  };
  expect(ask('reportClanBeastCheckpoint', report).data).toEqual({});
  const { gold } = client.player.player;
  const { data } = ask('finishClanBeastAttempt', { ...report, seq: 2 });
  expect(data.points).toBe(625);
  const after = client.player.player.gold;
  expect(after).toBeGreaterThan(gold);
  // Skipping a finished attempt returns the same result again, and the gold stays as it was.
  expect(ask('skipClanBeastAttempt', { attemptToken, retries: 0 }).data).toEqual(data);
  expect([client.player.player.gold, lobby().canStart]).toEqual([after, true]);
});

test('who can’t fight gets his pass back', () => {
  const start = lobby().ticketCount;
  const { attemptToken } = prepare();
  write('cancelClanBeastAttempt', 'beast-load-cancel', { attemptToken });
  // The pass is back, and the cancelled attempt can't be made ready any more.
  expect([tickets(), ask('readyClanBeastAttempt', { attemptToken }).code]).toEqual([start, 39061]);
});

test('each milestone of the clan is paid once', () => {
  // Asks the lobby anew for each claim, as the next grant has another id; with none on offer it
  // sends "none". Two claims succeed, the third is refused.
  const claim = () =>
    write('claimClanBeastReward', 'beast-claim', { grantId: lobby().claimableGrant?.grantId ?? 'none' });
  expect([claim().code, claim().code, claim().code]).toEqual([undefined, undefined, 39064]);
});
