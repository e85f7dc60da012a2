import type { BaseArenaView } from '#battle/BaseArenaView';
import { BattleController } from '#battle/BattleController';
import { GameConst } from '#consts/GameConst';
import { DramaUtils } from '#drama/DramaUtils';
import { FightEndWin } from '#fights/modes/FightEndWin';
import { offerHome } from '#fights/modes/offerHome';
import { WayOut } from '#fights/modes/WayOut';
import type { Handler } from '#framework/Messages';
import type { BonusItem } from '#model/BonusItem';
import type { UserInfo } from '#model/UserInfo';
import { type Answer, type AnswerCallback, failureCode } from '#net/Answer';
import { settleOnce } from '#net/settleOnce';
import { recount, takeRewards } from '#rules/balances';

/** When a mode may tell a story: before the enemies' leader comes, before the fight, after a victory. */
type Moment = 'open' | 'start' | 'end';

/**
 * Base of the ways to fight. All run alike: both sides walk in, stories are told, the fight begins, its end is settled
 * once, and a window leads on. A mode says whom it opens its view with, what it asks the server at the end, and what it
 * shows then.
 */
export abstract class ModeController extends BattleController {
  abstract override readonly view: BaseArenaView;
  private readonly wayOut = new WayOut(this);
  private isOpened = false;
  private isLeaderHere = false;
  private isBegun = false;
  private isSettled = false;
  private isWon = false;

  constructor(init: number, inited: number) {
    super();
    this.registerFunc(init, this.init);
    this.registerFunc(inited, this.inited);
    this.registerFunc(GameConst.COMMON_PLAY_OPEN_DRAMA, this.inited);
    this.registerFunc(GameConst.COMMON_PLAY_START_DRAMA, this.leaderArrived);
    this.registerFunc(GameConst.COMMON_BATTLE_SUCCESS, () => this.end(true));
    this.registerFunc(GameConst.COMMON_BATTLE_FAIL, () => this.end(false));
  }

  /** Keeps what the mode needs of the scene's arguments and opens its view. */
  protected abstract open(userInfo: UserInfo, ...args: unknown[]): void;

  /** Asks the server with `report`, or shows at once how the fight has ended. */
  protected abstract settle(isWon: boolean): void;

  /** Key of the mode's story in the language table. */
  protected storyOf(_moment: Moment): string {
    return '';
  }

  /** Settles the fight, books what it has brought, and goes on to its result. */
  protected report(route: string, body: object, show: AnswerCallback): void {
    const { userInfo } = this;
    const goOn = (answer: Answer) =>
      this.view.finale.afterwards(() => {
        if (answer.error) this.refuse(answer);
        else if (this.isWon) this.tell('end', () => show(answer));
        else show(answer);
      });
    settleOnce(route, body, {
      book: (answer) => takeRewards(userInfo, answer),
      recover: () => recount(this, userInfo),
      goOn,
      cut: () => this.wayOut.expect(),
    });
  }

  protected takeBonus(bonus: BonusItem[] | undefined): void {
    takeRewards(this.userInfo, { bonus });
  }

  /** The player reads why there is no result, and leaves the field. */
  protected refuse(answer: Answer): void {
    offerHome(this.view, this.view.getGameMsg(failureCode(answer)));
  }

  /** For a way on without a window: when the trip is refused, the player still gets to the map. */
  protected leaveTo<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.wayOut.go(message, ...args);
  }

  private init(userInfo: UserInfo, ...args: unknown[]): void {
    this.userInfo = userInfo;
    this.isOpened = this.isLeaderHere = this.isBegun = this.isSettled = false;
    this.open(userInfo, ...args);
  }

  /** The player's side stands. */
  private inited(): void {
    this.tell('open', () => {
      this.isOpened = true;
      this.view.refreshTargetOp();
      this.begin();
    });
  }

  /** He may come more than once. */
  private leaderArrived(): void {
    this.isLeaderHere = true;
    this.begin();
  }

  private begin(): void {
    if (this.isBegun || !this.isOpened || !(this.isLeaderHere || !this.view.getRightLeader())) return;
    this.isBegun = true;
    this.tell('start', () => this.startFight());
  }

  /** Nobody fights on after it. */
  protected get isLast(): boolean {
    return true;
  }

  /** Another fight follows in the same scene. */
  protected expectEnd(): void {
    this.isSettled = false;
  }

  protected end(isWon: boolean): void {
    if (this.isSettled) return;
    this.isSettled = true;
    this.isWon = isWon;
    this.view.setEnd(true);
    if (this.isLast) this.view.finale.play(isWon);
    FightEndWin.prepare(isWon);
    this.settle(isWon);
  }

  protected tell(moment: Moment, goOn: () => void): void {
    DramaUtils.tellOnce(this.view, this.storyOf(moment), this.userInfo, goOn);
  }
}
