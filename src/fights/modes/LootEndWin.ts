import { GameConst } from '#consts/GameConst';
import { FightEndWin } from '#fights/modes/FightEndWin';
import type { BonusItem } from '#model/BonusItem';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** What a theft or a raid has brought, or that a shield was in its way. */
export abstract class LootEndWin extends FightEndWin {
  protected abstract readonly won: 'cmpStealSWin' | 'cmpRobSWin';
  protected abstract readonly lost: 'cmpStealFWin' | 'cmpRobFWin';

  override open(key: number, isWon: boolean, _city: string, rewards: BonusItem[]): void {
    super.open(key);
    const view: ComponentMap['cmpStealSWin' | 'cmpStealFWin'] = isWon
      ? this.showWon(this.won, rewards)
      : this.showLost(this.lost);
    view.find<ComponentMap['btnPrimary72']>('btnExit')!.onTap = () => this.leave(GameConst.DISPATCH_TO_HOME);
  }
}
