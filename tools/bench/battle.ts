import { BattlePos } from '#consts/BattlePos';
import { platform, usePlatform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { LayerManager } from '#framework/LayerManager';
import { frameTimes, median, nextFrame } from '#tools/bench/stage';
import { Fight } from '#tools/gallery/battle/Fight';
import { usualSides } from '#tools/gallery/battle/sides';

const FIRST_WAVE = '100001';
const OTHER_KINDS = '100061';

/**
 * A leader with three partners against fifteen monsters that nobody can kill: the script of a usual frame, and of the
 * longest one while fifteen others come in that the game hasn't shown yet.
 */
export async function battle(): Promise<{ usual: number; longest: number }> {
  stage.addChild(LayerManager.UI_Main);
  let timers = 0;
  const { startTimer } = platform;
  const restore = usePlatform({
    startTimer: (run, ms) =>
      startTimer(() => {
        const start = performance.now();
        run();
        timers += performance.now() - start;
      }, ms),
  });
  // What ran between two frames delays the second.
  const sinceLast = () => {
    const spent = timers;
    timers = 0;
    return spent;
  };
  const sides = { ...usualSides, enemy: FIRST_WAVE, enemies: '15', strength: '20000' };
  const fight = new Fight(sides);
  fight.enter();
  const { view } = fight;
  while (!view.rounds.isRunning || view.ranks.of(BattlePos.RIGHT).some((joiner) => !joiner.spine?.ske))
    await nextFrame();
  const usual = await frameTimes(600, sinceLast);
  sides.enemy = OTHER_KINDS;
  for (const joiner of view.ranks.of(BattlePos.RIGHT)) {
    view.ranks.dismiss(joiner);
    joiner.reclaim();
  }
  const entry = frameTimes(300, sinceLast);
  fight.next();
  const longest = Math.max(...(await entry));
  fight.leave();
  restore();
  LayerManager.UI_Main.removeFromParent();
  return { usual: median(usual), longest };
}
