import { EntityStatus } from '#consts/EntityStatus';
import { type EquipmentName, EquipmentName as slots } from '#consts/EquipmentName';
import type { JoinerType } from '#consts/JoinerType';
import { PropId } from '#consts/PropId';
import type { ItemRecord } from '#model/AccessoryInfo';
import { toNumber } from '#rules/toNumber';
import { clock, secondsUntil } from '#standin/server/clock';
import { draw, type Odds, pick, sharesOf, whole } from '#standin/server/game/chance';
import { createPiece, type Piece, priceOf, slotOf } from '#standin/server/game/equipment';
import { leaderOf } from '#standin/server/game/experience';
import { give, pay } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';
import { drawLevels } from '#tools/tables/drawLevels';

const NO_SOULS = 26001;
const NO_SUCH_PIECE = 26002;
const NO_GOLD = 26005;
const BUSY = 26006;
const HIGHEST_LEVEL = 32001;
const NOTHING_TO_SPEED_UP = 28011;
const NO_TICKETS = 28012;
/** Seconds that a ticket takes off a wait. */
export const TICKET_SECONDS = 300;

const levels: Record<string, Odds & { price: number; duration: number }> = drawLevels().equipment;

/** The first draws of a player: two pieces for empty slots, then a better one for a worn slot. */
const FIRST_DRAWS: [slot: EquipmentName, quality: number][] = [
  [slots.WEAPON, 1],
  [slots.ARMOR, 1],
  [slots.WEAPON, 2],
];

interface Lottery {
  /** Drawn, but neither used nor sold: it comes again until the player has decided. */
  undecided: Piece | null;
  draws: number;
  /** When the running raise of the level ends; 0 when none runs. */
  raisedAt: number;
  /** A raise has ended that the level window doesn't know of. */
  isRaised: boolean;
}

const lotteryOf = stateOf((): Lottery => ({ undecided: null, draws: 0, raisedAt: 0, isRaised: false }));

const sharesAt = (lv: number) => sharesOf(levels[lv]);

// ---- Pieces

/** A client that has missed the answer gets the same piece again, and pays once. */
export function drawPiece(player: Player, given?: Partial<ItemRecord>): { lottery: number; prop: Piece } {
  const state = lotteryOf(player);
  if (!state.undecided) {
    pay(player, [{ itemId: PropId.LOTTERY, val: 1 }], NO_SOULS);
    state.undecided = { ...createDraw(player), ...(given as Partial<Piece>) };
    state.draws++;
  }
  return { lottery: player.resources.lottery, prop: state.undecided };
}

function createDraw(player: Player): Piece {
  const { lv, type } = leaderOf(player)!;
  const [slot, quality] = FIRST_DRAWS[lotteryOf(player).draws] ?? [
    pick(Object.values(slots)),
    1 + draw(sharesAt(player.resources.lotteryLv)),
  ];
  const pieceLv = Math.max(1, toNumber(lv, 1) - whole(0, 2));
  return createPiece(slot, pieceLv, quality, type as JoinerType);
}

/** Puts the piece on; the one in its place is sold. A client that has missed the answer may ask again. */
export function usePiece(player: Player, id: string): { prop: ItemRecord; gold: number } {
  const equipment = (leaderOf(player)!.equipment ??= {});
  const worn = Object.values(equipment).find((one) => one?.id === id);
  const { gold } = player.player;
  if (worn) return { prop: worn, gold };
  const piece = decide(player, id);
  const old = equipment[slotOf(piece)];
  equipment[slotOf(piece)] = piece;
  if (old) give(player, { itemId: PropId.GOLD, val: priceOf(old) });
  return { prop: piece, gold: player.player.gold };
}

export function sellPiece(player: Player, id: string): { gold: number } {
  give(player, { itemId: PropId.GOLD, val: priceOf(decide(player, id)) });
  return { gold: player.player.gold };
}

function decide(player: Player, id: string): Piece {
  const state = lotteryOf(player);
  const piece = state.undecided;
  if (piece?.id !== id) throw new Refusal(NO_SUCH_PIECE);
  state.undecided = null;
  return piece;
}

// ---- The level

function endRaise(player: Player): Lottery {
  const state = lotteryOf(player);
  if (state.raisedAt && state.raisedAt <= clock.now()) {
    player.resources.lotteryLv++;
    Object.assign(state, { raisedAt: 0, isRaised: true });
  }
  return state;
}

/** The level for the button over the battle, and whether a raise runs. */
export function lotteryLevel(player: Player): { lv: number; upgrading: number } {
  const { raisedAt } = endRaise(player);
  return { lv: player.resources.lotteryLv, upgrading: raisedAt ? 1 : 0 };
}

/** What the level window shows; `up` tells once that a raise has ended. */
export function lotteryRates(player: Player): object {
  const state = endRaise(player);
  const up = state.isRaised ? 1 : 0;
  state.isRaised = false;
  const curLv = player.resources.lotteryLv;
  const nextLv = levels[curLv + 1] ? curLv + 1 : curLv;
  const { price, duration } = levels[curLv];
  return {
    curLv,
    nextLv,
    cur: sharesAt(curLv),
    next: sharesAt(nextLv),
    status: state.raisedAt ? EntityStatus.COMPOSITING : EntityStatus.NORMAL,
    price,
    duration: state.raisedAt ? secondsUntil(state.raisedAt) : duration,
    up,
  };
}

export function raiseLottery(player: Player): { gold: number; duration: number } {
  const state = endRaise(player);
  const { lotteryLv } = player.resources;
  if (state.raisedAt) throw new Refusal(BUSY);
  if (!levels[lotteryLv + 1]) throw new Refusal(HIGHEST_LEVEL);
  const { price, duration } = levels[lotteryLv];
  pay(player, [{ itemId: PropId.GOLD, val: price }], NO_GOLD);
  state.raisedAt = clock.now() + 1000 * duration;
  return { gold: player.player.gold, duration };
}

export function speedUpLottery(player: Player, tickets: number): object {
  const state = endRaise(player);
  if (state.raisedAt) {
    spendTickets(player, tickets, secondsUntil(state.raisedAt));
    state.raisedAt = Math.max(1, state.raisedAt - 1000 * TICKET_SECONDS * tickets);
  }
  return lotteryRates(player);
}

/** Refuses tickets that the wait doesn't need. */
export function spendTickets(player: Player, tickets: number, seconds: number): void {
  if (!tickets || tickets > Math.ceil(seconds / TICKET_SECONDS)) throw new Refusal(NOTHING_TO_SPEED_UP);
  pay(player, [{ itemId: PropId.SPEEDUP, val: tickets }], NO_TICKETS);
}
