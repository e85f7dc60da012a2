import { createRequire } from 'node:module';
import { downward, outline, path, place } from '#tools/pictures/drawing/svg';

/** The credit line that the game shows in its settings. */
export const iconCredits = 'Icons made by Lorc, Delapouite, Skoll and Carl Olsen, game-icons.net, CC BY 3.0';

interface IconSet {
  icons: Record<string, { body: string }>;
}

/** The file is large: it is read when the first sign is drawn. */
const iconSet = (): IconSet => createRequire(import.meta.url)('@iconify-json/game-icons/icons.json');

interface GlyphLook {
  size: number;
  /** From top to foot. */
  fill: [string, string];
  /** Colour of the dark contour. */
  contour?: string;
}

/** A sign from game-icons.net, centred on (0, 0). */
export function glyph(name: string, { size, fill, contour }: GlyphLook): string {
  const shape = [...iconSet().icons[name].body.matchAll(/ d="([^"]+)"/g)].map((match) => match[1]).join('');
  const drawing = (contour ? path(shape, contour, outline(contour, 34)) : '') + path(shape, downward(...fill));
  return place(place(drawing, { x: -256, y: -256 }), { scale: size / 512 });
}
