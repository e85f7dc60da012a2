/*
 * Bundles a skill's item id, its actor and its numbers; four more fields stay unset at creation.
 */
import type { JoinerInfo } from '#model/JoinerInfo';

/** A skill in somebody's hands. */
export class Skill {
  type?: string;
  buff?: string;
  actType?: string;
  buffVal?: number;

  constructor(
    public itemId: string,
    public actor: JoinerInfo,
    public mp: number,
    public val: number,
    public extra?: unknown,
  ) {}
}
