import { createHash } from 'node:crypto';

// Small words for writing SVG as text. Gradients, clips and filters are named after their content, so a drawing can use
// them wherever it likes, and the same drawing is always the same text.

export type Attributes = Record<string, string | number>;

/** A colour of a gradient, with its place from 0 to 1 (spread evenly when left out) and its opacity. */
export type Stop = string | [colour: string, offset: number, opacity?: number];

const definitions = new Map<string, string>();
const addresses = new Map<string, string>();

/** Takes an element with an empty id, gives the `url(#…)` under which drawings use it. */
function define(element: string): string {
  const known = addresses.get(element);
  if (known) return known;
  const id = `d${createHash('sha1').update(element).digest('hex').slice(0, 12)}`;
  definitions.set(id, element.replace('id=""', `id="${id}"`));
  addresses.set(element, `url(#${id})`);
  return `url(#${id})`;
}

/** Puts the gradients, clips and filters that a drawing names in front of it. */
export function withDefinitions(drawing: string): string {
  const used = new Map<string, string>();
  const collect = (text: string): void => {
    for (const [, id] of text.matchAll(/url\(#(\w+)\)/g)) {
      if (used.has(id)) continue;
      const definition = definitions.get(id)!;
      used.set(id, definition);
      collect(definition);
    }
  };
  collect(drawing);
  return `<defs>${[...used.values()].join('')}</defs>${drawing}`;
}

export const round = (value: number): number => Math.round(value * 10) / 10;

/** Path data with its numbers rounded: d`M${x} ${y}H${x + width}`. */
export function d(texts: TemplateStringsArray, ...values: (number | string)[]): string {
  return String.raw({ raw: texts }, ...values.map((value) => (typeof value === 'number' ? round(value) : value)));
}

function attributes(values: Attributes): string {
  return Object.entries(values)
    .map(([name, value]) => ` ${name}="${typeof value === 'number' ? Math.round(value * 1000) / 1000 : value}"`)
    .join('');
}

// Shapes

export const path = (data: string, fill: string, more: Attributes = {}): string =>
  `<path d="${data}" fill="${fill}"${attributes(more)}/>`;

export const circle = (cx: number, cy: number, r: number, fill: string, more: Attributes = {}): string =>
  `<circle${attributes({ cx, cy, r, fill, ...more })}/>`;

export const ellipse = (cx: number, cy: number, rx: number, ry: number, fill: string, more: Attributes = {}): string =>
  `<ellipse${attributes({ cx, cy, rx, ry, fill, ...more })}/>`;

export const rect = (
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
  fill: string,
  more: Attributes = {},
): string => `<rect${attributes({ x, y, width, height, rx: radius, fill, ...more })}/>`;

/** An open stroke with round ends. */
export const stroke = (data: string, colour: string, width: number, opacity = 1): string =>
  path(data, 'none', { ...outline(colour, width), 'stroke-linecap': 'round', ...(opacity < 1 && { opacity }) });

/** The attributes of a contour around a filled shape. */
export const outline = (colour: string, width: number): Attributes => ({
  stroke: colour,
  'stroke-width': width,
  'stroke-linejoin': 'round',
});

/** Rectangle whose corners are bitten out by quarter circles: the game's signature shape. */
export function cutRect(x: number, y: number, width: number, height: number, r: number): string {
  const right = x + width;
  const bottom = y + height;
  const corner = d`A${r} ${r} 0 0 0 `;
  return (
    d`M${x + r} ${y}H${right - r}${corner}${right} ${y + r}V${bottom - r}${corner}${right - r} ${bottom}` +
    d`H${x + r}${corner}${x} ${bottom - r}V${y + r}${corner}${x + r} ${y}Z`
  );
}

/** Path data of a circle, for clipping. */
export const circlePath = (x: number, y: number, r: number): string =>
  d`M${x - r} ${y}a${r} ${r} 0 0 0 ${2 * r} 0a${r} ${r} 0 0 0 ${-2 * r} 0Z`;

/** Path data of a rectangle with plain round corners, for clipping. */
export const roundRect = (x: number, y: number, width: number, height: number, r: number): string =>
  d`M${x + r} ${y}h${width - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${height - 2 * r}a${r} ${r} 0 0 1 ${-r} ${r}` +
  d`h${2 * r - width}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - height}a${r} ${r} 0 0 1 ${r} ${-r}Z`;

// Groups

interface Placing {
  x?: number;
  y?: number;
  /** Degrees, clockwise. */
  turn?: number;
  /** A negative width mirrors. */
  scale?: number | [width: number, height: number];
  opacity?: number;
  blur?: number;
}

/** Moves a drawing's origin to (x, y), after turning and scaling it about that origin. */
export function place(content: string, { x = 0, y = 0, turn = 0, scale = 1, opacity = 1, blur }: Placing): string {
  const transform = [
    (x || y) && `translate(${round(x)} ${round(y)})`,
    turn && `rotate(${round(turn)})`,
    scale !== 1 &&
      `scale(${(Array.isArray(scale) ? scale : [scale]).map((value) => Math.round(value * 1000) / 1000).join(' ')})`,
  ]
    .filter(Boolean)
    .join(' ');
  const more: Attributes = {
    ...(transform && { transform }),
    ...(opacity < 1 && { opacity }),
    ...(blur && { filter: blurred(blur) }),
  };
  return `<g${attributes(more)}>${content}</g>`;
}

/** Shows only what lies inside the outline. */
export function clipped(data: string, content: string): string {
  const clip = define(`<clipPath id=""><path d="${data}"/></clipPath>`);
  return `<g clip-path="${clip}">${content}</g>`;
}

export const greyed = (content: string, opacity: number): string =>
  `<g opacity="${opacity}" filter="${define(`<filter id=""><feColorMatrix type="saturate" values="0"/></filter>`)}">${content}</g>`;

/** Printed in one faded ink on paper. */
export const printed = (content: string, opacity: number): string =>
  `<g opacity="${opacity}" filter="${define(`<filter id="" color-interpolation-filters="sRGB"><feColorMatrix values="0.22 0.34 0.1 0 0.3 0.2 0.33 0.1 0 0.25 0.17 0.28 0.1 0 0.16 0 0 0 1 0"/></filter>`)}">${content}</g>`;

/** Nothing but the shape of a drawing, without its lights. */
export function silhouette(content: string, [red, green, blue]: [red: number, green: number, blue: number]): string {
  const matrix = `0 0 0 0 ${red} 0 0 0 0 ${green} 0 0 0 0 ${blue} 0 0 0 2.4 -0.9`;
  return `<g filter="${define(`<filter id=""><feColorMatrix values="${matrix}"/></filter>`)}">${content}</g>`;
}

export const blackened = (content: string): string => silhouette(content, [0.01, 0.016, 0.022]);

const blurred = (amount: number): string =>
  define(
    `<filter id="" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${amount}"/></filter>`,
  );

// Fills

function gradientStops(stops: Stop[]): string {
  return stops
    .map((stop, index) => {
      const [colour, offset, opacity] = typeof stop === 'string' ? [stop, index / (stops.length - 1)] : stop;
      const alpha = opacity === undefined ? '' : ` stop-opacity="${opacity}"`;
      return `<stop offset="${Math.round(offset * 1000) / 1000}" stop-color="${colour}"${alpha}/>`;
    })
    .join('');
}

function linearGradient(stops: Stop[], corners: number[], units: string): string {
  const [x1, y1, x2, y2] = corners.map(round);
  return define(
    `<linearGradient id=""${units} x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}">${gradientStops(stops)}</linearGradient>`,
  );
}

/** From the top of the filled shape to its foot. */
export const downward = (...stops: Stop[]): string => linearGradient(stops, [0, 0, 0, 1], '');

/** From the left edge of the filled shape to its right edge. */
export const sideward = (...stops: Stop[]): string => linearGradient(stops, [0, 0, 1, 0], '');

/** From the top left corner of the filled shape, where light comes from, to the bottom right one. */
export const slanting = (...stops: Stop[]): string => linearGradient(stops, [0, 0, 1, 1], '');

/** Between two points of the drawing, whatever shape is filled. */
export const between = (from: [number, number], to: [number, number], ...stops: Stop[]): string =>
  linearGradient(stops, [...from, ...to], ' gradientUnits="userSpaceOnUse"');

/** From the middle of the filled shape to its edge. */
export const radial = (...stops: Stop[]): string => radialFrom([0.5, 0.5, 0.5], ...stops);

/** From a centre outwards; centre and radius are shares of the filled shape's box. */
export const radialFrom = ([cx, cy, r]: [cx: number, cy: number, r: number], ...stops: Stop[]): string =>
  define(`<radialGradient id="" cx="${cx}" cy="${cy}" r="${r}">${gradientStops(stops)}</radialGradient>`);

/** Fills a shape with copies of a tile. */
export const tiled = (width: number, height: number, tile: string): string =>
  define(`<pattern id="" width="${width}" height="${height}" patternUnits="userSpaceOnUse">${tile}</pattern>`);

/** Light that fades to nothing, without a rim. */
export const halo = (x: number, y: number, r: number, colour: string, strength = 1): string =>
  circle(x, y, r, radial([colour, 0, strength], [colour, 1, 0]));
