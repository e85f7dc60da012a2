/*
 * Opens, closes and reopens the loading window on a machine whose time the test drives. It checks
 * where the running figure stands, that a reopening during the fade-out brings the window back in
 * full, and that a finished fade-out leaves the stage empty.
 */
import { beforeAll, expect, test } from 'vitest';
import { LoadingWin } from '#common/LoadingWin';
import { ManualPlatform } from '#engine/ManualPlatform';
import { usePlatform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { SpineSprite } from '#model/SpineSprite';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { PlainController } from '#test/PlainController';
import { pictureFile } from '#test/pictureFile';

const KEY = 1;

beforeAll(useGameScreens);

test('somebody runs in the middle of the screen until the window has faded out', async () => {
  const [machine, restore] = ManualPlatform.install();
  usePlatform({ loadImage: async () => pictureFile(8, 8) });
  const files = 'resource/assets/spine/char/100161/100161';
  // A root bone and an empty Run animation are enough for the figure to load and play.
  machine.files.set(`${files}.json`, '{"bones":[{"name":"root"}],"animations":{"Run":{}}}');
  machine.files.set(`${files}.atlas`, 'page.png\nsize: 8, 8');
  App.ViewManager.register(KEY, new LoadingWin(new PlainController(), LayerManager.UI_Popup));

  App.ViewManager.openWin(KEY);
  const view = App.ViewManager.getView(KEY)!.getRootUI()!;
  const runner = () => view.children.find((child) => child instanceof SpineSprite);
  // The figure joins the view only after its files have loaded, hence the polling.
  await expect.poll(runner).toBeDefined();
  expect(runner()!.ske!.skel.playing).toBe('Run');
  expect(view.toLocal(runner()!.getGlobalPosition())).toMatchObject({ x: stage.width / 2, y: stage.height / 2 });

  App.ViewManager.close(KEY);
  // No frame has passed since the closing, so the fade-out is still pending here and must not take
  // the reopened window away.
  App.ViewManager.openWin(KEY);
  playFrames(machine, 400);
  expect(view).toMatchObject({ parent: stage, alpha: 1, width: stage.width, height: stage.height });

  App.ViewManager.close(KEY);
  // The figure goes at once, before any frame; the view itself waits for the fade.
  expect(runner()).toBeUndefined();
  playFrames(machine, 400);
  expect(stage.children).toEqual([]);
  restore();
});
