import { resources } from '#engine/ResourceStore';

interface MapSize {
  width: number;
  height: number;
}

/** In pixels. The map's data is loaded before the world opens. */
export function readMapSize(mapId: string | number): MapSize {
  return resources.get<MapSize>(`map_${mapId}_data.json`)!;
}
