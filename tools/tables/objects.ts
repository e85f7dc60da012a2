/*
 * Gathers the tables of all the other modules into one object, keyed by kind. Some kinds are built
 * anew on each call by a function, while others, such as the buildings and facilities, are
 * constants passed on by reference, so changing the result in place would change those for every
 * later call.
 */
import { herbs, pills, recipes } from '#tools/tables/alchemy';
import { buffs, combatBuffs } from '#tools/tables/buffs';
import { BUILDINGS, FACILITIES } from '#tools/tables/buildings';
import { cities } from '#tools/tables/cities';
import { cultivationNames, REALMS } from '#tools/tables/cultivation';
import { equipment } from '#tools/tables/equipment';
import { amulets, diamondPacks, draws, gifts, goldPacks, horses, items } from '#tools/tables/items';
import { beasts, monsters } from '#tools/tables/monsters';
import { partners } from '#tools/tables/partners';
import { skills } from '#tools/tables/skills';
import { unions } from '#tools/tables/unions';
import * as words from '#tools/tables/words';

/** The object table: kind, then id, then what the game shows and knows of it. */
export function objects() {
  // Beasts are spread after monsters and share their kind, so a beast would replace a monster with
  // the same id. `cultType` is a plain array and counts realms from 0, whereas `cult` is keyed by
  // level from 1.
  return {
    common: { unknow: 'Unknow' },
    object: { gold: '金币', diamond: '灵石' },
    gold: goldPacks(),
    diamond: diamondPacks(),
    gift: gifts(),
    skill: skills(),
    equipment: equipment(),
    item: items(),
    slot: draws(),
    herb: herbs(),
    recipe: recipes(),
    amulet: amulets(),
    horse: horses(),
    achieve: words.achievements(),
    task: words.TASKS,
    city: cities(),
    lv: words.QUALITIES,
    job: words.JOBS,
    status: words.STATUSES,
    autoLotterySpeed: words.DRAW_SPEEDS,
    buff: buffs(),
    combat_buff: combatBuffs(),
    building: BUILDINGS,
    partner: partners(),
    monster: { ...monsters(), ...beasts() },
    union: unions(),
    relationship: words.RELATIONSHIPS,
    taxRate: words.TAX_RATES,
    supportRate: words.SUPPORT_RATES,
    facility: FACILITIES,
    chance: words.CHANCES,
    cultType: REALMS,
    cult: cultivationNames(),
    pill: pills(),
    head: words.HEADS,
  };
}
