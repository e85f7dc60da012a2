/*
 * Lists the partners on offer, with level and city, and passes a tap on one to the controller.
 * open and the controller's reload both go through refresh, which rewrites the title and the rows.
 * An offer pairs the partner with his odds, and both travel together in RECRUIT_SHOW_INFO, so the
 * window can be opened without looking the odds up again.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { showPerson } from '#display/people';
import { nameOf } from '#display/texts';
import { BasePanel } from '#framework/BasePanel';
import type { CharRecord } from '#model/CharRecord';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Odds } from '#rules/recruitOdds';
import type { NumberLike } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/**
 * Names of talents a record may carry; each is optional in Recruit.
 */
type Talent = 'mp' | 'strength' | 'physical' | 'intell' | 'spirit';

export interface Recruit extends CharRecord, Partial<Record<Talent, NumberLike>> {
  cityId?: Id;
}

/** A partner who might join, and what diamonds do for it. */
export interface Offer {
  char: Recruit;
  cfg: Odds;
}

/** All partners who might join the player. */
export class RecruitView extends BasePanel {
  declare protected _view: ComponentMap['panelRecruit'];
  protected override background = 'default_bg';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelRecruit');
    this._view.get('cmpPanelTitle').get('btnBackHome').onTap = () => this.applyFunc(GameConst.RECRUIT_TO_HOME);
  }

  override open(_userInfo: UserInfo, offers: Offer[], left: number): void {
    super.open();
    this.refresh(offers, left);
    // The list starts at the top on opening. refresh does not ask for this, since it also runs
    // while the player is in the middle of the list.
    this._view.get('listRecruit').scrollTo(0);
    this.applyFunc(GameConst.RECRUIT_INITED);
  }

  override close(...args: unknown[]): void {
    // Drops the rows before the panel closes; the next open builds them from new offers.
    this._view.get('listRecruit').count = 0;
    super.close(...args);
  }

  refresh(offers: Offer[], left: number): void {
    // Offers without a partner are left out, because renderOffer reads the fields of char at once.
    const known = readList(offers).filter(({ char }) => char);
    this._view.get('cmpPanelTitle').get('txtTitle').text = `招募[剩余${left}次]`;
    this._view.get('listRecruit').showRows('cmpRecruitItem', known, (row, offer) => this.renderOffer(row, offer));
  }

  private renderOffer(row: ComponentMap['cmpRecruitItem'], { char, cfg }: Offer): void {
    showPerson(row, char.itemId);
    row.get('txtLv').text = `${readWhole(char.lv, 1)}级`;
    row.get('txtCity').text = nameOf(EntityType.CITY, readText(char.cityId));
    // Assigning onTap replaces an earlier handler, so a row that is filled again reports its new
    // partner.
    row.get('btnInfo').onTap = () => this.applyFunc(GameConst.RECRUIT_SHOW_INFO, char, cfg);
  }
}
