/*
 * Opens and closes recording views through a `ViewManager` and compares the hooks that ran, in
 * order and with their arguments. Each test makes its own manager, so keys such as 1 and 2 can be
 * used again, while the views share one layer on the real stage. Some tests replace a hook to act
 * from inside it. The last one also taps a button, because a window opened by the player counts
 * differently from one that just comes.
 */
import { expect, test, vi } from 'vitest';
import { stage } from '#engine/Stage';
import { BaseSpriteLayer } from '#framework/BaseSpriteLayer';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { ViewManager } from '#framework/ViewManager';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import { UINode } from '#ui/UINode';

/** Writes down which of its hooks run. */
class RecordingView extends BaseSpriteView {
  /**
   * Set only after the base constructor has run, so a hook called from there would find no list to
   * write to.
   */
  calls: unknown[] = [];

  override initUI(): void {
    super.initUI();
    this.calls.push('initUI');
  }
  override initData(): void {
    this.calls.push('initData');
  }
  override open(...args: unknown[]): void {
    this.calls.push(['open', ...args]);
  }
  override close(...args: unknown[]): void {
    super.close(...args);
    this.calls.push(['close', ...args]);
  }
}

const layer = stage.addChild(new BaseSpriteLayer('popup'));
const createView = (on = layer) => new RecordingView(new PlainController(), on);

test('a view is built once and reset before every opening, and an open one closes before it opens again', () => {
  const views = new ViewManager();
  const view = createView();
  views.register(1, view);
  views.open(1, 'a');
  expect([view.parent, view.isShow(), views.isShow(1)]).toEqual([layer, true, true]);
  views.open(1, 'b', 2);
  // The second `open` closes the view without arguments, then resets it. `initUI` isn't repeated,
  // so what it builds has to serve later openings too.
  expect(view.calls).toEqual(['initUI', 'initData', ['open', 'a'], ['close'], 'initData', ['open', 'b', 2]]);
});

test('closing hands over the arguments and does nothing the second time', () => {
  const views = new ViewManager();
  const view = createView();
  views.register(1, view);
  views.open(1);
  // Drops the records of the opening, so that the list below holds closing alone.
  view.calls = [];
  views.close(1, 'bye');
  views.close(1);
  views.close(2);
  expect(view.calls).toEqual([['close', 'bye']]);
  expect([view.parent, view.isShow(), views.isShow(1)]).toEqual([null, false, false]);
});

// Unlike scenes, where the last registration under a key wins, a second view is ignored here.
test('the first view of a key stays, and an unknown key only warns', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const views = new ViewManager();
  const first = createView();
  views.register(1, first);
  views.register(1, createView());
  expect([views.getView(1), views.getView(2)]).toEqual([first, null]);
  views.open(2);
  expect(views.isShow(2)).toBe(false);
  expect(warn).toHaveBeenCalledOnce();
  warn.mockRestore();
});

test('a view may close others from its own close hook', () => {
  const views = new ViewManager();
  const [outer, inner] = [createView(), createView()];
  views.register(1, outer);
  views.register(2, inner);
  // The base `close` doesn't run for `outer` now, and yet it has to be off its layer at the end.
  vi.spyOn(outer, 'close').mockImplementation(() => views.close(2));
  views.open(1);
  views.open(2);
  views.closeAll();
  // `closeAll` has `inner` on its way too, but finds it closed already. A record without
  // arguments, ['close'], turns into the text 'close'.
  expect(inner.calls.filter((call) => String(call) === 'close')).toHaveLength(1);
  expect([outer.parent, inner.parent]).toEqual([null, null]);
});

test('a window that the player waits for comes, unless he has opened another one meanwhile', () => {
  const views = new ViewManager();
  for (const key of [1, 2]) {
    const view = createView();
    vi.spyOn(view, 'open').mockImplementation(() => view.showModalPanel());
    views.register(key, view);
  }
  // The returned function can be asked again and again, as is done after each of the two openings
  // below.
  const isWanted = views.want(1);
  // A reward, say.
  views.open(2);
  expect(isWanted()).toBe(true);
  views.close(2);
  // Put on the stage after the window has closed, so a shade still lying there is below it and
  // doesn't take the tap.
  const button = stage.addChild(new UINode());
  button.setSize(9, 9);
  // The same window as before, but now opened by a tap: that alone turns the answer to false.
  button.onTap = () => views.open(2);
  tap(button);
  expect(isWanted()).toBe(false);
  views.close(2);
  button.destroy();
});
