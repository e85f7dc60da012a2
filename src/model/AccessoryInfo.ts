import { type Id, readText, readWhole } from '#model/readRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { type Affixed, copyAffixes } from '#rules/affixes';
import { ItemUtils } from '#rules/ItemUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';

/** An owned item as the server sends it. */
export interface ItemRecord extends Affixed {
  id?: Id;
  itemId?: Id;
  lv?: NumberLike;
  quality?: NumberLike;
  /** Pieces held toward the next level. */
  val?: NumberLike;
  /** 1 while the leader wears or rides it. */
  isFight?: NumberLike | boolean;
  hp?: NumberLike;
  atk?: NumberLike;
  def?: NumberLike;
  wisdom?: NumberLike;
  agility?: NumberLike;
  fortune?: NumberLike;
  talent?: NumberLike;
  /** Growth a level. */
  increase?: NumberLike;
  /** An `EntityStatus`. */
  status?: NumberLike;
  /** What an upgrade still takes. */
  duration?: NumberLike;
}

/** A piece of equipment, a horse or an amulet that somebody owns. */
export class AccessoryInfo {
  /** An `EntityType`. */
  type = '';
  id = '';
  itemId = '';
  name = '';
  lv = 0;
  quality = 1;
  /** Its combat power. */
  total = 0;
  hp = 0;
  atk = 0;
  def = 0;
  talent: string | number = 0;
  buff1 = '';
  buff1Val = 0;
  buff2 = '';
  buff2Val = 0;
  buff3 = '';
  buff3Val = 0;
  buff4 = '';
  buff4Val = 0;
  buffInfos: unknown[] = [];
  status = 0;
  /** Pieces held toward the next level. */
  val = 0;
  /** 1 while the leader wears or rides it. */
  isFight = 0;
  duration = 0;
  increase: string | number = 0;
  wisdom = 0;
  agility = 0;
  fortune = 0;

  /** An item for a list, with its state and every affix that the server names. */
  static getFromCfg(type: string, record: ItemRecord, entry: { name?: string } | null | undefined): AccessoryInfo {
    const item = read(type, record);
    item.name = entry?.name ?? '';
    item.status = readWhole(record.status);
    item.duration = toNumber(record.duration);
    item.increase = record.increase ?? 0;
    copyAffixes(item, record, 4, true);
    item.total = AccessoryUtils.calTotal(item);
    return item;
  }

  /** An item that somebody wears or rides; none when the record names no item. */
  static createAccessory(type: string, record: ItemRecord | null | undefined): AccessoryInfo | null {
    if (!record?.itemId) return null;
    const item = read(type, record);
    item.name = ItemUtils.getVal<string>(type, item.itemId, 'name') ?? '';
    copyAffixes(item, record, 4);
    item.total = AccessoryUtils.calTotal(item);
    return item;
  }
}

function read(type: string, record: ItemRecord): AccessoryInfo {
  return Object.assign(new AccessoryInfo(), {
    type,
    id: readText(record.id),
    itemId: readText(record.itemId),
    lv: readWhole(record.lv),
    quality: readWhole(record.quality, 1, 10),
    val: toNumber(record.val),
    isFight: toNumber(record.isFight),
    hp: toNumber(record.hp),
    atk: toNumber(record.atk),
    def: toNumber(record.def),
    wisdom: toNumber(record.wisdom),
    agility: toNumber(record.agility),
    fortune: toNumber(record.fortune),
    talent: record.talent ?? 0,
  });
}
