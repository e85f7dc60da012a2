import { expect, test, vi } from 'vitest';
import { drawPicture } from '#tools/pictures/catalogue';

test.each(['winFrame', 'login_bg', 'avatar102001', 'figure_archer_male_7', 'monster_100004', '10010007'])(
  '%s is drawn the same in every run',
  async (name) => {
    drawPicture('hero_male');
    const first = drawPicture(name);
    vi.resetModules();
    const another = await import('#tools/pictures/catalogue');
    expect(another.drawPicture(name)).toEqual(first);
  },
);

test.each(['', 'nothing', 'toString', 'avatar', 'avatar7', 'figure_7', 'figure_wizard_102001', 'monster_', '999999'])(
  'there is no picture "%s"',
  (name) => {
    expect(drawPicture(name)).toBeNull();
  },
);
