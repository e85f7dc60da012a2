/*
 * Turns the strings of the form into the two parties of a fight. The player's side is the stored
 * veteran with another leader, other skills and fewer or more companions; the enemies are made
 * from a first id, a number and a strength. The beginning of the enemy's id decides whether they
 * count as a team, and the fight chooses its view by the same test.
 */
import { LangResService } from '#framework/LangResService';
import type { CharRecord } from '#model/CharRecord';
import { UserInfo } from '#model/UserInfo';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import veteran from '../../../standin/server/players/veteran.json';

/** As the form writes them. */
export interface Sides {
  city: string;
  leader: string;
  skills: string[];
  /**
   * How many companions follow the leader, at most as many as the veteran has.
   */
  partners: string;
  enemy: string;
  enemies: string;
  /**
   * In percent: 100 leaves the enemies' basic values as they are.
   */
  strength: string;
}

export const usualSides: Sides = {
  city: 'city000',
  leader: '102901',
  skills: ['302021', '302024', '302018', '302012', '302011'],
  partners: '3',
  enemy: '100001',
  enemies: '4',
  strength: '100',
};

/**
 * An unknown kind or id, or an entry without a type, counts as a warrior.
 */
const jobOf = (kind: string, id: string): string =>
  LangResService.getGameObjs<{ type: string }>(kind)?.[id]?.type ?? 'warrior';

/** The advanced player of the stand-in server, changed as chosen. */
export function createPlayer({ leader, skills, partners }: Sides): UserInfo {
  const { player, resources, formation } = veteran;
  const [first, ...others] = formation.fighter as CharRecord[];
  // The veteran's own skills serve as patterns and are used in turn: with three of them, five
  // chosen skills copy the first, second, third, first and second. The new ids keep copies of one
  // pattern apart.
  const known = skills.map((itemId, i) => ({ ...first.skills![i % first.skills!.length], id: `skill-${i}`, itemId }));
  const own = { ...first, itemId: leader, type: jobOf('partner', leader), skills: known };
  const userInfo = new UserInfo();
  const fighter = [own, ...others.slice(0, Number(partners))];
  UserinfoUtils.refreshUserData(userInfo, { ...resources, ...formation, fighter } as never);
  return Object.assign(userInfo, { playerName: player.name, gold: player.gold, diamond: player.diamond });
}

/** Monsters of kinds that follow one another, or a team that the first of them leads. */
export function createEnemies({ enemy, enemies, strength }: Sides): CharRecord[] {
  // A strength of 150 gives a share of 1.5, thus 180000 hp, 4500 atk and 6000 def. Level, quality
  // and agility stay the same.
  const share = Number(strength) / 100;
  return Array.from({ length: Number(enemies) }, (_, i) => {
    // Ids are counted upwards: 100001 with four enemies gives 100001 to 100004. Nothing checks
    // here that the tables know them; `jobOf` falls back to its default if they don't.
    const itemId = String(Number(enemy) + i);
    return {
      itemId,
      type: jobOf(isTeam(enemy) ? 'partner' : 'monster', itemId),
      leader: i === 0 ? 1 : 0,
      lv: 60,
      quality: 5,
      hp: 120_000 * share,
      atk: 3000 * share,
      def: 4000 * share,
      agility: 300,
    };
  });
}

export const isTeam = (enemy: string): boolean => enemy.startsWith('102');
