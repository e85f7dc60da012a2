import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { NewbieStepType } from '#consts/NewbieStepType';
import { ViewConst } from '#consts/ViewConst';
import { DramaUtils } from '#drama/DramaUtils';
import { platform } from '#engine/platform';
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
  type Preparation,
  preparationsOf,
  shownStepOf,
  stepOf,
  untaughtAt,
} from '#session/newbie/guideSteps';
import { NewbieView } from '#session/newbie/NewbieView';
import { wayTo } from '#session/newbie/wayTo';
import type { UINode } from '#ui/UINode';

/** The server grants a draw before they begin. */
const lotterySteps = ['step2', 'step4', 'step6', 'step8'];
const coveringWindows = [ViewConst.ChatFriendActWin, ViewConst.ChatBlackActWin, ViewConst.Chat];
/** What holds longer than the step that has waited for it. */
const lasting: string[] = [NewbieStepType.SCENE, NewbieStepType.EXPLORE];
const GRANT_MS = 5000;
/** So long the player may have nothing to do for the guide; then he gets back what it has taken. */
const PATIENCE_MS = 1000;
/** However long a frame takes, the player has seen only one. */
const LONGEST_FRAME_MS = 50;

/**
 * Leads a new player through the first steps. The profile holds the current one's key, the server confirms each that has
 * ended. What screens report holds until the player enters the next scene: in every frame the guide looks whether it lets
 * the current step begin. Where it can't begin, the finger shows the way there, and all else can be tapped too.
 */
export class NewbieController extends BaseController {
  private readonly overlay = new GuideOverlay(() => this.endStep());
  private readonly watch = (now: number) => this.look(now);
  private userInfo: UserInfo | null = null;
  /** What has been reported in this scene. */
  private known: GuideEvent[] = [];
  private hasLeft = () => true;
  /** Steps that have ended in this scene, whose controls stay disabled. */
  private kept: Preparation[] = [];
  /** Whether the current step has begun. */
  private isRunning = false;
  /** Counts what has begun, so that late answers and stories know whether they still matter. */
  private run = 0;
  /** Steps that have ended here, but not yet for the server: it is being asked about the first. */
  private endedSteps: string[] = [];
  private hasPausedBattle = false;
  private lookedAt = 0;
  private idleMs = 0;

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Newbie, new NewbieView(this, LayerManager.UI_Main));
    this.registerFunc(GameConst.NEWBIE_INIT, this.newbieInit);
    this.registerFunc(GameConst.NEWBIE_RECONNECT, this.reconnect);
    this.registerFunc(GameConst.NEWBIE_TUTORIAL, this.tutorial);
    this.registerFunc(GameConst.NEWBIE_END_STEP, this.endStep);
  }

  /** Of the current step; empty when there is none. */
  private get key(): string {
    const { tutorial, newbie = '' } = this.userInfo ?? {};
    return tutorial === JobStatus.INIT && stepOf(newbie) ? newbie : '';
  }

  private newbieInit(userInfo: UserInfo): void {
    Object.assign(this, { userInfo, endedSteps: [], lookedAt: platform.now() });
    this.giveBack();
    ticker.add(this.watch);
    App.ViewManager.open(ViewConst.Newbie, userInfo);
  }

  /** What holds on a screen that stays still does. The server may have missed the ends of steps. */
  private reconnect(userInfo: UserInfo): void {
    const { known, endedSteps } = this;
    const missed = endedSteps.slice(endedSteps.indexOf(userInfo.newbie));
    const isAhead = missed[0] === userInfo.newbie;
    if (isAhead) userInfo.newbie = nextStepOf(missed.at(-1)!) || userInfo.newbie;
    this.newbieInit(userInfo);
    this.giveBack(known);
    if (!isAhead) return;
    this.endedSteps = missed;
    this.reportEnd();
  }

  // ---- What holds

  private tutorial(type: string, key: string, value?: unknown): void {
    if (this.hasLeft()) this.enterScene();
    const step = stepOf(this.key);
    if (!step) return;
    // Of scenes and rounds only the last one holds.
    const event = { type, key, value };
    this.known = [...this.known.filter((one) => one.type !== type || !lasting.includes(type)), event];
    this.prepare();
    // Its screen was left out, or left too early: what it would have led to comes by itself.
    const isLeftOut = isCalledBy(step, event) && value === step.root && !isOpen(step);
    if (isLeftOut || (!this.isRunning && isDecided(shownStepOf(this.key)!, event))) this.completeStep(step);
  }

  private enterScene(): void {
    this.hasLeft = App.SceneManager.watchVisit();
    // It has gone with its scene.
    this.hasPausedBattle = false;
    this.giveBack();
    if (this.key && this.userInfo!.leader) DramaUtils.prepareGuide(this.userInfo!);
  }

  private holds(part: Preparation): boolean {
    return this.known.some((event) => isCalledBy(part, event));
  }

  /** Whether the screen of the step shows, and what it waits for has come. */
  private canBegin(key: string): boolean {
    const step = shownStepOf(key);
    if (!step) return false;
    return step.type === NewbieStepType.WINDOWCLOSE ? !isOpen(step) : isOpen(step) && this.holds(step);
  }

  private look(now: number): void {
    const passed = Math.min(LONGEST_FRAME_MS, now - this.lookedAt);
    this.lookedAt = now;
    if (this.hasLeft()) this.enterScene();
    const { key } = this;
    if (!key || DramaUtils.isTelling || this.endedSteps.includes(key)) return;
    // He has found by himself what the step leads to.
    if (stepOf(key)?.leads && this.canBegin(nextStepOf(key))) {
      this.endStepOp();
      return;
    }
    if (!this.isRunning && this.canBegin(key)) this.tryToBegin(key, shownStepOf(key)!);
    this.showWay(this.isRunning ? undefined : wayTo(key), passed);
  }

  /** A control that can't be tapped, and one whose tap has led nowhere, keep the player from nothing for long. */
  private showWay(way: UINode | undefined, passed: number): void {
    const { overlay, isRunning } = this;
    if (way && way === overlay.pointedAt) return;
    if (overlay.pointedAt && !isRunning) overlay.clearStepUIState();
    const isIdle = way ? overlay.isReady(way) : overlay.isLost;
    this.idleMs = isIdle ? this.idleMs + passed : 0;
    if (this.idleMs <= PATIENCE_MS) return;
    this.giveBack();
    if (way) overlay.pointAt(way);
  }

  // ---- What the player can see and tap

  private prepare(): void {
    const { key, overlay, isRunning, kept } = this;
    const step = shownStepOf(key);
    // The running step has shown some of it.
    if (!isRunning) overlay.hide(key ? untaughtAt(key) : []);
    const parts = step ? preparationsOf(step).filter((part) => this.holds(part)) : [];
    // Nothing is kept from the player while there is nothing to lead him to: it may have been used already.
    const isIdle = step?.flash && this.canBegin(key) && !overlay.canFlash(step);
    const called = parts.map((part) => ({ root: step!.root, ...part }));
    overlay.disable(isIdle ? [] : [...kept, ...called, ...(isRunning ? [step!] : [])]);
  }

  /** The player can tap everything, and his battle goes on, until there are news. */
  private giveBack(known: GuideEvent[] = []): void {
    this.stop();
    if (this.hasPausedBattle) this.applyControllerFunc(ControllerConst.Explore, GameConst.EXPLORE_RESUME);
    Object.assign(this, { hasPausedBattle: false, known, kept: [] });
    this.prepare();
  }

  private stop(): void {
    this.run++;
    Object.assign(this, { isRunning: false, idleMs: 0 });
    this.overlay.clearStepUIState();
  }

  // ---- The beginning of a step

  private tryToBegin(key: string, step: GuideStep): void {
    for (const window of coveringWindows) App.ViewManager.close(window);
    const { overlay } = this;
    const screen = App.ViewManager.getShown(step.root!)?.getRootUI() ?? LayerManager.UI_Main;
    if (overlay.isCovered(screen)) return;
    if (step.flash && !overlay.canFlash(step)) {
      // He has used it up by himself.
      if (step.leads && controlsOf(step.root, step.flash).length) this.endStepOp();
      return;
    }
    this.stop();
    this.isRunning = true;
    this.triggerStep(key, step);
  }

  private triggerStep(key: string, step: GuideStep): void {
    if (!lotterySteps.includes(key)) {
      this.applyStep(step);
      return;
    }
    const begin = this.whileRunning(({ error, lottery }: Answer) => {
      if (error === false && lottery !== undefined) {
        this.userInfo!.lottery = toNumber(lottery);
        sendApplyFunc(GameConst.SLOT_SET_VAL, this.userInfo!.lottery);
      }
      this.applyStep(step);
    });
    App.pomelo!.requestBounded('player.playerHandler.triggerNewbie', { step: key }, GRANT_MS, begin);
  }

  private applyStep(step: GuideStep): void {
    this.applyAction(step.startAction);
    this.overlay.enable(step);
    this.overlay.reveal(step);
    this.playDrama(step, step.startDrama, () => this.onDramaComplete(step));
    this.prepare();
  }

  private onDramaComplete(step: GuideStep): void {
    this.overlay.visibleUI(step);
    if (!step.flash) {
      if (step.forceEnd) this.completeStep(step);
      // What it was to point at may have gone meanwhile.
    } else if (!this.overlay.flashUI(step)) this.giveBack();
  }

  // ---- Its end

  private endStep(): void {
    if (!this.isRunning || DramaUtils.isTelling) return;
    this.overlay.clearStepUIState();
    this.completeStep(shownStepOf(this.key)!);
  }

  private completeStep(step: GuideStep): void {
    this.playDrama(step, step.endDrama, () => {
      this.applyAction(step.endAction);
      this.endStepOp();
    });
  }

  private endStepOp(): void {
    const { key } = this;
    const step = stepOf(key)!;
    this.stop();
    this.known = this.known.filter(({ type }) => lasting.includes(type));
    if (step.clearDisable === false) this.kept.push(step);
    this.userInfo!.newbie = nextStepOf(key) || key;
    this.prepare();
    this.endedSteps.push(key);
    if (this.endedSteps.length === 1) this.reportEnd();
  }

  /** Tells the server of the first ended step. */
  private reportEnd(): void {
    const { endedSteps } = this;
    const [key] = endedSteps;
    askPatiently('player.playerHandler.completeNewbie', { step: key }, (answer) => {
      if (endedSteps !== this.endedSteps) return;
      if (answer.error !== false) {
        this.takeBack(key);
        return;
      }
      endedSteps.shift();
      this.takeProgress(answer);
      if (endedSteps.length && endedSteps === this.endedSteps) this.reportEnd();
    });
  }

  /** The server may know better which step comes next. */
  private takeProgress({ tutorial, step }: Answer): void {
    const userInfo = this.userInfo!;
    userInfo.tutorial = toNumber(tutorial, userInfo.tutorial) as JobStatus;
    if (userInfo.tutorial === JobStatus.FINISH) {
      userInfo.newbie = '';
      this.giveBack();
      ticker.remove(this.watch);
    } else if (step && step !== userInfo.newbie && !this.endedSteps.includes(step)) {
      this.endedSteps = [];
      userInfo.newbie = step;
      this.giveBack(this.known);
    }
  }

  /** The player does the step again, unless another one has passed meanwhile. Until there are news he can go anywhere. */
  private takeBack(key: string): void {
    const next = nextStepOf(key);
    // After the last one there is nothing to do again: the next connection tells of its end.
    if (!next) return;
    this.endedSteps = [];
    if (this.userInfo!.newbie !== next) return;
    this.userInfo!.newbie = key;
    this.giveBack();
  }

  // ---- What steps use

  private applyAction(action: GuideAction | undefined): void {
    if (!action?.ctrl) return;
    const { ctrl, key, param = [] } = action;
    if (key === GameConst.EXPLORE_PAUSE) this.hasPausedBattle = true;
    if (key === GameConst.EXPLORE_RESUME) this.hasPausedBattle = false;
    this.applyControllerFunc(ctrl, key, ...[param].flat());
  }

  /** Tells a story that the player doesn't know yet, if there is such a one, and goes on. It ends with its scene. */
  private playDrama({ root, flash }: GuideStep, story: string | undefined, goOn: () => void): void {
    if (!story) goOn();
    else {
      const next = this.whileRunning(goOn);
      DramaUtils.tellOnce(LayerManager.UI_Main, story, this.userInfo!, next, controlsOf(root, flash));
    }
  }

  /** For what comes later: it counts only while nothing else has begun. */
  private whileRunning<Args extends unknown[]>(go: (...args: Args) => void): (...args: Args) => void {
    const { run } = this;
    return (...args) => {
      if (run === this.run) go(...args);
    };
  }
}

const isOpen = ({ root = 0 }: GuideStep) => App.ViewManager.isShow(root);

/** Before the finger comes, only the choice that the step is about closes its window. */
const isDecided = ({ type, root }: GuideStep, event: GuideEvent) =>
  type !== NewbieStepType.WINDOWCLOSE && event.type === NewbieStepType.WINDOWCLOSE && event.value === root;
