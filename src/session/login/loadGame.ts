import { resources } from '#engine/ResourceStore';
import { after, cancelTimer } from '#engine/timers';
import type { ScreenPackage } from '#ui/screenFormat';
import { addScreenPackage } from '#ui/screens';

export type Game = typeof import('#session/game');

/** So long the first scene waits for its pictures. Those that come later fade in. */
const PICTURES_MS = 2000;

let game: Promise<Game> | null = null;

/** Fetches the game behind the sign-in, once; after a failure the next call tries again. */
export function loadGame(): Promise<Game> {
  game ??= fetchGame().catch((error) => {
    game = null;
    throw error;
  });
  return game;
}

async function fetchGame(): Promise<Game> {
  const [game] = await Promise.all([
    import('#session/game'),
    resources.loadGroup('game'),
    resources.loadGroup('lang'),
    loadPictures(),
  ]);
  const screens = resources.get<ScreenPackage>('gameScreens');
  if (screens) addScreenPackage(screens);
  return game;
}

/** Those of the home map, and behind them those that may be needed soon after. */
function loadPictures(): Promise<void> {
  return new Promise((done) => {
    const patience = after(PICTURES_MS, done);
    void resources.loadGroup('next').then(() => {
      cancelTimer(patience);
      done();
      return resources.loadGroup('soon');
    });
  });
}
