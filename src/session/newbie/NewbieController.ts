import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { NewbieStepType } from '#consts/NewbieStepType';
import { ViewConst } from '#consts/ViewConst';
import { DramaUtils } from '#drama/DramaUtils';
import { ticker } from '#engine/Ticker';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { sendApplyFunc } from '#framework/sceneRouter';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { askPatiently } from '#net/askPatiently';
import { toNumber } from '#rules/toNumber';
import { controlsOf } from '#session/newbie/controls';
import { GuideOverlay } from '#session/newbie/GuideOverlay';
import {
  type GuideAction,
  type GuideEvent,
  type GuideStep,
  isCalledBy,
  nextStepOf,
  preparationsOf,
  shownStepOf,
  stepOf,
  wayTo,
} from '#session/newbie/guideSteps';
import { NewbieView } from '#session/newbie/NewbieView';

/** The server grants a draw before they begin. */
const lotterySteps = ['step2', 'step4', 'step6', 'step8'];
const coveringWindows = [ViewConst.ChatFriendActWin, ViewConst.ChatBlackActWin, ViewConst.Chat];
const GRANT_MS = 5000;
/** How long the player may be kept from what leads on: by a control out of reach, a trip or a draw that comes to nothing. */
const patience = { control: 1500, trip: 1000, draw: 6000 };

/**
 * Leads a new player through the first steps. Screens report what happens; an event that the current step waits for
 * begins it. The profile holds the step's key, the server confirms each step that has ended. Whenever the way on is barred,
 * the player gets back all that the guide has taken.
 */
export class NewbieController extends BaseController {
  private readonly overlay = new GuideOverlay(() => this.endStep());
  private readonly watch = (now: number) => this.look(now);
  private userInfo: UserInfo | null = null;
  /** The step whose event has come. It begins when nothing stands above its screen. */
  private calledStep = '';
  /** The step that has begun and not ended. */
  private runningStep = '';
  /** Counts what has begun, so that late answers and stories know whether they still matter. */
  private run = 0;
  private isTelling = false;
  private lastEvent: GuideEvent | null = null;
  /** Steps that have ended here, but not yet for the server: it is being asked about the first. A reset makes a new list. */
  private endedSteps: string[] = [];
  /** Steps that aren't begun again before the player enters a scene. */
  private readonly past = new Set<string>();
  private hasPausedBattle = false;
  private stuckSince = 0;

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Newbie, new NewbieView(this, LayerManager.UI_Main));
    this.registerFunc(GameConst.NEWBIE_INIT, this.newbieInit);
    this.registerFunc(GameConst.NEWBIE_RECONNECT, this.newbieInit);
    this.registerFunc(GameConst.NEWBIE_TUTORIAL, this.tutorial);
    this.registerFunc(GameConst.NEWBIE_END_STEP, this.endStep);
  }

  private newbieInit(userInfo: UserInfo): void {
    this.resetRuntimeState();
    this.userInfo = userInfo;
    ticker.add(this.watch);
    App.ViewManager.open(ViewConst.Newbie, userInfo);
  }

  private resetRuntimeState(): void {
    this.giveBack();
    this.past.clear();
    Object.assign(this, { lastEvent: null, endedSteps: [] });
    ticker.remove(this.watch);
  }

  /** Ends whatever runs. The player has all controls again, and his battle goes on. */
  private giveBack(): void {
    this.run++;
    Object.assign(this, { calledStep: '', runningStep: '', isTelling: false });
    this.overlay.reset();
    if (this.hasPausedBattle && App.ViewManager.isShow(ViewConst.Explore)) {
      this.applyControllerFunc(ControllerConst.Explore, GameConst.EXPLORE_RESUME);
    }
    this.hasPausedBattle = false;
  }

  // ---- What happens on the screens

  private tutorial(type: string, key: string, value?: unknown): void {
    if (type === NewbieStepType.SCENE) {
      // What belonged to the former scene has gone with it.
      this.hasPausedBattle = false;
      this.giveBack();
      this.past.clear();
    }
    const event = { type, key, value };
    this.skipWay(event);
    this.hear(event);
  }

  /** For a player who has found by himself what the current step leads to. */
  private skipWay(event: GuideEvent): void {
    const { newbie = '', tutorial } = this.userInfo ?? {};
    const step = stepOf(newbie);
    if (tutorial !== JobStatus.INIT || this.isTelling || !step?.leads || doesCall(event, newbie)) return;
    if (doesCall(event, nextStepOf(newbie))) this.endStepOp(newbie, step);
  }

  private hear(event: GuideEvent): void {
    if (this.userInfo?.tutorial !== JobStatus.INIT) return;
    this.lastEvent = event;
    const current = this.userInfo.newbie;
    const step = stepOf(current);
    // After a story the last event counts again.
    if (!step || this.isTelling) return;
    // Nothing is kept from the player while there is nothing to lead him to: it may have been used already.
    const isIdle = !!step.flash && doesCall(event, current) && !this.overlay.canFlash(step);
    for (const part of preparationsOf(step)) {
      if (isIdle || !isCalledBy(part, event)) continue;
      this.overlay.prepare(current, { root: step.root, ...part });
      this.overlay.visibleUI({ root: step.root, ...part }, false);
    }
    const called = [current, wayTo(current)].find((key) => !this.past.has(key) && doesCall(event, key));
    if (!called) return;
    for (const window of coveringWindows) App.ViewManager.close(window);
    if (called !== this.runningStep) this.calledStep = called;
  }

  private look(now: number): void {
    if (this.calledStep) this.tryToBegin();
    if (!this.isStuck()) this.stuckSince = now;
    else if (now - this.stuckSince > this.patience()) {
      const step = shownStepOf(this.runningStep);
      if (step && isOnScreen(step)) this.past.add(this.runningStep);
      this.giveBack();
    }
  }

  private isStuck(): boolean {
    const { runningStep, overlay } = this;
    if (this.isTelling) return false;
    if (runningStep) return overlay.isLost;
    return this.hasPausedBattle && !overlay.isCovered(App.ViewManager.getView(ViewConst.Explore)!);
  }

  private patience(): number {
    if (this.runningStep) return patience.control;
    return stepOf(this.userInfo!.newbie)?.type === NewbieStepType.SCENE ? patience.trip : patience.draw;
  }

  // ---- The beginning of a step

  private tryToBegin(): void {
    const key = this.calledStep;
    const step = shownStepOf(key);
    if (!step || !isOnScreen(step)) {
      this.calledStep = '';
      return;
    }
    if (this.isTelling || this.overlay.isCovered(screenOf(step)) || (step.flash && !this.overlay.canFlash(step)))
      return;
    this.clearStep(this.runningStep);
    this.run++;
    Object.assign(this, { calledStep: '', runningStep: key });
    this.triggerStep(key, step);
  }

  private triggerStep(key: string, step: GuideStep): void {
    // Who is shown the way once more may still have the draw that he got the first time.
    if (!lotterySteps.includes(key) || (key !== this.userInfo!.newbie && this.userInfo!.lottery > 0)) {
      this.applyStep(key, step);
      return;
    }
    const begin = this.whileRunning(({ error, lottery }: Answer) => {
      if (error === false && lottery !== undefined) {
        this.userInfo!.lottery = toNumber(lottery);
        sendApplyFunc(GameConst.SLOT_SET_VAL, this.userInfo!.lottery);
      }
      this.applyStep(key, step);
    });
    App.pomelo!.requestBounded('player.playerHandler.triggerNewbie', { step: key }, GRANT_MS, begin);
  }

  private applyStep(key: string, step: GuideStep): void {
    this.applyAction(step.startAction);
    this.overlay.prepare(key, step);
    this.playDrama(step, step.startDrama, () => this.onDramaComplete(key, step));
  }

  private onDramaComplete(key: string, step: GuideStep): void {
    this.overlay.visibleUI(step);
    if (!step.flash) {
      if (step.forceEnd) this.completeStep(key, step);
      // What it was to point at may have gone meanwhile: the next event that fits begins it again.
    } else if (!this.overlay.flashUI(step)) this.giveBack();
  }

  // ---- Its end

  private endStep(): void {
    const key = this.runningStep;
    const step = shownStepOf(key);
    if (!step || this.isTelling) return;
    this.past.add(key);
    this.clearStep(key);
    if (key === this.userInfo!.newbie) this.completeStep(key, step);
    else this.runningStep = '';
  }

  private completeStep(key: string, step: GuideStep): void {
    this.playDrama(step, step.endDrama, () => {
      this.applyAction(step.endAction);
      this.endStepOp(key, step);
    });
  }

  private endStepOp(key: string, step: GuideStep): void {
    this.clearStep(key);
    const next = nextStepOf(key);
    if (next) {
      this.runningStep = '';
      this.userInfo!.newbie = next;
      this.replay(step.forward ? eventOf(next) : null);
    }
    if (this.endedSteps.includes(key)) return;
    this.endedSteps.push(key);
    if (this.endedSteps.length === 1) this.reportEnd();
  }

  /** Tells the server of the first ended step. */
  private reportEnd(): void {
    const { endedSteps } = this;
    const [key] = endedSteps;
    askPatiently('player.playerHandler.completeNewbie', { step: key }, (answer) => {
      if (endedSteps !== this.endedSteps) return;
      endedSteps.shift();
      if (answer.error === false) this.takeProgress(answer);
      else this.takeBack(key);
      if (this.runningStep === key) this.runningStep = '';
      if (endedSteps.length && endedSteps === this.endedSteps) this.reportEnd();
    });
  }

  /** The server may know better which step comes next. */
  private takeProgress({ tutorial, step }: Answer): void {
    const userInfo = this.userInfo!;
    userInfo.tutorial = toNumber(tutorial, userInfo.tutorial) as JobStatus;
    if (userInfo.tutorial === JobStatus.FINISH) {
      userInfo.newbie = '';
      this.resetRuntimeState();
    } else if (step && step !== userInfo.newbie && !this.endedSteps.includes(step)) {
      this.endedSteps.length = 0;
      this.goTo(step);
      this.replay();
    }
  }

  /** The player does the step again, unless another one has passed meanwhile. Until then he is free to go anywhere. */
  private takeBack(key: string): void {
    this.endedSteps.length = 0;
    if (this.userInfo!.newbie === nextStepOf(key)) this.goTo(key);
  }

  private goTo(key: string): void {
    // A story that is being told ends by itself.
    const { isTelling } = this;
    this.giveBack();
    this.isTelling = isTelling;
    this.past.delete(key);
    this.userInfo!.newbie = key;
  }

  private clearStep(key: string): void {
    this.overlay.clearStepUIState(key, stepOf(key)?.clearDisable === false);
  }

  /** What the current step waits for may have happened already: by default the last event counts again. */
  private replay(event: GuideEvent | null = null): void {
    const { endedSteps } = this;
    const { newbie } = this.userInfo!;
    ticker.callLater(() => {
      const heard = event ?? this.lastEvent;
      if (heard && endedSteps === this.endedSteps && newbie === this.userInfo!.newbie) this.hear(heard);
    });
  }

  // ---- What steps use

  private applyAction(action: GuideAction | undefined): void {
    if (!action?.ctrl) return;
    const { ctrl, key, param = [] } = action;
    if (key === GameConst.EXPLORE_PAUSE) this.hasPausedBattle = true;
    if (key === GameConst.EXPLORE_RESUME) this.hasPausedBattle = false;
    this.applyControllerFunc(ctrl, key, ...[param].flat());
  }

  /** Tells a story that the player doesn't know yet, if there is such a one, and goes on. */
  private playDrama(step: GuideStep, story: string | undefined, goOn: () => void): void {
    if (!story) {
      goOn();
      return;
    }
    this.isTelling = true;
    const [next, leave] = [this.whileRunning(goOn), this.whileRunning(() => this.giveBack())];
    const scene = LayerManager.UI_Main;
    // The story ends with the scene.
    const onLeave = () => {
      this.isTelling = false;
      leave();
    };
    scene.once('removed', onLeave);
    const onEnd = () => {
      scene.off('removed', onLeave);
      this.isTelling = false;
      next();
      this.replay();
    };
    DramaUtils.tellOnce(scene, story, this.userInfo!, onEnd, controlsOf(step.root, step.flash));
  }

  /** For what comes later: it counts only while nothing else has begun. */
  private whileRunning<Args extends unknown[]>(go: (...args: Args) => void): (...args: Args) => void {
    const { run } = this;
    return (...args) => {
      if (run === this.run) go(...args);
    };
  }
}

const screenOf = ({ root }: GuideStep) => {
  const view = App.ViewManager.getView(root!)!;
  return view.getRootUI() ?? view;
};

/** A window that has just closed isn't there any more. */
function isOnScreen({ type, root = 0 }: GuideStep): boolean {
  return type === NewbieStepType.WINDOWCLOSE ? !!App.ViewManager.getView(root) : App.ViewManager.isShow(root);
}

/** Whether the step waits for the event, and its screen is there. */
function doesCall(event: GuideEvent, key: string): boolean {
  const step = shownStepOf(key);
  return !!step && isCalledBy(step, event) && isOnScreen(step);
}

/** The event that a step waits for. */
function eventOf(key: string): GuideEvent | null {
  const { type, condition } = stepOf(key)!;
  return type && condition?.key ? { type, key: condition.key, value: condition.value } : null;
}
