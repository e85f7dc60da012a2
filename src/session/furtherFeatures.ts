import { AreanController } from '#fights/arean/AreanController';
import { AreanScene } from '#fights/arean/AreanScene';
import { AssaultController } from '#fights/assault/AssaultController';
import { AssaultScene } from '#fights/assault/AssaultScene';
import { BossController } from '#fights/boss/BossController';
import { BossScene } from '#fights/boss/BossScene';
import { BossInitController } from '#fights/bossinit/BossInitController';
import { BossInitScene } from '#fights/bossinit/BossInitScene';
import { ChallengeController } from '#fights/challenge/ChallengeController';
import { ChallengeScene } from '#fights/challenge/ChallengeScene';
import { CrusadeController } from '#fights/crusade/CrusadeController';
import { CrusadeScene } from '#fights/crusade/CrusadeScene';
import { DefendController } from '#fights/defend/DefendController';
import { DefendScene } from '#fights/defend/DefendScene';
import { InvadeController } from '#fights/invade/InvadeController';
import { InvadeScene } from '#fights/invade/InvadeScene';
import { RobController } from '#fights/rob/RobController';
import { RobScene } from '#fights/rob/RobScene';
import { StealController } from '#fights/steal/StealController';
import { StealScene } from '#fights/steal/StealScene';
import { AlchemyController } from '#growth/alchemy/AlchemyController';
import { AlchemyScene } from '#growth/alchemy/AlchemyScene';
import { LeaderController } from '#growth/leader/LeaderController';
import { LeaderScene } from '#growth/leader/LeaderScene';
import { PartnerController } from '#growth/partner/PartnerController';
import { PartnerScene } from '#growth/partner/PartnerScene';
import { RealmController } from '#growth/realm/RealmController';
import { RealmScene } from '#growth/realm/RealmScene';
import { ShopController } from '#growth/shop/ShopController';
import { ShopScene } from '#growth/shop/ShopScene';
import { SlotController } from '#growth/slot/SlotController';
import { AdveController } from '#places/adve/AdveController';
import { AdveScene } from '#places/adve/AdveScene';
import { CityController } from '#places/city/CityController';
import { CityScene } from '#places/city/CityScene';
import { ExploreController } from '#places/explore/ExploreController';
import { ExploreScene } from '#places/explore/ExploreScene';
import { GatherController } from '#places/gather/GatherController';
import { GatherScene } from '#places/gather/GatherScene';
import { HomelandController } from '#places/homeland/HomelandController';
import { HomelandScene } from '#places/homeland/HomelandScene';
import { OppolandController } from '#places/oppoland/OppolandController';
import { OppolandScene } from '#places/oppoland/OppolandScene';
import { RecruitController } from '#places/recruit/RecruitController';
import { RecruitScene } from '#places/recruit/RecruitScene';
import type { Features } from '#session/features';
import { ClanController } from '#social/clan/ClanController';
import { ClanScene } from '#social/clan/ClanScene';
import { ClanBeastScene } from '#social/clan/trial/ClanBeastScene';
import { MailController } from '#social/mail/MailController';
import { SigninController } from '#social/signin/SigninController';
import { TaskController } from '#social/task/TaskController';

/** What a player enters or opens from the map: a script of its own, which comes once the game has begun. */
export const furtherFeatures: Features = {
  Adve: { Controller: AdveController, Scene: AdveScene },
  Alchemy: { Controller: AlchemyController, Scene: AlchemyScene },
  Arean: { Controller: AreanController, Scene: AreanScene },
  Assault: { Controller: AssaultController, Scene: AssaultScene },
  Boss: { Controller: BossController, Scene: BossScene },
  BossInit: { Controller: BossInitController, Scene: BossInitScene },
  Challenge: { Controller: ChallengeController, Scene: ChallengeScene },
  Clan: { Controller: ClanController, Scene: ClanScene },
  ClanBeast: { Controller: ClanController, Scene: ClanBeastScene },
  City: { Controller: CityController, Scene: CityScene },
  Crusade: { Controller: CrusadeController, Scene: CrusadeScene },
  Defend: { Controller: DefendController, Scene: DefendScene },
  Explore: { Controller: ExploreController, Scene: ExploreScene },
  Gather: { Controller: GatherController, Scene: GatherScene },
  Homeland: { Controller: HomelandController, Scene: HomelandScene },
  Invade: { Controller: InvadeController, Scene: InvadeScene },
  Leader: { Controller: LeaderController, Scene: LeaderScene },
  Mail: { Controller: MailController },
  Oppoland: { Controller: OppolandController, Scene: OppolandScene },
  Partner: { Controller: PartnerController, Scene: PartnerScene },
  Realm: { Controller: RealmController, Scene: RealmScene },
  Recruit: { Controller: RecruitController, Scene: RecruitScene },
  Rob: { Controller: RobController, Scene: RobScene },
  Shop: { Controller: ShopController, Scene: ShopScene },
  Signin: { Controller: SigninController },
  Slot: { Controller: SlotController },
  Steal: { Controller: StealController, Scene: StealScene },
  Task: { Controller: TaskController },
};
