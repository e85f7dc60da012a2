/*
 * Leads a player from the beast's lobby into a trial and back, then books and shows what it has
 * brought. Messages on the clan's controller drive it: the lobby's last record decides whether a
 * start prepares, enters or settles a trial, and the battle's messages go to the current attempt.
 * That attempt calls back once it is settled or has failed. Balances are booked right then, but
 * the news waits until the player is in his clan, which arrive has to tell. An attempt outlives
 * its field, so that arrive can resume it.
 */
import type { BattleAction } from '#battle/ActionLoop';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { ticker } from '#engine/Ticker';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { loadBalances, recount, takeRewards } from '#rules/balances';
import type { ClanController } from '#social/clan/ClanController';
import { isAmbiguousFailure } from '#social/clan/requests/answers';
import type { ClanLoad } from '#social/clan/requests/ClanLoad';
import { ClanBeastView } from '#social/clan/trial/ClanBeastView';
import { ClanBeastWin } from '#social/clan/trial/ClanBeastWin';
import {
  type AttemptRecord,
  gainedRewards,
  type LobbyRecord,
  type RewardEntry,
  type Settlement,
  shownRewards,
} from '#social/clan/trial/records';
import { TrialAttempt } from '#social/clan/trial/TrialAttempt';

const { ClanBeast: LOBBY, ClanBeastConfirm: CONFIRM, ClanBeastBattle: BATTLE } = ViewConst;
const CAPPED = '本周期个人镇压值与贡献度已达上限，继续试炼仍会消耗通行卷，且仅获得本场固定奖励与掉落。是否继续？';

/** The clan's beast: its lobby, and the way into a trial and back. */
export class ClanTrial {
  private readonly lobby: ClanLoad<LobbyRecord>;
  private readonly view: ClanBeastView;
  /**
   * The lobby's last record. Empty until one is told, in which case neither a start nor a claim
   * does anything.
   */
  private data: LobbyRecord = {};
  /**
   * Kept after the field has closed, for arrive and settleFormer to resume. While it is null, the
   * battle's messages go nowhere.
   */
  private attempt: TrialAttempt | null = null;
  /** Nobody knows whether the server has prepared a trial. */
  private isStartLost = false;
  /** What the player is told as soon as he is back in his clan. */
  private news: (() => void) | null = null;

  constructor(private readonly clan: ClanController) {
    clan.addWindow(LOBBY, ClanBeastWin);
    clan.addConfirmation(CONFIRM);
    this.view = new ClanBeastView(clan, LayerManager.UI_Main);
    App.ViewManager.register(BATTLE, this.view);
    this.lobby = clan.load('getClanBeastLobby', { window: LOBBY, book: (data) => this.take(data) });
    clan.registerFunc(GameConst.CLAN_SHOW_BEAST, () => this.lobby.open());
    clan.registerFunc(GameConst.CLAN_BEAST_START, this.start, this);
    clan.registerFunc(GameConst.CLAN_BEAST_CLAIM, this.claim, this);
    // Has to follow the making of the view, which it reads once and hands to its handlers.
    this.hearBattle();
  }

  /**
   * The handlers look up the attempt when a message comes, not when they are registered, so one
   * registration serves each later trial.
   */
  private hearBattle(): void {
    const { clan, view } = this;
    clan.registerFunc(GameConst.CLAN_BEAST_BATTLE_INIT, this.open, this);
    clan.registerFunc(GameConst.CLAN_BEAST_BATTLE_READY, () => this.attempt?.ready());
    // The damage that comes with the message is ignored.
    clan.registerFunc(GameConst.CLAN_BEAST_BATTLE_FINISH, () => this.attempt?.finish());
    clan.registerFunc(GameConst.CLAN_BEAST_BATTLE_SKIP, () => this.attempt?.skip());
    clan.registerFunc(GameConst.CLAN_BEAST_BATTLE_LOAD_FAILED, () => this.attempt?.cancel());
    clan.registerFunc(GameConst.CLAN_BEAST_BATTLE_CLEAR, () => this.attempt?.leave());
    const death = (hit: ActRst) => view.death(hit);
    clan.registerFunc(GameConst.BATTLE_LEFT_DEATH, death);
    clan.registerFunc(GameConst.BATTLE_RIGHT_DEATH, death);
    clan.registerFunc(GameConst.BATTLE_LEFT_ATK, (joiner: JoinerInfo, action: BattleAction) =>
      view.leftAtk(joiner, action),
    );
    clan.registerFunc(GameConst.BATTLE_RIGHT_ATK, (joiner: JoinerInfo, action: BattleAction) =>
      view.rightAtk(joiner, action),
    );
  }

  // ---- The lobby

  private take(data: LobbyRecord): void {
    this.data = data;
    const { activeAttempt } = data;
    // The record is stored in any case. While the player is elsewhere the mark stays, so a later
    // answer can still lead him into the trial.
    if (!this.isStartLost || !this.clan.isHere) return;
    this.isStartLost = false;
    if (activeAttempt?.status === 'PREPARED') this.enter(activeAttempt);
  }

  /** A trial that has begun before goes first: one that waits is entered, one that was fought is settled. */
  private start(): void {
    // The order decides: with canStart false and a prepared attempt the trial is still entered.
    // Only when no attempt is waiting or fought does canStart count, and it has to be exactly
    // true.
    const { canStart, cappedRewardOnly, activeAttempt } = this.data;
    if (activeAttempt?.status === 'PREPARED') this.enter(activeAttempt);
    else if (activeAttempt?.status === 'FIGHTING') this.settleFormer(activeAttempt);
    else if (canStart !== true) return;
    else if (cappedRewardOnly === true) this.clan.confirm(CONFIRM, '继续试炼', CAPPED, () => this.prepare());
    else this.prepare();
  }

  private prepare(): void {
    this.clan.write<AttemptRecord>(
      'prepareClanBeastAttempt',
      {},
      {
        windows: [LOBBY],
        done: (attempt) => this.enter(attempt),
        failed: (answer) => {
          // Set before the refresh, whose answer take checks against it. A clear refusal sets it
          // to false, and the player stays in the lobby.
          this.isStartLost = isAmbiguousFailure(answer);
          this.lobby.refresh();
        },
      },
    );
  }

  private settleFormer(record: AttemptRecord): void {
    // An open attempt still has its own result to tell; a second one beside it could settle the
    // same trial twice. Without one, the record from the lobby is all there is, so the server
    // settles it.
    if (this.attempt?.isOpen) this.attempt.resume();
    else {
      this.attempt = this.createAttempt(record);
      this.attempt.settleByServer();
    }
  }

  private claim(): void {
    const { canClaim, claimableGrant } = this.data;
    if (canClaim !== true) return;
    const done = ({ rewards }: { rewards?: RewardEntry[] }, answer: Answer) => {
      // Booked before it is shown; the lobby is asked anew last, since the grant is used up.
      this.book(answer, rewards);
      this.showRewards(rewards, '宗门试炼里程碑奖励');
      this.lobby.follow();
    };
    const grantId = readText(claimableGrant?.grantId);
    this.clan.write(
      'claimClanBeastReward',
      { grantId },
      { windows: [LOBBY], done, failed: (failure) => this.lookAfter(failure) },
    );
  }

  /** He may have got it all the same. */
  private lookAfter(failure: Answer): void {
    // The failure may hide a success, so the balance is counted anew, except after a lost
    // connection. The lobby is refreshed either way and shows whether the reward can still be
    // claimed.
    if (isAmbiguousFailure(failure) && !failure.connection) recount(this.clan, this.clan.userInfo);
    this.lobby.refresh();
  }

  // ---- The trial

  private enter(record: AttemptRecord): void {
    // The trial may have been found through the lobby after its start was lost; the pending start
    // is dropped, as it has been fulfilled.
    this.clan.requests.pending.forget('prepareClanBeastAttempt');
    App.ViewManager.close(LOBBY);
    const { Dispatch } = ControllerConst;
    this.clan.applyControllerFunc(Dispatch, GameConst.DISPATCH_TO_SCENE, 'ClanBeast', [record], 'boss');
  }

  private open(userInfo: UserInfo, record: AttemptRecord = {}): void {
    // The attempt has to exist before the view opens, so that the battle's first message finds it.
    this.attempt = this.createAttempt(record);
    App.ViewManager.open(BATTLE, userInfo, record);
  }

  private createAttempt(record: AttemptRecord): TrialAttempt {
    // The callbacks name the constant that is being assigned, which works because they run later.
    // The written type is needed: it can't be inferred from an initializer that refers to itself.
    const attempt: TrialAttempt = new TrialAttempt(this.clan, this.view, record, {
      settled: (answer, isBooked) => this.settle(attempt, answer, isBooked),
      failed: () => this.goBack(attempt),
    });
    return attempt;
  }

  private settle(attempt: TrialAttempt, answer: Answer, isBooked: boolean): void {
    const { reached } = attempt;
    const { rewards, granted }: Settlement = answer.data ?? {};
    // What was granted goes before what is shown: with 5 in rewards and 8 in granted, 8 are booked
    // and 5 shown. With isBooked the balance holds them already.
    if (!isBooked) this.book(answer, granted ?? rewards);
    // What the lobby was told before offers to settle it once more.
    this.clan.requests.markChange();
    this.data = { ...this.data, activeAttempt: null };
    // Has to be set before goBack, which tells it at once if the player is in his clan. It keeps
    // the value of reached, which is null for a trial that wasn't fought here.
    this.news = () => {
      if (rewards?.length) this.showRewards(rewards, '宗门试炼奖励');
      else this.clan.showTip(reached === null ? '本场试炼已结算。' : `本场试炼获得${reached}点镇压值。`);
      this.lobby.follow();
    };
    this.goBack(attempt);
  }

  /** From elsewhere than its field nobody is led away: he hears of it when he comes into his clan. */
  private goBack({ isHere }: TrialAttempt): void {
    if (this.clan.isHere) this.tellNews();
    else if (isHere) {
      this.view.leaveTo(() => this.clan.applyFunc(GameConst.CLAN_ENTRY, this.clan.userInfo));
    }
  }

  /** The player has come into his clan. */
  arrive(): void {
    // Put off to the ticker, so the attempt is resumed first and the news is looked up only when
    // its turn comes.
    ticker.callLater(() => this.tellNews());
    this.attempt?.resume();
  }

  /** Another account has signed in. */
  forget(): void {
    this.attempt = this.news = null;
    this.isStartLost = false;
    this.data = {};
  }

  private tellNews(): void {
    const { news } = this;
    // Cleared before the call, so the same news can't be told twice.
    this.news = null;
    news?.();
  }

  private book(answer: Answer, entries: (RewardEntry | null)[] | undefined): void {
    // An answer without entries is booked as well, since it may carry a balance of its own.
    takeRewards(this.clan.userInfo, answer, gainedRewards(entries));
    // When an earlier answer was lost, a balance that was told since may hold them already.
    loadBalances(this.clan, this.clan.userInfo);
  }

  private showRewards(entries: (RewardEntry | null)[] | undefined, title: string): void {
    const { Dispatch } = ControllerConst;
    this.clan.applyControllerFunc(Dispatch, GameConst.DISPATCH_SHOW_BONUS, shownRewards(entries), title);
  }
}
