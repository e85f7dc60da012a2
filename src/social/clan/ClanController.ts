import { ConfirmWin } from '#common/ConfirmWin';
import { ClanRole } from '#consts/ClanRole';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { loadChatLine } from '#display/loadChatLine';
import { fillMessage } from '#display/texts';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import type { BaseSpriteLayer } from '#framework/BaseSpriteLayer';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import { LayerManager } from '#framework/LayerManager';
import { tell } from '#framework/tell';
import { readText, readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { type Answer, failureCode } from '#net/Answer';
import { loadBalances } from '#rules/balances';
import { toNumber } from '#rules/toNumber';
import { ClanArena } from '#social/clan/arena/ClanArena';
import { ClanProxy } from '#social/clan/ClanProxy';
import { ClanView } from '#social/clan/ClanView';
import { ClanEntry } from '#social/clan/entry/ClanEntry';
import { ClanEvents } from '#social/clan/event/ClanEvents';
import { ClanFormation } from '#social/clan/formation/ClanFormation';
import type { Goods } from '#social/clan/goods/goods';
import { ClanHall } from '#social/clan/hall/ClanHall';
import type { ClanRecord, Membership, MembershipChange } from '#social/clan/membership';
import { ClanRefund } from '#social/clan/refund/ClanRefund';
import { ClanLoad, type LoadReply } from '#social/clan/requests/ClanLoad';
import { ClanRequests, type WriteReply } from '#social/clan/requests/ClanRequests';
import { type LoadName, routeOf, type WriteName } from '#social/clan/requests/clanRoutes';
import { ClanShop } from '#social/clan/shop/ClanShop';
import { ClanTasks } from '#social/clan/task/ClanTasks';
import { ClanTree } from '#social/clan/tree/ClanTree';
import { ClanTrial } from '#social/clan/trial/ClanTrial';
import { ClanTribute } from '#social/clan/tribute/ClanTribute';
import { ClanWarehouse } from '#social/clan/warehouse/ClanWarehouse';

const [COOLDOWN, COOLDOWN_LEFT] = [39012, 39033];
const farewells: Record<string, string> = { DISSOLVE_CLAN: '宗门已解散。', LEAVE_CLAN: '您已退出宗门。' };
const BANISHED = '您已被驱逐出宗门。';

const lookedAt = [ViewConst.ClanTree, ViewConst.ClanFormation, ViewConst.ClanMartialArena];

/** The door to the clan: what the player is there, and the facilities, each of which has a class and a folder of its own. */
export class ClanController extends BaseController {
  userInfo!: UserInfo;
  membership: Membership = {};
  readonly view = new ClanView(this, LayerManager.UI_Main);
  readonly requests = new ClanRequests(this);
  private readonly windows: number[] = [];
  private readonly confirmations: number[] = [];
  private readonly loads: ClanLoad<object>[] = [];
  /** On the way home, since the clan is no longer the player's. */
  private isLeaving = false;

  readonly entry = new ClanEntry(this);
  readonly hall = new ClanHall(this);
  readonly events = new ClanEvents(this);
  readonly warehouse = new ClanWarehouse(this);
  readonly tree = new ClanTree(this);
  readonly formation = new ClanFormation(this);
  readonly tribute = new ClanTribute(this);
  readonly refund = new ClanRefund(this);
  readonly shop = new ClanShop(this);
  readonly tasks = new ClanTasks(this);
  readonly arena = new ClanArena(this);
  readonly trial = new ClanTrial(this);

  constructor() {
    super();
    new ClanProxy(this).detectPomeloMsg();
    App.ViewManager.register(ViewConst.Clan, this.view);
    this.registerFunc(GameConst.CLAN_INIT, this.viewInit);
    this.registerFunc(GameConst.CLAN_INITED, this.inited);
    this.registerFunc(GameConst.CLAN_TO_HOME, this.toHome);
    this.registerFunc(GameConst.CLAN_MEMBERSHIP_CHANGED, this.onMembershipChanged);
    this.registerFunc(GameConst.COMMON_REFRESH_CURRENCY, this.view.refreshCoinEffe, this.view);
  }

  /** Whether the clan's screen shows. */
  get isHere(): boolean {
    return App.ViewManager.isShow(ViewConst.Clan);
  }

  get isMember(): boolean {
    return this.membership.joined === true;
  }

  get role(): number {
    return toNumber(this.membership.role);
  }

  /** Leader and elders manage the clan. */
  get isOfficer(): boolean {
    return this.isMember && (this.role === ClanRole.LEADER || this.role === ClanRole.ELDER);
  }

  // ---- What a facility is made of

  /** A window of members: it closes when the player loses the clan. */
  addWindow(key: number, Window: new (clan: BaseController, layer: BaseSpriteLayer) => BaseSpriteView): void {
    App.ViewManager.register(key, new Window(this, LayerManager.UI_Popup));
    this.windows.push(key);
  }

  /** The window of a question, for `confirm`. */
  addConfirmation(key: number): void {
    this.addWindow(key, ConfirmWin);
    this.confirmations.push(key);
  }

  /** Asks the player. A write closes the window; while another one is under way, it stays open and does nothing. */
  confirm(key: number, btnTitle: string, text: string, run: () => void): void {
    this.view.showConfirmWin(key, btnTitle, App.StringUtils.replaceSymbol(text), run);
  }

  closeConfirmations(): void {
    for (const key of this.confirmations) App.ViewManager.close(key);
  }

  /** Something that the server tells, with the window that shows it. */
  load<Data extends object>(name: LoadName, reply: LoadReply<Data>): ClanLoad<Data> {
    const load = new ClanLoad(this, name, reply);
    this.loads.push(load as unknown as ClanLoad<object>);
    return load;
  }

  /** Changes something on the server, once, whatever becomes of the answer. */
  write<Data extends object>(name: WriteName, body: object, reply: WriteReply<Data>): void {
    this.requests.write(name, body, reply);
  }

  showTip(text: string): void {
    this.view.showTip(App.StringUtils.replaceSymbol(text));
  }

  /** Shows what the player has got for his contribution; the server has booked it. */
  showGain({ itemId, quality }: Goods, count: number): void {
    if (!this.isHere) return;
    const rewards = [{ itemId: readText(itemId), val: count, quality: readWhole(quality, 1) }];
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_BONUS, rewards);
  }

  showError(answer: Answer | null): void {
    // Whoever restores a lost connection tells the player of it.
    if (answer?.connection) return;
    this.view.showTip(this.getErrorMessage(answer, String(failureCode(answer ?? {}))));
  }

  private getErrorMessage(answer: Answer | null, code: string): string {
    const seconds = toNumber(answer?.data?.remainingSeconds);
    if (code !== String(COOLDOWN) || !Number.isSafeInteger(seconds) || seconds <= 0) return this.view.getGameMsg(code);
    return fillMessage(COOLDOWN_LEFT, {
      hours: Math.floor(seconds / 3600),
      minutes: Math.floor((seconds % 3600) / 60),
      seconds: seconds % 60,
    });
  }

  // ---- Membership

  /** What any answer tells beside its own news. */
  learn(name: LoadName | WriteName, data?: { membership?: Membership; contributionBalance?: unknown }): void {
    const { membership, balance } = routeOf(name);
    if (membership) {
      this.setMembership(data?.membership);
      this.hall.followRole();
    }
    if (balance) this.view.setContributionBalance(data?.contributionBalance);
  }

  /** None stands for a player without a clan. */
  setMembership(known?: Membership | null): void {
    const { role } = this;
    const membership = known ?? {};
    this.membership = membership;
    if (this.userInfo) membership.playerId = String(this.userInfo.id);
    if (this.role !== role) this.requests.pending.forget('transferLeader');
    this.view.setMembership(membership);
  }

  private onMembershipChanged({ membership, changeType }: MembershipChange): void {
    const farewell = farewells[changeType || this.hall.farewell];
    this.requests.markChange();
    this.setMembership(membership);
    App.ViewManager.close(ViewConst.ClanQuitConfirm);
    if (this.isMember) {
      this.hall.followRole();
      this.hall.members.renew();
      return;
    }
    if (farewell) this.requests.release();
    // Who was lent by members, or to them, goes home.
    tell('Common', GameConst.COMMON_REFRESH_FIGHTER);
    this.forget();
    if (!this.isHere || this.isLeaving) return;
    this.view.showTip(farewell ?? BANISHED);
    this.toHome();
  }

  /** Nothing of the clan stays open, and no answer of its server counts any more. */
  private forget(): void {
    for (const key of this.windows) App.ViewManager.close(key);
    for (const load of this.loads) load.reset();
    this.requests.pending.forgetAll();
    this.hall.farewell = '';
  }

  /** Another account has signed in. */
  forgetAll(): void {
    this.forget();
    this.requests.reset();
    this.entry.reset();
    this.trial.forget();
    this.membership = {};
  }

  // ---- The clan's screen

  private viewInit(userInfo: UserInfo, clan?: ClanRecord, membership?: Membership): void {
    this.userInfo = userInfo;
    this.isLeaving = false;
    this.setMembership(membership);
    App.ViewManager.open(ViewConst.Clan, userInfo, clan, this.membership);
    this.trial.arrive();
  }

  private inited(): void {
    this.applyControllerFunc(ControllerConst.Login, GameConst.LOGIN_HIDE_LOGO);
    this.requestHeader();
    this.warehouse.stock.refresh();
    App.ViewManager.prepare(...lookedAt);
  }

  /** The newest message and the currency. */
  private requestHeader(): void {
    loadChatLine(this);
    loadBalances(this, this.userInfo);
  }

  /** After a lost connection: the answers that it has cost are asked for again. */
  renew(): void {
    if (this.isLeaving) {
      this.toHome();
      return;
    }
    this.entry.renew();
    this.requestHeader();
    for (const load of this.loads) load.renew();
  }

  private toHome(): void {
    this.isLeaving = true;
    for (const key of this.windows) App.ViewManager.close(key);
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME);
  }
}
