import type { Clip } from '#tools/figures/clips/Clip';
import { lotteries } from '#tools/figures/clips/lottery';
import { marks } from '#tools/figures/clips/marks';
import { projectiles } from '#tools/figures/clips/projectiles';
import { skills } from '#tools/figures/clips/skills/skills';
import { thunders } from '#tools/figures/clips/thunder';

/** By folder and key. */
export const clips: Record<string, Clip> = { ...skills, ...projectiles, ...marks, ...lotteries, ...thunders };
