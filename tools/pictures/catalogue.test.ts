/*
 * Checks that a picture comes out the same in a fresh module registry, that unknown names give
 * null, and that the object table and the list of standard pictures are covered.
 */
import { expect, test, vi } from 'vitest';
import { drawPicture, standardPictures } from '#tools/pictures/catalogue';
import { idsOf } from '#tools/pictures/gameObjects';

test.each(['winFrame', 'login_bg', 'avatar102001', 'figure_archer_male_7', 'monster_100004', '10010007'])(
  '%s is drawn the same in every run',
  async (name) => {
    // Drawing another picture first gives this registry a history the fresh one lacks, so state
    // carried from one drawing to the next would show as a difference.
    drawPicture('hero_male');
    const first = drawPicture(name);
    vi.resetModules();
    const another = await import('#tools/pictures/catalogue');
    expect(another.drawPicture(name)).toEqual(first);
  },
);

// Some of these names match an id pattern, such as avatar7 and 999999, so there the painter itself
// has to turn the id down.
test.each(['', 'nothing', 'toString', 'avatar', 'avatar7', 'figure_7', 'figure_wizard_102001', 'monster_', '999999'])(
  'there is no picture "%s"',
  (name) => {
    expect(drawPicture(name)).toBeNull();
  },
);

test.each([
  ...['item', 'gold', 'diamond', 'gift', 'slot', 'equipment', 'horse', 'amulet', 'herb', 'recipe', 'pill', 'achieve'],
  ...['skill', 'partner', 'monster', 'city', 'union', 'job', 'building'],
])('every %s of the object table has a picture', (kind) => {
  expect(idsOf(kind).filter((id) => !standardPictures.includes(id))).toEqual([]);
});

test('there is a picture for every name', () => {
  expect(standardPictures.filter((name) => !drawPicture(name))).toEqual([]);
});

test('no two skills look alike', () => {
  const pictures = idsOf('skill').map((id) => drawPicture(`skill${id}`)!.svg);
  expect(new Set(pictures).size).toBe(pictures.length);
});
