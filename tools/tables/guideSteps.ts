/*
 * Describes the newbie guide as data: what each step waits for, which screen it belongs to, and
 * which controls flash, hide, show or stop responding. Small helpers each return a fragment of a
 * step, a row of the table lists the fragments, and guideSteps() merges them into one object per
 * step. A step's number comes from its row's position, and so do its key and the name of its
 * opening story, so the order of the rows matters.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';

const { Explore, Shop, Partner, Leader, Home, City } = ViewConst;
const { BossPass, SlotEquipmentNew, SlotEquipmentRep, ShopSlotRstWin, CommonAmulets } = ViewConst;
const { HomeAssaultCity, AssaultEnd, CityFacilityLvUp } = ViewConst;

// ---- Controls

const menu = ['btnHome', 'btnExplore', 'btnPartner', 'btnClan', 'btnShop'].map(
  (button) => `cmpEntry.cmpBottomEntry.${button}`,
);
/**
 * Each name becomes a path such as cmpItemList.cmpWeapon in the list of battle controls.
 */
const slots = ['Weapon', 'Armor', 'Accessory', 'Hat', 'Necklace', 'Ring', 'Belt', 'Shoe', 'Amulet', 'Wristband'];
/**
 * The controls of the battle screen that the guide blocks. The reward controls btnLottery, cmpTask
 * and btnAutoLottery aren't among them; the steps hide and show those one by one.
 */
const battle = [
  ...menu,
  'cmpEntry.cmpCurrency.cmpGold.btnAdd',
  'cmpEntry.cmpCurrency.cmpDiamond.btnAdd',
  'cmpEntry.cmpAvatar',
  ...slots.map((slot) => `cmpItemList.cmp${slot}`),
  ...[1, 2, 3, 4].map((place) => `cmpPartner.cmpPartner${place}`),
  ...[1, 2, 3, 4, 5, 6, 7].map((place) => `cmpSkill.cmpSkill${place}`),
];
/**
 * Paths of the draw buttons of one kind: 'cmpPartner' gives cmpUnseal.cmpPartner.btnDraw10, then
 * 15, 20 and 35.
 */
const draws = (kind: string) => [10, 15, 20, 35].map((count) => `cmpUnseal.${kind}.btnDraw${count}`);
/**
 * Only the partner draws are listed; the amulet step adds its own kind to the list.
 */
const shop = [
  ...menu,
  ...['btnItem', 'btnUnseal', 'btnGift', 'btnGold', 'btnDiamond'].map((button) => `cmpType.${button}`),
  ...draws('cmpPartner'),
];
const partners = [...menu, 'btnLvUp'];
const map = [...menu, 'cmpMap.city000', 'cmpMap.c000'];
const city = ['btnTaxRate', 'btnLvUp', 'btnTax', 'btnBackHome', 'btnStation'];

// ---- What a step waits for

const event = (type: NewbieStepType, key: string, value?: number) => ({
  type,
  condition: { key, ...(value !== undefined && { value: String(value) }) },
});
/**
 * The number ends up as a string in the condition, since event() converts it.
 */
const scene = (value: number) => event(NewbieStepType.SCENE, 'scene', value);
/**
 * Hides the browser's global of that name throughout this module.
 */
const window = (value: number) => event(NewbieStepType.WINDOW, 'window', value);
const round = (value: number) => event(NewbieStepType.EXPLORE, 'round', value);
/**
 * Without a value the condition holds the key alone, so nothing narrows it to a particular draw.
 */
const draw = event(NewbieStepType.SLOTEQUIPMENT, 'lottery');
const team = event(NewbieStepType.FIGHTPARTNER, 'fightPartner');
const bossEnd = event(NewbieStepType.WINDOW, 'bossEnd');

// ---- What it does

const named = (names: string[]) => names.map((name) => ({ name }));
const flash = (...names: string[]) => ({ flash: named(names) });
const hide = (...names: string[]) => ({ invisible: named(names) });
const show = (...names: string[]) => ({ visible: named(names) });
const enable = (...names: string[]) => ({ enable: named(names) });
/**
 * The blocked controls form a list of entries by root, which lets a step join two blocks into one
 * list, as toWorld does.
 */
const block = (root: number, names: string[]) => ({ disable: [{ root, cmp: named(names) }] });
/**
 * One object shared by many steps, so changing it in place would change them all.
 */
const blockBattle = block(Explore, battle);

/** Done as soon as the scene shows, even if the step itself begins later. */
const first = (value: number, ...what: object[]) => ({ init: Object.assign(scene(value), ...what) });
/**
 * Fragments given here land inside `init`, not in the step itself. A row that wants the battle
 * controls blocked in both places therefore names blockBattle as well.
 */
const firstInBattle = (...what: object[]) => first(SceneConsts.Explore, blockBattle, ...what);
/**
 * Goes into `init` where the step's own root is another window: useEquipment belongs to
 * SlotEquipmentNew, but its controls to block and hide are on Explore.
 */
const fromAnotherScreen = { root: Explore };

/**
 * Fills startAction, as holdCountdown does, so a row can use only one of the two: the later would
 * replace the earlier.
 */
const pause = { startAction: { ctrl: ControllerConst.Explore, key: GameConst.EXPLORE_PAUSE } };
const resume = { endAction: { ctrl: ControllerConst.Explore, key: GameConst.EXPLORE_RESUME } };
const holdCountdown = { startAction: { ctrl: ControllerConst.Boss, key: GameConst.COMMON_CD_END } };
/**
 * A bare action, not yet tied to the start or end of a step, so that the last step can add a param
 * to it before using it as its endAction.
 */
const explore = { ctrl: ControllerConst.Dispatch, key: GameConst.DISPATCH_TO_EXPLORE };
const forceEnd = { forceEnd: true };
/**
 * Writes an explicit false; steps without this fragment have no such key at all.
 */
const keepBlocked = { clearDisable: false };
const forward = { forward: true };
const leads = { leads: true };

/**
 * Returns several fragments for a row to spread: the given button flashes and the other city
 * buttons are blocked. For 'btnTax' that blocks btnTaxRate, btnLvUp, btnBackHome and btnStation.
 */
const inCity = (button: string) => {
  const others = block(
    City,
    city.filter((name) => name !== button),
  );
  // The same block serves the step and its `init`, so both leave the same button free.
  return [flash(button), others, first(SceneConsts.City, others)];
};

const allRewards = ['btnLottery', 'cmpTask', 'btnAutoLottery'];
/**
 * What is still hidden once lottery1 has shown btnLottery. Later steps show the remaining two in
 * turn, btnAutoLottery first and then cmpTask.
 */
const laterRewards = ['cmpTask', 'btnAutoLottery'];
const shopEntry = 'cmpEntry.cmpBottomEntry.btnShop';
const blockPartners = block(Partner, partners);

/**
 * The fragments after the root may come in any number and order, as long as no two of them set the
 * same key. Names may repeat, because steps are told apart by number.
 */
type Step = [name: string, waitsFor: object, root: number, ...does: object[]];

// biome-ignore format: a row a step
const steps: Step[] = [
  ['explore', scene(SceneConsts.Explore), Explore, blockBattle, hide(...allRewards), pause, resume, forceEnd, keepBlocked],
  ['lottery1', round(3), Explore, flash('btnLottery'), blockBattle, show('btnLottery'), firstInBattle(hide(...allRewards)), pause, keepBlocked, leads],
  ['useEquipment', draw, SlotEquipmentNew, flash('btnUse'), blockBattle, firstInBattle(hide(...laterRewards), fromAnotherScreen), resume, keepBlocked],
  ['lottery2', round(4), Explore, flash('btnLottery'), blockBattle, firstInBattle(hide(...laterRewards)), pause, keepBlocked, leads],
  ['gearEquipment ', draw, SlotEquipmentNew, flash('btnUse'), blockBattle, firstInBattle(hide(...laterRewards), fromAnotherScreen), resume, keepBlocked],
  ['lottery3', round(6), Explore, flash('btnLottery'), blockBattle, firstInBattle(hide(...laterRewards)), pause, keepBlocked, leads],
  ['gearEquipment ', draw, SlotEquipmentRep, flash('cmpNew.btnUse'), blockBattle, firstInBattle(hide(...laterRewards), fromAnotherScreen), resume, keepBlocked],
  ['lottery3', round(7), Explore, flash('btnAutoLottery'), blockBattle, show('btnAutoLottery'), firstInBattle(hide(...laterRewards)), pause, resume, keepBlocked],
  ['gainTaskBonus', round(8), Explore, flash('cmpTask'), blockBattle, show('cmpTask'), firstInBattle(hide('cmpTask')), pause, resume, { endDrama: 'newbie_step9_end' }, keepBlocked],
  ['secondExplore', bossEnd, BossPass, flash('btnRestart'), block(BossPass, ['btnWorld']), holdCountdown, forceEnd],
  ['explore', scene(SceneConsts.Explore), Explore, blockBattle, enable(...allRewards), firstInBattle(), forceEnd, keepBlocked],
  ['slotPartner', round(2), Explore, flash(shopEntry), blockBattle, firstInBattle(), pause, forceEnd, keepBlocked, leads],
  ['slotPartner', scene(SceneConsts.Shop), Shop, flash('cmpUnseal.cmpPartner.btnDraw10'), block(Shop, shop), hide('cmpUnseal.cmpAmulet', 'cmpUnseal.cmpSkill'), first(SceneConsts.Shop, block(Shop, shop)), leads],
  ['usePartner', window(ShopSlotRstWin), Shop, flash('cmpEntry.cmpBottomEntry.btnPartner'), leads],
  ['fightPartner', scene(SceneConsts.Partner), Partner, flash('btnFight'), blockPartners, first(SceneConsts.Partner, blockPartners), leads],
  ['fightPartner', team, Partner, flash('cmpEntry.cmpBottomEntry.btnExplore'), blockPartners, first(SceneConsts.Partner, blockPartners), forceEnd, leads],
  ['explore', scene(SceneConsts.Explore), Explore, blockBattle, firstInBattle(), forceEnd, keepBlocked],
  ['slotAmulet', round(4), Explore, flash(shopEntry), blockBattle, firstInBattle(), pause, forceEnd, keepBlocked, leads],
  ['slotAmulet', scene(SceneConsts.Shop), Shop, flash('cmpUnseal.cmpAmulet.btnDraw10'), block(Shop, [...shop, ...draws('cmpAmulet')]), hide('cmpUnseal.cmpSkill'), show('cmpUnseal.cmpAmulet'), leads],
  ['useAmulet', window(ShopSlotRstWin), Shop, flash('cmpEntry.cmpAvatar.cmpHead'), leads],
  ['showLeaderInfo', scene(SceneConsts.Leader), Leader, flash('cmpBottomEntry.btnAmulet'), leads],
  ['useAmulet', window(CommonAmulets), CommonAmulets, flash('btnFight'), block(CommonAmulets, ['btnLvUp']), { endAction: explore }],
  ['explore', scene(SceneConsts.Explore), Explore, blockBattle, enable(...allRewards), firstInBattle(), forceEnd],
  ['explore', round(7), Explore, blockBattle, enable(...allRewards), firstInBattle(), pause, resume, forceEnd, keepBlocked],
  ['toWorld', bossEnd, BossPass, flash('btnWorld'), { disable: [...blockBattle.disable, ...block(BossPass, ['btnRestart']).disable] }, firstInBattle(fromAnotherScreen), holdCountdown],
  ['showWorld', scene(SceneConsts.Home), Home, flash('cmpMap.c030', 'cmpMap.city030'), block(Home, map), enable('cmpMap.city030', 'cmpMap.c030'), first(SceneConsts.Home, block(Home, map)), forceEnd, leads],
  ['assaultInfo', window(HomeAssaultCity), HomeAssaultCity, flash('btnAssault'), block(HomeAssaultCity, ['btnClose']), leads],
  ['assaultEnd', window(AssaultEnd), AssaultEnd, flash('btnBuild'), block(AssaultEnd, ['btnExit', 'btnExplore']), leads],
  ['stationCity', scene(SceneConsts.City), City, ...inCity('btnStation'), forward],
  ['taxCity', scene(SceneConsts.City), City, ...inCity('btnTax'), forward],
  ['lvUpCity', scene(SceneConsts.City), City, ...inCity('btnLvUp'), leads],
  ['cityInfo', window(CityFacilityLvUp), CityFacilityLvUp, flash('cmpLvUp1.btnLvUp')],
  ['facilityLvUpClose', event(NewbieStepType.WINDOWCLOSE, 'windowClose', CityFacilityLvUp), CityFacilityLvUp, { endAction: { ...explore, param: ['city030'] } }, forceEnd],
];

/**
 * The number of the explore step that follows secondExplore. Adding or removing a row before it
 * means changing this number, and the stories of all later steps shift as well.
 */
const WITHOUT_STORY = 11;

/** The steps of the newbie guide by key, in their order. */
export function guideSteps() {
  // Integer-like keys would be sorted by value, but "step1" and its like keep the order of
  // insertion, which is the order of the rows.
  return Object.fromEntries(
    steps.map(([name, waitsFor, root, ...does], index) => {
      // Steps count from 1, so the first row becomes step1 with the story newbie_step1.
      const number = index + 1;
      // Is false for the one step without a story, and spreading false adds no key.
      const story = number !== WITHOUT_STORY && { startDrama: `newbie_step${number}` };
      // Merges from left to right and only at the top level: a second `disable` or `startAction`
      // would replace the first instead of joining it. The target is a fresh object, so the shared
      // fragments stay as they are, but their nested lists are shared between steps.
      return [`step${number}`, Object.assign({ name, ...waitsFor, root, ...story }, ...does)];
    }),
  );
}
