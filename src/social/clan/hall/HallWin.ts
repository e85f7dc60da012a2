import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { BaseWin } from '#framework/BaseWin';
import type { EventTab } from '#social/clan/event/EventTab';
import type { EventPage } from '#social/clan/event/events';
import type { HallTab } from '#social/clan/hall/HallTab';
import type { MemberRecord } from '#social/clan/hall/members';
import type { Membership } from '#social/clan/membership';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const QUESTIONS = {
  leave: '退出宗门后将进入24小时离宗冷却，宗门贡献会保留在原宗门且无法在其他宗门使用。确定退出当前宗门吗？',
  dissolve: '解散后宗门立即失效，宗门物品按规则返还，贡献记录继续保留。确定解散宗门吗？',
};

const ROW_GAP = 5;
const CELL_GAP = 14;

/** The buttons of the tab strip, by its pages. */
const buttons = { event: 'btnInfo', warehouse: 'btnWarehouse', task: 'btnTask' };

/** The clan's hall: a list under each tab, of which that of the members comes first. */
export abstract class HallWin extends BaseWin {
  declare protected _view: ComponentMap['winClanHallS'];
  protected membership: Membership = {};
  protected members: MemberRecord[] = [];
  /** By the page of the tab strip. */
  protected abstract readonly tabs: Record<string, HallTab>;
  protected abstract readonly events: EventTab;

  override open(key: number, membership: Membership, members: MemberRecord[]): void {
    super.open(key);
    for (const tab of Object.values(this.tabs)) tab.reset?.();
    this._view.get('cmpType').pages('ctrlType').selectedPage = 'member';
    this.loadList(members, membership);
    this._view.get('listItems').scrollTo(0);
    this.showWin(true);
  }

  /** Whether the player looks at this tab now. */
  shows(page: string): boolean {
    return this.isShow() && this.page === page;
  }

  loadList(members: MemberRecord[] = [], membership = this.membership): void {
    this.members = members;
    this.membership = membership;
    // First the rows: without its foot the hall has room for more of them.
    this.redraw('member');
    this.takeMembership();
  }

  // ---- What has happened

  /** Where the page begins that follows the last one. */
  get eventCursor(): string {
    return this.events.cursor;
  }

  loadEvents(page: EventPage, cursor: string): void {
    this.events.load(page, cursor);
    this.redraw('event');
  }

  /** What an officer has decided shows in the first page. */
  reloadEvents(): void {
    this.events.enter();
  }

  failEvents(): void {
    this.events.fail();
    this.redraw('event');
  }

  /** Whether the player may leave here, and how. */
  protected abstract farewell(): keyof typeof QUESTIONS | null;

  protected takeMembership(membership?: Membership): void {
    if (membership) this.membership = membership;
    const farewell = this.farewell();
    const button = this._view.get('btnQuit');
    button.visible = farewell !== null;
    this._view.pages('foot').selectedPage = farewell ? 'quit' : 'none';
    if (farewell) button.title = farewell === 'dissolve' ? '解散宗门' : '退出宗门';
  }

  /** Draws the list anew if it is that of the page. */
  protected redraw(page: string): void {
    if (page !== this.page) return;
    const count = this.tab.count();
    const list = this._view.get('listItems');
    list.columns = this.tab.columns ?? 1;
    list.gap = list.columns > 1 ? CELL_GAP : ROW_GAP;
    list.count = count;
    list.visible = count > 0;
    this._view.get('cmpNull').visible = !count && !this.tab.isLoading;
  }

  protected get page(): string {
    return this._view.get('cmpType').pages('ctrlType').selectedPage!;
  }

  protected get tab(): HallTab {
    return this.tabs[this.page];
  }

  /** Once the component stands. */
  protected prepare(): void {
    const list = this._view.get('listItems');
    list.itemFor = (index) => this.tab.itemFor(index);
    list.render = (index, row) => this.tab.render(index, row);
    list.onItemTap = (index) => this.tab.onItemTap?.(index);
    list.scroll.onScroll = () => this.tab.onScroll?.(list.scroll.shareY);
    this._view.get('cmpType').pages('ctrlType').onChange = () => this.showTab();
    this._view.get('btnQuit').onTap = () => this.askToLeave();
    for (const [page, name] of Object.entries(buttons)) {
      const button = this._view.get('cmpType').find(name);
      if (button) button.visible = page in this.tabs;
    }
  }

  private showTab(): void {
    this.tab.enter?.();
    this.redraw(this.page);
    this._view.get('listItems').scrollTo(0);
  }

  private askToLeave(): void {
    const farewell = this.farewell();
    if (!farewell) return;
    const run = () => this.applyFunc(GameConst.CLAN_QUIT);
    this.showConfirmWin(ViewConst.ClanQuitConfirm, farewell === 'dissolve' ? '解散' : '退出', QUESTIONS[farewell], run);
  }
}
