import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import type { LeaderController } from '#growth/leader/LeaderController';
import type { JoinerInfo } from '#model/JoinerInfo';
import { type Answer, hasFailed } from '#net/Answer';
import { RequestIds } from '#net/RequestIds';
import { breakKindOf, takeBreak } from '#rules/cultivation';
import { showPowerChange } from '#rules/grow';
import { type Abilities, getAbilityDelta, getLeaderAbilityValues } from '#rules/leaderAbilities';
import { takeLeader } from '#rules/leaderNews';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';

const PATIENCE_MS = 10_000;
const SILENCE = '突破请求超时，请重试';

/** How things stood when the player asked. */
interface Start {
  requestId: string;
  oldExp: number;
  oldTotal: number;
  before: Abilities;
  /** Opens the result, unless the player has gone on to something else. */
  showResult: (answer: Answer, gains: Abilities) => void;
}

/** The break to the next level: it happens once, however often the player has to ask. */
export class LevelBreak {
  private readonly ids = new RequestIds('cult');
  /** Those whose gain the leader has. */
  private readonly applied = new Set<string>();
  private isUnderWay = false;
  /** Counts the requests: only the last one is heard. */
  private turn = 0;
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
    this.request(fromLv);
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
    if (this.unclearLv && this.unclearLv < this.owner.userInfo.lv && !this.isRunning) {
      this.request(this.unclearLv, () => {});
    }
  }

  private request(fromLv: number, tell = (text: string) => this.owner.view.showTip(text)): void {
    this.isRunning = true;
    this.unclearLv = fromLv;
    const turn = ++this.turn;
    const start = this.remember(fromLv);
    const take = (answer: Answer) => {
      if (turn !== this.turn) return;
      this.isRunning = false;
      if (answer.timeout) tell(SILENCE);
      // Whoever restores a lost connection tells the player of it.
      else if (!answer.connection) this.receive(answer, start, tell);
    };
    const body = { expectedFromLv: fromLv, requestId: start.requestId };
    App.pomelo!.requestBounded('player.playerHandler.breakCultivation', body, PATIENCE_MS, take, take);
  }

  /** Nobody answers any more; the id stays for the next try. */
  release(): void {
    this.isRunning = false;
    this.turn++;
  }

  forget(): void {
    this.release();
    this.clear();
    this.applied.clear();
  }

  private clear(): void {
    this.ids.clear();
    this.unclearLv = 0;
  }

  private remember(fromLv: number): Start {
    const { userInfo } = this.owner;
    const oldTotal = UserinfoUtils.refreshSums(userInfo);
    const before = getLeaderAbilityValues(userInfo.leader);
    const showResult = App.SceneManager.whileHere(({ toLv, lv }: Answer, gains: Abilities) => {
      if (this.owner.shownView) this.owner.showBreakRst(toNumber(toLv ?? lv), gains, before);
    });
    return { requestId: this.ids.idOf(String(fromLv)), oldExp: userInfo.exp, oldTotal, before, showResult };
  }

  private receive(answer: Answer, start: Start, tell: (text: string) => void): void {
    if (!hasFailed(answer)) this.succeed(answer, start);
    else {
      if (Number(answer.code) === App.CodeUtils.get('CULTIVATION', 'FA_LEVEL_CHANGED')) {
        this.takeState(answer, answer.fromLv);
        this.clear();
        this.owner.shownView?.refreshAfterBreak(start.oldExp);
      }
      tell(answer.code ? this.owner.view.getGameMsg(answer.code) : 'Break failed');
    }
  }

  private succeed(answer: Answer, { requestId, oldExp, oldTotal, before, showResult }: Start): void {
    const { owner, applied } = this;
    const { userInfo } = owner;
    const isKnown = applied.has(requestId) || answer.alreadyProcessed === true;
    this.takeState(answer, answer.toLv);
    if (answer.leader && !takeLeader(userInfo, answer)) {
      // The same request tells how he is now.
      this.recover();
      return;
    }
    if (!answer.leader && !isKnown && answer.replayed !== true) addGains(userInfo.leader!, answer.addProps);
    applied.add(requestId);
    this.clear();
    UserinfoUtils.refreshSums(userInfo);
    owner.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_REFRESH_TOTAL, userInfo.total);
    showPowerChange(userInfo, oldTotal);
    owner.shownView?.refreshAfterBreak(oldExp);
    if (!isKnown) showResult(answer, getAbilityDelta(before, getLeaderAbilityValues(userInfo.leader)));
  }

  private takeState(answer: Answer, fallbackLv: unknown): void {
    const { lv, currentLv, currentExp, exp, currentSense, sense } = answer;
    const news = { lv: lv ?? currentLv ?? fallbackLv, exp: currentExp ?? exp, sense: currentSense ?? sense };
    takeBreak(this.owner.userInfo, news, answer);
  }
}

function addGains(leader: JoinerInfo, gains: Record<string, unknown> | undefined): void {
  const hp = toNumber(gains?.hp);
  leader.maxHp += hp;
  leader.hp += hp;
  for (const stat of ['atk', 'def', 'agility', 'fortune', 'wisdom'] as const) leader[stat] += toNumber(gains?.[stat]);
}
