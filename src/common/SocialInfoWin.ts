/*
 * Shows another player's profile and offers to befriend, block, remove, challenge or report him.
 * The handlers are wired once in initUI and read the player's id and name at the tap, so open has
 * to store both anew each time. Drawing is left to a ProfilePanel without deeds. The raises come
 * separately through loadBuffs, which must follow open because showing the leader empties their
 * list. Requests go to the chat and dispatch controllers.
 */
import { ProfilePanel } from '#common/ProfilePanel';
import { ChallengeType } from '#consts/ChallengeType';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import type { Raise } from '#display/abilityRows';
import type { Worn } from '#display/wornSlot';
import { BaseWin } from '#framework/BaseWin';
import { hears } from '#framework/hears';
import { LangResService } from '#framework/LangResService';
import type { CharRecord } from '#model/CharRecord';
import { type Id, readList, readText } from '#model/readRecord';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/**
 * The flags may come as text or number, hence toNumber before they are compared.
 */
export interface SocialProfile {
  name?: string;
  cultLv?: NumberLike;
  friend?: NumberLike;
  black?: NumberLike;
}

interface SocialBuff {
  itemId?: Id;
  val?: unknown;
}

type SocialDeed = typeof GameConst.CHAT_FRIEND | typeof GameConst.CHAT_BLACK | typeof GameConst.CHAT_UNFRIEND;

/** Another player's profile, and what one may do about him. */
export class SocialInfoWin extends BaseWin {
  declare protected _view: ComponentMap['cmpScoialInfo'];
  private panel!: ProfilePanel;
  /**
   * Kept in the form it arrived in; complain turns it into text for its message.
   */
  private playerId: Id = '';
  private playerName = '';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpScoialInfo');
    // Null deeds: nothing in the panel reacts to a tap.
    this.panel = new ProfilePanel(this._view.get('cmpInfo'), null);
    this._view.get('cmpInfo').get('btnChangeName').visible = false;
    // Two groups of buttons, of which showDeeds makes one visible at a time.
    const [stranger, friend] = [this._view.get('cmpNormalAct'), this._view.get('cmpFriendAct')];
    stranger.get('btnFriend').onTap = () => this.toChat(GameConst.CHAT_FRIEND);
    stranger.get('btnBlack').onTap = () => this.toChat(GameConst.CHAT_BLACK);
    friend.get('btnRm').onTap = () => this.toChat(GameConst.CHAT_UNFRIEND);
    friend.get('btnChallenge').onTap = () => this.challenge();
    stranger.get('btnComplain').onTap = friend.get('btnComplain').onTap = () => this.complain();
  }

  override open(
    key: number,
    id: Id,
    profile: SocialProfile,
    leader: CharRecord | null | undefined,
    amulet: Worn | null,
    team: Worn[],
  ): void {
    super.open(key);
    this.playerId = id;
    this.playerName = readText(profile.name);
    // A missing leader is replaced by an empty record here and below, so the window still opens
    // with name and team.
    this.panel.showLeader(this.playerName, profile.cultLv, leader ?? {});
    this.panel.showSkills(leader?.skills ?? []);
    this.panel.showGear((leader?.equipment ?? {}) as Record<string, Worn | null>, amulet);
    this.panel.showTeam(team);
    // A blocked friend counts as a stranger: friend 1 with black 0 gives the friend's buttons,
    // friend 1 with black 1 the stranger's.
    this.showDeeds(toNumber(profile.friend) === 1 && toNumber(profile.black) === 0);
    this.showWin(true);
  }

  override close(...args: unknown[]): void {
    // The figure leaves before the base class closes the window.
    this.panel.leave();
    super.close(...args);
  }

  /** Only what raises characters counts here, not what raises buildings. */
  loadBuffs(leader: CharRecord | null | undefined, buffs?: SocialBuff[] | null): void {
    const table = LangResService.getGameObjs<{ owner?: string; oid?: number }>(EntityType.BUFF);
    // The filter has to run before the sort: it drops ids that the table doesn't know, and the
    // sort then reads oid from the entries without a check. Raises with oid 7, 2 and 5 end up as
    // 2, 5, 7.
    const raises = readList(buffs)
      .map(({ itemId, val }) => ({ id: readText(itemId), val }))
      .filter(({ id }) => table[id]?.owner === 'char')
      .sort((a, b) => toNumber(table[a.id].oid) - toNumber(table[b.id].oid))
      .map(({ id, val }): Raise => [id, val]);
    this.panel.showAbilities(leader ?? {}, raises);
  }

  private showDeeds(isFriend: boolean): void {
    const [stranger, friend] = [this._view.get('cmpNormalAct'), this._view.get('cmpFriendAct')];
    stranger.visible = !isFriend;
    friend.visible = isFriend;
    // These three depend on whether the chat hears the message. Challenge and complaint aren't
    // checked here.
    stranger.get('btnFriend').enabled = hears('Chat', GameConst.CHAT_FRIEND);
    stranger.get('btnBlack').enabled = hears('Chat', GameConst.CHAT_BLACK);
    friend.get('btnRm').enabled = hears('Chat', GameConst.CHAT_UNFRIEND);
  }

  /** Tells what has come of it. */
  private toChat(deed: SocialDeed): void {
    // The window hides right after the request and doesn't wait for an answer.
    this.applyControllerFunc(ControllerConst.Chat, deed, this.playerId, this.playerName);
    this.hide();
  }

  /**
   * Unlike the chat deeds, this one and complain leave the window open.
   */
  private challenge(): void {
    const rival = [this.playerId, this.playerName, ChallengeType.FRIEND] as const;
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_CHALLENGE_INIT, ...rival);
  }

  private complain(): void {
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_COMPLAIN, readText(this.playerId));
  }
}
