/*
 * Shows up to five bosses with a mark for how each fight ended, and leads on to the crusade or to
 * one boss. Labels that don't change are set once in initUI; opening fills the cells and ties the
 * button to the bosses just given. Taps go to the Dispatch controller, which gets the records
 * themselves.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { UIUtils } from '#display/UIUtils';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { CharRecord } from '#model/CharRecord';
import { readList, readText, readWhole } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

type Boss = CharRecord & { cLv?: unknown; status?: unknown };

const APPEAL = 33026;
const PLACES = [1, 2, 3, 4, 5] as const;
const { INIT, DONE, FAILED } = JobStatus;

/** The five bosses of the next crusade, and how far the player came in the last one. */
export class CrusadeInfoWin extends BaseWin {
  declare protected _view: ComponentMap['winCrusadeInfo'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winCrusadeInfo');
    this._view.get('txtDesp').text = this.getGameMsg(APPEAL);
    const { btnCrusade, btnCancel } = this.buttons;
    btnCrusade.title = this.getGameUI('crusade', 'crusade');
    btnCancel.title = this.getGameUI('common', 'cancel');
    btnCancel.onTap = () => this.hide();
  }

  override open(key: number, given: Boss[]): void {
    super.open(key);
    const bosses = readList(given);
    const title = this.getGameUI('crusade', 'txtTitle');
    // The first boss's level stands for the whole crusade: '12' gives 12级讨伐. Without bosses the
    // title falls back to level 1.
    this._view.get('txtTitle').text = App.StringUtils.replaceParam(title, { lv: readWhole(bosses[0]?.cLv, 1) });
    // Cells count from 1 and the list from 0. A place beyond the end of the list gets undefined,
    // which hides its cell.
    for (const place of PLACES) this.showBoss(this._view.get(`cmpBoss${place}`), bosses[place - 1]);
    this.buttons.btnCrusade.enabled = bosses.length > 0;
    // Set at each opening, because the handler holds the bosses of this one.
    this.buttons.btnCrusade.onTap = () =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_CRUSADE, bosses);
    this.showWin();
  }

  private get buttons() {
    const bar = this._view.get('cmpAct');
    return { btnCrusade: bar.get('btnCrusade'), btnCancel: bar.get('btnCancel') };
  }

  private showBoss(cell: ComponentMap['crusadeBoss'], boss: Boss | undefined): void {
    cell.visible = !!boss;
    // A hidden cell keeps its former picture and handler; the next boss put there overwrites them.
    if (!boss) return;
    // Made a number first, since the strict comparisons below would fail on a status that came as
    // text. A status other than these three shows no mark.
    const status = toNumber(boss.status);
    UIUtils.setQualityBg(cell.get('imgBg'), readWhole(boss.quality, 1));
    cell.get('icon').src = readText(boss.itemId);
    cell.get('imgLock').visible = status === INIT;
    cell.get('imgPass').visible = status === DONE;
    cell.get('imgFailed').visible = status === FAILED;
    cell.onTap = () => this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_BOSS_INFO, boss);
  }
}
