/*
 * Shows numbers, words, statuses, blows and coins on single figures and reads the outcome from the
 * children of one bare field. Two kinds of time run here: `playFrames` moves the manual clock that
 * drives tweens and timers, while `settle` yields to real promises, such as those of clips that
 * load. A test with clips needs both, and in the right order. Numbers are read back by
 * `readNumbers` from the field, clips by `clipsOn` from the figure, since the one outlives the
 * figure and the other belongs to it.
 */
import { type ColorMatrixFilter, Container, Texture } from 'pixi.js';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { BodyText } from '#battle/effects/BodyText';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { showImpact } from '#battle/effects/impact';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { SpineType } from '#consts/SpineType';
import { ValColor } from '#consts/ValColor';
import { ManualPlatform } from '#engine/ManualPlatform';
import { resources } from '#engine/ResourceStore';
import { DESIGN_WIDTH, stage } from '#engine/Stage';
import { WindowEffects } from '#framework/WindowEffects';
import { JoinerDisplay } from '#model/JoinerDisplay';
import type { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';
import { SpineSprite } from '#model/SpineSprite';
import { useFigures } from '#test/battles';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { createComponent } from '#ui/screens';
import type { UIDigits } from '#ui/UIDigits';

let machine: ManualPlatform;
let restore: () => void;
let field: Container;
beforeAll(async () => {
  await useGameScreens();
  resources.put('sprite#coin', Texture.WHITE);
});
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  // Clips are pooled beyond a single figure, so without this a test could be handed one that an
  // earlier test used.
  McObject.clearCache();
  useFigures();
  field = stage.addChild(new Container());
});
afterEach(() => {
  stage.removeChildren();
  restore();
});

/**
 * Waits for the skeleton, because `EffeUtils` shows nothing on a figure that has none yet. A
 * number also needs an x within the width of the design.
 */
async function addFigure(x: number): Promise<SpineSprite> {
  const figure = field.addChild(new SpineSprite(SpineType.MONSTER, '100001', 0, 0, 0.4, 0.4));
  figure.position.set(x, 500);
  await figure.createSpine();
  return figure;
}

/** What a clip still needs after its files are asked for. */
const settle = () => new Promise((resolve) => setTimeout(resolve));
/**
 * Reads `names` from the line below, which works because it is called only once the tests run.
 */
const clipsOn = (figure: SpineSprite) => figure.children.map(({ label }) => label).filter((label) => label in names);
const names: Record<string, true> = Object.fromEntries(Object.values(BuffType).map((name) => [name, true]));

/** The numbers on the field, with their boxes. */
const readNumbers = () =>
  field.children
    .flatMap((child) => child.getChildByLabel('txtVal') ?? [])
    .map((digits) => {
      // The parent is the text's view, anchored in its middle, so x and y are the centre of the
      // box. It is scaled alike in both directions, so `scale.x` serves for the height too.
      const { textWidth, textHeight, text, parent } = digits as UIDigits;
      const { x, y, scale } = parent!;
      return { x, y, width: scale.x * textWidth, height: scale.x * textHeight, text };
    });
const numbers = () => readNumbers().map(({ text }) => text);

// The three blows add up to 547,000, which is written as 54万, cut rather than rounded. The 9000
// comes after the same pause of 180 ms, but 540 ms after the first blow, and stands alone.
test('a short burst of blows is one number, and what follows has its own', async () => {
  const figure = await addFigure(300);
  EffeUtils.showVal(figure, 480_000, ValColor.YELLOW, 0.3);
  for (const more of [60_000, 7000]) {
    playFrames(machine, 180);
    EffeUtils.showVal(figure, more, ValColor.YELLOW, 0.01);
  }
  expect(numbers()).toEqual(['54万']);
  playFrames(machine, 180);
  EffeUtils.showVal(figure, 9000, ValColor.YELLOW, 0.1);
  playFrames(machine, 180);
  expect(numbers()).toEqual(['9000']);
  playFrames(machine, 900);
  // Once the last number has faded its view is destroyed, so the figure is all that the field
  // still holds.
  expect(field.children).toEqual([figure]);
});

// Four times 120 stays unseen although 1500 ms pass after each. The fifth brings the shares to 5 ×
// 0.012 = 0.06, and the number tells the whole sum of 600.
test('scratches are kept until together they are worth a number', async () => {
  const figure = await addFigure(300);
  for (let i = 0; i < 4; i++) {
    EffeUtils.showVal(figure, 120, ValColor.RED, 0.012);
    playFrames(machine, 1500);
  }
  expect(numbers()).toEqual([]);
  EffeUtils.showVal(figure, 120, ValColor.RED, 0.012);
  expect(numbers()).toEqual(['600']);
});

// A share of 0 shows nothing by itself. After 500 ms the 700 is still added to the 2000, but after
// 2000 ms the 900 is forgotten and the 3000 stands alone.
test('what is lost without a number is told by the next one, if that comes soon', async () => {
  const figure = await addFigure(300);
  const lose = (value: number, share: number) => EffeUtils.showVal(figure, value, ValColor.RED, share);
  lose(700, 0);
  playFrames(machine, 500);
  expect(numbers()).toEqual([]);
  lose(2000, 0.2);
  expect(numbers()).toEqual(['2700']);

  // Long enough for the 2700 to go, so that the next number can't be a continuation of it.
  playFrames(machine, 2000);
  lose(900, 0);
  playFrames(machine, 2000);
  lose(3000, 0.2);
  expect(numbers()).toEqual(['3000']);
});

test('numbers on those who stand side by side can all be read, also at the edge', async () => {
  for (const [x, y, color] of [
    [58, 440, ValColor.RED],
    [90, 470, ValColor.GREEN],
    [126, 606, ValColor.RED],
  ] as const) {
    const figure = await addFigure(x);
    // Has to come before the number is written: a text looks for its place at the first writing
    // and keeps it from then on.
    figure.y = y;
    EffeUtils.showVal(figure, 98_765, color, 0.5);
  }
  playFrames(machine, 300);
  const boxes = readNumbers();
  expect(boxes).toHaveLength(3);
  for (const [i, a] of boxes.entries()) {
    // The left edge of the field is 0, so a centre at least half a width from it leaves the number
    // whole.
    expect(a.x).toBeGreaterThanOrEqual(a.width / 2);
    for (const b of boxes.slice(i + 1)) {
      // Two boxes are apart if they are so in one direction. With widths of 80 and 60 the centres
      // must be more than 70 from each other; doubling the distance saves halving the sum.
      const isApart = Math.abs(a.x - b.x) * 2 > a.width + b.width || Math.abs(a.y - b.y) * 2 > a.height + b.height;
      expect(isApart).toBe(true);
    }
  }
});

// The gain is asked for at 100 ms, isn't there yet at 250, and has replaced the loss by 550. The
// second loss doesn't wait like that: 200 ms later it is the only number.
test('a body tells of a gain when its loss has been read, and of a loss at once', async () => {
  const figure = await addFigure(300);
  const told: string[][] = [];
  const after = (ms: number) => {
    playFrames(machine, ms);
    told.push(numbers());
  };
  EffeUtils.showVal(figure, 50, ValColor.RED, 0.5, { leads: true });
  after(100);
  EffeUtils.showVal(figure, 30, ValColor.GREEN, 0.5, { leads: true });
  after(150);
  after(300);
  EffeUtils.showVal(figure, 40, ValColor.RED, 0.5, { leads: true });
  after(200);
  expect(told).toEqual([['50'], ['50'], ['30'], ['40']]);
});

// Both values go through one text, so the box found for the shorter one is kept for the longer.
// Only the limit that `follow` applies in each frame, with the new width, keeps the second one on
// the field. Ten frames of 20 ms cover the swelling and shrinking, which take 170.
test('a large number at the edge is whole in every frame', async () => {
  const figure = await addFigure(600);
  const text = new BodyText(createComponent('cmpActYellowVal'), figure, 1);
  for (const value of ['8.66万', '113.11万']) {
    text.write(value, 5, 500);
    for (let frame = 0; frame < 10; frame++) {
      playFrames(machine, 20);
      const [{ x, width }] = readNumbers();
      expect(x + width / 2).toBeLessThan(DESIGN_WIDTH);
    }
  }
});

// Of the yellow ones 20 and 40 come first, 10 is too light, and 30 drives out 20. The red ones are
// counted apart: 21 and 31 stay, 11 doesn't come. The heal of 50 finds an empty field, while that
// of 60 finds 50, 40 and 30 there and has no room.
test('of many numbers the two heaviest of each side are seen, and heals only where there is room', async () => {
  let y = 0;
  const show = async (value: number, color: ValColor = ValColor.YELLOW) => {
    // These are monsters, so each number counts against the limit at once. For other figures those
    // written within the last 40 ms would be left out, and here no time passes between the
    // numbers.
    const figure = await addFigure(300);
    figure.y = y += 100;
    EffeUtils.showVal(figure, value, color, value / 100);
  };
  await show(50, ValColor.GREEN);
  for (const value of [20, 40, 10, 30]) await show(value);
  await show(60, ValColor.GREEN);
  for (const value of [21, 11, 31]) await show(value, ValColor.RED);
  playFrames(machine, 200);
  expect(numbers().sort()).toEqual(['21', '30', '31', '40', '50']);
});

// At first the 40 leads and the 30 is drawn at 0.94 of its size. In the light the first one leads
// instead, and the other shrinks to 0.8.
test('the heaviest number is the largest, or that of whoever stands in the light, and stays when he leaps away', async () => {
  const figures = [await addFigure(150), await addFigure(450)];
  for (const [i, figure] of figures.entries()) EffeUtils.showVal(figure, 30 + 10 * i, ValColor.YELLOW, 0.3 + i / 10);
  const sizes = () => {
    playFrames(machine, 200);
    const [first, second] = readNumbers();
    return Math.sign(first.width - second.width);
  };
  expect(sizes()).toBe(-1);
  BodyText.light(figures[0]);
  const [{ x }] = readNumbers();
  // Set only after the number was made, so the number doesn't go along. The leap of 40 stays below
  // the 60 at which a number that has been read would fade.
  figures[0].isOut = true;
  figures[0].x += 40;
  expect(sizes()).toBe(1);
  expect(readNumbers()[0].x).toBeCloseTo(x);
  // The figures in the light are kept for the whole module and would darken the texts of later
  // tests.
  BodyText.light();
});

// The number is a child of the field and not of the figure. The one child left after 300 ms is
// therefore the number, which then goes when its own time is over.
test('a number outlasts whoever dies of the blow', async () => {
  const figure = await addFigure(300);
  EffeUtils.showVal(figure, 5, ValColor.YELLOW);
  figure.reclaim();
  playFrames(machine, 300);
  expect(field.children).toHaveLength(1);
  playFrames(machine, 600);
  expect(field.children).toHaveLength(0);
});

test('a heavy blow throws its target back, paler for a moment, and leaves it as it stood', async () => {
  const figure = await addFigure(500);
  const { skel } = figure.ske!;
  showImpact(figure, null, 'heavy', 0.2);
  playFrames(machine, 40);
  expect([skel.x > 10, skel.filters?.length]).toEqual([true, 1]);
  await settle();
  playFrames(machine, 1000);
  // The skeleton must be back at exactly 0 with no filter left on it, and as the figure's only
  // child: nothing that the blow added may remain.
  expect([skel.x, skel.y, skel.rotation, skel.filters?.length, figure.children.length]).toEqual([0, 0, 0, 0, 1]);
});

test('whoever is struck again and again doesn’t flicker, and who is killed turns whitest', async () => {
  const figure = await addFigure(500);
  const { skel } = figure.ske!;
  // Gives how strong the light is right at the blow, or 0 without one, and then lets 200 ms pass.
  // The three calls thus strike the same figure in a row, and their order matters: the second is
  // dark because it follows the first so soon, while the deadly one shines all the same.
  const lightOf = (kills: boolean) => {
    showImpact(figure, null, 'heavy', 0.2, kills);
    const [light] = (skel.filters ?? []) as ColorMatrixFilter[];
    const strength = light?.alpha ?? 0;
    playFrames(machine, 200);
    return strength;
  };
  const [first, second, deadly] = [lightOf(false), lightOf(false), lightOf(true)];
  expect([first > 0, second, deadly > first]).toEqual([true, 0, true]);
});

test('a blow doesn’t light up somebody huge', async () => {
  const lights: number[] = [];
  for (const size of [1, 3]) {
    // Each size has a figure of its own, since a second blow on the same one could stay dark
    // merely for following the first.
    const figure = await addFigure(500);
    figure.scale.set(size);
    showImpact(figure, null, 'heavy', 0.2);
    lights.push(figure.ske!.skel.filters?.length ?? 0);
  }
  expect(lights).toEqual([1, 0]);
});

// The skeleton goes back to a pool while it is still thrown, and the next figure of the kind gets
// the very same one. It must stand at the 100 and 200 given to its own constructor, and no tween
// of the old blow may move it in the 600 ms that follow.
test('a figure that leaves the field in the midst of a blow stands upright wherever it shows next', async () => {
  const figure = await addFigure(300);
  const { skel } = figure.ske!;
  showImpact(figure, null, 'heavy', 0.2);
  playFrames(machine, 60);
  figure.reclaim();
  const next = field.addChild(new SpineSprite(SpineType.MONSTER, '100001', 100, 200));
  await next.createSpine();
  playFrames(machine, 600);
  expect([next.ske!.skel === skel, skel.x, skel.y, skel.rotation]).toEqual([true, 100, 200, 0]);
});

// Poison drives out only the dizziness. The clock stands still throughout, so the healing, which
// lasts just 300 ms, is still there at the end, and neither of the two clearing calls takes it
// away.
test('one status takes the place of another; healing and timed debuffs stay', async () => {
  const figure = await addFigure(300);
  EffeUtils.showDizzy(figure);
  EffeUtils.showCure(figure);
  EffeUtils.showDebuffV2(figure, BuffType.SLUGGISH, 5000);
  await settle();
  EffeUtils.showPoison(figure);
  await settle();
  expect(clipsOn(figure).sort()).toEqual([BuffType.CURE, BuffType.POISON, BuffType.SLUGGISH]);
  EffeUtils.clearBuffEffe(figure);
  EffeUtils.clearDebuffV2Effe(figure);
  expect(clipsOn(figure)).toEqual([BuffType.CURE]);
});

// This figure has a `Dizzy` motion, so it sways itself and gets no clip. Each motion is read right
// after its change, and the 1100 ms that follow outlast the second that a motion takes. So the
// empty step finds it back in `Dizzy` once the blow is over, because that is what it rests in.
test('a stunned person sways instead of standing there, also after a blow, and stands again when it is over', async () => {
  const second = { bones: { root: { rotate: [{ time: 1 }] } } };
  useFigures(400, 200, { Dizzy: second, Idle: second, Hit: second });
  const figure = field.addChild(new SpineSprite(SpineType.CHAR, '102001', 300, 500));
  await figure.createSpine();
  figure.playOnce('Hit');
  const seen = [figure.ske!.skel.playing];
  for (const change of [EffeUtils.showDizzy, () => figure.playOnce('Hit'), () => {}, EffeUtils.hideDizzy]) {
    change(figure);
    seen.push(figure.ske!.skel.playing);
    playFrames(machine, 1100);
  }
  expect(seen).toEqual(['Hit', 'Dizzy', 'Hit', 'Dizzy', 'idle']);
});

test('a status that is hidden or whose figure goes is back in its pool at once', async () => {
  const figure = await addFigure(300);
  EffeUtils.showDizzy(figure);
  await settle();
  const clip = figure.getChildByLabel(BuffType.DIZZINESS);
  figure.reclaim();
  // Asking the pool for such a clip gives the same object only if the figure has already returned
  // it.
  expect((await McObject.init('other', BuffType.DIZZINESS))!.mc).toBe(clip);
  machine.advance(1000);
  // The status was to last 99,999 ms, so a timer left over from it would still be pending after
  // one second.
  expect(machine.pending).toBe(0);
});

// Hiding comes before the files have arrived, so there is no clip to remove yet: the call has to
// reach the one that is still loading. It must not block the same debuff later.
test('a debuff that ends while its clip loads never shows, a later one does', async () => {
  const figure = await addFigure(300);
  EffeUtils.showDebuffV2(figure, BuffType.ARMOR_BREAK, 5000);
  EffeUtils.hideDebuffV2(figure, BuffType.ARMOR_BREAK);
  await settle();
  expect(clipsOn(figure)).toEqual([]);
  EffeUtils.showDebuffV2(figure, BuffType.ARMOR_BREAK, 5000);
  await settle();
  expect(clipsOn(figure)).toEqual([BuffType.ARMOR_BREAK]);
  // Only ids listed by `getEffectIds` are played, and this one leaves the figure as it was.
  EffeUtils.showDebuffV2(figure, 'poison', 5000);
  await settle();
  expect(clipsOn(figure)).toEqual([BuffType.ARMOR_BREAK]);
});

test('each coin calls at its counter, and the soul once', async () => {
  const [coin, soul] = [vi.fn(), vi.fn()];
  EffeUtils.showCoin({ x: 300, y: 400 }, field, 5, { x: 20, y: 20 }, coin, null, ['a']);
  EffeUtils.showSoul({ x: 300, y: 400 }, field, { x: 320, y: 900 }, soul);
  await settle();
  // Promises go on only when the test yields, not when the manual clock moves, so each stretch is
  // followed by a pause.
  for (const leap of [260, 150]) {
    playFrames(machine, leap);
    await settle();
  }
  playFrames(machine, 380);
  expect(coin).not.toHaveBeenCalled();
  playFrames(machine, 400);
  // After 790 ms no coin has arrived, after 1190 all five have. Each calls for itself with the
  // given arguments, which makes five equal lists.
  expect(coin.mock.calls).toEqual(Array(5).fill(['a']));
  expect(soul).toHaveBeenCalledOnce();
  playFrames(machine, 20);
  expect(field.children).toHaveLength(0);
});

// Two movements share the bar: its value runs from 100 to 40 while the blow, 40 ms later, pushes
// it aside. If the push stopped the other tween, the value would hang somewhere above 40.
// Afterwards the bar has to be back at 0.
test('the bar of whoever is struck goes along with him, and still runs down to the life that he has left', async () => {
  const figure = await addFigure(300);
  const bar = new JoinerDisplay(() => {}).createHpBar({ spine: figure, pos: BattlePos.LEFT, maxHp: 100 } as JoinerInfo);
  WindowEffects.playNum4Prog(bar, 100, 40, 0.1);
  playFrames(machine, 40);
  showImpact(figure, null, 'heavy', 0.2);
  playFrames(machine, 80);
  expect([bar.value, bar.x === 0]).toEqual([40, false]);
  playFrames(machine, 1000);
  expect(bar.x).toBe(0);
});
