import { BuffType } from '#consts/BuffType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { platform } from '#engine/platform';
import { LangResService } from '#framework/LangResService';
import { Log } from '#framework/Log';
import { RandomUtils } from '#framework/RandomUtils';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { type Affixed, affixesOf } from '#rules/affixes';
import { CombatBuffUtils } from '#rules/CombatBuffUtils';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { roundUp } from '#rules/roundUp';
import { toNumber } from '#rules/toNumber';

export type BuffMap = Record<string, number>;

/** A chance of its own that a skill adds to those of the actor. */
export interface SkillProp {
  type?: string;
  val?: number | string;
}

const WORN_AFFIXES = 2;

/** Worn pieces and partners whose affixes the profile's maps hold now: a rebuild leaves the partners out. */
const addedSinceRebuild = new WeakMap<UserInfo, Set<Affixed>>();

/** The player's affix sums, and the chance rolls of a hit. */
export class BuffUtils {
  /** Fills the profile's maps anew from horse, amulet, buildings and the leader's equipment. */
  static refreshAllBuff(userInfo: UserInfo): void {
    BuffUtils.clearBuff(userInfo);
    const affixes = [
      ...affixesOf(userInfo.horse, 3),
      ...affixesOf(userInfo.amulet),
      ...Object.values(userInfo.buildingInfo).flatMap((building) => affixesOf(building, 2)),
    ];
    for (const [id, value] of affixes) BuffUtils.setBuff(userInfo, id, value);
    for (const piece of Object.values(userInfo.leader?.equipments ?? {})) BuffUtils.addAffixes(userInfo, piece);
  }

  static setBuff(userInfo: UserInfo, id: string, value: number): void {
    const buffs = BuffUtils.getBuffMap(userInfo, id);
    if (buffs) buffs[id] = toNumber(buffs[id]) + toNumber(value);
  }

  /** The map that a buff counts in; none for those of buildings and for unknown ones. */
  static getBuffMap(userInfo: UserInfo, id: string): BuffMap | null {
    if (DebuffV2Utils.isEffect(id)) return userInfo.debuffV2s;
    switch (styleOf(id)) {
      case 'prop':
        return userInfo.propBuffs;
      case 'atk':
      case 'def':
        return userInfo.actBuffs;
      case 'debuff':
        return userInfo.debuffV2s;
      default:
        return null;
    }
  }

  static rmBuff(userInfo: UserInfo, id: string, value: number): void {
    const buffs = BuffUtils.getBuffMap(userInfo, id);
    if (buffs?.[id]) subtract(buffs, id, toNumber(value));
  }

  static addBuff(userInfo: UserInfo, id: string, value: number): void {
    BuffUtils.setBuff(userInfo, id, value);
  }

  /** Adds the affixes of a worn piece of equipment or a partner. */
  static addAffixes(userInfo: UserInfo, source: Affixed): void {
    for (const [id, value] of affixesOf(source, WORN_AFFIXES)) BuffUtils.addBuff(userInfo, id, value);
    const added = addedSinceRebuild.get(userInfo) ?? new Set();
    addedSinceRebuild.set(userInfo, added.add(source));
  }

  /** Takes back what `addAffixes` has added, if no rebuild has done so: the rest belongs to horse, amulet and buildings. */
  static rmAffixes(userInfo: UserInfo, source: Affixed): void {
    if (!addedSinceRebuild.get(userInfo)?.delete(source)) return;
    for (const [id, value] of affixesOf(source, WORN_AFFIXES)) BuffUtils.rmBuff(userInfo, id, value);
  }

  static clearBuff(userInfo: UserInfo): void {
    userInfo.actBuffs = {};
    userInfo.propBuffs = {};
    userInfo.debuffV2s = {};
    addedSinceRebuild.delete(userInfo);
  }

  /** What the amulet adds to the chances of a hit. */
  static getAmuletCombatBuffs(userInfo: UserInfo | null | undefined): BuffMap {
    const buffs: BuffMap = {};
    for (const [id, value] of affixesOf(userInfo?.amulet)) {
      const style = DebuffV2Utils.isEffect(id) ? null : styleOf(id);
      if (value > 0 && (style === 'atk' || style === 'def')) buffs[id] = (buffs[id] ?? 0) + value;
    }
    return buffs;
  }

  static getActBuffsWithoutAmulet(userInfo: UserInfo | null | undefined): BuffMap {
    const buffs = { ...userInfo?.actBuffs };
    for (const [id, value] of Object.entries(BuffUtils.getAmuletCombatBuffs(userInfo))) subtract(buffs, id, value);
    return buffs;
  }

  /** Computes the character's add-ons from the stat percentages, and its power with them. */
  static refreshInfoByBuff(propBuffs: BuffMap, joiner: JoinerInfo): void {
    const share = (stat: number, id: string) => roundUp((toNumber(stat) * toNumber(propBuffs[id])) / 100);
    joiner.maxHp -= joiner.addHp;
    joiner.addHp = share(joiner.maxHp, BuffType.HP);
    joiner.maxHp += joiner.addHp;
    joiner.hp = Math.min(joiner.hp, joiner.maxHp);
    joiner.addAtk = share(joiner.atk, BuffType.ATK);
    joiner.addDef = share(joiner.def, BuffType.DEF);
    joiner.addAgility = share(joiner.agility, BuffType.AGILITY);
    joiner.addFortune = share(joiner.fortune, BuffType.FORTUNE);
    joiner.addWisdom = share(joiner.wisdom, BuffType.WISDOM);
    joiner.total = AccessoryUtils.calTotal(joiner);
  }

  static isBuffProcCooling(joiner: JoinerInfo | null | undefined, id: string): boolean {
    if (!joiner || !id || id === BuffType.NONE) return false;
    return (joiner._actBuffProcCooldowns[id] ?? 0) > platform.now();
  }

  static startBuffProcCooldown(joiner: JoinerInfo | null | undefined, id: string): void {
    if (!joiner || !id || id === BuffType.NONE) return;
    const length = CombatBuffUtils.isEffect(id)
      ? CombatBuffUtils.getCooldownMs(id)
      : GameConst.ACT_BUFF_PROC_COOLDOWN_MS;
    joiner._actBuffProcCooldowns[id] = platform.now() + length;
  }

  /** Lets every chance of the combatant fire again. */
  static clearAmuletProcCooldowns(joiner: JoinerInfo): void {
    joiner._actBuffProcCooldowns = {};
    joiner._debuffV2LastAttemptAt = {};
  }

  /** Rolls the chances of one hit and gives the id of one that fires, or "none". */
  static chkBuff(
    actBuffs: BuffMap | null | undefined,
    prop: SkillProp | null | undefined,
    actor: JoinerInfo,
    quality?: number,
  ): string {
    const buffs: BuffMap = { ...actBuffs };
    if (prop?.type) buffs[prop.type] = toNumber(buffs[prop.type]) + toNumber(prop.val);

    const random = RandomUtils.getSingtonInstance();
    const fired = Object.keys(buffs).filter((id) => {
      const isEffect = CombatBuffUtils.isEffect(id);
      if ((isEffect && !CombatBuffUtils.isEnabled(id)) || BuffUtils.isBuffProcCooling(actor, id)) return false;
      const value = toNumber(buffs[id]);
      const chance = isEffect ? CombatBuffUtils.getTriggerChance(id, value, quality) : value / 100;
      return chance > random.limitInteger(0, 999) / 1000;
    });
    return fired.length ? random.randomArray(fired) : BuffType.NONE;
  }

  static printActBuff(userInfo: UserInfo): void {
    print(userInfo.actBuffs);
  }

  static printPropBuff(userInfo: UserInfo): void {
    print(userInfo.propBuffs);
  }
}

function styleOf(id: string): string | undefined {
  return LangResService.getGameObj<{ style?: string } | undefined>(EntityType.BUFF, id)?.style;
}

/** Keeps only a rest above 0. */
function subtract(buffs: BuffMap, id: string, value: number): void {
  const rest = toNumber(buffs[id]) - value;
  if (rest > 0) buffs[id] = rest;
  else delete buffs[id];
}

function print(buffs: BuffMap): void {
  for (const [id, value] of Object.entries(buffs)) Log.info(`${id}:${value}`);
}
