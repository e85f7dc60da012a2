/*
 * Checks how the intro of a fight opens, shows both sides and hands over to the fight. A
 * `ManualPlatform` stands in for the engine's clock, so timers and tweens move on with
 * `playFrames`, while pictures and figures load through promises; hence the waits in real time
 * between opening and playing. The spy on the controller catches the message that starts the
 * fight. The times follow from the window: 430 ms to the blow and 1070 ms more make 1500 ms after
 * `begin`, or 3000 ms after opening when loading doesn't end.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { Landscape } from '#battle/effects/Landscape';
import { ArenaInitWin } from '#common/ArenaInitWin';
import { Retinue } from '#common/Retinue';
import { ArenaType } from '#consts/ArenaType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { shortNumber } from '#display/texts';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { CharRecord } from '#model/CharRecord';
import { SpineSprite } from '#model/SpineSprite';
import { UserInfo } from '#model/UserInfo';
import { ProfileSums } from '#rules/ProfileSums';
import { createVeteran, useFigures } from '#test/battles';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import * as pictures from '#ui/pictures';
import { uiConfig } from '#ui/uiConfig';

let machine: ManualPlatform;
let restore: () => void;
let key = 0;
const controller = new PlainController();
const sent = vi.spyOn(controller, 'applyControllerFunc');

// Screens and tables are loaded once, and the popup layer has to be on the stage for the windows
// to be found there.
beforeAll(async () => {
  await useGameScreens();
  useGameTables();
  stage.addChild(LayerManager.UI_Popup);
});
beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  [machine, restore] = ManualPlatform.install();
  sent.mockReset();
  // A new key and a new window for each test, so no timers or figures are carried over.
  App.ViewManager.register(++key, new ArenaInitWin(controller, LayerManager.UI_Popup));
});
afterEach(() => {
  // Closing starts a fade and a timer that puts the figures away. Both need frames, so they are
  // played before the platform is given back.
  App.ViewManager.close(key);
  playFrames(machine, 500);
  restore();
});

const player = Object.assign(new UserInfo(), { playerName: '云中客' });
/**
 * Six are more than the four places of a side. The leader comes second, not first, and the first
 * has no total, so his power must be worked out from his other values.
 */
const enemies: CharRecord[] = Array.from({ length: 6 }, (_, i) => ({
  itemId: String(100001 + i),
  leader: i === 1 ? 1 : 0,
  total: i ? 12_800 : 0,
  atk: 50,
  maxHp: 900,
}));

/**
 * Returns while pictures still load, so neither side is visible yet. Arguments after the player
 * are passed on as they are.
 */
function openNow(...args: unknown[]): ComponentMap['panelBossInit'] {
  App.ViewManager.openWin(key, player, ...args);
  return stage.getChildByLabel('panelBossInit', true) as unknown as ComponentMap['panelBossInit'];
}

/** Until both sides come. */
async function open(...args: unknown[]): Promise<ComponentMap['panelBossInit']> {
  const panel = openNow(...args);
  // No frames are played meanwhile, so the 250 ms timer can't show the sides; `begin` does. Frames
  // played after `open` therefore count from the start of the 1500 ms.
  await vi.waitFor(() => expect(panel.get('cmpLeft').visible).toBe(true));
  return panel;
}

const { Explore, Home, Dispatch } = ControllerConst;

// Each row has the kind, the arguments behind it (target, known total, name, challenge type) and
// the whole message. Without a challenge type the message ends with the name, not with an
// undefined value.
test.each([
  [ArenaType.BOSS, [], [Explore, GameConst.EXPLORE_TO_BOSS, enemies]],
  [ArenaType.ASSAULT, ['city001'], [Home, GameConst.HOME_TO_ASSAULT, 'city001', enemies]],
  [ArenaType.ARENA, ['p2', 0, '青禾'], [Dispatch, GameConst.DISPATCH_TO_AREAN, 'p2', enemies, '青禾']],
  [
    ArenaType.CHALLENGE,
    ['p2', 0, '青禾', 'daily'],
    [Dispatch, GameConst.DISPATCH_TO_CHALLENGE, 'p2', enemies, '青禾', 'daily'],
  ],
  [ArenaType.CHALLENGE, ['p2', 0, '青禾'], [Dispatch, GameConst.DISPATCH_TO_CHALLENGE, 'p2', enemies, '青禾']],
])('the intro of a fight of kind %s hands it on after 1.5 s and goes', async (kind, target, message) => {
  const panel = await open(enemies, kind, ...target);
  playFrames(machine, 900);
  expect([panel.get('cmpLeft').x, panel.get('cmpRight').x, panel.get('cmpCenter').alpha]).toEqual([0, 0, 1]);
  // 900 + 560 = 1460 ms is just short of 1500; the next 60 ms pass it.
  playFrames(machine, 560);
  expect(sent).not.toHaveBeenCalled();
  playFrames(machine, 60);
  expect(sent.mock.calls).toEqual([message]);
  playFrames(machine, 500);
  expect(panel.parent).toBeNull();
  // No timer or tween may outlive the window.
  expect(machine.pending).toBe(0);
});

test('what the player has wanted before opens no longer, though neither side has come yet', () => {
  const isWanted = App.ViewManager.want(key + 1);
  App.ViewManager.want(key);
  // Not `open`, which would wait for the sides: the check has to hold before they show.
  openNow(enemies, ArenaType.ARENA, 'p2');
  expect(isWanted()).toBe(false);
});

test('four of each side show, with the power that their records say or make', () => {
  const right = openNow(enemies, ArenaType.BOSS).get('cmpRight');
  expect(right.get('txtBoss').text).toBe('幽灯客');
  const values = [1, 2, 3, 4].map((i) => right.get(`cmpJoiner${i as 1}`).get('txtVal').text);
  // The first power is calculated, so it is merely checked not to start with 0.
  expect(values[0]).toMatch(/^[1-9]/);
  expect(values.slice(1)).toEqual(['1.28万', '1.28万', '1.28万']);
  // Places keep the order of the records, so the leader isn't moved to the first one. Monsters
  // have no `avatar` before their id, unlike partners.
  expect(right.get('cmpJoiner1').get('cmpAvatar').get('loadAvatar').src).toBe('ui://QorvaneSlg/100001');
});

test.each([
  [0, '3.84万'],
  [987_000, '98.7万'],
])('each side shows what it comes to, the other one as the player has read it before: %d', (known, total) => {
  const veteran = createVeteran();
  ProfileSums.calTotal(veteran);
  // Three enemies of 12,800 make 38,400, shown as 3.84万. A known total of 987,000 takes the place
  // of that sum.
  const foes = enemies.slice(1, 4);
  App.ViewManager.openWin(key, veteran, foes, ArenaType.CHALLENGE, 'p2', known, '青禾');
  const panel = stage.getChildByLabel('panelBossInit', true) as unknown as ComponentMap['panelBossInit'];
  const totals = [panel.get('cmpLeft').get('cmpTotal'), panel.get('cmpRight').get('cmpTotal')];
  expect(totals.map((one) => one.get('txtVal').text)).toEqual([shortNumber(veteran.total), total]);
});

test('companions step in behind both leaders, and are free again when the fight needs them', async () => {
  useFigures();
  // The four enemies include the leader, which leaves three companions.
  App.ViewManager.openWin(key, createVeteran(), enemies.slice(0, 4), ArenaType.CHALLENGE, 'p2', 0, '青禾');
  const panel = stage.getChildByLabel('panelBossInit', true) as unknown as ComponentMap['panelBossInit'];
  await vi.waitFor(() => expect(panel.get('cmpLeft').visible).toBe(true));
  const companions = () =>
    [panel.get('cmpTeal'), panel.get('cmpRed')].map(
      ({ children }) =>
        children.find((child) => child instanceof Retinue)!.children.filter((child) => child instanceof SpineSprite)
          .length,
    );
  playFrames(machine, 1000);
  expect(companions()).toEqual([3, 3]);
  // 1480 ms in all: the companions must be gone before the fight begins at 1500.
  playFrames(machine, 480);
  expect(companions()).toEqual([0, 0]);
  expect(sent).not.toHaveBeenCalled();
});

test('the camera covers neither the names nor the powers of the other side', () => {
  uiConfig.topInset = 70;
  const right = openNow(enemies, ArenaType.BOSS).get('cmpRight');
  const parts = (['cmpJoiner1', 'cmpJoiner4', 'txtBoss', 'cmpStronger'] as const).map((name) => right.get(name).y);
  // Reset before the expectation, so that a failure doesn't leave the inset to the tests that
  // follow.
  uiConfig.topInset = 0;
  expect(Math.min(...parts)).toBeGreaterThan(70);
});

test('the name of a boss who comes alone stands above his power', () => {
  // One enemy alone selects the `lone` page, which places name and power differently, and his
  // total is that of the side.
  const right = openNow(enemies.slice(1, 2), ArenaType.BOSS).get('cmpRight');
  const [name, power] = [right.get('txtBoss'), right.get('cmpTotal')];
  expect(power.get('txtVal').text).toBe('1.28万');
  expect(name.y + name.height).toBeLessThanOrEqual(power.y);
});

// Four enemies count, so they come to 4 or to 4e9. The window compares strictly, and equal sides
// would get no seal.
test.each([
  [1, [true, false]],
  [1e9, [false, true]],
])('a seal tells which side is stronger: enemies of %d each', (total, seals) => {
  const others = enemies.map((enemy) => ({ ...enemy, total }));
  App.ViewManager.openWin(key, createVeteran(), others, ArenaType.BOSS);
  const panel = stage.getChildByLabel('panelBossInit', true) as unknown as ComponentMap['panelBossInit'];
  const [left, right] = [panel.get('cmpLeft').get('cmpStronger'), panel.get('cmpRight').get('cmpStronger')];
  expect([left.visible, right.visible]).toEqual(seals);
});

test.each([1, 1e9])('name and seal of a side lie on its own ground: enemies of %d each', (total) => {
  const others = enemies.map((enemy) => ({ ...enemy, total }));
  App.ViewManager.openWin(key, createVeteran(), others, ArenaType.CHALLENGE, 'p2', 0, '青禾');
  const panel = stage.getChildByLabel('panelBossInit', true) as unknown as ComponentMap['panelBossInit'];
  const [left, right] = [panel.get('cmpLeft'), panel.get('cmpRight')];
  /** Where the edge between both is at this height. */
  const edgeAt = (y: number) => panel.width / 2 + (y - panel.height / 2) / Math.sqrt(3);
  // The edge runs to the right as it goes down: 173 below the middle it is 100 further right. On
  // the left a part comes closest to it at its top, so the edge is taken at y.
  for (const { x, y, width } of [left.get('txtLeader'), left.get('cmpStronger')])
    expect(x + width).toBeLessThan(edgeAt(y));
  // On the right the closest point is the lower corner, hence y + height.
  for (const { x, y, height } of [right.get('txtBoss'), right.get('cmpStronger')])
    expect(x).toBeGreaterThan(edgeAt(y + height));
});

test('names and powers are gone before the header of the fight comes into sight; the next time names come first', async () => {
  const panel = await open(enemies, ArenaType.CHALLENGE, 'p2');
  const words = () => {
    const right = panel.get('cmpRight');
    return [right.get('txtBoss'), right.get('cmpJoiner1'), right.get('cmpJoiner4')].map(({ alpha }) => alpha);
  };
  // 160 ms after the fight was handed over the halves are parting, but have hardly moved.
  playFrames(machine, 1660);
  expect(words()).toEqual([0, 0, 0]);
  expect(panel.get('cmpRight').x).toBeLessThan(60);
  // Opened while they still part: the name must be back at once, the powers fade in later.
  await open(enemies, ArenaType.CHALLENGE, 'p2');
  expect(words()).toEqual([1, 0, 0]);
  playFrames(machine, 900);
  expect(words()).toEqual([1, 1, 1]);
});

test('the player shows the head that he has chosen, his partners their own', () => {
  const veteran = Object.assign(createVeteran(), { head: '102904' });
  App.ViewManager.openWin(key, veteran, enemies, ArenaType.BOSS);
  const left = (stage.getChildByLabel('panelBossInit', true) as unknown as ComponentMap['panelBossInit']).get(
    'cmpLeft',
  );
  // The leader stands first, so place 2 is the first of the team. The chosen head replaces the
  // leader's own picture and nobody else's.
  const heads = ([1, 2] as const).map((i) => left.get(`cmpJoiner${i}`).get('cmpAvatar').get('loadAvatar').src);
  expect(heads).toEqual(['102904', veteran.team[0].itemId].map((id) => `ui://QorvaneSlg/avatar${id}`));
});

test.each([
  [ArenaType.BOSS, 'city001', []],
  [ArenaType.ASSAULT, 'city001', [['lake']]],
  [ArenaType.CHALLENGE, 'p2', [['cliff']]],
])('meanwhile the land on which a fight of kind %s begins is loaded, unless it is there', (kind, target, lands) => {
  // Nothing is really loaded. The call is made during opening, so no wait is needed.
  const load = vi.spyOn(Landscape, 'load').mockResolvedValue(null);
  openNow(enemies, kind, target);
  expect(load.mock.calls).toEqual(lands);
  load.mockRestore();
});

test('opened again it starts anew, and closed it hands nothing on', async () => {
  await open(enemies, ArenaType.BOSS);
  playFrames(machine, 1200);
  await open(enemies.slice(1), ArenaType.ASSAULT, 'city002');
  // A timer left from the first opening would fire after 300 ms; the new 1500 ms are counted from
  // the second opening.
  playFrames(machine, 1480);
  expect(sent).not.toHaveBeenCalled();
  playFrames(machine, 40);
  expect(sent.mock.calls).toEqual([[Home, GameConst.HOME_TO_ASSAULT, 'city002', enemies.slice(1)]]);
  await open(enemies, ArenaType.BOSS);
  // Closed 100 ms before its time, so the one call counted below is still that of the assault.
  playFrames(machine, 1400);
  App.ViewManager.close(key);
  playFrames(machine, 1000);
  expect(sent).toHaveBeenCalledOnce();
});

test('closed in the midst of the blow it puts the figures away and ends', async () => {
  useFigures();
  const panel = await open(enemies, ArenaType.CHALLENGE, 'p2');
  // Between the blow at 430 ms and the fight at 1500, so closing takes the way of the fade and not
  // that of the parting halves.
  playFrames(machine, 1250);
  const figure = panel.get('cmpRight').children.find((child) => child instanceof SpineSprite)!;
  const errors = vi.spyOn(console, 'error');
  App.ViewManager.close(key);
  playFrames(machine, 1000);
  expect([figure.parent, machine.pending]).toEqual([null, 0]);
  expect(errors).not.toHaveBeenCalled();
  errors.mockRestore();
});

test('opened again in the midst of the clash it shows nothing of it', async () => {
  await open(enemies, ArenaType.BOSS);
  // 160 ms before the fight, so the sign may be split and the halves moved. Everything must be
  // back at rest after reopening.
  playFrames(machine, 1340);
  const panel = await open(enemies, ArenaType.BOSS);
  const [left, right, sign] = [panel.get('cmpLeft'), panel.get('cmpRight'), panel.get('cmpCenter')];
  const [one, other] = [sign.get('cmpHalf1'), sign.get('cmpHalf2')];
  expect(panel.get('imgClash').alpha).toBe(0);
  playFrames(machine, 900);
  expect([panel.y, left.x, right.x, sign.alpha]).toEqual([0, 0, 0, 1]);
  // No distance and no rotation between the two halves: the sign is whole again.
  expect([one.x - other.x, one.y - other.y, one.rotation, other.rotation]).toEqual([0, 0, 0, 0]);
});

test('opened again while the former showing still goes, it shows whole and takes taps', async () => {
  await open(enemies, ArenaType.BOSS);
  // 100 ms into the parting, which ends by putting the figures away. Opening anew has to stop it,
  // or it would carry off the new showing.
  playFrames(machine, 1600);
  expect(sent).toHaveBeenCalledOnce();
  const panel = await open(enemies, ArenaType.BOSS);
  playFrames(machine, 900);
  const parts = [panel.get('cmpTeal'), panel.get('cmpLeft'), panel.get('cmpRed'), panel.get('cmpRight')];
  expect(parts.flatMap(({ x, y }) => [x, y])).toEqual([0, 0, 0, 0, 0, 0, 0, 0]);
  expect([panel.parent, panel.touchable]).toEqual([stage, true]);
});

test.each([
  [[], ''],
  [undefined, ''],
  [[{ itemId: '100002' }, { itemId: '100001' }], '幽灯客'],
])('of enemies without a leader the first one leads: %j', async (wave, name) => {
  // Opened with a named boss first, so a name left over from him would be noticed when the second
  // wave has none.
  openNow(enemies, ArenaType.BOSS);
  const panel = await open(wave, ArenaType.BOSS);
  expect(panel.get('cmpRight').get('txtBoss').text).toBe(name);
  // Even without enemies the fight is handed on after 1500 ms.
  playFrames(machine, 1600);
  expect(sent).toHaveBeenCalledOnce();
});

test('late figures keep no side away; when they take too long, the fight begins without them', async () => {
  const loading = vi.spyOn(SpineSprite.prototype, 'createSpine').mockReturnValue(new Promise(() => {}));
  const panel = openNow(enemies, ArenaType.BOSS);
  const sides = [panel.get('cmpLeft'), panel.get('cmpRight')];
  // This player has no leader, so the boss is the one figure and `seen` gives three values.
  const figures = sides.flatMap(({ children }) => children.filter((child) => child instanceof SpineSprite));
  const seen = () => [...sides, ...figures].map(({ visible }) => visible);
  // A real timeout lets settled promises run while the engine's clock stands still.
  await new Promise((resolve) => setTimeout(resolve));
  playFrames(machine, 200);
  expect(seen()).toEqual([false, false, false]);
  // 260 ms pass the 250 after which sides show without their figures. They show in a promise's
  // callback, hence the wait.
  playFrames(machine, 60);
  await vi.waitFor(() => expect(seen()).toEqual([true, true, false]));
  // 200 + 60 + 2720 = 2980 ms, just short of the 3000 after which the fight begins anyway.
  playFrames(machine, 2720);
  expect(sent).not.toHaveBeenCalled();
  playFrames(machine, 40);
  expect(sent).toHaveBeenCalledOnce();
  loading.mockRestore();
});

test('without its panels nothing of a side shows, and the fight begins all the same', async () => {
  // Pictures that never arrive hold back `showSides` and `begin` alike, so the timer of 3000 ms
  // alone leads to the fight.
  const loading = vi.spyOn(pictures, 'loadPicture').mockReturnValue(new Promise(() => {}));
  const panel = openNow(enemies, ArenaType.BOSS);
  await new Promise((resolve) => setTimeout(resolve));
  playFrames(machine, 2980);
  expect(sent).not.toHaveBeenCalled();
  playFrames(machine, 40);
  expect([panel.get('cmpLeft').visible, panel.get('cmpRight').visible]).toEqual([false, false]);
  expect(sent).toHaveBeenCalledOnce();
  loading.mockRestore();
});
