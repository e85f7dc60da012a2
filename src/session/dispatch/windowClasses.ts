/*
 * Pairs each shared window's key from `ViewConst` with the class that is constructed for it and
 * the layer it belongs to, in the order key, class, layer. The rows are plain data: nothing is
 * constructed here, but importing the table loads the module of every class in it. A class may
 * stand under several keys: `AlertWin` has four, two on `UI_Popup` and two on `UI_Tips`, so a
 * change to that class reaches all four. Keys that `windowRoutes` opens through a `feature`, such
 * as `ViewConst.ChallengeInit`, have no row here.
 */
import { AccessoryInfoWin } from '#common/AccessoryInfoWin';
import { AlertWin } from '#common/AlertWin';
import { BonusWin } from '#common/BonusWin';
import { BossInfoWin } from '#common/BossInfoWin';
import { CharDespWin } from '#common/CharDespWin';
import { ComplainWin } from '#common/ComplainWin';
import { OfflineWin } from '#common/OfflineWin';
import { ReconnectView } from '#common/ReconnectView';
import { TotalChgView } from '#common/TotalChgView';
import { ViewConst } from '#consts/ViewConst';
import { ChallengeWin } from '#fights/challenge/ChallengeWin';
import type { WindowRow } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { RecipeWin } from '#growth/alchemy/RecipeWin';
import { AmuletDespWin } from '#growth/amulet/AmuletDespWin';
import { BagWin } from '#growth/bag/BagWin';
import { BItemMDetail4UseWin } from '#growth/bag/BItemMDetail4UseWin';
import { BItemMDetailWin } from '#growth/bag/BItemMDetailWin';
import { BItemSDetailWin } from '#growth/bag/BItemSDetailWin';
import { RecipeInfolWin } from '#growth/bag/RecipeInfolWin';
import { CrusadeInfoWin } from '#places/home/CrusadeInfoWin';
import { UnionWin } from '#places/home/UnionWin';
import { SettingView } from '#setting/SettingView';
import { ChgNameWin } from '#social/char/ChgNameWin';

/**
 * The layers are read once, when this module is first evaluated, so `LayerManager` must hold them
 * by then. The rows keep the values read here; assigning another layer to `LayerManager`
 * afterwards would not reach them.
 */
const { UI_Main, UI_Popup, UI_Tips } = LayerManager;

/** The windows that several features open. The hub makes them and is their controller. Those on `UI_Tips` outlast the scene. */
export const windowClasses: WindowRow[] = [
  [ViewConst.Setting, SettingView, UI_Popup],
  [ViewConst.CommonReconnect, ReconnectView, UI_Tips],
  [ViewConst.CommonOffline, OfflineWin, UI_Tips],
  [ViewConst.CommonChgName, ChgNameWin, UI_Popup],
  [ViewConst.CommonTotalChg, TotalChgView, UI_Tips],
  [ViewConst.CommonComplain, ComplainWin, UI_Tips],
  [ViewConst.Bonus, BonusWin, UI_Tips],
  [ViewConst.CommonAccessory, AccessoryInfoWin, UI_Main],
  [ViewConst.CommonAmuletDesp, AmuletDespWin, UI_Popup],
  [ViewConst.CommonCharDesp, CharDespWin, UI_Popup],
  [ViewConst.CommonBossInfo, BossInfoWin, UI_Main],
  [ViewConst.CommonAlert, AlertWin, UI_Popup],
  [ViewConst.HomeCrusade, CrusadeInfoWin, UI_Main],
  [ViewConst.HomeUnion, UnionWin, UI_Main],
  [ViewConst.ChallengeWin, ChallengeWin, UI_Popup],
  [ViewConst.BagWin, BagWin, UI_Popup],
  [ViewConst.BagItemMDetail, BItemMDetailWin, UI_Popup],
  [ViewConst.BagItemMDetail4Use, BItemMDetail4UseWin, UI_Popup],
  [ViewConst.BagItemSDetail, BItemSDetailWin, UI_Popup],
  [ViewConst.BagRecipeInfo, RecipeInfolWin, UI_Popup],
  [ViewConst.LeaderRecipe, RecipeWin, UI_Popup],
  [ViewConst.CommonPayFailed, AlertWin, UI_Popup],
  [ViewConst.CommonAgeAlert, AlertWin, UI_Tips],
  [ViewConst.CommonTimeAlert, AlertWin, UI_Tips],
];
