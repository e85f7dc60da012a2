/** State of a layer of a city in the adventure. */
export const LayerStatus = {
  WAITING: 1, // locked
  DOING: 2,
  DONE: 3, // passed
} as const;
export type LayerStatus = (typeof LayerStatus)[keyof typeof LayerStatus];
