/*
 * Runs every skill of the table through its film at several times and compares their shapes.
 */
import { expect, test } from 'vitest';
import { skillFilms } from '#tools/figures/clips/skills/skills';
import { skills as table } from '#tools/tables/skills';

test('each skill is seen from its first drawing on, and no two differ only in colour', () => {
  const looks = new Set<string>();
  for (const [id, { name }] of Object.entries(table())) {
    for (const time of [0.05, 0.25, 0.45, 0.65])
      expect(skillFilms[id](time), `${name} at ${time}`).toMatch(/<(path|circle|ellipse)/);
    // Hex colours and url references are cut out, so films that differ in nothing else count once.
    looks.add(skillFilms[id](0.35).replace(/#[\da-f]{6}|url\(.*?\)/gi, ''));
  }
  expect(looks.size).toBe(Object.keys(table()).length);
});
