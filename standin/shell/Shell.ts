import { answers, reactions } from './reactions';

/** What the page offers the shell. */
interface Page {
  __nativeCallExternalInterface?(name: string, payload: unknown): void;
  __nativeBridgeCallback?(id: string, answer: object): void;
}
const page = globalThis as Page;

/** Plays the native shell around the page, where it is the global `shell`. */
export class Shell {
  /** The texts that the page has sent, the oldest first. */
  readonly commands: string[] = [];
  /** Open to a test that wants another reaction or answer. */
  readonly reactions = reactions;
  readonly answers = answers;
  /** Who signs in through the platform. */
  player = { account: 'platform-player', playerName: '云中客', platToken: 'from-the-shell' };
  manufacturer = 'stand-in';
  /** Milliseconds until the shell reacts. */
  delay = 200;

  /** Takes a command or a request of the page. */
  receive(envelope: string): void {
    const { message, module, action, callbackId } = JSON.parse(envelope);
    if (callbackId) {
      const answer = this.answers[`${module}/${action}`]?.() ?? { ok: false };
      setTimeout(() => page.__nativeBridgeCallback?.(callbackId, answer), this.delay);
      return;
    }
    this.commands.push(message);
    const [command, ...fields] = message.split('|');
    setTimeout(() => this.reactions[command]?.(this, ...fields), this.delay);
  }

  /** Says a text to the page's "sendToJS", such as `SIGNOUT`. */
  say(text: string): void {
    this.call('sendToJS', this.encode(text));
  }

  /** Calls what the page has registered under the name. */
  call(name: string, payload?: unknown): void {
    page.__nativeCallExternalInterface?.(name, payload);
  }

  /** Base64 of the text's UTF-8 bytes. */
  encode(text: string): string {
    return btoa(String.fromCharCode(...new TextEncoder().encode(text)));
  }
}
