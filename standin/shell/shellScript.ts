import { fileURLToPath } from 'node:url';
import { build, type Rolldown } from 'vite';

let script: Promise<string> | undefined;

/** The native shell as one script, to run in the page before any other. */
export function shellScript(): Promise<string> {
  return (script ??= bundle());
}

async function bundle(): Promise<string> {
  const entry = fileURLToPath(new URL('./page.ts', import.meta.url));
  const [{ output }] = (await build({
    configFile: false,
    logLevel: 'error',
    build: { write: false, lib: { entry, formats: ['iife'], name: 'standin' } },
  })) as Rolldown.RolldownOutput[];
  return output[0].code;
}
