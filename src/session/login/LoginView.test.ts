/*
 * Checks where the sign-in screen puts its background on stages of two heights. One view, opened
 * with a blank 960 by 2220 texture as its picture, serves both cases, and each case resizes the
 * shared stage.
 */
import { Texture, TextureSource } from 'pixi.js';
import { afterEach, beforeAll, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { resources } from '#engine/ResourceStore';
import { DESIGN_HEIGHT, stage } from '#engine/Stage';
import { App, type GlobalData } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import { LoginView } from '#session/login/LoginView';
import { useGameScreens } from '#test/gameScreens';
import { PlainController } from '#test/PlainController';
import { loadPicture } from '#ui/pictures';

let restore: () => void;
let view: LoginView;

beforeAll(async () => {
  await useGameScreens();
  [, restore] = ManualPlatform.install();
  App.GlobalData = { version: '0.1' } as GlobalData;
  resources.put('login_bg', new Texture({ source: new TextureSource({ width: 960, height: 2220 }) }));
  view = new LoginView(new PlainController(), LayerManager.UI_Main);
  view.initUI();
  await loadPicture('login_bg');
  view.open();
  return () => {
    view.close();
    restore();
  };
});
// The stage outlives a test, so its height is put back for whatever runs next.
afterEach(() => stage.resize(DESIGN_HEIGHT));

// The picture keeps its proportions: 1480 high is two thirds of 2220 and 640 wide, so x is 0. At
// 1665 the scale is 0.75 and the width 720; half of the extra 80 goes off to the left, hence -40.
test.each([
  [DESIGN_HEIGHT, 1480, 0],
  [1665, 1665, -40],
])('on a stage %d high the picture begins at the top and leaves nothing bare', (height, pictureHeight, x) => {
  stage.resize(height);
  const [picture] = view.children;
  expect([picture.y, picture.height, picture.x]).toEqual([0, pictureHeight, x]);
});
