import { GlobalCfg } from '#consts/GlobalCfg';
import { getUnionColor } from '#display/lookups';
import { LangResService } from '#framework/LangResService';
import { type Id, readList, readText } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UINode } from '#ui/UINode';

/** A city as the server tells of it. */
export interface CityRecord {
  cityId?: Id;
  unionId?: Id;
  /** Truthy when the player may attack the city. */
  neighbor?: unknown;
}

/** What a city's mark and its ground carry. */
export interface MapCity {
  cityId: string;
  name: string;
  unionId: string;
  neighbor: boolean;
}

interface Place {
  mark: ComponentMap['cityMark'];
  ground: ComponentMap['territory'];
}

const { PLAYER_CITY_ID, PLAYER_UNION_ID } = GlobalCfg;
/** How much of a union's colour the ground takes. */
const WASH = 0.42;
/** Whatever lies farther from every city is sea. */
const GROUND_RADIUS = 150;

/** The cities of the world map: whose they are, and what a tap on them does. */
export class WorldMap {
  protected readonly places = new Map<string, Place>();

  constructor(
    map: ComponentMap['cmpMap'],
    private readonly onCity: (city: MapCity) => void,
  ) {
    for (const cityId of Object.keys(LangResService.getGameObjs('city'))) {
      const mark = map.find<Place['mark']>(cityId);
      const ground = map.find<Place['ground']>(cityId.replace('city', 'c'));
      if (mark && ground) this.places.set(cityId, { mark, ground });
    }
    for (const { ground } of this.places.values()) {
      ground.hitArea = { contains: (x, y) => ground.boxContains({ x, y }) && this.isNearest(ground, x, y) };
    }
  }

  /** A city that the map doesn't have is left out. */
  show(cities: CityRecord[]): void {
    for (const { cityId, unionId, neighbor } of readList(cities)) {
      this.showCity({
        cityId: readText(cityId),
        name: LangResService.getGameObj('city', readText(cityId)).name ?? '',
        unionId: readText(unionId),
        neighbor: !!neighbor,
      });
    }
  }

  /** Forgets what was shown: the map looks as it did before the first city. */
  clear(): void {
    for (const [cityId, { mark, ground }] of this.places) {
      this.showCity({ cityId, name: '', unionId: PLAYER_UNION_ID, neighbor: false });
      Object.assign(mark, { data: null, onTap: null });
      Object.assign(ground, { data: null, onTap: null });
    }
  }

  /** For a city that changes sides. Its mark keeps the old colours until the map is shown anew. */
  changeUnion(cityId: string, union: Id): void {
    const place = this.places.get(cityId);
    if (!place?.mark.data) return;
    const city = place.mark.data as MapCity;
    city.unionId = readText(union);
    tint(place.ground, city.unionId);
  }

  /** The mark of the city, or of the start city when there is no such city. */
  markOf(cityId: string): UINode {
    return (this.places.get(cityId) ?? this.places.get(PLAYER_CITY_ID)!).mark;
  }

  private showCity(city: MapCity): void {
    const { cityId, name, unionId, neighbor } = city;
    const place = this.places.get(cityId);
    if (!place) return;
    const { mark, ground } = place;
    mark.data = ground.data = city;
    mark.onTap = ground.onTap = () => this.onCity(city);
    mark.get('title').text = name;
    mark.get('icon').src = unionId;
    mark.get('loadTitleBg').src = `city${unionId}`;
    mark.get('imgHall').src = `${cityId === PLAYER_CITY_ID ? 'keep' : 'hall'}${unionId}`;
    mark.get('imgAtk').visible = neighbor && unionId !== PLAYER_UNION_ID;
    tint(ground, unionId);
  }

  private isNearest(ground: UINode, x: number, y: number): boolean {
    const away = (other: UINode) =>
      Math.hypot(ground.x + x - other.x - other.width / 2, ground.y + y - other.y - other.height / 2);
    const distance = away(ground);
    return distance < GROUND_RADIUS && [...this.places.values()].every((other) => away(other.ground) >= distance);
  }
}

function tint(ground: Place['ground'], unionId: string): void {
  const matrix = getUnionColor(unionId);
  ground.get('icon').color = [matrix[0], matrix[6], matrix[12]].map((share) => 1 - WASH * (1 - share));
}
