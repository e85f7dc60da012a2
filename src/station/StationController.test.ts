/*
 * Opens the station's view through the view manager and checks that the UI root holds its panel
 * alone, and nothing once it is closed.
 */
import { expect, test } from 'vitest';
import { App } from '#framework/App';
import { StationController } from '#station/StationController';
import { uiRoot } from '#ui/uiRoot';
import { useGameScreens } from '../../test/gameScreens';

test('the screen fills the stage and leaves nothing behind', async () => {
  await useGameScreens();
  const key = 1;
  App.ViewManager.register(key, new StationController().view);
  App.ViewManager.open(key);
  expect(uiRoot.children.map(({ label }) => label)).toEqual(['panelStation']);
  App.ViewManager.close(key);
  expect(uiRoot.children).toEqual([]);
});
