import { offerAgain } from '#common/offerAgain';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { OnboardingStage } from '#consts/OnboardingStage';
import { SceneConsts } from '#consts/SceneConsts';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import { LangResService } from '#framework/LangResService';
import { resumeOfflineScene, resumeScene } from '#framework/sceneRouter';
import { tell } from '#framework/tell';
import type { UserInfo } from '#model/UserInfo';
import { askPatiently } from '#net/askPatiently';
import type { LoginAggregate } from '#session/connection/LoginFlowUtils';
import { bringUp, features, isCurrent } from '#session/features';
import type { LoadingController } from '#session/loading/LoadingController';

const { PLAYER_CITY_ID } = GlobalCfg;

/** Where the newbie guide goes on, as messages to the hub. Each enters its scene anew. */
const newbieScenes: Record<string, [message: number, ...args: unknown[]] | undefined> = {
  [SceneConsts.Explore]: [GameConst.DISPATCH_TO_EXPLORE, PLAYER_CITY_ID, true],
  [SceneConsts.Shop]: [GameConst.DISPATCH_TO_SHOP],
  [SceneConsts.Partner]: [GameConst.DISPATCH_TO_PARTNER, true],
  [SceneConsts.City]: [GameConst.DISPATCH_TO_CITY, 'city030'],
};

/** The first scene after a sign-in. */
export function enterGame(
  controller: BaseController,
  userInfo: UserInfo,
  { player, offlineBonus }: LoginAggregate,
): void {
  limitPlayTime(userInfo);
  const { onboardingV2, onboardingStage, isRecruit, leader } = userInfo;
  if (onboardingV2 && onboardingStage === OnboardingStage.NEED_LEADER) showComic(userInfo);
  else if (goOnboarding(userInfo)) return;
  else if (isRecruit || !leader) showComic(userInfo);
  else if (player?.newbieScene) goToNewbieScene(player.newbieScene);
  else resumeOfflineScene(controller, offlineBonus);
}

/** A minor's time runs wherever he enters. The map keeps it. */
function limitPlayTime(userInfo: UserInfo): void {
  if (!features.Home) return;
  bringUp('Home');
  App.ControllerManager.applyFunc(ControllerConst.Home, GameConst.HOME_TAPTAP_ANTI_SYNC, userInfo);
}

/** The way back after a reconnect. Who has no leader yet goes on with the comic or the choice of one. */
export function returnToGame(controller: BaseController, userInfo: UserInfo, aggregate: LoginAggregate): void {
  const { player, offlineBonus } = aggregate;
  if (isCurrent('Loading')) enterGame(controller, userInfo, aggregate);
  else if (goOnboarding(userInfo) || !userInfo.leader) return;
  else if (isCurrent('Resume')) controller.applyControllerFunc(ControllerConst.Resume, GameConst.RESUME_END);
  else if (player?.newbieScene) goToNewbieScene(player.newbieScene);
  else {
    resumeScene(controller);
    if (offlineBonus) tell('Dispatch', GameConst.DISPATCH_SHOW_OFFLINE_BONUS, offlineBonus);
  }
}

/** The first battle or the first exploration, if the server waits for one of them. */
function goOnboarding(userInfo: UserInfo): boolean {
  if (!userInfo.onboardingV2) return false;
  if (userInfo.onboardingStage === OnboardingStage.NEED_FIRST_ASSAULT) {
    goToFirstAssault(userInfo);
    return true;
  }
  if (userInfo.onboardingStage === OnboardingStage.NEED_FIRST_EXPLORE) {
    tell('Dispatch', GameConst.DISPATCH_TO_EXPLORE, PLAYER_CITY_ID, true);
    return true;
  }
  return false;
}

/** The map has no way to this battle, so that a failure always offers another try. */
function goToFirstAssault(userInfo: UserInfo): void {
  const again = () => goToFirstAssault(userInfo);
  askPatiently('city.cityHandler.getFirstAssault', {}, ({ error, code, connection, chars, battleId, city }) => {
    App.EasyLoading.hideLoading();
    // Whoever restores a lost connection comes here again.
    if (connection) return;
    if (!error && Array.isArray(chars) && typeof battleId === 'string') {
      userInfo.onboardingBattleId = battleId;
      tell('Dispatch', GameConst.DISPATCH_TO_ASSAULT, city || PLAYER_CITY_ID, chars, battleId);
      return;
    }
    const text = LangResService.getGameMsg(error ? code : GameConst.SERVER_ERR);
    if (isCurrent('Loading')) {
      App.ControllerManager.getController<LoadingController>(ControllerConst.Loading)!.offerRetry(text, again);
    } else {
      offerAgain(text, () => {
        App.EasyLoading.showLoading();
        again();
      });
    }
  });
}

function goToNewbieScene(scene: unknown): void {
  tell('Dispatch', ...(newbieScenes[String(scene)] ?? [GameConst.DISPATCH_TO_HOME, undefined, true]));
}

/** The opening comic leads on to the creation of the leader. */
function showComic(userInfo: UserInfo): void {
  if (!features.Cartoon) {
    tell('Dispatch', GameConst.DISPATCH_TO_HOME);
    return;
  }
  bringUp('Cartoon');
  App.SceneManager.runScene(SceneConsts.Cartoon, userInfo, 'opening');
}
