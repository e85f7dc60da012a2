/** Whether the two sides of a fight that is about to begin face each other. */
export const versus = { isPlaying: false };
