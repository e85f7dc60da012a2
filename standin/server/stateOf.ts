import type { Player } from '#standin/server/Player';

/** What a feature keeps of each player, made when it is first needed. */
export function stateOf<State>(create: (player: Player) => State): (player: Player) => State {
  const states = new WeakMap<Player, State>();
  return (player) => {
    const state = states.get(player) ?? create(player);
    states.set(player, state);
    return state;
  };
}
