/** Keys of the feature controllers. Never renumber: the newbie guide names controllers by number. */
export const ControllerConst = {
  Loading: 10000,
  Login: 10001,
  Common: 10002, // the session-wide controller
  Home: 10003,
  Chat: 10004,
  Setting: 10005,
  Mail: 10007,
  Shop: 10010,
  Task: 10011,
  Update: 10012,
  Signin: 10013,
  Recruit: 10015,
  Adve: 10017,
  Broken: 10018,
  Explore: 10019,
  Assault: 10020,
  Boss: 10021,
  Venture: 10022,
  BossInit: 10025,
  Partner: 10026,
  Homeland: 10027,
  Oppoland: 10028,
  Rob: 10029,
  Guild: 10030, // leader creation
  Slot: 10031, // equipment lottery
  Drama: 10032, // story scenes
  Arean: 10033,
  Dispatch: 10034, // the hub that changes scenes and opens shared windows
  Resume: 10035,
  Cartoon: 10036,
  City: 10037,
  Invade: 10038,
  Defend: 10039,
  Crusade: 10040,
  Challenge: 10041,
  Steal: 10042,
  Newbie: 10043,
  Leader: 10044,
  Realm: 10045,
  Gather: 10046,
  Alchemy: 10047,
  Clan: 10048,
} as const;
export type ControllerConst = (typeof ControllerConst)[keyof typeof ControllerConst];
