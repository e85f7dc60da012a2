import { gold, mix } from '#tools/pictures/drawing/colours';
import { between, circle, downward, path, place, rect, sideward, stroke, tiled } from '#tools/pictures/drawing/svg';

/** The gold that edges every frame, disc and plate. */
export const goldLine = downward(gold[100], gold[500], gold[700]);

/** A gold line across the screen, brightest in the middle. */
export const goldRule = (y: number, width: number): string =>
  rect(0, y, width, 3.5, 0, sideward(gold[700], gold[100], gold[700]));

/** Scallops printed on ink surfaces. */
export function waves(x: number, y: number, width: number, height: number, opacity = 0.16): string {
  const scallop = (cx: number, cy: number): string =>
    [23.5, 16.5, 9.5]
      .map((r, ring) => circle(cx, cy, r, ring ? 'none' : '#1B2C36', { stroke: '#A9CFC8', 'stroke-width': 1.2 }))
      .join('');
  const rows = [-12, 0, 12, 24, 36, 48];
  const tile = rows.map((cy, row) => (row % 2 ? scallop(0, cy) + scallop(48, cy) : scallop(24, cy))).join('');
  return rect(x, y, width, height, 0, tiled(48, 24, tile), { opacity });
}

/** The cloud curls in the upper corners of a frame; (x, y) is the left one's corner. */
export function cornerCurls(x: number, y: number, width: number): string {
  const curl = stroke(
    'M4 46V20Q4 4 20 4H46M4 34Q16 34 16 25Q16 18 10 19M34 4Q34 16 25 16Q18 16 19 10M12 12L22 22',
    '#B98F4E',
    2.6,
  );
  return place(curl, { x, y, scale: 0.78 }) + place(curl, { x: x + width, y, scale: [-0.78, 0.78] });
}

/** Small diamond between flowing lines, as at the ends of buttons. */
export const diamond = (cx: number, cy: number, fill: string, contour: string): string =>
  path(`M${cx} ${cy - 6}l5 6l-5 6l-5 -6Z`, fill, { stroke: contour, 'stroke-width': 1.6 });

export interface Fold {
  height: number;
  top: number;
  bottom: number;
  /** The height at which the gradient is meant to be seen. */
  tall: number;
}

/**
 * A downward gradient for a nine-slice picture: the insets keep their part of a frame `tall` units high, the rest is
 * squeezed between them, since stretching pulls it apart again.
 */
export function folded({ height, top, bottom, tall }: Fold, ...stops: [colour: string, offset: number][]): string {
  const middle = [top / tall, 1 - bottom / tall];
  const offsets = [...stops.map(([, offset]) => offset), ...middle].sort((a, b) => a - b);
  const yOf = (offset: number): number => {
    if (offset <= middle[0]) return offset * tall;
    if (offset >= middle[1]) return height - (1 - offset) * tall;
    return top + ((offset - middle[0]) / (middle[1] - middle[0])) * (height - top - bottom);
  };
  return between(
    [0, 0],
    [0, height],
    ...offsets.map((offset): [string, number] => [colourAt(stops, offset), yOf(offset) / height]),
  );
}

function colourAt(stops: [colour: string, offset: number][], offset: number): string {
  const next = Math.max(
    1,
    stops.findIndex((stop) => stop[1] >= offset),
  );
  const [[from, start], [to, end]] = [stops[next - 1], stops[next]];
  return mix(from, to, (offset - start) / (end - start));
}
