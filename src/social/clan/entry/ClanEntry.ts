/*
 * Finds out whether the player belongs to a clan, then leads him into its scene or shows the clans
 * that he may join. Entering, refreshing and renewing all go through ask, which allows one
 * question at a time and drops or repeats answers that no longer fit. Joining and founding are
 * writes whose answers carry the clan and the membership, so they go straight to enterClanScene
 * without asking again.
 */
import { ConfirmWin } from '#common/ConfirmWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { WayOut } from '#fights/modes/WayOut';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { sendApplyFunc } from '#framework/sceneRouter';
import { readList, readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { takeBalances } from '#rules/balances';
import { toNumber } from '#rules/toNumber';
import type { ClanController } from '#social/clan/ClanController';
import { ClanWin } from '#social/clan/entry/ClanWin';
import { CreateClanWin } from '#social/clan/entry/CreateClanWin';
import type { ClanRecord, Membership } from '#social/clan/membership';
import { isSuccess } from '#social/clan/requests/answers';

const { UI_Popup } = LayerManager;
const NOT_JOINED = 39013;
const MUSIC = 'homeland';

interface EntryState {
  membership?: Membership;
  clan?: ClanRecord;
  clans?: ClanRecord[];
}

/** The way into the clan: into the player's own, or over the list of all to one that he joins or founds. */
export class ClanEntry {
  private readonly list: ClanWin;
  private readonly wayOut: WayOut;
  /**
   * True from the sending of a question until its answer, whatever that is; further questions are
   * ignored meanwhile.
   */
  private isAsking = false;

  constructor(private readonly clan: ClanController) {
    this.wayOut = new WayOut(clan);
    this.list = new ClanWin(clan, UI_Popup);
    App.ViewManager.register(ViewConst.ClanList, this.list);
    App.ViewManager.register(ViewConst.ClanCreate, new CreateClanWin(clan, UI_Popup));
    App.ViewManager.register(ViewConst.ClanJoinConfirm, new ConfirmWin(clan, UI_Popup));
    clan.registerFunc(GameConst.CLAN_ENTRY, this.entry, this);
    clan.registerFunc(GameConst.CLAN_REFRESH_LIST, this.refreshList, this);
    clan.registerFunc(GameConst.CLAN_SHOW_CREATE, this.showCreate, this);
    clan.registerFunc(GameConst.CLAN_JOIN, this.joinClan, this);
    clan.registerFunc(GameConst.CLAN_CREATE, this.createClan, this);
  }

  /** The connection was lost while the clan's screen showed. */
  renew(): void {
    // A player who is still a member gets his clan drawn anew. Otherwise the empty object reports
    // that he has no membership.
    this.ask('getEntryState', () => this.clan.applyFunc(GameConst.CLAN_MEMBERSHIP_CHANGED, {}));
  }

  /** Another account has signed in. */
  reset(): void {
    // Without this, a question left over from the former account would block the first one of the
    // new.
    this.isAsking = false;
  }

  private entry(userInfo: UserInfo): void {
    this.clan.userInfo = userInfo;
    this.ask('getEntryState', (clans) => App.ViewManager.open(ViewConst.ClanList, ViewConst.ClanList, clans));
  }

  private refreshList(): void {
    // A write under way may change the list, so it isn't fetched until that is over.
    if (!this.clan.requests.isWriting()) this.ask('refreshList', (clans) => this.list.loadList(clans));
  }

  private ask(name: 'getEntryState' | 'refreshList', showOthers: (clans: ClanRecord[]) => void): void {
    if (this.isAsking) return;
    const { requests } = this.clan;
    const { SceneManager } = App;
    this.isAsking = true;
    const stopWaiting = requests.wait();
    // Remembers the present visit, so that the answer can tell whether the player has gone
    // elsewhere.
    const hasLeft = SceneManager.watchVisit();
    // The callback reads turn, so it may run only after send has returned.
    const turn = requests.send(name, {}, (answer) => {
      // Both are released before any return below, or a failed or late answer would leave the
      // entry blocked and the player waiting.
      this.isAsking = false;
      stopWaiting();
      if (hasLeft()) return;
      if (!isSuccess(answer)) {
        this.clan.showError(answer);
        this.stay();
        return;
      }
      // Something changed after the question was sent, so the answer may be out of date. The same
      // question is put again, which works because isAsking is false by now.
      if (requests.hasChangedSince(turn)) {
        this.ask(name, showOthers);
        return;
      }
      requests.pending.clearShownBy(name, turn);
      const { membership, clan, clans }: EntryState = answer.data ?? {};
      if (membership?.joined === true) this.enterClanScene(clan, membership);
      else {
        // In a fight of the clan's own there is no place for the list: he gets a tip, and stay
        // leads him home.
        if (App.SceneManager.traits.fight === 'own') this.clan.view.showTipByCode(NOT_JOINED);
        else showOthers(readList(clans));
        this.stay();
      }
    });
  }

  /** Where the player is, the menu shows it again. From a fight that is over only the way home leads on. */
  private stay(): void {
    if (App.SceneManager.traits.fight === 'own') this.wayOut.go(GameConst.DISPATCH_TO_HOME);
    else sendApplyFunc(GameConst.COMMON_SET_BOTTOM_ENTRY);
  }

  private showCreate(): void {
    if (!this.clan.requests.isWriting()) App.ViewManager.open(ViewConst.ClanCreate, ViewConst.ClanCreate);
  }

  private joinClan({ id }: ClanRecord): void {
    const clanId = readText(id);
    // Leaves the question open if there is no id or another write is under way, since it is closed
    // only after this check.
    if (!clanId || this.clan.requests.isWriting()) return;
    App.ViewManager.close(ViewConst.ClanJoinConfirm);
    this.clan.write<EntryState>(
      'joinClan',
      { clanId },
      { done: (data) => this.enterClanScene(data.clan, data.membership), reload: () => this.refreshList() },
    );
  }

  /**
   * Spaces around the name and the description are cut off before they are sent.
   */
  private createClan(name = '', desp = ''): void {
    this.clan.write<EntryState & { gold?: unknown }>(
      'createClan',
      { name: name.trim(), desp: desp.trim() },
      {
        done: ({ clan, membership, gold }, answer) => {
          // A gold that is missing or not a whole number becomes NaN or fails the check, and the
          // balance stays as it is. Otherwise it is taken over before the scene changes.
          if (Number.isSafeInteger(toNumber(gold, Number.NaN))) takeBalances(this.clan.userInfo, answer, { gold });
          this.enterClanScene(clan, membership);
        },
        reload: () => this.refreshList(),
      },
    );
  }

  /**
   * Accepts a missing clan or membership and puts an empty object in its place.
   */
  private enterClanScene(record: ClanRecord | null | undefined, membership: Membership = {}): void {
    const clan = record ?? {};
    const { ClanJoinConfirm, ClanCreate, ClanList } = ViewConst;
    for (const key of [ClanJoinConfirm, ClanCreate, ClanList]) App.ViewManager.close(key);
    this.clan.setMembership(membership);
    // The membership is set by now, for the screen that is drawn here. Elsewhere both records
    // travel with the change of scene.
    if (this.clan.isHere) this.clan.view.showClan(clan);
    else {
      const { Dispatch } = ControllerConst;
      this.clan.applyControllerFunc(Dispatch, GameConst.DISPATCH_TO_SCENE, 'Clan', [clan, membership], MUSIC);
    }
  }
}
