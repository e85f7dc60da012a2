import { linksOf } from '#tools/figures/rig/chains';
import type { Chain, Piece } from '#tools/figures/rig/Rig';

const CELLS_ALONG = 4;
const CELLS_ACROSS = 2;

interface Vertex {
  /** Share of the piece's box. */
  u: number;
  v: number;
  /** In the drawing. */
  x: number;
  y: number;
  /** How much of it each link holds. */
  weights: { link: number; weight: number }[];
}

/** A net of triangles over the piece, each corner held by the links next to it. */
export function bend({ box }: Piece, chain: Chain): { vertices: Vertex[]; triangles: number[] } {
  const [left, top, width, height] = box;
  const [columns, rows] = width > height ? [CELLS_ALONG, CELLS_ACROSS] : [CELLS_ACROSS, CELLS_ALONG];
  const vertices: Vertex[] = [];
  const triangles: number[] = [];
  for (let row = 0; row <= rows; row++) {
    for (let column = 0; column <= columns; column++) {
      const [u, v] = [column / columns, row / rows];
      const [x, y] = [left + u * width, top + v * height];
      if (row < rows && column < columns) {
        const corner = vertices.length;
        const below = corner + columns + 1;
        triangles.push(corner, corner + 1, below + 1, corner, below + 1, below);
      }
      vertices.push({ u, v, x, y, weights: weightsAt(x, y, chain) });
    }
  }
  return { vertices, triangles };
}

/** Each point is shared by the two links between whose middles it lies. */
function weightsAt(x: number, y: number, chain: Chain): Vertex['weights'] {
  const { from, to } = chain;
  const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
  const along = ((x - from[0]) * dx + (y - from[1]) * dy) / (dx * dx + dy * dy);
  const last = linksOf(chain).length - 1;
  const place = Math.max(0, Math.min(last, along * (last + 1) - 0.5));
  const link = Math.min(last, Math.floor(place));
  const share = place - link;
  return share > 0.01
    ? [
        { link, weight: 1 - share },
        { link: link + 1, weight: share },
      ]
    : [{ link, weight: 1 }];
}
