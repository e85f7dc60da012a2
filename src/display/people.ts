import { EntityType } from '#consts/EntityType';
import { nameOf } from '#display/texts';
import { type Id, readText } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** Shows a partner's face and name in a row of a list. */
export function showPerson(row: ComponentMap['personRow'], itemId: Id | undefined): void {
  const id = readText(itemId);
  row.get('loadAvatar').src = `avatar${id}`;
  row.get('txtName').text = row.get('txtAName').text = nameOf(EntityType.PARTNER, id);
}
