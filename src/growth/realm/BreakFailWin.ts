import { DrumArch } from '#display/DrumArch';
import { FightEndWin } from '#fights/modes/FightEndWin';
import { boltsOf, RealmBreakMessageFormatter } from '#growth/realm/RealmBreakMessageFormatter';
import type { Answer } from '#net/Answer';

/** The storm was stronger: how many bolts the leader has outlived all the same. */
export class BreakFailWin extends FightEndWin {
  /** The storm still shows behind it. */
  protected override get leader(): undefined {
    return undefined;
  }

  override open(key: number, answer: Answer = {}, callback?: () => void, owner?: unknown): void {
    super.open(key);
    const view = this.showLost('cmpBreakFail');
    view.get('txtTitle').text = RealmBreakMessageFormatter.resultTitle(0);
    const drums = new DrumArch(view.get('cmpDrums'), { x: 270, y: 110, width: 240, height: 76 });
    drums.reset();
    for (let bolt = 0; bolt < boltsOf(answer.passCount); bolt++) drums.pass(bolt);
    view.get('btnExit').onTap = () => {
      this.hide();
      callback?.call(owner);
    };
  }
}
