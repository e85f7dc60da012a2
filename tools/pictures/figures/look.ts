import { pick, randomFrom } from '#tools/pictures/drawing/random';

export const jobs = ['warrior', 'archer', 'enchanter', 'wizard'] as const;
export type Job = (typeof jobs)[number];
export type Gender = 'male' | 'female';

/** All that tells one figure from another. */
export interface Look {
  job: Job;
  gender: Gender;
  robe: string;
  second: string;
  dark: string;
  hair: string;
  skin: string;
  eye: string;
  backHair: number;
  headgear: Headgear;
  fringe: keyof typeof fringes;
}

export type Headgear = (typeof headgears)[Gender][number] | 'topknot';

/** Robe, second colour and dark colour. */
const cloths: Record<Job, [robe: string, second: string, dark: string][]> = {
  warrior: [
    ['#C24A3C', '#F2E3CC', '#6B2A2E'],
    ['#8A3E5C', '#F2E3DC', '#4A2438'],
    ['#C07A34', '#F6EAD0', '#6A3A1E'],
    ['#56607A', '#E9E6DC', '#2C3348'],
  ],
  archer: [
    ['#4F9468', '#F3EBD2', '#6A4A30'],
    ['#8A9440', '#F6EFD6', '#5E4A26'],
    ['#3A8A86', '#EEF2E4', '#3A4A40'],
    ['#B0764A', '#F6EAD6', '#5A3626'],
  ],
  enchanter: [
    ['#9A6CC0', '#FBEFF2', '#5A3D86'],
    ['#D0688E', '#FFF3EE', '#86305A'],
    ['#5F74C4', '#F1F1FA', '#34407E'],
    ['#4FA39A', '#F3F8F0', '#24605E'],
  ],
  wizard: [
    ['#3F7FB4', '#F2F6F4', '#24476F'],
    ['#3A9AA0', '#F4F7EE', '#1E5A62'],
    ['#6468B0', '#F3F1F8', '#34366E'],
    ['#7A8A9C', '#F8F6EE', '#3E4A5C'],
  ],
};

/** The colour that stands for a job. */
export const jobColours: Record<Job, string> = {
  warrior: cloths.warrior[0][0],
  archer: cloths.archer[0][0],
  enchanter: cloths.enchanter[0][0],
  wizard: cloths.wizard[0][0],
};

const hairs = ['#33272E', '#2A3038', '#4A3226', '#6E4632', '#7C3A34', '#8E96A6', '#E4DFD8'];
const skins = ['#FBDFC9', '#F7D5B8', '#EDC29E'];
const eyes = ['#B4572E', '#4E8A4A', '#8A55C0', '#2F7FB8', '#C0453A', '#B98A2A'];

const headgears = {
  male: ['crown', 'browBand', 'hairpin', 'scholarCap'],
  female: ['tiara', 'feather', 'blossomBuns', 'jadePin'],
} as const;

/** Hair over the forehead; only the lower edge differs. */
export const fringes = {
  open:
    'M-37 -166C-46 -206 -34 -239 5 -240C42 -239 49 -206 41 -166C40 -184 34 -200 10 -214C11 -204 8 -196 2 -188' +
    'C2 -198 0 -206 -3 -211C-20 -203 -33 -188 -37 -166Z',
  tousled:
    'M-38 -166C-44 -206 -34 -240 5 -240C41 -239 47 -204 41 -166C39 -182 36 -196 27 -208C22 -198 17 -194 11 -192' +
    'C13 -199 12 -205 9 -211C3 -198 -10 -190 -20 -187C-28 -184 -34 -176 -38 -166Z',
  full:
    'M-39 -160C-46 -206 -34 -240 5 -240C42 -239 48 -204 42 -160C41 -178 38 -190 33 -200C28 -194 24 -191 18 -190' +
    'C21 -196 21 -201 20 -206C12 -195 2 -190 -8 -189C-5 -194 -4 -199 -4 -204C-12 -194 -22 -190 -28 -187C-33 -180 -37 -170 -39 -160Z',
  parted:
    'M-39 -158C-46 -206 -34 -240 5 -240C42 -239 48 -204 42 -158C41 -180 35 -200 12 -212C4 -200 -10 -192 -22 -188' +
    'C-32 -184 -36 -172 -39 -158Z',
};
const fringesOf: Record<Gender, Look['fringe'][]> = {
  male: ['open', 'tousled', 'parted'],
  female: ['full', 'parted', 'tousled'],
};

/** The look that belongs to an id. The choices keep their order, so that nobody ever changes; new ones go to the end. */
export function lookOf(id: string, job: Job, gender: Gender): Look {
  const random = randomFrom(id);
  const [robe, second, dark] = pick(random, cloths[job]);
  return {
    job,
    gender,
    robe,
    second,
    dark,
    hair: pick(random, hairs),
    skin: pick(random, skins),
    eye: pick(random, eyes),
    backHair: pick(random, [0, 1, 2, 3]),
    headgear: pick(random, headgears[gender]),
    fringe: pick(random, fringesOf[gender]),
  };
}

/** The player's own figure. */
export const heroes: Record<Gender, Look> = {
  male: {
    ...{ job: 'wizard', gender: 'male', robe: '#3F7FB4', second: '#F2F6F4', dark: '#24476F' },
    ...{ hair: '#2A3038', skin: '#FBDFC9', eye: '#2F7FB8', backHair: 3, headgear: 'topknot', fringe: 'open' },
  },
  female: {
    ...{ job: 'wizard', gender: 'female', robe: '#3F7FB4', second: '#F2F6F4', dark: '#24476F' },
    ...{ hair: '#2A3038', skin: '#FBDFC9', eye: '#2F7FB8', backHair: 3, headgear: 'jadePin', fringe: 'full' },
  },
};
