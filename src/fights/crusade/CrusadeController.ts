/*
 * Runs the crusade from opening to result. open() keeps the bosses and gives the view a queue of
 * those still ahead. settle() reports a beaten boss and sets the team marching; the view then
 * calls for BATTLE_GET_MONSTERS, and callNext() drops the beaten one and restarts the fight. With
 * nobody left to follow, pass() leads to the victory window, while lose() leads to the defeat one.
 * The later steps check hasLost, since a defeat can come while a reply or an animation is pending.
 */
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { ViewConst } from '#consts/ViewConst';
import { loadChatLine } from '#display/loadChatLine';
import { CrusadeEndWin } from '#fights/crusade/CrusadeEndWin';
import { CrusadeView } from '#fights/crusade/CrusadeView';
import { ModeController } from '#fights/modes/ModeController';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { CharRecord } from '#model/CharRecord';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';

const { Crusade, CrusadeEnd, CrusadePass, CrusadeFail } = ViewConst;
const CITY = GlobalCfg.PLAYER_CITY_ID;

/** A run against five bosses, which ends with the first defeat. */
export class CrusadeController extends ModeController {
  override readonly view = new CrusadeView(this, LayerManager.UI_Main);
  private bosses: CharRecord[] = [];
  /** The one who is fought, and those who follow. */
  private ahead: CharRecord[] = [];
  private hasLost = false;

  constructor() {
    super(GameConst.CRUSADE_INIT, GameConst.CRUSADE_INITED);
    App.ViewManager.register(Crusade, this.view);
    for (const key of [CrusadeEnd, CrusadePass, CrusadeFail]) {
      App.ViewManager.register(key, new CrusadeEndWin(this, LayerManager.UI_Popup));
    }
    this.registerFunc(GameConst.BATTLE_GET_MONSTERS, this.callNext);
    this.registerFunc(GameConst.CRUSADE_RESTART, () => this.leaveTo(GameConst.DISPATCH_TO_CRUSADE, this.bosses));
    this.registerFunc(GameConst.CRUSADE_NEXT, this.goOn);
    this.registerFunc(GameConst.CRUSADE_CLEAR, () => {
      this.ahead = [];
    });
  }

  protected override open(userInfo: UserInfo, bosses: CharRecord[]): void {
    this.bosses = readList(bosses);
    // A copy, because callNext() shifts bosses off this queue, while the full list is still needed
    // for a restart and for the heads in the victory window.
    this.ahead = [...this.bosses];
    this.hasLost = false;
    App.ViewManager.open(Crusade, userInfo, CITY, this.ahead);
    loadChatLine(this);
  }

  protected override storyOf(moment: string): string {
    return moment === 'start' ? `${CITY}_crusade_start` : '';
  }

  /** Who falls with the boss, or after him, has lost. */
  protected override end(isWon: boolean): void {
    if (isWon && this.view.isLeaderAlive) super.end(true);
    else this.lose();
  }

  protected override get isLast(): boolean {
    // The boss being fought stays at index 0, so a length of 1 means nobody follows him.
    return this.ahead.length <= 1;
  }

  protected override settle(): void {
    this.report('city.cityHandler.bossPass', {}, () => {
      if (this.hasLost) return;
      if (this.ahead.length > 1) {
        this.expectEnd();
        // With [A, B, C] the view marches towards B while A is still in front; only callNext()
        // shifts A off and restarts with [B, C].
        this.view.advance(this.ahead[1]);
      } else this.pass();
    });
  }

  private pass(): void {
    if (this.hasLost) return;
    this.view.triumph.salute();
    this.report('city.cityHandler.crusadePass', {}, ({ bonus }) =>
      this.view.triumph.afterwards(() => {
        if (!this.hasLost) App.ViewManager.openWin(CrusadePass, true, CITY, bonus, this.bosses);
      }),
    );
  }

  private lose(): void {
    if (this.hasLost) return;
    // Set before anything else, so that a second defeat returns early and replies still on their
    // way open no victory window.
    this.hasLost = true;
    this.view.setEnd(true);
    this.view.halt();
    App.ViewManager.close(CrusadePass);
    this.view.finale.play(false);
    this.view.finale.afterwards(() => App.ViewManager.openWin(CrusadeFail, false, CITY));
  }

  private callNext(): void {
    if (this.hasLost) return;
    this.ahead.shift();
    if (this.ahead.length) void this.view.restart(this.ahead);
  }

  /** Unless the player has stopped meanwhile. */
  private goOn(): void {
    // Taken before the request goes out, so that the reply can tell whether the player has
    // cancelled in between.
    const isWanted = App.ViewManager.want(CrusadePass);
    this.ask(
      'city.cityHandler.bossInfo',
      {},
      {
        show: ({ boss }) => {
          if (!isWanted()) return;
          const bosses = readList(boss);
          if (bosses.length) this.leaveTo(GameConst.DISPATCH_TO_CRUSADE, bosses);
          else this.leaveTo(GameConst.DISPATCH_TO_HOME);
        },
      },
    );
  }
}
