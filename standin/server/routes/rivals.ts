/*
 * Describes a fixed set of rivals and bosses for the challenge, theft and robbery screens. The
 * rivals are built once, when the module loads, from parallel lists of names, heads and jobs, and
 * the handlers only read them. An id that matches no rival gets the shared error answer, not an
 * exception.
 */
import type { Routes } from '#standin/server/routes';
import { worldMap } from '#standin/server/routes/city';

/**
 * This list, the heads and the jobs belong together by index, so an entry added here needs one in
 * each of the other two.
 */
const names = ['陆沉舟', '白鹿', '江晚', '沈十三', '顾长歌'];
const heads = ['102001', '102018', '102034', '102050', '102002'];
const jobs = ['warrior', 'archer', 'enchanter', 'wizard', 'warrior'];
/**
 * Their levels rise by 5 with the index, from 10 for the first to 30 for the last.
 */
const bosses = ['100228', '100229', '100230', '100231', '100232'];

/** A character or a monster that can stand in a battle. */
export function createFighter(itemId: string, lv = 1, type = 'warrior') {
  // On level 10 this gives 1000 hp, 80 atk and 32 def, with a total of 1400. The total has a
  // formula of its own and isn't the sum of the stats.
  const stats = { hp: 400 + 60 * lv, atk: 30 + 5 * lv, def: 12 + 2 * lv, agility: 5, fortune: 5, wisdom: 0 };
  return {
    id: `fighter-${itemId}`,
    itemId,
    type,
    lv,
    quality: 2,
    leader: 0,
    ...stats,
    total: 500 + 90 * lv,
    skills: [],
  };
}

/** Other players, who are the same for everybody. */
const rivals = names.map((name, index) => {
  // The five levels are 5, 9, 13, 17 and 21.
  const lv = 5 + 4 * index;
  const leader = { ...createFighter(heads[index], lv, jobs[index]), leader: 1 };
  // The partner has the head and job of the next rival, and the remainder brings the last one back
  // to the first. Both fighters are on the same level, so the first rival's total is twice 950, or
  // 1900.
  const partner = createFighter(heads[(index + 1) % heads.length], lv, jobs[(index + 1) % jobs.length]);
  const total = leader.total + partner.total;
  return { id: `rival-${index + 1}`, name, exp: 0, lv, total, leader, joiners: [partner] };
});

const findRival = (id: string) => rivals.find((one) => one.id === id);
const notFound = { error: true, code: 500 };

function summary({ id, name, lv, exp, total, leader: { itemId, quality, type }, joiners }: (typeof rivals)[number]) {
  return { id, name, lv, exp, total, itemId, quality, type, joiners };
}

function challenge(id: string): object | undefined {
  // An unknown id yields undefined, which the callers turn into `notFound`. The leader comes first
  // in `chars`.
  const rival = findRival(id);
  return rival && { chars: [rival.leader, ...rival.joiners], total: rival.total };
}

export const routes: Routes = {
  'city.cityHandler.challengeOppos': () => ({ chars: rivals.map(summary) }),
  'city.cityHandler.challengeInfo': (_, { id }) => challenge(id) ?? notFound,
  'clan.clanHandler.sparInfo': (_, { targetPlayerId }) => {
    const data = challenge(targetPlayerId);
    return data ? { data } : notFound;
  },
  'city.cityHandler.stealInfo': (_, { id }) => {
    const rival = findRival(id);
    // Only the first three neighbouring cities are named, by id; the whole map goes along in any
    // case.
    const cities = worldMap.filter(({ neighbor }) => neighbor).slice(0, 3);
    return rival ? { target: summary(rival), cities: cities.map(({ cityId }) => cityId), map: worldMap } : notFound;
  },
  'city.cityHandler.robInfo': (_, { id }) => {
    const rival = findRival(id);
    return rival ? { target: summary(rival), map: worldMap } : notFound;
  },
  'city.cityHandler.bossInfo': () => ({
    boss: bosses.map((itemId, index) => ({ ...createFighter(itemId, 10 + 5 * index), cLv: 1, status: 1, leader: 1 })),
  }),
  'char.charHandler.getSimpleInfo': (_, { id }) => {
    const rival = findRival(id);
    return rival ? { char: rival.leader, name: rival.name } : notFound;
  },
};
