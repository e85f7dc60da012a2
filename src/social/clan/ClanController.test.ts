/*
 * Plays the clan through from its door to the hall of members, with a bench that holds back the
 * server's answers until a test gives them. A test sends a message or a push, answers, refuses or
 * loses the open requests, lets frames pass on a manual platform and then reads windows, tips and
 * trips. Platform, bench and both records are made anew before each test, so nothing is carried
 * from one to the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import { refreshCurrency } from '#framework/sceneRouter';
import { BallRing } from '#social/clan/formation/BallRing';
import type { MemberRecord } from '#social/clan/hall/members';
import { ClanBench } from '#test/clan';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';
import { uiRoot } from '#ui/uiRoot';

// Awaited at the top level, so the tests below are registered only once the screens are there.
await useGameScreens();
useGameTables();
const { LEADER, ELDER, MEMBER } = ClanRole;
const { ViewManager, SceneManager } = App;

let machine: ManualPlatform;
let restore: () => void;
let bench: ClanBench;
/**
 * Each trip is the message followed by its arguments, so a way home without arguments is recorded
 * as `[GameConst.DISPATCH_TO_HOME]`.
 */
let trips: unknown[][];
let tips: string[];

beforeEach(() => {
  // The manual platform is in place before the bench is made, so whatever the clan schedules while
  // it is built already runs on the test's clock.
  [machine, restore] = ManualPlatform.install();
  bench = new ClanBench();
  [trips, tips] = [[], []];
  for (const trip of [GameConst.DISPATCH_TO_SCENE, GameConst.DISPATCH_TO_HOME]) {
    bench.hub.registerFunc(trip, (...args: unknown[]) => void trips.push([trip, ...args]));
  }
  // The controller's `showTip` and `showError` both end in this method of the view, so `tips`
  // holds the finished texts in their order, and nothing is drawn.
  vi.spyOn(bench.clan.view, 'showTip').mockImplementation((text) => void tips.push(text));
  // The door acts by the scene the player comes from: without a clan, Home opens the list of
  // clans, while Challenge leads home with a tip.
  for (const scene of [SceneConsts.Home, SceneConsts.Challenge]) {
    SceneManager.register(scene, new (class extends BaseScene {})());
  }
});
afterEach(() => {
  // The bench leaves while the spies and the manual platform still stand, so that nothing it sets
  // off on leaving reaches the real ones.
  bench.leave();
  vi.restoreAllMocks();
  restore();
});

/**
 * A function, since the panel is there only after `bench.enter`; the cast holds as long as the
 * clan's screen is the first child of the root.
 */
const panel = () => uiRoot.children[0] as ComponentMap['panelClan'];
const clanOfMine = { clan: { name: '青云' }, membership: { joined: true, role: LEADER } };

test('what he wins on the mountain is counted to his gold', () => {
  bench.userInfo.gold = 100;
  bench.enter(MEMBER);
  playFrames(machine, 20);
  // Reads the label anew at each call. `Number` needs plain digits here: a shortened figure such
  // as 1.26万 would become NaN.
  const gold = () => Number(panel().get('cmpEntry').get('cmpCurrency').get('cmpGold').get('txtVal').text);
  bench.userInfo.gold = 900;
  refreshCurrency();
  playFrames(machine, 100);
  // Strictly between 100 and 900 shows that the figure is on its way; a jump straight to the new
  // value would fail here.
  expect(gold()).toBeGreaterThan(100);
  expect(gold()).toBeLessThan(900);
  playFrames(machine, 1000);
  expect(gold()).toBe(900);
});

// ---- Entry

test.each<[string, number, () => void, { opens?: number; goes?: number; says?: number }]>([
  [
    'his own clan',
    SceneConsts.Home,
    () => bench.answer('getEntryState', clanOfMine),
    { goes: GameConst.DISPATCH_TO_SCENE },
  ],
  ['no clan', SceneConsts.Home, () => bench.answer('getEntryState', {}), { opens: ViewConst.ClanList }],
  [
    'a membership that is only a text',
    SceneConsts.Home,
    () => bench.answer('getEntryState', { membership: { joined: 'true' } }),
    { opens: ViewConst.ClanList },
  ],
  ['a refusal', SceneConsts.Home, () => bench.refuse('getEntryState', 39011), { says: 39011 }],
  [
    'no clan after a spar',
    SceneConsts.Challenge,
    () => bench.answer('getEntryState', {}),
    { goes: GameConst.DISPATCH_TO_HOME, says: 39013 },
  ],
  [
    'a refusal after a spar',
    SceneConsts.Challenge,
    () => bench.refuse('getEntryState', 39011),
    { goes: GameConst.DISPATCH_TO_HOME, says: 39011 },
  ],
])('who meets %s at the clan’s door has a way on', (_, scene, answer, { opens, goes, says }) => {
  SceneManager.runScene(scene);
  bench.tell(GameConst.CLAN_ENTRY, bench.userInfo);
  // A second tap while the first request is still open must not send another one, hence the single
  // open request below.
  bench.tell(GameConst.CLAN_ENTRY, bench.userInfo);
  expect(bench.open('getEntryState')).toHaveLength(1);
  answer();
  // A row without `goes` expects no trip at all, just as one without `says` expects no tip.
  expect(trips.map(([trip]) => trip)).toEqual(goes ? [goes] : []);
  expect(ViewManager.isShow(ViewConst.ClanList)).toBe(opens === ViewConst.ClanList);
  expect(tips).toEqual(says ? [bench.clan.view.getGameMsg(says)] : []);
});

// The server's figure counts if it is a whole number not below zero, also when it comes as text.
// With nothing, null, -1 or 2.5 the founder is expected to have 20,000.
test.each([
  [5000, 5000],
  ['5000', 5000],
  [undefined, 20_000],
  [null, 20_000],
  [-1, 20_000],
  [2.5, 20_000],
])('a founder whose answer says that he has %s gold left has %i', (gold, left) => {
  // Set by hand, because `viewInit`, which normally sets it, runs only when the clan's screen
  // opens.
  bench.clan.userInfo = bench.userInfo;
  bench.tell(GameConst.CLAN_CREATE, ' 青云 ', '');
  // The name goes out without the spaces around it, and an empty description is sent as it is.
  expect(bench.open('createClan')[0].body).toMatchObject({ name: '青云', desp: '' });
  bench.answer('createClan', { ...clanOfMine, gold });
  expect(bench.userInfo.gold).toBe(left);
  expect(trips).toHaveLength(1);
});

test('who has joined a clan without an answer gets into it when he tries another one', () => {
  SceneManager.runScene(SceneConsts.Home);
  bench.tell(GameConst.CLAN_ENTRY, bench.userInfo);
  bench.answer('getEntryState', {});
  bench.tell(GameConst.CLAN_JOIN, { id: 'a' });
  // The server may have booked this join although its answer never came. The refusal of the second
  // one therefore isn't the last word: the membership in the refreshed list is, and it takes the
  // player into his clan.
  bench.lose('joinClan');
  bench.tell(GameConst.CLAN_JOIN, { id: 'b' });
  bench.refuse('joinClan', 39002);
  bench.answer('refreshList', clanOfMine);
  expect(trips).toHaveLength(1);
});

test('only a clan with room can be joined, and the question names it without markup', () => {
  SceneManager.runScene(SceneConsts.Home);
  bench.tell(GameConst.CLAN_ENTRY, bench.userInfo);
  // 19 of 20 leaves one place, 20 of 20 none, and a clan without a limit counts as closed too,
  // which gives true, false, false below.
  const clans = [
    { id: 'a', name: '[b]青云[/b]', memberCount: 19, memberLimit: 20 },
    { id: 'b', memberCount: 20, memberLimit: 20 },
    { id: 'c', memberCount: 3 },
  ];
  bench.answer('getEntryState', { clans });
  // The rows can be read and tapped only after the window has had time to open.
  playFrames(machine, 600);
  const rows = [0, 1, 2].map((index) =>
    bench.shown<ComponentMap['winClans']>('winClans')!.get('listClan').cellAt(index),
  );
  expect(rows.map((row) => (row as ComponentMap['cmpClanItem']).get('btnJoin').enabled)).toEqual([true, false, false]);
  tap((rows[0] as ComponentMap['cmpClanItem']).get('btnJoin'));
  const question = bench.shown<ComponentMap['cmpConfirmWin']>('cmpConfirmWin')!;
  // The square brackets have become full-width ones, so the text shows them as characters and
  // doesn't take `[b]` for markup.
  expect(question.get('txtDesp').text).toBe('您是否确定加入［b］青云［/b］，成为［b］青云［/b］的一员?');
});

// ---- The clan's screen

test.each([
  [{ level: 0 }, '1级'],
  [{ level: -3 }, '1级'],
  [{ level: '多' }, '1级'],
  [{}, '1级'],
  [{ lv: 4.9 }, '4级'],
  [{ level: 12 }, '10级'],
  [{ level: 3, lv: 8 }, '3级'],
])('a clan with %o is shown at %s', (clan, text) => {
  bench.enter(LEADER, clan);
  // `level` goes before `lv`, as 3 and 8 show. The result is rounded down and kept from 1 to 10,
  // so 4.9 reads 4 and 12 reads 10, while a text that is no number reads 1.
  expect(panel().get('cmpTitle').get('txtLv').text).toBe(text);
});

// Text must consist of digits, with spaces around them at most: ' 42 ' passes, but '1e3' doesn't,
// though `Number` could read it. 2 ** 53 is one more than the largest safe integer, so it is
// refused as well.
test.each([
  [0, '0'],
  [' 42 ', '42'],
  ['007', '7'],
  [12_600, '1.26万'],
  [1.5, '--'],
  [-1, '--'],
  ['1e3', '--'],
  [2 ** 53, '--'],
  [null, '--'],
])('a contribution of %s reads %s', (value, text) => {
  bench.enter(LEADER);
  playFrames(machine, 50);
  // The balance comes along with the warehouse's answer. The membership is repeated because an
  // answer of this route without one would make the player a stranger to the clan.
  bench.answer('listWarehouse', { membership: { joined: true, role: LEADER }, contributionBalance: value });
  expect(panel().get('cmpTitle').get('cmpReputation').get('txtVal').text).toBe(text);
});

test('an answer that knows no membership closes the places of members, not arena and trial', () => {
  bench.enter(LEADER);
  playFrames(machine, 50);
  // Without a body `learn` passes on no membership, and `setMembership` takes that for a player
  // without a clan.
  bench.answer('listWarehouse');
  const places = panel().get('cmpPlaces');
  // `||` is false only if both places are closed, and `&&` in the next check is true only if both
  // are open.
  expect(places.get('cmpHall').enabled || places.get('cmpShop').enabled).toBe(false);
  expect(places.get('cmpMartialArena').enabled && places.get('cmpBeast').enabled).toBe(true);
});

// `joined: false`, undefined and null all end the membership. The change type chooses the text,
// and without one, and without a wish to leave, the player counts as expelled.
test.each([
  ['DISSOLVE_CLAN', { joined: false }, '宗门已解散。'],
  ['LEAVE_CLAN', undefined, '您已退出宗门。'],
  [undefined, null, '您已被驱逐出宗门。'],
])(
  'a clan that ends with %s and %o closes its windows, says so once and leads home',
  (changeType, membership, text) => {
    bench.enter(MEMBER);
    openHall(MEMBER);
    const change = { membership, changeType };
    bench.push('onClanMembershipChanged', change);
    // The same push again finds the player already on his way home, so neither tip nor trip is
    // repeated.
    bench.push('onClanMembershipChanged', change);
    expect([tips, trips]).toEqual([[text], [[GameConst.DISPATCH_TO_HOME]]]);
    expect(bench.clan.hall.isAnyHallOpen()).toBe(false);
  },
);

// Apart from the change type, the controller goes by the farewell that the hall keeps since the
// player's own wish. That is why a push without a type still says that he has left.
test.each([
  ['the answer says no more', () => bench.answer('leaveClan')],
  ['the answer says nothing of it', () => bench.answer('leaveClan', { membership: null, changeType: null })],
  ['the server tells it first', () => bench.push('onClanMembershipChanged', { membership: { joined: false } })],
  [
    'the answer is lost with the connection',
    () => {
      // `showError` passes over an answer marked `connection`, so this brings no tip. That he is
      // out is learned from the entry state, which is asked for after the reconnection.
      bench.answer('leaveClan', {}, { code: 500, error: true, connection: true });
      bench.connect();
      ViewManager.onReconnect();
      bench.answer('getEntryState', { membership: { joined: false }, clans: [] });
    },
  ],
])('who leaves the clan isn’t told that he was expelled: %s', (_, learn) => {
  bench.enter(MEMBER);
  bench.tell(GameConst.CLAN_QUIT);
  learn();
  expect([tips, trips]).toEqual([['您已退出宗门。'], [[GameConst.DISPATCH_TO_HOME]]]);
});

test('who has left the clan can tap again as soon as the server says so, though its answer is late', () => {
  bench.enter(MEMBER);
  bench.tell(GameConst.CLAN_QUIT);
  expect(App.EasyLoading.isShown).toBe(true);
  // A change with a known farewell releases the requests, which takes the loading sign away before
  // `leaveClan` is answered.
  bench.push('onClanMembershipChanged', { membership: { joined: false }, changeType: 'LEAVE_CLAN' });
  expect(App.EasyLoading.isShown).toBe(false);
});

test('an answer from before a promotion doesn’t take it back', () => {
  bench.enter(MEMBER);
  bench.connect();
  ViewManager.onReconnect();
  // The push comes while the entry state is still open, so the answer after it is older than what
  // the player knows. It must not make him a plain member again; instead the state is asked for
  // once more, hence one open request.
  bench.push('onClanMembershipChanged', { membership: { joined: true, role: ELDER } });
  bench.answer('getEntryState', { membership: { joined: true, role: MEMBER } });
  expect([bench.clan.role, bench.open('getEntryState').length]).toEqual([ELDER, 1]);
});

test('news of the clan that comes after the player has left sets no balls in motion', () => {
  bench.enter(LEADER, { level: 3 });
  bench.tell(GameConst.CLAN_SHOW_TREE);
  SceneManager.runScene(SceneConsts.Home);
  // Set on the prototype, since the view keeps its ring private, and only now, so that calls made
  // while the player was still there don't count.
  const show = vi.spyOn(BallRing.prototype, 'show');
  bench.answer('getTreeState', { level: 5 });
  expect(show).not.toHaveBeenCalled();
});

test('after a lost connection the clan’s screen asks anew for what shows', () => {
  bench.enter(LEADER);
  openHall(LEADER);
  bench.connect();
  ViewManager.onReconnect();
  playFrames(machine, 1100);
  // Sorted, because it matters what is asked and not in which order. The members are among it
  // since the hall was open.
  expect(bench.asked.map(({ method }) => method).sort()).toEqual([
    'getCurrency',
    'getEntryState',
    'getMembers',
    'lastMsg',
  ]);
  // The player never wished to leave, so a lost membership reads as an expulsion.
  bench.answer('getEntryState', { membership: { joined: false }, clans: [] });
  expect([tips, trips]).toEqual([['您已被驱逐出宗门。'], [[GameConst.DISPATCH_TO_HOME]]]);
});

test('a contribution that a lost connection has kept back is asked for again', () => {
  bench.enter(MEMBER);
  playFrames(machine, 50);
  // This answer is lost with the connection, so no balance has arrived. Exactly one new request
  // must be open after the reconnection, neither none nor two.
  bench.answer('listWarehouse', {}, { code: 500, error: true, connection: true });
  bench.connect();
  ViewManager.onReconnect();
  playFrames(machine, 2100);
  expect(bench.open('listWarehouse')).toHaveLength(1);
});

test('who has lost the clan gets home also when the connection is lost on the way', () => {
  bench.enter(MEMBER);
  bench.push('onClanMembershipChanged', { membership: { joined: false } });
  bench.connect();
  ViewManager.onReconnect();
  // `renew` finds the player still leaving and sends him home a second time, but the tip isn't
  // said again.
  expect([tips, trips]).toEqual([['您已被驱逐出宗门。'], [[GameConst.DISPATCH_TO_HOME], [GameConst.DISPATCH_TO_HOME]]]);
});

// ---- The hall

const people: MemberRecord[] = [
  { playerId: 'me', role: LEADER },
  { playerId: 'e', playerName: '楚星河', role: ELDER, isFriend: true },
  { playerId: 'm', playerName: '柳七', role: MEMBER, alchemyLv: 12 },
];

/** The player's own place is that of his role. */
function openHall(role: number, members = people): UIComponent {
  const ids = { [LEADER]: 'me', [ELDER]: 'e', [MEMBER]: 'm' } as Record<number, string>;
  // The id has to be set before the hall is filled, since it tells which row is the player's own.
  // A role outside the three gets 'x', which fits nobody in the list.
  bench.userInfo.id = ids[role] ?? 'x';
  bench.showHall();
  bench.answer('getMembers', { membership: { joined: true, role }, members });
  playFrames(machine, 600);
  // Plain members have a window of their own; any other role, even an unknown one, gets the
  // officers' window.
  return bench.shown(role === MEMBER ? 'winClanHallS' : 'winClanHall')!;
}

/**
 * Their order here is also the order of the names in the expected strings below.
 */
const buttons = ['btnBanish', 'btnRank', 'btnUnRank', 'btnAssign', 'btnFight', 'btnFriend', 'btnUnFriend'];

// Nobody can do anything to himself, so each role's own row is empty. An elder has no power over
// the leader, and a plain member is offered `btnUnFriend` only for the elder, who is marked as his
// friend.
test.each([
  [LEADER, ['', 'btnBanish btnUnRank btnAssign', 'btnBanish btnRank btnAssign']],
  [ELDER, ['', '', 'btnBanish']],
  [MEMBER, ['btnFight btnFriend', 'btnFight btnUnFriend', '']],
  [7, ['', '', '']],
])('a player with the role %i can do this to leader, elder and member: %o', (role, expected) => {
  bench.enter(role);
  const list = (openHall(role) as ComponentMap['winClanHall']).get('listItems');
  // A button that isn't in the row at all counts the same as a hidden one.
  const shown = people.map((_, index) => buttons.filter((name) => list.cellAt(index)!.find(name)?.visible).join(' '));
  expect(shown).toEqual(expected);
});

// A leader can't go while others are left; alone, he dissolves the clan. The unknown role 7 gets
// no button.
test.each([
  [LEADER, 3, null],
  [LEADER, 1, '解散宗门'],
  [ELDER, 3, '退出宗门'],
  [MEMBER, 3, '退出宗门'],
  [7, 3, null],
])('role %i among %i members leaves by %s', (role, count, title) => {
  bench.enter(role);
  const button = (openHall(role, people.slice(0, count)) as ComponentMap['winClanHall']).get('btnQuit');
  expect(button.visible ? button.title : null).toBe(title);
});

function manage(row: number, button: 'btnBanish' | 'btnRank' | 'btnUnRank'): ComponentMap['winClanHall'] {
  bench.enter(LEADER);
  const hall = openHall(LEADER) as ComponentMap['winClanHall'];
  // `row` is the place in the list as well as in `people`, which works because both have the same
  // order.
  tap((hall.get('listItems').cellAt(row) as ComponentMap['cmpClanMemberItem4M']).get(button));
  playFrames(machine, 600);
  return hall;
}
const question = () => bench.shown<ComponentMap['cmpConfirmWin']>('cmpConfirmWin')!;

test.each([
  ['btnRank', 2, 'promoteMember', '您打算赋予柳七长老身份？'],
  ['btnUnRank', 1, 'demoteMember', '您打算剥夺楚星河长老身份？'],
] as const)('%s of row %i asks, and then does it by %s', (button, row, method, text) => {
  manage(row, button);
  expect(question().get('txtDesp').text).toBe(text);
  tap(question().get('btnExcute'));
  // Writes carry a `requestId`, which separates them from the loads that the hall sends as well.
  const deeds = bench.asked.filter(({ body }) => body.requestId);
  expect(deeds.map(({ method, body }) => [method, body.targetPlayerId])).toEqual([[method, people[row].playerId]]);
});

test('who is banished leaves the list at once, and the leader hears when the new list doesn’t come', () => {
  const hall = manage(2, 'btnBanish');
  tap(question().get('btnExcute'));
  bench.answer('banishMember');
  // One of three rows is gone before any new list has come, and without a tip. The refused reload
  // below must then not pass in silence.
  expect([hall.get('listItems').count, tips]).toEqual([2, []]);
  bench.refuse('getMembers', 39011);
  expect(tips).toEqual([bench.clan.view.getGameMsg(39011)]);
});

test('an elder who succeeds the leader sees those who are left, with more room for them', () => {
  const crowd = [0, 1, 2, 3, 4].map((playerId) => ({ playerId, role: MEMBER }));
  const change = { membership: { joined: true, role: LEADER } };
  bench.enter(ELDER);
  const hall = openHall(ELDER, crowd) as ComponentMap['winClanHall'];
  bench.push('onClanMembershipChanged', change);
  playFrames(machine, 1100);
  bench.answer('getMembers', { ...change, members: crowd.slice(1) });
  // The new leader has four members left, so the button to quit is hidden from him, as it is from
  // any leader who isn't alone.
  expect([hall.get('listItems').count, hall.get('btnQuit').visible]).toEqual([4, false]);
});

test('who hands the clan over finds himself in the hall of plain members', () => {
  bench.enter(LEADER);
  openHall(LEADER);
  // Sent straight to the controller, without the question that a tap would bring up first.
  bench.tell(GameConst.CLAN_MANAGE_MEMBER, 'transfer', people[1]);
  // The answer already carries the lower role, and `followRole` then exchanges the officers'
  // window for that of plain members.
  bench.answer('transferLeader', { membership: { joined: true, role: MEMBER } });
  bench.answer('getMembers', { membership: { joined: true, role: MEMBER }, members: people });
  expect([ViewManager.isShow(ViewConst.ClanMember), ViewManager.isShow(ViewConst.ClanMemberS)]).toEqual([false, true]);
});

test('a transfer whose answer is lost shows what became of it, and goes out again as the same', () => {
  bench.enter(LEADER);
  openHall(LEADER);
  const transfer = () => {
    bench.tell(GameConst.CLAN_MANAGE_MEMBER, 'transfer', people[1]);
    return bench.open('transferLeader')[0].body.requestId;
  };
  const first = transfer();
  bench.lose('transferLeader');
  playFrames(machine, 1100);
  // The role is still that of the leader, so the pending transfer is kept; a changed role would
  // make `setMembership` forget it. The next attempt therefore goes out under the same
  // `requestId`.
  bench.answer('getMembers', { membership: { joined: true, role: LEADER }, members: people });
  expect(transfer()).toBe(first);
});

test('any answer that tells of a new role changes the hall', () => {
  bench.enter(LEADER);
  openHall(LEADER);
  playFrames(machine, 1100);
  // An answer about the warehouse is enough, since `learn` applies the membership of any route
  // that carries one.
  bench.answer('listWarehouse', { membership: { joined: true, role: MEMBER } });
  bench.answer('getMembers', { membership: { joined: true, role: MEMBER }, members: people });
  expect(ViewManager.isShow(ViewConst.ClanMemberS)).toBe(true);
});

test('a hall without leader, with damaged rows or 500 members opens', () => {
  bench.enter(MEMBER);
  const crowd = Array.from({ length: 500 }, (_, index) => ({ playerId: index, role: '2', leaderLv: '多', total: '8' }));
  const list = (openHall(MEMBER, [null, {}, ...crowd] as MemberRecord[]) as ComponentMap['winClanHallS']).get(
    'listItems',
  );
  // Of 502 rows the null is dropped, while the empty record stays as a member.
  expect(list.count).toBe(501);
  const row = list.cellAt(1) as ComponentMap['cmpClanMemberItemS'];
  // A level that can't be read shows as 1, and the missing alchemy level gives the first grade.
  expect([row.get('txtLv').text, row.get('txtRank').text, row.get('txtAlchemy').text]).toEqual([
    '1',
    '门人',
    '一级炼丹师',
  ]);
});
