/*
 * Turns partners into pieces for another partner, who receives them in `val`; those given away are
 * dismissed. It works in two ways: `inherit` feeds one heir with partners the player has picked,
 * at most on one day each, and `inheritAll` gives away the free ones of a quality, each to the
 * best of his job. Both have an offer that can be shown beforehand and that follows the same
 * selection. Gold is paid before anyone is dismissed.
 */
import { PropId } from '#consts/PropId';
import type { CharRecord } from '#model/CharRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { toNumber } from '#rules/toNumber';
import { today } from '#standin/server/clock';
import { isBorrowed, isFree } from '#standin/server/game/lending';
import { dismiss, partnersOf } from '#standin/server/game/partners';
import { findPartner } from '#standin/server/game/stations';
import { pay } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const NOT_ENOUGH_GOLD = 8003;
const CHANGED = 29009;
const BORROWED = 29034;
const TODAY_ALREADY = 29035;
const GOLD_PER_QUALITY = 10_000;

/** On which day somebody has last inherited by the player's choice. */
const lastDays = stateOf(() => new Map<CharRecord, number>());

const qualityOf = ({ quality }: CharRecord) => toNumber(quality, 1);

/** Half of the pieces that have gone into his levels, and all that are left over, and he himself. */
function worthOf(char: CharRecord): number {
  // At level 1 nothing has been spent, so only the quality and the leftover pieces count. If a
  // partner of quality 2 at level 3 had needed 10 and 15 pieces, with 4 left over, he would be
  // worth 2 + 4 + 13 = 19, as half of 25 is rounded up.
  const lv = toNumber(char.lv, 1);
  const spent = Array.from({ length: lv - 1 }, (_, below) =>
    AccessoryUtils.calLvUpNeedVal(qualityOf(char), below + 1),
  ).reduce((sum, need) => sum + need, 0);
  return qualityOf(char) + toNumber(char.val) + Math.ceil(spent / 2);
}

function priceOf(chars: CharRecord[]): number {
  // One of quality 3 and one of quality 1 cost 40,000 together.
  return chars.reduce((sum, char) => sum + GOLD_PER_QUALITY * qualityOf(char), 0);
}

/** Gives the pieces that the heir has gained. */
function feed(player: Player, heir: CharRecord, chars: CharRecord[]): number {
  // The worth is added up while the partners are still there, before the loop dismisses them.
  const gained = chars.reduce((sum, char) => sum + worthOf(char), 0);
  for (const char of chars) dismiss(player, char);
  heir.val = toNumber(heir.val) + gained;
  return gained;
}

// ---- Into one

function findHeir(player: Player, id: string): CharRecord {
  const heir = findPartner(player, id);
  if (isBorrowed(heir)) throw new Refusal(BORROWED);
  if (heir.leader || heir.clanShared) throw new Refusal(CHANGED);
  if (lastDays(player).get(heir) === today()) throw new Refusal(TODAY_ALREADY);
  return heir;
}

/** Whom the player may give away for him: nobody better than he. */
export function offerFor(player: Player, id: string): CharRecord[] {
  // The heir is checked here as well, so someone who has inherited today gets a refusal and not an
  // empty list.
  const heir = findHeir(player, id);
  return player.reserve.filter((char) => char !== heir && isFree(char) && qualityOf(char) <= qualityOf(heir));
}

export function inherit(player: Player, id: string, ids: string[]): { char: CharRecord; addVal: number } {
  const char = findHeir(player, id);
  const chosen = offerFor(player, id).filter((one) => ids.includes(String(one.id)));
  // An id that is no longer on offer, or is given twice, makes the lengths differ. The whole
  // request is then refused, and nothing has been paid.
  if (!chosen.length || chosen.length !== ids.length) throw new Refusal(CHANGED);
  pay(player, [{ itemId: PropId.GOLD, val: priceOf(chosen) }], NOT_ENOUGH_GOLD);
  // The day is noted only once the payment has gone through.
  lastDays(player).set(char, today());
  return { char, addVal: feed(player, char, chosen) };
}

// ---- All of a quality

/** Those of the quality whom nobody needs go to the best of their job. He stays himself. */
function plan(player: Player, quality: number): Map<CharRecord, CharRecord[]> {
  const own = partnersOf(player).filter((char) => !isBorrowed(char) && !char.clanShared);
  const best = (type: CharRecord['type']) =>
    own
      .filter((char) => char.type === type)
      .sort((a, b) => qualityOf(b) - qualityOf(a) || toNumber(b.lv) - toNumber(a.lv))[0];
  const heirs = new Map<CharRecord, CharRecord[]>();
  for (const char of own) {
    const heir = best(char.type);
    // The best of a job is never given away, even if he is of this quality himself, so no heir can
    // be dismissed while others are fed to him. With qualities 4, 2 and 2 in a job, a plan for 2
    // sends both of the lower ones to the first.
    if (char === heir || qualityOf(char) !== quality || !isFree(char)) continue;
    heirs.set(heir, [...(heirs.get(heir) ?? []), char]);
  }
  return heirs;
}

export function offerAll(player: Player, quality: number): { gold: number; costCount: number } {
  const chosen = [...plan(player, quality).values()].flat();
  return { gold: priceOf(chosen), costCount: chosen.length };
}

export function inheritAll(player: Player, quality: number): { costCount: number; inheritChars: CharRecord[] } {
  const heirs = plan(player, quality);
  // This makes the plan a second time from the same state, so price and count fit `heirs`. It must
  // happen before the feeding, which changes who is there.
  const { gold, costCount } = offerAll(player, quality);
  pay(player, [{ itemId: PropId.GOLD, val: gold }], NOT_ENOUGH_GOLD);
  // The day of inheriting is neither looked at nor set here, so this way leaves an heir free for
  // `inherit` on the same day.
  for (const [heir, chars] of heirs) feed(player, heir, chars);
  return { costCount, inheritChars: [...heirs.keys()] };
}
