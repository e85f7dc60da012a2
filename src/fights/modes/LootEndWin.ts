import { Progress } from '#battle/effects/Progress';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { shortNumber } from '#display/texts';
import { Ease, stopTweens, tween } from '#engine/tween';
import { FightEndWin } from '#fights/modes/FightEndWin';
import { App } from '#framework/App';
import type { BonusItem } from '#model/BonusItem';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIText } from '#ui/UIText';

/** The sum leaps up, then it is counted. */
const COUNT = { afterMs: 120, ms: 800 };
/** The rays behind the victor go on turning. */
const TURN_MS = 48_000;

/** What a theft or a raid has brought, or that a shield was in its way. */
export abstract class LootEndWin extends FightEndWin {
  protected abstract readonly won: 'cmpStealSWin' | 'cmpRobSWin';
  protected abstract readonly lost: 'cmpStealFWin' | 'cmpRobFWin';
  protected override readonly isByHammer = true;
  private gold = 0;
  private haul: ComponentMap['lootHaul'] | null = null;

  override open(key: number, isWon: boolean, city: string, rewards: BonusItem[], owner = ''): void {
    super.open(key);
    this.haul = null;
    const view = isWon ? this.showHaul(rewards) : this.showLost(this.lost);
    const from = view.find<UIText>('txtFrom');
    if (from && owner) from.text = `得自${owner}的${this.getGameObj(EntityType.CITY, city).name ?? '城池'}`;
    view.find<ComponentMap['btnPrimary72']>('btnExit')!.onTap = () => this.leave(GameConst.DISPATCH_TO_HOME);
  }

  override close(...args: unknown[]): void {
    stopTweens(this);
    super.close(...args);
  }

  protected override onShown(): void {
    const { gold, haul } = this;
    if (!haul) return;
    const count = new Progress(haul, (share) => (haul.get('txtVal').text = `+${shortNumber(gold * share)}`));
    count.share = 0;
    tween(count, this).wait(COUNT.afterMs).to({ share: 1 }, COUNT.ms, Ease.sineOut);
    App.SoundManager.playEffect('coin');
  }

  /** The gold has the whole band to itself. */
  private showHaul(rewards: BonusItem[]): ComponentMap['cmpStealSWin'] {
    const view = this.showWon(this.won, rewards);
    const list = view.get('listItem');
    const rays = view.get('imgTitleShine');
    rays.rotation = 0;
    tween(rays, this)
      .to({ rotation: 2 * Math.PI }, TURN_MS)
      .loop();
    this.gold = toNumber(rewards[0].val);
    Object.assign(list, { x: 0, width: view.width });
    list.showRows('lootHaul', [this.gold], (haul, gold) => {
      this.haul = haul;
      const sum = haul.get('txtVal');
      sum.text = `+${shortNumber(gold)}`;
      // Coin and sum stand in the middle together, however long the sum is.
      haul.pivot.x = (haul.get('imgGold').x + sum.x + sum.width - haul.width) / 2;
    });
    return view;
  }
}
