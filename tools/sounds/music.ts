import { arena } from '#tools/sounds/tracks/arena';
import { assault } from '#tools/sounds/tracks/assault';
import { boss } from '#tools/sounds/tracks/boss';
import { explorer } from '#tools/sounds/tracks/explorer';
import { fail } from '#tools/sounds/tracks/fail';
import { home } from '#tools/sounds/tracks/home';
import { homeland } from '#tools/sounds/tracks/homeland';
import { partner } from '#tools/sounds/tracks/partner';
import { shop } from '#tools/sounds/tracks/shop';
import { win } from '#tools/sounds/tracks/win';

/** Every track by its key. */
export const music = { home, shop, partner, homeland, arena, explorer, assault, boss, win, fail };
