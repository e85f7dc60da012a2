/*
 * Brings the page up: it sets the progress display on the global object, fetches the manifest,
 * loads the scripts listed there and calls the start function that they leave on the same object.
 * The display must be set before load() runs, because load() reports to it and hands its failures
 * to it. An error at any step, a failing engine start included, ends in fail, which shows the
 * reason.
 */
import type { EngineOptions } from '#engine/engine';
import type { PageStatus } from '#shell/pageStatus';

interface Manifest {
  initial: string[];
  game: string[];
}

interface PageGlobals {
  pageStatus: PageStatus;
  /** Given by the scripts. */
  startEngine?: (options: EngineOptions) => Promise<void>;
  /** Given by the shell. */
  NativeBridge?: { postMessage?: unknown; getDeviceManufacturer?: () => string };
}

/** Share of the whole loading that the scripts take. */
const SCRIPTS_SHARE = 0.3;

const page = globalThis as unknown as PageGlobals;
const element = (id: string) => document.getElementById(id)!;

page.pageStatus = {
  progress: (share) => void (element('bar').style.width = `${Math.round(share * 100)}%`),
  fail: (reason) => {
    console.error('[Error]start-up', reason);
    element('status').className = 'failed';
    element('reason').textContent = reason instanceof Error ? reason.message : String(reason);
  },
  hide: () => element('status').remove(),
};
element('retry').onclick = () => location.reload();

load().catch(page.pageStatus.fail);

async function load(): Promise<void> {
  // The random query makes the address new, so that a cached manifest can't name scripts of an
  // older build.
  const answer = await fetch(`./manifest.json?v=${Math.random()}`);
  if (!answer.ok) throw new Error('manifest.json is missing');
  const { initial, game } = (await answer.json()) as Manifest;
  const scripts = [...initial, ...game];
  let loaded = 0;
  await Promise.all(
    scripts.map(async (path) => {
      await runScript(path);
      // After 2 of 4 scripts the share is 2 / 4 × 0.3 = 0.15, so the bar stands at 15%.
      page.pageStatus.progress((++loaded / scripts.length) * SCRIPTS_SHARE);
    }),
  );
  if (!page.startEngine) throw new Error(`${game[0]} is damaged`);
  await page.startEngine({
    renderMode: 'webgl',
    audioType: deviceMaker() === 'vivo' ? 3 : 0,
    canvasScaleFactor: (window.devicePixelRatio || 1) / backingStoreRatio(),
    entryClass: 'Main',
  });
}

/** Scripts asked for at the same time run in the order in which they were added. */
function runScript(path: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const script = document.createElement('script');
    script.type = 'module';
    // A script added by code is async by default and would run as soon as it arrives.
    script.async = false;
    script.src = path;
    script.onload = () => resolve();
    script.onerror = () => reject(new Error(`${path} is missing`));
    document.head.append(script);
  });
}

function deviceMaker(): string {
  const shell = page.NativeBridge;
  if (!/android/i.test(navigator.userAgent) || typeof shell?.postMessage !== 'function') return '';
  try {
    return String(shell.getDeviceManufacturer?.() ?? '')
      .trim()
      .toLowerCase();
  } catch {
    return '';
  }
}

function backingStoreRatio(): number {
  const context = document.createElement('canvas').getContext('2d') as unknown as Record<string, number> | null;
  const names = ['webkit', 'moz', 'ms', 'o'].map((vendor) => `${vendor}BackingStorePixelRatio`);
  // The first ratio that is set and not 0 counts. Without one, or without a context, it is 1, so a
  // devicePixelRatio of 3 gives a scale factor of 3.
  return [...names, 'backingStorePixelRatio'].map((name) => context?.[name]).find(Boolean) ?? 1;
}
