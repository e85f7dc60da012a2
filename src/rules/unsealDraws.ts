import { EntityType } from '#consts/EntityType';

/** What can be drawn in the shop. */
export type UnsealKind = 'partner' | 'skill' | 'amulet';
export const unsealKinds: UnsealKind[] = [EntityType.PARTNER, EntityType.SKILL, EntityType.AMULET];

/** A kind's draws by their buttons: how many things each yields, and what it costs in diamonds. */
export const unsealDraws = {
  btnDraw10: { count: 10, price: 0 }, // free, once a day
  btnDraw20: { count: 20, price: 0 }, // after an advert
  btnDraw15: { count: 15, price: 150 },
  btnDraw35: { count: 35, price: 350 },
} as const;
export type DrawButton = keyof typeof unsealDraws;

/** The fourth digit of a draw's id says which button it is, the last one what it draws. */
const buttons = Object.keys(unsealDraws) as DrawButton[];
const lastDigits: Record<UnsealKind, number> = { skill: 1, partner: 2, amulet: 5 };

export const drawIdOf = (kind: UnsealKind, button: DrawButton): string =>
  `704${buttons.indexOf(button)}0${lastDigits[kind]}`;

/** The button that the id belongs to; none for an id that draws nothing. */
export const buttonOf = (drawId: string): DrawButton | undefined => buttons[Number(drawId[3])];

/** An unknown id counts as an amulet's. */
export const kindOf = (drawId: string): UnsealKind =>
  unsealKinds.find((kind) => drawId.endsWith(`${lastDigits[kind]}`)) ?? EntityType.AMULET;
