/*
 * Turns a clan event into a sentence from the 'common' texts and words the names, ranks and review
 * states shown around it. Formatting fills texts twice: first the phrase for item and quantity,
 * then the sentence that may contain it. Event data is read leniently, so missing or odd values
 * become defaults or an "unknown" text.
 */
import { ClanEventReviewDecision } from '#consts/ClanEventReviewDecision';
import { ClanRole } from '#consts/ClanRole';
import { EntityType } from '#consts/EntityType';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { isRecord } from '#framework/parseRecord';
import { readText, readWhole } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';
import type { ClanEvent } from '#social/clan/event/events';
import { goodsName } from '#social/clan/goods/goods';

/**
 * The words here and in the statuses are endings of text keys, not what the player reads.
 */
const roles: Record<number, string> = {
  [ClanRole.LEADER]: 'Leader',
  [ClanRole.ELDER]: 'Elder',
  [ClanRole.MEMBER]: 'Member',
};
const statuses: Record<string, string> = { PENDING: 'Pending', REJECTED: 'Rejected', APPROVED: 'Approved' };

const uiText = (key: string): string => LangResService.getGameUI('common', key);

/** Puts what has happened in the clan into words. */
export class ClanEventMessageFormatter {
  static format({ messageCode, messageParams, initiator }: ClanEvent): string {
    // Parameters that are no record, such as the text 'none', count as empty.
    const given = isRecord(messageParams) ? messageParams : {};
    // A quantity of 0 or none at all counts as 1, and so takes the wording for a single item.
    const quantity = readWhole(given.quantity, 1);
    const quality = readWhole(given.quality, 1);
    // The raw parameters come first so that the cleaned values replace them. An actor named there
    // goes before the initiator.
    const params = {
      ...given,
      actorName: ClanEventMessageFormatter.memberName(readText(given.actorName) || initiator?.playerName),
      targetName: ClanEventMessageFormatter.memberName(given.targetName),
      publisherName: ClanEventMessageFormatter.memberName(given.publisherName),
      contribution: readWhole(given.contribution),
      expectedContribution: readWhole(given.expectedContribution),
      quantity,
      quality,
      itemName: ClanEventMessageFormatter.itemName(given.itemType, given.itemId, quality),
    };
    const itemQuantityText = fill(quantity === 1 ? 'itemSingleQuantity' : 'itemQuantity', params);
    return fill(readText(messageCode) || 'clanEventUnknown', { ...params, itemQuantityText });
  }

  static memberName(name: unknown): string {
    return readText(name) || uiText('clanEventUnknownMember');
  }

  static rankName(role: unknown): string {
    return uiText(`clanEventRole${roles[toNumber(role)] ?? 'Unknown'}`);
  }

  static reviewStatus(status: unknown): string {
    // An unknown status gives an empty text, which the event rows take as no status.
    const word = statuses[readText(status)];
    return word ? uiText(`clanEventReview${word}`) : '';
  }

  static decisionTitle(decision: ClanEventReviewDecision): string {
    return uiText(`clanEventDecision${decision === ClanEventReviewDecision.REJECT ? 'Reject' : 'Approve'}`);
  }

  static itemName(type: unknown, id: unknown, quality: number): string {
    const [kind, itemId] = [readText(type), readText(id)];
    const name = goodsName({ type: kind, itemId });
    // Goods without a name are told by their id: pill 5 reads 未知物品（5）.
    if (!name) return fill('itemUnknown', { itemId });
    // Herbs alone carry their quality before the name: quality 2 gives 中品青灵草.
    return kind === EntityType.HERB ? uiText(`herbQuality${quality}`) + name : name;
  }
}

function fill(key: string, params: object): string {
  return App.StringUtils.replaceParam(uiText(key), params);
}
