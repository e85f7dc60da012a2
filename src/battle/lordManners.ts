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
  /** What he strikes with reaches so much further than he is broad, as a share of half of that. */
  reach?: number;
  /** Whoever is broad is drawn smaller where the team stands close before him. */
  size?: number;
  /** The colour of what has grown in him. */
  pearl: number;
}

/** By the remainder of the id, as its family is. */
const manners: LordManner[] = [
  // A fox bounds and pounces.
  { strides: 5, hop: 46, leap: 90, pearl: 0xffb06a },
  // A golem stamps and throws its weight forward.
  { strides: 4, hop: 6, leap: 26, pearl: 0xa6e070 },
  // A wraith glides, and swings its lantern.
  { strides: 3, hop: 18, isLight: true, leap: 12, reach: 0.65, pearl: 0x9cf5d4 },
  // A serpent winds its way and shoots forward.
  { strides: 3, hop: 0, leap: 0, pearl: 0x7cc8ff },
  // A bird swoops down.
  { strides: 2, hop: -30, isLight: true, aloft: 250, leap: 150, pearl: 0xff9460 },
  // A beetle scuttles and rams.
  { strides: 6, hop: 0, leap: 0, size: 0.87, pearl: 0xf6cf6a },
  // A tree tears itself out of the ground at every step.
  { strides: 4, hop: 12, leap: 60, size: 0.9, pearl: 0x8fe08a },
  // A toad leaps, and lands on whom it strikes.
  { strides: 3, hop: 110, leap: 170, size: 0.93, pearl: 0xd2ec66 },
];

export const lordMannerOf = (id: string): LordManner => manners[Number(id) % manners.length] ?? manners[0];
