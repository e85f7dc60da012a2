/*
 * Opens the partner screen through the hub, counts its draw calls, then makes its list load to the
 * end before timing the scrolling. The draw calls are taken first, while the screen is as it
 * opened.
 */
import { GameConst } from '#consts/GameConst';
import { stage } from '#engine/Stage';
import { frameTime, graphics, nextFrame, untilShown } from '#tools/bench/stage';
import { hub } from '#tools/bench/visit';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** From the tap to the standing screen, what it draws, and the script of a frame while a long list scrolls. */
export async function partners(): Promise<{ opening: number; drawCalls: number; scrolling: number }> {
  const tapped = performance.now();
  hub().applyFunc(GameConst.DISPATCH_TO_PARTNER);
  await untilShown('panelPartner');
  const opening = performance.now() - tapped;
  const list = (stage.getChildByLabel('panelPartner', true) as unknown as ComponentMap['panelPartner']).get(
    'listPartner',
  );
  const { drawCalls } = graphics();
  // Scrolling to the end may bring more entries. Each round waits up to 30 frames for the count to
  // change, and the loop ends when it hasn't grown.
  for (let count = 0; count < list.count; await nextFrame()) {
    count = list.count;
    list.scrollToEnd();
    for (let frame = 0; frame < 30 && list.count === count; frame++) await nextFrame();
  }
  list.scrollTo(0);
  const step = list.scroll.contentHeight / 300;
  const scrolling = await frameTime((frame) => list.scroll.moveTo(0, frame * step));
  return { opening, drawCalls, scrolling };
}
