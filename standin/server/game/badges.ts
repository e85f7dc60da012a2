import { gearNews } from '#standin/server/game/gear';
import { partnerNews } from '#standin/server/game/partners';
import { skillNews } from '#standin/server/game/skills';
import type { Player } from '#standin/server/Player';

/** What there is to put on and to raise, by kind. */
export function updatesOf(player: Player) {
  const [char, amulet] = [partnerNews(player), gearNews(player, 'amulet')];
  return {
    skill: skillNews(player),
    amulet: { fight: amulet.hasFight, lvUp: amulet.hasLvUp },
    char: { fight: char.hasFight, lvUp: char.hasLvUp },
  };
}

/** The same in one number each. */
export function badgesOf(player: Player) {
  const { skill, amulet, char } = updatesOf(player);
  return {
    skillUpdate: skill.fight || skill.lvUp,
    amuletUpdate: amulet.fight || amulet.lvUp,
    charUpdate: char.fight || char.lvUp,
  };
}
