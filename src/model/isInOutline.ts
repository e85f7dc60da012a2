import { isAboveGround } from '#model/isAboveGround';

const LIGHTS = ['flare', 'aura', 'glare'];

/** For figures that show as nothing but a dark shape: light isn't dark. */
export const isInOutline = (slot: string): boolean => isAboveGround(slot) && !LIGHTS.includes(slot);
