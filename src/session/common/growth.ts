import { EntityType } from '#consts/EntityType';
import type { CommonController } from '#session/common/CommonController';
import { lvUpChar } from '#session/common/partners';

type Deed = (session: CommonController, id: string) => void;

/** Who takes the level-up of what. */
const lvUps: Partial<Record<string, Deed>> = {
  [EntityType.PARTNER]: lvUpChar,
};

export function lvUp(session: CommonController, id: string, kind: string): void {
  lvUps[kind]?.(session, id);
}
