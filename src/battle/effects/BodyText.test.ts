/*
 * Plays duels on a manual clock and checks where `BodyText` puts its texts among the figures on
 * the field. Each test first brings everyone to their posts with `takePosts`, then calls
 * `EffeUtils` directly and measures the texts in the children of the battle sprite. Time passes
 * only through `playFrames`, so every stretch is chosen to land after a text has settled or gone.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { BattlePos } from '#consts/BattlePos';
import { ValColor } from '#consts/ValColor';
import { ManualPlatform } from '#engine/ManualPlatform';
import { JoinerDisplay } from '#model/JoinerDisplay';
import { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';
import { createVeteran, createWave, openBattle, TestDuel, useFigures } from '#test/battles';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import type { UIDigits } from '#ui/UIDigits';

beforeAll(async () => {
  await useGameScreens();
  useGameTables();
});

/** Of a character's file. A third of it is the head. */
const HEIGHT = 351;

let machine: ManualPlatform;
let restore: () => void;
let battle: TestDuel;
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures(HEIGHT);
  battle = new TestDuel();
  vi.spyOn(battle, 'inited').mockReturnValue();
});
// The display is static and the clock is installed for the whole process, so both would carry over
// into the next test.
afterEach(() => {
  battle.close();
  restore();
  JoinerInfo.display = null;
  vi.restoreAllMocks();
});

/** All stand at their posts, and nobody fights. */
async function takePosts(opponents = createWave(4)): Promise<void> {
  await openBattle(battle, createVeteran(), opponents);
  playFrames(machine, 6000);
}

test.each([
  ['a number', (figure: SpineSprite) => EffeUtils.showVal(figure, 10_509, ValColor.RED, 0.06)],
  ['the word for a dodge', (figure: SpineSprite) => EffeUtils.showDodge(figure)],
])('in a duel %s covers nobody’s face', async (_, show) => {
  await takePosts(createWave(4).map((one, i) => ({ ...one, leader: i ? 0 : 1 })));
  const figures = [...battle._joiners.values()].map(({ spine }) => spine!);
  const hidden: string[] = [];
  for (const one of figures) {
    show(one);
    // The text swells for 60 ms and shrinks for 110, so after 180 it has its resting size.
    playFrames(machine, 180);
    const text = battle._battleSprite.children.find((child) => child.getChildByLabel('txtVal'))!;
    const { textWidth, textHeight } = text.getChildByLabel('txtVal') as UIDigits;
    for (const { x, y, scale, label } of figures) {
      const tall = 0.36 * HEIGHT * scale.y;
      // Overlap of the text with a square head a third as wide as the figure is tall. If the text
      // is 100 wide, the head 30 and their middles 50 apart, it is 130 / 2 - 50 = 15. Only an
      // overlap above 4 in both directions counts.
      const across = (textWidth * text.scale.x + tall / 3) / 2 - Math.abs(text.x - x);
      const down = (textHeight * text.scale.y + tall / 3) / 2 - Math.abs(text.y - (y - 0.77 * tall));
      if (Math.min(across, down) > 4) hidden.push(`${label} by that of ${one.label}`);
    }
    // The text has to be gone by then, since the search above takes the first one on the field.
    playFrames(machine, 1000);
  }
  expect([figures.length, hidden]).toEqual([8, []]);
});

test('of two numbers that come to lie over one another the lighter one goes', async () => {
  await takePosts();
  const [one, other] = battle.ranks.aliveOf(BattlePos.LEFT).map(({ spine }) => spine!);
  // Whoever is on his way takes his number along.
  one.isOut = true;
  EffeUtils.showVal(one, 2699, ValColor.RED, 0.1);
  EffeUtils.showVal(other, 17_276, ValColor.RED, 0.3);
  playFrames(machine, 100);
  const texts = () =>
    battle._battleSprite.children.flatMap((child) => {
      const digits = child.getChildByLabel('txtVal') as UIDigits | null;
      return digits ? [{ text: digits.text, x: child.x, y: child.y }] : [];
    });
  const [light, heavy] = texts();
  const apart = texts().length;
  // Shifts the figure by the distance between the two texts, so that its own lands on the other.
  one.x += heavy.x - light.x;
  one.y += heavy.y - light.y;
  playFrames(machine, 200);
  const left = texts().map(({ text }) => text);
  expect([apart, left]).toEqual([2, ['1.7万']]);
});
