import { resources } from '#engine/ResourceStore';

export type Game = typeof import('#session/game');

let game: Promise<Game> | null = null;

/** Fetches the game behind the sign-in, its script and its tables, once; after a failure the next call tries again. */
export function loadGame(): Promise<Game> {
  game ??= fetchGame().catch((error) => {
    game = null;
    throw error;
  });
  return game;
}

async function fetchGame(): Promise<Game> {
  const [game] = await Promise.all([import('#session/game'), resources.loadGroup('game')]);
  return game;
}
