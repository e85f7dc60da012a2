import { randomBytes } from 'node:crypto';
import type { Player } from '#standin/server/Player';
import type { Routes } from '#standin/server/routes';
import { createFighter } from '#standin/server/routes/rivals';

const START_CITY = 'city000';
const FIRST_EXPLORATION = 30;
const WAVE = ['100001', '100002', '100003'];

/** The token that each player's exploration has to confirm. */
const tokens = new WeakMap<Player, string>();

function startExploration(player: Player, city = START_CITY): object {
  const exploreToken = randomBytes(16).toString('hex');
  tokens.set(player, exploreToken);
  return { city, layer: 1, curLayer: 1, round: 1, monsters: WAVE.map((itemId) => createFighter(itemId)), exploreToken };
}

export const routes: Routes = {
  'city.cityHandler.explore': (player, { city }) => startExploration(player, city),
  'city.cityHandler.getFirstExplore': (player, { city }) =>
    player.onboardingStage === FIRST_EXPLORATION
      ? { ...startExploration(player, city), battleId: `first-${player.id}` }
      : { error: true, code: 500 },
  'city.cityHandler.ackFirstExplore': (player, { battleId }) => {
    if (battleId !== `first-${player.id}`) return { error: true, code: 500 };
    Object.assign(player, { onboardingStage: 0, recruit: false });
    return { onboardingStage: 0 };
  },
  'city.cityHandler.enterExplore': (player, { exploreToken }) =>
    tokens.get(player) === exploreToken ? { exploreToken, pillEffects: [] } : { error: true, code: 500 },
};
