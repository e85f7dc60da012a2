import { readyPlayers } from '#standin/server/Player';
import { startServer } from '#standin/server/startServer';
import { build } from '#tools/build';
import { buildPage } from '#tools/build/scripts';

const root = '.cache/site';
await build(root);
await buildPage('tools/gallery', `${root}/gallery`);
await buildPage('tools/gallery/battle', `${root}/gallery/battle`);
const server = await startServer({ root, port: Number(process.env.PORT ?? 3513) });
console.log(`The game:           ${server.url}
In a native shell:  ${server.url}?shell=taptap
Every component:    ${server.url}gallery/
Any battle:         ${server.url}gallery/battle/

Sign in with the code ${server.phoneCode} and any phone number, or as
a new player:       ${readyPlayers.newcomer.account}
an advanced one:    ${readyPlayers.veteran.account}`);
