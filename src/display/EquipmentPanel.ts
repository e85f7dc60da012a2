/*
 * Fills a panel with the equipment a character wears and makes each worn item open its window. The
 * slots come from equipmentSlots; each one is emptied first and then filled if there is an item
 * for it. A tap is passed on through the controller manager, so the panel knows nothing of the
 * window. Missing slots and parts are skipped, which lets panels with different layouts share this
 * code.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { qualityFrame } from '#display/qualities';
import { markFree } from '#display/wornSlot';
import { App } from '#framework/App';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import { readWhole } from '#model/readRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { equipmentSlots } from '#rules/EquipmentUtils';
import type { UIComponent } from '#ui/UIComponent';
import type { UIImage } from '#ui/UIImage';
import type { UIText } from '#ui/UIText';

/** The panel of nine equipment slots. A slot may lack any of its parts. */
export class EquipmentPanel {
  /** Shows the worn equipment, by slot name, and an empty slot for the rest. */
  static initAccesstory(panel: UIComponent, equipments?: Record<string, AccessoryInfo> | null): void {
    for (const { component, emptyImage, name } of equipmentSlots) {
      // Reset comes before show, as show does nothing without an item: an item taken off would
      // otherwise stay visible and open on a tap.
      EquipmentPanel.resetEquipmentSlot(panel, component, emptyImage);
      // The equipment is keyed by slot name, while the slot in the panel is found by its component
      // name.
      EquipmentPanel.showAccesstory(panel.find<UIComponent>(component), equipments?.[name], EntityType.EQUIPMENT);
    }
  }

  static resetEquipmentSlot(panel: UIComponent, component: string, emptyImage: string): void {
    const slot = panel.find<UIComponent>(component);
    if (!slot) return;
    slot.data = null;
    // An empty slot must not open the item it held before.
    slot.onTap = null;
    show(slot, ['txtVal', 'imgTxtBg', 'imgTip'], false);
    markFree(slot, true);
    setImage(slot, 'icon', emptyImage);
    // Both frames fall back to the one of quality 1, since the former item may have left a better
    // one.
    setImage(slot, 'loadBg', qualityFrame(1));
    setImage(slot, 'imgBg', qualityFrame(1));
  }

  /**
   * Fills one slot and can be used without the panel. Without a slot or an item it changes
   * nothing, so a slot that may hold an older item has to be reset first.
   */
  static showAccesstory(
    slot: UIComponent | null | undefined,
    item: AccessoryInfo | null | undefined,
    type: EntityType,
  ): void {
    if (!slot || !item) return;
    // Written to the item itself, so whoever else holds this object sees the new type too.
    item.type = type;
    slot.data = item;
    // The tap keeps this very item; a later call for the slot replaces the handler.
    slot.onTap = () => EquipmentPanel.showInfo(item);
    show(slot, ['txtVal', 'imgTxtBg'], true);
    markFree(slot, false);
    setImage(slot, 'icon', item.itemId);
    setImage(slot, 'loadBg', qualityFrame(item.quality));
    // The tip says that the item can rise a level; having exactly the needed value is enough.
    show(slot, ['imgTip'], item.val >= AccessoryUtils.calLvUpNeedVal(item.quality, item.lv));
    const text = slot.find<UIText>('txtVal');
    // Level 1 reads as 1级.
    if (text) text.text = `${readWhole(item.lv)}级`;
  }

  /** Opens the item's window. */
  static showInfo(item: AccessoryInfo): void {
    App.ControllerManager.applyFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_ACCESSORY_INFO, item);
  }
}

function show(slot: UIComponent, parts: string[], visible: boolean): void {
  for (const name of parts) {
    const part = slot.find(name);
    if (part) part.visible = visible;
  }
}

function setImage(slot: UIComponent, name: string, src: string): void {
  const image = slot.find<UIImage>(name);
  if (image) image.src = src;
}
