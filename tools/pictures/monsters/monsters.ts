import { pick, randomFrom } from '#tools/pictures/drawing/random';
import { circlePath, clipped, place, withDefinitions } from '#tools/pictures/drawing/svg';
import { groundShadow } from '#tools/pictures/figures/figure';
import { type BoxedPart, boxed, joined, type Point } from '#tools/pictures/figures/parts';
import { beetle } from '#tools/pictures/monsters/beetle';
import { bird } from '#tools/pictures/monsters/bird';
import { fox } from '#tools/pictures/monsters/fox';
import { golem } from '#tools/pictures/monsters/golem';
import type { Family } from '#tools/pictures/monsters/paint';
import { serpent } from '#tools/pictures/monsters/serpent';
import { toad } from '#tools/pictures/monsters/toad';
import { treeSpirit } from '#tools/pictures/monsters/treeSpirit';
import { trialBeast } from '#tools/pictures/monsters/trialBeast';
import { wraith } from '#tools/pictures/monsters/wraith';
import type { Drawing } from '#tools/pictures/Picture';
import { TRIAL_BEAST } from '#tools/tables/monsters';

/** By the remainder of the id. */
const families = [fox, golem, wraith, serpent, bird, beetle, treeSpirit, toad];

function partsOf(id: string, isDead = false): ReturnType<Family['parts']> {
  const { parts, paints } = familyOf(id);
  return parts({ ...pick(randomFrom(id), paints), isDead });
}

const familyOf = (id: string): Family => (id === TRIAL_BEAST ? trialBeast : families[Number(id) % families.length]);

/** The parts of a monster from back to front, for moving them one by one. */
export const monsterParts = (id: string): BoxedPart[] => partsOf(id).map(boxed);

/** Covers the open eyes of the part that has them. */
export function shutEyes(id: string): { part: string; svg: string; box: BoxedPart['box']; at: Point[] } {
  const { part, box, at } = familyOf(id).eyes;
  const [left, top, width, height] = box;
  const { svg } = partsOf(id, true).find(({ name }) => name === part)!;
  return { part, svg: withDefinitions(clipped(`M${left} ${top}h${width}v${height}h${-width}Z`, svg)), box, at };
}

/** The middle between the feet stands at (150, 220). */
export function monsterById(id: string): Drawing {
  const svg = groundShadow(familyOf(id).width) + joined(partsOf(id));
  return { width: 300, height: 230, svg: place(svg, { x: 150, y: 220 }) };
}

/** The head of a monster in a circle, as partners have theirs. */
export function monsterFace(id: string): Drawing {
  const [x, y, r] = familyOf(id).face;
  const [size, scale] = [96, 48 / r];
  const face = place(joined(partsOf(id)), { x: 48 - x * scale, y: 48 - y * scale, scale });
  return { width: size, height: size, svg: clipped(circlePath(48, 48, 48), face) };
}
