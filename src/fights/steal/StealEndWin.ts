/*
 * Gives the loot result window its components for winning and losing.
 */
import { LootEndWin } from '#fights/modes/LootEndWin';

export class StealEndWin extends LootEndWin {
  protected override readonly won = 'cmpStealSWin';
  protected override readonly lost = 'cmpStealFWin';
}
