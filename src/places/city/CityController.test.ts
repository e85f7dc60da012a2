/*
 * Plays the screens of the player's own cities against a game server in the same process and
 * compares what they show with what the server holds. A tap goes through view and controller to
 * the request function set up before each test, which asks the server at once but can hold the
 * answer back. Tests then release the answers late, in another order or not at all, while
 * playFrames moves the clock by hand. The controller is shared by the tests; server, player data
 * and clock are new for each of them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { TaxType } from '#consts/TaxType';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { App, type GlobalData } from '#framework/App';
import { UserInfo } from '#model/UserInfo';
import type { AnswerCallback } from '#net/Answer';
import { CityController } from '#places/city/CityController';
import { CityScene } from '#places/city/CityScene';
import { type CityRecord, readCity } from '#places/city/OwnCity';
import { ownCity } from '#standin/server/game/cities';
import { stationedIn } from '#standin/server/game/stations';
import { readyPlayers } from '#standin/server/Player';
import { fakeClient } from '#test/fakeClient';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { ServerClient } from '#test/ServerClient';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';
import { uiRoot } from '#ui/uiRoot';

await useGameScreens();
useGameTables();
App.GlobalData = { AD: 'None' } as GlobalData;
/**
 * One controller serves the whole file; its city and user are replaced when enter() runs the scene
 * anew.
 */
const controller = new CityController();
App.ControllerManager.register(ControllerConst.City, controller);
App.SceneManager.register(SceneConsts.City, new CityScene());

let machine: ManualPlatform;
let restore: () => void;
let server: ServerClient;
let userInfo: UserInfo;
/** Answers are held back while this is a list. */
let held: (() => void)[] | null;
/**
 * Routes in the order of asking, in their full form such as city.cityHandler.tax. The screen may
 * ask for other things too, so the tests filter by the end of the route.
 */
let asked: string[];

// The client has to be in place before enter(), because opening the screen can already send
// requests.
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  server = new ServerClient(readyPlayers.veteran.account);
  [held, asked] = [null, []];
  const request = (route: string, body: object, callback: AnswerCallback) => {
    asked.push(route);
    // Turns city.cityHandler.tax into city.tax: the split leaves "city.city" and "tax", and of the
    // first part the word before the dot is kept.
    const [handler, method] = route.split('Handler.');
    const answer = server.ask(`${handler.split('.')[0]}.${method}`, body);
    // The server has acted by now, whether or not the answer is held. That is how a test gets a
    // change that has counted without the screen knowing of it.
    if (held) held.push(() => callback(answer));
    else callback(answer);
  };
  App.pomelo = fakeClient(request);
  controller.onServerClient();
  // Differs from the gold on the server on purpose of counting: the tests compare what is added on
  // both sides, not the totals.
  userInfo = Object.assign(new UserInfo(), { gold: 100 });
  enter('city001');
});
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  vi.restoreAllMocks();
  restore();
});

/**
 * Fetches the record from the server directly, past the request function, so that this step is
 * neither held nor listed in `asked`.
 */
function enter(city: string): void {
  const answer = server.get('city.getDetail', { city });
  App.SceneManager.runScene(SceneConsts.City, userInfo, city, answer.city, answer.cities);
}

const panel = () => uiRoot.children[0] as ComponentMap['panelCity'];
const status = () => panel().get('cmpStatus');
/**
 * Takes the last child with that label, so a window added later wins over one of the same name
 * that is still on the stage.
 */
const shown = (name: string) => stage.children.findLast(({ label }) => label === name) as UIComponent | undefined;

test('a tax becomes gold once, however often the button is tapped', () => {
  held = [];
  const { player } = server.player;
  const treasury = player.gold;
  for (let taps = 0; taps < 3; taps++) tap(panel().get('btnTax'));
  expect(asked.filter((route) => route.endsWith('.tax'))).toHaveLength(1);
  // The list stays in place during the loop, so a request that an answer sets off joins its end
  // and is answered too.
  for (const answer of held) answer();
  expect(player.gold).toBeGreaterThan(treasury);
  expect([userInfo.gold, status().get('txtWealth').text]).toEqual([100 + player.gold - treasury, '0']);
});

test('a city without wealth says so by its name', () => {
  // The first tap empties the city, so that the second finds nothing to take.
  tap(panel().get('btnTax'));
  tap(panel().get('btnTax'));
  expect((shown('cmpTip') as ComponentMap['cmpTip']).get('txtTip').text).toBe(
    '[color=#D66922]碧水坞[/color]暂时没有财富可以收取',
  );
});

test('the taxes of all cities come together', () => {
  const { cities } = server.get('city.get');
  const { player } = server.player;
  const treasury = player.gold;
  controller.applyFunc(GameConst.CITY_SHOW, userInfo, cities);
  playFrames(machine, 600);
  const window = shown('winCityInfo') as ComponentMap['winCityInfo'];
  tap(window.get('btnTax'));
  const left = [0, 1, 2].map((index) => {
    const row = window.get('listCity').cellAt(index) as ComponentMap['cmpCityItemL'];
    return row.get('txtWealth').text;
  });
  // The gain of the player must equal what the server has paid out for the three cities together.
  expect([userInfo.gold - 100, left]).toEqual([player.gold - treasury, ['0', '0', '0']]);
});

test('whether the next city comes, is refused or never answers, the screen is free again', () => {
  vi.spyOn(controller.view, 'showTipByCode').mockReturnValue();
  // Refused first: the city stays and the busy sign goes. The same step is then repeated with an
  // answer that is held back beyond the limit.
  const ask = vi.spyOn(server, 'ask').mockReturnValue({ error: true, code: 33001 });
  tap(panel().get('btnRight'));
  expect([controller.city.cityId, shown('cmpBusy')]).toEqual(['city001', undefined]);
  ask.mockRestore();
  held = [];
  tap(panel().get('btnRight'));
  playFrames(machine, 9000);
  expect(shown('cmpBusy')).toBeUndefined();
  // He has settled for the city that he is in.
  for (const answer of held.splice(0)) answer();
  held = null;
  expect(controller.city.cityId).toBe('city001');
  tap(panel().get('btnRight'));
  expect(controller.city.cityId).toBe('city002');
});

test('after silence the city shows its new level, though the way to the next one has failed since', () => {
  vi.spyOn(controller.view, 'showTipByCode').mockReturnValue();
  // Enough prosperity on the server for a new level; the record on the screen doesn't know of it.
  const city = Object.assign(ownCity(server.player, 'city001'), { prosperity: 1e7 });
  held = [];
  tap(panel().get('btnLvUp'));
  playFrames(machine, 500);
  tap(panel().get('btnLeft'));
  playFrames(machine, 7600);
  // The level has now waited 8100 ms and the step to the left 7600 ms, so silence has struck the
  // first alone. The request held last is the reload that followed from it.
  const [reload] = held.splice(-1);
  // Now the step to the left fails as well. Since the reload has set `awaited` back to city001,
  // that failure must leave it alone, and the answer released next still counts.
  playFrames(machine, 500);
  reload();
  expect(status().get('txtLv').text).toBe(String(city.lv));
});

test('a partner whose answer comes after the city has been loaded anew stands there once', () => {
  tap(panel().get('cmpStation3'));
  playFrames(machine, 600);
  const window = shown('cmpStationSel') as ComponentMap['cmpStationSel'];
  tap(window.get('listChars').cellAt(0)!);
  held = [];
  tap(window.get('btnStation'));
  playFrames(machine, 8100);
  // In reverse, the reloaded city, which already contains the partner, comes before the answer to
  // the request that stationed him. Adding him a second time would fill another place.
  for (const answer of held.reverse()) answer();
  const names = ([1, 2, 3, 4] as const).map((place) => panel().get(`cmpStation${place}`).get('txtName').text);
  // The text stands in an empty place, so the filter counts the places that are taken.
  expect(names.filter((name) => name !== '可驻守')).toHaveLength(stationedIn(server.player, 'city001').length);
});

test('offers that were paid for in silence show before anybody can pay again', () => {
  Object.assign(server.player.player, { gold: 1e6 });
  const { cityId } = controller.city;
  vi.spyOn(controller.view, 'showTipByCode').mockReturnValue();
  const offersOf = (types: string[]) => types.map((type) => ({ type, lv: 1, oldVal: 10, newVal: 12 }));
  let offers = offersOf(['farm', 'office', 'house']);
  // Kept before the spy replaces it, so that other routes still reach the real server.
  const { ask } = server;
  vi.spyOn(server, 'ask').mockImplementation((route, body) => {
    // Paying swaps the offers and leaves 40 gold on the server, even though the answer is held
    // back.
    if (route === 'city.facilityLvUpInfo') {
      offers = offersOf(['timber', 'quarry', 'arrow']);
      server.player.player.gold = 40;
    }
    if (route === 'city.chkFacilityLvUp') return { available: 1, factilies: offers };
    return route === 'city.facilityLvUpInfo' ? { factilies: offers, gold: 40 } : ask.call(server, route, body);
  });
  // Entered again, now that the spy answers the question for open offers.
  enter(cityId);
  playFrames(machine, 600);
  const window = () => shown('cmpFacilitiesUp') as ComponentMap['cmpFacilitiesUp'];
  held = [];
  tap(window().get('btnPay'));
  // The answer to the payment is set aside before `held` becomes null; from there on, requests are
  // answered at once, among them those that follow the silence.
  const [late] = held;
  held = null;
  playFrames(machine, 9000);
  expect(window().get('cmpLvUp1').get('txtName').text).toBe('木材厂');
  late();
  // The late answer must leave the balance at 40, and the payment must have been sent a single
  // time.
  expect([userInfo.gold, asked.filter((route) => route.endsWith('facilityLvUpInfo')).length]).toEqual([40, 1]);
});

test('a city that lacks prosperity says how much', () => {
  const tell = vi.spyOn(controller.view, 'showTip').mockReturnValue();
  // The 7 has to turn up in the message, so the text is built from the record on the screen and
  // not from the refusal, which carries just a code.
  Object.assign(controller.city, { lv: 1, prosperity: 7 });
  vi.spyOn(server, 'ask').mockReturnValue({ error: true, code: 33004 });
  tap(panel().get('btnLvUp'));
  expect(tell.mock.calls[0][0]).toMatch(/^城市繁荣点不足，无法升级（7\/\d+）$/);
});

test('left and right go round the own cities', () => {
  const names = [0, 1, 2].map(() => {
    tap(panel().get('btnLeft'));
    return panel().get('txtTitle').text;
  });
  // Three different names in three steps prove that the way wraps round. From index 0 to the left
  // it is (0 - 1 + 3) % 3 = 2; without the added length the index would be -1.
  expect(new Set(names).size).toBe(3);
  for (let steps = 0; steps < 3; steps++) tap(panel().get('btnRight'));
  expect(panel().get('txtTitle').text).toBe('碧水坞');
});

test('while the next city is loaded the player can turn on, and taps nothing of what he has not seen', () => {
  // What has opened before.
  pictureMemory.hurry(stage, machine.time);
  // The promise never settles, so the panel counts as still waiting for a picture for the rest of
  // the test.
  void pictureMemory.expect(panel(), new Promise(() => {}));
  tap(panel().get('btnRight'));
  expect(pictureMemory.isIncomplete(stage, machine.time)).toBe(true);
  // hurry returns the test for what a tap may mean: turning on is allowed, a tax of the unseen
  // city is not.
  const canMean = pictureMemory.hurry(stage, machine.time);
  expect((['btnRight', 'btnTax'] as const).map((name) => canMean(panel().get(name)))).toEqual([true, false]);
});

test('an answer for a city that shows no more changes its record, not the screen', () => {
  held = [];
  tap(panel().get('btnTax'));
  // Only the tax is held; with `held` at null the next city loads at once and is on the screen
  // when the tax is answered.
  const [answer] = held;
  held = null;
  tap(panel().get('btnRight'));
  const wealth = status().get('txtWealth').text;
  answer();
  expect([status().get('txtWealth').text, userInfo.gold > 100]).toEqual([wealth, true]);
});

test('the tax rate changes once a day', () => {
  tap(panel().get('btnTaxRate'));
  playFrames(machine, 600);
  const choice = shown('cmpTaxRate') as ComponentMap['cmpTaxRate'];
  tap(choice.get('optHigh'));
  tap(choice.get('btnTax'));
  tap((shown('cmpConfirmWin') as ComponentMap['cmpConfirmWin']).get('btnExcute'));
  expect([status().get('txtTaxRate').text, controller.city.taxRate]).toEqual(['高', TaxType.HIGH]);
  playFrames(machine, 600);
  const tell = vi.spyOn(controller.view, 'showTipByCode').mockReturnValue();
  tap(panel().get('btnTaxRate'));
  // The second attempt on the same day ends in a message with a number in it, and the choice
  // doesn't open.
  expect(tell).toHaveBeenCalledWith(33016, { val: expect.any(Number) });
  expect(App.ViewManager.isShow(ViewConst.CityTaxRate)).toBe(false);
});

test('a partner is sent into an empty place and called back', () => {
  tap(panel().get('cmpStation2'));
  playFrames(machine, 600);
  const window = shown('cmpStationSel') as ComponentMap['cmpStationSel'];
  // Without a chosen partner the button must do nothing, and the window stays.
  tap(window.get('btnStation'));
  expect(App.ViewManager.isShow(ViewConst.CityStationSel)).toBe(true);
  tap(window.get('listChars').cellAt(0)!);
  tap(window.get('btnStation'));
  expect(panel().get('cmpStation2').get('txtName').text).not.toBe('可驻守');
  playFrames(machine, 600);
  // The same place now opens the window about its partner, because it is no longer empty.
  tap(panel().get('cmpStation2'));
  playFrames(machine, 600);
  tap((shown('cmpStationInfo') as ComponentMap['cmpStationInfo']).get('btnWithdraw'));
  expect(panel().get('cmpStation2').get('txtName').text).toBe('可驻守');
});

test('one place takes one partner, however long the server thinks about him', () => {
  tap(panel().get('cmpStation2'));
  playFrames(machine, 600);
  const window = shown('cmpStationSel') as ComponentMap['cmpStationSel'];
  held = [];
  // The second partner is chosen while the first request is still open; it must not send another.
  for (const index of [0, 1]) {
    tap(window.get('listChars').cellAt(index)!);
    tap(window.get('btnStation'));
  }
  expect(asked.filter((route) => route.endsWith('.station'))).toHaveLength(1);
  for (const answer of held) answer();
  expect(controller.city.stations).toHaveLength(stationedIn(server.player, 'city001').length);
});

test('a new level of the city raises a facility', () => {
  userInfo.gold = 1e6;
  vi.spyOn(server, 'ask').mockImplementation((route) => {
    const offers = ['farm', 'office'].map((type) => ({ type, lv: 1, oldVal: 10, newVal: 12 }));
    if (route === 'city.lvUp') return { lv: 2, prosperity: 5, isLvUp: 0, factilies: offers };
    // The farm's new value of 12 has to reach the food display, while wood, for which nothing
    // came, stays at +0.
    return route === 'city.facilityLvUp' ? { facilities: [{ type: 'farm', lv: 2, val: 12 }] } : {};
  });
  tap(panel().get('btnLvUp'));
  playFrames(machine, 600);
  const window = shown('cmpFacilitiesUp') as ComponentMap['cmpFacilitiesUp'];
  // Two offers leave the third place empty.
  expect([window.get('cmpLvUp2').visible, window.get('cmpLvUp3').visible]).toEqual([true, false]);
  tap(window.get('cmpLvUp1').get('btnLvUp'));
  expect([panel().get('cmpRes').get('txtFood').text, panel().get('cmpRes').get('txtWood').text]).toEqual(['+12', '+0']);
  expect(App.ViewManager.isShow(ViewConst.CityFacilityLvUp)).toBe(false);
});

test.each<[string, CityRecord | null]>([
  ['nothing', null],
  ['null in every field', { lv: null, wealth: null, stations: null, facilities: null }],
  ['text for numbers', { lv: '7', wealth: 'much', supportRate: '80' }],
  ['damaged lists', { stations: [null, 5] as never, facilities: 'none' as never }],
])('a city record with %s can be shown', (_, record) => {
  // Spreading null adds no fields, so the first case leaves the bare id.
  const city = readCity({ cityId: 'city002', ...record });
  controller.view.switchToCity(city);
  // A missing or null level reads as 1, the text '7' as 7. Wealth that is no number becomes 0, and
  // entries that are no partners leave the first place empty.
  expect(status().get('txtLv').text).toBe(String(record?.lv ?? 1));
  expect([city.wealth, panel().get('cmpStation1').get('txtName').text]).toEqual([0, '可驻守']);
});

test('the hourly yield counts for the city that shows', () => {
  const before = controller.city.wealth;
  // Support replaces the old value, and 0 is a value like others; wealth is added. The 900 of
  // city002 must not touch the city on the screen.
  controller.applyFunc(GameConst.CITY_REFRESH_CITY_RES, [
    ['city001', [{ support: 0 }, { wealth: 50 }]],
    ['city002', [{ wealth: 900 }]],
  ]);
  expect([controller.city.wealth, status().get('txtSupport').text]).toEqual([before + 50, '0']);
});

test('a step to the next city while wealth comes in leads there', () => {
  held = [];
  // Without a city the message makes the controller ask for the details of city001. Both this
  // request and the step to the right are then open, and the first answer must not hold the player
  // back.
  controller.applyFunc(GameConst.CITY_ADD_WEALTH, undefined, 5);
  tap(panel().get('btnRight'));
  for (const answer of held.splice(0)) answer();
  held = null;
  expect([controller.city.cityId, shown('cmpBusy')]).toEqual(['city002', undefined]);
});

test('nothing of one city stays over the next', () => {
  held = [];
  tap(panel().get('btnTaxRate'));
  tap(panel().get('listFactilies').cellAt(0)!);
  tap(panel().get('cmpStation4'));
  tap(panel().get('btnRight'));
  const [rate, facility, candidates, next] = held;
  // In the first order, the next city arrives last and has to close what the earlier answers
  // opened. In the second it arrives first, and answers meant for the former city must open
  // nothing.
  for (const order of [
    [rate, facility, candidates, next],
    [next, rate, facility, candidates],
  ]) {
    for (const answer of order) answer();
    const open = [ViewConst.CityTaxRate, ViewConst.CityFacilityInfo, ViewConst.CityStationSel].filter((key) =>
      App.ViewManager.isShow(key),
    );
    expect(open).toEqual([]);
  }
});

// The cells are given as functions because the table is built before beforeEach has opened a
// panel.
test.each([
  ['cmpFacilityInfo', () => [0, 1].map((index) => panel().get('listFactilies').cellAt(index)!)],
  ['cmpStationInfo', () => [panel().get('cmpStation1'), panel().get('cmpStation2')]],
])('%s shows what was tapped last, whichever answer comes first', (name, cellsOf) => {
  tap(panel().get('btnStation'));
  const cells = cellsOf() as ComponentMap['partnerCard'][];
  held = [];
  for (const cell of cells) tap(cell);
  // The cell tapped last is answered first; the older answer must not replace it afterwards.
  for (const answer of held.reverse()) answer();
  const window = shown(name) as ComponentMap['cmpStationInfo'];
  // A leading part in brackets is cut from the window's name, since the cell shows the name
  // without it.
  expect(window.get('txtName').text.replace(/^\[.*\]/, '')).toBe(cells[1].get('txtName').text);
});

test('the tax rates come too late for a player who looks at a facility by then', () => {
  held = [];
  tap(panel().get('btnTaxRate'));
  tap(panel().get('listFactilies').cellAt(0)!);
  // The facility opens first; the answer with the tax rates then belongs to a wish the player has
  // left behind.
  for (const answer of held.reverse()) answer();
  const open = [ViewConst.CityTaxRate, ViewConst.CityFacilityInfo].map((key) => App.ViewManager.isShow(key));
  expect(open).toEqual([false, true]);
});

test('a city that an attacker has plundered shows what is left', () => {
  const { ask } = server;
  vi.spyOn(server, 'ask').mockImplementation((route, body) => {
    const answer = ask.call(server, route, body);
    return { ...answer, city: { ...answer.city, wealth: 12, supportRate: 34 } };
  });
  // With no city named, the amount isn't used: the figures come from the server's answer, here 12
  // and 34.
  controller.applyFunc(GameConst.CITY_ADD_WEALTH, undefined, 0);
  expect([status().get('txtWealth').text, status().get('txtSupport').text]).toEqual(['12', '34']);
});

test('a tax from the list changes its rows where they are', () => {
  const { cities } = server.get('city.get');
  controller.applyFunc(GameConst.CITY_SHOW, userInfo, cities);
  playFrames(machine, 600);
  const window = shown('winCityInfo') as ComponentMap['winCityInfo'];
  const rows = [0, 1].map((index) => window.get('listCity').cellAt(index) as ComponentMap['cmpCityItemL']);
  const other = rows[0].get('txtWealth').text;
  tap(rows[1].get('btnTax'));
  // Scale and opacity of 1 right after the tap show that the window hasn't started its opening
  // again, and the rows fetched before are still the ones in use.
  expect([rows.map((row) => row.get('txtWealth').text), window.scale.x, window.alpha]).toEqual([[other, '0'], 1, 1]);
  expect([0, 1].map((index) => ownCity(server.player, cities[index].cityId).wealth < 1)).toEqual([false, true]);
});

test('four defenders leave no room, whatever the answer says', () => {
  // Each answer claims that there is room. The fourth partner must outweigh that claim.
  vi.spyOn(server, 'ask').mockReturnValue({ isStation: 1 });
  for (const id of ['1', '2', '3', '4']) {
    const candidate = { id, itemId: '100001' };
    controller.applyFunc(GameConst.COMMON_STATION_SEL, controller.city, `cmpStation${id}`, candidate);
  }
  expect([controller.city.stations.length, controller.city.isStation]).toEqual([4, false]);
});

test('a city that never tells how it stands is left, so that nothing is done twice', () => {
  vi.spyOn(controller.view, 'showTipByCode').mockReturnValue();
  // Keeps the way home from being carried out and records it instead.
  const send = vi.spyOn(controller, 'applyControllerFunc').mockReturnValue(undefined);
  held = [];
  tap(panel().get('btnTax'));
  playFrames(machine, 8100);
  expect(shown('cmpBusy')).toBeDefined();
  // The reload, begun after the first silence, has now gone unanswered too, so load() gives up and
  // sends the player home. The tax itself is not asked for again, as it may have counted.
  playFrames(machine, 8000);
  expect(send).toHaveBeenLastCalledWith(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME);
  expect(asked.filter((route) => route.endsWith('.tax'))).toHaveLength(1);
});
