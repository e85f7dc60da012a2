/*
 * Follows the ways into and out of the profile windows, a rival's and the player's own. The
 * rival's is reached by taps; the own one is opened by a message that send delivers inside the
 * page to the first node able to receive it.
 */
import { afterEach, expect, test } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { friendsOf, unfriend } from '#standin/server/game/friends';
import { Visitor } from './Visitor';

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

test('a rival’s face leads to his profile; from there he is reported or made a friend', async () => {
  visitor = await Visitor.atHome();
  const { player } = visitor;
  // Friendships end first, so that the rival, whoever he turns out to be, can still be made a
  // friend.
  for (const { id } of friendsOf(player)) unfriend(player, id);
  await visitor.tap('panelHome.btnChallenge');
  // The rival is not fixed beforehand, so his name is remembered here and compared with the title
  // of the profile.
  const name = await visitor.read('cmpChallengeItem.txtName');
  await visitor.tap('cmpChallengeItem.cmpAvatar');
  expect(await visitor.read('cmpScoialInfo.txtTitle')).toBe(name);
  await visitor.tap('cmpScoialInfo.btnComplain');
  await visitor.tap('cmpComplain.btnClose');
  await visitor.miss('cmpComplain');
  await visitor.tap('cmpScoialInfo.btnFriend');
  await visitor.miss('cmpScoialInfo');
});

test('the player’s own profile leads to what he wears, to his partners and to the settings', async () => {
  visitor = await Visitor.atHome();
  // Errands lead there.
  await visitor.page.evaluate(send, [ControllerConst.Common, GameConst.COMMON_SHOW_LEADER]);
  expect(await visitor.read('cmpLeaderInfo.txtTitle')).toBe(visitor.player.player.name);
  await visitor.tap('cmpLeaderInfo.cmpWeapon');
  await visitor.see('cmpAccesstoryInfo');
  await visitor.tapBeside();
  await visitor.miss('cmpAccesstoryInfo');
  await visitor.tap('cmpLeaderInfo.cmpPartner1');
  await visitor.see('cmpCharDesp');
  await visitor.tapBeside();
  await visitor.miss('cmpCharDesp');
  await visitor.tap('cmpLeaderInfo.btnSetting');
  await visitor.see('cmpSetting');
});

/**
 * The little that the search needs to know of a node on the stage; the receiver is optional, as
 * not every node has one.
 */
interface Shown {
  children: Shown[];
  applyControllerFunc?: (key: number, message: number) => void;
}

/** Runs in the page: sends a message as any window could. */
function send([key, message]: number[]): void {
  const { stage } = (globalThis as unknown as { __PIXI_DEVTOOLS__: { stage: Shown } }).__PIXI_DEVTOOLS__;
  // Depth first, a node before its children. If the first child yields undefined and the second
  // has the function, map gives [undefined, second] and find returns the second. It is defined
  // inside send because the page gets this function's source without its surroundings.
  const search = (node: Shown): Shown | undefined =>
    node.applyControllerFunc ? node : node.children.map(search).find(Boolean);
  // Called on the node itself, so that the function keeps its this. Without a receiver on the
  // stage the call throws, and the test fails.
  search(stage)!.applyControllerFunc!(key, message);
}
