/*
 * Plays skills between fighters on a bare field and judges them by the display tree: a skill's own
 * clip is found by its item id as label, and its place, scale and zIndex tell how it is seen. Time
 * is moved by hand, so a test casts first and then lets frames pass with play before it looks.
 * Platform and field are made anew before each test. Fighters are awaited before a cast, since a
 * strike needs the skeleton of its target.
 */
import { Container, Texture } from 'pixi.js';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { SkillMc } from '#battle/effects/SkillMc';
import { BattlePos } from '#consts/BattlePos';
import { SpineType } from '#consts/SpineType';
import { ManualPlatform } from '#engine/ManualPlatform';
import { resources } from '#engine/ResourceStore';
import { stage } from '#engine/Stage';
import { ActRst } from '#model/ActRst';
import { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';
import type { SkillInfo } from '#model/SkillInfo';
import { SpineSprite } from '#model/SpineSprite';
import { useFigures } from '#test/battles';
import { playFrames } from '#test/frames';
import { useGameTables } from '#test/gameTables';

let machine: ManualPlatform;
let restore: () => void;
let field: Container;
beforeAll(() => {
  useGameTables();
  // Under this very key SkillMc looks for the picture of an archer's arrow.
  resources.put('sprite#106331Arrow', Texture.WHITE);
});
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  McObject.clearCache();
  useFigures();
  field = stage.addChild(new Container());
});
afterEach(() => {
  stage.removeChildren();
  restore();
});

async function addFighter(pos: BattlePos, x: number, type = '', id = '102001'): Promise<JoinerInfo> {
  const spine = field.addChild(new SpineSprite(SpineType.CHAR, id, 0, 0, 0.4, 0.4));
  spine.position.set(x, 500);
  await spine.createSpine();
  return Object.assign(new JoinerInfo(), { pos, type, spine });
}

/** Lets frames pass, and clips load between them. */
async function play(ms: number): Promise<void> {
  // Time goes in whole steps of 20 ms, so play(5) passes as much of it as play(20). The pause
  // after each step gives waiting promises their turn; without it a clip that is awaited would not
  // appear between frames.
  for (let left = ms; left > 0; left -= 20) {
    playFrames(machine, 20);
    await new Promise((resolve) => setTimeout(resolve));
  }
}

/**
 * The id is enough: how a skill looks is read from the object table by it.
 */
const skill = (itemId: string) => ({ itemId }) as SkillInfo;

// An archer sends an arrow, an enchanter a clip named after his type and a colour, and the skill's
// own clip follows on the target. Where the own clip itself flies, as with 304001, nothing
// follows. A wizard's skill strikes at once.
test.each([
  { job: 'archer', itemId: '304002', flies: 'arrow', strikes: '304002' },
  { job: 'archer', itemId: '304001', flies: '304001', strikes: '' },
  { job: 'enchanter', itemId: '301001', flies: 'enchanterYellow', strikes: '301001' },
  { job: 'enchanter', itemId: '301003', flies: 'enchanterPurple', strikes: '301003' },
  { job: 'wizard', itemId: '302001', flies: null, strikes: '302001' },
])('the skill $itemId of the $job flies as "$flies", then strikes as "$strikes"', async (skillCase) => {
  const { job, itemId, flies, strikes } = skillCase;
  // From either side it flies towards its target.
  for (const [pos, from, to] of [
    [BattlePos.LEFT, 100, 500],
    [BattlePos.RIGHT, 500, 100],
  ]) {
    const [actor, target] = [await addFighter(pos as BattlePos, from, job), await addFighter(1, to)];
    const landed = vi.fn();
    const { spine } = target;
    new SkillMc().playPoint(new ActRst(actor, target, skill(itemId)), landed);
    await play(40);
    const flying = spine!.children.find((child) => child !== spine!.ske!.skel);
    if (flies !== null) {
      expect(flying!.label).toBe(flies);
      // What flies is a child of the target, so its x counts from him: sent from 100 to 500 it is
      // still negative, as is 100 - 500.
      expect(Math.sign(flying!.x)).toBe(Math.sign(from - to));
      expect(landed).not.toHaveBeenCalled();
      await play(420);
    }
    expect(landed).toHaveBeenCalledOnce();
    // The clip is mirrored by the side of whoever strikes, so the sign of its scale tells where
    // the blow comes from.
    if (strikes) expect(spine!.getChildByLabel(strikes)!.scale.x > 0).toBe(pos === BattlePos.LEFT);
    await play(700);
    // Whatever flew or struck has to be taken off again, or figures would gather clips during a
    // battle.
    expect(spine!.children).toEqual([spine!.ske!.skel]);
  }
});

test('a strike is seen behind its target, and smaller while another one leads', async () => {
  const actor = await addFighter(BattlePos.LEFT, 100, 'wizard');
  const sizes: number[] = [];
  for (const isAside of [false, true]) {
    const target = await addFighter(BattlePos.RIGHT, 500);
    new SkillMc({ isAside }).playPoint(new ActRst(actor, target, skill('302001')));
    await play(40);
    const clip = target.spine!.getChildByLabel('302001')!;
    expect(clip.zIndex).toBeLessThan(target.spine!.ske!.skel.zIndex);
    sizes.push(clip.scale.y);
  }
  // Aside, a clip has half its size, and one that leads is never made smaller for its target, so
  // the ratio is 0.5 at the most; 0.6 leaves some room.
  expect(sizes[1]).toBeLessThan(0.6 * sizes[0]);
});

test('an area skill shows once in the middle of all it strikes, and lands on each', async () => {
  const actor = await addFighter(BattlePos.LEFT, 100, 'wizard');
  const targets = [await addFighter(2, 300), await addFighter(2, 500), await addFighter(2, 420)];
  const landed = vi.fn();
  new SkillMc().playAll(new ActRst(actor, targets[0], skill('302013')), 'atk', targets, field, landed);
  await play(20);
  // The middle lies between the outermost: (300 + 500) / 2 = 400, while the mean of the three
  // would be about 407.
  expect(field.getChildByLabel('302013')).toMatchObject({ x: 400, y: 500 });
  expect(landed.mock.calls.map(([hit]) => (hit as ActRst).target)).toEqual(targets);
});

test('among people clouds hang over the post of the hindmost whom they strike, behind all', async () => {
  const actor = await addFighter(BattlePos.LEFT, 100, 'wizard');
  // He is just striking on the other side.
  const targets = [await addFighter(2, 300), await addFighter(2, 120)];
  // The second one stands at 120 now but belongs at 500, and his post at y 300 is further back
  // than the other's 500. So the clouds have to take their x from his post.
  const postOf = (one: JoinerInfo) => (one === targets[1] ? { x: 500, y: 300 } : one.spine!);
  new SkillMc({ postOf }).playAll(new ActRst(actor, targets[0], skill('302012')), 'atk', targets, field, vi.fn());
  await play(20);
  const clips = field.children.filter(({ label }) => label === '302012');
  expect(clips).toHaveLength(1);
  expect([clips[0].x, clips[0].y < targets[0].spine!.y, clips[0].zIndex < 0]).toEqual([500, true, true]);
});

test('whoever stands far before the others has an area skill of his own', async () => {
  const actor = await addFighter(BattlePos.LEFT, 100, 'wizard');
  const targets = [await addFighter(2, 300), await addFighter(2, 500), await addFighter(2, 420)];
  // At y 700 he is 200 before the others, more than the 120 from which the foremost is struck by
  // himself. The other two share a clip at (300 + 500) / 2 = 400.
  targets[2].spine!.y += 200;
  const cast = () =>
    new SkillMc().playAll(new ActRst(actor, targets[0], skill('302013')), 'atk', targets, field, vi.fn());
  cast();
  // The first clips have to be on the field before the second cast, which looks for their label
  // there and then doesn't split again.
  await play(5);
  cast();
  await play(15);
  const shown = field.children.filter(({ label }) => label === '302013');
  expect(shown.map(({ x, y }) => [x, y])).toEqual(
    expect.arrayContaining([
      [420, 700],
      [400, 500],
    ]),
  );
  expect(shown).toHaveLength(2);
});

test('when one has to see somebody, all skills on him go at once, but no status', async () => {
  const [actor, target] = [await addFighter(BattlePos.LEFT, 100, 'wizard'), await addFighter(2, 500)];
  const { spine } = target;
  EffeUtils.showWeak(spine);
  new SkillMc().playPoint(new ActRst(actor, target, skill('302001')));
  new SkillMc().playAll(new ActRst(actor, target, skill('302013')), 'atk', [target], field);
  await play(40);
  const shown = () => [spine!, field].flatMap(({ children }) => children.map(({ label }) => label));
  expect(shown()).toEqual(expect.arrayContaining(['302001', '302013', 'weak']));
  // The point skill hangs on the figure and the area skill on the field, so both are named. Only
  // labels made of digits fade, which spares "weak"; the fade takes 70 ms, so 100 are enough.
  SkillMc.wipe(spine!, field);
  await play(100);
  expect(shown()).toContain('weak');
  expect(shown().filter((label) => label?.startsWith('302'))).toEqual([]);
});

test('a giant may have gone when what strikes him is loaded', async () => {
  useFigures(400, 900);
  const [actor, target] = [await addFighter(BattlePos.LEFT, 100, 'wizard'), await addFighter(2, 500, '', '102002')];
  const landed = vi.fn();
  new SkillMc().playPoint(new ActRst(actor, target, skill('302001')), landed);
  // The cast has run up to the loading of its clip by now, so the figure goes in between. If the
  // rest of the strike threw on it, the callback would not come.
  target.spine!.reclaim();
  await play(40);
  expect(landed).toHaveBeenCalledOnce();
});

test('without figures or a known skill nothing is seen, and nothing fails', async () => {
  const [actor, target] = [new JoinerInfo(), new JoinerInfo()];
  const landed = vi.fn();
  new SkillMc().playPoint(new ActRst(actor, target, skill('304002')), landed);
  new SkillMc().playPoint(new ActRst(actor, target, skill('nothing')), landed);
  new SkillMc().playAll(new ActRst(actor, target, skill('302013')), 'atk', [], field, landed);
  await play(40);
  // The first lands although there is no figure to strike, and the area skill without targets
  // lands once with the hit it was given. The unknown skill has no type, so it never calls back.
  expect(landed).toHaveBeenCalledTimes(2);
});
