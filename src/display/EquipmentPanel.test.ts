/*
 * Checks how item ids lead to equipment slots and how the panel fills and empties those slots. The
 * first test asks EquipmentUtils alone. The second builds a tiny screen package with one component
 * per slot, shows a single worn item, taps it and then empties the panel again. It runs without
 * the game's own screens, and the call to the controllers is replaced by a spy.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { EquipmentPanel } from '#display/EquipmentPanel';
import { App } from '#framework/App';
import { AccessoryInfo } from '#model/AccessoryInfo';
import { EquipmentUtils, equipmentSlots } from '#rules/EquipmentUtils';
import type { ComponentDef } from '#ui/screenFormat';
import { addScreenPackage, createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';

/**
 * One box serves all parts, since no test here looks at positions.
 */
const at = { x: 0, y: 0, width: 100, height: 30 };
const component = (children: ComponentDef['children']): ComponentDef => ({
  kind: 'component',
  width: 100,
  height: 30,
  children,
});

// The void matters: a spy is itself a function, and Vitest would run a function returned from this
// hook as its cleanup.
beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue());
afterEach(() => void vi.restoreAllMocks());

// The first four digits of the id decide the slot: 10011001 gives 1001, a weapon. A number works
// like a string, and an unknown or empty id yields undefined for all three answers.
test.each([
  ['10011001', '1001', 'weapon', 'atk'],
  [10091001, '1009', 'accessory', 'atk'],
  ['10051001', '1005', 'wristband', 'atk'],
  ['10041001', '1004', 'belt', 'def'],
  ['9999', undefined, undefined, undefined],
  ['', undefined, undefined, undefined],
])('item %s belongs to slot %s', (itemId, type, name, actType) => {
  expect(EquipmentUtils.getTypeByItemId(itemId)).toBe(type);
  expect(EquipmentUtils.getNameByItemId(itemId)).toBe(name);
  expect(EquipmentUtils.getActType(itemId)).toBe(actType);
});

test('the panel shows what is worn and opens it', () => {
  // imgTxtBg and imgBg are left out, so the test also shows that a slot may lack them.
  const parts = ['icon', 'loadBg', 'imgTip', 'txtVal'];
  const components = {
    slot: component(parts.map((name) => ({ is: name === 'txtVal' ? 'text' : 'image', name, at }))),
    panel: component(equipmentSlots.map(({ component }) => ({ is: 'slot', name: component, at }))),
  };
  addScreenPackage({ components, looks: {}, pictures: { sheets: {}, frames: {}, files: {} } });
  // The cast widens the name to a plain string, as this component exists only in the test.
  const panel = createComponent('panel' as string);
  // The first four digits, 1002, belong to the hat, and val 2 is enough for its next level, so the
  // tip must show.
  const hat = Object.assign(new AccessoryInfo(), { itemId: '10021001', quality: 2, lv: 1, val: 2 });

  // The key nothing names no slot and must simply be passed over.
  EquipmentPanel.initAccesstory(panel, { hat, nothing: hat });
  const slot: UIComponent = EquipmentUtils.getCmp(panel, hat.itemId)!;
  // The very same object, not a copy: a tap has to hand on the item that was given.
  expect(slot.data).toBe(hat);
  expect(slot.get('txtVal').text).toBe('1级');
  expect(slot.get('imgTip').visible).toBe(true);
  expect(slot.get('loadBg').src).toBe('frame102');
  // The ring was not among the equipment, so its slot keeps the empty picture.
  expect(panel.get('cmpRing').get('icon').src).toBe('frame009');
  // Catches the message, so that no window has to open.
  const apply = vi.spyOn(App.ControllerManager, 'applyFunc').mockReturnValue(null);
  slot.onTap!({} as never);
  expect(apply).toHaveBeenCalledWith(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_ACCESSORY_INFO, hat);

  // Without equipment the same panel must lose what the first call left in the hat's slot,
  // including its tap.
  EquipmentPanel.initAccesstory(panel);
  expect([slot.data, slot.onTap, slot.get('icon').src]).toEqual([null, null, 'frame003']);
  expect(slot.get('txtVal').visible).toBe(false);
});
