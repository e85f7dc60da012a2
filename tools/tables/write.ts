/*
 * Calls each maker in `TABLES` and writes its result as JSON, creating the folder first if needed.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { jsonText } from '#tools/tables/jsonText';
import { TABLES } from '#tools/tables/tables';

for (const [file, make] of Object.entries(TABLES)) {
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, jsonText(make()));
  console.log(file);
}
