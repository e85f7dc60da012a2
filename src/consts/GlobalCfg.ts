/** Configuration numbers that several features share; times in ms. */
export const GlobalCfg = {
  TWEEN_TIME: 200, // the standard fade
  NATIVE_IMG_TIMEOUT: 500, // the shell's splash image goes after this at the latest
  GLOBAL_CHAT_MSG_MAX_LEN: 54, // display length: double-byte characters count more
  MAX_RECRUIT_VAL: 9999,
  MAX_BUILDING_LV: 99, // where the building names no cap
  MAX_SLOT_LV: 10, // the equipment lottery
  PLAYER_UNION_ID: '300001', // the player's own faction
  PLAYER_CITY_ID: 'city000', // the start city
  DUEL_CITY_ID: 'city051', // where players meet who fight for no city
  ADMIN_ID: 10000,
  CHAT_MSG_PAGE_SIZE: 20,
  GAME_DESP_SHOW_TIME: 1200,
  GAME_OVER_SHOW_TIME: 2000,
  FRIEND_CHAT_MSG_MAX_LEN: 28,
  DOUBLEBYTE_WIDTH_ADJUST: 4,
  MOVE_SPEED: 32,
  QUICK_MOVE_TIMEOUT: 100,
  WAIT_OPPO_TIMEOUT: 10000,
  MAX_STRENGTH: 20,
  TASK_AD_ID: 26005,
  REGULAR_AD_ID: 26010,
  COMPOSITE_GOLD_COST: 1000,
  COMPOSITE_TIME_COST: 6,
  PLAYER_ID: 100831,
  DEFAULT_SKILL: 301000,
  SLOT_LV_VAL: 5,
  MAX_LV: 100,
} as const;
