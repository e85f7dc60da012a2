import { randomUUID, X509Certificate } from 'node:crypto';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { generate } from 'selfsigned';

const DAY = 24 * 60 * 60 * 1000;
const folder = fileURLToPath(new URL('../../.cache/certificate/', import.meta.url));
const file = `${folder}localhost.pem`;

/** The TLS certificate of localhost and 127.0.0.1: made at the first start, renewed in its last week. */
export async function certificate(): Promise<{ key: string; cert: string }> {
  const kept = await readFile(file, 'utf8').catch(() => '');
  const pem = kept && lasts(kept) ? kept : await make();
  return { key: pem, cert: pem };
}

function lasts(pem: string): boolean {
  return Date.parse(new X509Certificate(pem).validTo) > Date.now() + 7 * DAY;
}

async function make(): Promise<string> {
  const made = await generate([{ name: 'commonName', value: 'localhost' }], {
    keyType: 'ec',
    algorithm: 'sha256',
    notAfterDate: new Date(Date.now() + 365 * DAY),
  });
  // Key and certificate in one file, moved into place whole: two servers may start at the same time.
  const pem = `${made.cert.trim()}\n${made.private.trim()}\n`;
  const draft = `${file}.${randomUUID()}`;
  await mkdir(folder, { recursive: true });
  await writeFile(draft, pem, { mode: 0o600 });
  await rename(draft, file);
  return pem;
}
