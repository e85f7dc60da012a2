/*
 * Maps item ids to the equipment slots of a character and colours pictures and texts by quality. A
 * table keyed by slot name is flattened once, at load, into equipmentSlots, and slotOf searches
 * that list by id prefix for the lookups of type, name, panel part and act type. The two colouring
 * methods stand apart from this and share tint.
 */
import { ActType } from '#consts/ActType';
import type { EquipmentName } from '#consts/EquipmentName';
import { EquipmentType } from '#consts/EquipmentType';
import { getQualityColor } from '#display/qualities';
import type { UIComponent } from '#ui/UIComponent';
import type { UIImage } from '#ui/UIImage';
import type { UIText } from '#ui/UIText';

/** A place for equipment on a character. */
export interface EquipmentSlot {
  name: EquipmentName;
  /** First four characters of its item ids. */
  type: EquipmentType;
  /** Its part of an equipment panel, and the picture that this shows when it is empty. */
  component: `cmp${Capitalize<EquipmentName>}`;
  emptyImage: string;
  actType: ActType;
}

const { ATK, DEF } = ActType;

/**
 * The Record type makes the compiler demand an entry for each equipment name, so a new name cannot
 * be forgotten here.
 */
const slots: Record<EquipmentName, Omit<EquipmentSlot, 'name'>> = {
  weapon: { type: EquipmentType.WEAPON, component: 'cmpWeapon', emptyImage: 'frame001', actType: ATK },
  accessory: { type: EquipmentType.ACCESSORY, component: 'cmpAccessory', emptyImage: 'frame002', actType: ATK },
  hat: { type: EquipmentType.HAT, component: 'cmpHat', emptyImage: 'frame003', actType: DEF },
  armor: { type: EquipmentType.ARMOR, component: 'cmpArmor', emptyImage: 'frame004', actType: DEF },
  belt: { type: EquipmentType.BELT, component: 'cmpBelt', emptyImage: 'frame005', actType: DEF },
  wristband: { type: EquipmentType.WRISTBAND, component: 'cmpWristband', emptyImage: 'frame006', actType: ATK },
  shoe: { type: EquipmentType.SHOE, component: 'cmpShoe', emptyImage: 'frame007', actType: DEF },
  necklace: { type: EquipmentType.NECKLACE, component: 'cmpNecklace', emptyImage: 'frame008', actType: ATK },
  ring: { type: EquipmentType.RING, component: 'cmpRing', emptyImage: 'frame009', actType: ATK },
};

/**
 * Keeps the order of the table, from weapon to ring, for code that walks the slots.
 */
export const equipmentSlots: EquipmentSlot[] = Object.entries(slots).map(([name, slot]) => ({
  name: name as EquipmentName,
  ...slot,
}));

type ItemId = string | number | null | undefined;

/**
 * String comes first so that numeric ids work, and null or undefined turn into words instead of
 * throwing.
 */
const slotOf = (itemId: ItemId) => equipmentSlots.find(({ type }) => String(itemId).startsWith(type));

/** The equipment slot that an item id belongs to. Other ids give nothing. */
export class EquipmentUtils {
  static getTypeByItemId(itemId: ItemId): EquipmentType | undefined {
    return slotOf(itemId)?.type;
  }

  static getNameByItemId(itemId: ItemId): EquipmentName | undefined {
    return slotOf(itemId)?.name;
  }

  /** The item's part of an equipment panel. */
  static getCmp(panel: UIComponent, itemId: ItemId): UIComponent | null {
    const component = slotOf(itemId)?.component;
    // The panel is searched only for a known slot; an id without one gives null.
    return component ? panel.find<UIComponent>(component) : null;
  }

  static getActType(itemId: ItemId): ActType | undefined {
    return slotOf(itemId)?.actType;
  }

  static showItemQualityBg(shape: UIImage, quality: number): void {
    tint(shape, quality);
  }

  static showItemQualityTxt(text: UIText, quality: number): void {
    tint(text, quality);
  }
}

function tint(target: UIImage | UIText, quality: number): void {
  const color = getQualityColor(quality);
  // Without a colour for the quality, the target keeps the one it has. Comparing with undefined
  // lets a colour of 0 through.
  if (color !== undefined) target.color = color;
}
