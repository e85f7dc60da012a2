/*
 * Fills one row of a list of players from a record. Each call sets the stripe, presence, portrait,
 * name and level anew, so a row used again for somebody else shows none of the former person's
 * values.
 */
import { headPicture } from '#display/avatar';
import { ChatUtils } from '#framework/ChatUtils';
import { LangResService } from '#framework/LangResService';
import { type Id, readText } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** Another player, as lists of friends have him. */
export interface Person {
  id: Id;
  name?: string;
  /** Of the picture. */
  head?: Id;
  lv?: number;
  online?: number;
}

export function showPersonRow(row: ComponentMap['cmpBlackBar'], person: Person, index: number): void {
  // A missing field counts as 0, so such a person is shown as offline.
  const isOnline = toNumber(person.online) === 1;
  // Counted from 0: the first row is `even`, the second `odd`.
  row.pages('row').selectedPage = index % 2 ? 'odd' : 'even';
  row.pages('presence').selectedPage = isOnline ? 'online' : 'offline';
  const head = row.get('cmpHead');
  head.get('loadAvatar').src = headPicture(person.head);
  head.greyed = !isOnline;
  row.get('txtName').text = ChatUtils.formatReceived(person.name);
  row.get('txtLv').text = `${readText(person.lv)}级`;
  row.get('txtOnline').text = LangResService.getGameUI('common', isOnline ? 'online' : 'offline');
}
