import type { Routes } from '#standin/server/routes';

const CITIES = 67;
const UNIONS = 8;
const OWN_UNION = 300001;
const START_CITY = 'city000';

/** Every city of the map. The player's union holds the first ones, the others share the rest. */
export const worldMap = Array.from({ length: CITIES }, (_, index) => {
  const union = index < 6 ? 0 : 1 + (index % (UNIONS - 1));
  return { cityId: `city${String(index).padStart(3, '0')}`, unionId: String(OWN_UNION + union), neighbor: union > 0 };
});

const isOwn = ({ unionId }: { unionId: string }) => unionId === String(OWN_UNION);
const ownCities = worldMap.filter(isOwn).map(({ cityId }) => cityId);

const createCity = (cityId: string) => ({
  cityId,
  lv: 1,
  taxRate: 2,
  supportRate: 90,
  prosperity: 120,
  wealth: 800,
  isLvUp: 0,
  isStation: 0,
  stationVal: 0,
  stations: [],
  facilities: ['office', 'market', 'arrow'].map((type) => ({ type, lv: 1, val: 10 })),
});

export const routes: Routes = {
  'city.cityHandler.getInfo': ({ news }) => ({
    cities: worldMap,
    pos: START_CITY,
    charUpdate: news.partner,
    skillUpdate: news.skill,
    amuletUpdate: news.amulet,
  }),
  'city.cityHandler.get': () => ({ cities: ownCities.map(createCity) }),
  'city.cityHandler.getDetail': (_, { city }) =>
    ownCities.includes(city) ? { city: createCity(city), cities: ownCities } : { error: true, code: 500 },
  'city.cityHandler.unionInfo': () => ({
    union: Array.from({ length: UNIONS }, (_, index) => {
      const unionId = String(OWN_UNION + index);
      const city = worldMap.filter((one) => one.unionId === unionId).length;
      return { unionId, city, charsVal: 10 * city, total: 5000 * city, relationship: 50 - 10 * index };
    }),
  }),
  'city.cityHandler.getBuilding': ({ building, resources }) => ({ building, jobless: resources.crew, people: 10 }),
};
