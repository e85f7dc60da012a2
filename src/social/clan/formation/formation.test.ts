/*
 * Checks the formation window with its ring of balls, and the ellipse path by itself. Every test
 * gets a fresh platform, whose time the test moves by hand, and a new bench with a clan member.
 * The window is opened by asking for the formation and answering with a state.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ClanRole } from '#consts/ClanRole';
import { GameConst } from '#consts/GameConst';
import { FrameClip } from '#engine/clip/FrameClip';
import { ManualPlatform } from '#engine/ManualPlatform';
import { ticker } from '#engine/Ticker';
import { EllipsePath } from '#social/clan/formation/EllipsePath';
import { useFigures } from '#test/battles';
import { ClanBench } from '#test/clan';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import type { ComponentMap } from '#ui/ComponentMap.gen';

await useGameScreens();
useGameTables();
let machine: ManualPlatform;
let restore: () => void;
let bench: ClanBench;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  useFigures();
  bench = new ClanBench();
  bench.enter(ClanRole.MEMBER, { name: '青云', level: 0 });
});
afterEach(() => {
  bench.leave();
  vi.restoreAllMocks();
  restore();
});

type Win = ComponentMap['winClanFormation'];
/**
 * Lets the promises that are under way finish, since the balls join the ring only after their
 * clips have loaded.
 */
const settled = () => new Promise(setImmediate);

async function show(state: object): Promise<Win> {
  bench.tell(GameConst.CLAN_SHOW_FORMATION);
  bench.answer('getFormationState', state);
  await settled();
  return bench.shown<Win>('winClanFormation')!;
}

/** Where the balls are, from the middle of their ellipse. */
function balls(win: Win): { x: number; y: number }[] {
  const { x, y, width, height } = win.get('imgBallPos');
  // The ring puts its layer directly below the clip, so it is the child just before it.
  const layer = win.children[win.getChildIndex(win.get('mcFormation')) - 1];
  return layer.children
    .filter((child) => child instanceof FrameClip)
    .map((ball) => ({ x: ball.x - x - width / 2, y: ball.y - y - height / 2 }));
}

// Levels outside 1 to 10 are drawn in and fractions dropped, for the title and the number of balls
// alike.
test.each([
  [{ level: 0 }, 1],
  [{}, 1],
  [{ level: 11 }, 10],
  [{ level: 3.7 }, 3],
])('a formation of %o has %i balls', async (state, count) => {
  const win = await show(state);
  expect([win.get('txtTitle').text, balls(win)]).toEqual([
    `${count}级护山大阵`,
    expect.toSatisfy((all) => all.length === count),
  ]);
});

test('what it gives reads as percent', async () => {
  // One value comes as text and one is negative, which reads as +0%.
  const gains = { hpBonusBps: 250, atkBonusBps: '1234', defBonusBps: -50 };
  const win = await show({ ...gains, clanBeastBossAtkReductionBps: 300, realmBreakThunderAtkReductionBps: 10 });
  const texts = (['txtHp', 'txtAtk', 'txtDef', 'txtBeast', 'txtThunder'] as const).map(
    (name) => win.get('cmpBuff').get(name).text,
  );
  expect(texts).toEqual(['+2.5%', '+12.34%', '+0%', '-3%', '-0.1%']);
});

test('the balls go round in six seconds, however long a frame stands still, and leave with the window', async () => {
  const win = await show({ level: 2 });
  // Two balls stand half a turn apart, so measured from the middle their coordinates cancel out.
  const [one, other] = balls(win);
  expect([one.x + other.x, one.y + other.y]).toEqual([expect.closeTo(0), expect.closeTo(0)]);
  // The ring's first step only notes the time, so the starting place is read after it. Another
  // 6000 ms are one full turn.
  playFrames(machine, 20);
  const [start] = balls(win);
  playFrames(machine, 6000);
  expect(balls(win)[0]).toEqual({ x: expect.closeTo(start.x), y: expect.closeTo(start.y) });
  // A single frame after three seconds counts as 100 ms, a sixtieth of a turn. Counted in full it
  // would carry the ball to the opposite side.
  machine.advance(3000);
  ticker.step();
  const { x, y } = balls(win)[0];
  expect(Math.hypot(x - start.x, y - start.y)).toBeLessThan(20);
  // Losing the membership closes the window, which clears the ring.
  bench.push('onClanMembershipChanged', { membership: { joined: false } });
  expect(balls(win)).toEqual([]);
});

test('equal steps on a flat ellipse are equally long', () => {
  const path = new EllipsePath();
  const at = (share: number) => {
    const angle = path.angleAt(share, 400, 80);
    return [200 * Math.cos(angle), 40 * Math.sin(angle)];
  };
  const lengths = Array.from({ length: 100 }, (_, i) => {
    const [[x, y], [nextX, nextY]] = [at(i / 100), at((i + 1) / 100)];
    return Math.hypot(nextX - x, nextY - y);
  });
  // Steps of equal angle would differ about fivefold here, as the half axes are 200 and 40. The
  // small tolerance is for the polygon that stands for the ellipse.
  expect(Math.max(...lengths) / Math.min(...lengths)).toBeLessThan(1.05);
  // An ellipse without width has no length to share out, so the angle is 0.
  expect(path.angleAt(0.3, 0, 80)).toBe(0);
});
