/*
 * Measures windows that hold a list, with one routine for all: it opens the window, waits until it
 * is complete, then scrolls the list. The exported functions supply the window's label, the name
 * of its list and the call that opens it.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { stage } from '#engine/Stage';
import { frameTime, untilShown } from '#tools/bench/stage';
import { hub } from '#tools/bench/visit';
import type { UIComponent } from '#ui/UIComponent';
import type { UIList } from '#ui/UIList';

interface Measure {
  opening: number;
  scrolling: number;
}

/** From the tap to a window, and the script of a frame while its list scrolls. */
async function measureWindow(name: string, list: string, open: () => void): Promise<Measure> {
  // The clock starts before `open`, so whatever that call does at once counts as opening too.
  const tapped = performance.now();
  open();
  await untilShown(name);
  const opening = performance.now() - tapped;
  // The casts are unchecked: `list` must name a `UIList` inside the window.
  const { scroll } = (stage.getChildByLabel(name, true) as UIComponent).get(list) as UIList;
  const step = scroll.contentHeight / 300;
  const scrolling = await frameTime((frame) => scroll.moveTo(0, frame * step));
  return { opening, scrolling };
}

export const skills = (): Promise<Measure> =>
  measureWindow('cmpSkill', 'listItem', () =>
    hub().applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_SKILLS),
  );

export const bag = (): Promise<Measure> =>
  measureWindow('winBag', 'listItems', () => hub().applyFunc(GameConst.DISPATCH_SHOW_BAG));
