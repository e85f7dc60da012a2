/*
 * Names the windows for a raid won and a raid lost.
 */
import { LootEndWin } from '#fights/modes/LootEndWin';

export class RobEndWin extends LootEndWin {
  protected override readonly won = 'cmpRobSWin';
  protected override readonly lost = 'cmpRobFWin';
}
