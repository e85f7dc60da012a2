/*
 * Writes gold and diamonds into the currency bar, either at once or as a running count, and
 * connects the plus buttons with the shop. All amounts end up in two text fields, and a count
 * takes its starting point from the text shown there. Writing at once therefore also stops a count
 * that still runs on the same field.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { shortNumber } from '#display/texts';
import { stopTweens } from '#engine/tween';
import { App } from '#framework/App';
import { WindowEffects } from '#framework/WindowEffects';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIText } from '#ui/UIText';

type CurrencyBar = ComponentMap['currencyBar'];

/** Greater amounts are shown at once. */
const COUNTED = 10_000;

/** Shows both amounts and lets their buttons lead to the shop. */
export function setCurrency(bar: CurrencyBar, gold: number, diamond: number): void {
  const [goldPart, diamondPart] = [bar.get('cmpGold'), bar.get('cmpDiamond')];
  showAmount(goldPart.get('txtVal'), shortNumber(gold));
  showAmount(diamondPart.get('txtVal'), shortNumber(diamond));
  // Assigned anew on each call, so repeated filling leaves one handler per button.
  goldPart.get('btnAdd').onTap = () => openShop(EntityType.GOLD);
  diamondPart.get('btnAdd').onTap = () => openShop(EntityType.DIAMOND);
}

export function setGold(bar: CurrencyBar, gold: number): void {
  // Written in full, unlike `setCurrency`, which shortens: 20000 stays "20000" here.
  showAmount(bar.get('cmpGold').get('txtVal'), String(gold));
}

export function setDiamond(bar: CurrencyBar, diamond: number): void {
  showAmount(bar.get('cmpDiamond').get('txtVal'), String(diamond));
}

/** Counts to the new amount. */
export function setGoldEffe(bar: CurrencyBar, gold: number): void {
  countAmount(bar.get('cmpGold').get('txtVal'), gold);
}

export function setDiamondEffe(bar: CurrencyBar, diamond: number): void {
  countAmount(bar.get('cmpDiamond').get('txtVal'), diamond);
}

function countAmount(text: UIText, amount: number): void {
  // A short form stands for some amount beyond those that are counted.
  const shown = text.text ? toNumber(text.text, COUNTED) : 0;
  // An amount equal to the shown one also goes this way, which ends a running count. 10000 itself
  // is still counted. An empty text counts from 0.
  if (amount === shown || amount > COUNTED) showAmount(text, shortNumber(amount));
  else WindowEffects.playNum4Text(text, shown, amount, 0.3, shortNumber);
}

function showAmount(text: UIText, amount: string): void {
  // Comes first, as a count still running would overwrite the new text on its next frame.
  stopTweens(text);
  text.text = amount;
}

function openShop(tab: EntityType): void {
  App.ControllerManager.applyFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_SHOP, tab);
}
