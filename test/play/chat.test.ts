/*
 * Drives the chat window through channels, friends and blocked players in a single visit, so each
 * test starts where the one before left the screen. `say` types into a pane and waits for the
 * line, and the tests compare the panes with what the server keeps. Other players speak when a
 * test pushes their words or lets the server's time pass.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { friendsOf, isFriend } from '#standin/server/game/friends';
import { channels, newestOf, pageOf } from '#standin/server/game/talk';
import { Visitor } from './Visitor';

const CHANNEL = 'cmpChat.cmpChatMsg';
const TALK = 'cmpChat.cmpFriendMsg';
/** 谢无衣 wants to be a friend; 打铁匠老王 is blocked. */
const [APPLICANT, BLOCKED] = ['rival-7', 'rival-20'];

/** One visit for all tests, in their order. */
let visitor: Visitor;
beforeAll(async () => {
  visitor = await Visitor.atHome();
  await visitor.tap('panelHome.cmpChatMsg');
}, 60_000);
afterAll(async () => expect(await visitor.leave()).toEqual([]));

const wordsIn = (pane: string) => visitor.readAll(`${pane}.listMsg`, 'txtMsg');

/** Says something and waits until it stands in the talk. */
async function say(pane: string, line: string): Promise<void> {
  await visitor.type(`${pane}.txtMsg`, line);
  await visitor.tap(`${pane}.btnSend`);
  // A line that already stands there would end the wait at once, so each call needs words that
  // were not said before.
  await visitor.until(`${line} doesn't show`, async () => (await wordsIn(pane)).includes(line));
}

test('a line in Chinese is seen once, also when its answer is lost', async () => {
  const { server, player } = visitor;
  await say(CHANNEL, '今晚山门见');
  server.faults.lost.push('chat.chatHandler.toG');
  await say(CHANNEL, '记得带伞');
  const said = pageOf(player, channels.GLOBAL, 0).map(({ msg }) => msg);
  for (const line of ['今晚山门见', '记得带伞']) {
    // Once on the server and once on the screen: a lost answer must neither store the line twice
    // nor show it twice.
    expect(said.filter((one) => one === line)).toHaveLength(1);
    expect((await wordsIn(CHANNEL)).filter((one) => one === line)).toHaveLength(1);
  }
  expect(await visitor.read(`${CHANNEL}.txtMsg`)).toBe('');

  // The enter key sends too, and the keyboard stays for the next line.
  await visitor.tap(`${CHANNEL}.txtMsg`);
  // There is no tap between the two rounds, so 二 arrives only if the field has kept the focus.
  for (const line of ['一', '二']) {
    await visitor.page.keyboard.type(line);
    await visitor.page.keyboard.press('Enter');
    await visitor.until(`${line} doesn't show`, async () => (await wordsIn(CHANNEL)).includes(line));
  }
}, 60_000);

test('who taps from channel to channel gets to the last one, though the first is still being loaded', async () => {
  const { page, server } = visitor;
  const [clan, friends] = [await visitor.see('cmpChat.btnClan'), await visitor.see('cmpChat.btnFriendlist')];
  // Answers now take 300 ms and the taps come about 100 ms apart, so the second falls while the
  // first channel is still on its way. Both places are looked up beforehand to keep that gap
  // short.
  server.faults.delay = 300;
  for (const { x, y, width, height } of [clan, friends]) {
    await page.touchscreen.tap(x + width / 2, y + height / 2);
    await page.waitForTimeout(100);
  }
  await visitor.see('cmpChat.cmpSocial');
  server.faults.delay = 0;
  await visitor.tap('cmpChat.btnGlobal');
  await visitor.see(CHANNEL);
});

test('who pulls at the oldest message reads those before it, up to the first of all', async () => {
  const { page, player } = visitor;
  // Marks the oldest message before the pulling starts, so that its arrival on the screen proves
  // that the end is reached.
  pageOf(player, channels.GLOBAL, 3).at(-1)!.msg = '开天辟地';
  const { x, y, width, height } = await visitor.see(`${CHANNEL}.listMsg`);
  // Drags from 20% to 95% of the height, which is 300 pixels in a list of 400, and reports whether
  // the marked message has come. `until` repeats this, as one pull may bring only a part of the
  // older messages.
  const pull = async () => {
    await page.mouse.move(x + width / 2, y + height * 0.2);
    await page.mouse.down();
    await page.mouse.move(x + width / 2, y + height * 0.95, { steps: 2 });
    await page.mouse.up();
    return (await wordsIn(CHANNEL)).includes('开天辟地');
  };
  await visitor.until('the older messages stay away', pull, 40_000);
}, 60_000);

test('a friend is accepted, talked to and removed', async () => {
  const { server, player } = visitor;
  await visitor.tap('cmpChat.btnSystem');
  await visitor.tap('cmpChatAct.btnGo');
  await visitor.until('he is no friend', async () => isFriend(player, APPLICANT));
  await visitor.tap('cmpChat.btnFriendlist');
  await visitor.until('his row is missing', async () =>
    (await visitor.readAll('cmpSocial', 'txtName')).includes('谢无衣'),
  );
  await visitor.tap('cmpFriendBar.btnChat');
  await say(TALK, '在吗？');
  server.passTime(10);
  // A function, since the newest message must be read anew at each look: first it is the player's
  // own question, later the reply.
  const answer = () => newestOf(player, APPLICANT)!.msg;
  await visitor.until('he says nothing', async () => answer() !== '在吗？' && (await wordsIn(TALK)).includes(answer()));

  await visitor.tap('cmpChat.btnFriendlist');
  await visitor.tap('cmpFriendBar.btnRm');
  await visitor.until('he is still a friend', async () => !isFriend(player, APPLICANT));
  // The number of rows is compared too, so the list must agree with the server and not merely lack
  // this name.
  await visitor.until('his row stays', async () => {
    const names = await visitor.readAll('cmpSocial', 'txtName');
    return names.length === friendsOf(player).length && !names.includes('谢无衣');
  });
}, 60_000);

test('nobody reads what a blocked player says, until he is forgiven', async () => {
  const { server, player } = visitor;
  // Takes the newest message as a pattern and changes id, sender and text, so that the page gets
  // the other fields in their usual form.
  const speak = (msg: string) =>
    server.push(player, 'onChat', {
      ...newestOf(player, channels.GLOBAL),
      id: Date.now(),
      from: '打铁匠老王',
      fromId: BLOCKED,
      msg,
    });
  await visitor.tap('cmpChat.btnGlobal');
  await visitor.see('cmpChatL');
  speak('谁要买剑');
  // The player's own line comes after the blocked one and serves as a mark: once it shows, the
  // other has had its chance to appear.
  await say(CHANNEL, '不买');
  expect(await wordsIn(CHANNEL)).not.toContain('谁要买剑');
  await visitor.tap('cmpChat.btnBlacklist');
  await visitor.tap('cmpBlackBar.btnRm');
  await visitor.miss('cmpBlackBar');
  await visitor.tap('cmpChat.btnGlobal');
  await visitor.see('cmpChatL');
  speak('便宜卖了');
  await visitor.until('he stays silent', async () => (await wordsIn(CHANNEL)).includes('便宜卖了'));
  // The next test taps buttons of the home screen, so the chat has to be gone.
  await visitor.tap('cmpChat.btnClose');
  await visitor.miss('cmpChat');
}, 60_000);

test('a member of the clan is asked and becomes a friend; the clan has a channel of its own', async () => {
  const { server, player } = visitor;
  const friends = friendsOf(player).length;
  await visitor.tap('panelHome.btnClan');
  await visitor.tap('cmpClanItem.btnJoin');
  await visitor.tap('cmpConfirmWin.btnExcute');
  await visitor.tap('panelClan.cmpHall');
  await visitor.tap('cmpClanMemberItemS.btnFriend');
  // Each look also moves the server's time on by 3, as the one who was asked needs time to agree.
  // Counting friends is enough, whoever it was.
  await visitor.until('nobody agrees', async () => {
    server.passTime(3);
    return friendsOf(player).length > friends;
  });
  await visitor.tapBeside();
  await visitor.tap('panelClan.cmpChatMsg');
  await visitor.tap('cmpChat.btnClan');
  await say(CHANNEL, '各位同门好');
  expect(newestOf(player, channels.CLAN)?.msg).toBe('各位同门好');
}, 60_000);
