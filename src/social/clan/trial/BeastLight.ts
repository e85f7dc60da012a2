import { Spotlight } from '#battle/Spotlight';

/** The leader strikes all the time with skills on all enemies, of whom there is one: only a heavy blow is an event. */
export class BeastLight extends Spotlight {
  override cast(): void {}
}
