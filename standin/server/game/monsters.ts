import { GlobalCfg } from '#consts/GlobalCfg';
import { JoinerType } from '#consts/JoinerType';
import type { CharRecord } from '#model/CharRecord';
import { spread } from '#standin/server/game/chance';
import { growth, newId, scale } from '#standin/server/game/fighters';
import { monsters } from '#tools/tables/monsters';

const FAMILIES = 8;
/** Every fifth of a family is its lord. */
const LORD = 5;
/** Levels until the next member of a family comes. */
const LEVELS_PER_MEMBER = 3;

const BASICS = { hp: 78, atk: 12, def: 7 };
const BOSS = { hp: 11, atk: 2.8, def: 1.2 };
/** With the years a player has gear, skills and a horse beside his level. So many times the usual stats are a match for him. */
const VETERAN_LEVEL = 60;
const MATCH = { usual: { hp: 11, atk: 9, def: 1 }, boss: { hp: 12, atk: 8.2, def: 1 } };
/** In a wave of so many a monster is as strong as that, in a smaller one stronger. */
const FULL_WAVE = 4;
/** A lord strikes seldom but hard, and now and then harder still. */
const LORD_BLOWS = [
  { quality: 1, cd: 2300, val: 100 },
  { quality: 2, cd: 5600, val: 150 },
];
/** The combat power of a wave of the first level, about that of a player who should just meet it. */
const WAVE_POWER = 5200;

const ids = Object.keys(monsters());

/** A monster for a wave of so many. */
export function createMonster(family: number, lv: number, waveSize: number): CharRecord {
  const members = ids.filter((_, index) => index % FAMILIES === family % FAMILIES);
  const usual = members.filter((_, rank) => (rank + 1) % LORD);
  const itemId = usual[Math.min(usual.length - 1, Math.floor(lv / LEVELS_PER_MEMBER))];
  const { hp, atk, def } = MATCH.usual;
  const few = Math.sqrt(FULL_WAVE / waveSize);
  return create(itemId, lv, matching(BASICS, { hp: few * hp, atk: few * atk, def }, lv), WAVE_POWER / waveSize);
}

/** The lord of a family, who stands alone. */
export function createBoss(family: number, lv: number): CharRecord {
  const members = ids.filter((_, index) => index % FAMILIES === family % FAMILIES);
  const lords = members.filter((_, rank) => (rank + 1) % LORD === 0);
  const itemId = lords[Math.min(lords.length - 1, Math.floor(lv / LEVELS_PER_MEMBER / (LORD - 1)))];
  const { hp, atk, def } = BASICS;
  const stats = { hp: hp * BOSS.hp, atk: atk * BOSS.atk, def: def * BOSS.def };
  const skills = LORD_BLOWS.map((blow) => ({ id: newId('skill'), itemId: String(GlobalCfg.DEFAULT_SKILL), ...blow }));
  return { ...create(itemId, lv, matching(stats, MATCH.boss, lv), 1.05 * WAVE_POWER), leader: 1, quality: 4, skills };
}

function matching(stats: typeof BASICS, match: typeof BASICS, lv: number): typeof BASICS {
  const share = Math.min(1, lv / VETERAN_LEVEL) ** 3;
  const at = (stat: keyof typeof BASICS) => stats[stat] * (1 + share * (match[stat] - 1));
  return { hp: at('hp'), atk: at('atk'), def: at('def') };
}

/** The growth to the level; beyond a veteran's, players rise slowly, and so do their enemies. */
const strengthAt = (lv: number) => growth(lv < VETERAN_LEVEL ? lv : (VETERAN_LEVEL + lv) / 2);

function create(itemId: string, lv: number, stats: typeof BASICS, power: number): CharRecord {
  return {
    id: newId('monster'),
    itemId,
    type: JoinerType.WARRIOR,
    lv: Math.max(1, Math.floor(lv)),
    quality: 1,
    leader: 0,
    ...scale(stats, strengthAt(lv) * spread(0.06)),
    agility: 0,
    fortune: 0,
    wisdom: 0,
    total: Math.round(power * strengthAt(lv)),
    skills: [],
  };
}
