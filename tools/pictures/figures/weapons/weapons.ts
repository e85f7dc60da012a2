/*
 * Joins the four weapon tables into one, looked up by any of their keys.
 */
import { blades } from '#tools/pictures/figures/weapons/blades';
import { charms } from '#tools/pictures/figures/weapons/charms';
import { shots } from '#tools/pictures/figures/weapons/shots';
import { staves } from '#tools/pictures/figures/weapons/staves';
import type { Weapon } from '#tools/pictures/figures/weapons/Weapon';

export type WeaponName = keyof typeof blades | keyof typeof shots | keyof typeof charms | keyof typeof staves;

/**
 * Should two tables share a key, the later spread wins without an error, so keys must differ
 * across all four.
 */
export const weapons: Record<WeaponName, Weapon> = { ...blades, ...shots, ...charms, ...staves };
