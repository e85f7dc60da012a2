import { Gender } from '#consts/Gender';

/** The player's own figure outside of battles. */
export const heroFigureOf = (gender: Gender): string => (gender === Gender.FEMALE ? '9000001' : '9000002');
