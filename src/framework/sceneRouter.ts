/*
 * Passes messages to the controller of the running scene, and asks the hub, the controller under
 * Dispatch, to change scenes. Whether the running scene gets a message depends on its traits and
 * on a name that its scene and its controller share. Changes of scene come from the bottom menu or
 * from the scene number kept in storage, which reconnect and sign-in turn into routes of their
 * own. Working out a route can use up the stored boss hint, so it should happen once per return.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { platform } from '#engine/platform';
import type { BaseController } from '#framework/BaseController';
import { ControllerManager } from '#framework/ControllerManager';
import { Log } from '#framework/Log';
import type { Handler } from '#framework/Messages';
import { parseRecord } from '#framework/parseRecord';
import { SceneManager } from '#framework/SceneManager';
import type { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';

type Sender = Pick<BaseController, 'applyControllerFunc'>;
/** A message to the hub, with its arguments. */
type Route = [message: number, ...args: unknown[]];

/** The bottom menu's buttons. */
const ENTRIES: [button: string, scene: number, message: number][] = [
  ['btnExplore', SceneConsts.Explore, GameConst.DISPATCH_TO_EXPLORE],
  ['btnPartner', SceneConsts.Partner, GameConst.DISPATCH_TO_PARTNER],
  ['btnClan', SceneConsts.Clan, GameConst.DISPATCH_TO_CLAN],
  ['btnHome', SceneConsts.Home, GameConst.DISPATCH_TO_HOME],
  ['btnShop', SceneConsts.Shop, GameConst.DISPATCH_TO_SHOP],
];

// ---- Messages to the running scene

/** Gives a message to the controller of the running scene, whichever main screen that is. */
export function sendApplyFunc<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
  // Any truthy `hears` will do, so a battle gets these messages too.
  send(!!currentTraits().hears, message, args);
}

/** As `sendApplyFunc`, but only battles hear it. */
export function sendBattleApplyFunc<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
  send(currentTraits().hears === 'battle', message, args);
}

/** Lets every screen with gold and diamonds on it show the profile's. */
export function refreshCurrency(): void {
  // Doesn't ask for `hears`: showing money is enough, and a scene without it is passed over with
  // no warning.
  if (currentTraits().showsMoney) send(true, GameConst.COMMON_REFRESH_CURRENCY, []);
}

function currentTraits() {
  return SceneManager.getSingtonInstance().traits;
}

/**
 * Goes from scene number to name to controller key: for scene 17 the name is Boss, and
 * ControllerConst.Boss finds the controller. If the scene doesn't hear the message, shares no name
 * with a controller or its controller isn't registered, the message is dropped with a warning.
 */
function send(isHeard: boolean, message: number, args: unknown[]): void {
  const current = SceneManager.getSingtonInstance().getCurrScene();
  const name = Object.keys(ControllerConst).find((key) => Reflect.get(SceneConsts, key) === current);
  const key = ControllerConst[name as keyof typeof ControllerConst];
  const controller = isHeard && name && ControllerManager.getSingtonInstance().getController(key);
  if (controller) controller.applyFunc(message, ...args);
  else Log.w4Str('ctrl:%d not registe');
}

// ---- Bottom menu

export function setBottomEntry(menu: UIComponent): void {
  for (const [name, , message] of ENTRIES) {
    const button = menu.find(name);
    // Assigned rather than added, so a menu can be wired again without a tap sending twice.
    if (button) button.onTap = () => dispatch(message);
  }
}

/**
 * Leaves the other buttons as they are. A scene without an entry selects none.
 */
export function setBottomEntryStatusByScene(menu: UIComponent, scene: number): void {
  const entry = ENTRIES.find(([, target]) => target === scene);
  const button = entry && menu.find<UIButton>(entry[0]);
  if (button) button.selected = true;
}

// ---- Return to the scene that ran last

export function toCurrentScene(): void {
  const messages: Record<number, number> = {
    [SceneConsts.Explore]: GameConst.DISPATCH_TO_EXPLORE,
    [SceneConsts.Partner]: GameConst.DISPATCH_TO_PARTNER,
    [SceneConsts.Homeland]: GameConst.DISPATCH_TO_HOMELAND,
    [SceneConsts.Home]: GameConst.DISPATCH_TO_HOME,
    [SceneConsts.Shop]: GameConst.DISPATCH_TO_SHOP,
  };
  // With nothing stored the number is 0 and Home takes its place. A scene outside the table, such
  // as 29, sends nothing.
  const message = messages[lastScene() || SceneConsts.Home];
  if (message) dispatch(message);
}

/** After a reconnect. From a scene that can't be restored the player comes to the home map. */
export function resumeScene(controller: Sender): void {
  resetRealmBreakAfterReconnect();
  controller.applyControllerFunc(ControllerConst.Dispatch, ...routeAfterReconnect());
}

function routeAfterReconnect(): Route {
  switch (lastScene()) {
    case SceneConsts.Shop:
      return [GameConst.DISPATCH_TO_SHOP];
    case SceneConsts.Partner:
      return [GameConst.DISPATCH_TO_PARTNER];
    case SceneConsts.Explore:
    case SceneConsts.Assault:
    case SceneConsts.BossInit:
      return [GameConst.DISPATCH_TO_EXPLORE, undefined, true];
    case SceneConsts.Boss:
      // Takes the hint out of storage; the other cases leave it there.
      return [GameConst.DISPATCH_TO_EXPLORE, popBossResumeCity(), true];
    case SceneConsts.Homeland:
    case SceneConsts.Arean:
      return [GameConst.DISPATCH_TO_HOMELAND, true];
    case SceneConsts.Leader:
    case SceneConsts.Alchemy:
    case SceneConsts.Realm:
      return [GameConst.DISPATCH_TO_LEADER];
    case SceneConsts.Clan:
    case SceneConsts.ClanBeast:
      return [GameConst.DISPATCH_TO_CLAN];
    default:
      return [GameConst.DISPATCH_TO_HOME];
  }
}

/** After sign-in. The target scene shows the rewards. */
export function resumeOfflineScene(controller: Sender, offlineBonus?: unknown): void {
  // The bonus goes last, so its position depends on the route: second for Home, but fourth for
  // Explore, after the city and the flag.
  controller.applyControllerFunc(ControllerConst.Dispatch, ...routeAfterSignIn(), offlineBonus);
}

/**
 * Restores fewer scenes than a reconnect does: Leader and Clan, for example, end at home here.
 */
function routeAfterSignIn(): Route {
  switch (lastScene()) {
    case SceneConsts.Shop:
      return [GameConst.DISPATCH_TO_SHOP, EntityType.UNSEAL];
    case SceneConsts.Explore:
      return [GameConst.DISPATCH_TO_EXPLORE, undefined, true];
    case SceneConsts.Boss:
      return [GameConst.DISPATCH_TO_EXPLORE, popBossResumeCity(), true];
    case SceneConsts.Partner:
      return [GameConst.DISPATCH_TO_PARTNER, false];
    case SceneConsts.Homeland:
      return [GameConst.DISPATCH_TO_HOMELAND, false];
    default:
      return [GameConst.DISPATCH_TO_HOME];
  }
}

/** The city of the boss fight that was cut off. It is told only once. */
export function popBossResumeCity(): string | undefined {
  const { city } = parseRecord(platform.storage.getItem('bossResume') ?? '');
  platform.storage.removeItem('bossResume');
  // A number becomes text, 7 giving '7'. A missing or damaged hint has no city, and an empty text
  // counts as none.
  return city === undefined || city === null || city === '' ? undefined : String(city);
}

export function resetRealmBreakAfterReconnect(): void {
  const realm = ControllerManager.getSingtonInstance().getController<BaseController & { resetAfterReconnect?(): void }>(
    ControllerConst.Realm,
  );
  // Does nothing when no Realm controller is registered or when it lacks the method.
  realm?.resetAfterReconnect?.();
}

function lastScene(): number {
  // A missing entry gives 0. Text that is no number gives NaN, which matches no case of a switch
  // and so ends in the default.
  return Number(platform.storage.getItem('currScene'));
}

function dispatch(message: number): void {
  ControllerManager.getSingtonInstance().applyFunc(ControllerConst.Dispatch, message);
}
