/*
 * Describes the scenery of the battle maps as data: light, hills, water, a landmark, plants,
 * ground and litter. Ready drawings stand here as SVG strings, while plants and litter are
 * functions from a place to a drawing. The layers call these functions with the index of a spot,
 * and call them again with the same index for the spot's copy one round further on. So a function
 * must give the same drawing for the same place, or the strip would not close. Sizes vary by
 * remainders of the index for that reason, not by chance.
 */
import type { Battlefield } from '#tools/figures/battlefields/Battlefield';
import {
  bamboo,
  bone,
  cactus,
  column,
  crack,
  deadTree,
  flower,
  junk,
  reeds,
  ripple,
  stone,
  tuft,
} from '#tools/figures/battlefields/growth';
import { place } from '#tools/pictures/drawing/svg';
import { gate, hall, pagoda } from '#tools/pictures/scenery/buildings';
import { hours, pine } from '#tools/pictures/scenery/landscape';
import type { BATTLE_MAPS } from '#tools/tables/cities';

/** Takes turns between drawings. */
const mixed =
  (...drawings: string[]) =>
  (index: number): string =>
    drawings[index % drawings.length];

/**
 * With `satisfies` the colours are checked as tuples, yet both fields stay known to be present.
 * Annotated as a `Partial`, they would be optional and the fields that spread them would no longer
 * fit `Battlefield`.
 */
const grass = {
  ground: ['#A9C58C', '#7FA878', '#4E7F68'],
  path: ['#E9DDB4', '#CDBF92'],
} satisfies Partial<Battlefield>;
/**
 * Six drawings in turn, so spot 6 shows the first tuft again. Tufts stand twice with one colour to
 * make them more frequent than stones.
 */
const meadowLitter = mixed(
  tuft('#5A8E68'),
  stone('#8FA39C'),
  tuft('#4E7F68'),
  flower('#F0A3BE'),
  tuft('#5A8E68'),
  flower('#FFE08A'),
);

/**
 * The keys are tied to the list of battle maps: a map added there without an entry here, or an
 * entry without a map, is a type error.
 */
export const battlefields: Record<(typeof BATTLE_MAPS)[number], Battlefield> = {
  plain: {
    ...grass,
    hour: hours.day,
    far: [170, 120],
    near: [110, 120],
    landmark: gate(0, 0, 150),
    // Places 0, 1, 2 and 3 give heights 70, 101, 92 and 83. Even places are mirrored.
    growth: (i) => pine(0, 0, 70 + ((i * 31) % 40), i, { mirrored: i % 2 === 0 }),
    litter: meadowLitter,
  },
  bamboo: {
    hour: { ...hours.day, near: '#6C9F7C', far: '#A9D0B4' },
    far: [140, 150],
    near: [120, 140],
    landmark: hall(0, 0, 120, 2, { roof: '#4E7A54' }),
    // Heights run from 150 to at most 209: place 1 gives 197, place 2 gives 34 over the base, 184.
    growth: (i) => bamboo(150 + ((i * 47) % 60), i),
    ground: ['#9CC078', '#6E9E62', '#3F7454'],
    path: ['#DDD8A8', '#B9B584'],
    litter: mixed(tuft('#4E8A54'), stone('#8A9C84'), tuft('#3F7454'), tuft('#6E9E62')),
  },
  pine: {
    hour: hours.dawn,
    far: [200, 110],
    near: [160, 110],
    landmark: pagoda(0, 0, 74, 4),
    // Adding 20 to the place keeps these pines from sharing numbers with those of the plain. The
    // other fields with pines add 40 to 70; nine places are drawn, so the ranges don't meet.
    growth: (i) => pine(0, 0, 110 + ((i * 43) % 50), i + 20, { mirrored: i % 2 === 0 }),
    ground: ['#9DB88A', '#6C9470', '#3E6A5C'],
    path: ['#E3D3AC', '#BFA984'],
    litter: mixed(tuft('#4E7F68'), stone('#7E948E'), stone('#93A59A'), tuft('#3E6A5C')),
  },
  lake: {
    ...grass,
    hour: hours.dawn,
    far: [180, 130],
    near: [70, 130],
    water: '#8FC8CC',
    landmark: hall(0, 0, 110, 2),
    // The remainder is 0 at places 0, 3 and 6, which get a pine; the six others get reeds.
    growth: (i) => (i % 3 ? reeds(54) : pine(0, 0, 76, i + 40)),
    litter: mixed(tuft('#5A8E68'), flower('#F6BCCB'), stone('#8FA39C'), reeds(34)),
  },
  river: {
    hour: hours.day,
    far: [150, 140],
    near: [90, 150],
    water: '#86C3C6',
    landmark: gate(0, 0, 120),
    // Odd places get reeds, even ones a pine, here mirrored throughout.
    growth: (i) => (i % 2 ? reeds(48) : pine(0, 0, 80, i + 50, { mirrored: true })),
    ground: ['#B4CC8C', '#8AAE72', '#557F5C'],
    path: ['#EFE2BC', '#D0BE92'],
    litter: mixed(tuft('#6C9A60'), stone('#A0A894'), reeds(30), flower('#FFFFFF')),
  },
  coast: {
    hour: { ...hours.day, sky: ['#4FA0C0', '#9CD4DE', '#E0F1EC', '#FBF3DC'] },
    far: [80, 110],
    near: [46, 90],
    water: '#5FB4C8',
    landmark: place(junk(120), { y: -26 }),
    ground: ['#F0DFB4', '#E0C894', '#BC9E6C'],
    path: ['#FBF0D0', '#EBD8A8'],
    litter: mixed(ripple('#FFF8E4'), stone('#A9A08C'), flower('#F6BCCB'), ripple('#C9AE7E')),
  },
  desert: {
    hour: {
      ...hours.dusk,
      sky: ['#C8784E', '#E8A86C', '#F8D49C', '#FDEBC4'],
      far: '#E0AC78',
      near: '#C4824E',
      mist: '#F6DCB0',
    },
    far: [120, 190],
    near: [90, 200],
    landmark: column(96) + place(column(62), { x: 44, y: 4 }),
    // Heights stay between 46 and 75: place 0 gives 46, place 1 gives 75, place 2 gives 74.
    growth: (i) => cactus(46 + ((i * 29) % 30)),
    ground: ['#EBC48C', '#D8A468', '#A8744A'],
    path: ['#F8DEB0', '#E6BE86'],
    litter: mixed(ripple('#FBE6C0'), stone('#B98A62'), ripple('#B98450'), bone('#F8EEDC')),
  },
  snow: {
    hour: {
      sky: ['#6E9CBC', '#A9CCDE', '#DCEAF0', '#F4F8F8'],
      sun: '#FFFFFF',
      far: '#C4DAE6',
      near: '#8FB4C8',
      mist: '#F4F9FB',
    },
    far: [210, 110],
    near: [150, 110],
    landmark: hall(0, 0, 120, 2, { roof: '#C9DCE6' }),
    // Only even places get a bare tree; the pines between them are numbered 61, 63, 65 and so on.
    growth: (i) => (i % 2 ? pine(0, 0, 90, i + 60) : deadTree(80, '#6E6468')),
    ground: ['#F4F9FC', '#D6E6EE', '#9CBCCC'],
    path: ['#E3EEF4', '#C0D6E2'],
    litter: mixed(ripple('#FFFFFF'), stone('#B0C6D2'), ripple('#A9C6D6'), tuft('#8FB0B8')),
  },
  cliff: {
    hour: hours.dusk,
    far: [230, 80],
    near: [200, 80],
    landmark: pagoda(0, 0, 66, 5),
    // Mirrors the odd places, where the plain and the pine wood mirror the even ones.
    growth: (i) => pine(0, 0, 84, i + 70, { mirrored: i % 2 === 1 }),
    ground: ['#B9A8A4', '#8E7C84', '#5A4C62'],
    path: ['#E0CDBE', '#B9A39C'],
    litter: mixed(stone('#8E8290'), tuft('#6E6A5C'), stone('#A3949A'), tuft('#5E6458')),
  },
  marsh: {
    hour: {
      sky: ['#3E5A54', '#6E8E7A', '#B4C49C', '#DCE0B8'],
      sun: '#F4F4CC',
      far: '#8FA88C',
      near: '#4E7060',
      mist: '#CCD6AC',
    },
    far: [100, 150],
    near: [70, 130],
    water: '#6E8E74',
    landmark: deadTree(150, '#4A4238'),
    growth: (i) => (i % 2 ? reeds(64) : deadTree(90, '#4A4238')),
    ground: ['#8FA06C', '#66805A', '#3A5648'],
    path: ['#B4B084', '#8E9068'],
    litter: mixed(reeds(38), ripple('#A9C09A'), tuft('#4E6E50'), stone('#6E7C6C')),
  },
  ruins: {
    hour: { ...hours.dusk, near: '#6A5A7C' },
    far: [130, 130],
    near: [100, 130],
    landmark: column(120) + place(column(84), { x: 46, y: 5 }) + place(column(50), { x: -42, y: 6 }),
    // Pillars at places 1, 3, 5 and 7 are 63, 69, 75 and 41 high, with dead trees of one height
    // between them.
    growth: (i) => (i % 2 ? column(40 + ((i * 23) % 40)) : deadTree(84, '#5A4A4E')),
    ground: ['#B4A888', '#8A8470', '#545A58'],
    path: ['#DCCDA8', '#B4A486'],
    litter: mixed(stone('#A39C8A'), tuft('#6E7A5C'), bone('#E8E0CC'), stone('#8C8678')),
  },
  volcano: {
    hour: {
      sky: ['#2A1A26', '#5E2A30', '#B4503A', '#F0A45C'],
      sun: '#FFD98A',
      far: '#7A4448',
      near: '#3E2A34',
      mist: '#C86A48',
    },
    far: [190, 120],
    near: [150, 110],
    // Heights rise from 70 at place 0 to 78 at place 8. No landmark is given for this field, and
    // the middle layer then draws none, though it still keeps plants away from that spot.
    growth: (i) => deadTree(70 + ((i * 31) % 30), '#2A1E24'),
    ground: ['#6A4A48', '#4A343A', '#2A1E26'],
    path: ['#8A6458', '#6A4A48'],
    litter: mixed(crack('#FF8A3C'), stone('#5A464A'), crack('#FFB04A'), stone('#4A3A40')),
  },
};
