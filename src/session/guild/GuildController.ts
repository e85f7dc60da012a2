/*
 * Takes a new player from the choice of a leader to the first battle, in two requests one after
 * the other. The view sends `GUILD_LEADER_SEL`, `setLeader` has the leader created, `takeLeader`
 * writes the answer into the player's data, and `toAssault` fetches the battle and hands it to the
 * hub. `_userInfo` carries the state between the steps: a leader in it means that the first
 * request is done. The loading screen stays up across both requests and comes down in `toAssault`
 * or in `refuse`.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import type { Gender } from '#consts/Gender';
import { GlobalCfg } from '#consts/GlobalCfg';
import type { JoinerType } from '#consts/JoinerType';
import { OnboardingStage } from '#consts/OnboardingStage';
import { ViewConst } from '#consts/ViewConst';
import { after } from '#engine/timers';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { askPatiently } from '#net/askPatiently';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { GuildView } from '#session/guild/GuildView';
import { prepareFirstLand } from '#session/prepareFirstLand';

const { PLAYER_CITY_ID, TWEEN_TIME } = GlobalCfg;

/** Creates the leader of a new player and leads on to the first battle. */
export class GuildController extends BaseController {
  private readonly _view = new GuildView(this, LayerManager.UI_Main);
  private _userInfo!: UserInfo;

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Guild, this._view);
    this.registerFunc(GameConst.GUILD_INIT, this.guildInit);
    this.registerFunc(GameConst.GUILD_INITED, this.inited);
    this.registerFunc(GameConst.GUILD_LEADER_SEL, this.setLeader);
  }

  private guildInit(userInfo: UserInfo): void {
    this._userInfo = userInfo;
    App.ViewManager.open(ViewConst.Guild, userInfo);
  }

  private inited(): void {
    App.pomelo!.notify('player.playerHandler.reqGuild', {});
    this.applyControllerFunc(ControllerConst.Login, GameConst.LOGIN_HIDE_LOGO);
    prepareFirstLand();
  }

  /**
   * The default for `gender` is read at each call, so `guildInit` must have set `_userInfo`
   * before.
   */
  private setLeader(type: JoinerType, gender: Gender = this._userInfo.gender): void {
    // Nothing more can be tapped until the first battle begins, or until the server refuses.
    App.EasyLoading.showLoading();
    // Created before, only the battle couldn't be had.
    if (this._userInfo.leader) {
      this.toAssault();
      return;
    }
    const body = { gender, type, onboardingV2: this._userInfo.onboardingV2 };
    askPatiently('char.charHandler.setLeader', body, (answer) => {
      // An answer without error may still lack the character; the list of skills is checked before
      // anything is written, so a refusal leaves the player's data as it was.
      if (answer.error || !Array.isArray(answer.char?.skills)) this.refuse(answer);
      else {
        this.takeLeader(gender, answer);
        after(TWEEN_TIME, () => this.toAssault());
      }
    });
  }

  private takeLeader(gender: Gender, { char, partner, lottery, lotteryLv, onboardingStage }: Answer): void {
    const { _userInfo } = this;
    Object.assign(_userInfo, { gender, lottery: toNumber(lottery), lotteryLv: readWhole(lotteryLv, 1) });
    // Must be written before `toAssault`, which chooses its route by this stage. An answer without
    // a number keeps the old stage.
    if (typeof onboardingStage === 'number') _userInfo.onboardingStage = onboardingStage as OnboardingStage;
    // Only an empty team is filled; members already there stay.
    if (!_userInfo.team.length) UserinfoUtils.refreshAllTeamMember(_userInfo, [partner]);
    UserinfoUtils.refreshLeader(_userInfo, char);
  }

  private toAssault(): void {
    const { onboardingV2, onboardingStage } = this._userInfo;
    const isFirst = onboardingV2 && onboardingStage === OnboardingStage.NEED_FIRST_ASSAULT;
    const route = `city.cityHandler.${isFirst ? 'getFirstAssault' : 'getAssaultInfo'}`;
    askPatiently(route, { city: PLAYER_CITY_ID }, (answer) => {
      // The staged battle needs a string from the server, so a missing or numeric id is refused.
      // An ordinary battle gets the empty string, which also overwrites an older id below.
      const battleId = isFirst ? answer.battleId : '';
      if (answer.error || !Array.isArray(answer.chars) || typeof battleId !== 'string') {
        this.refuse(answer);
        return;
      }
      App.EasyLoading.hideLoading();
      this._userInfo.onboardingBattleId = battleId;
      const { Dispatch } = ControllerConst;
      this.applyControllerFunc(Dispatch, GameConst.DISPATCH_TO_ASSAULT, PLAYER_CITY_ID, answer.chars, battleId);
    });
  }

  /** The player may try again. */
  private refuse({ error, code }: Answer): void {
    App.EasyLoading.hideLoading();
    // An error with code 500 shows 500. An error without a code, or a code 200 whose content was
    // unusable, shows `SERVER_ERR`, so a success code is never shown as the reason.
    this._view.showTipByCode((error ? code : null) ?? GameConst.SERVER_ERR);
  }
}
