/*
 * Runs PillTimePresenter on the clock of ManualPlatform, which the tests move with
 * machine.advance. The fake client answers nothing by itself: it puts each body and callback into
 * requests, and a test calls the callback when the answer is to arrive. So answers can come late,
 * twice or not at all.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PillTimePresenter } from '#display/PillTimePresenter';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App } from '#framework/App';
import type { AnswerCallback } from '#net/Answer';
import { fakeClient } from '#test/fakeClient';
import { addScreenPackage, createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';
import type { UIText } from '#ui/UIText';

const at = { x: 0, y: 0, width: 100, height: 30 };
const pill = { effectType: 'leader_exp', activeItemId: '801001', quality: 3, remainingOnlineSeconds: 125 };

let machine: ManualPlatform;
let restore: () => void;
let component: UIComponent;
let presenter: PillTimePresenter;
let requests: { body: object; answer: AnswerCallback }[];

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  vi.spyOn(console, 'warn').mockReturnValue();
  const children = [
    { is: 'image', name: 'loadPillBg', at },
    { is: 'image', name: 'loadPill', at },
    { is: 'text', name: 'txtTime', at },
  ];
  const components = { cmpPillTime: { kind: 'component', width: 100, height: 30, children } } as const;
  addScreenPackage({
    components: { ...components },
    looks: {},
    pictures: { sheets: {}, frames: {}, files: {} },
  });
  requests = [];
  App.pomelo = fakeClient((_route, body, answer) => requests.push({ body, answer }));
  component = createComponent('cmpPillTime' as string);
  presenter = new PillTimePresenter(component, PillTimePresenter.LEADER_EXP, 'token');
});
afterEach(() => {
  // Closing comes before restore, so the countdown is cancelled on the platform it was started on.
  presenter.close();
  App.pomelo = null;
  vi.restoreAllMocks();
  restore();
});

const shown = () => component.visible && component.find<UIText>('txtTime')!.text;

test('the effect counts down and goes at its end', () => {
  expect(shown()).toBe(false);
  presenter.open([{ ...pill, effectType: 'cultivation' }, pill]);
  expect(requests[0].body).toEqual({ exploreToken: 'token' });
  expect(shown()).toBe('00:02:05');
  machine.advance(5000);
  expect(shown()).toBe('00:02:00');
  // 125 s less 5 and 120 leaves 0, and refreshTime then clears the effect instead of showing
  // 00:00:00.
  machine.advance(120_000);
  expect(shown()).toBe(false);
});

test('an effect outlives the screen, and a failed request', () => {
  presenter.open([pill]);
  presenter.close();
  expect(shown()).toBe(false);
  machine.advance(5000);
  presenter.open();
  // close keeps the deadline, so the 5 s spent closed count too: 125 - 5 = 120 s.
  expect(shown()).toBe('00:02:00');
  requests[1].answer({ error: true });
  expect(shown()).toBe('00:02:00');
  // The same callback works twice because receive leaves the generation alone. A list without the
  // effect clears it, unlike an error.
  requests[1].answer({ effects: [] });
  expect(shown()).toBe(false);
});

test('only the answer to the latest question counts', () => {
  presenter.open();
  presenter.close();
  requests[0].answer({ effects: [pill] });
  expect(shown()).toBe(false);
  presenter.open();
  presenter.applySnapshot(pill);
  // applySnapshot raised the generation after this request went out, so its empty list is dropped.
  requests[1].answer({ effects: [] });
  expect(shown()).toBe('00:02:05');
});

// Each case spoils one condition of hasRetainedEffect: an id, a quality above 0, a deadline later
// than now.
test.each([
  { activeItemId: '' },
  { quality: 0 },
  { quality: 'x' },
  { remainingOnlineSeconds: 0 },
  { remainingOnlineSeconds: Number.NaN },
])('an effect with %o is none', (damage) => {
  presenter.open([{ ...pill, ...damage }]);
  expect(shown()).toBe(false);
});

// A started second counts as a whole one, and hours run past 24.
test.each([
  [0, '00:00:00'],
  [124.2, '00:02:05'],
  [90000, '25:00:00'],
])('%d seconds read %s', (seconds, text) => {
  expect(PillTimePresenter.formatRemaining(seconds)).toBe(text);
});
