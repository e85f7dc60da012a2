import { CharType } from '#consts/CharType';
import { EntityStatus } from '#consts/EntityStatus';
import { EntityType } from '#consts/EntityType';
import { JoinerStatus } from '#consts/JoinerStatus';
import { Log } from '#framework/Log';
import { AccessoryInfo, type ItemRecord } from '#model/AccessoryInfo';
import type { CharRecord } from '#model/CharRecord';
import { readList, readText, readWhole } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import type { UserInfo } from '#model/UserInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { affixesOf, copyAffixes } from '#rules/affixes';
import { BuffUtils } from '#rules/BuffUtils';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { EquipmentUtils } from '#rules/EquipmentUtils';
import { ItemUtils } from '#rules/ItemUtils';
import { toNumber } from '#rules/toNumber';

const CATALOGUES: Record<CharType, string> = {
  [CharType.CHAR]: EntityType.PARTNER,
  [CharType.MONSTER]: EntityType.MONSTER,
};

/** Beside life. A horse and an amulet add to all of them, equipment only to attack and defence. */
const STATS = ['atk', 'def', 'agility', 'fortune', 'wisdom'] as const;
const EQUIPMENT_STATS = ['atk', 'def'] as const;
type Stat = (typeof STATS)[number];

/** A character or a monster: who it is, what it can do and what it wears. */
export class Character {
  charType: CharType = CharType.CHAR;
  id = '';
  itemId = '';
  unionId = '';
  name = '';
  /** The job, a `JoinerType`. */
  type = '';
  /** Where it is stationed. */
  city = '';
  status: JoinerStatus = JoinerStatus.NORMAL;
  /** 1 for a player's leader. */
  leader = 0;
  /** 1 for a member of the team. */
  isFight = 0;
  lv = 1;
  exp = 0;
  quality = 1;
  /** Pieces held toward the next level. */
  val = 0;
  duration = 0;
  scaleX = 1;
  total = 0;
  skills: SkillInfo[] = [];
  /** By `EquipmentName`. */
  equipments: Record<string, AccessoryInfo> = {};

  // Stats, and what the percentages of the profile add. Only `maxHp` includes its add-on.
  maxHp = 0;
  hp = 0;
  addHp = 0;
  atk = 0;
  addAtk = 0;
  def = 0;
  addDef = 0;
  agility = 0;
  addAgility = 0;
  fortune = 0;
  addFortune = 0;
  wisdom = 0;
  addWisdom = 0;

  // Its own affixes
  buff1 = '';
  buff1Val = 0;
  buff2 = '';
  buff2Val = 0;
  buff3 = '';
  buff3Val = 0;
  /** Those of its affixes that are timed debuffs. */
  debuffV2s: Record<string, number> = {};

  // Lent by or to somebody
  clanShared = false;
  externalSourceType = '';
  externalOwnerName = '';
  externalOwnerPlayerId = '';
  externalReferenceId = '';

  /** Takes over a record of the server, which may lack anything. */
  refresh(
    userInfo: UserInfo,
    given: CharRecord | null | undefined,
    accessories?: (AccessoryInfo | null)[] | null,
    fallbackId = '',
  ): void {
    const record = given ?? {};
    this.id = readText(record.id) || fallbackId;
    this.itemId = readText(record.itemId);
    this.unionId = readText(record.unionId);
    this.name = ItemUtils.getVal<string>(CATALOGUES[this.charType], this.itemId, 'name') ?? '';
    this.scaleX = toNumber(ItemUtils.getVal(CATALOGUES[this.charType], this.itemId, 'scaleX')) || 1;
    this.type = readText(record.type);
    this.city = readText(record.city);
    this.status = toNumber(record.status) === EntityStatus.STATION ? JoinerStatus.STATION : JoinerStatus.NORMAL;
    this.leader = toNumber(record.leader);
    this.isFight = toNumber(record.isFight);
    this.lv = readWhole(record.lv, 1);
    this.exp = readWhole(record.exp);
    this.quality = readWhole(record.quality, 1, 10);
    this.val = toNumber(record.val);
    this.duration = toNumber(record.duration);
    this.skills = readList(record.skills);

    this.maxHp = this.hp = Math.max(0, toNumber(record.hp));
    for (const stat of STATS) this[stat] = toNumber(record[stat]);
    this.addHp = this.addAtk = this.addDef = this.addAgility = this.addFortune = this.addWisdom = 0;

    this.clanShared = record.clanShared === true;
    this.externalSourceType = readText(record.externalSourceType);
    this.externalOwnerName = readText(record.externalOwnerName);
    this.externalOwnerPlayerId = readText(record.externalOwnerPlayerId);
    this.externalReferenceId = readText(record.externalReferenceId);

    this.createEquipments(userInfo, record.equipment);
    this.createAccesstory(userInfo, accessories);
    copyAffixes(this, record, 3, true);
    this.debuffV2s = {};
    for (const [id, value] of affixesOf(record)) this.loadDebuffV2(id, value);

    const total = toNumber(record.total, -1);
    this.total = total >= 0 ? total : AccessoryUtils.calTotal(this);
  }

  loadDebuffV2(id: string, value: number): void {
    if (DebuffV2Utils.isEffect(id) && value > 0) this.debuffV2s[id] = value;
  }

  /** Puts on all pieces of a record. */
  createEquipments(userInfo: UserInfo, equipment: CharRecord['equipment']): void {
    this.equipments = {};
    for (const record of Object.values(equipment ?? {})) this.wear(userInfo, record);
  }

  /** Adds what a horse and an amulet grant. */
  createAccesstory(userInfo: UserInfo, items: (AccessoryInfo | null)[] | null | undefined): void {
    for (const item of readList(items)) {
      this.changeGear(null, item);
      BuffUtils.addAffixes(userInfo, item);
    }
  }

  /** Takes off what the old item adds, and adds what the new one does. Nobody dies of it. */
  changeGear(old: AccessoryInfo | null | undefined, item: AccessoryInfo | null, stats: readonly Stat[] = STATS): void {
    const change = (stat: 'hp' | Stat) => (item?.[stat] ?? 0) - (old?.[stat] ?? 0);
    const least = Math.min(1, this.hp);
    this.maxHp += change('hp');
    this.hp += change('hp');
    for (const stat of stats) this[stat] += change(stat);
    if (old) this.hp = Math.min(this.maxHp, Math.max(least, this.hp));
  }

  addExp(exp: number): number {
    this.exp += exp;
    return this.exp;
  }

  getHp(): number {
    return this.hp + this.addHp;
  }

  getAtk(): number {
    return this.atk + this.addAtk;
  }

  getDef(): number {
    return this.def + this.addDef;
  }

  getWisdom(): number {
    return this.wisdom + this.addWisdom;
  }

  getAgility(): number {
    return this.agility + this.addAgility;
  }

  getFortune(): number {
    return this.fortune + this.addFortune;
  }

  showTotal(): void {
    if (!this.leader) return;
    const { maxHp: hp, atk, def, agility, fortune, addHp, addAtk, addDef, addAgility, addFortune, total } = this;
    const shown = { hp, atk, def, agility, fortune, addHp, addAtk, addDef, addAgility, addFortune, total };
    const texts = Object.entries(shown).map(([name, value]) => `${name}:${value}`);
    Log.i4Str(texts.join());
  }

  /** Puts a piece into its slot. Its affixes count in place of those of the old piece. */
  protected wear(userInfo: UserInfo, record: ItemRecord | null): void {
    const item = AccessoryInfo.createAccessory(EntityType.EQUIPMENT, record);
    const slot = item && EquipmentUtils.getNameByItemId(item.itemId);
    if (!slot) return;
    const old = this.equipments[slot];
    this.equipments[slot] = item;
    this.changeGear(old, item, EQUIPMENT_STATS);
    if (old) BuffUtils.rmAffixes(userInfo, old);
    BuffUtils.addAffixes(userInfo, item);
  }
}
