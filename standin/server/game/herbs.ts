import { bagOf } from '#standin/server/game/bag';
import { pick } from '#standin/server/game/chance';
import { ownCities } from '#standin/server/game/cities';
import type { Player } from '#standin/server/Player';
import { herbs, herbsOf } from '#tools/tables/alchemy';

const herbIds = Object.keys(herbs());

/** All herbs grow in the player's own cities, each in one of them. */
export function homeOf(player: Player, herb: string): string {
  const cities = ownCities(player);
  return cities[Number(herb) % cities.length].cityId;
}

/** Never nothing: who holds more cities than there are herbs finds any in the others. */
export function herbsIn(player: Player, city: string): string[] {
  const growing = herbIds.filter((herb) => homeOf(player, herb) === city);
  return growing.length ? growing : herbIds;
}

/** What a search in the city finds: first of all what the player's recipes need. */
export function findHerbs(player: Player, city: string): [needed: string, other: string] {
  const growing = herbsIn(player, city);
  const recipes = bagOf(player).filter(({ bag }) => bag === 'recipe');
  const needed = recipes.flatMap(({ itemId }) => herbsOf(itemId).map((herb) => herb.itemId));
  const useful = growing.filter((herb) => needed.includes(herb));
  return [pick(useful.length ? useful : growing), pick(growing)];
}
