/*
 * Fills a list of people and fits the window around it. Subclasses say which list of their
 * component is meant and how a row is drawn; `showMembers` stores the people, sets the count and
 * adapts the height.
 */
import { showPerson } from '#display/people';
import { BaseWin } from '#framework/BaseWin';
import type { CharRecord } from '#model/CharRecord';
import { readWhole } from '#model/readRecord';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIList } from '#ui/UIList';

/** One of the player's people. */
export interface Member extends CharRecord {
  mp?: NumberLike;
}

const EMPTY_HEIGHT = 100;
const MOST_HEIGHT = 640;

/** Base of the windows that list people. */
export abstract class MemberListWin extends BaseWin {
  declare protected _view: ComponentMap['memberWindow'];
  protected members: Member[] = [];

  protected abstract get list(): UIList;

  override close(...args: unknown[]): void {
    this.list.count = 0;
    super.close(...args);
  }

  /** Makes the window as high as its list needs. */
  protected showMembers(members: Member[]): void {
    const { list, _view } = this;
    // Stored before the count is set, because the row renderers of the subclasses look people up
    // in `members` by index.
    this.members = members;
    list.count = members.length;
    _view.get('txtNull').visible = !members.length;
    // The window changes by the difference between wanted and present list height. With a list 300
    // high, a content of 500 adds 200, one of 900 is capped at 640 and adds 340, and an empty list
    // takes 200 away.
    _view.height += Math.min(MOST_HEIGHT, list.scroll.contentHeight || EMPTY_HEIGHT) - list.height;
    list.scrollTo(0);
  }
}

export function showMember(row: ComponentMap['cmpMemberItem'], { itemId, lv, hp, mp }: Member): void {
  showPerson(row, itemId);
  row.get('txtLv').text = `${readWhole(lv, 1)}级`;
  // Maximum and value are the same number, so both bars are drawn full.
  Object.assign(row.get('progHp'), { max: toNumber(hp), value: toNumber(hp) });
  Object.assign(row.get('progMp'), { max: toNumber(mp), value: toNumber(mp) });
}
