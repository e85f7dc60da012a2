import type { Clip } from '#tools/figures/clips/Clip';
import { archer } from '#tools/figures/clips/skills/archer';
import { enchanter } from '#tools/figures/clips/skills/enchanter';
import type { Film } from '#tools/figures/clips/skills/motion';
import { warrior } from '#tools/figures/clips/skills/warrior';
import { wizard } from '#tools/figures/clips/skills/wizard';
import { place } from '#tools/pictures/drawing/svg';
import { skills as table } from '#tools/tables/skills';

// Skills are drawn at the size of the battlefield. (0, 0) lies on the ground between the feet of a target, or amid all
// targets, and the blow comes from the left; what flies by itself heads right about its own middle.

const DRAWINGS = 9;
/** Where the last drawing stands: the game itself fades it out. */
const END = 0.9;
/** A body's height in battle. */
const BODY = 116;
/** How high above the feet the game puts the strike on a single target. */
const anchors: Record<string, number> = { top: BODY, middle: BODY / 6, bottom: 0 };

const byName: Record<string, Film[]> = { ...enchanter, ...wizard, ...warrior, ...archer };

const entries = Object.entries(table());

export const skillFilms: Record<string, Film> = Object.fromEntries(
  entries.map(([id, { name }]) => [id, (time) => (byName[name] ?? []).map((film) => film(time)).join('')]),
);

export const skills: Record<string, Clip> = Object.fromEntries(
  entries.map(([id, { actor, range, pos = 'middle', obj, scale }]) => {
    const y = obj || range === 'all' ? 0 : anchors[pos] / scale;
    const draw = (share: number) => place(skillFilms[id](share * END), { y, scale: 1 / scale });
    return [`${actor}/${id}`, { drawings: DRAWINGS, draw }];
  }),
);
