/*
 * Pairs the key of each session-wide window with the class that draws it and the layer it belongs
 * to. The rows are plain data: nothing is constructed here, and the controller that takes the list
 * works from the classes in it. The key, not the class, tells one row from another, because a
 * class may serve several of them. SpeedUpWin stands under four keys, and CompositeWin under five,
 * four of them on UI_Popup and PartnerUpgrade on UI_Main. A change to such a shared class
 * therefore reaches all of its rows, while a change of layer touches just one.
 */
import { AccessoryUpgradedWin } from '#common/AccessoryUpgradedWin';
import { CharInfoWin } from '#common/CharInfoWin';
import { LeaderInfoWin } from '#common/LeaderInfoWin';
import { SocialInfoWin } from '#common/SocialInfoWin';
import { SpeedUpWin } from '#common/SpeedUpWin';
import { ViewConst } from '#consts/ViewConst';
import { DefendConfirmWin } from '#fights/defend/DefendConfirmWin';
import type { WindowRow } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { AmuletInfoWin } from '#growth/amulet/AmuletInfoWin';
import { AmuletUpgradeRstWin } from '#growth/amulet/AmuletUpgradeRstWin';
import { AmuletUpgradeWin } from '#growth/amulet/AmuletUpgradeWin';
import { AmuletWin } from '#growth/amulet/AmuletWin';
import { CompositeWin } from '#growth/composite/CompositeWin';
import { CompositingWin } from '#growth/composite/CompositingWin';
import { HorseInfoWin } from '#growth/horse/HorseInfoWin';
import { HorseWin } from '#growth/horse/HorseWin';
import { SkillDespWin } from '#growth/skill/SkillDespWin';
import { SkillInfoWin } from '#growth/skill/SkillInfoWin';
import { SkillUpgradeWin } from '#growth/skill/SkillUpgradeWin';
import { SkillUpgradingWin } from '#growth/skill/SkillUpgradingWin';
import { SkillWin } from '#growth/skill/SkillWin';

/**
 * Both layers are read once, when this module loads, and the rows keep those values. LayerManager
 * must have them set by then: an import cycle that ran this module first would break here, and a
 * layer assigned later wouldn't reach the table.
 */
const { UI_Main, UI_Popup } = LayerManager;

/** Windows of the whole session. The session-wide controller makes them and is their controller. */
export const windows: WindowRow[] = [
  [ViewConst.CommonAccessoryUpgraded, AccessoryUpgradedWin, UI_Main],
  [ViewConst.CommonAmuletInfo, AmuletInfoWin, UI_Main],
  [ViewConst.CommonAmuletSpeedUp, SpeedUpWin, UI_Popup],
  [ViewConst.CommonAmuletUpgrade, AmuletUpgradeWin, UI_Popup],
  [ViewConst.CommonAmuletUpgradeRst, AmuletUpgradeRstWin, UI_Popup],
  [ViewConst.CommonAmulets, AmuletWin, UI_Main],
  [ViewConst.CommonCharInfo, CharInfoWin, UI_Main],
  [ViewConst.CommonCharSpeedUp, SpeedUpWin, UI_Popup],
  [ViewConst.CommonDefendInfo, DefendConfirmWin, UI_Popup],
  [ViewConst.CommonHorseInfo, HorseInfoWin, UI_Main],
  [ViewConst.CommonHorseSpeedUp, SpeedUpWin, UI_Popup],
  [ViewConst.CommonLeaderInfo, LeaderInfoWin, UI_Main],
  [ViewConst.CommonSocialInfo, SocialInfoWin, UI_Main],
  [ViewConst.CommonHorses, HorseWin, UI_Main],
  [ViewConst.CommonSkills, SkillWin, UI_Popup],
  [ViewConst.CommonSkillSpeedUp, SpeedUpWin, UI_Popup],
  [ViewConst.CommonSkillUpgrade, SkillUpgradeWin, UI_Main],
  [ViewConst.commonAmuletComposite, CompositeWin, UI_Popup],
  [ViewConst.commonCharComposite, CompositeWin, UI_Popup],
  [ViewConst.commonHorseComposite, CompositeWin, UI_Popup],
  [ViewConst.commonSkillComposite, CompositeWin, UI_Popup],
  [ViewConst.PartnerUpgrade, CompositeWin, UI_Main],
  [ViewConst.PartnerUpgrading, CompositingWin, UI_Main],
  [ViewConst.commonSkillDesp, SkillDespWin, UI_Main],
  [ViewConst.commonSkillInfo, SkillInfoWin, UI_Main],
  [ViewConst.commonSkillUpgrading, SkillUpgradingWin, UI_Popup],
];
