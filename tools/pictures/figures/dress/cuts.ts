/*
 * Describes whole dresses as data: each cut names one entry for every part of the body it covers.
 * Nothing is drawn here, and the imports are types only, so the table loads none of the drawing
 * code. Since the fields are typed by the keys of the drawing tables, renaming a top or a skirt
 * there fails to compile until the rows here follow. `outfitOf` turns the name of a cut into its
 * parts.
 */
import type { Legs } from '#tools/pictures/figures/dress/legs';
import type { pads } from '#tools/pictures/figures/dress/pads';
import type { skirts } from '#tools/pictures/figures/dress/skirts';
import type { Sleeves } from '#tools/pictures/figures/dress/sleeves';
import type { belts, tops } from '#tools/pictures/figures/dress/tops';

/** What makes up a dress. */
interface Outfit {
  top: keyof typeof tops;
  /**
   * Going without a belt is a name too: `court` says `none` and does not leave the field out.
   */
  belt: keyof typeof belts;
  /**
   * Names an entry of `skirts`, not an outline: `short` and `jacket` share one outline, but only
   * `short` has a front panel.
   */
  skirt: keyof typeof skirts;
  sleeves: Sleeves;
  legs: Legs;
  /**
   * Left out when nothing lies on the shoulders. `plates` here and `plates` as a skirt are looked
   * up in separate tables.
   */
  pads?: keyof typeof pads;
}

/**
 * `satisfies` checks each row yet keeps the exact keys, from which `Cut` is built; an annotation
 * as a record would widen them to any string.
 */
export const cuts = {
  // Fighters
  plate: {
    top: 'plate',
    belt: 'buckle',
    skirt: 'middle',
    sleeves: { kind: 'tight', cloth: 'second' },
    legs: 'boots',
    pads: 'plates',
  },
  lamellar: {
    top: 'scaled',
    belt: 'wide',
    skirt: 'plates',
    sleeves: { kind: 'plated' },
    legs: 'greaves',
    pads: 'layers',
  },
  wanderer: { top: 'crossed', belt: 'sash', skirt: 'coat', sleeves: { kind: 'wrapped' }, legs: 'wraps' },
  brawler: { top: 'vest', belt: 'wide', skirt: 'short', sleeves: { kind: 'bare' }, legs: 'wraps' },
  smith: { top: 'apron', belt: 'wide', skirt: 'jacket', sleeves: { kind: 'rolled', cloth: 'second' }, legs: 'boots' },
  // Who lives outdoors
  tunic: { top: 'crossed', belt: 'buckle', skirt: 'short', sleeves: { kind: 'tight' }, legs: 'boots' },
  hunter: { top: 'furCollar', belt: 'wide', skirt: 'jacket', sleeves: { kind: 'wrapped' }, legs: 'boots', pads: 'fur' },
  traveller: {
    top: 'crossed',
    belt: 'sash',
    skirt: 'coat',
    sleeves: { kind: 'tight' },
    legs: 'boots',
    pads: 'cloak',
  },
  rider: { top: 'riding', belt: 'buckle', skirt: 'coat', sleeves: { kind: 'tight', cloth: 'second' }, legs: 'boots' },
  ranger: { top: 'open', belt: 'sash', skirt: 'middle', sleeves: { kind: 'tight' }, legs: 'wraps', pads: 'leather' },
  leafy: {
    top: 'crossed',
    belt: 'sash',
    skirt: 'petals',
    sleeves: { kind: 'tight' },
    legs: 'boots',
    pads: 'leaves',
  },
  farmer: { top: 'crossed', belt: 'rope', skirt: 'torn', sleeves: { kind: 'rolled' }, legs: 'sandals' },
  // Courts and stages
  robe: { top: 'crossed', belt: 'cord', skirt: 'long', sleeves: { kind: 'wide' }, legs: 'shoes' },
  court: { top: 'highWaist', belt: 'none', skirt: 'flared', sleeves: { kind: 'wide', cloth: 'second' }, legs: 'shoes' },
  layered: { top: 'open', belt: 'buckle', skirt: 'petals', sleeves: { kind: 'wide' }, legs: 'shoes', pads: 'wings' },
  dancer: { top: 'crossed', belt: 'sash', skirt: 'double', sleeves: { kind: 'wide' }, legs: 'shoes' },
  // Temples and studies
  daoist: { top: 'banded', belt: 'cord', skirt: 'plain', sleeves: { kind: 'wide' }, legs: 'shoes' },
  gown: { top: 'round', belt: 'buckle', skirt: 'straight', sleeves: { kind: 'wide' }, legs: 'boots' },
  winter: { top: 'furCollar', belt: 'cord', skirt: 'flared', sleeves: { kind: 'wide' }, legs: 'boots' },
  hermit: { top: 'banded', belt: 'rope', skirt: 'torn', sleeves: { kind: 'wide' }, legs: 'sandals' },
} satisfies Record<string, Outfit>;
export type Cut = keyof typeof cuts;

/**
 * Returning `Outfit` lets callers read `pads` on rows that lack it. The row itself is handed out,
 * not a copy, so it must not be changed.
 */
export const outfitOf = (cut: Cut): Outfit => cuts[cut];
