import type { BaseCombatView } from '#battle/BaseCombatView';
import { BattlePos } from '#consts/BattlePos';
import { JoinerType } from '#consts/JoinerType';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { Cell } from '#rules/formation';

/**
 * How large monsters are drawn, and where they are seen, by the row in which they fight: one wave so, the next one otherwise.
 * Nobody hides anybody, whoever leaps to one finds room between it and the leader, and more than two need more of it.
 */
interface Wave {
  size: number;
  posts: Record<number, Cell>[];
}
const WAVES: Record<'small' | 'large', Wave> = {
  small: {
    size: 1.25,
    posts: [
      { 4: { x: 8, y: 3.35 }, 5: { x: 8.5, y: 6.1 } },
      { 4: { x: 8.4, y: 3.2 }, 5: { x: 7.7, y: 5.9 } },
    ],
  },
  large: {
    size: 1.08,
    posts: [
      { 3: { x: 8.1, y: 3 }, 4: { x: 6.9, y: 4.25 }, 5: { x: 8.7, y: 6.2 } },
      { 3: { x: 7.1, y: 2.8 }, 4: { x: 8.9, y: 4.3 }, 5: { x: 7.2, y: 6.1 } },
    ],
  },
};
/**
 * Where the team is seen: the leader, and his partners from who fights hand to hand to who stands back. In a fight two
 * stand before two others, nobody in front of anybody. On the way all spread over the whole field.
 */
interface Team {
  leader: Cell;
  partners: Cell[];
}
const TEAMS: Record<'fighting' | 'marching', Team> = {
  fighting: {
    leader: { x: 4.4, y: 2.6 },
    partners: [
      { x: 3.8, y: 5.4 },
      { x: 2, y: 3 },
      { x: 1.4, y: 4.7 },
    ],
  },
  marching: {
    leader: { x: 7.3, y: 3.7 },
    partners: [
      { x: 5.2, y: 5.3 },
      { x: 3.9, y: 3 },
      { x: 1.9, y: 4.3 },
    ],
  },
};

/** Where the player sees the team and the monsters that come for it. */
export class Lineup {
  team: keyof typeof TEAMS = 'marching';
  private wave = WAVES.small;
  private waves = 0;

  constructor(private readonly battle: BaseCombatView) {}

  /** So many monsters come next. */
  expect(monsters: number): void {
    this.wave = monsters > 2 ? WAVES.large : WAVES.small;
    this.waves++;
  }

  get monsterSize(): number {
    return this.wave.size;
  }

  cellOf(joiner: JoinerInfo): Cell {
    const { xPos: x, yPos: y, pos, leader } = joiner;
    const { wave, waves } = this;
    const team = TEAMS[this.team];
    if (pos === BattlePos.RIGHT) return wave.posts[waves % wave.posts.length][y] ?? { x, y };
    return (leader ? team.leader : team.partners[this.fileOf(joiner)]) ?? { x, y };
  }

  /** From 0: how many partners stand nearer to the enemy. */
  private fileOf(joiner: JoinerInfo): number {
    const depthOf = ({ type, yPos }: JoinerInfo) => (type === JoinerType.WARRIOR ? 0 : yPos);
    const partners = this.battle.ranks.of(BattlePos.LEFT).filter(({ leader }) => !leader);
    return partners.sort((a, b) => depthOf(a) - depthOf(b)).indexOf(joiner);
  }
}
