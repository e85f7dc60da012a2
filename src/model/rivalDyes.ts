/** What a leader wears, and the light around him. */
const CLOTHES = ['aura', 'silk', 'ribbons', 'cape', 'backArm', 'robe', 'body', 'frontArm', 'pads'];
/** Sleeves with a bare hand. */
const CUFFS = ['backHand', 'frontHand'];
const [CRIMSON, ROSE] = [0xff7a8a, 0xeca6b2];

/** For an opponent whose leader is the same one as the player's own. */
export function rivalDyes(slot: string): number {
  if (CUFFS.includes(slot)) return ROSE;
  return CLOTHES.includes(slot) ? CRIMSON : 0xffffff;
}
