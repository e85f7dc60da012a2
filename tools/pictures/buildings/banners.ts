import { building, homeland } from '#tools/pictures/buildings/plans';
import { meadow, view } from '#tools/pictures/buildings/view';
import { place } from '#tools/pictures/drawing/svg';
import { figure } from '#tools/pictures/figures/figure';
import { lookById } from '#tools/pictures/figures/looks';
import * as goods from '#tools/pictures/items/goods';
import { materials, type Painter } from '#tools/pictures/items/paint';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { type Hour, hours, pine } from '#tools/pictures/scenery/landscape';

// Wide pictures at the head of a window.

const banner = (seed: string, hour: Hour, content: string): Drawing =>
  view({ width: 520, height: 176, seed, hour, ground: meadow, content });

const homelandBanner = (type: string): Drawing =>
  banner(
    `banner${type}`,
    hours.day,
    pine(70, 150, 84, 3) +
      pine(470, 146, 76, 5, { mirrored: true }) +
      place(building(homeland[type], homeland[type].storeys), { x: 270, y: 158, scale: 0.92 }),
  );

const partners = (): string =>
  ['102007', '102030', '102035', '102054']
    .map((id, index) => place(figure(lookById(id)!), { x: 118 + index * 94, y: 168 + (index % 2) * 4, scale: 0.5 }))
    .join('');

/** The middle one is the largest. */
const treasures = (painters: Painter[]): string =>
  painters
    .map((painter, index) => {
      const scale = index === 1 ? 1.05 : 0.76;
      return place(painter(materials[[3, 8, 4][index]]), { x: 116 + index * 122, y: 156 - 100 * scale, scale });
    })
    .join('');

export const banners: Drawings = {
  ...Object.fromEntries(Object.keys(homeland).map((type) => [`banner${type}`, () => homelandBanner(type)])),
  partnerSlotBanner: () => banner('partners', hours.dawn, partners()),
  skillSlotBanner: () => banner('skills', hours.dusk, treasures([goods.scroll, goods.book, goods.charm])),
  amuletSlotBanner: () => banner('amulets', hours.night, treasures([goods.mirror, goods.bell, goods.gourd])),
};
