/*
 * Leads the player into an exploration in up to two steps: a first request yields city, layer,
 * monsters and perhaps a token, and a well-formed token is confirmed by a second request before
 * the scene runs. Both steps wait through Travel, so an answer that a later trip has overtaken is
 * dropped. The trip built in go is passed through every step; a retry therefore starts from the
 * beginning with the same city, force and bonus.
 */
import { GameConst } from '#consts/GameConst';
import { OnboardingStage } from '#consts/OnboardingStage';
import { App } from '#framework/App';
import type { OfflineBonus } from '#model/OfflineBonus';
import { readText } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { askPatiently } from '#net/askPatiently';
import { toNumber } from '#rules/toNumber';
import type { DispatchController } from '#session/dispatch/DispatchController';
import { listOf } from '#session/dispatch/sceneRoutes';
import type { Travel, Trip } from '#session/dispatch/Travel';
import { features, isCurrent } from '#session/features';

const ENTER_TIMEOUT_MS = 12_000;
/**
 * Exactly 32 lowercase hex digits. Anything else counts as no token, and enter then runs the scene
 * without asking for confirmation.
 */
const TOKEN = /^[0-9a-f]{32}$/;

/** The way into an exploration. The server issues a token for each visit and wants it confirmed. */
export class ExploreEntry {
  constructor(
    private readonly hub: DispatchController,
    private readonly travel: Travel,
  ) {}

  /**
   * With force a player who is already exploring is sent in anew; without it he stays and only
   * gets his bonus.
   */
  go(city?: string, force = false, bonus?: OfflineBonus): void {
    const trip = { again: () => this.go(city, force, bonus), bonus };
    const { onboardingV2, onboardingStage } = this.hub.userInfo;
    if (!force && isCurrent('Explore')) this.hub.showOfflineBonus(bonus);
    else if (!features.Explore) this.travel.turnAway(trip);
    else if (onboardingV2 && onboardingStage === OnboardingStage.NEED_FIRST_EXPLORE) this.goFirst(city, trip);
    else this.travel.ask(['city.cityHandler.explore', { city }], (start) => this.enter(start, trip), trip);
  }

  /** The first exploration of a new player, which completes the first steps. */
  private goFirst(city: string | undefined, trip: Trip): void {
    const enter = this.travel.untilAnswer((start) => {
      this.hub.userInfo.onboardingBattleId = start.battleId;
      this.enter(start, trip);
      this.acknowledge(start.battleId);
    }, trip);
    // An answer without a monster list or a textual battleId is turned into an error, which
    // untilAnswer passes to refuse instead of entering.
    askPatiently('city.cityHandler.getFirstExplore', { city }, (start) =>
      enter(demand(start, Array.isArray(start.monsters) && typeof start.battleId === 'string')),
    );
  }

  private acknowledge(battleId: string): void {
    askPatiently('city.cityHandler.ackFirstExplore', { battleId }, ({ error, onboardingStage }) => {
      // On an error or any other stage userInfo stays untouched, so the next go can still take the
      // way of the first exploration.
      if (error || toNumber(onboardingStage, -1) !== OnboardingStage.COMPLETE) return;
      Object.assign(this.hub.userInfo, { onboardingStage: OnboardingStage.COMPLETE, onboardingBattleId: '' });
      this.hub.userInfo.isRecruit = false;
    });
  }

  private enter(start: Answer, trip: Trip): void {
    // A layer of 0 counts as missing too.
    if (!start.city || !start.layer) {
      this.travel.refuse({ code: GameConst.SERVER_ERR }, trip);
      return;
    }
    const exploreToken = readText(start.exploreToken);
    if (!TOKEN.test(exploreToken)) {
      this.run(start, '', trip.bonus);
      return;
    }
    // The confirmation contributes only the pill effects; city, layer and monsters still come from
    // the first answer.
    const run = this.travel.untilAnswer(
      ({ pillEffects }) => this.run({ ...start, pillEffects: listOf(pillEffects) }, exploreToken, trip.bonus),
      trip,
    );
    // Whoever restores a lost connection tells the player of it.
    App.pomelo!.requestBounded(
      'city.cityHandler.enterExplore',
      { exploreToken },
      ENTER_TIMEOUT_MS,
      (answer) => answer.connection || run(demand(answer, readText(answer.exploreToken) === exploreToken)),
    );
  }

  private run(start: Answer, exploreToken: string, bonus: OfflineBonus | undefined): void {
    const { city, layer, monsters, curLayer, round, pillEffects } = start;
    const pillEffectsProvided = Array.isArray(pillEffects);
    // Spreading false adds nothing, so without a list the key pillEffects is absent rather than
    // undefined.
    const options = {
      __exploreInitOptions: true,
      pillEffectsProvided,
      ...(pillEffectsProvided && { pillEffects }),
      exploreToken,
    };
    // Stored before arrive, which hands this same userInfo to the scene.
    this.hub.userInfo.pillExploreToken = exploreToken;
    const args = () => [city, layer, listOf(monsters), curLayer, round, options];
    this.travel.arrive({ scene: 'Explore', args, music: 'explorer', bonus });
  }
}

/** The answer; a failure when it isn't what it has to be. */
function demand(answer: Answer, isComplete: boolean): Answer {
  // An error keeps its own code if it has one, so the player reads the server's reason.
  if (answer.error) return { ...answer, code: answer.code || GameConst.SERVER_ERR };
  return isComplete ? answer : { error: true, code: GameConst.SERVER_ERR };
}
