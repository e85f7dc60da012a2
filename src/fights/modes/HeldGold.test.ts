/*
 * Puts the gold on a holder whose spine is already created and checks by child index that it is
 * drawn over the skeleton, as later children cover earlier ones.
 */
import { expect, test } from 'vitest';
import { SpineType } from '#consts/SpineType';
import { HeldGold } from '#fights/modes/HeldGold';
import { SpineSprite } from '#model/SpineSprite';
import { useFigures } from '#test/battles';

test('no hair covers what somebody holds up', async () => {
  useFigures();
  const holder = new SpineSprite(SpineType.CHAR, '102801');
  await holder.createSpine();
  const gold = new HeldGold(holder);
  expect(holder.getChildIndex(gold)).toBeGreaterThan(holder.getChildIndex(holder.ske!.skel));
  gold.destroy();
});
