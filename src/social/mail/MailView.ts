/*
 * Shows the mails as rows and turns taps into fetch messages for the controller, which reports
 * back by calling the view's methods for new lists, marks and releases. Rows are drawn from two
 * pieces of state, the mails and the set of ids asked for, so a change goes into these first and
 * the row follows. Opening lifts the locks of an earlier opening, and closing has Home refresh its
 * unread count.
 */
import { HostWin } from '#common/HostWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { MsgStyle } from '#consts/MsgStyle';
import { ViewConst } from '#consts/ViewConst';
import { showReward } from '#display/rewardList';
import { Ease, tween } from '#engine/tween';
import { ChatUtils } from '#framework/ChatUtils';
import { readList, readText } from '#model/readRecord';
import type { Mail } from '#social/mail/messages';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

type Row = ComponentMap['cmpMailAttrItem'];

const places = ['cmpAtta0', 'cmpAtta1', 'cmpAtta2', 'cmpAtta3'] as const;
const STAMP = { scale: 1.6, ms: 160, pause: 60 };
const DRIFT = { ms: 2500, by: 30 };

const isFull = ({ attachment, isFetched }: Mail): boolean => isFetched === 0 && !!readText(attachment);

/** Mails are a title and what lies in them. */
export class MailView extends HostWin {
  declare protected _view: ComponentMap['cmpMail'];
  private mails: Mail[] = [];
  /** Those whose attachment has been asked for. */
  private readonly asked = new Set<string>();

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpMail');
    const { _view } = this;
    _view.get('txtTitle').text = this.getGameUI('mail', 'txtMailTitle');
    _view.get('cmpNull').title = this.getGameUI('mail', 'txtNull');
    for (const button of ['btnFetch', 'btnFetchD'] as const) {
      _view.get(button).title = this.getGameUI('mail', 'txtFetchAll');
    }
    _view.get('btnFetch').onTap = () => this.fetchAll();
    const list = _view.get('listMail');
    // A mail without an attachment gets the other kind of row, for which the cast to Row below
    // doesn't hold; renderMail therefore stops after the title.
    list.itemFor = (index) => (readText(this.mails[index].attachment) ? 'cmpMailAttrItem' : 'cmpMailItem');
    list.render = (index, row) => this.renderMail(row as Row, this.mails[index]);
  }

  override open(mails: unknown): void {
    super.open(ViewConst.Mail);
    // An id left over from a fetch still unanswered at the last closing would keep its button off.
    this.asked.clear();
    this.releaseAll();
    this.showMails(readList(mails as Mail[]));
    this._view.get('listMail').scrollTo(0);
    this.showWin();
    this.letCranesFly();
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    this.applyControllerFunc(ControllerConst.Home, GameConst.HOME_REFRESH_UNREAD_MAIL_VAL);
  }

  showMails(mails: Mail[]): void {
    // Taken before setMails replaces the mails: one that was full until now and is fetched in the
    // new list gets the stamp, while one that was already empty doesn't.
    const full = new Set(this.mails.filter(isFull).map(({ id }) => id));
    this.setMails(mails);
    this.pressStamps(mails.map(({ id, isFetched }) => isFetched === 1 && full.has(id)));
    this.setAllFetched(mails);
  }

  setMails(mails: Mail[]): void {
    // Rows look up their mail by index, so the mails must be in place before the count calls for
    // rows.
    this.mails = mails;
    this._view.get('listMail').count = mails.length;
    this._view.get('cmpNull').visible = !mails.length;
  }

  setAllFetched(mails: Mail[]): void {
    // A mail without an attachment counts too, as long as its isFetched is 0.
    this.setFetchAllBtn(mails.some(({ isFetched }) => isFetched === 0));
  }

  setFetchAllBtn(isLeft: boolean): void {
    this._view.get('btnFetch').visible = isLeft;
    this._view.get('btnFetchD').visible = !isLeft;
  }

  markFetched(id: string): void {
    // Builds a new list and a new object instead of changing the old ones; an unknown id leaves
    // the contents as they were.
    this.setMails(this.mails.map((mail) => (mail.id === id ? { ...mail, isFetched: 1 } : mail)));
  }

  /** The server has answered, or won't. */
  release(id: string): void {
    this.asked.delete(id);
    // A row's button is switched on or off only in renderMail, hence the redraw.
    this._view.get('listMail').refresh();
  }

  releaseAll(): void {
    this._view.get('btnFetch').enabled = true;
  }

  /** On what has just been emptied, from top to bottom. */
  private pressStamps(isNew: boolean[]): void {
    const rows = isNew.map((isNew, index) => isNew && this._view.get('listMail').cellAt(index));
    // The index counts the stamped rows, not their places in the list: if rows 0 and 5 are new,
    // they wait 0 and 60, not 0 and 300.
    for (const [index, row] of rows.filter((row) => !!row).entries()) {
      const stamp = (row as Row).get('imgFetched');
      // With the origin in its middle the stamp shrinks onto its place instead of towards a
      // corner.
      stamp.origin.set(stamp.width / 2, stamp.height / 2);
      tween(stamp, this)
        .to({ scale: STAMP.scale, alpha: 0 }, 0)
        .wait(index * STAMP.pause)
        .to({ scale: 1, alpha: 1 }, STAMP.ms, Ease.sineIn);
    }
  }

  private renderMail(row: Row, { id, title, style, attachment, isFetched }: Mail): void {
    const words = style === MsgStyle.RAW ? title : this.getGameMsg(title);
    row.get('txtTitle').text = ChatUtils.formatReceived(words);
    if (!readText(attachment)) return;
    const isEmpty = isFetched === 1;
    row.pages('state').selectedPage = isEmpty ? 'empty' : 'full';
    row.get('loadMail').src = this.getPackageRes(isEmpty ? 'iconMailOn' : 'iconMailOff');
    const stamp = row.get('imgFetched');
    stamp.title = this.getGameUI('mail', 'txtFetched');
    stamp.alpha = 1;
    stamp.scale.set(1);
    const button = row.get('btnFetch');
    button.title = this.getGameUI('mail', 'txtFetch');
    button.enabled = !this.asked.has(id);
    button.onTap = () => this.fetch(id);
    // '701004_2,703002_5' gives two parts, each an id and a count. Empty parts are dropped, and
    // beyond four the rest isn't shown, as a row has four places.
    const parts = readText(attachment).split(',').filter(Boolean);
    for (const [index, name] of places.entries()) {
      const place = row.get(name);
      place.visible = index < parts.length;
      const [itemId, val] = (parts[index] ?? '').split('_');
      if (place.visible) showReward(place, { itemId, val, quality: 1 });
    }
  }

  private fetch(id: string): void {
    // Noted before the redraw, which then turns the button off and so stops a second tap.
    this.asked.add(id);
    this._view.get('listMail').refresh();
    this.applyFunc(GameConst.MAIL_FETCH_MAIL_ATTACHMENT, id);
  }

  private fetchAll(): void {
    this._view.get('btnFetch').enabled = false;
    this.applyFunc(GameConst.MAIL_FETCH_ALL_ATTA);
  }

  private letCranesFly(): void {
    for (const name of ['imgCraneL', 'imgCraneR'] as const) {
      const crane = this._view.get(name);
      // Comes before x and y are read, as these become the resting point to which the loop
      // returns.
      crane.place(this._view.width, this._view.height);
      const { x, y } = crane;
      // One crane drifts 30 to the right and the other 30 to the left, and a full round takes 2 *
      // 2500 ms.
      const by = name === 'imgCraneL' ? DRIFT.by : -DRIFT.by;
      tween(crane, this)
        .to({ x: x + by, y: y - 6 }, DRIFT.ms, Ease.sineInOut)
        .to({ x, y }, DRIFT.ms, Ease.sineInOut)
        .loop();
    }
  }
}
