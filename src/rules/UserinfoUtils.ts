import { CharType } from '#consts/CharType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { PropId } from '#consts/PropId';
import { LangResService } from '#framework/LangResService';
import { sendApplyFunc } from '#framework/sceneRouter';
import { AccessoryInfo, type ItemRecord } from '#model/AccessoryInfo';
import { BuildingInfo, type BuildingRecord } from '#model/BuildingInfo';
import type { CharRecord } from '#model/CharRecord';
import { JoinerInfo } from '#model/JoinerInfo';
import { readList, readText, readWhole } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import type { UserInfo } from '#model/UserInfo';
import { BuffUtils } from '#rules/BuffUtils';
import { ProfileSums } from '#rules/ProfileSums';
import { type NumberLike, toNumber } from '#rules/toNumber';

/** What a player owns, as sign-in and reconnect bring it. */
export interface UserData extends Partial<Record<Resource | 'lotteryLv', NumberLike>> {
  horse?: ItemRecord | null;
  amulet?: ItemRecord | null;
  building?: (BuildingRecord | null)[] | null;
  /** The leader and the partners in the team. */
  fighter?: (CharRecord | null)[] | null;
}

type Resource = 'lottery' | 'crew' | 'food' | 'mithril' | 'speedUp' | 'wood' | 'trumpet';

const RESOURCES: Resource[] = ['lottery', 'crew', 'food', 'mithril', 'speedUp', 'wood', 'trumpet'];

/** Where a reward goes, and what the running scene is told of it. */
const REWARDS = new Map<string, [field: Resource | 'gold' | 'diamond', message?: number]>([
  [PropId.GOLD, ['gold', GameConst.COMMON_REFRESH_CURRENCY]],
  [PropId.DIAMOND, ['diamond', GameConst.COMMON_REFRESH_CURRENCY]],
  [PropId.LOTTERY, ['lottery', GameConst.COMMON_REFRESH_LOTTERY]],
  [PropId.CREW, ['crew']],
  [PropId.FOOD, ['food']],
  [PropId.MITHRIL, ['mithril']],
  [PropId.SPEEDUP, ['speedUp']],
  [PropId.WOOD, ['wood']],
  [PropId.TRUMPET, ['trumpet']],
]);

const SKILL_SLOTS = 7;

/** Changes of the profile that concern several of its fields. */
export class UserinfoUtils extends ProfileSums {
  /** Where the profile keeps a reward, if it does. */
  static fieldOf(itemId: string): string | undefined {
    return REWARDS.get(itemId)?.[0];
  }

  /** Those rewards. */
  static get counted(): string[] {
    return [...REWARDS.keys()];
  }

  // ---- The whole profile

  /** Takes over what sign-in or a reconnect brings. A horse, an amulet or a building that it doesn't name stays. */
  static refreshUserData(userInfo: UserInfo, data: UserData | null | undefined): void {
    const { horse, amulet, building, fighter, ...amounts } = data ?? {};
    for (const field of RESOURCES) userInfo[field] = toNumber(amounts[field]);
    userInfo.lotteryLv = readWhole(amounts.lotteryLv, 1);
    if (horse) userInfo.horse = AccessoryInfo.createAccessory(EntityType.HORSE, horse);
    if (amulet) userInfo.amulet = AccessoryInfo.createAccessory(EntityType.AMULET, amulet);
    for (const record of readList(building)) {
      const type = readText(record.type);
      const entry = LangResService.getGameObj(EntityType.BUILDING, type);
      userInfo.buildingInfo[type] = BuildingInfo.getFromCfg(type, record, entry);
    }
    const fighters = readList(fighter);
    const leader = fighters.find(isLeader);
    if (leader) takeLeader(userInfo, leader);
    takeTeam(userInfo, fighters);
    UserinfoUtils.refreshSums(userInfo);
  }

  /** Brings the leader up to date. It stays the same object: a battle may hold it. */
  static refreshLeader(userInfo: UserInfo, record: CharRecord): void {
    takeLeader(userInfo, record);
    UserinfoUtils.refreshSums(userInfo);
  }

  // ---- Team

  static rmTeamMember(userInfo: UserInfo, id: string): void {
    const index = userInfo.team.map((member) => member.id).lastIndexOf(id);
    if (index < 0) return;
    const [member] = userInfo.team.splice(index, 1);
    BuffUtils.rmAffixes(userInfo, member);
  }

  static addTeamMember(userInfo: UserInfo, joiner: JoinerInfo): void {
    BuffUtils.addAffixes(userInfo, joiner);
    userInfo.team.push(joiner);
  }

  /** Brings a member up to date, in his place; a newcomer comes last. */
  static refreshTeam(userInfo: UserInfo, id: string, record: CharRecord): void {
    const known = userInfo.team.some((member) => member.id === id);
    const member = takeMember(userInfo, { ...record, id });
    if (!known) userInfo.team.push(member);
    UserinfoUtils.refreshSums(userInfo);
  }

  /** Makes the team anew from a list of all characters. */
  static refreshAllTeamMember(userInfo: UserInfo, records: (CharRecord | null)[]): void {
    takeTeam(
      userInfo,
      readList(records).filter((record) => toNumber(record.isFight) === 1),
    );
    UserinfoUtils.refreshSums(userInfo);
  }

  static getMember(userInfo: UserInfo, id: string): JoinerInfo | undefined {
    return userInfo.team.find((member) => member.id === id);
  }

  // ---- Skills, buildings, horse and amulet

  /** Gives the leader those of the skills that are equipped. */
  static refreshSkill(userInfo: UserInfo, skills: SkillInfo[]): void {
    const equipped = readList(skills).filter((skill) => toNumber(skill.isFight));
    userInfo.leader?.skills.splice(0, Number.POSITIVE_INFINITY, ...equipped);
    UserinfoUtils.refreshSums(userInfo);
  }

  static refreshBuilding(userInfo: UserInfo, building: BuildingInfo): void {
    userInfo.buildingInfo[building.type] = building;
    UserinfoUtils.refreshSums(userInfo);
  }

  static refreshHorse(userInfo: UserInfo, horse: AccessoryInfo | null): void {
    changeGear(userInfo, 'horse', horse);
  }

  static refreshAmulet(userInfo: UserInfo, amulet: AccessoryInfo | null): void {
    changeGear(userInfo, 'amulet', amulet);
  }

  // ---- Questions

  /** The number of slots that hold a skill. */
  static getSkillsVal(skills: SkillInfo[]): number {
    return skills.filter(({ itemId }) => itemId && String(itemId) !== '-1').length;
  }

  /** Whether no slot is left, however high the leader's level. */
  static hasAllSkills(skills: SkillInfo[]): boolean {
    return UserinfoUtils.getSkillsVal(skills) >= SKILL_SLOTS;
  }

  /** Whether the leader has a free slot and a skill to put there. A slot opens every ten levels. */
  static chkUnFight(lv: number, skills: SkillInfo[], owned: number): boolean {
    const filled = UserinfoUtils.getSkillsVal(skills);
    return filled < Math.min(SKILL_SLOTS, Math.ceil((lv + 1) / 10)) && owned > filled;
  }

  /** Whether somebody at rest is of a better quality than somebody in the team. */
  static chkQuailtyFight(records: CharRecord[]): boolean {
    const qualities = (isFight: number) =>
      records.filter((record) => toNumber(record.isFight) === isFight).map(({ quality }) => toNumber(quality));
    return Math.max(0, ...qualities(0)) > Math.min(99, ...qualities(1));
  }

  // ---- Rewards

  /** Adds a resource. What the profile doesn't count changes nothing. */
  static refreshBonus(userInfo: UserInfo, itemId: string | number, val: NumberLike): void {
    const id = String(itemId);
    if (id === PropId.SHIELD) sendApplyFunc(GameConst.COMMON_REFRESH_SHIELD, toNumber(val));
    const [field, message] = REWARDS.get(id) ?? [];
    if (field) userInfo[field] = toNumber(userInfo[field]) + toNumber(val);
    if (message) sendApplyFunc(message);
  }
}

function isLeader(record: CharRecord): boolean {
  return toNumber(record.leader) === 1;
}

function takeTeam(userInfo: UserInfo, records: CharRecord[]): void {
  const ids = records.map(({ id }) => readText(id));
  userInfo.team = records
    .filter((record, index) => !isLeader(record) && (!ids[index] || ids.indexOf(ids[index]) === index))
    .map((record) => takeMember(userInfo, record));
}

/** Whoever is in the team stays the same object: a battle may hold it. */
function takeMember(userInfo: UserInfo, record: CharRecord): JoinerInfo {
  const id = readText(record.id);
  const member = userInfo.team.find((one) => id && one.id === id);
  member?.refresh(userInfo, record);
  return member ?? JoinerInfo.createData(userInfo, CharType.CHAR, record);
}

function takeLeader(userInfo: UserInfo, record: CharRecord): void {
  userInfo.leader ??= new JoinerInfo();
  userInfo.leader.refresh(userInfo, record, [userInfo.horse, userInfo.amulet], userInfo.leader.id);
  userInfo.leader.leader = 1;
}

function changeGear(userInfo: UserInfo, kind: 'horse' | 'amulet', item: AccessoryInfo | null): void {
  userInfo.leader?.changeGear(userInfo[kind], item);
  userInfo[kind] = item;
  UserinfoUtils.refreshSums(userInfo);
}
