import { onNativeCallback } from '#engine/nativeBridge';
import { StringUtils } from '#framework/StringUtils';

type TextHandler = (text: string) => void;

/** Hands each text that the shell says to whoever waits for texts with its beginning. */
export class NativeTexts {
  private static handlers = new Map<string, TextHandler>();

  /** One handler a prefix: a later one takes its place. Of several prefixes that fit a text, the longest wins. */
  static subscribe(prefix: string, handler: TextHandler): void {
    this.handlers.set(prefix, handler);
    onNativeCallback('sendToJS', (payload) => this.receive(payload));
  }

  private static receive(payload: string): void {
    const text = StringUtils.getSingtonInstance().decodeBase64(payload);
    const fitting = [...this.handlers.keys()].filter((prefix) => text.startsWith(prefix));
    const [prefix] = fitting.sort((a, b) => b.length - a.length);
    this.handlers.get(prefix)?.(text);
  }
}
