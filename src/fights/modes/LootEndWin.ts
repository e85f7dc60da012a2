import { GameConst } from '#consts/GameConst';
import { FightEndWin } from '#fights/modes/FightEndWin';
import type { BonusItem } from '#model/BonusItem';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** The gold has the whole band to itself. */
const HAUL_SIZE = 1.6;

/** What a theft or a raid has brought, or that a shield was in its way. */
export abstract class LootEndWin extends FightEndWin {
  protected abstract readonly won: 'cmpStealSWin' | 'cmpRobSWin';
  protected abstract readonly lost: 'cmpStealFWin' | 'cmpRobFWin';
  protected override readonly isByHammer = true;

  override open(key: number, isWon: boolean, _city: string, rewards: BonusItem[]): void {
    super.open(key);
    const view = isWon ? this.showHaul(rewards) : this.showLost(this.lost);
    view.find<ComponentMap['btnPrimary72']>('btnExit')!.onTap = () => this.leave(GameConst.DISPATCH_TO_HOME);
  }

  private showHaul(rewards: BonusItem[]): ComponentMap['cmpStealSWin'] {
    const view = this.showWon(this.won, rewards);
    const list = view.get('listItem');
    list.origin.set(list.width / 2, list.height / 2);
    list.scale.set(HAUL_SIZE);
    return view;
  }
}
