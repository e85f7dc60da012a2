/*
 * Fills some fields of a user, empties him and compares the whole with a new user, save for the
 * epoch kept.
 */
import { expect, test } from 'vitest';
import { emptyProfile } from '#model/emptyProfile';
import { UserInfo } from '#model/UserInfo';

test('another account finds nothing of the last one, but late answers can still be told', () => {
  const player = Object.assign(new UserInfo(), { cultivationMutationEpoch: 7, autoSlot: true, gold: 5, id: 'x' });
  emptyProfile(player);
  expect(player).toEqual({ ...new UserInfo(), cultivationMutationEpoch: 7 });
});
