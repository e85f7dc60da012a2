import { clock } from '#standin/server/clock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const MINUTE_MS = 60_000;

/** What the player had at a time; the remainder is in hundredths. */
const heldOf = stateOf(({ player }) => ({
  current: Number(player.senseCurrent ?? player.sense),
  remainder: 0,
  at: clock.now(),
}));

/** Sense comes back by a hundredth of the maximum each minute. */
export function senseOf(player: Player) {
  const held = heldOf(player);
  const max = Number(player.player.sense);
  const minutes = Math.floor((clock.now() - held.at) / MINUTE_MS);
  const hundredths = 100 * held.current + held.remainder + minutes * max;
  const isFull = hundredths >= 100 * max;
  held.current = isFull ? max : Math.floor(hundredths / 100);
  held.remainder = isFull ? 0 : hundredths % 100;
  held.at = isFull ? clock.now() : held.at + minutes * MINUTE_MS;
  const { current, remainder, at } = held;
  return { max, current, recoveryAtMs: at, recoveryRemainder: remainder, snapshotAtMs: clock.now() };
}

export function spendSense(player: Player, cost: number, otherwise: number): void {
  if (senseOf(player).current < cost) throw new Refusal(otherwise);
  heldOf(player).current -= cost;
}

/** More of it than before, and as much more to spend. */
export function raiseSense(player: Player, by: number): void {
  const { max } = senseOf(player);
  player.player.sense = max + by;
  heldOf(player).current += by;
}
