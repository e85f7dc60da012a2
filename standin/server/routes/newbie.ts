import { GlobalCfg } from '#consts/GlobalCfg';
import { JobStatus } from '#consts/JobStatus';
import type { JoinerType } from '#consts/JoinerType';
import { LeaderManId } from '#consts/LeaderManId';
import { LeaderWomanId } from '#consts/LeaderWomanId';
import { OnboardingStage } from '#consts/OnboardingStage';
import type { Player } from '#standin/server/Player';
import type { Routes } from '#standin/server/routes';
import { createFighter } from '#standin/server/routes/rivals';

const FIRST_PARTNER = '102018';
const ENEMIES = ['100001', '100002'];
const LAST_STEP = 33;

const refusal = { error: true, code: 500 };
const enemies = () => ENEMIES.map((itemId) => createFighter(itemId));

interface Choice {
  type: JoinerType;
  gender: 'male' | 'female';
  onboardingV2: boolean;
}

/** A client that has missed the answer asks again, and gets the leader that he has. */
function setLeader(player: Player, choice: Choice): object {
  if (!player.formation.fighter.length && !createLeader(player, choice)) return refusal;
  const [char, partner] = player.formation.fighter;
  const { lottery, lotteryLv } = player.resources;
  return { char, partner, lottery, lotteryLv, onboardingStage: player.onboardingStage };
}

function createLeader(player: Player, { type, gender, onboardingV2 }: Choice): boolean {
  const itemId = (gender === 'female' ? LeaderWomanId : LeaderManId)[type];
  if (!itemId) return false;
  const skill = { id: 'skill-1', itemId: GlobalCfg.DEFAULT_SKILL, lv: 1, quality: 1, isFight: 1 };
  const char = { ...createFighter(itemId, 1, type), leader: 1, skills: [skill] };
  const partner = { ...createFighter(FIRST_PARTNER, 1, 'archer'), isFight: 1 };
  player.formation.fighter = [char, partner];
  player.recruit = false;
  player.onboardingStage = onboardingV2 ? OnboardingStage.NEED_FIRST_ASSAULT : OnboardingStage.COMPLETE;
  Object.assign(player.player, { gender, newbie: 'step1' });
  return true;
}

/** The guide counts an answer as good only if it says that there was no error. */
function completeStep({ player }: Player, step: string): object {
  const number = Number(step.replace('step', ''));
  const isLast = number >= LAST_STEP;
  Object.assign(player, {
    tutorial: isLast ? JobStatus.FINISH : JobStatus.INIT,
    newbie: isLast ? '' : `step${number + 1}`,
  });
  return { error: false, tutorial: player.tutorial, step: player.newbie };
}

export const routes: Routes = {
  'player.playerHandler.reqGuild': () => undefined,
  'player.playerHandler.showDrama': () => undefined,
  'char.charHandler.setLeader': setLeader,
  'city.cityHandler.getFirstAssault': ({ id, onboardingStage }) =>
    onboardingStage === OnboardingStage.NEED_FIRST_ASSAULT ? { chars: enemies(), battleId: `assault-${id}` } : refusal,
  'city.cityHandler.getAssaultInfo': () => ({ chars: enemies() }),
  'player.playerHandler.triggerNewbie': ({ resources }) => ({ error: false, lottery: ++resources.lottery }),
  'player.playerHandler.completeNewbie': (player, { step }) => completeStep(player, step),
};
