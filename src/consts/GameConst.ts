/**
 * Message ids, and a few values that the whole game shares.
 *
 * Every feature owns a block of 10000 ids, the common block a hundred for each topic. A new id takes the next number.
 * Never renumber: the newbie guide names ids by number. Odd spellings (SNED, TREASRUY, DESTORY, AREAN) are part of the
 * names.
 */
export class GameConst {
  /** Result code of a successful answer. */
  static readonly OK = 200;
  /**
   * Both result codes match HTTP status numbers. They cannot be mistaken for message ids, of which
   * the smallest is 20000.
   */
  static readonly SERVER_ERR = 500;
  /** Login kind: an account with its platform token. */
  static readonly LOGIN_BY_PLATTOKEN = 2;
  /** Damage factor against the job that the attacker's job suppresses. */
  static readonly PROFESSION_SUPPRESSION_MUL = 1.2;
  /** Time before the same triggered buff may fire again for the same actor. */
  static readonly ACT_BUFF_PROC_COOLDOWN_MS = 3000;

  // Screen factors, set once at start-up: device width / 1200, device height / 2400, and the smaller of both, at most 1
  static scaleX = 1;
  /**
   * Not readonly, unlike the constants around it, since start-up writes it. Before that it holds
   * 1, so anything computed earlier comes out unscaled.
   */
  static scaleY = 1;
  /**
   * A device of 1080 by 2400 gives 0.9 and 1, so 0.9 here. One of 1440 by 3200 gives 1.2 and 1.33,
   * and the cap keeps this at 1.
   */
  static globalScale = 1;

  // Sign-in
  static readonly LOGIN_INIT = 20000;
  static readonly LOGIN_REQ_CODE_C2S = 20003;
  /**
   * The same name occurs twice and differs only in its ending: 20004 with C2S, 20010 with S2C.
   * Registering the wrong one compiles without complaint, as both are plain numbers.
   */
  static readonly LOGIN_CHK_CODE_C2S = 20004;
  static readonly LOGIN_S2C = 20005;
  static readonly LOGIN_CHK_CODE_S2C = 20010;
  static readonly LOGIN_INITED = 20017;
  static readonly LOGIN_THIRD_CONNECT = 20018;
  static readonly LOGIN_HIDE_LOGO = 20026;
  static readonly LOGIN_THIRD_LOGOUT = 20027;
  /**
   * Highest id of the block, so a new one is 20029. The gaps further up, such as 20006 to 20009,
   * are not to be filled: the next number follows the highest.
   */
  static readonly LOGIN_AGE_CONFIRM = 20028;

  // Home map
  static readonly HOME_INIT = 30000;
  static readonly HOME_INITED = 30001;
  static readonly HOME_TAPTAP_ANTI_SYNC = 30002;
  static readonly HOME_TO_GOLD = 30008;
  static readonly HOME_TO_DIAMOND = 30009;
  static readonly HOME_TO_ADVE = 30015;
  static readonly HOME_REFRESH_UNREAD_MAIL_VAL = 30020;
  static readonly HOME_HIDE_SIGNIN_TIP = 30033;
  /**
   * Exploration has three ids of this kind, here, in the adventure block (220003) and in the
   * dispatch block (440003). They belong to different blocks and cannot replace each other.
   */
  static readonly HOME_TO_EXPLORE = 30052;
  static readonly HOME_TO_ASSAULT = 30064;
  static readonly HOME_MAP_ACT = 30067;
  static readonly HOME_PRE_MOVE = 30068;
  static readonly HOME_MOVE = 30069;
  static readonly HOME_CANCEL_MOVE = 30070;
  static readonly HOME_RECRUIT = 30072;
  static readonly HOME_CANCEL_RECRUIT = 30073;
  static readonly HOME_PRE_ASSAULT = 30077;
  static readonly HOME_TO_ASSAULT_INIT = 30084;
  /**
   * This id and the two after it have namesakes in the assault block (270015 to 270017) and the
   * city block (460007, 460014, 460015). A change to how cities are stationed may concern all
   * three blocks.
   */
  static readonly HOME_AUTO_STATION = 30085;
  static readonly HOME_STATION_INFO = 30086;
  static readonly HOME_SHOW_STATION_SEL = 30088;
  static readonly HOME_CITY_BETRAY = 30089;

  // Chat
  static readonly CHAT_INIT = 40000;
  static readonly CHAT_REQ_MSG = 40001;
  static readonly CHAT_REQ_FRIENDLIST = 40002;
  /**
   * The four actions on a player each have a second id in the past tense: 40003 and 40017, 40012
   * and 40018, 40006 and 40019, 40007 and 40020.
   */
  static readonly CHAT_FRIEND = 40003;
  static readonly CHAT_REQ_BLACKLIST = 40005;
  static readonly CHAT_BLACK = 40006;
  static readonly CHAT_UNBLACK = 40007;
  static readonly CHAT_SNED_MSG = 40008;
  static readonly CHAT_INITED = 40009;
  static readonly CHAT_SHOW = 40010;
  static readonly CHAT_GET_MSG = 40011;
  /**
   * Sent from a player's profile with his id and his name, in this order.
   */
  static readonly CHAT_UNFRIEND = 40012;
  static readonly CHAT_SHOW_FRIEND_ACT = 40015;
  static readonly CHAT_SHOW_BLACK_ACT = 40016;
  static readonly CHAT_FRIENDED = 40017;
  static readonly CHAT_UNFRIENDED = 40018;
  static readonly CHAT_BLACKED = 40019;
  static readonly CHAT_UNBLACKED = 40020;
  static readonly CHAT_RECONNECT_PROXY = 40021;
  static readonly CHAT_GO = 40022;

  // Settings
  static readonly SETTING_INIT = 50000;
  /**
   * On and off are two ids each for music and effects, not one id with a flag, so a handler has to
   * be registered for both.
   */
  static readonly SETTING_BGMUSIC_ON = 50003;
  static readonly SETTING_BGMUSIC_OFF = 50004;
  static readonly SETTING_EFFECTMUSIC_ON = 50005;
  static readonly SETTING_EFFECTMUSIC_OFF = 50006;
  static readonly SETTING_BGMUSIC_VOLUME = 50007;
  static readonly SETTING_EFFECTMUSIC_VOLUME = 50008;
  static readonly SETTING_SWITCH_ACCOUNT = 50012;

  // Mail
  static readonly MAIL_INIT = 60000;
  /**
   * One mail and all mails have separate ids. The window itself is reached through
   * DISPATCH_SHOW_MAIL.
   */
  static readonly MAIL_FETCH_MAIL_ATTACHMENT = 60003;
  static readonly MAIL_FETCH_ALL_ATTA = 60005;

  // Daily sign-in
  static readonly SIGNIN_INIT = 70000;
  /**
   * The daily reward, not the account: logging in has the LOGIN ids from 20000 on. The two names
   * are easily confused in a search.
   */
  static readonly SIGNIN_SIGN = 70001;

  // Bag
  static readonly BAG_INIT = 90000;
  /**
   * The bag has a block of its own here but no key of its own in ControllerConst.
   */
  static readonly BAG_INITED = 90001;
  static readonly BAG_TO_HOME = 90002;
  static readonly BAG_GET_ITEMS = 90003;
  static readonly BAG_ITEM_DETAIL = 90004;
  static readonly BAG_REQ_SELL_ITEM = 90005;
  static readonly BAG_SELL_ITEM = 90006;
  static readonly BAG_TO_ALCHEMY = 90007;
  static readonly BAG_USE_PILL = 90008;

  // Shop
  static readonly SHOP_INIT = 110000;
  static readonly SHOP_GET_ITEMS = 110001;
  static readonly SHOP_BUY_ITEM = 110003;
  /**
   * Ten above its INIT, because it was given a later number in the block. Read the constant and do
   * not add 1 to SHOP_INIT.
   */
  static readonly SHOP_INITED = 110010;
  static readonly SHOP_GET_DETAIL = 110011;
  static readonly SHOP_SLOT = 110012;
  static readonly SHOP_SHOW_SLOT_LV = 110013;
  static readonly SHOP_GET_UNSEAL = 110014;
  static readonly SHOP_GET_GIFT = 110016;

  // Daily tasks
  static readonly TASK_INIT = 130000;
  static readonly TASK_INITED = 130001;
  /**
   * Tasks are spread over three blocks: this one, the COMMON_TASK ids in the 3002 hundred and the
   * clan's own from 580040 on.
   */
  static readonly TASK_GET = 130002;
  static readonly TASK_BONUS = 130003;

  // Hot update
  static readonly UPDATE_INIT = 140000;
  /**
   * Three above its INIT. Sign-in, chat and shop also break the pattern of INIT plus 1, so one id
   * can never be computed from the other.
   */
  static readonly UPDATE_INITED = 140003;
  static readonly UPDATE_TO_HOME = 140009;
  static readonly UPDATE_RETRY = 140010;

  // Recruitment
  static readonly RECRUIT_INIT = 200000;
  static readonly RECRUIT_INITED = 200001;
  static readonly RECRUIT_TO_HOME = 200002;
  static readonly RECRUIT_SHOW_INFO = 200003;
  /**
   * HOME_RECRUIT (30072) and HOME_CANCEL_RECRUIT (30073) belong to the home map and are different
   * messages from this one.
   */
  static readonly RECRUIT_RECRUIT = 200004;

  // Adventure
  static readonly ADVE_INIT = 220000;
  static readonly ADVE_INITED = 220001;
  static readonly ADVE_TO_HOME = 220002;
  static readonly ADVE_TO_EXPLORE = 220003;
  static readonly ADVE_SHOW_BOSS_DRAMA = 220004;
  /**
   * The boss is reached from here and from exploration by different ids: 220005 and 260028.
   */
  static readonly ADVE_TO_BOSS = 220005;

  // Failure screen
  static readonly BROKEN_INIT = 250000;
  static readonly BROKEN_INITED = 250001;
  /**
   * Exploration (260014) and the crusade (490005) have a RESTART of their own, so this one
   * concerns the failure screen alone.
   */
  static readonly BROKEN_RESTART = 250002;

  // Exploration
  static readonly EXPLORE_INIT = 260000;
  static readonly EXPLORE_INITED = 260001;
  static readonly EXPLORE_TO_HOME = 260002;
  static readonly EXPLORE_RESTART = 260014;
  static readonly EXPLORE_REFRESH_PARTNER = 260026;
  static readonly EXPLORE_REFRESH_AMULET = 260027;
  static readonly EXPLORE_TO_BOSS = 260028;
  /**
   * Pause and resume of the exploration. The pause of the whole app has its own pair,
   * DISPATCH_APP_PAUSE and DISPATCH_APP_RESUME.
   */
  static readonly EXPLORE_PAUSE = 260029;
  static readonly EXPLORE_RESUME = 260030;

  // Assault on a city
  static readonly ASSAULT_INIT = 270000;
  static readonly ASSAULT_INITED = 270001;
  static readonly ASSAULT_REFRESH_BONUS = 270013;
  /**
   * From here to the end of the block stand the ids for stationing, which the home map and the
   * city repeat under their own numbers.
   */
  static readonly ASSAULT_SHOW_STATION_CITY = 270014;
  static readonly ASSAULT_AUTO_STATION = 270015;
  static readonly ASSAULT_STATION_INFO = 270016;
  static readonly ASSAULT_SHOW_STATION_SEL = 270017;

  // Boss fight
  static readonly BOSS_INIT = 280000;
  /**
   * The fight itself. The screen before it has the similar name BOSSINIT, a block of its own
   * (340000) and its own controller key.
   */
  static readonly BOSS_INITED = 280001;
  static readonly BOSS_PASS = 280012;

  // Common: start of the session-wide controller
  static readonly COMMON_INITED = 300001;

  // Common: info popups
  static readonly COMMON_SHOW_ITEM_DESP = 300101;
  /**
   * In the common block the hundreds name the topic: 3001 for popups, 3002 for the session, and so
   * on. A new popup is therefore 300107, although far higher ids exist in the block.
   */
  static readonly COMMON_SHOW_DIAMOND = 300103;
  static readonly COMMON_SHOW_LEADER = 300105;
  static readonly COMMON_SHOW_SOCIAL_INFO = 300106;

  // Common: session refresh, battle outcome, tasks, stations, robbery
  static readonly COMMON_ADD_EXP = 300207;
  static readonly COMMON_SET_SIMPLE_CHATMSG = 300209;
  /**
   * Showing and hiding the bar are separate ids, as are the two outcomes of a battle below; no
   * argument decides between them.
   */
  static readonly COMMON_SHOW_TASKBAR = 300212;
  static readonly COMMON_HIDE_TASKBAR = 300213;
  static readonly COMMON_GET_TASK_BONUS = 300214;
  static readonly COMMON_BATTLE_FAIL = 300215;
  static readonly COMMON_BATTLE_SUCCESS = 300216;
  static readonly COMMON_REFRESH_NAME = 300217;
  static readonly COMMON_CHAR_EXPUP = 300218;
  static readonly COMMON_PLAY_START_DRAMA = 300219;
  static readonly COMMON_PLAY_OPEN_DRAMA = 300221;
  /**
   * Two ids refresh the lottery: this one and 300237 with UPGRADE in its name. Both stand in this
   * hundred and not among the SLOT ids in the 3003 hundred.
   */
  static readonly COMMON_REFRESH_LOTTERY = 300222;
  static readonly COMMON_TASK_FINISH = 300223;
  static readonly COMMON_COMPLAIN = 300225;
  static readonly COMMON_RIGHT_BONUS = 300226;
  static readonly COMMON_TASK_PROMOTE = 300227;
  static readonly COMMON_TASK_STATUS = 300228;
  static readonly COMMON_SET_BOTTOM_ENTRY = 300229;
  static readonly COMMON_REFRESH_AVATAR_TIP = 300230;
  static readonly COMMON_STATION_SEL = 300231;
  static readonly COMMON_STATION_SEL_INFO = 300232;
  static readonly COMMON_STATION_WITHDRAW = 300233;
  static readonly COMMON_REFRESH_WEALTH = 300234;
  static readonly COMMON_REFRESH_SHIELD = 300235;
  /**
   * Despite its name it belongs to this hundred. The other skill ids of the common block are in
   * the 3005 hundred.
   */
  static readonly COMMON_SHOW_CLIENT_SKILL_DESP = 300236;
  static readonly COMMON_REFRESH_LOTTERY_UPGRADE = 300237;
  static readonly COMMON_ROB_GOLD = 300238;
  static readonly COMMON_REFRESH_FIGHTER = 300239;
  static readonly COMMON_CD_END = 300240;
  static readonly COMMON_TRIP_REFUSED = 300241;

  // Common: equipment lottery
  static readonly SLOT = 300301;
  /**
   * The SLOT and SLOTLV ids lack the COMMON prefix but belong to the common block. SHOP_SLOT and
   * HOMELAND_SLOT are ids of other blocks.
   */
  static readonly SLOT_INITED = 300302;
  static readonly SLOT_SET_AUTO = 300303;
  static readonly SLOT_AUTO = 300304;
  static readonly SLOT_SHOW_ITEM = 300305;
  static readonly SLOT_SHOW_NEW_WIN = 300306;
  static readonly SLOT_SHOW_REP_WIN = 300307;
  /**
   * Selling and using the drawn piece are two messages, so a choice between them is made by the
   * sender and not by an argument.
   */
  static readonly SLOT_SELL = 300308;
  static readonly SLOT_USE = 300309;
  static readonly SLOTLV_SHOW = 300310;
  static readonly SLOTLV_UPGRADE = 300312;
  static readonly SLOT_SHOW_AUTO = 300313;
  static readonly SLOT_REFRESH_LV = 300314;
  static readonly SLOT_SET_VAL = 300315;
  static readonly SLOTLV_SHOW_SPEEDUP = 300316;
  static readonly SLOTLV_SPEEDUP_AD = 300319;
  static readonly SLOT_ENABLE_LOTTERY = 300320;
  static readonly SLOT_SET_AUTO_LABEL = 300321;
  static readonly SLOT_SHOWN = 300322;
  static readonly SLOT_WORN = 300323;
  static readonly SLOT_RESUME = 300324;
  static readonly SLOT_REST = 300325;

  // Common: horses
  static readonly COMMON_SHOW_HORSES = 300401;
  static readonly COMMON_HORSE_AUTO_FIGHT = 300402;
  static readonly COMMON_HORSE_LVUP_ALL = 300403;
  static readonly COMMON_SHOW_HORSE_INFO = 300405;
  static readonly COMMON_HORSE_UPGRADE = 300406;
  /**
   * UPGRADE and UPGRADE_RST come as neighbours for horses (406, 407), skills (505, 506), items
   * (606, 607) and amulets (805, 806). Whoever adds another kind with an upgrade should keep the
   * two together.
   */
  static readonly COMMON_HORSE_UPGRADE_RST = 300407;
  /**
   * Horses, characters and amulets have FIGHT and UNFIGHT as a pair. Skills have no such pair,
   * only COMMON_SKILL_AUTO_FIGHT.
   */
  static readonly COMMON_HORSE_FIGHT = 300409;
  static readonly COMMON_HORSE_UNFIGHT = 300410;

  // Common: skills
  static readonly COMMON_SHOW_SKILLS = 300501;
  /**
   * These skill ids end at 300509, so the next is 300510. The hundred must not run over, because
   * 300601 and up belong to the next topic.
   */
  static readonly COMMON_SKILL_AUTO_FIGHT = 300502;
  static readonly COMMON_SKILL_AUTO_LVUP = 300503;
  static readonly COMMON_SKILL_DESP = 300504;
  static readonly COMMON_SKILL_UPGRADE = 300505;
  static readonly COMMON_SKILL_UPGRADE_RST = 300506;
  /**
   * Carries the id of the skill entry, not its item id: a profile sends 's303001' for the item
   * 303001. COMMON_SKILL_DESP (300504) is a different message.
   */
  static readonly COMMON_SKILL_INFO = 300507;
  static readonly COMMON_REFRESH_SKILL = 300508;
  static readonly COMMON_SHOW_SKILL_UPGRADE = 300509;

  // Common: item use, upgrades, speed-ups, profile refreshes
  static readonly COMMON_PRE_USE = 300602;
  /**
   * Use has an id before it (300602) and one that undoes it (300614). PRE_USE_ITEM (300611) is
   * separate again, so check which of the two a caller means.
   */
  static readonly COMMON_USE = 300603;
  static readonly COMMON_LVUP = 300604;
  static readonly COMMON_SHOW_UPGRADE = 300605;
  static readonly COMMON_UPGRADE = 300606;
  static readonly COMMON_UPGRADE_RST = 300607;
  static readonly COMMON_SHOW_SPEED_UP = 300608;
  static readonly COMMON_SPEED_UP = 300609;
  static readonly COMMON_PRE_USE_ITEM = 300611;
  static readonly COMMON_REFRESH_TOTAL = 300612;
  static readonly COMMON_REFRESH_CURRENCY = 300613;
  static readonly COMMON_UNUSE = 300614;
  static readonly COMMON_REFRESH_LEADER_TIP = 300617;
  static readonly COMMON_FINISH_DEFEATENEMY = 300618;
  static readonly COMMON_START_SYNC_TIME = 300620;
  static readonly COMMON_REFRESH_EXP = 300621;
  static readonly COMMON_ASSIGN = 300622;
  static readonly COMMON_RETURN_EXTERNAL_PARTNER = 300623;
  static readonly COMMON_REFRESH_PILL_TIME = 300624;

  // Common: characters
  static readonly COMMON_SHOW_CHAR_INFO = 300701;
  static readonly COMMON_CHAR_FIGHT = 300703;
  static readonly COMMON_CHAR_UNFIGHT = 300704;
  /**
   * Three ids concern a name: DISPATCH_SHOW_CHG_NAME opens the window, this one changes the name,
   * COMMON_REFRESH_NAME updates what is shown.
   */
  static readonly COMMON_CHG_NAME = 300706;
  /**
   * First the window, then the act: 300707 shows, 300708 inherits. For partners the same two steps
   * are 350011 and 350012.
   */
  static readonly COMMON_CHAR_SHOW_INHERIT = 300707;
  static readonly COMMON_CHAR_INHERIT = 300708;

  // Common: amulets
  static readonly COMMON_SHOW_AMULETS = 300801;
  static readonly COMMON_AMULET_AUTO_FIGHT = 300802;
  static readonly COMMON_SHOW_AMULET_INFO = 300804;
  static readonly COMMON_AMULET_UPGRADE = 300805;
  static readonly COMMON_AMULET_UPGRADE_RST = 300806;
  static readonly COMMON_AMULET_FIGHT = 300807;
  static readonly COMMON_AMULET_UNFIGHT = 300808;
  static readonly COMMON_AMULET_LVUP_ALL = 300809;
  /**
   * Show, cancel, keep and check belong to one course of upgrading an amulet and have the numbers
   * 300810 to 300813. The plain upgrade is 300805.
   */
  static readonly COMMON_AMULET_SHOW_UPGRADE = 300810;
  static readonly COMMON_AMULET_CANCEL_UPGRADE = 300811;
  static readonly COMMON_AMULET_KEEP_UPGRADE = 300812;
  static readonly COMMON_AMULET_CHK_UPGRADE = 300813;

  // Common: invasion
  static readonly COMMON_INVADE_WATCH = 300901;
  /**
   * Belongs to the common block. The scene of the invasion has its own ids from 470000 on.
   */
  static readonly COMMON_INVADE_AUTO = 300902;

  // Common: defence, surrender, reconnection
  static readonly COMMON_DEFEND_FIGHT = 301001;
  /**
   * The hundreds run on past 3009 to 3010 for this topic. This id is for the defence, while
   * COMMON_SURRENDER right after it is a message of its own.
   */
  static readonly COMMON_DEFEND_SURRENDER = 301002;
  static readonly COMMON_SURRENDER = 301003;
  /**
   * The chat has a RECONNECT_PROXY too (40021), and the dispatch and newbie blocks have a
   * RECONNECT each. A change to one leaves the other three as they are.
   */
  static readonly COMMON_RECONNECT_PROXY = 301004;

  // Venture
  static readonly VENTURE_INIT = 310000;
  static readonly VENTURE_INITED = 310001;
  static readonly VENTURE_TO_HOME = 310002;
  static readonly VENTURE_SHOW_INFO = 310003;
  static readonly VENTURE_ADD_ABILITY = 310004;
  static readonly VENTURE_SHOW_UPDATE_ITEMS = 310005;
  static readonly VENTURE_SHOW_MOUNT_ITEM = 310006;
  /**
   * Mounting and unmounting are a pair; the window for them is opened by 310006.
   */
  static readonly VENTURE_MOUNT_ITEM = 310007;
  static readonly VENTURE_UNMOUNT_ITEM = 310008;
  static readonly VENTURE_GET_SKILLS = 310009;
  static readonly VENTURE_UPGRADE_SKILL = 310010;

  // Battle, answered by the controller of every battle mode
  static readonly BATTLE_LEFT_ATK = 330003;
  /**
   * Left is the player's side and right the opponents', as in BattlePos. Since several controllers
   * register the same ids, the id alone does not tell which battle is meant; the controller key
   * does.
   */
  static readonly BATTLE_RIGHT_ATK = 330004;
  static readonly BATTLE_LEFT_DEATH = 330007;
  /**
   * The death of an opponent, whereas 330007 is one on the player's side. The numbers 330005 and
   * 330006 stay free.
   */
  static readonly BATTLE_RIGHT_DEATH = 330008;
  static readonly BATTLE_GET_MONSTERS = 330009;

  // Boss intro
  static readonly BOSSINIT_INIT = 340000;
  static readonly BOSSINIT_INITED = 340001;
  /**
   * Leads from the intro to the fight, whose own start is BOSS_INIT.
   */
  static readonly BOSSINIT_TO_BATTLE = 340002;

  // Partners
  static readonly PARTNER_INIT = 350000;
  static readonly PARTNER_INITED = 350001;
  static readonly PARTNER_AUTO_FIGHT = 350003;
  static readonly PARTNER_AUTO_LVUP = 350004;
  /**
   * One partner here, all of them with 350008.
   */
  static readonly PARTNER_REFRESH = 350006;
  /**
   * Takes back a partner; COMMON_STATION_WITHDRAW (300233) belongs to stations.
   */
  static readonly PARTNER_WITHDRAW = 350007;
  static readonly PARTNER_REFRESH_ALL = 350008;
  static readonly PARTNER_SHOW_INHERIT_QUALITY_SEL = 350010;
  static readonly PARTNER_SHOW_INHERIT_ALL = 350011;
  static readonly PARTNER_INHERIT_ALL = 350012;

  // Homeland
  static readonly HOMELAND_INIT = 360000;
  static readonly HOMELAND_INITED = 360001;
  static readonly HOMELAND_SHOW_BUILDING_INFO = 360003;
  static readonly HOMELAND_BUILDING_UPGRADE = 360004;
  /**
   * TREASRUY is spelled the same way in both homeland ids, so a search for the correct word finds
   * neither.
   */
  static readonly HOMELAND_SET_TREASRUY = 360005;
  static readonly HOMELAND_SHOW_TREASRUY = 360006;
  static readonly HOMELAND_SHOW_ARENA = 360007;
  static readonly HOMELAND_TO_OPPOLAND = 360008;
  /**
   * Adding and removing employees takes four ids, as the SPEC kind has its own pair: 360014 with
   * 360016, 360015 with 360017.
   */
  static readonly HOMELAND_ADD_EMPLOYEE = 360014;
  static readonly HOMELAND_ADD_EMPLOYEESPEC = 360015;
  static readonly HOMELAND_SUB_EMPLOYEE = 360016;
  static readonly HOMELAND_SUB_EMPLOYEESPEC = 360017;
  static readonly HOMELAND_REFRESH_MAKE_BAR = 360018;
  static readonly HOMELAND_REFRESH_FOOD = 360019;
  static readonly HOMELAND_REFRESH_MITHRIL = 360020;
  static readonly HOMELAND_UPDATED = 360021;
  static readonly HOMELAND_SHOW_OPPO = 360022;
  static readonly HOMELAND_SLOT = 360023;
  static readonly HOMELAND_SHOW_ARENA_INIT = 360024;
  static readonly HOMELAND_REFRESH_WOOD = 360025;
  static readonly HOMELAND_SHOW_BUILDING_MSG = 360026;
  static readonly HOMELAND_REFRESH_OPPO = 360027;
  static readonly HOMELAND_BUILDING_SPEEDUP_AD = 360028;

  // Rival homeland
  static readonly OPPOLAND_INIT = 370000;
  static readonly OPPOLAND_INITED = 370001;
  /**
   * The three raids have the same order and the same spelling as in ArenaAtk: steal, rob, destory.
   * A further kind of raid needs an entry in both places.
   */
  static readonly OPPOLAND_START_STEAL = 370002;
  static readonly OPPOLAND_START_ROB = 370003;
  static readonly OPPOLAND_START_DESTORY = 370004;
  static readonly OPPOLAND_ARENA = 370005;

  // Gold robbery
  static readonly ROB_INIT = 380000;
  static readonly ROB_INITED = 380001;
  static readonly ROB_TO_HOME = 380002;
  /**
   * The theft has a CITY id as well (510003). Robbery and theft share no ids, even where the names
   * match.
   */
  static readonly ROB_CITY = 380005;

  // Leader creation
  static readonly GUILD_INIT = 400000;
  /**
   * This block is about creating the leader, as in ControllerConst. The player associations are
   * the clan, from 580000 on.
   */
  static readonly GUILD_INITED = 400001;
  static readonly GUILD_LEADER_SEL = 400003;

  // Story scenes
  static readonly DRAMA_INIT = 410000;
  static readonly DRAMA_INITED = 410001;
  /**
   * Shows a scene in this block, while COMMON_PLAY_START_DRAMA and COMMON_PLAY_OPEN_DRAMA are sent
   * through the common one.
   */
  static readonly DRAMA_SHOW = 410002;

  // Arena
  static readonly AREAN_INIT = 420000;
  /**
   * The block and its controller key are spelled AREAN, but HOMELAND_SHOW_ARENA and OPPOLAND_ARENA
   * are not. A search has to try both spellings.
   */
  static readonly AREAN_INITED = 420001;

  // Fusion
  static readonly COMPOSITE_INIT = 430000;
  static readonly COMPOSITE_INITED = 430001;
  static readonly COMPOSITE_SHOW_ITEM_RAW = 430002;
  static readonly COMPOSITE_HIDE = 430003;
  /**
   * Selecting has its counterpart four numbers on, COMPOSITE_UNSEL_ITEM (430008);
   * COMPOSITE_RESET_ITEMS is a separate message.
   */
  static readonly COMPOSITE_SEL_ITEM = 430004;
  static readonly COMPOSITE_RESET_ITEMS = 430005;
  static readonly COMPOSITE_START = 430006;
  static readonly COMPOSITE_PICK = 430007;
  static readonly COMPOSITE_UNSEL_ITEM = 430008;
  static readonly COMPOSITE_GET_RST = 430009;

  // Dispatch: scene changes, app pause and resume
  static readonly DISPATCH_INITED = 440001;
  /**
   * Ids for scene changes stay below the shared windows, which begin at 440114. The next one here
   * is 440029, after DISPATCH_TO_SCENE.
   */
  static readonly DISPATCH_TO_HOME = 440002;
  static readonly DISPATCH_TO_EXPLORE = 440003;
  static readonly DISPATCH_TO_PARTNER = 440004;
  static readonly DISPATCH_TO_SHOP = 440005;
  static readonly DISPATCH_TO_BUY_ITEM = 440006;
  static readonly DISPATCH_TO_AREAN = 440008;
  static readonly DISPATCH_TO_ASSAULT = 440009;
  static readonly DISPATCH_TO_HOMELAND = 440010;
  static readonly DISPATCH_TO_EXIT = 440011;
  /**
   * The window of the lost connection sends this when the player leaves for the sign-in, and the
   * id after it for each attempt to connect again.
   */
  static readonly DISPATCH_TO_LOGOUT = 440012;
  static readonly DISPATCH_TO_RECONNECT = 440013;
  static readonly DISPATCH_TO_RESUME = 440014;
  static readonly DISPATCH_TO_BROKEN = 440015;
  static readonly DISPATCH_TO_CITY = 440016;
  static readonly DISPATCH_TO_CRUSADE = 440017;
  static readonly DISPATCH_TO_CHALLENGE = 440018;
  static readonly DISPATCH_TO_STEAL = 440020;
  static readonly DISPATCH_TO_ROB = 440021;
  static readonly DISPATCH_TO_UPDATE = 440022;
  /**
   * The app comes back to the front. DISPATCH_TO_RESUME (440014) is another matter: it changes to
   * the resume screen.
   */
  static readonly DISPATCH_APP_RESUME = 440023;
  static readonly DISPATCH_TO_LEADER = 440024;
  static readonly DISPATCH_TO_REALM = 440025;
  static readonly DISPATCH_APP_PAUSE = 440026;
  static readonly DISPATCH_TO_CLAN = 440027;
  /** For a scene that only one feature leads to: its name, its arguments after the profile, and its music. */
  static readonly DISPATCH_TO_SCENE = 440028;

  // Dispatch: shared windows
  static readonly DISPATCH_SHOW_MAIL = 440114;
  static readonly DISPATCH_SHOW_SIGNIN = 440115;
  static readonly DISPATCH_SHOW_COMPLAIN = 440116;
  static readonly DISPATCH_SHOW_TASK = 440117;
  static readonly DISPATCH_SHOW_SETTING = 440118;
  static readonly DISPATCH_SHOW_CHG_NAME = 440119;
  static readonly DISPATCH_SHOW_TOTAL_CHG = 440120;
  static readonly DISPATCH_SHOW_BONUS = 440121;
  /**
   * Takes the item itself as its argument, where DISPATCH_SHOW_CHAR_DESP takes only the id of a
   * team member.
   */
  static readonly DISPATCH_SHOW_ACCESSORY_INFO = 440122;
  static readonly DISPATCH_SHOW_CHAR_DESP = 440123;
  static readonly DISPATCH_SHOW_UNION = 440124;
  static readonly DISPATCH_SHOW_CITY = 440125;
  static readonly DISPATCH_SHOW_CRUSADE = 440126;
  static readonly DISPATCH_SHOW_BOSS_INFO = 440127;
  static readonly DISPATCH_SHOW_AMULET_UPGRADE = 440128;
  static readonly DISPATCH_SHOW_AMULET_DESP = 440129;
  /**
   * Takes the player's id, his name and a ChallengeType, in this order: a profile sends 'p2', '江晚'
   * and FRIEND.
   */
  static readonly DISPATCH_SHOW_CHALLENGE_INIT = 440131;
  static readonly DISPATCH_SHOW_CHALLENGE_WIN = 440132;
  static readonly DISPATCH_REFRESH_CHALLENGE_WIN = 440133;
  static readonly DISPATCH_SHOW_ASSAULT_CHAR_DESP = 440134;
  static readonly DISPATCH_SHOW_OFFLINE_BONUS = 440135;
  static readonly DISPATCH_SHOW_ASSIGN_FRIEND_INFO = 440136;
  static readonly DISPATCH_SHOW_BAG = 440137;
  static readonly DISPATCH_SHOW_ASSAULT_INIT = 440138;

  // Resume screen
  static readonly RESUME_INIT = 450000;
  static readonly RESUME_INITED = 450001;
  /**
   * The resume screen has to stay below 455000, as the opening comic begins there. These two share
   * one block of 10000.
   */
  static readonly RESUME_END = 450003;

  // Opening comic
  static readonly CARTOON_INIT = 455000;
  static readonly CARTOON_INITED = 455001;
  static readonly CARTOON_TO_HOME = 455002;
  /**
   * The comic ends in one of two places, the home map or the creation of the leader, with an id
   * for each.
   */
  static readonly CARTOON_TO_GUILD = 455003;

  // City
  static readonly CITY_INIT = 460000;
  static readonly CITY_INITED = 460001;
  static readonly CITY_TO_HOME = 460002;
  static readonly CITY_SHOW = 460003;
  static readonly CITY_REFRESH_WEALTH = 460004;
  static readonly CITY_TAX = 460005;
  static readonly CITY_TAX_ALL = 460006;
  static readonly CITY_AUTO_STATION = 460007;
  static readonly CITY_SHOW_TAX_RATE_WIN = 460008;
  static readonly CITY_LV_UP = 460010;
  /**
   * A facility is raised by three ids: this one, 460017 with PAY and 460018 with AD. The city
   * itself has 460010.
   */
  static readonly CITY_FACILITY_LV_UP = 460011;
  /**
   * Changing the tax rate takes three ids: 460008 shows the window, 460021 asks for confirmation,
   * this one makes the switch.
   */
  static readonly CITY_SWITCH_TAX_RATE = 460013;
  static readonly CITY_STATION_INFO = 460014;
  static readonly CITY_SHOW_STATION_SEL = 460015;
  static readonly CITY_REFRESH_CITY_RES = 460016;
  static readonly CITY_FACILITY_LV_UP_PAY = 460017;
  static readonly CITY_FACILITY_LV_UP_AD = 460018;
  static readonly CITY_ADD_WEALTH = 460019;
  static readonly CITY_FACILITY_INFO = 460020;
  static readonly CITY_SHOW_SWITCH_TAX_RATE_CONFIRM = 460021;
  static readonly CITY_LEFT = 460022;
  static readonly CITY_RIGHT = 460023;

  // Invasion
  static readonly INVADE_INIT = 470000;
  static readonly INVADE_INITED = 470001;
  /**
   * Entering the invasion; watching it or leaving it to run by itself are ids of the common block
   * (300901, 300902).
   */
  static readonly INVADE_ENTER = 470002;

  // Defence of a city
  static readonly DEFEND_INIT = 480000;
  static readonly DEFEND_INITED = 480001;
  static readonly DEFEND_REFRESH_BONUS = 480008;

  // Crusade
  static readonly CRUSADE_INIT = 490000;
  static readonly CRUSADE_INITED = 490001;
  static readonly CRUSADE_RESTART = 490005;
  /**
   * Clearing and going on are separate messages, 490006 and 490007.
   */
  static readonly CRUSADE_CLEAR = 490006;
  static readonly CRUSADE_NEXT = 490007;

  // Challenge duel
  static readonly CHALLENGE_INIT = 500000;
  /**
   * Tells of the duel's own scene. The window before it is opened by DISPATCH_SHOW_CHALLENGE_INIT,
   * which looks similar but goes to the dispatch controller.
   */
  static readonly CHALLENGE_INITED = 500001;
  static readonly CHALLENGE_SEL_CITY = 500009;

  // Theft
  static readonly STEAL_INIT = 510000;
  static readonly STEAL_INITED = 510001;
  static readonly STEAL_TO_HOME = 510002;
  static readonly STEAL_CITY = 510003;

  // Newbie guide
  static readonly NEWBIE_INIT = 520000;
  static readonly NEWBIE_INITED = 520001;
  static readonly NEWBIE_TUTORIAL = 520004;
  /**
   * Being named by number, a step of the guide does not notice a renamed constant, but it breaks
   * with a changed value.
   */
  static readonly NEWBIE_END_STEP = 520006;
  static readonly NEWBIE_RECONNECT = 520007;

  // Loading screen
  static readonly LOADING_INIT = 530000;
  static readonly LOADING_INITED = 530001;
  static readonly LOADING_TO_HOME = 530002;
  /**
   * The hot update has its own RETRY (140010).
   */
  static readonly LOADING_RETRY = 530003;

  // Leader cultivation
  static readonly LEADER_INIT = 540000;
  static readonly LEADER_INITED = 540001;
  static readonly LEADER_REFRESH_CULT = 540003;
  /**
   * The leader's BREAK and its result (540005) are apart from those of the realm, which start at
   * 550003 and have one id for a result and another for a failure.
   */
  static readonly LEADER_BREAK = 540004;
  static readonly LEADER_SHOW_BREAK_RST = 540005;
  static readonly LEADER_SHOW_BUFF = 540006;
  static readonly LEADER_REFRESH_SENSE = 540007;
  static readonly LEADER_SHOW_RECIPE = 540008;

  // Realm breakthrough
  static readonly REALM_INIT = 550000;
  static readonly REALM_INITED = 550001;
  static readonly REALM_TO_HOME = 550002;
  static readonly REALM_START_BREAK = 550003;
  static readonly REALM_SETTLE_BREAK = 550004;
  static readonly REALM_SHOW_BREAK_RST = 550005;
  static readonly REALM_SHOW_BREAK_FAIL = 550006;
  /**
   * A request to close, which leaves the decision to the handler.
   */
  static readonly REALM_CLOSE_REQUEST = 550007;
  static readonly REALM_TO_SHOP = 550008;

  // Gather cave
  static readonly GATHER_INIT = 560000;
  static readonly GATHER_INITED = 560001;
  static readonly GATHER_TO_HOME = 560002;
  static readonly GATHER_CHECK = 560003;

  // Alchemy
  static readonly ALCHEMY_INIT = 570000;
  static readonly ALCHEMY_INITED = 570001;
  static readonly ALCHEMY_CRAFT = 570002;
  static readonly ALCHEMY_SHOW_RESULT = 570003;
  /**
   * Leads back to the leader, while 570005 stays for another round of alchemy.
   */
  static readonly ALCHEMY_TO_LEADER = 570004;
  static readonly ALCHEMY_TO_AGAIN = 570005;

  // Clan
  static readonly CLAN_INIT = 580000;
  static readonly CLAN_INITED = 580001;
  static readonly CLAN_TO_HOME = 580002;
  static readonly CLAN_ENTRY = 580003;
  static readonly CLAN_REFRESH_LIST = 580004;
  static readonly CLAN_SHOW_CREATE = 580005;
  /**
   * Joining, creating (580007) and quitting (580020) are requests; CLAN_MEMBERSHIP_CHANGED tells
   * of the change itself.
   */
  static readonly CLAN_JOIN = 580006;
  static readonly CLAN_CREATE = 580007;
  static readonly CLAN_SHOW_HALL = 580008;
  static readonly CLAN_MANAGE_MEMBER = 580009;
  static readonly CLAN_MEMBERSHIP_CHANGED = 580010;
  static readonly CLAN_SHOW_EVENTS = 580011;
  static readonly CLAN_REVIEW_EVENT = 580012;
  static readonly CLAN_SHOW_MARTIAL_ARENA = 580013;
  static readonly CLAN_SHOW_SHARE_PARTNER = 580014;
  static readonly CLAN_SHOW_MARTIAL_INFO = 580015;
  static readonly CLAN_BORROW_MARTIAL_PARTNER = 580016;
  static readonly CLAN_RECYCLE_MARTIAL_PARTNER = 580017;
  static readonly CLAN_SHARE_MARTIAL_PARTNERS = 580018;
  static readonly CLAN_REFRESH_MARTIAL_ARENA = 580019;
  static readonly CLAN_QUIT = 580020;
  static readonly CLAN_SHOW_TREE = 580021;
  static readonly CLAN_WATER_TREE = 580022;
  static readonly CLAN_SHOW_WAREHOUSE = 580023;
  static readonly CLAN_SHOW_GRANT_DETAIL = 580024;
  /**
   * Granting, redeeming, tribute and refund each have an id that shows something first and one
   * that acts: 580024 before 580025, 580026 before 580027.
   */
  static readonly CLAN_GRANT_WAREHOUSE_ITEM = 580025;
  static readonly CLAN_SHOW_REDEEM_DETAIL = 580026;
  static readonly CLAN_REDEEM_WAREHOUSE_ITEM = 580027;
  static readonly CLAN_SHOW_TRIBUTE = 580028;
  static readonly CLAN_TRIBUTE_WAREHOUSE_ITEM = 580029;
  static readonly CLAN_SHOW_SHOP = 580030;
  static readonly CLAN_REFRESH_SHOP = 580031;
  static readonly CLAN_SHOW_SHOP_DETAIL = 580032;
  /**
   * Differs from the id above by a single letter, so take care with completion in the editor.
   */
  static readonly CLAN_SHOW_SHOP_S_DETAIL = 580033;
  /**
   * Confirming comes before the deed under its own id, here and for tasks: 580034 before 580035,
   * 580042 before 580043, 580045 before 580046, 580048 before 580049.
   */
  static readonly CLAN_CONFIRM_SHOP_ITEM = 580034;
  static readonly CLAN_BUY_SHOP_ITEM = 580035;
  static readonly CLAN_SHOW_FORMATION = 580036;
  static readonly CLAN_SHOW_REFUND_WAREHOUSE = 580037;
  static readonly CLAN_SHOW_REFUND_DETAIL = 580038;
  static readonly CLAN_REFUND_WAREHOUSE_ITEM = 580039;
  static readonly CLAN_SHOW_TASK = 580040;
  static readonly CLAN_REFRESH_TASK = 580041;
  static readonly CLAN_CONFIRM_TASK = 580042;
  static readonly CLAN_FULFILL_TASK = 580043;
  static readonly CLAN_SHOW_SUBMIT_TASK = 580044;
  static readonly CLAN_CONFIRM_PUBLISH_TASK = 580045;
  static readonly CLAN_PUBLISH_TASK = 580046;
  static readonly CLAN_SHOW_HALL_TASKS = 580047;
  static readonly CLAN_CONFIRM_CLOSE_TASK = 580048;
  static readonly CLAN_CLOSE_TASK = 580049;
  static readonly CLAN_SHOW_BEAST = 580050;
  static readonly CLAN_BEAST_START = 580051;
  static readonly CLAN_BEAST_CLAIM = 580052;
  /**
   * The beast's battle has its own ids for start, readiness, end and failed loading, in addition
   * to the BATTLE ids of the fight.
   */
  static readonly CLAN_BEAST_BATTLE_INIT = 580053;
  static readonly CLAN_BEAST_BATTLE_READY = 580054;
  static readonly CLAN_BEAST_BATTLE_FINISH = 580055;
  static readonly CLAN_BEAST_BATTLE_CLEAR = 580056;
  static readonly CLAN_BEAST_BATTLE_LOAD_FAILED = 580057;
  /**
   * The clan block has no gaps up to here, so the next id is 580059.
   */
  static readonly CLAN_BEAST_BATTLE_SKIP = 580058;
}
