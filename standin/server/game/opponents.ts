import type { CharRecord } from '#model/CharRecord';
import type { SkillInfo } from '#model/SkillInfo';
import { toNumber } from '#rules/toNumber';
import { spread } from '#standin/server/game/chance';
import { createCharacter, newId, statsOf } from '#standin/server/game/fighters';
import { skills } from '#tools/tables/skills';

// ---- Found by some thousand duels without a display

/** Seconds in which a side would strike its equal down, if nothing came between. */
const LASTS = 90;
/** What a player's amulet and affixes bring him, as a share of what he heals and of what he has to bear. */
const HELP = { heals: 1.8, bears: 0.72 };
/** Power counts in the fight itself already: the stronger side strikes harder. */
const POWER_COUNTS = 0.2;
/** Nobody is always in the same form. Without that, the stronger one would always win. */
const FORM = 0.35;
/** All blows of opponents come near this share of their attack, so that none takes half of a life. */
const EVEN = 200;
/** Armour lets the player's side do no more harm than it suffers, as far as so many plates help: the numbers tell who wins. */
const PLATES = { most: 24, each: 1.2 };

/** From the end of a cooldown to the blow. */
const ACTION_MS = 800;

const table = skills();
const kindOf = ({ itemId }: SkillInfo) => table[String(itemId)];
const isHeal = (skill: SkillInfo): boolean => kindOf(skill)?.type === 'def';

/** Whoever has fallen does nothing more: on average so many of a side are there. */
const presence = (count: number): number => (count + 1) / 2;

const usesASecond = ({ cd }: SkillInfo, agility: number): number =>
  1000 / (Math.max(100, toNumber(cd) - agility) + ACTION_MS);

interface Output {
  harm: number;
  heal: number;
}

/** What a side does in a second, against so many with such a defence. */
function outputOf(side: CharRecord[], enemies: number, def: number): Output {
  const output: Output = { harm: 0, heal: 0 };
  for (const char of side) {
    const { atk } = statsOf(char);
    for (const skill of char.skills ?? []) {
      const uses = (usesASecond(skill, toNumber(char.agility)) * presence(side.length)) / side.length;
      const power = toNumber(skill.baseVal) + (atk * toNumber(skill.val)) / 100;
      const hit = power > 0 ? Math.max(power ** 2 / (power + 1.15 * def), atk / 10) : 0;
      if (isHeal(skill)) output.heal += atk * side.length * uses;
      else output.harm += hit * uses * (kindOf(skill)?.range === 'all' ? presence(enemies) : 1);
    }
  }
  return output;
}

/** An attack skill of the job for each that the other has. */
function skillsLike(own: SkillInfo[], job: unknown): SkillInfo[] {
  const kinds = Object.values(table).filter(({ actor, type }) => actor === job && type === 'atk');
  return own.slice(0, kinds.length).map((skill, i) => {
    const val = Math.round((toNumber(skill.val) + EVEN) / 2);
    return { ...skill, id: newId('skill'), itemId: kinds[i].id, val };
  });
}

/**
 * A team for a fair duel with the player's own, whose power it has so many times: the power says truly who is likely to
 * win, and among equals it takes a while. What somebody's stats are worth by themselves says little of that.
 */
export function createMatch(own: CharRecord[], itemIds: string[], lv: number, share: number): CharRecord[] {
  const sum = (stat: 'hp' | 'def'): number => own.reduce((total, char) => total + statsOf(char)[stat], 0);
  const def = sum('def') / own.length;
  const strength = share ** POWER_COUNTS * spread(FORM);
  const { heal } = outputOf(own, itemIds.length, def);
  const wanted = HELP.bears * strength * (sum('hp') / LASTS + HELP.heals * heal);
  const harmAgainst = (armour: number) => outputOf(own, itemIds.length, armour).harm;
  let armour = def * share;
  for (let plate = 0; plate < PLATES.most && harmAgainst(armour) > wanted; plate++) armour *= PLATES.each;
  const life = (LASTS * harmAgainst(armour) * strength) / itemIds.length;
  const team = itemIds.map((itemId, place): CharRecord => {
    const like = own[place % own.length];
    const char = createCharacter(itemId, lv, toNumber(like.quality, 1));
    const { agility, fortune } = like;
    const hp = Math.round(life * spread(0.04));
    const skills = skillsLike(like.skills ?? [], char.type);
    return { ...char, hp, def: Math.round(armour), agility, fortune, skills };
  });
  // Defence takes more of a weak blow, so that it needs more than one step.
  for (let step = 0; step < 8; step++) strengthen(team, wanted / outputOf(team, own.length, def).harm);
  return team;
}

function strengthen(team: CharRecord[], by: number): void {
  for (const char of team) {
    char.atk = Math.max(1, Math.round(toNumber(char.atk) * by));
    for (const skill of char.skills ?? []) if (skill.baseVal) skill.baseVal = Math.round(toNumber(skill.baseVal) * by);
  }
}
