/*
 * Draws cities in three forms: framed in a small landscape, with their surroundings but no sky,
 * and alone as an icon. The table of cities gives the kind of land, which selects the ground
 * colours and what stands beside the halls. Halls, surroundings and water are all drawn around the
 * middle of the city's foot and moved into the picture at the end. The framed form takes its looks
 * from the id, save for the player's start city, while the other two forms use the player's
 * colours for whichever city is asked for.
 */
import { GlobalCfg } from '#consts/GlobalCfg';
import { meadow, view } from '#tools/pictures/buildings/view';
import { mix } from '#tools/pictures/drawing/colours';
import { pick, randomFrom } from '#tools/pictures/drawing/random';
import { downward, path, place, stroke } from '#tools/pictures/drawing/svg';
import { hallPaint, OWN_UNION } from '#tools/pictures/map/marks';
import { dune, peak, ruins, rushes, trees, volcano } from '#tools/pictures/map/relief';
import type { Drawing } from '#tools/pictures/Picture';
import { hall } from '#tools/pictures/scenery/buildings';
import { hours } from '#tools/pictures/scenery/landscape';
import { cities } from '#tools/tables/cities';
import { unions } from '#tools/tables/unions';

interface Terrain {
  /**
   * Colours from the horizon to the front, used by the framed form alone.
   */
  ground: string[];
  /** What stands beside the city, from the back to the front. */
  beside: string;
}

/**
 * The right side stands 6 lower and is drawn later, so it is nearer to the viewer.
 */
const beside = (left: string, right: string, scale = 1.4): string =>
  place(left, { x: -78, y: -2, scale }) + place(right, { x: 80, y: 4, scale });

/**
 * Wider and deeper than either picture shows: at scale 2 it spans 640 of a width of 560 and runs
 * past the lower edge. It is added after what stands beside the city and so lies in front.
 */
const water = (colour: string): string =>
  path('M-160 6Q-60 -8 0 8T160 4V60H-160Z', downward(colour, mix(colour, '#2F6A7C', 0.35))) +
  stroke('M-96 20H-60M-20 26H26M64 18H100', '#EAFBF4', 2, 0.7);

/**
 * The keys are the values of `map` in the table of cities. A value without an entry here makes
 * cityById and cityScene return null.
 */
const terrains: Record<string, Terrain> = {
  plain: { ground: meadow, beside: beside(trees(4, 'grove', 'l'), trees(5, 'grove', 'r')) },
  bamboo: { ground: meadow, beside: beside(trees(6, 'bamboo', 'l'), trees(6, 'bamboo', 'r')) },
  pine: { ground: meadow, beside: beside(trees(5, 'pine', 'l'), trees(5, 'pine', 'r')) },
  lake: { ground: meadow, beside: beside(trees(3, 'grove', 'l'), rushes) + water('#86C3C6') },
  river: { ground: meadow, beside: beside(trees(4, 'blossom', 'l'), trees(3, 'grove', 'r')) + water('#7FBFCB') },
  coast: {
    ground: ['#EADFB4', '#C9B98A'],
    beside: beside(trees(3, 'grove', 'l'), trees(2, 'pine', 'r')) + water('#6FB4C4'),
  },
  desert: { ground: ['#F3DFA9', '#D9B678', '#B98F56'], beside: beside(dune(58), dune(64)) },
  snow: {
    ground: ['#FFFFFF', '#D9E6EA', '#A9C3CC'],
    beside: beside(peak(44, 'l', '#7FA9B4', true), trees(4, 'pine', 'r')),
  },
  cliff: { ground: ['#A9C0A8', '#6E8F88'], beside: beside(peak(52, 'l', '#5E8A8C'), peak(44, 'r', '#6E8F9A')) },
  marsh: { ground: ['#A9B98A', '#6E8A6C'], beside: beside(rushes, rushes, 1.8) + water('#8FB0A0') },
  ruins: { ground: ['#C9C6A8', '#8F9478'], beside: beside(ruins, ruins, 1.5) },
  volcano: { ground: ['#B98F7A', '#7A5A54'], beside: beside(volcano(48), volcano(38)) },
};

/**
 * City looks are picked from this list, so a change of its length or order can give existing
 * cities another roof.
 */
const roofs = ['#2E6F73', '#8A5A3C', '#8A7A3C', '#4A6094', '#9A4438', '#7A4A84', '#4F8A5C'];

/** The middle of its foot is (0, 0). */
function city(id: string): string {
  // All draws come from one generator and their order matters: roof, storeys, width, side. A new
  // draw between them would change the later ones for every city drawn here.
  const random = randomFrom(id);
  // Two or three storeys, and a width from 92 to just under 108.
  const [roof, storeys, width] = [pick(random, roofs), 2 + Math.floor(random() * 2), 92 + random() * 16];
  const side = random() < 0.5 ? -1 : 1;
  // The small hall is drawn first, behind the main one, which moves 6 the other way to balance it.
  return hall(side * 44, -4, 44, 1, { roof }) + hall(side * -6, 0, width, storeys, { roof });
}

/** A city in its landscape. */
export function cityById(id: string): Drawing | null {
  const terrain = terrains[cities()[id]?.map];
  if (!terrain) return null;
  // A generator of its own keeps the hour apart from the draws for the halls. Day is listed twice
  // to come up more often than dawn or dusk.
  const hour = pick(randomFrom(`${id}hour`), [hours.dawn, hours.day, hours.day, hours.dusk]);
  // The start city never changes hands.
  const halls = id === GlobalCfg.PLAYER_CITY_ID ? ownCity(id) : city(id);
  // The horizon of a picture 150 high is at 102, so the foot at 118 stands on the ground in front
  // of it.
  const content = place(halls + terrain.beside, { x: 120, y: 118 });
  return view({ width: 240, height: 150, seed: id, hour, ground: terrain.ground, content });
}

/** A city of the player's, as the map shows it. */
function ownCity(id: string): string {
  const paint = hallPaint(unions()[OWN_UNION].color);
  // The start city gets a third storey and 8 more in width.
  const isStart = id === GlobalCfg.PLAYER_CITY_ID;
  return (
    hall(-58, -4, 46, 1, paint) + hall(58, -4, 46, 1, paint) + hall(0, 0, isStart ? 112 : 104, isStart ? 3 : 2, paint)
  );
}

/** The city and what stands beside it, to be put into a landscape. */
export function cityScene(digits: string): Drawing | null {
  // The digits are used as they come, leading zeros included: "07" asks for "city07".
  const id = `city${digits}`;
  const terrain = terrains[cities()[id]?.map];
  if (!terrain) return null;
  return {
    width: 560,
    height: 270,
    svg: place(ownCity(id) + terrain.beside, { x: 280, y: 226, scale: 2 }),
    scale: 1.5,
  };
}

/** The city alone. */
export const cityIcon = (digits: string): Drawing => ({
  width: 88,
  height: 80,
  svg: place(ownCity(`city${digits}`), { x: 44, y: 72, scale: 0.52 }),
});
