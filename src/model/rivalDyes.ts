import { LeaderManId } from '#consts/LeaderManId';
import { LeaderWomanId } from '#consts/LeaderWomanId';

/** What a leader wears, and the light around him. */
const CLOTHES = ['aura', 'silk', 'ribbons', 'cape', 'backArm', 'robe', 'body', 'frontArm', 'pads'];
/** Sleeves with a bare hand. */
const CUFFS = ['backHand', 'frontHand'];
const [CRIMSON, ROSE] = [0xff7a8a, 0xeca6b2];

const jobs = new Map<string, string>(
  [LeaderManId, LeaderWomanId].flatMap((ids) => Object.entries(ids).map(([job, id]) => [id, job] as const)),
);

/** Two leaders of one job do, a man and a woman too. */
export const lookAlike = (one: string, other = ''): boolean =>
  one === other || (jobs.has(one) && jobs.get(one) === jobs.get(other));

/** For an opponent whose leader looks like the player's own. */
export function rivalDyes(slot: string): number {
  if (CUFFS.includes(slot)) return ROSE;
  return CLOTHES.includes(slot) ? CRIMSON : 0xffffff;
}
