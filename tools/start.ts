import { startServer } from '#standin/server/startServer';
import { build } from '#tools/build';
import { buildPage } from '#tools/build/scripts';

const root = '.cache/site';
await build(root);
await buildPage('tools/gallery', `${root}/gallery`);
const server = await startServer({ root, port: Number(process.env.PORT ?? 3513) });
console.log(`The game:           ${server.url}
In a native shell:  ${server.url}?shell=taptap
Every component:    ${server.url}gallery/`);
