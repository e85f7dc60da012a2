/*
 * Shows a result as ResultWin does, on the panel 'cmpVictory'.
 */
import { ResultWin } from '#common/ResultWin';

export class VictoryWin extends ResultWin {
  protected override readonly panel = 'cmpVictory';
}
