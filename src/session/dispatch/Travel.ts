import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { SceneConsts } from '#consts/SceneConsts';
import { pictureMemory } from '#engine/pictureMemory';
import { after } from '#engine/timers';
import { App } from '#framework/App';
import { sendApplyFunc } from '#framework/sceneRouter';
import type { OfflineBonus } from '#model/OfflineBonus';
import { type Answer, type AnswerCallback, isLost } from '#net/Answer';
import type { DispatchController } from '#session/dispatch/DispatchController';
import { leaveMap } from '#session/dispatch/leaveMap';
import { prepareBoss, prepareExploration } from '#session/dispatch/prepareExploration';
import { prepareScreens } from '#session/dispatch/prepareScreens';
import { listOf, type ServerRequest, sceneRoutes, type Visit } from '#session/dispatch/sceneRoutes';
import {
  areFeaturesComing,
  bringUp,
  controllerOf,
  type FeatureName,
  features,
  isCurrent,
  loadFeatures,
  type SceneName,
} from '#session/features';
import type { LoadingController } from '#session/loading/LoadingController';

export const NOT_OPEN = 702;
const NO_NETWORK = 2020;
const TIMEOUT_MS = 12_000;
/** So long after its first frame a scene stands. */
const IDLE_MS = 1000;

/** What becomes of a trip that fails. */
export interface Trip {
  /** Sets out once more. */
  again(): void;
  /** Goes along wherever the player arrives. */
  bonus?: OfflineBonus;
  leadsHome?: boolean;
}

/** Takes the player from scene to scene. Of several trips only the last one arrives. */
export class Travel {
  private trips = 0;

  constructor(private readonly hub: DispatchController) {}

  go(visit: Visit): void {
    this.withFeature(visit.scene, () => this.goNow(visit));
  }

  /** Goes on at once, or when the script that brings the feature has come. */
  withFeature(name: FeatureName | SceneName, goOn: () => void): void {
    if (features[name] || !areFeaturesComing()) {
      goOn();
      return;
    }
    const use = this.untilAnswer(goOn, { again: () => this.withFeature(name, goOn) });
    loadFeatures().then(
      () => use({}),
      () => use({ error: true, code: NO_NETWORK, connection: true }),
    );
  }

  private goNow(visit: Visit): void {
    const { scene, stays, refusal, request, bonus } = visit;
    const trip = { again: () => this.go(visit), bonus, leadsHome: scene === 'Home' };
    if (stays && isCurrent(scene)) this.stay(bonus);
    else if (!features[scene]) this.turnAway(trip);
    else if (refusal) this.refuse({ code: refusal }, trip);
    else if (request) this.ask(request, (answer) => this.arrive(visit, answer), trip);
    else {
      this.depart();
      this.arrive(visit);
    }
  }

  /** Begins a trip. What it gives tells whether it still counts. */
  depart(): () => boolean {
    const trip = ++this.trips;
    const client = App.pomelo;
    App.EasyLoading.hideLoading();
    return () => trip === this.trips && client === App.pomelo;
  }

  /** Begins a trip with a question. The player can do nothing else meanwhile, so he doesn't wait for ever. */
  ask([route, body]: ServerRequest, goOn: AnswerCallback, trip: Trip): void {
    // The way back after a reconnect leads him on, and nothing may cover the notice until then.
    if (!App.connected) return;
    const use = this.untilAnswer(goOn, trip);
    // Whoever restores a lost connection tells the player of it.
    App.pomelo!.requestBounded(route, body, TIMEOUT_MS, (answer) => answer.connection || use(answer));
  }

  /** Begins a trip that goes on with a good answer. */
  untilAnswer(goOn: AnswerCallback, trip: Trip): AnswerCallback {
    const isLast = this.depart();
    App.EasyLoading.showLoading();
    return (answer) => {
      if (!isLast()) return;
      App.EasyLoading.hideLoading();
      if (answer.error) this.refuse(answer, trip);
      else goOn(answer);
    };
  }

  arrive({ scene, needs, args, music, bonus, showsBonus }: Visit, answer: Answer = {}): void {
    if (needs && !listOf(answer[needs[0]]).length) {
      this.turnBack(needs[1], bonus);
      return;
    }
    bringUp(scene);
    if (scene === 'Explore' && isCurrent('Home')) leaveMap();
    if (music) App.SoundManager.playBg(music);
    App.SceneManager.runScene(SceneConsts[scene], this.hub.userInfo, ...(args?.(answer) ?? []));
    if (!showsBonus) this.hub.showOfflineBonus(bonus);
    if (scene === 'Home') whenIdle(() => this.prepare());
    if (scene === 'Explore') {
      void prepareBoss();
      // The guide leads a new player from there to shop and partners, before he has seen the map.
      if (this.hub.userInfo.tutorial === JobStatus.INIT) this.prepareMenu();
    }
  }

  /** While the player looks at the map, the game gets ready for where he may go next. */
  private async prepare(): Promise<void> {
    await loadFeatures().catch(() => {});
    if (features.Explore) prepareExploration(this.hub.userInfo);
    this.prepareMenu();
  }

  private prepareMenu(): void {
    if (features.Partner) whenIdle(() => prepareScreens(this.hub.userInfo));
  }

  /**
   * Says why the player stays where he is. Behind the loading screen nobody can stay: what the server refuses there it may
   * refuse for ever, so the way leads home. Only what is lost, or the map itself, is worth another try.
   */
  refuse(answer: Answer, trip: Trip): void {
    const text = this.hub.view.getGameMsg(answer.code);
    if (!isCurrent('Loading')) {
      if (!leadsOn(text)) this.hub.view.showTip(text);
      this.restoreMenu();
    } else if (trip.leadsHome || isLost(answer)) {
      App.ControllerManager.getController<LoadingController>(ControllerConst.Loading)!.offerRetry(text, trip.again);
    } else {
      this.hub.view.showTip(text);
      this.goHome(trip.bonus);
    }
  }

  /** For what isn't built. Nobody can stay at the entrance or in a fight: from there the way leads home. */
  turnAway(trip: Trip): void {
    const { isEntrance, fight } = App.SceneManager.traits;
    if ((isEntrance || fight) && features.Home) this.goHome(trip.bonus);
    else this.refuse({ code: NOT_OPEN }, trip);
  }

  private turnBack(message: number, bonus?: OfflineBonus): void {
    this.hub.view.showTipByCode(message);
    if (App.SceneManager.traits.hasHeader) this.stay(bonus);
    else this.goHome(bonus);
  }

  /** The player is where he wants to be. */
  stay(bonus?: OfflineBonus): void {
    this.restoreMenu();
    this.hub.showOfflineBonus(bonus);
  }

  private goHome(bonus?: OfflineBonus): void {
    this.go(sceneRoutes[GameConst.DISPATCH_TO_HOME](bonus));
  }

  /** The bottom menu marks a button as soon as it is tapped. */
  private restoreMenu(): void {
    if (App.SceneManager.traits.hasMenu) sendApplyFunc(GameConst.COMMON_SET_BOTTOM_ENTRY);
  }
}

const whenIdle = (run: () => void) => pictureMemory.whenSeen(() => void after(IDLE_MS, run));

/** Whether the running scene, which has nothing left to offer, tells the player why he is still there. */
function leadsOn(text: string): boolean {
  const names = Object.keys(features) as SceneName[];
  const scene = names.find((name) => isCurrent(name));
  return !!scene && App.ControllerManager.applyFunc(controllerOf(scene), GameConst.COMMON_TRIP_REFUSED, text) === true;
}
