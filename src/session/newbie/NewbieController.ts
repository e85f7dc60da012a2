import { ControllerConst } from '#consts/ControllerConst';
import { DramaType } from '#consts/DramaType';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { NewbieStepType } from '#consts/NewbieStepType';
import { ViewConst } from '#consts/ViewConst';
import { platform } from '#engine/platform';
import { ticker } from '#engine/Ticker';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LangResService } from '#framework/LangResService';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { sendApplyFunc } from '#rules/sceneRouter';
import { toNumber } from '#rules/toNumber';
import { GuideOverlay } from '#session/newbie/GuideOverlay';
import {
  type GuideAction,
  type GuideEvent,
  type GuideStep,
  isCalledBy,
  nextStepOf,
  preparationsOf,
  stepOf,
} from '#session/newbie/guideSteps';
import { NewbieView } from '#session/newbie/NewbieView';

/** The server grants a draw before they begin. */
const lotterySteps = ['step2', 'step4', 'step6', 'step8'];
const coveringWindows = [ViewConst.ChatFriendActWin, ViewConst.ChatBlackActWin, ViewConst.Chat];

/**
 * Leads a new player through the first steps. Screens report what happens; an event that the current step waits for
 * begins it. The profile holds the step's key, the server confirms each step that has ended.
 */
export class NewbieController extends BaseController {
  private readonly overlay = new GuideOverlay(() => this.endStep());
  private userInfo: UserInfo | null = null;
  /** The step that has begun and not ended. */
  private runningStep = '';
  /** The story that is being told. */
  private story = '';
  private lastEvent: GuideEvent | null = null;
  /** Steps that have ended here, but not yet for the server: it is being asked about the first. A reset makes a new list. */
  private endedSteps: string[] = [];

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
    App.ViewManager.open(ViewConst.Newbie, userInfo);
  }

  private resetRuntimeState(): void {
    this.overlay.reset();
    Object.assign(this, { runningStep: '', story: '', lastEvent: null, endedSteps: [] });
  }

  // ---- The beginning of a step

  private tutorial(type: string, key: string, value?: unknown): void {
    if (this.userInfo?.tutorial !== JobStatus.INIT) return;
    const event = { type, key, value };
    this.lastEvent = event;
    const current = this.userInfo.newbie;
    const step = stepOf(current);
    // Nothing may come to lie above a story.
    if (!step || this.story) return;
    for (const part of preparationsOf(step)) {
      if (!isCalledBy(part, event)) continue;
      this.overlay.prepare(current, { root: step.root, ...part });
      this.overlay.visibleUI({ root: step.root, ...part }, false);
    }
    if (!isCalledBy(step, event) || !isOnScreen(step)) return;
    for (const window of coveringWindows) App.ViewManager.close(window);
    if (this.runningStep === current) {
      if (!this.overlay.isLost) return;
      this.clearStep(current);
    }
    if (step.flash && !this.overlay.canFlash(step)) return;
    this.runningStep = current;
    this.triggerStep(current, step);
  }

  private triggerStep(key: string, step: GuideStep): void {
    if (!lotterySteps.includes(key)) {
      this.applyStep(key, step);
      return;
    }
    const begin = this.whileCurrent(key, ({ error, lottery }: Answer) => {
      if (error === false && lottery !== undefined) {
        this.userInfo!.lottery = toNumber(lottery);
        sendApplyFunc(GameConst.SLOT_SET_VAL, this.userInfo!.lottery);
      }
      this.applyStep(key, step);
    });
    App.pomelo!.request('player.playerHandler.triggerNewbie', { step: key }, begin);
  }

  private applyStep(key: string, step: GuideStep): void {
    this.applyAction(step.startAction);
    this.overlay.prepare(key, step);
    this.playDrama(key, step.startDrama, () => this.onDramaComplete(key, step));
  }

  private onDramaComplete(key: string, step: GuideStep): void {
    this.overlay.visibleUI(step);
    if (!step.flash) {
      if (step.forceEnd) this.completeStep(key, step);
    } else if (!this.overlay.flashUI(step)) {
      // What it was to point at has gone meanwhile: the next event that fits begins it again.
      this.runningStep = '';
      this.overlay.reset();
    }
  }

  // ---- Its end

  private endStep(): void {
    const key = this.userInfo?.newbie;
    const step = stepOf(key ?? '');
    if (!key || !step || key !== this.runningStep || this.story) return;
    this.clearStep(key);
    this.completeStep(key, step);
  }

  private completeStep(key: string, step: GuideStep): void {
    this.playDrama(key, step.endDrama, () => {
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
    App.pomelo!.request('player.playerHandler.completeNewbie', { step: key }, (answer) => {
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
    } else if (step && !this.endedSteps.includes(step)) {
      this.endedSteps.length = 0;
      userInfo.newbie = step;
      if (this.runningStep === step) return;
      this.clearStep(this.runningStep);
      this.runningStep = '';
      this.replay();
    }
  }

  /** The player does the step again, unless another one has passed meanwhile. Until then he is free to go anywhere. */
  private takeBack(key: string): void {
    this.endedSteps.length = 0;
    if (this.userInfo!.newbie !== nextStepOf(key)) return;
    this.userInfo!.newbie = key;
    this.runningStep = '';
    this.overlay.reset();
  }

  private clearStep(key: string): void {
    this.overlay.clearStepUIState(key, stepOf(key)?.clearDisable === false);
  }

  /** What the current step waits for may have happened already: by default the last event counts again. */
  private replay(event: GuideEvent | null = null): void {
    const repeat = () => {
      const { type, key, value } = (event ?? this.lastEvent)!;
      this.tutorial(type, key, value);
    };
    ticker.callLater(this.whileCurrent(this.userInfo!.newbie, repeat));
  }

  // ---- What steps use

  private applyAction(action: GuideAction | undefined): void {
    if (!action?.ctrl) return;
    const { ctrl, key, param = [] } = action;
    this.applyControllerFunc(ctrl, key, ...[param].flat());
  }

  /** Tells a story that the player doesn't know yet, if there is anybody to tell it, and goes on. */
  private playDrama(key: string, story: string | undefined, goOn: () => void): void {
    if (!story || !shouldPlayDrama(story)) {
      goOn();
      return;
    }
    this.story = story;
    const next = this.whileCurrent(key, goOn);
    const onEnd = () => {
      if (this.story === story) this.story = '';
      next();
    };
    this.applyControllerFunc(ControllerConst.Drama, GameConst.DRAMA_SHOW, DramaType.NORMAL, story, '', onEnd);
    App.pomelo!.notify('player.playerHandler.showDrama', { key: story });
  }

  /** For what comes later: it counts only while the step is still the current one. */
  private whileCurrent<Args extends unknown[]>(key: string, run: (...args: Args) => void): (...args: Args) => void {
    const { endedSteps } = this;
    return (...args) => {
      if (endedSteps === this.endedSteps && this.userInfo!.newbie === key) run(...args);
    };
  }
}

/** A window that has just closed isn't there any more. */
function isOnScreen({ type, root = 0 }: GuideStep): boolean {
  return type === NewbieStepType.WINDOWCLOSE || App.ViewManager.isShow(root);
}

/** The event that a step waits for. */
function eventOf(key: string): GuideEvent | null {
  const { type, condition } = stepOf(key)!;
  return type && condition?.key ? { type, key: condition.key, value: condition.value } : null;
}

function shouldPlayDrama(story: string): boolean {
  const seen = platform.storage.getItem('drama')?.split(',') ?? [];
  return (
    App.ControllerManager.isExists(ControllerConst.Drama) &&
    !!LangResService.getGameDrama(story) &&
    !seen.includes(story)
  );
}
