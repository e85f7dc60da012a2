/*
 * Checks the geometry of a broken picture by its corners: whole before it bursts, a standing rest
 * and a heap afterwards, and each piece with its own part of the texture. The cracks are partly
 * random, so the tests check areas and limits, not exact places.
 */
import { Rectangle, Texture } from 'pixi.js';
import { expect, test } from 'vitest';
import { BrokenPicture } from '#fights/modes/BrokenPicture';

/** Of which a border of 10 on each side is empty, as on a sheet. */
const texture = new Texture({
  source: Texture.WHITE.source,
  orig: new Rectangle(0, 0, 100, 120),
  trim: new Rectangle(10, 10, 80, 100),
});
/**
 * The same share as BASE in BrokenPicture: 104.4 of 120.
 */
const FOOT = 0.87 * 120;

/** The pieces' corners, four by four. */
function cornersOf({ geometry }: BrokenPicture): [x: number, y: number][] {
  const { positions } = geometry;
  return Array.from({ length: positions.length / 2 }, (_, i) => [positions[2 * i], positions[2 * i + 1]]);
}

function areaOf(picture: BrokenPicture): number {
  const corners = cornersOf(picture);
  return corners.reduce((sum, [x, y], i) => {
    // The fourth corner of a piece is followed by its first: after 3 comes 0, after 7 comes 4.
    const [nextX, nextY] = corners[i % 4 === 3 ? i - 3 : i + 1];
    // The shoelace formula. The sum is signed, so a piece that was turned over would count against
    // the area.
    return sum + (nextX * y - x * nextY) / 2;
  }, 0);
}

test('before it bursts nothing is missing of a picture, wherever it is struck; then its foot stands and the rest lies on the ground', () => {
  for (const blow of [
    { x: 50, y: 30 },
    { x: 30, y: 20 },
  ]) {
    const picture = new BrokenPicture(texture, 100, blow);
    // The visible part is 80 wide and reaches from 10 down to 104.4, which makes 7552.
    expect(areaOf(picture)).toBeCloseTo(80 * (FOOT - 10), 0);
    const whole = cornersOf(picture);
    // Long after the last piece has landed, so all of them are at rest.
    picture.age = 5;
    const ruin = cornersOf(picture);
    // A standing piece sinks by 2 and grows by 1.5 percent, so its corners move far less than 8.
    const stands = ruin.map(([x, y], i) => Math.hypot(x - whole[i][0], y - whole[i][1]) < 8);
    expect(stands).toContain(true);
    for (const [i, [, y]] of ruin.entries()) expect(y).toBeGreaterThan(stands[i] ? FOOT - 75 : FOOT - 50);
    picture.destroy();
  }
});

test('before it bursts each piece shows that part of the picture which it covers', () => {
  const { geometry } = new BrokenPicture(texture, 200, { x: 100, y: 70 });
  // The picture is 200 wide, twice its texture, hence 240 high; a share times that size must give
  // the corner's own place.
  const shown = Array.from(geometry.uvs, (share, i) => share * (i % 2 ? 240 : 200));
  for (const [i, place] of geometry.positions.entries()) expect(shown[i]).toBeCloseTo(place, 3);
});
