export type Game = typeof import('#session/game');

let game: Promise<Game> | null = null;

/** Fetches the script with the game behind the sign-in, once; after a failure the next call tries again. */
export function loadGame(): Promise<Game> {
  game ??= import('#session/game').catch((error) => {
    game = null;
    throw error;
  });
  return game;
}
