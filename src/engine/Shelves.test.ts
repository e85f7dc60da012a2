/*
 * Puts `Shelves` through 2000 random rounds of taking and giving back on a small sheet. The seed
 * is fixed, so a failure repeats.
 */
import { expect, test } from 'vitest';
import { type Place, Shelves } from '#engine/Shelves';

const SIDE = 256;

const overlap = (one: Place, other: Place): boolean =>
  one.x < other.x + other.width &&
  other.x < one.x + one.width &&
  one.y < other.y + other.height &&
  other.y < one.y + one.height;

test('places that come and go never overlap, and what is given back can be taken again', () => {
  const shelves = new Shelves(SIDE, SIDE);
  const taken: Place[] = [];
  let seed = 7;
  const random = (below: number) => {
    seed = (seed * 48_271) % 2_147_483_647;
    return seed % below;
  };
  for (let i = 0; i < 2000; i++) {
    const place = shelves.take(16 * (1 + random(6)), 16 * (1 + random(3)));
    if (place) {
      expect(taken.filter((other) => overlap(place, other))).toEqual([]);
      expect(place.x + place.width <= SIDE && place.y + place.height <= SIDE).toBe(true);
      taken.push(place);
    }
    // Up to three places go back when the sheet is full, and otherwise in about one round of
    // three, so gaps open between places still in use.
    if (!place || random(3) === 0) for (const left of taken.splice(random(taken.length), 3)) shelves.give(left);
  }
  for (const place of taken) shelves.give(place);
  // The whole sheet fits only when no shelf is left, which needs all gaps merged to full width.
  expect(shelves.take(SIDE, SIDE)).toMatchObject({ x: 0, y: 0 });
});
