/*
 * Speaks as the shell does: a text is encoded, given to the bridge's global function, decoded and
 * handed on by prefix. The handlers are static, so those of the first test still stand in the
 * second, as does the bridge.
 */
import { expect, test, vi } from 'vitest';
import { installNativeBridge } from '#engine/nativeBridge';
import { NativeTexts } from '#framework/NativeTexts';
import { StringUtils } from '#framework/StringUtils';

const page = globalThis as unknown as { __nativeCallExternalInterface(name: string, payload: string): void };
const send = (payload: string) => page.__nativeCallExternalInterface('sendToJS', payload);
const say = (text: string) => send(StringUtils.getSingtonInstance().encodeBase64(text));

test('a text goes to the latest handler of the longest prefix that fits it', () => {
  installNativeBridge();
  const [replaced, signIn, video, lottery] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()];
  NativeTexts.subscribe('HYKB|', replaced);
  NativeTexts.subscribe('HYKB|', signIn);
  NativeTexts.subscribe('VIDEO', video);
  NativeTexts.subscribe('VIDEO_LOTTERY', lottery);
  // `VIDEO_LOTTERY_3` fits two prefixes, and 13 characters win over 5. `REMAINTIME` fits none and
  // is dropped without an error.
  for (const text of ['HYKB|1|云中客', 'VIDEO_REWARD_2', 'VIDEO_LOTTERY_3', 'REMAINTIME']) say(text);
  expect(replaced).not.toHaveBeenCalled();
  expect(signIn.mock.calls).toEqual([['HYKB|1|云中客']]);
  expect(video.mock.calls).toEqual([['VIDEO_REWARD_2']]);
  expect(lottery.mock.calls).toEqual([['VIDEO_LOTTERY_3']]);
});

test('a damaged text reaches nobody and stays out of the log', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const handler = vi.fn();
  NativeTexts.subscribe('HYKB|', handler);
  // The `*` is no base64 character. The one warning must not repeat the payload, which could carry
  // a sign-in.
  send('SFlLQnw*secretToken');
  expect(handler).not.toHaveBeenCalled();
  expect(warn).toHaveBeenCalledOnce();
  expect(warn.mock.calls.flat().join()).not.toContain('secretToken');
});
