/*
 * Shows how a defence ended, in one of two windows. After a defeat it tells what the attack has
 * cost; after a victory it lists the attacker's cities, and the chosen one can be struck at. Each
 * branch returns its own exit button, so that open sets the way home in one place.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { fillMessage, nameOf, shortNumber } from '#display/texts';
import { FightEndWin } from '#fights/modes/FightEndWin';
import { App } from '#framework/App';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIButton } from '#ui/UIButton';

interface Target {
  cityId?: Id;
  lv?: NumberLike;
}

const NOTHING_CHOSEN = 33023;
const LOSS = 33025;
const MOST_COLUMNS = 4;
/**
 * The width that one column of the list takes.
 */
const PITCH = 133;

/** After a defence. Who has won may strike back at one of the attacker's cities. */
export class DefendEndWin extends FightEndWin {
  override open(
    key: number,
    isWon: boolean,
    city: string,
    targets: Target[] | null | undefined,
    attacker: string,
    wealth: NumberLike,
    attackerId: string,
  ): void {
    super.open(key);
    // Only a victory uses the targets and the attacker's id, only a defeat his name and the
    // wealth.
    const exit = isWon ? this.showTargets(readList(targets), attackerId) : this.showLoss(attacker, city, wealth);
    exit.onTap = () => this.leave(GameConst.DISPATCH_TO_HOME);
  }

  private showLoss(attacker: string, city: string, wealth: NumberLike): UIButton {
    const view = this.showLost('cmpDefendFWin');
    view.get('labNotice').text = fillMessage(LOSS, {
      name: App.StringUtils.replaceSymbol(attacker),
      city: nameOf(EntityType.CITY, city),
      wealth: shortNumber(wealth),
    });
    return view.get('btnExit');
  }

  private showTargets(targets: Target[], attackerId: string): UIButton {
    const view = this.showWon('cmpDefendSWin');
    const list = view.get('listCity');
    // The choice is kept in the list alone; the strike button reads it from there when it is
    // tapped.
    list.onItemTap = (index) => {
      list.selectedIndex = index;
    };
    // At least one column, so that the width is not 0 without targets. Two cities give 2 columns
    // and a width of 266; six give 4 columns and 532, and the other two need a second row.
    list.columns = Math.min(MOST_COLUMNS, Math.max(1, targets.length));
    list.width = list.columns * PITCH;
    // Centred anew, since the width depends on the number of cities.
    list.x = (view.width - list.width) / 2;
    list.showRows('cmpCityBonusItem', targets, showTarget);
    const strike = view.get('btnExcute');
    strike.visible = targets.length > 0;
    strike.onTap = () => {
      // As long as no row is chosen the index finds no target, and the player gets a tip instead
      // of leaving.
      const target = targets[list.selectedIndex];
      if (target) this.leave(GameConst.DISPATCH_TO_ROB, attackerId, readText(target.cityId));
      else this.showTipByCode(NOTHING_CHOSEN);
    };
    return view.get('btnExit');
  }
}

function showTarget(row: ComponentMap['cmpCityBonusItem'], { cityId, lv }: Target): void {
  const id = readText(cityId);
  // city011 becomes cityIcon011.
  row.icon = id.replace('city', 'cityIcon');
  row.get('txtVal').text = nameOf(EntityType.CITY, id);
  row.get('txtLv').text = `${readWhole(lv, 1)}级`;
}
