import { ActType } from '#consts/ActType';
import { EquipmentName } from '#consts/EquipmentName';
import { EquipmentType } from '#consts/EquipmentType';
import { getQualityColor } from '#display/qualities';
import type { UIComponent } from '#ui/UIComponent';
import type { UIImage } from '#ui/UIImage';
import type { UIText } from '#ui/UIText';

/** One of the nine places for equipment on a character. */
export interface EquipmentSlot {
  /** First four characters of its item ids. */
  type: EquipmentType;
  name: EquipmentName;
  /** Its part of the equipment panel, and the picture that this shows when it is empty. */
  component: string;
  emptyImage: string;
  actType: ActType;
}

const slot = (
  type: EquipmentType,
  name: EquipmentName,
  component: string,
  emptyImage: string,
  actType: ActType,
): EquipmentSlot => ({ type, name, component, emptyImage, actType });

export const equipmentSlots = [
  slot(EquipmentType.WEAPON, EquipmentName.WEAPON, 'cmpWeapon', 'frame001', ActType.ATK),
  slot(EquipmentType.ACCESSORY, EquipmentName.ACCESSORY, 'cmpAccessory', 'frame002', ActType.ATK),
  slot(EquipmentType.HAT, EquipmentName.HAT, 'cmpHat', 'frame003', ActType.DEF),
  slot(EquipmentType.ARMOR, EquipmentName.ARMOR, 'cmpArmor', 'frame004', ActType.DEF),
  slot(EquipmentType.BELT, EquipmentName.BELT, 'cmpBelt', 'frame005', ActType.DEF),
  slot(EquipmentType.WRISTBAND, EquipmentName.WRISTBAND, 'cmpWristband', 'frame006', ActType.ATK),
  slot(EquipmentType.SHOE, EquipmentName.SHOE, 'cmpShoe', 'frame007', ActType.DEF),
  slot(EquipmentType.NECKLACE, EquipmentName.NECKLACE, 'cmpNecklace', 'frame008', ActType.ATK),
  slot(EquipmentType.RING, EquipmentName.RING, 'cmpRing', 'frame009', ActType.ATK),
];

type ItemId = string | number | null | undefined;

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
  if (color !== undefined) target.color = color;
}
