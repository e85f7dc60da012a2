import { AdveController } from '#adve/AdveController';
import { AdveScene } from '#adve/AdveScene';
import { AreanController } from '#arean/AreanController';
import { AreanScene } from '#arean/AreanScene';
import { AssaultController } from '#assault/AssaultController';
import { AssaultScene } from '#assault/AssaultScene';
import { BossController } from '#boss/BossController';
import { BossScene } from '#boss/BossScene';
import { BossInitController } from '#bossinit/BossInitController';
import { BossInitScene } from '#bossinit/BossInitScene';
import { ChallengeController } from '#challenge/ChallengeController';
import { ChallengeScene } from '#challenge/ChallengeScene';
import { CityController } from '#city/CityController';
import { CityScene } from '#city/CityScene';
import { CrusadeController } from '#crusade/CrusadeController';
import { CrusadeScene } from '#crusade/CrusadeScene';
import { DefendController } from '#defend/DefendController';
import { DefendScene } from '#defend/DefendScene';
import { DramaController } from '#drama/DramaController';
import { ExploreController } from '#explore/ExploreController';
import { ExploreScene } from '#explore/ExploreScene';
import { GatherController } from '#gather/GatherController';
import { GatherScene } from '#gather/GatherScene';
import { HomeController } from '#home/HomeController';
import { HomeScene } from '#home/HomeScene';
import { HomelandController } from '#homeland/HomelandController';
import { HomelandScene } from '#homeland/HomelandScene';
import { InvadeController } from '#invade/InvadeController';
import { InvadeScene } from '#invade/InvadeScene';
import { OppolandController } from '#oppoland/OppolandController';
import { OppolandScene } from '#oppoland/OppolandScene';
import { RecruitController } from '#recruit/RecruitController';
import { RecruitScene } from '#recruit/RecruitScene';
import { RobController } from '#rob/RobController';
import { RobScene } from '#rob/RobScene';
import { CartoonController } from '#session/cartoon/CartoonController';
import { CartoonScene } from '#session/cartoon/CartoonScene';
import { type Features, features } from '#session/dispatch/features';
import { GuildController } from '#session/guild/GuildController';
import { GuildScene } from '#session/guild/GuildScene';
import { NewbieController } from '#session/newbie/NewbieController';
import { ResumeController } from '#session/resume/ResumeController';
import { ResumeScene } from '#session/resume/ResumeScene';
import { SettingController } from '#setting/SettingController';
import { SlotController } from '#slot/SlotController';
import { StealController } from '#steal/StealController';
import { StealScene } from '#steal/StealScene';
import { UpdateController } from '#update/UpdateController';
import { UpdateScene } from '#update/UpdateScene';

// What lies behind the sign-in: a script of its own, which arrives while the player types.

export { enterGame } from '#session/connection/enterGame';
export { fillProfile } from '#session/connection/fillProfile';
export { startSession } from '#session/connection/startSession';

/** What is built. The hub answers for everything else that it isn't open yet. */
Object.assign(features, {
  Adve: { Controller: AdveController, Scene: AdveScene },
  Arean: { Controller: AreanController, Scene: AreanScene },
  Assault: { Controller: AssaultController, Scene: AssaultScene },
  Boss: { Controller: BossController, Scene: BossScene },
  BossInit: { Controller: BossInitController, Scene: BossInitScene },
  Cartoon: { Controller: CartoonController, Scene: CartoonScene },
  Challenge: { Controller: ChallengeController, Scene: ChallengeScene },
  City: { Controller: CityController, Scene: CityScene },
  Crusade: { Controller: CrusadeController, Scene: CrusadeScene },
  Defend: { Controller: DefendController, Scene: DefendScene },
  Drama: { Controller: DramaController },
  Explore: { Controller: ExploreController, Scene: ExploreScene },
  Gather: { Controller: GatherController, Scene: GatherScene },
  Guild: { Controller: GuildController, Scene: GuildScene },
  Home: { Controller: HomeController, Scene: HomeScene },
  Homeland: { Controller: HomelandController, Scene: HomelandScene },
  Invade: { Controller: InvadeController, Scene: InvadeScene },
  Newbie: { Controller: NewbieController },
  Oppoland: { Controller: OppolandController, Scene: OppolandScene },
  Recruit: { Controller: RecruitController, Scene: RecruitScene },
  Resume: { Controller: ResumeController, Scene: ResumeScene },
  Rob: { Controller: RobController, Scene: RobScene },
  Setting: { Controller: SettingController },
  Slot: { Controller: SlotController },
  Steal: { Controller: StealController, Scene: StealScene },
  Update: { Controller: UpdateController, Scene: UpdateScene },
} satisfies Features);
