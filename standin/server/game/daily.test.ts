/*
 * Follows what a player can collect day by day: task rewards, mail attachments and the sign-in
 * calendar. The tests send requests through a client and move the server's clock on by whole days,
 * checking that a reward is paid once and that the next day brings something new.
 */
import { expect, test, vi } from 'vitest';
import { SigninStatus } from '#consts/SigninStatus';
import { readyPlayers } from '#standin/server/Player';
import { ServerClient } from '#test/ServerClient';

/**
 * In seconds, the unit that passTime takes.
 */
const DAY = 24 * 3600;
const veteran = () => new ServerClient(readyPlayers.veteran.account);
/**
 * Asks the server on every call, so the task shows the present count.
 */
const taskOf = (client: ServerClient, type: string) =>
  client.get('task.get', { style: 1 }).tasks.find((task: { type: string }) => task.type === type);

test('a daily task counts what the player does, pays once and begins anew the next day', () => {
  const client = veteran();
  const push = vi.spyOn(client.server, 'push');
  // Enough lots for the three draws that the task wants.
  client.player.resources.lottery = 10;
  for (let i = 0; i < 3; i++) client.get('bag.sellLottery', { id: client.get('bag.lottery').prop.id });
  const task = taskOf(client, 'Lottery');
  expect(task).toMatchObject({ val: 3, curVal: 3, isFinished: 1, isBonus: 0 });
  expect(push).toHaveBeenCalledWith(client.player, 'onTaskFinish', { taskId: task.id, val: 3, curVal: 3 });
  // The sign-in itself is the other one.
  expect(client.get('task.getUnfetched', { style: 1 }).val).toBe(2);

  const { diamond } = client.player.player;
  const claim = { id: task.id, style: 1 };
  expect(client.get('task.bonus', claim).bonus).toEqual(task.bonus);
  expect(client.player.player.diamond).toBe(diamond + 50);
  // A reward already taken and a task not yet finished are refused with the same code.
  expect(client.ask('task.bonus', claim).code).toBe(21001);
  expect(client.ask('task.bonus', { id: taskOf(client, 'Arena').id, style: 1 }).code).toBe(21001);

  client.server.passTime(DAY);
  expect(taskOf(client, 'Lottery')).toMatchObject({ curVal: 0, isFinished: 0, isBonus: 0 });
  // Yesterday's task id is no longer known the next day, which gives a different code.
  expect(client.ask('task.bonus', claim).code).toBe(21002);
});

test('a mail is emptied once, packs of money included; the next day brings another one', () => {
  const client = veteran();
  const { mails } = client.get('mail.mail');
  const { gold, diamond } = client.player.player;
  expect(client.get('mail.fetchMailAttachment', { id: mails[0].id }).val).toBe(3);
  expect(client.ask('mail.fetchMailAttachment', { id: mails[0].id }).code).toBe(21002);
  expect(client.get('mail.allFetch').bonus).toHaveLength(11);
  // The balances were read before the first fetch, so these sums cover the single mail and all the
  // others together.
  expect([client.player.player.gold - gold, client.player.player.diamond - diamond]).toEqual([7000, 360]);
  // With nothing unread left, fetching everything is no error but gives an empty list.
  expect([client.get('mail.unreadMail').val, client.get('mail.allFetch').bonus]).toEqual([0, []]);
  client.server.passTime(DAY);
  expect(client.get('mail.unreadMail').val).toBe(1);
});

test('each day can be signed once, and after the last one the calendar begins anew', () => {
  const client = new ServerClient();
  const days = () => client.get('player.reqSignin').bonus.map(({ status }: { status: number }) => status);
  const { SIGNINED, SIGNINING, UNSIGNIN } = SigninStatus;
  expect(days().slice(0, 2)).toEqual([SIGNINING, UNSIGNIN]);
  expect(client.get('player.sign').items).toMatchObject({ itemId: '701001', val: 2000 });
  // A second signing on the same day is refused.
  expect(client.ask('player.sign').code).toBe(21001);
  expect([days().slice(0, 2), client.get('player.chkSignin').signin]).toEqual([[SIGNINED, UNSIGNIN], false]);
  // Together with the first signing, these 27 fill the 28 days.
  for (let day = 1; day < 28; day++) {
    client.server.passTime(DAY);
    client.get('player.sign');
  }
  // Still the day of the last signing, so the full calendar is shown; only the next day starts a
  // new one.
  expect(new Set(days())).toEqual(new Set([SIGNINED]));
  client.server.passTime(DAY);
  expect(days().slice(0, 2)).toEqual([SIGNINING, UNSIGNIN]);
});
