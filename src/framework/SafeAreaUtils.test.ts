/*
 * Feeds in notices of the shell and a made-up camera height, and reads off how the interface is
 * laid out. The insets are static and pass from test to test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { stage } from '#engine/Stage';
import { SafeAreaUtils } from '#framework/SafeAreaUtils';
import { useGameScreens } from '#test/gameScreens';
import { createComponent } from '#ui/screens';
import { uiRoot } from '#ui/uiRoot';

afterEach(() => vi.restoreAllMocks());

test('the interface ends above the strip that the shell reports, and is resized only when that changes', () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  stage.resize(1600);
  SafeAreaUtils.initBridge();
  const page = globalThis as unknown as { __nativeOnInsetsChanged(payload: unknown): void };
  const notice = { bottomPx: 90, dpr: 3, viewportHeightCss: 800 };
  page.__nativeOnInsetsChanged(notice);
  // 90 / 3 is 30 pixels of the page, and 30 × 1600 / 800 is 60 on the stage.
  expect([SafeAreaUtils.getBottomInsetStage(), uiRoot.height]).toEqual([60, 1540]);
  // Undoes the inset by hand: if the same notice were applied again, the height would fall back to
  // 1540.
  uiRoot.setSize(stage.width, 1600);
  page.__nativeOnInsetsChanged(notice);
  expect(uiRoot.height).toBe(1600);
});

// Each of these becomes 0, also the text '90', and replaces the inset told before.
test.each([null, {}, { bottomPx: -5 }, { bottomPx: '90' }, { bottomPx: Number.NaN }])(
  'a damaged notice counts as no strip: %j',
  (payload) => {
    vi.spyOn(console, 'log').mockImplementation(() => {});
    SafeAreaUtils.onNativeInsetsChanged(payload);
    expect(SafeAreaUtils.getBottomInsetStage()).toBe(0);
  },
);

test('full-screen parts follow the end of the camera, also late, and still reach the foot of the screen', async () => {
  await useGameScreens();
  const contentRect = { height: 0 };
  let tell = () => {};
  const documentElement = { clientHeight: 800 };
  vi.stubGlobal('document', { createElement: () => ({ style: {} }), body: { append: () => {} }, documentElement });
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(private readonly notice: (entries: object[]) => void) {}
      /**
       * Reports once on observing, as a browser does, and again whenever the test calls `tell`.
       */
      observe = () => {
        tell = () => this.notice([{ contentRect }]);
        tell();
      };
    },
  );
  stage.resize(1600);
  SafeAreaUtils.followCamera();
  uiRoot.setSize(stage.width, 1540);
  const [sheet, closed] = [createComponent('sheet'), createComponent('panelClan')];
  // Added and cleared before the camera's height is known, so it must catch up when it is added
  // again.
  uiRoot.addPanel(closed);
  uiRoot.clear();
  uiRoot.addPanel(sheet);
  contentRect.height = 40;
  tell();
  const { height } = uiRoot;
  // 40 × 1600 / 800 is 80: the sheet starts lower and loses as much height, so its foot stays.
  expect([sheet.y, sheet.height]).toEqual([80, height - 80]);
  uiRoot.addPanel(closed);
  expect([closed.height, closed.get('cmpEntry').y, closed.get('cmpTitle').y]).toEqual([height, 80, 122 + 80]);
});
