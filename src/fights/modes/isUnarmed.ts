import { isAboveGround } from '#model/isAboveGround';

/** Slots of what a figure fights with. */
const ARMS = ['weapon', 'stringTop', 'stringFoot', 'arrow', 'other', 'shield'];

/** For figures with empty hands, without ground below them. */
export const isUnarmed = (slot: string): boolean => isAboveGround(slot) && !ARMS.includes(slot);
