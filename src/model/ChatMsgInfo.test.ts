/*
 * Checks how chat lines are built, both from a server message and from the player's own text
 * before the server has answered. The shared message and user are plain data, and single tests
 * override the fields they are about.
 */
import { beforeAll, expect, test } from 'vitest';
import { ChatMsgType } from '#consts/ChatMsgType';
import { Gender } from '#consts/Gender';
import { JobStatus } from '#consts/JobStatus';
import { MsgStyle } from '#consts/MsgStyle';
import { SysBool } from '#consts/SysBool';
import { ManualPlatform } from '#engine/ManualPlatform';
import { ChatMsgInfo, type ServerChatMsg } from '#model/ChatMsgInfo';
import { UserInfo } from '#model/UserInfo';
import { useGameTables } from '#test/gameTables';

beforeAll(useGameTables);

const userInfo = Object.assign(new UserInfo(), {
  id: 100831,
  playerName: '云中客',
  gender: Gender.FEMALE,
  head: '102803',
  leader: { lv: 68 },
});
const message: ServerChatMsg = {
  id: '7',
  from: '闻笛',
  fromId: 100900,
  sendDate: '20270102150405',
  msg: '今晚试炼谁来？',
  type: 3,
  style: MsgStyle.RAW,
  status: null,
  head: 102901,
  lv: 62,
};

// The server's channel 3 becomes the clan channel, and a null status becomes INIT.
test('a message of another player', () => {
  expect(ChatMsgInfo.createMsg(userInfo, message)).toEqual({
    ...message,
    type: ChatMsgType.CLAN,
    isMe: SysBool.FALSE,
    status: JobStatus.INIT,
    pending: false,
  });
});

test("the player's own message, whose action is done, in an unknown channel", () => {
  // The sender's id is text here and a number in the user's record; they match because both are
  // compared as strings.
  const own = ChatMsgInfo.createMsg(userInfo, { ...message, fromId: '100831', status: JobStatus.DONE, type: 4 });
  expect(own).toMatchObject({ isMe: SysBool.TRUE, status: JobStatus.DONE, type: undefined });
});

test('a line that waits for its copy from the server', () => {
  const [machine, restore] = ManualPlatform.install();
  // Months count from 0, so this is 2 January, as in the expected `sendDate`. The clock must be
  // set before the line is created, which stamps it.
  machine.epoch = new Date(2027, 0, 2, 15, 4, 5).getTime();
  const own = ChatMsgInfo.createSelfMsg(userInfo, ChatMsgType.GLOBAL, '带我一个');
  restore();
  expect(own).toEqual({
    from: '云中客',
    fromId: 100831,
    sendDate: '20270102150405',
    msg: '带我一个',
    type: ChatMsgType.GLOBAL,
    isMe: SysBool.TRUE,
    style: MsgStyle.RAW,
    status: JobStatus.INIT,
    head: '102803',
    lv: 68,
    pending: true,
  });
});
