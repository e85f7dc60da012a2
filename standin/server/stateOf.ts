import type { Player } from '#standin/server/Player';

/** What a feature keeps of each player, or of anything else, made when it is first needed. */
export function stateOf<State, Owner extends object = Player>(
  create: (owner: Owner) => State,
): (owner: Owner) => State {
  const states = new WeakMap<Owner, State>();
  return (owner) => {
    const state = states.get(owner) ?? create(owner);
    states.set(owner, state);
    return state;
  };
}
