import type { Job } from '#tools/pictures/figures/look';

/** The sign of each skill, in the order of the skills' table. */
export const skillSigns: Record<Job, string[]> = {
  enchanter: [
    ...[
      'handheld-fan',
      'spider-web',
      'butterfly',
      'scarab-beetle',
      'mirror-mirror',
      'chalice-drops',
      'haunting',
      'frozen-orb',
    ],
    ...['flower-emblem', 'spectre', 'hanging-spider', 'broken-heart', 'scroll-unfurled', 'evil-moon', 'heart-drop'],
    ...['psychic-waves', 'lotus-flower', 'linked-rings', 'drama-masks', 'night-sleep', 'poison-gas', 'hourglass'],
    ...['butterfly-flower', 'dream-catcher'],
  ],
  wizard: [
    ...['sparkles', 'heavy-rain', 'flame', 'ice-spear', 'vine-whip', 'power-lightning', 'wind-slap', 'healing-shield'],
    ...['quicksand', 'snowing', 'droplets', 'star-formation', 'fire-ring', 'water-splash', 'thunder-struck'],
    ...['poison-cloud', 'meteor-impact', 'moon-claws', 'focused-lightning', 'fruit-tree', 'burning-meteor', 'big-wave'],
    ...['orbital', 'lightning-storm'],
  ],
  warrior: [
    ...[
      'sword-slice',
      'sword-brandish',
      'sword-spin',
      'shield-bash',
      'cracked-shield',
      'bloody-sword',
      'bouncing-sword',
    ],
    ...[
      'earth-crack',
      'flaming-claw',
      'wave-strike',
      'dragon-head',
      'enrage',
      'hammer-drop',
      'sword-wound',
      'sword-array',
    ],
    ...['fire-dash', 'lightning-saber', 'mountains', 'crossed-swords', 'sword-in-stone', 'dragon-spiral', 'cavalry'],
    ...['shield-reflect', 'winged-sword'],
  ],
  archer: [
    ...['striking-arrows', 'arrow-flights', 'spiral-arrow', 'flaming-arrow', 'chemical-arrow', 'boomerang'],
    ...['arrow-cluster', 'lasso', 'frozen-arrow', 'two-feathers', 'sound-waves', 'sunbeams', 'goose', 'archery-target'],
    ...['wasp-sting', 'star-swirl', 'hummingbird', 'broadhead-arrow', 'feather-wound', 'falling-star', 'invisible'],
    ...['moon-orbit', 'nest-birds', 'sun-spear'],
  ],
};
