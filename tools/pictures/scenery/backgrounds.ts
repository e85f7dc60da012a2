/*
 * Composes whole scenes by joining SVG strings from far to near: sky, sun, ranges, buildings and
 * trees, then mist and clouds over the feet of the mountains. Scenes are written in screen
 * coordinates, where y may be negative or exceed 1136, and a wrapper shifts them into a taller
 * picture. The shift decides whether the extra height is split between both ends, lies all below
 * or lies all above. The exported table pairs each scene with its wrapper, and a scene is built
 * when its entry is called. Seeds go to the helpers that vary shapes.
 */
import { clanMountain } from '#tools/pictures/clan/mountain';
import { randomFrom } from '#tools/pictures/drawing/random';
import { between, circle, downward, halo, outline, path, place, rect, stroke } from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { gate, hall } from '#tools/pictures/scenery/buildings';
import { grotto } from '#tools/pictures/scenery/cave';
import { forecourt } from '#tools/pictures/scenery/forecourt';
import { cloud, crane, type Hour, hours, mist, mountains, pine, sun } from '#tools/pictures/scenery/landscape';
import { trigramRing } from '#tools/pictures/scenery/pieces';

// Pictures behind whole screens. They are composed for a screen of 640 × 1136 and go on beyond it for taller phones:
// above and below it, or only where the screen doesn't hold them.

const beyond = 344;
const width = 640;
const height = 1136 + beyond;
/**
 * In screen coordinates a centred picture runs from -172 to 1308. Fills that should reach its foot
 * go down to bottom, not to 1136.
 */
const top = -beyond / 2;
const bottom = 1136 + beyond / 2;

/**
 * Moves the scene down by the part of the extra height that goes above the screen. By default that
 * is 172, so the screen's y = 0 lies at 172 of the 1480.
 */
const background = (content: string, above = beyond / 2): Drawing => ({
  width,
  height,
  svg: place(content, { y: above }),
  scale: 1.5,
});

/**
 * Shows the scene from 0 to 1480: all the extra height is below the screen.
 */
const heldAtTop = (content: string): Drawing => background(content, 0);
/**
 * Shows the scene from -344 to 1136: all the extra height is above, and anything drawn lower is
 * cut off.
 */
const heldAtFoot = (content: string): Drawing => background(content, beyond);

/**
 * The rectangle runs from -344 to 1480 and so covers the picture under each of the three wrappers.
 * The hour's colours are spread from y = -86 down to the horizon.
 */
const sky = (hour: Hour, horizon: number): string =>
  rect(0, -beyond, width, height + beyond, 0, between([0, top / 2], [0, horizon], ...hour.sky));

/**
 * The summits are given by number and range here, not by place, so nothing should be set on top of
 * one. Near mountains list theirs with at, because halls and pines stand on them.
 */
const farRange = (seed: string, hour: Hour, base: number): string =>
  mountains({
    seed,
    base,
    summits: { count: 6, low: 90, high: 210, width: 120 },
    colour: hour.far,
    mist: hour.mist,
    strokes: 0.5,
    depth: 120,
  });

function login(): string {
  // The hall's foot at 488 sits just under the summit near x = 500, which is at 800 - 330 = 470. A
  // summit and what stands on it have to be moved together. The mist and clouds come later so that
  // they hide the line where the mountains end.
  const hour = hours.dawn;
  return (
    sky(hour, 720) +
    sun(196, 236, 74, hour.sun) +
    farRange('a', hour, 560) +
    cloud(60, 470, 190, 11, { opacity: 0.7 }) +
    cloud(470, 500, 150, 12, { opacity: 0.6 }) +
    mist(320, 590, 760, 90, hour.mist, 0.8, 20) +
    mountains({
      seed: 'b2',
      base: 660,
      at: [
        [70, 210, 110],
        [200, 110, 110],
        [330, 90, 120],
      ],
      colour: '#74ABA6',
      mist: hour.mist,
      strokes: 0.8,
      depth: 130,
    }) +
    mountains({
      seed: 'd',
      base: 800,
      at: [
        [-10, 260, 130],
        [500, 330, 165],
        [650, 250, 110],
      ],
      colour: hour.near,
      mist: hour.mist,
      depth: 150,
    }) +
    hall(494, 488, 158, 3) +
    pine(584, 545, 74, 2) +
    pine(402, 622, 58, 4, { mirrored: true }) +
    pine(40, 580, 60, 7) +
    mist(320, 830, 800, 70, hour.mist, 0.95, 18) +
    mist(190, 808, 460, 64, hour.mist, 1, 12) +
    cloud(330, 934, 430, 64, { opacity: 0.75 }) +
    cloud(330, 826, 360, 9) +
    cloud(110, 770, 300, 7) +
    cloud(560, 790, 320, 8) +
    // From here on, only taller phones show the picture.
    cloud(90, 1330, 330, 72, { opacity: 0.6 }) +
    cloud(520, 1290, 300, 73, { opacity: 0.6 }) +
    cloud(340, 1440, 460, 68, { opacity: 0.6 })
  );
}

/** Mountains above a sea of clouds. */
function standard(): string {
  // The pine at (572, 556) stands by the summit at x = 560, whose top is at 880 - 330 = 550. The
  // wide mist around 980 covers the mountains' feet.
  const hour = hours.dawn;
  return (
    sky(hour, 760) +
    sun(150, 262, 60, hour.sun) +
    farRange('default', hour, 600) +
    cloud(500, 400, 170, 61, { opacity: 0.8 }) +
    cloud(70, 520, 190, 62, { opacity: 0.75 }) +
    mountains({
      seed: 'defaultNear',
      base: 880,
      at: [
        [20, 250, 140],
        [250, 130, 130],
        [560, 330, 170],
      ],
      colour: hour.near,
      mist: hour.mist,
      depth: 180,
    }) +
    pine(572, 556, 78, 3) +
    pine(50, 652, 74, 5, { mirrored: true }) +
    mist(320, 980, 1100, 150, hour.mist, 1, 12) +
    cloud(320, 950, 380, 64) +
    cloud(80, 900, 300, 62) +
    cloud(560, 930, 340, 63) +
    cloud(180, 1060, 420, 65, { opacity: 0.8 }) +
    cloud(540, 1110, 380, 66, { opacity: 0.8 })
  );
}

/** The gate of a sect in the evening sun. */
function evening(): string {
  // The gate at 566 belongs to the summit of 900 - 350 = 550 near x = 470.
  const hour = hours.dusk;
  // Clouds get the warm tint of the evening; the ones in front add an opacity to the same look.
  const look = { shade: '#F0C4AE', line: '#D9A08C' };
  return (
    sky(hour, 760) +
    sun(180, 360, 62, hour.sun) +
    farRange('evening', hour, 640) +
    mountains({
      seed: 'eveningNear',
      base: 900,
      at: [
        [40, 200, 150],
        [470, 350, 180],
      ],
      colour: hour.near,
      mist: '#D9A08C',
      depth: 180,
    }) +
    gate(464, 566, 150) +
    pine(546, 670, 76, 8) +
    pine(66, 724, 70, 9, { mirrored: true }) +
    mist(320, 1000, 1100, 150, hour.mist, 1, 12) +
    cloud(320, 960, 380, 68, look) +
    cloud(90, 920, 320, 66, look) +
    cloud(560, 940, 330, 67, look) +
    cloud(200, 1080, 430, 69, { ...look, opacity: 0.8 }) +
    cloud(560, 1120, 380, 70, { ...look, opacity: 0.8 })
  );
}

/**
 * A path in perspective: both edges are given as left, right and y, the far one first.
 */
const paving = (from: [number, number, number], to: [number, number, number]): string => {
  const [farLeft, farRight, farY] = from;
  const [left, right, y] = to;
  // The joints lie further apart towards the viewer, with gaps of 0.2, 0.24 and 0.26 of the depth,
  // which makes the ground look flat.
  const steps = [0.16, 0.36, 0.6, 0.86].map((share) => {
    // Both ends follow the slanting sides. On the noon path, the share 0.36 gives x = 250 - 190 ×
    // 0.36 = 181.6, end = 458.4 and y = 716 + 592 × 0.36 = 929.1.
    const x = farLeft + (left - farLeft) * share;
    const end = farRight + (right - farRight) * share;
    return rect(x, farY + (y - farY) * share, end - x, 2.5, 1, '#A8976A', { opacity: 0.55 });
  });
  return (
    path(`M${farLeft} ${farY}H${farRight}L${right} ${y}H${left}Z`, downward('#F3EBD0', '#C9BC94')) + steps.join('')
  );
};

/** The great hall by day. */
function noon(): string {
  // The path's far edge and the hall's foot share y = 716; if one moves, the other must follow, or
  // a gap or an overlap shows between them.
  const hour = hours.day;
  return (
    sky(hour, 700) +
    sun(130, 236, 48, hour.sun) +
    farRange('noon', hour, 640) +
    cloud(90, 400, 180, 64, { opacity: 0.8 }) +
    cloud(560, 330, 170, 71, { opacity: 0.8 }) +
    mist(320, 660, 760, 70, hour.mist, 0.8, 16) +
    meadowWithoutTrail(690) +
    hall(320, 716, 400, 3) +
    pine(66, 740, 150, 6) +
    pine(580, 736, 140, 7, { mirrored: true }) +
    paving([250, 390, 716], [60, 580, bottom])
  );
}

/**
 * T mirrors the control point, so the edge rises on the left half and dips on the right. Though it
 * stands below noon, it is ready in time, since noon runs when its entry is called and not while
 * the module loads.
 */
const meadowWithoutTrail = (y: number): string =>
  path(`M0 ${y}Q160 ${y - 16} 320 ${y}T640 ${y - 6}V${bottom}H0Z`, downward('#A9C892', '#6E9E78', '#3F7460'));

/** Stars over the mountains. */
function night(): string {
  // The last rectangle lies over the clouds and grows from clear at 940 to 0.9 at the foot, so the
  // scene sinks into haze.
  const hour = hours.night;
  return (
    sky(hour, 720) +
    stars('night') +
    sun(460, 250, 46, hour.sun) +
    farRange('night', hour, 640) +
    mountains({
      seed: 'nightNear',
      base: 860,
      at: [
        [120, 330, 170],
        [400, 150, 130],
        [630, 260, 130],
      ],
      colour: hour.near,
      mist: '#7FB5AC',
      depth: 160,
    }) +
    hall(126, 540, 140, 3, { roof: '#2A5A66', wall: '#D8CFB8' }) +
    pine(210, 640, 70, 14) +
    pine(612, 626, 84, 15, { mirrored: true }) +
    [
      cloud(320, 940, 380, 75, nightCloud),
      cloud(80, 890, 300, 76, nightCloud),
      cloud(570, 920, 320, 77, nightCloud),
    ].join('') +
    rect(0, 940, width, bottom - 940, 0, downward(['#B9D8C8', 0, 0], ['#7FA9A2', 1, 0.9]))
  );
}

const nightCloud = { shade: '#BEDCD2', line: '#8FC0B6' };

/**
 * Every star takes four numbers in a fixed order: x, y, radius, opacity. An extra call or another
 * order would rearrange the sky of a seed. Stars lie between -172 and 388 for numbers from 0 to 1.
 */
function stars(seed: string): string {
  const random = randomFrom(seed);
  return Array.from({ length: 70 }, () =>
    circle(random() * width, top + random() * 560, 0.7 + random() * 1.3, '#FFFBE6', { opacity: 0.3 + random() * 0.6 }),
  ).join('');
}

/** The place of cultivation: a ring of light at night, free for the one who sits in it. */
function retreat(): string {
  // The ring comes after the mountains and pines and before the ground and clouds, so those may
  // cover its lower part. Ranges and pines keep to the sides to leave the middle open.
  const hour = hours.night;
  return (
    sky(hour, 640) +
    stars('st') +
    mountains({
      seed: 'l1',
      base: 590,
      at: [
        [20, 260, 120],
        [150, 150, 100],
        [500, 170, 110],
        [630, 280, 130],
      ],
      colour: hour.far,
      mist: hour.mist,
      strokes: 0.7,
      depth: 130,
    }) +
    mountains({
      seed: 'l2',
      base: 690,
      at: [
        [-20, 240, 120],
        [660, 250, 120],
      ],
      colour: hour.near,
      mist: '#7FB5AC',
      depth: 120,
    }) +
    pine(52, 488, 92, 21) +
    pine(598, 476, 92, 22, { mirrored: true }) +
    halo(320, 420, 300, '#BFF5E6', 0.7) +
    place(trigramRing(214), { x: 320, y: 408 }) +
    rect(0, 650, width, bottom - 650, 0, downward('#9CC4BA', ['#4F7E84', 0.3], '#16303A')) +
    cloud(320, 700, 420, 53, nightCloud) +
    cloud(84, 656, 270, 51, nightCloud) +
    cloud(562, 660, 280, 52, nightCloud)
  );
}

/** The same mountain under the sky of a tribulation, with the eye of the storm left free. */
function tribulation(): string {
  const mist = '#9B94C2';
  // The same area as in the usual sky, but with five colours of its own from -200 to 860 instead
  // of those of an hour.
  return (
    rect(
      0,
      -beyond,
      width,
      height + beyond,
      0,
      between([0, -200], [0, 860], '#0B1029', '#20264F', '#4A4B86', '#8A86B8', '#C6B9CF'),
    ) +
    mountains({
      seed: 'w1',
      base: 760,
      at: [
        [30, 270, 120],
        [170, 130, 90],
        [470, 150, 90],
        [620, 290, 120],
      ],
      colour: '#5C5D96',
      mist,
      strokes: 0.8,
      depth: 150,
    }) +
    mountains({
      seed: 'w2',
      base: 880,
      at: [
        [-20, 230, 120],
        [660, 250, 130],
      ],
      colour: '#1E2148',
      mist: '#6F6CA4',
      depth: 150,
    }) +
    rect(0, 1000, width, bottom - 1000, 0, '#26285A')
  );
}

/** An ancient cave that opens on mountains in the evening, with the ramp to its altar. */
function treasury(): string {
  const { dusk } = hours;
  // The triples are x, height above the base and width of a summit.
  const range = (seed: string, base: number, colour: string, at: [number, number, number][]): string =>
    mountains({ seed, base, at, colour, mist: dusk.mist, strokes: 0.8, depth: 170 });
  // What is seen through the cave's mouth. The grotto paints it before its rings of rock, so
  // whatever lies outside the opening gets covered.
  const view =
    rect(0, 0, width, 1100, 0, downward('#3F3A6E', ['#8A6CA8', 0.42], ['#E7A7A6', 0.66], [dusk.mist, 0.82])) +
    sun(256, 560, 44, dusk.sun) +
    cloud(400, 500, 150, 91, { shade: '#E9C4D4', line: '#C994B4', opacity: 0.8 }) +
    range('caveFar', 850, '#A98AB4', [
      [150, 190, 110],
      [300, 250, 84],
      [430, 330, 100],
      [560, 230, 110],
    ]) +
    place(crane, { x: 330, y: 440, scale: 0.6 }) +
    place(crane, { x: 372, y: 418, scale: 0.44 }) +
    range('caveNear', 960, '#5A4A84', [
      [140, 250, 120],
      [500, 270, 130],
    ]) +
    hall(482, 698, 56, 2, { roof: '#5A4470' }) +
    mist(width / 2, 960, 620, 90, dusk.mist, 0.9, 20);
  const altar = 1010;
  // The grotto must come first, since it fills the whole picture; light, ramp and forecourt are
  // laid over it.
  return (
    grotto(width, height, 'gather', ['#C9A0E8', '#5A5790'], view) +
    halo(width / 2, altar - 70, 210, '#E9C4FF', 0.7) +
    path(
      'M142 1072Q134 1150 104 1236H540Q508 1150 498 1072Z',
      downward('#5F6F80', '#33424F', '#1F2C36'),
      outline('#1B252E', 2.6),
    ) +
    stroke('M226 1110L208 1176M410 1118L438 1200M330 1100V1146', '#8FA0AE', 2.4, 0.35) +
    place(forecourt(), { x: width / 2, y: 1319 })
  );
}

export const backgrounds: Drawings = {
  login_bg: () => heldAtTop(login()),
  default_bg: () => background(standard()),
  loading_bg: () => background(evening()),
  update_bg: () => background(noon()),
  initial_bg: () => background(night()),
  leader_bg: () => heldAtFoot(retreat()),
  storm_bg: () => heldAtFoot(tribulation()),
  clan_bg: () => heldAtFoot(clanMountain()),
  // This scene is drawn in the picture's own coordinates, from 0 to 1480. The shift by -172
  // cancels the 172 that the wrapper adds.
  gather_bg: () => background(place(treasury(), { y: top })),
};
