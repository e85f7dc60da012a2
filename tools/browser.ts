import { execFileSync } from 'node:child_process';
import { type Browser, chromium } from 'playwright-core';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

function onPath(): string | null {
  for (const name of names) {
    try {
      return execFileSync('which', [name], { encoding: 'utf8' }).trim();
    } catch {}
  }
  return null;
}

/**
 * The browser for tests: the one that CHROMIUM names, or one on PATH. Root on Debian gets the distribution's package,
 * everyone else a word on what to install.
 */
export async function findBrowser(): Promise<string> {
  const found = process.env.CHROMIUM ?? onPath();
  if (found) return found;
  if (process.getuid?.() === 0) {
    try {
      execFileSync('apt-get', ['update'], { stdio: 'ignore' });
      execFileSync('apt-get', ['install', '-y', 'chromium'], { stdio: 'ignore' });
    } catch {}
  }
  const installed = onPath();
  if (installed) return installed;
  console.error('No Chromium found. Install it (Debian: apt install chromium) or name it in the variable CHROMIUM.');
  process.exit(1);
}

export async function openBrowser(): Promise<Browser> {
  return chromium.launch({
    executablePath: await findBrowser(),
    args: ['--disable-background-networking', '--disable-component-update', '--disable-quic', '--no-first-run'],
  });
}
