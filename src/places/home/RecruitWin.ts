/*
 * Lets the player attach diamonds to the people on offer and shows the success rate that an amount
 * gives. open starts the offers at zero and then fills the list, whose render callback ties a row
 * to its offer through a stepper. The stepper writes the new amount straight into that offer, so
 * recruit reads the offers and never the rows.
 */
import { GameConst } from '#consts/GameConst';
import { diamondStepper } from '#display/diamondStepper';
import { showPerson } from '#display/people';
import type { Stepper } from '#display/Stepper';
import { BaseWin } from '#framework/BaseWin';
import type { Id } from '#model/readRecord';
import { mapRateOf, type Odds } from '#rules/recruitOdds';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

interface Candidate extends Odds {
  itemId?: Id;
}
type Row = ComponentMap['cmpRecruitListItem'];

/** People who might join, each with the diamonds that the player offers. */
export class RecruitWin extends BaseWin {
  declare protected _view: ComponentMap['cmpRecruitWin'];
  private offers: { candidate: Candidate; diamonds: number }[] = [];
  /**
   * Keyed by row, so a row that is rendered again keeps its stepper, and begin points that stepper
   * to the offer now shown.
   */
  private readonly choices = new Map<Row, Stepper>();

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpRecruitWin');
    this._view.get('btnExcute').onTap = () => this.recruit();
    this._view.get('btnCancel').onTap = () => {
      this.applyFunc(GameConst.HOME_CANCEL_RECRUIT);
      this.hide();
    };
    this._view.get('listMember').render = (index, row) => this.renderCandidate(row as Row, index);
  }

  override open(key: number, candidates: Candidate[]): void {
    super.open(key);
    // Must come before the count is set, because rendering reads offers by index.
    this.offers = candidates.map((candidate) => ({ candidate, diamonds: 0 }));
    this._view.get('listMember').count = candidates.length;
    this.showWin();
  }

  override close(...args: unknown[]): void {
    for (const choice of this.choices.values()) choice.stop();
    this._view.get('listMember').count = 0;
    super.close(...args);
  }

  private renderCandidate(row: Row, index: number): void {
    const offer = this.offers[index];
    const { candidate } = offer;
    const show = (diamonds: number) => {
      offer.diamonds = diamonds;
      row.get('cmpRecruitVal').get('txtVal').text = diamonds;
      row.get('txtPer').text = `成功率：${mapRateOf(candidate, diamonds)}%`;
    };
    showPerson(row, candidate.itemId);
    row.get('txtLv').text = '1级';
    let choice = this.choices.get(row);
    if (!choice) this.choices.set(row, (choice = diamondStepper(row)));
    // Starting from the stored amount brings a row back to what was chosen when it is rendered
    // again. The upper bound is the candidate's own diamond number.
    choice.begin({ least: 0, most: toNumber(candidate.diamond), count: offer.diamonds, show });
  }

  private recruit(): void {
    const { offers } = this;
    if (!offers.length) {
      this.showTip('请选择需要招募的角色');
      return;
    }
    // People with no diamonds offered are sent too, with val 0.
    const entries = offers.map(({ candidate, diamonds }) => ({ charId: candidate.itemId, val: diamonds }));
    this.applyFunc(GameConst.HOME_RECRUIT, entries);
    this.hide();
  }
}
