/*
 * Runs the bundled shell script in a bare context that stands for the page, sends it texts over
 * the bridge and looks at what it calls back.
 */
import { runInNewContext } from 'node:vm';
import { expect, test, vi } from 'vitest';
import type { Shell } from '#standin/shell/Shell';
import { shellScript } from '#standin/shell/shellScript';

async function openPage() {
  const callbacks: [string, string][] = [];
  const page = {
    btoa,
    TextEncoder,
    // Drops the delay: a reaction runs as a microtask, so the tests needn't wait.
    setTimeout: (reaction: () => void) => queueMicrotask(reaction),
    location: { href: 'https://localhost/' },
    __nativeCallExternalInterface: (name: string, payload: string) => callbacks.push([name, payload]),
    __nativeBridgeCallback: vi.fn(),
    // The script puts these in place.
    shell: {} as Shell,
    NativeBridge: {} as { postMessage(envelope: string): void },
    window: {},
  };
  // The script writes to `window`, and the tests read from `page`, so both must be one object.
  page.window = page;
  runInNewContext(await shellScript(), page);
  const send = async (message: string) => {
    page.NativeBridge.postMessage(JSON.stringify({ cmd: 'sendToNative', message }));
    // The reaction was queued before this continuation, so it has run when the line is done.
    await Promise.resolve();
    // Empties the list as well, so a call returns just the reactions since the last one.
    return callbacks.splice(0);
  };
  return { page, send };
}

const decode = (text: string) => Buffer.from(text, 'base64').toString();

test('signs in through the platform and remembers what the page has sent', async () => {
  const { page, send } = await openPage();
  const [[name, payload]] = await send('TapTap|force');
  const [kind, record] = decode(payload).split('|');
  expect([name, kind]).toEqual(['sendToJS', 'TAPTAP_V2']);
  expect(JSON.parse(decode(record))).toMatchObject({ account: 'platform-player', playerName: '云中客' });

  // Channel 12 is answered in the form of `HYKB`, whose fields aren't encoded a second time.
  const [[, remembered]] = await send('SignStatus|12');
  expect(decode(remembered)).toBe('HYKB|platform-player|云中客|from-the-shell');
  expect(await send('StartEnd')).toEqual([]);
  expect(page.shell.commands).toEqual(['TapTap|force', 'SignStatus|12', 'StartEnd']);
});

test('answers the update check and the request for the entry address', async () => {
  const { page, send } = await openPage();
  expect(await send('HotUpdateCheck||123')).toEqual([['HotUpdateNeed', '{"needUpdate":false}']]);
  const envelope = { module: 'hotUpdate', action: 'getEntryUrl', params: {}, callbackId: 'cb_1' };
  page.NativeBridge.postMessage(JSON.stringify(envelope));
  await Promise.resolve();
  const answer = { ok: true, data: { hotEntryUrl: 'https://localhost/' } };
  expect(page.__nativeBridgeCallback).toHaveBeenCalledWith('cb_1', answer);
});
