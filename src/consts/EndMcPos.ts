/** Height at which a striking clip hits its target. */
export const EndMcPos = {
  TOP: 'top',
  MIDDLE: 'middle',
  BOTTOM: 'bottom',
} as const;
export type EndMcPos = (typeof EndMcPos)[keyof typeof EndMcPos];
