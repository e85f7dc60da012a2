/*
 * Shows the clans as rows and turns taps into commands. ClanEntry supplies the list, both at the
 * opening and later through loadList when a refreshed one arrives. Joining takes two steps: the
 * row's button asks for confirmation, and only then is the command with the clan applied.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { readText } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';
import type { ClanRecord } from '#social/clan/membership';
import { showWords } from '#social/clan/showWords';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Of a description in two lines. */
const MOST_LETTERS = 36;

/** The clans that a player may join. */
export class ClanWin extends BaseWin {
  declare protected _view: ComponentMap['winClans'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('winClans');
    this._view.get('btnRefresh').onTap = () => this.applyFunc(GameConst.CLAN_REFRESH_LIST);
    this._view.get('btnCreate').onTap = () => this.applyFunc(GameConst.CLAN_SHOW_CREATE);
  }

  override open(key: number, clans: ClanRecord[]): void {
    super.open(key);
    this.loadList(clans);
    // Only an opening goes back to the top; a refresh calls loadList alone and doesn't ask for
    // that.
    this._view.get('listClan').scrollTo(0);
    this.showWin(true);
  }

  loadList(clans: ClanRecord[] = []): void {
    // The rows need a view, and loadList is also called from outside, where nothing checks that
    // the window has been built.
    if (!this.isInit) return;
    this._view.get('listClan').showRows('cmpClanItem', clans, (row, clan) => this.renderClan(row, clan));
    this._view.get('listClan').visible = clans.length > 0;
    this._view.get('cmpNull').visible = !clans.length;
  }

  private renderClan(row: ComponentMap['cmpClanItem'], clan: ClanRecord): void {
    const { name, desp, lv, memberCount, memberLimit } = clan;
    row.get('txtName').text = readText(name);
    // Runs of spaces and line breaks become one space, so that they don't use up the 36 letters.
    showWords(row, readText(desp).replace(/\s+/g, ' '), MOST_LETTERS);
    // A level of 0 is shown as 1.
    row.get('txtLv').text = toNumber(lv) || 1;
    row.get('txtVal').text = toNumber(memberCount);
    // With 29 of 30 members the button works, with 30 of 30 it doesn't. If either number is
    // undefined, the comparison with NaN is false and it rests too.
    row.get('btnJoin').enabled = Number(memberCount) < Number(memberLimit);
    // Set at each rendering, so that a row that now shows another clan doesn't join the former
    // one.
    row.get('btnJoin').onTap = () => this.askToJoin(clan);
  }

  private askToJoin(clan: ClanRecord): void {
    const name = App.StringUtils.replaceSymbol(readText(clan.name));
    const text = `您是否确定加入${name}，成为${name}的一员?`;
    this.showConfirmWin(ViewConst.ClanJoinConfirm, '确定', text, () => this.applyFunc(GameConst.CLAN_JOIN, clan));
  }
}
