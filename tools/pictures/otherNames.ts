/*
 * Builds, once at load, a map from a name the game asks for to the name under which the picture is
 * drawn. Fixed pairs stand beside whole series made from ids, house types and facility levels.
 */
import { GlobalCfg } from '#consts/GlobalCfg';
import { lookingLevel } from '#tools/pictures/buildings/buildings';
import { facilities } from '#tools/pictures/buildings/plans';
import { idsOf } from '#tools/pictures/gameObjects';
import { houses } from '#tools/pictures/homeland/houses';

/**
 * This and `numbers` are constants used while the map is built, so they must stand above it;
 * `levelsOf` is a hoisted function and may follow.
 */
const each = (names: string[], entry: (name: string) => [name: string, original: string]): Record<string, string> =>
  Object.fromEntries(names.map(entry));

/**
 * Counts from 1: 3 gives '1', '2' and '3'.
 */
const numbers = (count: number): string[] => Array.from({ length: count }, (_, index) => `${index + 1}`);

/** Names that the game uses for a picture which has another name here. */
export const otherNames = new Map<string, string>(
  Object.entries({
    frame000: 'cellLocked',
    itemCardBg: 'cell0',
    ...each(numbers(10), (quality) => [`frame${100 + Number(quality)}`, `cell${quality}`]),

    iconAbilityHp: 'iconHp',
    iconAbilityAtk: 'iconAtk',
    iconAbilityDef: 'iconDef',
    iconAbilityAgi: 'iconAgi',
    iconAbilityWisdom: 'iconWis',
    iconAbilityLuk: 'iconLuk',
    iconFightBack: 'entryCrusade',
    iconAgree: 'signCheck',
    'sprite#coin': 'iconGold',

    ...each(['301000', ...idsOf('skill')], (id) => [id, `skill${id}`]),
    ...each(idsOf('partner'), (id) => [`head${id}`, `avatar${id}`]),
    avatarDefault_png: 'hero_male',

    ...each(Object.keys(houses), (type) => [`icon${type}`, type]),
    ...each(idsOf('city'), (id) => [id.replace('city', 'partCity'), id.replace('city', 'territory')]),
    ...Object.assign({}, ...Object.keys(facilities).map(levelsOf)),
  }),
);

/** A facility looks the same at several levels. */
function levelsOf(kind: string): Record<string, string> {
  const all = each(numbers(GlobalCfg.MAX_LV), (level) => [kind + level, kind + lookingLevel(Number(level))]);
  // Levels that are their own original are dropped, so that no name is listed as another name of
  // itself.
  return Object.fromEntries(Object.entries(all).filter(([name, original]) => name !== original));
}
