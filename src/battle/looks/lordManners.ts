import type { LordMark } from '#battle/effects/lordMarks';

/** How a lord comes and strikes, so that none is like the others. Heights are pixels at the usual size. */
interface LordManner {
  /** In so many steps he comes near, each so high. Whoever floats or flies makes no step that the ground feels. */
  strides: number;
  hop: number;
  isLight?: boolean;
  /** So much higher he is when he is still far away. */
  aloft?: number;
  /** So high he leaps upon whom he strikes. */
  leap: number;
  /** Or so high he rises first, and plunges upon him from there. */
  rises?: number;
  /** What shows where he strikes. */
  mark: LordMark;
  /** What he sends over the ground at those who are still far away. */
  sends: LordMark;
  /** He stays where he is but for such a share of the way: what he strikes with runs to his victim over the ground. */
  closes?: number;
  /** Whoever is broad is drawn smaller where the team stands close before him. */
  size?: number;
  /** The colour of what has grown in him. */
  pearl: number;
}

/** By the remainder of the id, as its family is. */
const manners: LordManner[] = [
  // A fox bounds and pounces.
  { strides: 5, hop: 46, leap: 90, mark: 'talons', sends: 'wildFire', size: 0.88, pearl: 0xffb06a },
  // A golem stamps and throws its weight forward.
  { strides: 4, hop: 6, leap: 26, mark: 'rocks', sends: 'rocks', pearl: 0xa6e070 },
  // A wraith glides, and sends the fire of its lantern.
  { strides: 3, hop: 18, isLight: true, leap: 12, mark: 'ghostFire', sends: 'ghostFire', closes: 0.3, pearl: 0x9cf5d4 },
  // A serpent winds its way, shoots forward and lashes out.
  { strides: 3, hop: 0, leap: 0, mark: 'lash', sends: 'gust', pearl: 0x7cc8ff },
  // A bird swoops down.
  {
    strides: 2,
    hop: -30,
    isLight: true,
    aloft: 250,
    leap: 0,
    rises: 125,
    mark: 'talons',
    sends: 'gust',
    pearl: 0xff9460,
  },
  // A beetle scuttles, rams and turns up the ground.
  { strides: 6, hop: 0, leap: 0, mark: 'rocks', sends: 'rocks', size: 0.87, pearl: 0xf6cf6a },
  // A tree tears itself out of the ground at every step, and sends its roots.
  { strides: 4, hop: 12, leap: 20, mark: 'roots', sends: 'roots', closes: 0.2, size: 0.9, pearl: 0x8fe08a },
  // A toad leaps, and lands on whom it strikes.
  { strides: 3, hop: 110, leap: 170, mark: 'rocks', sends: 'rocks', size: 0.93, pearl: 0xd2ec66 },
];

export const lordMannerOf = (id: string): LordManner => manners[Number(id) % manners.length] ?? manners[0];
