/** How the player signed in. */
export const PlayerChannel = {
  PLAT: 1, // the game's own account, by phone number
  GOOGLE: 2,
  FACEBOOK: 3,
  TWITTER: 4,
  LINE: 5,
  WECHAT: 6,
  QQ: 7,
  WEIBO: 8,
  TAOBAO: 9,
  GOOGLEPLAY: 10,
  TAPTAP: 11,
  HYKB: 12,
} as const;
export type PlayerChannel = (typeof PlayerChannel)[keyof typeof PlayerChannel];
