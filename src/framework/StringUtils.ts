import { Log } from '#framework/Log';
import { SingtonClass } from '#framework/SingtonClass';

export class StringUtils extends SingtonClass {
  /** Fills the placeholders, "{name}" by the parameter `name`; one without a parameter stays. Fills no more than the limit. */
  replaceParam(text: string, params: object, limit = Number.POSITIVE_INFINITY): string {
    let filled = 0;
    return text.replace(/\{([^{}]+)\}/g, (placeholder, key) =>
      Object.hasOwn(params, key) && filled++ < limit ? String(Reflect.get(params, key) ?? '') : placeholder,
    );
  }

  /** The quotient with up to two decimals: 1500 by 1000 gives "1.5". */
  formatNumber(value: number, divisor: number): string {
    return String(Math.round(value / (divisor / 100)) / 100);
  }

  isEmpty(text: string | null | undefined): text is '' | null | undefined {
    return !text;
  }

  /** Chinese characters and all others beyond Latin-1 count 2. */
  getStringLength(text: string): number {
    return [...text].reduce((length, char) => length + (char > '\u00ff' ? 2 : 1), 0);
  }

  /** What is left to read when the markup, such as "[color=#D66922]", is gone. */
  removeBracketsContent(text: string): string {
    return text.replace(/\[[^\]]*\]/g, '');
  }

  trimSpace(text: string): string {
    return text.trim();
  }

  capitalizeFirstLetter(text: string): string {
    return text.charAt(0).toUpperCase() + text.slice(1);
  }

  /** Carries UTF-8. */
  encodeBase64(text: string): string {
    return btoa(Array.from(new TextEncoder().encode(text), (byte) => String.fromCharCode(byte)).join(''));
  }

  /** Empty when there is nothing to decode or the text is damaged. */
  decodeBase64(text: string | null | undefined): string {
    try {
      return new TextDecoder().decode(Uint8Array.from(atob(text ?? ''), (char) => char.charCodeAt(0)));
    } catch {
      // The text itself may hold a sign-in token.
      Log.warn('damaged Base64 text');
      return '';
    }
  }

  /** A chat text, or a name from the server, whose brackets the readers' text fields don't take for markup. */
  replaceSymbol(text: string | number | null | undefined): string {
    return String(text ?? '')
      .replaceAll('[', '［')
      .replaceAll(']', '］');
  }

  /** TapTap names may carry anything; the game's names are made of Chinese characters, Latin letters, digits and "_". */
  filterSpecialChar4Tap(name: string): string {
    return name.replace(/[^\u4e00-\u9fa5\w]/g, '');
  }

  resetForSpecialStr(name: string): string {
    return this.filterSpecialChar4Tap(name);
  }
}
