import { TextStyle, type TextStyleOptions } from 'pixi.js';

const styles = new Map<string, TextStyle>();

/** Makes a font file known under a family and weight. A font that can't be had leaves its texts to the device's own. */
export async function loadFont(family: string, url: string, weight = 'normal'): Promise<void> {
  try {
    document.fonts.add(await new FontFace(family, `url(${url})`, { weight }).load());
    // What was measured before may have been in another font.
    styles.clear();
  } catch (error) {
    console.warn(`[Warn]${url}`, error);
  }
}

/** Texts that are written alike share a style: equal ones are then measured and drawn only once. */
export function sharedStyle(name: string, options: TextStyleOptions): TextStyle {
  const style = styles.get(name) ?? new TextStyle(options);
  styles.set(name, style);
  return style;
}
