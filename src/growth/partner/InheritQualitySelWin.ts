/*
 * Lets the player pick one quality from a list and sends it on with PARTNER_SHOW_INHERIT_ALL. The
 * chosen quality is the only state; the check marks are drawn from it, so exactly one row is
 * marked. Each opening starts again at the lowest quality and the top of the list.
 */
import { GameConst } from '#consts/GameConst';
import { getQualityColor } from '#display/qualities';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const QUALITY_MIN = 2;
const QUALITY_MAX = 10;
/**
 * Both ends are included: index 0 is quality 2 and index 8 is quality 10.
 */
const qualities = Array.from({ length: QUALITY_MAX - QUALITY_MIN + 1 }, (_, index) => QUALITY_MIN + index);

/** Chooses the quality of which all are given away. */
export class InheritQualitySelWin extends BaseWin {
  declare protected _view: ComponentMap['cmpInheritSelWin'];
  private _selectedQuality = QUALITY_MIN;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpInheritSelWin');
    const { _view } = this;
    _view.get('txtTitle').text = this.getGameUI('inheritAll', 'txtTitle');
    _view.get('btnCancel').title = this.getGameUI('common', 'cancel');
    _view.get('btnCancel').onTap = () => this.hide();
    _view.get('btnExcute').title = this.getGameUI('inheritAll', 'txtExcute');
    _view.get('btnExcute').onTap = () => this.applyFunc(GameConst.PARTNER_SHOW_INHERIT_ALL, this._selectedQuality);
    const list = _view.get('listQuality');
    list.itemFor = (index) => (qualities[index] === QUALITY_MAX ? 'cmpQualityItem2' : 'cmpQualityItem');
    // The highest quality has its own kind of row but is filled by the same method, so both kinds
    // need the same named children.
    list.render = (index, row) => this.showQuality(row as ComponentMap['cmpQualityItem'], qualities[index]);
  }

  override open(key: number): void {
    super.open(key);
    this.select(QUALITY_MIN);
    this._view.get('listQuality').scrollTo(0);
    this.fadeIn();
  }

  private select(quality: number): void {
    this._selectedQuality = quality;
    // The number stays the same; it is set so that the list draws its rows again and the mark
    // moves.
    this._view.get('listQuality').count = qualities.length;
  }

  private showQuality(row: ComponentMap['cmpQualityItem'], quality: number): void {
    row.get('imgName').src = `nameStrip${quality}`;
    row.get('txtName').text = this.getGameUI('lv', `lv${quality}`);
    row.get('txtName').color = getQualityColor(quality) ?? null;
    row.get('loadStar').src = `starRank${quality}`;
    row.get('chkQuality').selected = quality === this._selectedQuality;
    // The box and the row around it both choose, wherever the tap lands.
    row.get('chkQuality').onTap = () => this.select(quality);
    row.onTap = () => this.select(quality);
  }
}
