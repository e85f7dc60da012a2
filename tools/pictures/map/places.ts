import { readFileSync } from 'node:fs';
import { parseXml } from '#tools/screens/xml';
import { cities } from '#tools/tables/cities';

/** The middle of a city's mark, counted from the middle of the map. */
export interface Place {
  id: string;
  x: number;
  y: number;
  /** The landscape that its battles are fought in. */
  terrain: string;
}

/** The screen file says where the cities stand; the land is drawn around them. */
function readPlaces(): Place[] {
  const file = 'resource/ui/home.xml';
  const map = parseXml(file, readFileSync(file, 'utf8')).children.find(
    ({ attributes }) => attributes.name === 'cmpMap',
  )!;
  const table = cities();
  return map.children
    .map(({ attributes }) => attributes)
    .filter(({ name = '' }) => name in table)
    .map(({ name, center, middle }) => ({
      id: name,
      x: Number(center),
      y: Number(middle),
      terrain: table[name].map,
    }));
}

export const places = readPlaces();
