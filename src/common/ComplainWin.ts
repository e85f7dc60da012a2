/*
 * Opens from a player's character record and shows who is being reported, with one toggle for each
 * possible reason. The id and name are kept from the opening, since the report sent later needs
 * them together with the reasons ticked by then. Without a reason nothing is sent.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { BaseWin } from '#framework/BaseWin';
import type { CharRecord } from '#model/CharRecord';
import { readText } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/**
 * Code of the tip shown when no reason is ticked.
 */
const NO_REASON = 3017;

/** Reports another player, for one reason or more. */
export class ComplainWin extends BaseWin {
  declare protected _view: ComponentMap['cmpComplain'];
  private _id = '';
  private _name = '';
  /** The server knows the reasons by these names, in this order. */
  private readonly _types = [
    'btnName',
    'btnMsg',
    'btnIOther',
    'btnVulgar',
    'btnBloody',
    'btnPolitics',
    'btnAbuse',
    'btnMinors',
    'btnRight',
    'btnCOther',
    'btnCheat',
    'btnOffline',
    'btnGOther',
  ] as const;

  override open(key: number, { id, itemId, type, lv, exp }: CharRecord, name: string): void {
    super.open(key);
    this._id = readText(id);
    this._name = readText(name);
    const view = createComponent('cmpComplain');
    // A new view is built for each opening, so the handlers below have to be set here and not once
    // in initUI.
    this.replaceView(view);
    view.get('btnClose').onTap = () => this.hide();
    view.get('btnComplain').onTap = () => this.complain();
    const avatar = view.get('cmpAvatar');
    avatar.get('icon').src = `avatar${readText(itemId)}`;
    // The avatar's own level and job parts are hidden, because the window shows both in fields of
    // its own.
    for (const part of ['StarRank', 'imgTxtBg', 'levelBg', 'txtLv', 'txtVal', 'loadJob'] as const) {
      avatar.get(part).visible = false;
    }
    view.get('loadJob').src = readText(type);
    view.get('txtName').text = this._name;
    view.get('txtLv').text = readText(lv);
    this.showLvProg(view.get('progExp'), toNumber(lv), toNumber(exp));
    view.get('txtTitle').text = this.getGameUI('complain', 'txtTitle');
    this.showWin();
  }

  override hide(): void {
    // The parent's hide is passed as a bare function, so its receiver has to go along with it.
    this.hideWinAlphaTween(this._view, super.hide, this);
  }

  /** An accepted report closes the window; after a refused one the player may change his reasons. */
  private complain(): void {
    // Filtering the fixed list keeps its order, whatever the order of ticking: btnCheat ticked
    // before btnName is still sent as btnName,btnCheat.
    const reasons = this._types.filter((type) => this._view.get(type).selected);
    if (!reasons.length) {
      this.showTipByCode(NO_REASON);
      return;
    }
    this.applyControllerFunc(
      ControllerConst.Common,
      GameConst.COMMON_COMPLAIN,
      this._id,
      this._name,
      reasons.join(','),
    );
  }
}
