import { halo, place } from '#tools/pictures/drawing/svg';
import { chest, coin, diamond, ingot, pouch } from '#tools/pictures/items/goods';
import { materials, type Painter } from '#tools/pictures/items/paint';

// Packs of money: the larger, the more lies there.

/** Where up to five pieces lie, the rear ones first. */
const heaps: [x: number, y: number, scale: number][][] = [
  [[0, 0, 1]],
  [
    [0, 2, 0.66],
    [34, 32, 0.66],
  ],
  [
    [24, 0, 0.6],
    [0, 38, 0.6],
    [40, 40, 0.6],
  ],
  [
    [4, 2, 0.54],
    [44, 4, 0.54],
    [0, 44, 0.54],
    [42, 46, 0.54],
  ],
  [
    [27, 0, 0.46],
    [0, 24, 0.46],
    [54, 24, 0.46],
    [8, 54, 0.46],
    [46, 54, 0.46],
  ],
];

const put = (painter: Painter, x: number, y: number, scale: number): string =>
  place(painter(materials[8]), { x, y, scale });

const row = (painter: Painter, count: number): string =>
  Array.from({ length: count }, (_, index) => put(painter, 50 - count * 12 + index * 24 - 4, 66, 0.32)).join('');

/** What stands behind the pieces of the larger packs. */
const vessels = [
  put(pouch, 12, 0, 0.76),
  put(chest, 8, -2, 0.84),
  halo(50, 40, 50, '#FFE07A', 0.9) + put(ingot, 26, -6, 0.5) + put(chest, 8, 4, 0.84),
];

/** The pack that comes at this place among those of its currency. */
export function pack(kind: 'gold' | 'diamond', place: number): Painter {
  const piece = kind === 'gold' ? coin : diamond;
  const heap = heaps[place];
  if (heap) return () => heap.map(([x, y, scale]) => put(piece, x, y, scale)).join('');
  const size = place - heaps.length;
  return () => vessels[Math.floor(size / 4)] + row(piece, 1 + (size % 4));
}
