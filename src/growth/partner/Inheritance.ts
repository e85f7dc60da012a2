/*
 * Carries out the giving away of partners in two ways: chosen givers for one partner, or all of a
 * quality at once. Each way first asks the server for candidates or a cost and opens a window with
 * the answer; the window then calls back through a registered function to do the deed. Questions
 * go through `owner.ask`, deeds through `grow`, which is given callbacks for booking and showing
 * the answer, for ending the wait and for recovering from silence. Two flags keep a second
 * question or deed for a whole quality from starting while the first is under way.
 */
import type { CharInfoWin } from '#common/CharInfoWin';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { tellRefusal } from '#framework/tellRefusal';
import { InheritAllRstWin } from '#growth/partner/InheritAllRstWin';
import { InheritConfirmWin } from '#growth/partner/InheritConfirmWin';
import { InheritQualitySelWin } from '#growth/partner/InheritQualitySelWin';
import { InheritRstWin } from '#growth/partner/InheritRstWin';
import { InheritWin } from '#growth/partner/InheritWin';
import type { PartnerController } from '#growth/partner/PartnerController';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import { readList, readText } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { loadBalances, takeBalances } from '#rules/balances';
import { grow } from '#rules/grow';
import { toNumber } from '#rules/toNumber';

const { CommonCharInherit, CommonCharInheritRst, PartnerCharInfo } = ViewConst;
const { PartnerInheritQualitySel, PartnerInheritConfirm, PartnerInheritAllRst } = ViewConst;
const { UI_Main } = LayerManager;
const NOBODY_FOR_HIM = 29033;
/**
 * Refusals with these codes stay on the screen for `LONG_MS`; others keep the usual time of a tip.
 */
const [BORROWED, TODAY_ALREADY] = [29034, 29035];
const NOBODY_OF_QUALITY = 29037;
const LONG_MS = 9999;

/** Partners who are given away, for the pieces of others. */
export class Inheritance {
  private _inheritAllInfoLoading = false;
  private _inheritAllLoading = false;

  constructor(private readonly owner: PartnerController) {
    owner.addWindows([
      [CommonCharInherit, InheritWin, UI_Main],
      [CommonCharInheritRst, InheritRstWin, UI_Main],
      [PartnerInheritQualitySel, InheritQualitySelWin, UI_Main],
      [PartnerInheritConfirm, InheritConfirmWin, UI_Main],
      [PartnerInheritAllRst, InheritAllRstWin, UI_Main],
    ]);
    // The owner is given `this` along with the method, which would otherwise lose it when called.
    owner.registerFunc(GameConst.COMMON_CHAR_SHOW_INHERIT, this.showInherit, this);
    owner.registerFunc(GameConst.COMMON_CHAR_INHERIT, this.inherit, this);
    owner.registerFunc(GameConst.PARTNER_SHOW_INHERIT_QUALITY_SEL, () =>
      App.ViewManager.openWin(PartnerInheritQualitySel),
    );
    owner.registerFunc(GameConst.PARTNER_SHOW_INHERIT_ALL, this.showInheritAll, this);
    owner.registerFunc(GameConst.PARTNER_INHERIT_ALL, this.inheritAll, this);
  }

  // ---- Into one

  private showInherit(partner: JoinerInfo): void {
    const { view } = this.owner;
    const { id, itemId: charId, quality } = partner;
    // Taken when the question is asked: if the partner's window is open now, the offer counts only
    // while it stays open. If it isn't open, the offer is shown in any case.
    const ifStillThere = App.ViewManager.getShown<CharInfoWin>(PartnerCharInfo)?.whileOpen() ?? ((act) => act());
    App.ViewManager.close(CommonCharInherit);
    const offer = (answer: Answer) => {
      // Damaged entries are dropped, so `[null]` counts as nobody.
      const chars = readList<CharRecord>(answer.chars);
      if (!chars.length) {
        view.showTipByCode(NOBODY_FOR_HIM, { name: partner.name });
        return;
      }
      App.ViewManager.close(PartnerCharInfo);
      App.ViewManager.openWin(CommonCharInherit, partner, chars);
    };
    const refuse = ({ code }: Answer) =>
      view.showTipByCode(code, null, code === BORROWED || code === TODAY_ALREADY ? LONG_MS : undefined);
    // Only the offer depends on the partner's window; a refusal is told even after it has closed.
    const show = (answer: Answer) => ifStillThere(() => offer(answer));
    this.owner.ask('char.charHandler.inheritInfo', { id, charId, quality }, { show, refuse });
  }

  private inherit(id: string, givers: string[]): void {
    // Looked up anew at each use, because the window may have closed while the request was
    // running.
    const window = () => App.ViewManager.getShown<InheritWin>(CommonCharInherit);
    const show = (answer: Answer) => {
      // Read before the window closes, since it can't be found afterwards. The result window shows
      // these records as the givers.
      const chosen = window()?.chosen;
      this.owner.showChange(answer);
      App.ViewManager.close(CommonCharInherit);
      if (answer.char) App.ViewManager.openWin(CommonCharInheritRst, answer.char, toNumber(answer.addVal), chosen);
    };
    // After a success the window is already closed and nothing happens; after a refusal it is
    // still there and gets its button back.
    const end = () => window()?.setExecuting(false);
    const { recover, reload } = this;
    // The server takes the ids as one text, as in `a,b`.
    const body = { id, charIds: givers.join(',') };
    const book = (answer: Answer) => this.book(answer);
    grow(this.owner, 'char.charHandler.inherit', body, { book, show, end, recover, reload });
  }

  // ---- All of a quality

  private showInheritAll(quality: number): void {
    if (this._inheritAllInfoLoading) return;
    // Set before asking, because an answer may come within the call and `end` has to clear the
    // flag after that.
    this._inheritAllInfoLoading = true;
    App.EasyLoading.showLoading();
    const show = ({ gold, costCount }: Answer) => {
      // The player may have gone on to something else.
      if (!App.ViewManager.isShow(PartnerInheritQualitySel)) return;
      // Put as a negation so that a count which is not a number also means nobody; `<= 0` would
      // let it through.
      if (!(toNumber(costCount) > 0)) {
        this.tellNobody(quality);
        return;
      }
      App.ViewManager.close(PartnerInheritQualitySel);
      App.ViewManager.openWin(PartnerInheritConfirm, quality, toNumber(gold), toNumber(costCount));
    };
    const end = () => {
      this._inheritAllInfoLoading = false;
      App.EasyLoading.hideLoading();
    };
    this.owner.ask('char.charHandler.inheritAllInfo', { quality }, { show, end });
  }

  private inheritAll(quality: number): void {
    if (this._inheritAllLoading) return;
    this._inheritAllLoading = true;
    App.EasyLoading.showLoading();
    const show = (answer: Answer) => {
      const inheritChars = readList<CharRecord>(answer.inheritChars);
      // Closed whatever the answer holds, so that with nobody left the choice of quality is on top
      // again for another try. After a refusal this isn't reached, and `end` gives the
      // confirmation its button back.
      App.ViewManager.close(PartnerInheritConfirm);
      // A result needs both a count and readable records, or the window would open empty.
      if (!(toNumber(answer.costCount) > 0) || !inheritChars.length) {
        this.tellNobody(quality);
        return;
      }
      this.owner.showChange(answer);
      App.ViewManager.close(PartnerInheritQualitySel);
      App.ViewManager.openWin(PartnerInheritAllRst, inheritChars);
    };
    const end = () => {
      this._inheritAllLoading = false;
      App.EasyLoading.hideLoading();
      App.ViewManager.getShown<InheritConfirmWin>(PartnerInheritConfirm)?.setExecuting(false);
    };
    const { recover, reload } = this;
    const book = (answer: Answer) => this.book(answer);
    grow(this.owner, 'char.charHandler.inheritAll', { quality }, { book, show, end, recover, reload });
  }

  private tellNobody(quality: number): void {
    const { view } = this.owner;
    // Quality 2 is looked up as `lv2`, which gives the word for it in the tip.
    view.showTipByCode(NOBODY_OF_QUALITY, { quality: view.getGameUI('lv', `lv${readText(quality)}`) });
  }

  /** The answer may name the team only among the others. */
  private book(answer: Answer): void {
    // `chars` is used only if `fighters` is missing or null; an empty list of fighters is taken as
    // it is.
    this.owner.takeTeam(answer, answer.fighters ?? answer.chars);
    takeBalances(this.owner.userInfo, answer);
  }

  /** Whoever was to be given away may be gone. */
  private readonly reload = (silence: Answer): void => {
    // Both windows offer what was true before the silence, so they close and the player has to ask
    // afresh.
    App.ViewManager.close(CommonCharInherit);
    App.ViewManager.close(PartnerInheritConfirm);
    tellRefusal(silence);
  };

  /**
   * An arrow function like `reload`, because both are taken off `this` and handed to `grow`. After
   * silence the deed may or may not have been done, so partners and balances are both loaded
   * again.
   */
  private readonly recover = (): void => {
    this.owner.refreshPartner();
    loadBalances(this.owner, this.owner.userInfo);
  };
}
