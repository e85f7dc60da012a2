/*
 * Turns the JSON of a picture or mesh into one common form: vertices held by one or more bones,
 * and corners with their places on the page. Both readers end in `placeCorners`; they differ in
 * where the points come from. A picture's four points are worked out from its size and turn, a
 * mesh brings its own.
 */
import { type AtlasRegion, placeOnPage } from '#engine/skeleton/readAtlas';
import type { Attachment } from '#engine/skeleton/SkeletonData';
import type { AttachmentJson } from '#engine/skeleton/skeletonJson';

/** "rrggbbaa" as shares; without an alpha it is full. */
export function readColor(text = 'ffffffff'): number[] {
  // In "ff0000" nothing is left at 6, so "ff" steps in and the alpha is 1.
  return [0, 2, 4, 6].map((at) => Number.parseInt(text.slice(at, at + 2) || 'ff', 16) / 255);
}

/** A picture held by the slot's bone alone. What was cut off its clear edges isn't drawn. */
export function readRegionAttachment(json: AttachmentJson, bone: number, region: AtlasRegion): Attachment {
  const { x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1, width = 0, height = 0 } = json;
  const { whole, left, top } = region;
  const right = left + region.width;
  const bottom = top + region.height;
  // Clockwise from the top left. With 10 of 100 pixels cut off on the left and 80 kept, x runs
  // from 0.1 to 0.9.
  const shares = [left, top, right, top, right, bottom, left, bottom].map(
    (pixels, i) => pixels / (i % 2 ? whole.height : whole.width),
  );
  const cos = Math.cos((rotation * Math.PI) / 180);
  const sin = Math.sin((rotation * Math.PI) / 180);
  const points = inPairs(shares, (u, v) => {
    // The middle of the whole picture is the origin, so cut edges don't shift it. Shares count
    // downwards, points upwards.
    const across = (u - 0.5) * width * scaleX;
    const up = (0.5 - v) * height * scaleY;
    return [x + across * cos - up * sin, y + across * sin + up * cos];
  });
  return {
    color: readColor(json.color),
    holders: [1, 1, 1, 1],
    bones: [bone, bone, bone, bone],
    points,
    weights: [1, 1, 1, 1],
    ...placeCorners([0, 1, 2, 0, 2, 3], shares, region),
  };
}

export function readMeshAttachment(json: AttachmentJson, bone: number, region: AtlasRegion): Attachment {
  const { uvs = [], triangles = [], vertices = [], color } = json;
  // Plain vertices have two numbers each, just like the uvs; a weighted one has at least five.
  const isWeighted = vertices.length > uvs.length;
  const holding = isWeighted ? readWeights(vertices) : holdByOne(vertices, bone);
  return { color: readColor(color), ...holding, ...placeCorners(triangles, uvs, region) };
}

function holdByOne(points: number[], bone: number) {
  // Holders and weights are the same array here, so neither may be changed in place.
  const ones = Array<number>(points.length / 2).fill(1);
  return { holders: ones, bones: ones.map(() => bone), points, weights: ones };
}

/** For each vertex the number of its bones, then for each of them the bone, x, y and the weight. */
function readWeights(numbers: number[]) {
  const holders: number[] = [];
  const bones: number[] = [];
  const points: number[] = [];
  const weights: number[] = [];
  // 1, 3, 5, 6, 1 reads as one bone, number 3, with the point 5, 6 and full weight.
  for (let at = 0; at < numbers.length; ) {
    const count = numbers[at++];
    holders.push(count);
    for (let i = 0; i < count; i++, at += 4) {
      bones.push(numbers[at]);
      points.push(numbers[at + 1], numbers[at + 2]);
      weights.push(numbers[at + 3]);
    }
  }
  return { holders, bones, points, weights };
}

function placeCorners(corners: number[], shares: number[], region: AtlasRegion) {
  const places = inPairs(shares, (u, v) => placeOnPage(region, u, v));
  // One pair for each corner, not each vertex, as `TriangleMesh` expects: a picture's six corners
  // give twelve numbers.
  return { corners, uvs: corners.flatMap((vertex) => [places[vertex * 2], places[vertex * 2 + 1]]) };
}

function inPairs(numbers: number[], change: (x: number, y: number) => [number, number]): number[] {
  return numbers.flatMap((number, i) => (i % 2 ? [] : change(number, numbers[i + 1])));
}
