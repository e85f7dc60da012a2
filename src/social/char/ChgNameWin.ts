/*
 * Lets the player pick another name, another head or both, and passes on just what differs from
 * what he has. open() fills the window from the given UserInfo and settles the current head; a tap
 * on a head goes through choose(), which redraws the marks; confirm() compares, checks the name
 * and hands the change to the common controller. The name shown at the opening is also what
 * onReconnect() compares the profile with.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { UIUtils } from '#display/UIUtils';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const MOST_COLUMNS = 5;
const LEAST = 3;
const MOST = 16;
const codes = { wrongSign: 3007, tooShort: 3008, tooLong: 3010 };

/** Another name for the player, another head, or both. Whoever makes the change closes it. */
export class ChgNameWin extends BaseWin {
  declare protected _view: ComponentMap['cmpChangeName'];
  private userInfo = new UserInfo();
  private heads: string[] = [];
  private currentHead = '';
  private chosenHead = '';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpChangeName');
    this._view.get('btnExcute').onTap = () => this.confirm();
    this._view.get('btnCancel').onTap = () => this.hide();
  }

  override open(key: number, userInfo: UserInfo): void {
    super.open(key);
    this.userInfo = userInfo;
    this._view.get('txtName').text = '';
    this._view.get('txtCurName').text = userInfo.playerName;
    this.heads = UIUtils.getPlayerHeadIds(userInfo);
    const head = UIUtils.getEffectivePlayerHead(userInfo);
    // A head outside the list can't be marked, so the first choice takes its place as the current
    // one; with no heads at all the player's own stays.
    this.currentHead = this.heads.includes(head) ? head : (this.heads[0] ?? head);
    this.choose(this.currentHead);
    const list = this._view.get('listHead');
    // Between 1 and 5 columns: 3 heads give 3, 8 give 5, none gives 1.
    list.columns = Math.min(MOST_COLUMNS, this.heads.length || 1);
    list.count = this.heads.length;
    list.scrollTo(0);
    list.reveal(list.selectedIndex);
    this.showWin(true);
  }

  /** Only the answer was lost: the player has his new name. */
  override onReconnect(): void {
    if (this.userInfo.playerName !== this._view.get('txtCurName').text) this.hide();
  }

  private choose(head: string): void {
    this.chosenHead = head;
    const list = this._view.get('listHead');
    list.onItemTap = (index) => this.choose(this.heads[index]);
    list.showRows('headChoice', this.heads, (cell, id) => {
      cell.get('cmpHead').get('loadAvatar').src = `avatar${id}`;
      cell.get('imgSel').visible = id === this.chosenHead;
    });
    list.selectedIndex = this.heads.indexOf(head);
  }

  private confirm(): void {
    const name = this._view.get('txtName').text;
    // An unchanged part gets no key at all. The name is kept untrimmed, so a space around it is
    // caught by faultOf() as a wrong sign.
    const change = {
      ...(App.StringUtils.trimSpace(name) && { name }),
      ...(this.chosenHead !== this.currentHead && { head: this.chosenHead }),
    };
    if (!change.name && !change.head) {
      this.hide();
      return;
    }
    const fault = change.name && faultOf(change.name);
    if (fault) this.showTipByCode(fault);
    else this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_CHG_NAME, change);
  }
}

/** The code of what is wrong with the name. */
function faultOf(name: string): number | undefined {
  const length = App.StringUtils.getStringLength(name);
  // \w also lets digits, Latin letters and the underscore pass. Signs are checked before the
  // length, so a lone "[" is a wrong sign and not a short name.
  if (!/^[\u4E00-\u9FA5\w]*$/.test(name)) return codes.wrongSign;
  if (length < LEAST) return codes.tooShort;
  return length > MOST ? codes.tooLong : undefined;
}
