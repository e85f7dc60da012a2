/*
 * Checks the device getters against a faked global object. The getters read `navigator` and the
 * host's flags anew at each access, so one shared instance serves all the tests and a stub counts
 * from the next read. The stubs come off after each test, or a flag set in one would change the
 * answers in the next.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { DeviceUtils } from '#framework/DeviceUtils';

const device = DeviceUtils.getSingtonInstance();

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['Mozilla/5.0 (Linux; Android 14; Pixel 8)', 'android', false],
  ['Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X)', 'ios', false],
  ['Mozilla/5.0 (Windows NT 10.0; Win64; x64)', 'windows', false],
  ['Mozilla/5.0 (X11; Linux x86_64)', 'linux', false],
  ['Mozilla/5.0 (Phone; OpenHarmony 5.0) ArkWeb/4.1', '', true],
  ['Mozilla/5.0 (Linux; Android 10; HarmonyOS; NOH-AN00)', 'android', true],
])('%s', (userAgent, system, isHarmony) => {
  vi.stubGlobal('navigator', { userAgent });
  expect([device.DeviceOs, device.IsHarmonyOS]).toEqual([system, isHarmony]);
});

test('the runtime decides where the system is read', () => {
  // Outside a page the system is read from `platform`, so the agent's "Android" is ignored. "OHOS"
  // matches the harmony names but none of the system marks, which leaves the name empty.
  vi.stubGlobal('navigator', { userAgent: 'Android', platform: 'OHOS', product: 'ReactNative' });
  expect([device.IsNative, device.IsHtml5, device.IsHarmonyOS, device.DeviceOs]).toEqual([true, false, true, '']);
  vi.stubGlobal('navigator', { userAgent: 'HarmonyOS', platform: 'android' });
  vi.stubGlobal('wx', { createInnerAudioContext: () => ({}) });
  expect([device.IsWxGame, device.IsHtml5, device.IsHarmonyOS, device.DeviceOs]).toEqual([
    true,
    false,
    false,
    'android',
  ]);
});

test('the bridge counts only with its function', () => {
  vi.stubGlobal('NativeBridge', {});
  expect(device.HasAndroidWebViewBridge).toBe(false);
  vi.stubGlobal('NativeBridge', { postMessage: () => {} });
  expect(device.HasAndroidWebViewBridge).toBe(true);
});

test('only exact flags of the host count', () => {
  vi.stubGlobal('__MERROW_SILENCE_WEBVIEW_AUDIO__', 1);
  expect(device.IsWebViewAudioSilenced).toBe(false);
  vi.stubGlobal('__FORCE_HARMONY_OS__', true);
  // 0 is not a boolean, so it states no wish and the forced Harmony flag decides; the `false`
  // below is one and wins over that flag.
  vi.stubGlobal('__MERROW_HARMONY_SINGLE_STREAM__', 0);
  expect(device.ShouldHarmonySingleStreamAudio).toBe(true);
  vi.stubGlobal('__MERROW_HARMONY_SINGLE_STREAM__', false);
  expect(device.ShouldHarmonySingleStreamAudio).toBe(false);
});
