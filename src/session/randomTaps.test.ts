/*
 * Plays the game from sign-in with random taps against a server in the same process, while faults
 * are set on the line between them. After each tap `spoil` may add a fault, `pass` moves the
 * clock, and `comeBack` signs in again if the game is back at the entrance. After every 50 taps
 * the faults are removed, the player is sent home, and the client's profile must match one built
 * from the server's records.
 */
import { readFileSync } from 'node:fs';
import { setImmediate } from 'node:timers/promises';
import { type Container, EventBoundary } from 'pixi.js';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { isWithin } from '#engine/isWithin';
import { ManualPlatform } from '#engine/ManualPlatform';
import { platform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { UserInfo } from '#model/UserInfo';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import type { Hub } from '#session/connection/Hub';
import { loadFeatures } from '#session/features';
import { LoginController } from '#session/login/LoginController';
import { LoginScene } from '#session/login/LoginScene';
import { loadGame } from '#session/login/loadGame';
import { type Player, readyPlayers } from '#standin/server/Player';
import { useSeed } from '#test/battles';
import { openDirectLine } from '#test/directLine';
import { placeAll, playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { tapAt } from '#test/tap';
import { UINode } from '#ui/UINode';
import { UITextInput } from '#ui/UITextInput';

// Another player taps with SEED=2, a longer time with TAPS=3000.
const { SEED = 1, TAPS = 300 } = process.env;
/**
 * The checks run only after full rounds: 300 taps make six of them, while TAPS=120 would leave the
 * last 20 taps unchecked.
 */
const TAPS_A_ROUND = 50;
const { account } = readyPlayers.veteran;
/** Nobody waits for what a kill brings: its answers are only lost with the whole line. */
const NEVER_LOST = ['city.cityHandler.rightBonus', 'char.charHandler.addLeaderExp'];

test('whoever taps at random over a bad line always has a way on, and is told what the server keeps', async () => {
  const [machine, restore] = ManualPlatform.install();
  onTestFinished(() => {
    vi.restoreAllMocks();
    restore();
  });
  useSeed(Number(SEED));
  const { random } = platform;
  // An empty list gives undefined, which `spoil` allows for while no request has been recorded.
  const pick = <Item>(list: Item[]): Item => list[Math.floor(random() * list.length)];
  vi.spyOn(Math, 'random').mockImplementation(random);
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'info').mockReturnValue();
  const errors = vi.spyOn(console, 'error').mockReturnValue();
  // There is no page to type in.
  vi.spyOn(UITextInput.prototype, 'focus').mockImplementation(function (this: UITextInput) {
    this.text = pick(['', '云海', '5', '[b]{x}']);
  });
  const pass = async (ms: number) => {
    // Time goes in slices of 100 ms, with turns of the event loop after each, so that answers
    // arriving through promises are handled between frames. A remainder counts as a full slice:
    // 250 ms would take three.
    for (let left = ms; left > 0; left -= 100) {
      playFrames(machine, 100);
      for (let turn = 0; turn < 3; turn++) await setImmediate();
    }
  };

  await Promise.all([loadGame().then(loadFeatures), useGameScreens()]);
  useGameTables();
  App.GlobalData = JSON.parse(readFileSync('resource/config/global.json', 'utf8'));
  const server = await openDirectLine();
  const player = server.players.get(account)!;
  player.offlineBonus = undefined;
  const asked: string[] = [];
  // `asked` keeps repeats, so a route asked often among the last 30 is likelier to be hit by a
  // fault.
  for (const [route, serve] of Object.entries(server.routes)) {
    server.routes[route] = (...request) => {
      if (!NEVER_LOST.includes(route)) asked.push(route);
      return serve(...request);
    };
  }
  App.SceneManager.register(SceneConsts.Login, new LoginScene());
  App.ControllerManager.register(ControllerConst.Login, new LoginController());
  const { faults } = server;
  const mendLine = () => Object.assign(faults, { lost: [], answers: {}, twice: false });
  const signIn = async () => {
    mendLine();
    server.tokens.set('token', account);
    for (const [key, value] of Object.entries({ account, platToken: 'token', channel: '1' })) {
      machine.stored.set(key, value);
    }
    App.SceneManager.runScene(SceneConsts.Login);
    await pass(3000);
  };
  const comeBack = async () => {
    if (App.SceneManager.traits.isEntrance) await signIn();
  };
  const spoil = () => {
    const route = pick(asked.slice(-30));
    const misfortunes = [
      () => faults.lost.push(route),
      () => Object.assign(faults.answers, { [route]: { error: true, code: 500 } }),
      () => Object.assign(faults, { twice: !faults.twice }),
      () => server.dropLinks(),
    ];
    // Some 8 taps in 100 bring a misfortune, so about 24 in a run of 300, with each of the four
    // equally likely. `twice` is a switch: a second hit turns it off again.
    if (route && random() < 0.08) pick(misfortunes)();
  };

  await signIn();
  const tapped: string[] = [];
  for (let tap = 1; tap <= Number(TAPS); tap++) {
    // The point beside everything keeps the list from being empty, so `pick` has something to
    // return even when no control can be tapped.
    const [x, y, name] = pick([...tappable(), [320, 4, 'beside'] as const]);
    tapped.push(name);
    tapAt(x, y);
    spoil();
    await pass(pick([100, 300, 600, 1200]));
    await comeBack();
    if (tap % TAPS_A_ROUND) continue;

    // The order matters: the line is mended first so that pending requests can still succeed in
    // the 16 s that follow, and only then are windows closed and the player sent home.
    mendLine();
    await pass(16_000);
    await comeBack();
    App.ViewManager.closeAll();
    App.ControllerManager.applyFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME, undefined, true);
    await pass(10_000);
    const { userInfo } = App.ControllerManager.getController<Hub>(ControllerConst.Dispatch)!;
    // `splice(0)` also empties the list, so a failure names the taps of its own round only.
    const way = tapped.splice(0).join(', ');
    const thrown = errors.mock.calls.flat().filter((one) => one instanceof Error);
    const scene = App.SceneManager.getCurrScene();
    expect([scene, tappable().length > 0, thrown], way).toEqual([SceneConsts.Home, true, []]);
    expect(sumOf(userInfo), way).toEqual(sumOf(profileOf(player)));
  }
  App.ControllerManager.getController<Hub>(ControllerConst.Dispatch)!.signOut.endSession();
  App.ViewManager.closeAll();
}, 600_000);

/** What a finger would hit, with its middle. */
function tappable(): (readonly [x: number, y: number, name: string])[] {
  placeAll();
  const boundary = new EventBoundary(stage);
  const below = (one: Container): Container[] => (one.visible ? [one, ...one.children.flatMap(below)] : []);
  return below(stage)
    .filter((one): one is UINode => one instanceof UINode && !!one.onTap)
    .flatMap((one) => {
      const { x, y, width, height } = one.stageBox();
      const middle = [x + width / 2, y + height / 2] as const;
      // The hit test at the middle drops a control that something else covers there, such as a
      // button behind a window. A control at x 100 that is 60 wide is probed at x 130.
      return isWithin(boundary.hitTest(...middle), one) ? [[...middle, one.label] as const] : [];
    });
}

/** The profile that a new sign-in would make. */
function profileOf({ player, resources, formation, building }: Player): UserInfo {
  const userInfo = Object.assign(new UserInfo(), { gold: player.gold, diamond: player.diamond });
  // The clone keeps the refresh from changing the server's own records through shared objects.
  UserinfoUtils.refreshUserData(userInfo, structuredClone({ ...resources, ...formation, building }));
  return userInfo;
}

/**
 * Reduces a profile to what both sides must agree on. Skills are sorted, so their order doesn't
 * count; the team isn't, so its order must match too. Rounding `total` hides small differences in
 * its fraction.
 */
function sumOf({ gold, diamond, food, wood, mithril, crew, lottery, total, leader, team }: UserInfo) {
  const skills = leader!.skills.map(({ id, lv }) => `${id} ${lv}`).sort();
  const members = team.map(({ id, lv }) => `${id} ${lv}`);
  return { gold, diamond, food, wood, mithril, crew, lottery, total: Math.round(total), skills, members };
}
