/*
 * Lets members water the clan's tree, whose growth raises the level of the clan itself. Drops come
 * from the player's bag, growth is kept for the clan, and the level in turn sets the bonuses of
 * the formation.
 */
import { bagOf, putIntoBag, takeFromBag } from '#standin/server/game/bag';
import { balanceOf, type Clan, changeBalance, requireClan } from '#standin/server/game/clan/clans';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const [TOO_FEW_DROPS, HIGHEST_REACHED] = [39030, 39031];
const DROPS = '703017';
const HIGHEST_LV = 10;
const NEED_PER_LV = 500;
const GROWTH = 200;
const THANKS = 10;

const needOf = ({ lv }: Clan): number => NEED_PER_LV * lv;

/**
 * Starts at 65 percent of what the level needs at the first look: 975 of 1500 at level 3.
 */
const growthOf = stateOf((clan: Clan) => ({ exp: 0.65 * needOf(clan) }));
/** Who looks at the tree for the first time gets some. */
const gift = stateOf((player) => {
  putIntoBag(player, DROPS, 36);
  return {};
});

function dropsOf(player: Player) {
  gift(player);
  return bagOf(player).find(({ itemId }) => itemId === DROPS);
}

/** The clan has the level of its tree. */
export function describeTree(player: Player): object {
  const { clan } = requireClan(player);
  const count = dropsOf(player)?.val ?? 0;
  return {
    level: clan.lv,
    maxLevel: HIGHEST_LV,
    treeExp: growthOf(clan).exp,
    needExp: needOf(clan),
    waterCount: String(count),
    canWater: count > 0 && clan.lv < HIGHEST_LV,
  };
}

export function waterTree(player: Player): object {
  const { clan } = requireClan(player);
  const [drops, growth] = [dropsOf(player), growthOf(clan)];
  if (clan.lv >= HIGHEST_LV) throw new Refusal(HIGHEST_REACHED);
  if (!drops) throw new Refusal(TOO_FEW_DROPS);
  takeFromBag(player, drops, 1);
  growth.exp += GROWTH;
  changeBalance(clan, player.id, THANKS);
  const leveledUp = growth.exp >= needOf(clan);
  if (leveledUp) {
    // Must happen before the level rises, because needOf reads it. At level 3, 1400 grows to 1600,
    // 1500 are spent, and 100 carry over to level 4.
    growth.exp -= needOf(clan);
    clan.lv++;
  }
  return { ...describeTree(player), leveledUp, contributionBalance: balanceOf(clan, player) };
}

export function describeFormation(player: Player): object {
  const { lv } = requireClan(player).clan;
  // All values grow evenly with the level: level 3 gives 300, 250 and 190 for the first three.
  return {
    level: lv,
    hpBonusBps: 100 * lv,
    atkBonusBps: 80 * lv + 10,
    defBonusBps: 62 * lv + 4,
    clanBeastBossAtkReductionBps: 125 * lv,
    realmBreakThunderAtkReductionBps: 156 * lv + 2,
  };
}
