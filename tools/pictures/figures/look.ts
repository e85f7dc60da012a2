import type { BuildName, Fitting } from '#tools/pictures/figures/body/builds';
import type { Pose } from '#tools/pictures/figures/body/poses';
import type { Cut } from '#tools/pictures/figures/dress/cuts';
import type { Extra } from '#tools/pictures/figures/dress/extras';
import type { Beard } from '#tools/pictures/figures/head/beards';
import type { Brows, Eyes, Face, Mark, Mouth } from '#tools/pictures/figures/head/face';
import type { Back, Front } from '#tools/pictures/figures/head/hair';
import type { Headgear } from '#tools/pictures/figures/head/headgear';
import type { WeaponName } from '#tools/pictures/figures/weapons/weapons';

export const jobs = ['warrior', 'archer', 'enchanter', 'wizard'] as const;
export type Job = (typeof jobs)[number];
export type Gender = 'male' | 'female';

/** All that tells one figure from another. */
export interface Look {
  job: Job;
  build: BuildName;
  skin: string;
  face: Face;
  eyes: Eyes;
  eye: string;
  brows: Brows;
  mouth: Mouth;
  marks: Mark[];
  hair: string;
  front: Front;
  back: Back;
  beard: Beard | undefined;
  headgear: Headgear[];
  cut: Cut;
  /** Main cloth, second cloth, leather and lining. */
  robe: string;
  second: string;
  dark: string;
  /** Hems, buckles and fittings. */
  trim: string;
  /** Worn over the rest, or carried. */
  extras: Extra[];
  weapon: WeaponName;
  /** What the free hand does. */
  pose: Pose;
}

/** A figure whose clothes are being drawn: `sized` and `at` bring shapes to its build. */
export type Wearer = Look & Fitting;

/** The colour that stands for a job. */
export const jobColours: Record<Job, string> = {
  warrior: '#C24A3C',
  archer: '#4F9468',
  enchanter: '#9A6CC0',
  wizard: '#3F7FB4',
};
