/** Role of an attack or a piece of equipment. */
export const ActType = {
  ATK: 'atk',
  DEF: 'def',
} as const;
export type ActType = (typeof ActType)[keyof typeof ActType];
