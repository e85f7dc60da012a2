import { EntityType } from '#consts/EntityType';
import type { JoinerType } from '#consts/JoinerType';
import type { PartnerRecord } from '#display/partnerCell';
import { getQualityName } from '#display/qualities';
import { nameOf } from '#display/texts';
import type { CharRecord } from '#model/CharRecord';
import { type Id, readText } from '#model/readRecord';
import { type NumberLike, toNumber } from '#rules/toNumber';

/** A partner whom a member shares with the clan. */
export interface Listing extends CharRecord {
  listingId?: Id;
  isMine?: unknown;
  ownerName?: string;
  addHp?: NumberLike;
  addAtk?: NumberLike;
  addDef?: NumberLike;
  addAgility?: NumberLike;
  addFortune?: NumberLike;
  addWisdom?: NumberLike;
}

export interface ArenaData {
  items?: (Listing | null)[];
  /** Whom the player has borrowed, here or from a friend. */
  external?: Listing | null;
}

export interface ShareData {
  items?: (ShareCandidate | null)[];
  /** How many more partners the player may share. */
  remaining?: unknown;
}

export interface ShareCandidate extends PartnerRecord {
  id?: Id;
}

/** Of one job, or all; of the player alone, or of everybody. */
export interface ArenaFilter {
  type: JoinerType | '';
  mine?: boolean;
}

/** "传奇岳停云" */
export function titleOf({ itemId, quality }: PartnerRecord): string {
  return (getQualityName(toNumber(quality)) ?? '') + nameOf(EntityType.PARTNER, readText(itemId));
}

/** "陆沉舟 的传奇岳停云" */
export const ownedTitle = (listing: Listing): string => `${readText(listing.ownerName)} 的${titleOf(listing)}`;
