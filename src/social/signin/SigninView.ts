/*
 * Draws the calendar as one card per day and sends SIGNIN_SIGN when today's card is tapped. Each
 * new list goes through setBonus, which compares it with the list before to see whether today has
 * just been signed. The controller must call release once a request is over, or further taps stay
 * without effect until the window is opened again.
 */
import { HostWin } from '#common/HostWin';
import { GameConst } from '#consts/GameConst';
import { SigninStatus } from '#consts/SigninStatus';
import { ViewConst } from '#consts/ViewConst';
import { showReward } from '#display/rewardList';
import { Ease, stopTweens, tween } from '#engine/tween';
import { readList } from '#model/readRecord';
import type { SigninDay } from '#social/signin/messages';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

type Cell = ComponentMap['cmpSigninItem'];

/**
 * One round of the pulse goes from 1.08 to 1.12 and back, then rests: 300 + 300 + 600 = 1200 ms.
 */
const TODAY = { scale: 1.08, pulse: 1.12, ms: 300, rest: 600 };
const BLOOM = { ms: 300, turn: 40 };

const pages: Record<number, string> = {
  [SigninStatus.SIGNINED]: 'signed',
  [SigninStatus.SIGNINING]: 'today',
};
const veils: Record<string, number> = { signed: 0.2, today: 0.4 };

/** One card a day. A tap on today's signs in. */
export class SigninView extends HostWin {
  declare protected _view: ComponentMap['cmpSignin'];
  private days: SigninDay[] = [];
  private isAsked = false;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpSignin');
    this._view.get('txtTitle').text = this.getGameUI('signin', 'txtTitle');
  }

  override open(days: unknown): void {
    super.open(ViewConst.Signin);
    // With no former list there is no today to compare with, so a day signed earlier doesn't
    // blossom again on opening.
    this.days = [];
    this.release();
    this.setBonus(days as SigninDay[]);
    const list = this._view.get('listSignin');
    list.scrollTo(0);
    // The first day not yet signed, or -1 when there is none.
    list.reveal(this.days.findIndex(({ status }) => status !== SigninStatus.SIGNINED));
    this.showWin();
  }

  /** A day that has been signed since opens its blossom. */
  setBonus(days: SigninDay[] | undefined): void {
    if (!days) return;
    // Has to be looked up before the list is replaced. If day 3 was today, this is 2, and the
    // blossom opens only if the new list has day 3 as signed. Without a today it is -1, which
    // finds no day.
    const today = this.days.findIndex(({ status }) => status === SigninStatus.SIGNINING);
    this.days = readList(days);
    const list = this._view.get('listSignin');
    list.showRows('cmpSigninItem', this.days, (cell, day, index) => this.renderDay(cell, day, index));
    if (this.days[today]?.status === SigninStatus.SIGNINED) this.openBlossom(list.cellAt(today) as Cell | null);
  }

  /** The server has answered, or won't. */
  release(): void {
    this.isAsked = false;
  }

  private renderDay(cell: Cell, day: SigninDay, index: number): void {
    const page = pages[day.status] ?? 'later';
    const isToday = page === 'today';
    cell.pages('status').selectedPage = page;
    showReward(cell.get('cmpItem'), day);
    // The amount is written by showReward, so it can be copied to the card's own text only after
    // that call.
    cell.get('txtVal').text = cell.get('cmpItem').get('txtVal').text;
    cell.get('cmpItem').get('txtVal').visible = false;
    cell.get('txtDay').text = `第${index + 1}天`;
    cell.get('imgMask').visible = page !== 'later';
    cell.get('imgMask').alpha = veils[page] ?? 0;
    cell.get('txtClick').visible = isToday;
    cell.get('imgSignined').visible = page === 'signed';
    cell.touchable = isToday;
    cell.onTap = isToday ? () => this.sign() : null;
    this.raise(cell, isToday);
  }

  /** Today's card stands out, over its neighbours. */
  private raise(cell: Cell, isToday: boolean): void {
    // Ends the pulse of an earlier render, which would otherwise go on beside the new one or on a
    // card that is no longer today's.
    stopTweens(cell);
    cell.origin.set(cell.width / 2, cell.height / 2);
    cell.zIndex = Number(isToday);
    cell.scale.set(isToday ? TODAY.scale : 1);
    if (!isToday) return;
    tween(cell, this)
      .to({ scale: TODAY.pulse }, TODAY.ms, Ease.sineInOut)
      .to({ scale: TODAY.scale }, TODAY.ms, Ease.sineInOut)
      .wait(TODAY.rest)
      .loop();
  }

  private openBlossom(cell: Cell | null): void {
    const blossom = cell?.get('imgSignined');
    if (!blossom) return;
    blossom.origin.set(blossom.width / 2, blossom.height / 2);
    stopTweens(blossom);
    // The first step takes no time: it only sets the start, closed and turned back by 40 degrees.
    tween(blossom, this).to({ scale: 0, angle: -BLOOM.turn }, 0).to({ scale: 1, angle: 0 }, BLOOM.ms, Ease.backOut);
  }

  private sign(): void {
    if (this.isAsked) return;
    // Set before the message goes out, so that a second tap can't ask again.
    this.isAsked = true;
    this.applyFunc(GameConst.SIGNIN_SIGN);
  }
}
