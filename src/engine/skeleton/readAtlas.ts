/** Where a picture lies on its page, in pixels. */
export interface AtlasRegion {
  page: { width: number; height: number };
  x: number;
  y: number;
  width: number;
  height: number;
  /** By how many quarters the picture was turned counterclockwise to be packed. Its size is that before. */
  quarters: number;
  /** The picture's size before its clear edges were cut off, and how much went on the left and at the top. */
  whole: { width: number; height: number };
  left: number;
  top: number;
}

type Properties = Record<string, string[]>;

/** Reads the regions of the atlas's first page by name. */
export function readAtlas(text: string): Map<string, AtlasRegion> {
  const page: Properties = {};
  const regions = new Map<string, Properties>();
  let properties = page;
  const [, ...lines] = text.trim().split(/\r?\n/);
  for (const line of lines) {
    if (!line.trim()) break;
    const [, name, values] = /^\s*(\w+)\s*:(.*)$/.exec(line) ?? [];
    if (name) properties[name] = values.split(',').map((value) => value.trim());
    else regions.set(line.trim(), (properties = {}));
  }
  const [width, height] = page.size.map(Number);
  return new Map(Array.from(regions, ([name, region]) => [name, readRegion(region, { width, height })]));
}

/** Version 4 has `bounds` and `offsets` for what were `xy`, `size`, `offset` and `orig`. */
function readRegion(region: Properties, page: AtlasRegion['page']): AtlasRegion {
  const [x, y, width, height] = (region.bounds ?? [...region.xy, ...region.size]).map(Number);
  const offsets = region.offsets ?? [...(region.offset ?? [0, 0]), ...(region.orig ?? [width, height])];
  const [left, bottom, wholeWidth, wholeHeight] = offsets.map(Number);
  const [rotate] = region.rotate ?? ['false'];
  return {
    page,
    x,
    y,
    width,
    height,
    quarters: rotate === 'true' ? 1 : (Number(rotate) || 0) / 90,
    whole: { width: wholeWidth, height: wholeHeight },
    left,
    top: wholeHeight - bottom - height,
  };
}

/** Where a point of the whole picture lies on the page; both as shares of the size, from the top left. */
export function placeOnPage(region: AtlasRegion, u: number, v: number): [number, number] {
  let { width, height } = region;
  let x = u * region.whole.width - region.left;
  let y = v * region.whole.height - region.top;
  for (let i = 0; i < region.quarters; i++) [x, y, width, height] = [y, width - x, height, width];
  return [(region.x + x) / region.page.width, (region.y + y) / region.page.height];
}
