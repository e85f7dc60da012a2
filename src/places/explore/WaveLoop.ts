import { ArenaType } from '#consts/ArenaType';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { NewbieStepType } from '#consts/NewbieStepType';
import { ViewConst } from '#consts/ViewConst';
import { DramaUtils } from '#drama/DramaUtils';
import { App } from '#framework/App';
import { tellGuide } from '#framework/tellGuide';
import { readList, readWhole } from '#model/readRecord';
import { type Answer, type AnswerCallback, failureCode } from '#net/Answer';
import type { ExploreController } from '#places/explore/ExploreController';
import { loadPicture } from '#ui/pictures';

/** The round that is fought against the boss. */
const BOSS_ROUND = 10;
const CAVE_SECONDS = 6;
const CAVE =
  '发现一处古老的山洞，看起透露着一股诡异的气息，不过这种地方往往藏着天材地宝，要不要进去看看？当然，你也可以从坊市购买引路蜂代替你进去探查。';
/** The player decides what becomes of a drawn piece. */
const offers = [ViewConst.SlotEquipmentNew, ViewConst.SlotEquipmentRep];

/** What follows on each wave of a layer: the next one, a cave, the boss, or another try. */
export class WaveLoop {
  private _round = 1;
  /** Offers the choice that a player has when nothing comes next. */
  private halted: (() => void) | null = null;

  constructor(private readonly explore: ExploreController) {}

  /** Gives the round as the board shows it. */
  enter(round: unknown): number {
    this._round = readWhole(round, 1);
    this.halted = null;
    return this._round;
  }

  /** The player's side stands. */
  inited(): void {
    const { view, userInfo, city } = this.explore;
    if (this._round > BOSS_ROUND) this._round = BOSS_ROUND - 1;
    DramaUtils.tellOnce(view, `${city}_explore_open`, userInfo, () =>
      DramaUtils.tellOnce(view, `${city}_explore_start`, userInfo, () => {
        this.reportRound();
        if (view.hasEnemies()) this.explore.startFight();
        else this.fetchWave();
      }),
    );
  }

  success(): void {
    this._round++;
    this.endRound(true);
    this.explore.view.leftMove();
  }

  fail(): void {
    this._round = 1;
    this.endRound(false);
    // Nobody could read one window above the other.
    this.explore.view.askLottery(GameConst.SLOT_REST);
    const { finale } = this.explore.view;
    finale.play(false);
    finale.afterwards(() => App.ViewManager.openWin(ViewConst.ExploreEnd, false, []));
  }

  getMonsters(): void {
    if (this._round >= BOSS_ROUND) this.fetchBoss();
    else {
      this.reportRound();
      this.fetchWave();
    }
  }

  private endRound(isWin: boolean): void {
    const { view, city } = this.explore;
    view.showRound(this._round);
    App.pomelo!.notify('city.cityHandler.exploreRound', { city, isWin });
  }

  private reportRound(): void {
    tellGuide(NewbieStepType.EXPLORE, this._round, 'round');
  }

  private fetchBoss(): void {
    const { city, layer, userInfo } = this.explore;
    const key = ViewConst.ExploreArenaInit;
    const again = () => this.fetchBoss();
    this.ask('boss', { city, layer }, again, ({ monsters }) =>
      this.whenDecided(() => App.ViewManager.openWin(key, userInfo, monsters, ArenaType.BOSS)),
    );
  }

  private whenDecided(goOn: () => void): void {
    App.ViewManager.whenClosed(offers, App.SceneManager.whileHere(goOn));
  }

  /** A new player, who is guided, isn't led astray. */
  private fetchWave(skipGather = this.explore.userInfo.tutorial === JobStatus.INIT): void {
    const { view, city, layer } = this.explore;
    const again = () => this.fetchWave(skipGather);
    this.ask('nextRound', { city, layer, skipGather }, again, ({ gather, gathers, monsters }) => {
      if (gather && !skipGather) view.reachCave(() => this.whenDecided(() => this.offerCave(readList(gathers))));
      else void view.restart(monsters);
    });
  }

  /** Asks for what comes next. When nothing does, the player reads why, and can ask again or leave. */
  private ask(
    method: string,
    body: { city: string; layer: number; skipGather?: boolean },
    again: () => void,
    goOn: AnswerCallback,
  ): void {
    const refuse = (answer: Answer) => this.halt(this.explore.view.getGameMsg(failureCode(answer)), again);
    const show = (answer: Answer) => {
      const hasNext = (answer.gather && body.skipGather === false) || readList(answer.monsters).length;
      if (!hasNext) {
        refuse(answer);
        return;
      }
      // It may have come late.
      this.endHalt();
      goOn(answer);
    };
    this.explore.ask(`city.cityHandler.${method}`, body, { show, refuse });
  }

  private halt(text: string, again: () => void): void {
    const { explore } = this;
    const goOn = () => {
      this.endHalt();
      again();
    };
    this.halted = () => this.halt(text, again);
    explore.view.showConfirmWinEx(ViewConst.ExploreFail, '再试一次', text, goOn, null, {
      cancelBtnTitle: '返回九州',
      cancelCallback: () => explore.goTo(GameConst.DISPATCH_TO_HOME),
    });
  }

  private endHalt(): void {
    this.halted = null;
    App.ViewManager.close(ViewConst.ExploreFail);
  }

  /** Whoever wanted to leave a halted exploration has the choice again. */
  tripRefused(): boolean {
    this.halted?.();
    return false;
  }

  private offerCave(gathers: object[]): void {
    const { explore } = this;
    const { view, city } = explore;
    const key = ViewConst.ExploreGatherConfirm;
    const enter = () => explore.goTo(GameConst.DISPATCH_TO_SCENE, 'Gather', [gathers, city]);
    const skip = () => {
      view.leaveCave();
      this.fetchWave(true);
    };
    view.pause();
    // Whoever steps in shouldn't stand in the dark.
    for (const picture of ['gather_bg', 'altarStone1']) void loadPicture(picture);
    view.showConfirmWinEx(key, '进去看看', CAVE, enter, null, {
      cancelBtnTitle: '算了',
      cancelCallback: skip,
      autoCancelSeconds: CAVE_SECONDS,
    });
  }
}
