/*
 * Shows the state of a clan's trial and passes the player's taps on to start one or claim a bonus.
 * Incoming data first settles which of two layouts is needed; a change replaces the view and wires
 * its buttons anew, and only then does the data go on to the base class. Drawing fills that view
 * from the current data, and the beast's figure is kept between draws until its id or the layout
 * changes.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { SpineType } from '#consts/SpineType';
import { FigurePlace } from '#display/FigurePlace';
import { showRewardCells } from '#display/rewardList';
import { shortNumber } from '#display/texts';
import { stage } from '#engine/Stage';
import { readList, readText } from '#model/readRecord';
import { ItemUtils } from '#rules/ItemUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';
import { FacilityWin } from '#social/clan/FacilityWin';
import { describeCycle, placeOf, whyClosed } from '#social/clan/trial/lobbyTexts';
import { type LobbyRecord, type Milestone, shownRewards } from '#social/clan/trial/records';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIProgressBar } from '#ui/UIProgressBar';

const LEAST_SCALE = 0.3;
const MOST_REWARDS = 4;

/** The beast, how far the clan has come with it, and the way into a trial. At the last milestone the window is lower. */
export class ClanBeastWin extends FacilityWin<LobbyRecord> {
  declare protected _view: ComponentMap['clanBeastWin'];
  /**
   * Null from `open` until the first `setData`; as null equals neither true nor false, that call
   * always builds a layout.
   */
  private isFinal: boolean | null = null;
  private figure: FigurePlace | null = null;
  private shownId = '';

  override open(key: number, data: LobbyRecord): void {
    this.isFinal = null;
    super.open(key, data);
  }

  override setData(data: LobbyRecord): void {
    const isFinal = data.isFinalMilestone === true;
    if (isFinal !== this.isFinal) this.build(isFinal);
    super.setData(data);
  }

  override close(...args: unknown[]): void {
    // The figure only leaves here. The reference stays until `build` runs after the next `open`
    // and clears it.
    this.figure?.leave();
    super.close(...args);
  }

  private build(isFinal: boolean): void {
    const isShown = this.isFinal !== null;
    this.isFinal = isFinal;
    // The figure sits in the old view's loader. Forgetting `shownId` as well makes `showBeast`
    // create it again in the new view, even for the same beast.
    this.clearFigure();
    const view: ComponentMap['clanBeastWin'] = isFinal
      ? createComponent('winClanBeast2')
      : createComponent('winClanBeast1');
    this.replaceView(view);
    view.get('btnStart').onTap = () => this.applyFunc(GameConst.CLAN_BEAST_START);
    view.get('btnStartD').onTap = () => this.showTip(whyClosed(this.data).tip);
    view.get('btnBonus').onTap = () => this.applyFunc(GameConst.CLAN_BEAST_CLAIM);
    // Only a swap of layouts goes on to centre the view and put it on the stage; the first build
    // after `open` stops here.
    if (!isShown) return;
    view.centreOnStage();
    stage.addChild(view);
  }

  protected override draw(): void {
    const { data, _view } = this;
    const { boss, currentMilestone, nextMilestone, totalPoints, targetPoints } = data;
    const id = readText(boss?.itemId);
    _view.get('txtName').text = this.getGameObj(EntityType.MONSTER, id).name ?? (readText(boss?.name) || '试炼圣兽');
    this.showBeast(id);
    _view.get('txtDesp').text = describeCycle(data);
    fill(_view.get('progExp'), totalPoints, targetPoints);
    fill(_view.get('progCurExp'), currentMilestone?.progressValue, currentMilestone?.progressMax);
    const place = placeOf(data);
    _view.get('txtNo1').text = place;
    _view.get('txtStep1').text = readText(currentMilestone?.name);
    showRewardCells(_view.get('listBonus1'), rewardsOf(currentMilestone));
    // Looked up with `find`, because a layout may do without this part.
    const next = _view.find<ComponentMap['nextMilestone']>('cmpNext');
    if (next) {
      next.get('txtNo2').text = place + 1;
      next.get('txtStep2').text = readText(nextMilestone?.name);
      showRewardCells(next.get('listBonus2'), rewardsOf(nextMilestone));
    }
    this.showDeeds();
  }

  private showDeeds(): void {
    const { data, _view, isBusy } = this;
    const canClaim = data.canClaim === true;
    _view.get('btnBonus').visible = canClaim;
    _view.get('btnBonusD').visible = !canClaim;
    _view.get('btnBonus').touchable = !isBusy;

    // A trial that has begun leads on, whatever else keeps the player from another one.
    const former = { PREPARED: '继续试炼', FIGHTING: '结算试炼' }[data.activeAttempt?.status ?? ''];
    const canStart = data.canStart === true || !!former;
    const [open, closed] = [_view.get('btnStart'), _view.get('btnStartD')];
    open.visible = canStart;
    closed.visible = !canStart;
    open.touchable = !isBusy;
    open.title = former ?? '开始试炼';
    // A cost of 0 counts as 1. With 3 tickets the button reads "3/1", and without a known count
    // just "1".
    const price = toNumber(data.ticketCost) || 1;
    const count = data.ticketCount;
    open.get('txtVal').text = count === undefined ? String(price) : `${toNumber(count)}/${price}`;
    closed.title = whyClosed(data).title;
    closed.touchable = !!data.startDisabledReason;
  }

  private showBeast(id: string): void {
    // Redrawing the same beast leaves its figure untouched. An empty id right after a clearing
    // also ends here, so no figure is made.
    if (id === this.shownId) return;
    this.clearFigure();
    this.shownId = id;
    const scale = Math.max(LEAST_SCALE, toNumber(ItemUtils.getVal(EntityType.MONSTER, id, 'scaleX')));
    this.figure = new FigurePlace(this._view.get('loadMonster'), SpineType.MONSTER, scale, 0);
    if (id) this.figure.show(id);
  }

  private clearFigure(): void {
    this.figure?.clear();
    this.figure = null;
    this.shownId = '';
  }
}

const rewardsOf = (milestone: Milestone | null | undefined) =>
  shownRewards(readList(milestone?.assets).slice(0, MOST_REWARDS));

function fill(bar: UIProgressBar, value: NumberLike | undefined, most: NumberLike | undefined): void {
  // At least 1, so the bar never has an empty range. The value is clamped into it and the title
  // follows: 250 of 200 reads as 200 of 200, and -5 as 0.
  const max = Math.max(1, Math.floor(toNumber(most)));
  const reached = Math.min(max, Math.max(0, Math.floor(toNumber(value))));
  Object.assign(bar, { min: 0, max, value: reached, title: `${shortNumber(reached)}/${shortNumber(max)}` });
}
