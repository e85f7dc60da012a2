import { startServer } from '#standin/server/startServer';
import { build } from '#tools/build';

const root = await build();
const server = await startServer({ root, port: Number(process.env.PORT ?? 3513) });
console.log(`Open ${server.url}`);
