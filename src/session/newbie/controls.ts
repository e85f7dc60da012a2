import type { Container } from 'pixi.js';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { readList, readText } from '#model/readRecord';
import type { ControlName, Preparation } from '#session/newbie/guideSteps';
import type { UINode } from '#ui/UINode';

/** Those of the controls that the screen has. */
export function controlsOf(root: number | undefined, names: ControlName[] | undefined): UINode[] {
  const screen = App.ViewManager.getView(root ?? 0)?.getRootUI();
  const controls = readList(names).map(({ name }) => screen?.find(readText(name)));
  return controls.filter((control) => !!control);
}

/** The controls that are to take no taps; they may stand on several screens. */
export function disabledControlsOf({ root, disable }: Preparation): UINode[] {
  return readList(disable).flatMap((item) =>
    'cmp' in item ? controlsOf(item.root ?? root, item.cmp) : controlsOf(root, [item]),
  );
}

/** Whether a player sees the control, and can hit it. */
export const isShown = (control: UINode): boolean => willShow(control, []);

/** The same once these are visible, too. */
export function willShow(control: UINode, later: Container[]): boolean {
  if (!control.width || !control.height) return false;
  let one: Container | null = control;
  while (one && one !== stage && (one.visible || later.includes(one))) one = one.parent;
  return one === stage;
}
