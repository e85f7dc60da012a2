/*
 * Sells draws of partners, skills and amulets for diamonds and puts what is drawn into the
 * player's keeping. A draw's id joins a button, which sets price, count and daily limit, with a
 * kind, which sets the pool and the odds. The number of things ever drawn of a kind makes its
 * level, and the level picks the odds. Uses of the day and these totals share one state per
 * player, and `present` has to run before the uses are read.
 */
import { CoinType } from '#consts/CoinType';
import { GlobalCfg } from '#consts/GlobalCfg';
import type { CharRecord } from '#model/CharRecord';
import {
  buttonOf,
  type DrawButton,
  drawIdOf,
  kindOf,
  type UnsealKind,
  unsealDraws,
  unsealKinds,
} from '#rules/unsealDraws';
import { today } from '#standin/server/clock';
import { badgesOf } from '#standin/server/game/badges';
import { draw, type Odds, pick, sharesOf } from '#standin/server/game/chance';
import { createCharacter } from '#standin/server/game/fighters';
import { charge } from '#standin/server/game/shop';
import { keepTreasure } from '#standin/server/game/treasures';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';
import { drawLevels } from '#tools/tables/drawLevels';
import { amulets } from '#tools/tables/items';
import { partners } from '#tools/tables/partners';
import { skills } from '#tools/tables/skills';

const NO_SUCH_DRAW = 8002;
const TOO_OFTEN = 8016;
const NOT_OPEN = 702;
/** Every so many draws of a kind one is at least this good. */
const SURE = { each: 50, quality: 4 };

/** How often a day each button can be used. */
const LIMITS: Record<DrawButton, number> = { btnDraw10: 1, btnDraw20: 3, btnDraw15: 5, btnDraw35: 5 };

/** Leaders, who can't be called, come after the partners. */
const PARTNERS = 60;
/**
 * The cut for partners relies on the order of the keys. `Object.keys` lists whole-number keys in
 * ascending order, wherever they stand in the table.
 */
const pools: Record<UnsealKind, string[]> = {
  partner: Object.keys(partners()).slice(0, PARTNERS),
  skill: Object.keys(skills()),
  amulet: Object.keys(amulets()),
};

type Level = Odds & { min: number; max: number };
const levels: Record<UnsealKind, Record<string, Level>> = drawLevels();

export interface Drawn {
  itemId: string;
  quality: number;
}

interface Draws {
  day: number;
  /** Uses by the draw's id, forgotten at midnight. */
  used: Record<string, number>;
  /** Things drawn of each kind: they make its level. */
  vals: Record<UnsealKind, number>;
}

/**
 * Totals that the player brings along in `unseal` replace the zeros, and kinds missing there stay
 * at 0.
 */
const drawsOf = stateOf(
  ({ unseal }): Draws => ({ day: 0, used: {}, vals: { partner: 0, skill: 0, amulet: 0, ...unseal } }),
);

function present(player: Player): Draws {
  const draws = drawsOf(player);
  // The state is changed in place, so whoever holds it sees the new day too. `vals` isn't touched,
  // as levels outlast midnight.
  if (draws.day !== today()) Object.assign(draws, { day: today(), used: {} });
  return draws;
}

function levelOf(player: Player, kind: UnsealKind): number {
  const val = drawsOf(player).vals[kind];
  // Takes the first level whose `max` isn't below the total, so the table must list its levels in
  // rising order. A total beyond the last one gets the highest level.
  return Number(Object.entries(levels[kind]).find(([, { max }]) => val <= max)?.[0] ?? GlobalCfg.MAX_SLOT_LV);
}

export function unsealInfo(player: Player): object {
  const { used, vals } = present(player);
  const limits = unsealKinds.flatMap((kind) =>
    Object.entries(LIMITS).map(([button, limit]) => {
      const id = drawIdOf(kind, button as DrawButton);
      return [id, { limit, cur: used[id] ?? 0 }];
    }),
  );
  // `vals` is copied, so later draws don't alter an answer already given.
  return { slotVals: { ...vals }, limitVals: Object.fromEntries(limits) };
}

/** The odds of the kind's level and of the next one. */
export function unsealOdds(player: Player, kind: UnsealKind): object {
  const curLv = levelOf(player, kind);
  // At the highest level both sides show the same odds.
  const nextLv = Math.min(GlobalCfg.MAX_SLOT_LV, curLv + 1);
  return { curLv, nextLv, cur: sharesOf(levels[kind][curLv]), next: sharesOf(levels[kind][nextLv]) };
}

/** `given` stands in place of what chance would bring. */
export function unseal(player: Player, drawId: string, given?: Drawn[]) {
  const [button, kind] = [buttonOf(drawId), kindOf(drawId)];
  // Putting the id together again and comparing it refuses ids that merely contain a known button
  // or kind.
  if (!button || drawIdOf(kind, button) !== drawId) throw new Refusal(NO_SUCH_DRAW);
  // No adverts are shown.
  if (button === 'btnDraw20') throw new Refusal(NOT_OPEN);
  const { used, vals } = present(player);
  const limit = LIMITS[button];
  const log = (used[drawId] ?? 0) + 1;
  if (log > limit) throw new Refusal(TOO_OFTEN);
  const { price, count } = unsealDraws[button];
  // Nothing has changed up to here, so a refused draw is free. The use is counted after the
  // charge: if that throws, the day's count stays as it was.
  charge(player, CoinType.DIAMOND, price);
  used[drawId] = log;
  const items = given ?? Array.from({ length: count }, () => drawOne(player, kind));
  // `drawOne` counts its own items, so only given ones are added here; they don't get the sure
  // quality.
  if (given) vals[kind] += given.length;
  keep(player, kind, items);
  const { diamond } = player.player;
  return { slot: vals[kind], limit, log, items, diamond, ...badgesOf(player) };
}

function drawOne(player: Player, kind: UnsealKind): Drawn {
  const { vals } = drawsOf(player);
  // The level is read before this item counts, so a draw of many can change its odds halfway
  // through.
  const quality = 1 + draw(sharesOf(levels[kind][levelOf(player, kind)]));
  // The count runs over all draws of the kind, whatever luck came before: at a total of 49 the
  // next draw is the 50th and is sure, then the 100th. Better luck than the sure quality is kept.
  const isSure = ++vals[kind] % SURE.each === 0;
  return { itemId: pick(pools[kind]), quality: isSure ? Math.max(SURE.quality, quality) : quality };
}

function keep(player: Player, kind: UnsealKind, items: Drawn[]): void {
  // Partners join the reserve as new records of level 1, even if the player has the same one
  // already.
  if (kind === 'partner') player.reserve.push(...items.map(createPartner));
  else for (const { itemId, quality } of items) keepTreasure(player, kind, itemId, quality);
}

const createPartner = ({ itemId, quality }: Drawn): CharRecord => createCharacter(itemId, 1, quality);
