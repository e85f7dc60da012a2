/*
 * Supplies only the panel name; all behaviour comes from ResultWin.
 */
import { ResultWin } from '#common/ResultWin';

export class FailWin extends ResultWin {
  protected override readonly panel = 'cmpFail';
}
