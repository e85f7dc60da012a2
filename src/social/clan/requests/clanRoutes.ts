const QUICK_MS = 8000;
const REPORT_MS = 10_000;
export const USUAL_MS = 12_000;

interface ClanRoute {
  /** How long the answer may take, when that isn't the usual time. */
  ms?: number;
  /** The answer says whether the player belongs to the clan, and as what. */
  membership?: true;
  /** The answer says how much contribution he has. */
  balance?: true;
  /** How often it goes out again by itself after a lost answer. */
  again?: number;
  /** How long it waits before, when that isn't the usual time. */
  pauseMs?: number;
}

/** What only asks. */
const loads = {
  getEntryState: { ms: QUICK_MS },
  refreshList: { ms: QUICK_MS },
  getMembers: {},
  listEvents: { membership: true },
  listWarehouse: { membership: true, balance: true },
  listWarehouseTributeCandidates: { membership: true, balance: true },
  listWarehouseRefundItems: { membership: true },
  getClanShop: { membership: true, balance: true },
  listClanTasks: { membership: true },
  getFormationState: { ms: QUICK_MS },
  getTreeState: { ms: QUICK_MS },
  listMartialPartners: {},
  listShareCandidates: {},
  getClanBeastLobby: {},
} satisfies Record<string, ClanRoute>;

export type LoadName = keyof typeof loads;

interface WriteRoute extends ClanRoute {
  /** The operation's word in the request ids; without one the server doesn't know the request again. */
  label?: string;
  /** Only the id of what was asked for last is kept. */
  keepsOne?: true;
  /** What shows whether it was done after all. */
  shownBy?: LoadName[];
  /** Writes of a group wait for one another. */
  group?: 'arena' | 'trial';
  /** Its window shows by itself that it waits. */
  quiet?: true;
  /** Refusals after which the window shows what isn't so any more. */
  outdated?: number[];
}

/** What changes something, on the server and once. */
const writes = {
  joinClan: { label: 'join', keepsOne: true, shownBy: ['getEntryState', 'refreshList'], outdated: [39002] },
  createClan: { label: 'create', keepsOne: true, shownBy: ['getEntryState', 'refreshList'], outdated: [39002] },
  banishMember: { label: 'banish', shownBy: ['getMembers'] },
  promoteMember: { label: 'promote', shownBy: ['getMembers'] },
  demoteMember: { label: 'demote', shownBy: ['getMembers'] },
  // A new role ends it, see `setMembership`.
  transferLeader: { label: 'transfer' },
  leaveClan: { label: 'leave', shownBy: ['getMembers', 'getEntryState'] },
  dissolveClan: { label: 'dissolve', shownBy: ['getMembers', 'getEntryState'] },
  reviewEvent: { label: 'review-event', shownBy: ['listEvents'], outdated: [39020, 39021] },
  waterTree: { label: 'tree-water', shownBy: ['getTreeState'], quiet: true, outdated: [39030, 39031] },
  grantWarehouseItem: { label: 'grant-item', shownBy: ['listWarehouse'], outdated: [39015, 39034, 39035] },
  refundWarehouseItem: {
    label: 'refund-item',
    shownBy: ['listWarehouseRefundItems'],
    outdated: [39013, 39034, 39035],
  },
  redeemWarehouseItem: {
    label: 'redeem-item',
    balance: true,
    shownBy: ['listWarehouse'],
    outdated: [39034, 39035, 39036, 39038, 39045, 39046],
  },
  tributeWarehouseItem: {
    label: 'tribute-item',
    balance: true,
    shownBy: ['listWarehouseTributeCandidates'],
    outdated: [39035, 39037, 39038, 39045, 39046],
  },
  buyClanShopItem: {
    label: 'shop-buy',
    balance: true,
    shownBy: ['getClanShop'],
    outdated: [39039, 39041, 39042, 39043, 39044],
  },
  publishClanTask: {
    label: 'task-publish',
    membership: true,
    balance: true,
    shownBy: ['listClanTasks'],
    outdated: [39036, 39047, 39049, 39052, 39053, 39054],
  },
  fulfillClanTask: {
    label: 'task-fulfill',
    membership: true,
    balance: true,
    shownBy: ['listClanTasks'],
    outdated: [39047, 39049, 39050, 39051],
  },
  closeClanTask: { label: 'task-close', membership: true, shownBy: ['listClanTasks'], outdated: [39047, 39049] },
  borrowMartialPartner: { group: 'arena', quiet: true },
  recycleMartialPartner: { group: 'arena', quiet: true },
  shareMartialPartners: { group: 'arena', quiet: true },
  prepareClanBeastAttempt: { label: 'beast-prepare', keepsOne: true, group: 'trial' },
  claimClanBeastReward: { label: 'beast-claim', keepsOne: true, group: 'trial', quiet: true, again: 2 },
} satisfies Record<string, WriteRoute>;

export type WriteName = keyof typeof writes;

/** What the trial reports of its battle, with the token of the attempt. */
const reports = {
  readyClanBeastAttempt: { ms: QUICK_MS, again: 3 },
  reportClanBeastCheckpoint: { ms: QUICK_MS, again: 2, pauseMs: 400 },
  getClanBeastAttemptStatus: { ms: QUICK_MS, again: 2 },
  finishClanBeastAttempt: { ms: REPORT_MS, again: 3 },
  skipClanBeastAttempt: { ms: REPORT_MS, again: 3 },
  cancelClanBeastAttempt: { ms: REPORT_MS },
} satisfies Record<string, ClanRoute>;

export type ReportName = keyof typeof reports;

const all: Record<string, WriteRoute> = { ...loads, ...writes, ...reports };

export const routeOf = (name: LoadName | WriteName | ReportName): WriteRoute => all[name];
