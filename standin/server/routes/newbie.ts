/*
 * Takes a new player through the choice of a leader and the numbered steps of the guide. setLeader
 * fills the team, the reserve and the onboarding stage once, then answers from what the player
 * holds. completeStep stores the next step in the player's record and reads its answer back from
 * there. The drama and guild requests change nothing and answer with undefined.
 */
import { Gender } from '#consts/Gender';
import { JobStatus } from '#consts/JobStatus';
import { JoinerType } from '#consts/JoinerType';
import { LeaderManId } from '#consts/LeaderManId';
import { LeaderWomanId } from '#consts/LeaderWomanId';
import { OnboardingStage } from '#consts/OnboardingStage';
import { createCharacter } from '#standin/server/game/fighters';
import type { Player } from '#standin/server/Player';
import { flag, oneOf, route, text } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/** What follows the choice of a leader. */
const STAGE_AFTER_LEADER = OnboardingStage.NEED_FIRST_ASSAULT;
const FIRST_PARTNER = '102018';
/** Comes along, but has no place in the team yet. */
const SECOND_PARTNER = '102050';
/**
 * Completing this step, or one with a higher number, ends the guide.
 */
const LAST_STEP = 33;

interface Choice {
  type: JoinerType;
  gender: 'female' | 'male';
  onboardingV2: boolean;
}

/** A client that has missed the answer asks again, and gets the leader that he has. */
function setLeader(player: Player, choice: Choice): object {
  // An empty team is the sign that no leader has been chosen. With a team in place the new choice
  // is ignored, so a repeated request can't replace the leader or reset the reserve.
  if (!player.formation.fighter.length) createLeader(player, choice);
  const [char, partner] = player.formation.fighter;
  const { lottery, lotteryLv } = player.resources;
  return { char, partner, lottery, lotteryLv, onboardingStage: player.onboardingStage };
}

function createLeader(player: Player, { type, gender, onboardingV2 }: Choice): void {
  // Gender picks the table and the joiner type picks the entry within it.
  const itemId = (gender === 'female' ? LeaderWomanId : LeaderManId)[type];
  const leader = { ...createCharacter(itemId, 1), leader: 1 };
  const partner = { ...createCharacter(FIRST_PARTNER, 1), isFight: 1 };
  // The order matters: setLeader takes the first fighter as `char` and the second as `partner`.
  player.formation.fighter = [leader, partner];
  player.reserve = [createCharacter(SECOND_PARTNER, 1)];
  player.recruit = false;
  // Without `onboardingV2` the onboarding counts as complete at once; the step guide starts at
  // step1 either way.
  player.onboardingStage = onboardingV2 ? STAGE_AFTER_LEADER : OnboardingStage.COMPLETE;
  Object.assign(player.player, { gender, newbie: 'step1' });
}

/** The guide counts an answer as good only if it says that there was no error. */
function completeStep({ player }: Player, step: string): object {
  // For `step5` the number is 5 and the next step is `step6`; for `step33` the guide finishes and
  // the next step is empty.
  const number = Number(step.replace('step', ''));
  const isLast = number >= LAST_STEP;
  Object.assign(player, {
    tutorial: isLast ? JobStatus.FINISH : JobStatus.INIT,
    newbie: isLast ? '' : `step${number + 1}`,
  });
  // `step` is the step to do next, not the one just completed.
  return { error: false, tutorial: player.tutorial, step: player.newbie };
}

export const routes: Routes = {
  'player.playerHandler.reqGuild': () => undefined,
  'player.playerHandler.showDrama': route({ key: text }, () => undefined),
  'char.charHandler.setLeader': route(
    { type: oneOf(...Object.values(JoinerType)), gender: oneOf(Gender.FEMALE, Gender.MALE), onboardingV2: flag },
    (player, choice) => setLeader(player, choice),
  ),
  'player.playerHandler.triggerNewbie': route({ step: text }, ({ resources }) => ({
    error: false,
    lottery: ++resources.lottery,
  })),
  'player.playerHandler.completeNewbie': route({ step: text }, (player, { step }) => completeStep(player, step)),
};
