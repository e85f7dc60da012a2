/*
 * Fills the slots for gear, amulet, horse and partners on the battle panel and turns taps on them
 * into calls to the battle's controller. The pictures come from the items that are handed in,
 * except for the amulet, which is read from the battle's user info. Partner slots are filled by
 * position, and free ones can afterwards be marked as an invitation to the partner screen. That
 * marking has to follow the filling, because filling takes the tap handler of a free slot away.
 */
import type { BaseCombatView } from '#battle/BaseCombatView';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { McType } from '#consts/McType';
import { EquipmentPanel } from '#display/EquipmentPanel';
import { showWorn } from '#display/wornSlot';
import type { Handler } from '#framework/Messages';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import { BaseMc } from '#model/BaseMc';
import type { JoinerInfo } from '#model/JoinerInfo';
import { EquipmentUtils } from '#rules/EquipmentUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const EMPTY_AMULET = 'frame010';
const EMPTY_PARTNER = 'frame011';

/** What the leader wears, and who stands by him. */
export class GearSlots {
  constructor(
    private readonly battle: BaseCombatView,
    private readonly gear: ComponentMap['gearSlots'],
    private readonly partners: ComponentMap['partnerSlots'],
  ) {}

  showAll(equipments: Record<string, AccessoryInfo>): void {
    EquipmentPanel.initAccesstory(this.gear, equipments);
  }

  /**
   * An item for which there is no slot ends here without a clip, as does one that was put on
   * without an upgrade.
   */
  show(item: AccessoryInfo, upgraded: boolean): void {
    const slot = EquipmentUtils.getCmp(this.gear, item.itemId);
    EquipmentPanel.showAccesstory(slot, item, EntityType.EQUIPMENT);
    if (!slot || !upgraded) return;
    const { gameUILayer } = this.battle;
    // The clip plays in the UI layer, so the slot's middle is converted from the slot's own
    // coordinates: with a slot of 80 by 80, the point (40, 40) in the slot becomes its place in
    // the layer.
    const { x, y } = gameUILayer.toLocal({ x: slot.width / 2, y: slot.height / 2 }, slot);
    void BaseMc.playByTimes(McType.OTHER, 'equipmentUpgrade', x, y, 0.5, 0.5, 1, gameUILayer);
  }

  /**
   * Draws the slot and leaves its tap handler alone, so it can be called again whenever the amulet
   * changes; setAmulet() is what makes the slot react to taps.
   */
  showAmulet(): void {
    const { amulet } = this.battle._userInfo;
    showWorn(this.gear.get('cmpAmulet'), amulet, amulet ? String(amulet.itemId) : EMPTY_AMULET);
  }

  setAmulet(): void {
    this.showAmulet();
    this.gear.get('cmpAmulet').onTap = () => this.tell(GameConst.COMMON_SHOW_AMULETS);
  }

  setAmuletTip(flag: boolean): void {
    this.gear.get('cmpAmulet').get('imgTip').visible = flag;
  }

  /** Nowhere is there a first one to get: without a horse there is no place for it either. */
  setHorse(horse: AccessoryInfo | null): void {
    // Without a horse the slot is hidden and keeps its former picture, which is replaced before it
    // is seen again.
    const slot = this.gear.get('cmpHorse');
    slot.visible = !!horse;
    if (horse) showWorn(slot, horse, String(horse.itemId));
    slot.onTap = () => this.tell(GameConst.COMMON_SHOW_HORSES);
  }

  showPartners(team: JoinerInfo[]): void {
    // The index in the team decides the slot. With a team of one, the second and third slot get
    // the empty picture and lose their taps; a fourth member would not be shown.
    for (const [i, name] of (['cmpPartner1', 'cmpPartner2', 'cmpPartner3'] as const).entries()) {
      const slot = this.partners.get(name);
      const member = team[i];
      showWorn(slot, member, member ? `avatar${member.itemId}` : EMPTY_PARTNER);
      slot.onTap = member ? () => this.tell(GameConst.COMMON_SHOW_CHAR_INFO, member) : null;
    }
  }

  /** Marks the places that are free; a tap there leads to the partners. */
  showTeamTip(): void {
    for (const name of ['cmpPartner1', 'cmpPartner2', 'cmpPartner3'] as const) {
      const slot = this.partners.get(name);
      // A slot with data counts as taken and keeps the tap that opens its member.
      if (slot.data) continue;
      slot.get('imgTip').visible = true;
      slot.onTap = () => this.battle.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_PARTNER);
    }
  }

  private tell<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.battle.applyControllerFunc(ControllerConst.Common, message, ...args);
  }
}
