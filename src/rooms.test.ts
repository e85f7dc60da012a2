/*
 * Reads the sources as text and holds their imports to the order in `levels`. The first test
 * compares the level of a file's room with that of its import; the second follows imports from
 * `shell/game` to see what the sign-in screen pulls in. Offenders are collected in lists, so a
 * failure names them.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { firstScreens } from '#tools/build/firstScreens';

/** A room may import from those before it and from its own level. Every folder that isn't named is a feature. */
const levels = [
  ['engine', 'consts'],
  ['ui'],
  ['framework', 'net'],
  ['model', 'rules', 'display'],
  ['battle'],
  ['common', 'cities', 'drama'],
  ['fights/modes'],
  ['a feature'],
  ['session'],
  ['shell'],
];
/** Folders of features. */
const groups = ['fights', 'places', 'growth', 'social'];
const features = levels.findIndex((rooms) => rooms.includes('a feature'));

/**
 * Rooms that aren't listed fall back to the level of features: `rob/RobView` gets 7, while
 * `fights/modes/LootView` is listed and gets 6.
 */
function roomOf(path: string): { room: string; level: number } {
  const [first, second] = path.split('/');
  const room = groups.includes(first) ? `${first}/${second}` : first;
  const level = levels.findIndex((rooms) => rooms.includes(room));
  return { room, level: level < 0 ? features : level };
}

test('imports point one way', () => {
  const wrong: string[] = [];
  const files = (readdirSync('src', { recursive: true }) as string[]).filter((name) =>
    /\/.*(?<!\.test)\.ts$/.test(name),
  );
  for (const file of files) {
    const own = roomOf(file);
    for (const [, path] of readFileSync(`src/${file}`, 'utf8').matchAll(/from '#([\w/]+)/g)) {
      const other = roomOf(path);
      // Rooms of one level may import each other, except features, which must stay independent.
      const betweenFeatures = own.room !== other.room && own.level === features && other.level === features;
      if (other.level > own.level || betweenFeatures) wrong.push(`${file} imports from ${other.room}`);
    }
  }
  expect(wrong).toEqual([]);
});

test('the script of the sign-in screen brings nothing of the game behind it, and makes only screens of the entrance', () => {
  const files = new Set(['shell/game']);
  const screens = new Set<string>();
  // A `Set` also yields entries added during its loop, so this follows imports transitively and
  // ends even with cycles.
  for (const file of files) {
    const source = readFileSync(`src/${file}.ts`, 'utf8');
    for (const [, name] of source.matchAll(/createComponent\('(\w+)'/g)) screens.add(name);
    // Type imports are skipped: they are erased and load nothing.
    for (const [, path] of source.matchAll(/^(?:import|export) (?!type )(?:[^;]*? from )?'#([\w/.]+)'/gm))
      files.add(path);
  }
  expect(files).toContain('session/login/LoginController');
  expect(
    [...files].filter((file) => /^(battle|cities|drama|fights|places|growth|social|session\/game)\b/.test(file)),
  ).toEqual([]);
  expect(screens).toContain('panelLogin');
  expect([...screens].filter((name) => !firstScreens({}).entrance.has(name))).toEqual([]);
});
