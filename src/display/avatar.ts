/*
 * Works out which head picture a player has and fills avatar blocks with it, together with the
 * name, power and level. The leader's id, the gender and the stored head are asked in that order
 * for a category, and the category's list of heads then decides whether the stored head is
 * accepted. The entry variant runs the plain filling first and sets its badge afterwards, and the
 * badge can also be refreshed alone. A missing block or profile changes no text or picture, though
 * a missing profile hides the badge.
 */
import { Gender } from '#consts/Gender';
import { shortNumber } from '#display/texts';
import { LangResService } from '#framework/LangResService';
import { showLevel } from '#framework/levelBar';
import { type Id, readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { canBreakCultivation } from '#rules/cultivation';
import type { ComponentMap } from '#ui/ComponentMap.gen';

type AvatarBlock = ComponentMap['avatarBlock'] | null | undefined;
type Profile = UserInfo | null | undefined;
type HeadCategory = 'female' | 'male';

/**
 * Both patterns are anchored, so only whole ids match: 102800 to 102804, and 102901 to 102904.
 */
const leaderIds: Record<HeadCategory, RegExp> = { female: /^10280[0-4]$/, male: /^10290[1-4]$/ };
const standardHeads: Record<HeadCategory, string> = { female: '102800', male: '102901' };

// ---- Head

export function getPlayerHeadCategory({ leader, gender, head }: UserInfo): HeadCategory {
  // Without a leader this is the text "undefined", which neither pattern matches, so the gender
  // decides next.
  const leaderId = String(leader?.itemId);
  if (leaderIds.female.test(leaderId)) return 'female';
  if (leaderIds.male.test(leaderId)) return 'male';
  if (gender === Gender.FEMALE || gender === Gender.MALE) return gender;
  // The last resort: a head outside the female list, or none at all, counts as male.
  return headsOf('female').includes(String(head)) ? 'female' : 'male';
}

/** The heads that the player may choose. */
export function getPlayerHeadIds(userInfo: UserInfo): string[] {
  return headsOf(getPlayerHeadCategory(userInfo));
}

/** The chosen head, before that the leader's own, or one that fits. */
export function getEffectivePlayerHead(userInfo: UserInfo): string {
  const heads = getPlayerHeadIds(userInfo);
  // An unset head or a numeric 0 gives way to the leader's id, so head 0 with leader 102803 tries
  // 102803.
  const chosen = String(userInfo.head || userInfo.leader?.itemId);
  return heads.includes(chosen) ? chosen : (heads[0] ?? standardHeads[getPlayerHeadCategory(userInfo)]);
}

/** The picture of another player's head. His word for it is a number: any other one could name the administration's. */
export function headPicture(head: Id | null | undefined): string {
  const id = readText(head);
  return /^\d+$/.test(id) ? `avatar${id}` : '';
}

function headsOf(category: HeadCategory): string[] {
  // The table may hold numbers, while callers compare with text; unconverted, 102800 would not be
  // found as "102800".
  return (LangResService.getGameObjs<(string | number)[]>('head')?.[category] ?? []).map(String);
}

// ---- Block with name, level and power

export function setAvatar(block: AvatarBlock, userInfo: Profile): void {
  if (!block || !userInfo) return;
  block.get('txtName').text = userInfo.playerName;
  block.get('txtTotal').text = shortNumber(userInfo.total);
  block.get('cmpHead').get('loadAvatar').src = `avatar${getEffectivePlayerHead(userInfo)}`;
  const { leader } = userInfo;
  // Without a leader the level and the experience bar keep what they showed before.
  if (!leader) return;
  block.get('txtLv').text = `${leader.lv}级`;
  showLevel(block.get('progExp'), leader.lv, leader.exp);
}

/** As `setAvatar`, with the badge. */
export function setEntryAvatar(block: AvatarBlock, userInfo: Profile): void {
  setAvatar(block, userInfo);
  refreshEntryAvatarTip(block, userInfo);
}

export function refreshEntryAvatarTip(block: AvatarBlock, userInfo: Profile): void {
  const tip = block?.find('imgTip');
  if (tip) tip.visible = shouldShowEntryAvatarTip(userInfo);
}

export function shouldShowEntryAvatarTip(userInfo: Profile): boolean {
  if (!userInfo) return false;
  return userInfo.amuletUpdate === 1 || userInfo.skillUpdate === 1 || canBreakCultivation(userInfo);
}
