/*
 * Opens and closes the station screen through the view manager and compares the labels under
 * `uiRoot`. The game screens must be ready before the controller builds its view.
 */
import { expect, test } from 'vitest';
import { App } from '#framework/App';
import { StationController } from '#places/station/StationController';
import { useGameScreens } from '#test/gameScreens';
import { uiRoot } from '#ui/uiRoot';

test('the screen fills the stage and leaves nothing behind', async () => {
  await useGameScreens();
  const key = 1;
  App.ViewManager.register(key, new StationController().view);
  App.ViewManager.open(key);
  expect(uiRoot.children.map(({ label }) => label)).toEqual(['panelStation']);
  App.ViewManager.close(key);
  expect(uiRoot.children).toEqual([]);
});
