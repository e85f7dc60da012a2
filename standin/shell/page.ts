/*
 * Creates the one `Shell` and gives the page its global and the bridge to it.
 */
import { Shell } from './Shell';

declare global {
  interface Window {
    shell: Shell;
  }
}

const shell = new Shell();
Object.assign(window, {
  shell,
  NativeBridge: {
    postMessage: (envelope: string) => shell.receive(envelope),
    getDeviceManufacturer: () => shell.manufacturer,
  },
});
