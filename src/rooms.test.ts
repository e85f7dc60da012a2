import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

/** A room may import from those before it and from its own level; a feature is any folder that isn't named. */
const levels = [
  ['engine', 'consts'],
  ['ui'],
  ['framework', 'net'],
  ['model', 'rules'],
  ['battle'],
  ['common'],
  ['modes'],
  ['a feature'],
  ['session'],
  ['shell'],
];
const named = levels.flat();

const levelOf = (room: string) => {
  const level = levels.findIndex((rooms) => rooms.includes(room));
  return level < 0 ? levels.findIndex((rooms) => rooms.includes('a feature')) : level;
};

test('imports point one way', () => {
  const wrong: string[] = [];
  const files = (readdirSync('src', { recursive: true }) as string[]).filter((name) =>
    /\/.*(?<!\.test)\.ts$/.test(name),
  );
  for (const file of files) {
    const room = file.split('/')[0];
    for (const [, other] of readFileSync(`src/${file}`, 'utf8').matchAll(/from '#(\w+)\//g)) {
      const betweenFeatures = other !== room && !named.includes(other) && !named.includes(room);
      if (levelOf(other) > levelOf(room) || betweenFeatures) wrong.push(`${file} imports from ${other}`);
    }
  }
  expect(wrong).toEqual([]);
});
