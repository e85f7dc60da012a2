import { glyph } from '#tools/pictures/controls/glyphs';
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { pick, randomFrom } from '#tools/pictures/drawing/random';
import { circle, downward, outline, place, radialFrom, rect } from '#tools/pictures/drawing/svg';
import { type Job, jobColours, jobs } from '#tools/pictures/figures/look';
import { blueStar, lotus, plume } from '#tools/pictures/items/emblems';
import { sword } from '#tools/pictures/items/gear';
import { materials, type Painter } from '#tools/pictures/items/paint';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

const glyphs: Record<Job, string[]> = {
  warrior: ['sword-brandish', 'sword-slice', 'sword-spin', 'crossed-slashes', 'shield-bash', 'sword-array'],
  archer: ['arrow-flights', 'heavy-arrow', 'arrow-cluster', 'flaming-arrow', 'wind-slap', 'bow-arrow'],
  enchanter: ['lotus-flower', 'psychic-waves', 'healing-shield', 'whirlwind', 'moon-orbit', 'orbital'],
  wizard: ['lightning-storm', 'flame', 'ice-spear', 'focused-lightning', 'fire-ring', 'frozen-orb'],
};

/** Skill ids begin with the number of their job. */
const jobOfSkill: Record<string, Job> = { '301': 'enchanter', '302': 'wizard', '303': 'warrior', '304': 'archer' };

/** A white sign on the colour of the job. */
export function skillById(id: string): Drawing | null {
  const job = jobOfSkill[id.slice(0, 3)];
  if (!job) return null;
  const colour = jobColours[job];
  const ground = radialFrom([0.5, 0.45, 0.72], lighten(colour, 0.3), [colour, 0.45], darken(colour, 0.62));
  const sign = glyph(pick(randomFrom(id), glyphs[job]), {
    size: 50,
    fill: ['#FFFFFF', lighten(colour, 0.55)],
    contour: darken(colour, 0.75),
  });
  return { width: 72, height: 72, svg: rect(0, 0, 72, 72, 7, ground) + place(sign, { x: 36, y: 36 }) };
}

const jobEmblems: Record<Job, Painter> = { warrior: sword, archer: plume, enchanter: lotus, wizard: blueStar };

/** Small discs that tell the job of a partner. */
export const jobSigns: Drawings = Object.fromEntries(
  jobs.map((job) => [
    job,
    () => {
      const disc = circle(16, 16, 15, downward('#22353F', '#0F1A21'), outline(lighten(jobColours[job], 0.4), 2));
      const emblem = place(jobEmblems[job](materials[0]), { x: 6, y: 6, scale: 0.2 });
      return { width: 32, height: 32, svg: disc + emblem };
    },
  ]),
);
