/** Makes a font file known under a family and weight. A font that can't be had leaves its texts to the device's own. */
export async function loadFont(family: string, url: string, weight = 'normal'): Promise<void> {
  try {
    document.fonts.add(await new FontFace(family, `url(${url})`, { weight }).load());
  } catch (error) {
    console.warn(`[Warn]${url}`, error);
  }
}
