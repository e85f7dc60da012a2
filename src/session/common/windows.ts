import { AccessoryUpgradedWin } from '#common/AccessoryUpgradedWin';
import { ViewConst } from '#consts/ViewConst';
import type { BaseController } from '#framework/BaseController';
import type { BaseSpriteLayer } from '#framework/BaseSpriteLayer';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import { LayerManager } from '#framework/LayerManager';

type Window = new (controller: BaseController, layer: BaseSpriteLayer) => BaseSpriteView;

const { UI_Main } = LayerManager;

/** The windows of the leader's growth. The session-wide controller makes them and is their controller. */
export const windows: [key: number, window: Window, layer: BaseSpriteLayer][] = [
  [ViewConst.CommonAccessoryUpgraded, AccessoryUpgradedWin, UI_Main],
];
