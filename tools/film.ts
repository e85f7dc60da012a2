import { parseArgs } from 'node:util';
import '#standin/server/headless';
import { readyPlayers } from '#standin/server/Player';
import { hurry } from '#test/play/hurry';
import { Visitor } from '#test/play/Visitor';
import { Film, record } from '#tools/film/Film';
import { drawOnDemand, shoot } from '#tools/film/shots';
import { ways } from '#tools/film/ways';

/** The game's frames between two pictures are at most this far apart. */
const FRAME_MS = 34;
/** The player looks around before he does something. */
const LOOK_MS = 800;

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: {
    size: { type: 'string', default: '640x1136' },
    seconds: { type: 'string', default: '20' },
    step: { type: 'string', default: '100' },
    slower: { type: 'string', default: '0' },
    fine: { type: 'boolean' },
  },
});
const [name] = positionals;
if (!ways[name]) {
  console.error(
    `Usage: film ${Object.keys(ways).join('|')} [--size 360x800] [--seconds 20] [--step 100] [--slower 6] [--fine]`,
  );
  process.exit(2);
}

const [width, height] = values.size.split('x').map(Number);
const [seconds, step, slower] = [values.seconds, values.step, values.slower].map(Number);
const remembers = readyPlayers.veteran.account;
// A fine film has smooth edges, as on a phone, and takes longer.
const screen = { width, height, deviceScaleFactor: slower ? 3 : values.fine ? 2 : 1 };
const visitor = await Visitor.arrive({ remembers, heartbeat: 1e6, screen });
const { page, player } = visitor;
player.offlineBonus = undefined;
await visitor.open();
await visitor.see('panelHome.btnSetting');
if (!slower) {
  // All that begins on the way there belongs to the time that will stand still between two pictures.
  await hurry(page, 1);
  await drawOnDemand(page);
}
const act = await ways[name](visitor);

const film = new Film(`.cache/film/${name}-${values.size}${slower ? '-slow' : ''}`, width);
if (slower) {
  const stop = await record(page, film, slower, step);
  await page.waitForTimeout(LOOK_MS);
  await act?.();
  await page.waitForTimeout(seconds * 1000 - LOOK_MS);
  await stop();
} else {
  await hurry(page, 0);
  for (let time = 0; time < seconds * 1000; time += step) {
    if (time >= LOOK_MS && time < LOOK_MS + step) await act?.();
    await film.add(await shoot(page, step, Math.ceil(step / FRAME_MS)));
  }
  await film.finish();
}
console.log([film.folder, ...(await visitor.leave())].join('\n'));
process.exit();
