import { WorldMap } from '#cities/WorldMap';
import { App } from '#framework/App';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIImage } from '#ui/UIImage';

const GLOW = 0xff3300;
const GLOW_MS = 400;

/** The world map in the shade, but for the cities that can be robbed. */
export class LootMap extends WorldMap {
  constructor(
    private readonly map: ComponentMap['lootMap'],
    onCity: (cityId: string) => void,
  ) {
    super(map, ({ cityId }) => onCity(cityId));
  }

  has(cityId: string): boolean {
    return this.places.has(cityId);
  }

  hallOf(cityId: string): UIImage {
    return this.places.get(cityId)!.mark.get('imgHall');
  }

  /** Only these shine, and only they can be chosen, if there is a choice. */
  light(cityIds: string[], isChoice = false): void {
    const { map } = this;
    map.addChild(map.get('imgShade'));
    for (const [cityId, { mark, ground }] of this.places) {
      const isLit = cityIds.includes(cityId);
      const sign = mark.get('imgSteal');
      mark.get('imgAtk').visible = false;
      mark.touchable = ground.touchable = isLit && isChoice;
      sign.visible = isLit;
      if (isLit) {
        map.addChild(mark);
        App.EffectUtils.startFlash(sign, true, GLOW, GLOW_MS, true);
      } else App.EffectUtils.stopFlash(sign);
    }
  }
}
