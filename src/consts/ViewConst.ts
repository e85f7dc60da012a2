/** Keys of the screens and windows. Never renumber: the newbie guide names views by number. */
export const ViewConst = {
  // General
  Mail: 10006,
  Bonus: 10007,
  Broken: 10008,
  Signin: 10010,
  Drama: 10012,

  // Sign-in
  Login: 10100,
  LoginAgeConfrim: 10104,

  // Home map
  Home: 10200,
  HomeAssault: 10215,
  HomeExploreCity: 10218,
  HomeAssaultCity: 10219,
  HomeAssaultInit: 10220,
  HomeStationInfo: 10221,
  HomeStationSel: 10222,
  HomeUnion: 10223,
  HomeCrusade: 10224,
  HomeAdvet: 10225,
  HomeMember: 10226,
  HomeMove: 10227,
  HomeMoveConfirm: 10228,
  HomeRecruit: 10229,

  // Shop
  Shop: 10300,
  ShopConfirm: 10301,
  ShopItemDetailWin: 10303,
  ShopGoldDetailWin: 10304,
  ShopSlotRstWin: 10308,
  ShopSlotLvWin: 10309,
  ShopGiftWin: 10310,
  ShopDiamondDetailWin: 10311,
  ShopRecipeDetailWin: 10312,

  // Chat
  Chat: 10500,
  ChatFriendActWin: 10502,
  ChatBlackActWin: 10503,

  // Settings
  Setting: 10600,

  // Hot update
  Update: 10800,

  // Adventure
  Adve: 40000,

  // Exploration
  Explore: 50000,
  ExploreEnd: 50010,
  ExploreUseItem: 50011,
  ExploreUseSkill: 50012,
  ExploreGatherConfirm: 50013,

  // Assault on a city
  Assault: 60000,
  AssaultEnd: 60001,
  AssaultStationCity: 60006,
  AssaultStationInfo: 60007,
  AssaultStationSel: 60008,

  // Bag
  Bag: 80000,
  BagWin: 80001,
  BagItemMDetail: 80002,
  BagItemSDetail: 80003,
  BagItemDetail: 80006,
  BagItemSell: 80010,
  BagRecipeInfo: 80016,
  BagItemMDetail4Use: 80017,

  // Common: windows that all features share
  Common: 100000,
  CommonAlert: 100001,
  CommonReconnect: 100004,
  CommonOffline: 100005,
  CommonLoading: 100011,
  CommonPayFailed: 100013,
  CommonAgeAlert: 100014,
  CommonTimeAlert: 100016,
  CommonComplain: 100017,
  CommonTotalChg: 100018,
  CommonDefendInfo: 100020,
  CommonBossInfo: 100021,
  CommonAmuletUpgrade: 100022,
  CommonAmuletDesp: 100023,
  CommonAmuletUpgradeRst: 100024,
  CommonAssignFriend: 100026,

  // Common: accessories
  CommonAccessory: 100101,
  CommonAccessoryUpgraded: 100102,

  // Common: characters
  CommonCharInfo: 100201,
  CommonLeaderInfo: 100202,
  CommonSocialInfo: 100203,
  commonCharComposite: 100204,
  CommonCharSpeedUp: 100205,
  CommonChgName: 100206,
  CommonCharDesp: 100207,
  CommonCharInherit: 100208,
  CommonCharInheritRst: 100209,

  // Common: horses
  CommonHorses: 100301,
  CommonHorseInfo: 100302,
  CommonHorseSpeedUp: 100304,
  commonHorseComposite: 100305,

  // Common: skills
  CommonSkills: 100401,
  CommonSkillUpgrade: 100402,
  CommonSkillSpeedUp: 100404,
  commonSkillComposite: 100405,
  commonSkillUpgrading: 100406,
  commonSkillDesp: 100407,
  commonSkillInfo: 100408,

  // Common: amulets
  CommonAmulets: 100501,
  CommonAmuletInfo: 100502,
  CommonAmuletSpeedUp: 100504,
  commonAmuletComposite: 100505,

  // Daily tasks
  Task: 110000,

  // Boss fight
  Boss: 120000,
  BossEnd: 120001,
  BossUseItem: 120002,
  BossUseSkill: 120003,
  BossPass: 120004,
  BossFail: 120005,

  // Venture
  Venture: 130000,
  VentureCharInfo: 130001,
  VentureUpdateItem: 130002,
  VentureMountItem: 130003,
  VentureUpdateItemW: 130004,

  // Recruitment
  Recruit: 150000,
  RecruitCharInfo: 150001,

  // Fusion
  Composite: 160000,
  CompositeRaw: 160001,

  // Exploration results
  ExploreFail: 170005,
  ExplorePass: 170006,

  // Boss preparation
  BossInit: 180000,

  // Partners
  Partner: 190000,
  PartnerUpdateRst: 190001,
  PartnerSpeedUp: 190002,
  PartnerUpgrading: 190003,
  PartnerCharInfo: 190004,
  PartnerUpgrade: 190005,
  PartnerFightWaiting: 190006,
  PartnerAssignConfirm: 190008,
  PartnerInheritQualitySel: 190009,
  PartnerInheritConfirm: 190010,
  PartnerInheritAllRst: 190011,
  PartnerExternalReturnConfirm: 190012,

  // Homeland
  Homeland: 200000,
  HomelandBuildingInfo: 200001,
  HomelandTreasuryInfo: 200002,
  HomelandUpgradeSpeedUp: 200003,
  HomelandUpdateItem: 200004,
  HomelandArena: 200005,
  HomelandOppo: 200006,
  HomelandHouse: 200007,
  HomelandBuildingValInfo: 200008,
  HomelandSlotInfo: 200009,
  HomelandSlotRst: 200010,
  HomelandArenaInit: 200011,

  // Rival homeland
  Oppoland: 210000,
  OppolandAtkEntry: 210001,
  OppolandStealRst: 210002,
  OppolandDestoryRst: 210003,

  // Gold robbery
  Rob: 220000,
  RobEndWin: 220001,

  // Leader creation
  Guild: 230000,

  // Equipment lottery
  Slot: 240000,
  SlotLv: 240001,
  SlotEquipmentNew: 240002,
  SlotEquipmentRep: 240003,
  SlotLvSpeedUP: 240004,
  SlotAuto: 240005,
  SlotLvSpeedUp: 240006,
  SlotSellConfirm: 240007,
  SlotUseConfirm: 240008,

  // Arena
  Arean: 250000,
  AreanEnd: 250001,

  // Exploration arena
  ExploreArenaInit: 260000,

  // Dispatch
  Dispatch: 270000,

  // Account switch
  Switch: 280000,

  // Resume screen
  Resume: 290000,

  // Opening comic
  Cartoon: 295000,

  // City
  City: 300000,
  CityWin: 300001,
  CityTaxRate: 300002,
  CityFacilityLvUp: 300003,
  CityStationInfo: 300004,
  CityStationSel: 300005,
  CityFacilityInfo: 300006,
  CityTaxRateConfirm: 300007,

  // Invasion
  Invade: 310000,
  InvadeEnd: 310001,

  // Defence of a city
  Defend: 320000,
  DefendEnd: 320001,

  // Crusade
  Crusade: 330000,
  CrusadeEnd: 330001,
  CrusadePass: 330002,
  CrusadeFail: 330003,

  // Challenge duel
  Challenge: 340000,
  ChallengePass: 340002,
  ChallengeFail: 340003,
  ChallengeInit: 340004,
  ChallengeWin: 340005,

  // Theft
  Steal: 350000,
  StealEndWin: 350001,

  // Newbie guide
  Newbie: 360000,

  // Loading screen
  Loading: 500000,

  // Leader cultivation
  Leader: 540000,
  LeaderBreakRst: 540001,
  LeaderBuff: 540002,
  LeaderRecipe: 540003,

  // Realm breakthrough
  Realm: 550000,
  RealmBreakRst: 550001,
  RealmBreakFail: 550002,
  RealmBreakConfirm: 550003,
  RealmBreakPillMissingAlert: 550004,

  // Gather cave
  Gather: 560000,
  GatherBonus: 560001,

  // Alchemy
  Alchemy: 570000,
  AlchemyBonus: 570001,
  AlchemyMaterialConfirm: 570002,

  // Clan
  Clan: 580000,
  ClanList: 580001,
  ClanMember: 580003,
  ClanCreate: 580004,
  ClanJoinConfirm: 580005,
  ClanManageConfirm: 580006,
  ClanEventConfirm: 580007,
  ClanMartialArena: 580008,
  ClanSharePartner: 580009,
  ClanCharInfo: 580010,
  ClanMartialConfirm: 580011,
  ClanMartialAlert: 580012,
  ClanQuitConfirm: 580013,
  ClanMemberS: 580014,
  ClanTree: 580015,
  ClanGrantDetail: 580016,
  ClanWarehouse: 580017,
  ClanRedeemDetail: 580018,
  ClanTribute: 580019,
  ClanShop: 580020,
  ClanShopDetail: 580021,
  ClanShopSDetail: 580022,
  ClanShopConfirm: 580023,
  ClanFormation: 580024,
  ClanRefundDetail: 580025,
  ClanRefundConfirm: 580026,
  ClanTask: 580027,
  ClanTaskConfirm: 580028,
  ClanSubmitTask: 580029,
  ClanTaskPublishConfirm: 580030,
  ClanTaskCloseConfirm: 580031,
  ClanBeast: 580032,
  ClanBeastConfirm: 580033,
  ClanBeastBattle: 580034,
} as const;
/**
 * The union of the numbers above, not of their names: ViewConst.Bag and the literal 80000 both
 * fit, while a literal that the table lacks is rejected at compile time. This rests on the table
 * being const; without that its members would widen to number, and this type with them. A new
 * window takes an unused number beside its relatives, as the clan windows do between 580001 and
 * 580034, since a number used twice would make two views one key. Letter case counts in the names:
 * SlotLvSpeedUP is 240004 and SlotLvSpeedUp is 240006, two separate views.
 */
export type ViewConst = (typeof ViewConst)[keyof typeof ViewConst];
