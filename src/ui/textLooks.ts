/*
 * Keeps the text looks of the screen packages by name and turns a look into a pixi.js text style.
 */
import type { TextStyleOptions } from 'pixi.js';
import type { TextLook } from '#ui/screenFormat';

const looks: Record<string, TextLook> = {};

/** The game's own fonts hold the characters of its texts; whatever players write beyond that comes from the device. */
const families: Record<TextLook['font'], string[]> = {
  sans: ['font', 'Noto Sans SC', 'Noto Sans CJK SC', 'sans-serif'],
  serif: ['fontSerif', 'Noto Serif SC', 'Noto Serif CJK SC', 'serif'],
  brush: ['fontBrush', 'font', 'sans-serif'],
};

export function addTextLooks(added: Record<string, TextLook>): void {
  Object.assign(looks, added);
}

/**
 * An unknown name gets a plain look, so a missing one doesn't stop a screen.
 */
export function lookOf(name: string): TextLook {
  return looks[name] ?? { font: 'sans', weight: 500, size: 24, color: '#665852' };
}

/**
 * Without a leading, size 24 gives a line height of 34, from 33.6. A stroke lies half inside the
 * letter, so an outline of 2 needs a width of 4.
 */
export function styleOf(look: TextLook): TextStyleOptions {
  return {
    fontFamily: families[look.font],
    fontWeight: String(look.weight) as TextStyleOptions['fontWeight'],
    fontSize: look.size,
    fill: look.color,
    lineHeight: look.leading ?? Math.round(look.size * 1.4),
    letterSpacing: look.spacing ?? 0,
    stroke: look.outline ? { color: look.outlineColor, width: look.outline * 2, join: 'round' } : undefined,
    padding: 4,
  };
}
