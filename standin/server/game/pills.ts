/*
 * Keeps the timed effects that pills have on a player. Swallowing a pill finds its kind of effect
 * by the ending of its name, then starts that effect or lengthens it. Effects that have run out
 * stay in the list until a new one of their kind replaces them, so whoever reads it compares
 * endsAt with the clock.
 */
import { clock, secondsUntil } from '#standin/server/clock';
import type { BagItem } from '#standin/server/game/bag';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';
import { pills } from '#tools/tables/alchemy';

const PILL_MS = 7_200_000;

/** What the pills of a family do, by the family's name. */
const EFFECTS: Record<string, string> = { 历练丹: 'leader_exp', 悟道丹: 'cultivation' };

interface Effect {
  effectType: string;
  activeItemId: string;
  activeItemName: string;
  quality: number;
  endsAt: number;
}

const catalogue = pills();
const effectsOf = stateOf((): Effect[] => []);

/** The effects that still run, as the client shows them. */
export function runningEffects(player: Player): object[] {
  return effectsOf(player)
    .filter(({ endsAt }) => endsAt > clock.now())
    .map(describe);
}

export function hasEffect(player: Player, effectType: string): boolean {
  return effectsOf(player).some((effect) => effect.effectType === effectType && effect.endsAt > clock.now());
}

/** Lengthens the effect when the same pill already works; another pill for it has to wait. */
export function swallow(player: Player, pill: BagItem, quantity: number): object {
  const { name } = catalogue[pill.itemId];
  const effectType = Object.entries(EFFECTS).find(([family]) => name.endsWith(family))?.[1];
  if (!effectType) throw new Refusal(7005);
  const effects = effectsOf(player);
  const active = effects.find((effect) => effect.effectType === effectType && effect.endsAt > clock.now());
  if (active && active.activeItemId !== pill.itemId) {
    throw new Refusal(500, { reason: 'PILL_EFFECT_CONFLICT', ...describe(active) });
  }
  // Time is added to what is left: three pills with half an hour still to run make six and a half
  // hours.
  const from = active?.endsAt ?? clock.now();
  const effect = {
    effectType,
    activeItemId: pill.itemId,
    activeItemName: name,
    quality: pill.quality,
    endsAt: from + quantity * PILL_MS,
  };
  // Changes the player's own array in place, since a new one would not be seen by the next
  // effectsOf. Dropping the old entries of this kind, expired ones too, leaves one entry a kind.
  effects.splice(0, effects.length, ...effects.filter((one) => one.effectType !== effectType), effect);
  return describe(effect);
}

/**
 * The client gets the seconds that remain instead of the server's end time.
 */
function describe({ endsAt, ...effect }: Effect): object {
  return { ...effect, remainingOnlineSeconds: secondsUntil(endsAt) };
}
