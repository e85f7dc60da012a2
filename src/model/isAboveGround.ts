/** Slots of shadows, and of lights that figures stand in. */
const ON_GROUND = ['shadow', 'might'];

/** For figures without ground below them. */
export const isAboveGround = (slot: string): boolean => !ON_GROUND.includes(slot);
