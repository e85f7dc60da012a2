/*
 * Starts the game in the page and then publishes the measuring functions as the global `measures`.
 * The order matters: the globals that the game starts with come first, then the engine, then the
 * wait for the game's own signal.
 */
import { startEngine } from '#engine/engine';
import { Main } from '#shell/Main';
import type { PageStatus } from '#shell/pageStatus';
import { battle } from '#tools/bench/battle';
import { chat } from '#tools/bench/chat';
import { leader, storm } from '#tools/bench/cultivation';
import * as loads from '#tools/bench/loads';
import { partners } from '#tools/bench/partners';
import * as rates from '#tools/bench/rates';
import { graphics, placeOf } from '#tools/bench/stage';
import { comeBack, enter, explore, tour } from '#tools/bench/tour';
import * as visit from '#tools/bench/visit';
import { bag, skills } from '#tools/bench/windows';

/** The game, started as on its own page, with the means to measure it from inside. */
const measures = {
  ...visit,
  ...loads,
  ...rates,
  graphics,
  placeOf,
  battle,
  chat,
  partners,
  skills,
  bag,
  leader,
  storm,
  tour,
  enter,
  comeBack,
  explore,
};
export type Measures = typeof measures;

/**
 * The executor runs at once, so both globals exist before the engine starts. `hide` fulfils the
 * promise; `fail` rejects it, and then `measures` is never set.
 */
const start = new Promise<void>((hide, fail) => {
  const pageStatus: PageStatus = { progress: () => {}, hide, fail };
  Object.assign(globalThis, { Main, pageStatus });
});
await startEngine({ renderMode: 'webgl', audioType: 0, canvasScaleFactor: 1, entryClass: 'Main' });
await start;
Object.assign(globalThis, { measures });
