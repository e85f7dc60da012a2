import { DebugUtils } from '#framework/DebugUtils';

/** Console lines. The prefix stands right before the first value. */
export class Log {
  /** Prints only while the debug switch is on. */
  static debug(first: unknown, ...rest: unknown[]): void {
    if (DebugUtils.getSingtonInstance().isDebug) console.log(`[Debug]${first}`, ...rest);
  }

  static info(first: unknown, ...rest: unknown[]): void {
    console.log(`[Info]${first}`, ...rest);
  }

  static warn(first: unknown, ...rest: unknown[]): void {
    console.warn(`[Warn]${first}`, ...rest);
  }

  static error(first: unknown, ...rest: unknown[]): void {
    console.error(`[Error]${first}`, ...rest);
  }

  static i4Json(value: unknown): void {
    console.info(JSON.stringify(value));
  }

  static w4Json(value: unknown): void {
    console.warn(JSON.stringify(value));
  }

  static i4Str(text: string): void {
    console.info(text);
  }

  static w4Str(text: string): void {
    console.warn(text);
  }
}
