import type { TextStyleOptions } from 'pixi.js';

const mark = /\[(\/?)(color|b)(=#[0-9a-fA-F]{6})?\]/g;

export interface MarkedText {
  text: string;
  tagStyles: Record<string, TextStyleOptions>;
}

/**
 * Turns `[color=#RRGGBB]…[/color]` and `[b]…[/b]` into tagged text. A mark without its partner stays as it is written, and
 * so do tags: a player may have one in his name.
 */
export function parseMarkup(source: string): MarkedText {
  const tagStyles: Record<string, TextStyleOptions> = {};
  const open: string[] = [];
  const text = source.replaceAll('<', '＜').replace(mark, (whole, close: string, name: string, value?: string) => {
    if (close) {
      if (!open.at(-1)?.startsWith(name)) return whole;
      return `</${open.pop()}>`;
    }
    if (name === 'color' && !value) return whole;
    const tag = name + (value ?? '');
    tagStyles[tag] = name === 'b' ? { fontWeight: '700' } : { fill: value!.slice(1) };
    open.push(tag);
    return `<${tag}>`;
  });
  return {
    text:
      text +
      open
        .reverse()
        .map((tag) => `</${tag}>`)
        .join(''),
    tagStyles,
  };
}
