/*
 * Sends growth messages, which name an id and a kind, on to the code for that kind. A kind that a
 * function doesn't know is passed over without a word.
 */
import { EntityType } from '#consts/EntityType';
import type { CommonController } from '#session/common/CommonController';
import { lvUpChar } from '#session/common/partners';
import { skillLvUp, skillUnuse, skillUse } from '#session/common/skills';
import { amulets, horses } from '#session/common/WornGear';

type Deed = (session: CommonController, id: string) => void;

/** Who takes the level-up of what. */
const lvUps: Partial<Record<string, Deed>> = {
  [EntityType.PARTNER]: lvUpChar,
  [EntityType.SKILL]: skillLvUp,
  // Wrapped, because the bare method would lose its this.
  [EntityType.AMULET]: (session, id) => amulets.levelUp(session, id),
  [EntityType.HORSE]: (session, id) => horses.levelUp(session, id),
};

export function lvUp(session: CommonController, id: string, kind: string): void {
  lvUps[kind]?.(session, id);
}

export function speedUp(session: CommonController, tickets: number, id: string, kind: string): void {
  // The same two kinds for which showSpeedUp opens a window.
  if (kind === EntityType.AMULET) amulets.speedUp(session, tickets, id);
  if (kind === EntityType.HORSE) horses.speedUp(session, tickets, id);
}

export function use(session: CommonController, id: string, kind: string): void {
  // Amulets and horses don't come this way: they have messages of their own for being put on.
  if (kind === EntityType.SKILL) skillUse(session, id);
}

export function unuse(session: CommonController, id: string, kind: string): void {
  if (kind === EntityType.SKILL) skillUnuse(session, id);
}
