import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import type { RealmController } from '#growth/realm/RealmController';
import { frameTime, frameTimes, graphics, nextFrame, untilShown } from '#tools/bench/stage';
import { hub } from '#tools/bench/visit';

const BOLTS = Array.from({ length: 9 }, (_, index) => ({ index: index + 1, damage: 10 }));
const STORM_FRAMES = 600;

/** From the tap to the leader's screen, and the script of a frame there at rest. */
export async function leader(): Promise<{ opening: number; drawCalls: number; rest: number }> {
  const tapped = performance.now();
  hub().applyFunc(GameConst.DISPATCH_TO_LEADER);
  await untilShown('panelLeader');
  const opening = performance.now() - tapped;
  const { drawCalls } = graphics();
  return { opening, drawCalls, rest: await frameTime(() => {}) };
}

/** The script of a frame in the middle of a tribulation, and of the longest one. */
export async function storm(): Promise<{ usual: number; longest: number; drawCalls: number }> {
  hub().applyFunc(GameConst.DISPATCH_TO_REALM);
  await untilShown('panelRealmBreak');
  const { view } = App.ControllerManager.getController<RealmController>(ControllerConst.Realm)!;
  // Without an id it is never settled.
  view.startBreak({ thunders: BOLTS, hp: 1000 });
  for (const start = performance.now(); performance.now() - start < 3000; ) await nextFrame();
  const { drawCalls } = graphics();
  const times = (await frameTimes(STORM_FRAMES, () => {})).sort((a, b) => a - b);
  return { usual: times[STORM_FRAMES >> 1], longest: times[STORM_FRAMES - 1], drawCalls };
}
