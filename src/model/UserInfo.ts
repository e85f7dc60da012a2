import { Gender } from '#consts/Gender';
import { JobStatus } from '#consts/JobStatus';
import { OnboardingStage } from '#consts/OnboardingStage';
import { PlayerChannel } from '#consts/PlayerChannel';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { BuildingInfo } from '#model/BuildingInfo';
import type { JoinerInfo } from '#model/JoinerInfo';

/**
 * The player's profile: what the server last said, and what the rules make of it. There is one for the whole run, which
 * every controller holds. An empty one serves to build characters that aren't the player's.
 */
export class UserInfo {
  // Sign-in
  channel: PlayerChannel = PlayerChannel.PLAT;
  account = '';
  /** Time stamp of the platform sign-in, which authentication sends back. */
  curTime: string | number = '';
  token = '';
  id = '';
  playerName = '';
  gender: Gender = Gender.UNKNOWN;
  /** Item id of the chosen head. */
  head = '';
  /** -1 when unknown. */
  age = -1;
  /** Seconds that a minor may still play; -1 when unknown. */
  remain = -1;
  isAdmin = false;

  // Cultivation: between two sign-ins these three only rise, unless a sense snapshot says otherwise
  lv = 1;
  exp = 0;
  sense = 0;
  /** Counts local changes of cultivation, so that answers to older requests can be told. */
  cultivationMutationEpoch = 0;
  senseCurrent = 0;
  /** Start of the running recovery minute by the server's clock; 0 while sense is full. */
  senseRecoveryAtMs = 0;
  /** Hundredths of a point carried to the next minute. */
  senseRecoveryRemainder = 0;
  senseSnapshotAtMs = 0;
  alchemyLv = 1;
  alchemyProgress = 0;
  alchemyNextRequired = 0;

  // First steps
  /** A new player who has not yet explored for the first time. */
  isRecruit = false;
  onboardingV2 = false;
  onboardingStage: OnboardingStage = OnboardingStage.COMPLETE;
  onboardingBattleId = '';
  /** State of the newbie guide, and the key of its step. */
  tutorial: JobStatus = JobStatus.INIT;
  newbie = '';

  // Belongings
  gold = 0;
  diamond = 0;
  mithril = 0;
  speedUp = 0;
  crew = 0;
  trumpet = 0;
  food = 0;
  wood = 0;
  /** Draws of the equipment lottery. */
  lottery = 0;
  lotteryLv = 1;
  /** The lottery draws by itself. */
  autoSlot = false;
  /** Credits pills and leader experience to the running exploration; empty outside. */
  pillExploreToken = '';

  // Strength
  /** None before the leader is created. */
  leader: JoinerInfo | null = null;
  /** The partners in the team, without the leader. */
  team: JoinerInfo[] = [];
  horse: AccessoryInfo | null = null;
  amulet: AccessoryInfo | null = null;
  buildingInfo: Record<string, BuildingInfo> = {};
  /** Chances of a hit, by buff id. */
  actBuffs: Record<string, number> = {};
  /** Stat percentages. */
  propBuffs: Record<string, number> = {};
  /** Timed debuffs that the leader carries into battle. */
  debuffV2s: Record<string, number> = {};
  /** Combat power of leader, team and amulet. */
  total = 0;

  // Badges of the main menu, 0 or 1
  charUpdate = 0;
  skillUpdate = 0;
  horseUpdate = 0;
  amuletUpdate = 0;
}
