/*
 * Plays chat and friendship through the client's requests and checks answers, pushes and refusals.
 * `enter` gives each test a new client with a leader, a spy on the server's pushes and a `wait`
 * that moves the clock and then lets happen what is due. Nothing delayed arrives without `wait`,
 * so a test has to call it before it expects a push.
 */
import { expect, test, vi } from 'vitest';
import { JobStatus } from '#consts/JobStatus';
import { passMoment } from '#standin/server/game/talk';
import { ServerClient } from '#test/ServerClient';

const encode = (text: string) => Buffer.from(text).toString('base64');

function enter() {
  const client = new ServerClient();
  client.createLeader();
  const push = vi.spyOn(client.server, 'push');
  const wait = (seconds: number) => {
    client.server.passTime(seconds);
    passMoment(client.player, client.server);
  };
  // The first moment only plans when somebody speaks up, at least 20 seconds ahead. The waits in
  // these tests add up to 14 at most, so no chance voice gets in between.
  wait(0);
  return { client, push, wait };
}

test('pages go back from the newest message without a gap', () => {
  const { client } = enter();
  const { msg } = client.get('chat.toG', { msg: encode('带我一个') });
  const ids = [0, 1, 2, 3, 4].flatMap((page) =>
    client.get('chat.getG', { page }).msgs.map(({ id }: { id: number }) => id),
  );
  expect(ids[0]).toBe(msg.id);
  // The 65 world messages from the start and the player's own make 66; the set shows that no page
  // repeats one.
  expect([ids.length, new Set(ids).size]).toEqual([66, 66]);
  expect(client.get('chat.lastMsg').msg).toMatchObject({
    msg: '带我一个',
    sendDate: expect.stringMatching(/^\d{14}$/),
  });
  expect(client.ask('chat.toG', { msg: encode('卖外挂') })).toMatchObject({ code: 3013 });
});

test('somebody becomes a friend, answers, is blocked and heard no more', () => {
  const { client, push, wait } = enter();
  const id = 'rival-4';
  client.get('social.friendApply', { id });
  expect(client.ask('social.friendApply', { id })).toMatchObject({ code: 5004 });
  wait(2);
  expect(push).toHaveBeenCalledWith(client.player, 'onFriended', { from: id });
  expect(client.get('social.getFriendlist').list).toContainEqual(expect.objectContaining({ id, online: 1 }));

  client.get('chat.toF', { id, msg: encode('在吗？') });
  // A friend's answer comes after 2 to 5 seconds, so 6 are enough.
  wait(6);
  expect(push).toHaveBeenCalledWith(client.player, 'onChat', expect.objectContaining({ type: 1, fromId: id }));
  // This plans another answer, and the block comes before it is due. The spy is cleared because
  // the first answer would still match.
  client.get('chat.toF', { id, msg: encode('在吗？') });
  client.get('social.black', { id });
  push.mockClear();
  wait(6);
  expect(push).not.toHaveBeenCalledWith(client.player, 'onChat', expect.objectContaining({ fromId: id }));
  expect(client.get('social.ids').blacklist).toContain(id);
});

test('what the player can act on is done once', () => {
  const { client, push } = enter();
  const [newest] = client.get('chat.getS', { page: 0 }).msgs;
  // The text of such a message is JSON, and its `action` names whom the request is about.
  const { id } = JSON.parse(newest.msg).param.action;
  client.get('social.friendConfirm', { id });
  client.get('chat.done', { id: newest.id });
  expect(client.get('chat.getS', { page: 0 }).msgs[0].status).toBe(JobStatus.DONE);
  expect(client.ask('social.friendConfirm', { id })).toMatchObject({
    code: 5001,
    name: newest.from && expect.any(String),
  });

  client.get('char.assignConfirm', { id: 'rival-2', char: '102040' });
  expect(push).toHaveBeenCalledWith(client.player, 'onAssign', expect.anything());
  expect(client.ask('char.assignConfirm', { id: 'rival-2', char: '102040' })).toMatchObject({ code: 29030 });
});
