/*
 * Turns skill ids and jobs into drawings made of a glyph on a ground. An id is split into a job,
 * which gives the colour, and a place in that job's list of signs, which gives the glyph. The
 * framed skill and the default attack share one tile, while the bare sign has a ground of its own
 * nowhere. The signs of the jobs and the arrow are built from plain shapes and emblems and need no
 * id.
 */
import { glyph } from '#tools/pictures/controls/glyphs';
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, downward, outline, path, place, radialFrom, rect } from '#tools/pictures/drawing/svg';
import { type Job, jobColours, jobs } from '#tools/pictures/figures/look';
import { blueStar, lotus, plume } from '#tools/pictures/items/emblems';
import { sword } from '#tools/pictures/items/gear';
import { materials, type Painter } from '#tools/pictures/items/paint';
import { skillSigns } from '#tools/pictures/items/skillSigns';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

/** Skill ids begin with the number of their job. */
const jobOfSkill: Record<string, Job | undefined> = {
  '301': 'enchanter',
  '302': 'wizard',
  '303': 'warrior',
  '304': 'archer',
};

/** A white sign on the colour of the job. */
export function skillById(id: string): Drawing | null {
  const job = jobOfSkill[id.slice(0, 3)];
  // The digits after the job count from one: '30101' gives Number('01') - 1 = 0, the first sign of
  // the enchanter. An unknown job, a number past the list or a rest that is no number ends as
  // undefined and so as null.
  const sign = job && skillSigns[job][Number(id.slice(3)) - 1];
  return sign ? tile(jobColours[job], sign) : null;
}

/** Its sign alone. */
export function skillSign(id: string): Drawing | null {
  const job = jobOfSkill[id.slice(0, 3)];
  const sign = job && skillSigns[job][Number(id.slice(3)) - 1];
  if (!sign) return null;
  const look = { size: 34, fill: ['#FFFFFF', '#E8F4FF'] as [string, string], contour: darken(jobColours[job], 0.75) };
  return { width: 40, height: 40, svg: place(glyph(sign, look), { x: 20, y: 20 }) };
}

/** The blow that everybody knows. */
export const defaultAttack = (): Drawing => tile('#7A8A94', 'sword-slice');

function tile(colour: string, sign: string): Drawing {
  const ground = radialFrom([0.5, 0.45, 0.72], lighten(colour, 0.3), [colour, 0.45], darken(colour, 0.62));
  const white = glyph(sign, { size: 46, fill: ['#FFFFFF', lighten(colour, 0.55)], contour: darken(colour, 0.75) });
  // The sign sits at 32, four units above the middle of the tile.
  return { width: 72, height: 72, svg: rect(0, 0, 72, 72, 7, ground) + place(white, { x: 36, y: 32 }) };
}

const jobEmblems: Record<Job, Painter> = { warrior: sword, archer: plume, enchanter: lotus, wizard: blueStar };

/** Small discs that tell the job of a partner. */
export const jobSigns: Drawings = Object.fromEntries(
  jobs.map((job) => [
    job,
    () => {
      const disc = circle(16, 16, 15, downward('#22353F', '#0F1A21'), outline(lighten(jobColours[job], 0.4), 2));
      // At a fifth of its size a square of 100 measures 20 and spans 6 to 26, so its middle is
      // that of the disc, 16.
      const emblem = place(jobEmblems[job](materials[0]), { x: 6, y: 6, scale: 0.2 });
      return { width: 32, height: 32, svg: disc + emblem };
    },
  ]),
);

/** What archers shoot, pointing to the right. The battle shows it at a fifth of its size. */
export const arrow = (): Drawing => {
  const edge = outline('#2B2230', 6);
  const feathers = path('M10 12L66 12L92 40L66 68L10 68L34 40Z', downward('#FFF8E6', '#D2513C'), edge);
  const shaft = rect(60, 30, 220, 20, 4, downward('#D9A066', '#7A4A2A'), edge);
  const head = path('M262 10L334 40L262 70L278 40Z', downward('#FFFFFF', '#8FA0AE'), edge);
  // The order hides the joints: the shaft, from 60 to 280, lies over the feathers, and the head,
  // notched at 278, covers its front end.
  return { width: 340, height: 80, svg: feathers + shaft + head };
};
