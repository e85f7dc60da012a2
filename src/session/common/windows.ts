import { AccessoryUpgradedWin } from '#common/AccessoryUpgradedWin';
import { CharInfoWin } from '#common/CharInfoWin';
import { LeaderInfoWin } from '#common/LeaderInfoWin';
import { SocialInfoWin } from '#common/SocialInfoWin';
import { SpeedUpWin } from '#common/SpeedUpWin';
import { ViewConst } from '#consts/ViewConst';
import { DefendConfirmWin } from '#fights/defend/DefendConfirmWin';
import type { BaseController } from '#framework/BaseController';
import type { BaseSpriteLayer } from '#framework/BaseSpriteLayer';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import { LayerManager } from '#framework/LayerManager';

type Window = new (controller: BaseController, layer: BaseSpriteLayer) => BaseSpriteView;

const { UI_Main, UI_Popup } = LayerManager;

/** Windows of the whole session. The session-wide controller makes them and is their controller. */
export const windows: [key: number, window: Window, layer: BaseSpriteLayer][] = [
  [ViewConst.CommonAccessoryUpgraded, AccessoryUpgradedWin, UI_Main],
  [ViewConst.CommonAmuletSpeedUp, SpeedUpWin, UI_Popup],
  [ViewConst.CommonCharInfo, CharInfoWin, UI_Main],
  [ViewConst.CommonCharSpeedUp, SpeedUpWin, UI_Popup],
  [ViewConst.CommonDefendInfo, DefendConfirmWin, UI_Popup],
  [ViewConst.CommonHorseSpeedUp, SpeedUpWin, UI_Popup],
  [ViewConst.CommonLeaderInfo, LeaderInfoWin, UI_Main],
  [ViewConst.CommonSkillSpeedUp, SpeedUpWin, UI_Popup],
  [ViewConst.CommonSocialInfo, SocialInfoWin, UI_Main],
];
