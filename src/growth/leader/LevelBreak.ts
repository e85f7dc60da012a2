import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import type { LeaderController } from '#growth/leader/LeaderController';
import type { Answer } from '#net/Answer';
import { markTurn, nextTurn } from '#net/Freshness';
import { RequestIds } from '#net/RequestIds';
import { breakKindOf, takeBreak } from '#rules/cultivation';
import { showPowerChange } from '#rules/grow';
import { type Abilities, getAbilityDelta, getLeaderAbilityValues } from '#rules/leaderAbilities';
import { growLeader, leaderTurn, takeLeader } from '#rules/leaderNews';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';

const PATIENCE_MS = 10_000;
const SILENCE = '突破请求超时，请重试';

/** A break that the player has asked for, maybe several times. */
interface Attempt {
  fromLv: number;
  requestId: string;
  /** What is older of the leader is from before the break. */
  turn: number;
  before: Abilities;
  /** What the leader has gained, once he has it. */
  gains?: Abilities;
  isShown?: boolean;
}

/** The break to the next level: it happens once, however often the player has to ask. */
export class LevelBreak {
  private readonly ids = new RequestIds('cult');
  private attempt: Attempt | null = null;
  private isUnderWay = false;
  /** The level whose break may have been made; 0 for none. */
  private unclearLv = 0;

  constructor(private readonly owner: LeaderController) {}

  start(): void {
    const { userInfo } = this.owner;
    if (this.isRunning || !userInfo?.leader) return;
    const fromLv = userInfo.lv || 1;
    if (breakKindOf(fromLv + 1) === 'tribulation') {
      this.owner.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_REALM);
      return;
    }
    this.isRunning = true;
    this.unclearLv = fromLv;
    // He is still at that level: what sign-in has told of the leader since an earlier try is from before the break.
    const attempt = this.remember(fromLv);
    attempt.turn = Math.max(attempt.turn, leaderTurn());
    this.request(fromLv, (text) => this.owner.view.showTip(text));
  }

  get isRunning(): boolean {
    return this.isUnderWay;
  }

  private set isRunning(isRunning: boolean) {
    this.isUnderWay = isRunning;
    this.owner.shownView?.restBreak(isRunning);
  }

  /** The level has risen by a break whose answer was lost: the server tells again what the leader has gained. */
  recover(): void {
    const { unclearLv } = this;
    if (!unclearLv || unclearLv >= this.owner.userInfo.lv || this.isRunning) return;
    this.unclearLv = 0;
    this.request(unclearLv, () => {});
  }

  forget(): void {
    this.ids.clear();
    this.attempt = null;
    this.unclearLv = 0;
  }

  private request(fromLv: number, tell: (text: string) => void): void {
    const attempt = this.remember(fromLv);
    const { userInfo } = this.owner;
    const { exp: oldExp, total: oldTotal } = userInfo;
    const refuse = (answer: Answer) => this.refuse(answer, oldExp, tell);
    this.owner.ask(
      'player.playerHandler.breakCultivation',
      { expectedFromLv: fromLv, requestId: attempt.requestId },
      {
        patience: PATIENCE_MS,
        book: (answer) => {
          if (hasBroken(answer)) this.succeed(answer, attempt, oldExp, oldTotal);
        },
        show: (answer) => {
          if (hasBroken(answer)) this.showResult(answer, attempt);
          else refuse(answer);
        },
        refuse,
        recover: () => {
          this.unclearLv = fromLv;
        },
        reload: ({ connection }) => connection || tell(SILENCE),
        end: () => {
          this.isRunning = false;
        },
      },
    );
  }

  private remember(fromLv: number): Attempt {
    const requestId = this.ids.idOf(String(fromLv));
    if (this.attempt?.requestId !== requestId) {
      const { userInfo } = this.owner;
      UserinfoUtils.refreshSums(userInfo);
      this.attempt = { fromLv, requestId, turn: nextTurn(), before: getLeaderAbilityValues(userInfo.leader) };
    }
    return this.attempt;
  }

  private refuse(answer: Answer, oldExp: number, tell: (text: string) => void): void {
    if (Number(answer.code) === App.CodeUtils.get('CULTIVATION', 'FA_LEVEL_CHANGED')) {
      this.takeState(answer, answer.fromLv);
      this.forget();
      this.owner.shownView?.refreshAfterBreak(oldExp);
    }
    tell(answer.code ? this.owner.view.getGameMsg(answer.code) : 'Break failed');
  }

  private succeed(answer: Answer, attempt: Attempt, oldExp: number, oldTotal: number): void {
    const { owner } = this;
    const { userInfo } = owner;
    const [isProcessed, isReplayed] = [answer.alreadyProcessed === true, answer.replayed === true];
    // The gain is as old as the first question, and so may be a record: only a mark says that it was read anew.
    if (!answer.leader || !(isProcessed || isReplayed)) markTurn(answer, attempt.turn);
    this.takeState(answer, answer.toLv);
    const grow = () => !isProcessed && growLeader(userInfo, answer, isReplayed ? {} : answer.addProps);
    const hasGrown = !attempt.gains && (answer.leader ? takeLeader(userInfo, answer) : grow());
    UserinfoUtils.refreshSums(userInfo);
    if (hasGrown) attempt.gains = getAbilityDelta(attempt.before, getLeaderAbilityValues(userInfo.leader));
    this.ids.settle(String(attempt.fromLv), answer);
    if (this.unclearLv === attempt.fromLv) this.unclearLv = 0;
    owner.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_REFRESH_TOTAL, userInfo.total);
    showPowerChange(userInfo, oldTotal);
    owner.shownView?.refreshAfterBreak(oldExp);
  }

  private showResult({ toLv, lv, alreadyProcessed }: Answer, attempt: Attempt): void {
    if (alreadyProcessed === true || !attempt.gains || attempt.isShown || !this.owner.shownView) return;
    attempt.isShown = true;
    this.owner.showBreakRst(toNumber(toLv ?? lv), attempt.gains, attempt.before);
  }

  private takeState(answer: Answer, fallbackLv: unknown): void {
    const { lv, currentLv, currentExp, exp, currentSense, sense } = answer;
    const news = { lv: lv ?? currentLv ?? fallbackLv, exp: currentExp ?? exp, sense: currentSense ?? sense };
    takeBreak(this.owner.userInfo, news, answer);
  }
}

const hasBroken = ({ code }: Answer): boolean => Number(code) === 200;
