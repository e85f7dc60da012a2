/** State of an item, a building or a character on the server. */
export const EntityStatus = {
  FREE: 1,
  STATION: 2, // stationed in a city
  MOVING: 3,
  COMPOSITED: 4,
  COMPOSITING: 5, // an upgrade is running
  NORMAL: 6, // open to an upgrade
  IDLE: 7,
  BATTLE: 8,
  RUNNING: 9,
  ATTACKING: 10,
} as const;
export type EntityStatus = (typeof EntityStatus)[keyof typeof EntityStatus];
