import { Landscape } from '#battle/effects/Landscape';
import { EntityType } from '#consts/EntityType';
import { GlobalCfg } from '#consts/GlobalCfg';
import { ItemUtils } from '#rules/ItemUtils';

/** Keeps the land ready in which a player fights his first battle, and where most explorations begin. */
export function prepareFirstLand(): void {
  const map = ItemUtils.getVal<string>(EntityType.CITY, GlobalCfg.PLAYER_CITY_ID, 'map');
  if (map) void Landscape.load(map).then((land) => land?.destroy({ children: true }));
}
