/*
 * Lets the player set up automatic drawing: a lowest quality, four affixes and a switch. Two menus
 * are built once and reused; a pick from one updates both the remembered choice and the title of
 * its button. Opening the window switches automatic drawing off. Starting or saving hands the
 * choices over in one message, and only starting switches the drawing on again; stopping leaves
 * without handing anything over.
 */
import { BuffType } from '#consts/BuffType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { nameOf } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { stage } from '#engine/Stage';
import { BaseWin } from '#framework/BaseWin';
import { LangResService } from '#framework/LangResService';
import { switchAuto } from '#growth/slot/switchAuto';
import { readText, readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { LotteryFilter } from '#rules/LotteryUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIButton } from '#ui/UIButton';

/** An entry of a menu: what it stands for, its title, and that title's colour. */
type Option = [data: number | string, title: string, color?: number];
type Menu = ComponentMap['cmpBuffOptGroup'] | ComponentMap['cmpEquimentOptGroup'];

const QUALITIES = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10];
const BUFF_BUTTONS = ['btnBuff1', 'btnBuff2', 'btnBuff3', 'btnBuff4'] as const;
const SPEED = 6;
const BELOW_BUTTON = 42;

/** Chooses what automatic drawing keeps. */
export class SlotAutoWin extends BaseWin {
  declare protected _view: ComponentMap['cmpAutoLottery'];
  private qualityMenu!: Menu;
  private buffMenu!: Menu;
  private userInfo!: UserInfo;
  private quality = 1;
  private buffs: [string, string, string, string] = ['', '', '', ''];
  /** Whose menu of affixes is open. */
  private buffIndex = 0;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAutoLottery');
    this.qualityMenu = createComponent('cmpEquimentOptGroup');
    this.buffMenu = createComponent('cmpBuffOptGroup');
    fill(this.qualityMenu, QUALITIES.map(qualityOption), (quality) => this.chooseQuality(Number(quality)));
    fill(this.buffMenu, buffOptions(), (id) => this.chooseBuff(this.buffIndex, String(id)));
    // Whatever the tap is for: an open menu goes first.
    stage.on('pointertapcapture', () => this.closeMenus());

    const btnEquipmentLv = this._view.get('btnEquipmentLv');
    btnEquipmentLv.onTap = () => this.openMenu(this.qualityMenu, btnEquipmentLv);
    for (const [index, name] of BUFF_BUTTONS.entries()) {
      const button = this._view.get(name);
      button.onTap = () => {
        // One menu serves all four buttons, and its callback reads buffIndex only when an entry is
        // tapped, so the index has to be set before the menu opens.
        this.buffIndex = index;
        this.openMenu(this.buffMenu, button);
      };
    }
    this._view.get('btnStart').onTap = () => this.start();
    this._view.get('btnSet').onTap = () => this.save();
    this._view.get('btnStop').onTap = () => this.stop();
  }

  override open(key: number, userInfo: UserInfo, filter?: (LotteryFilter & { auto?: boolean }) | null): void {
    super.open(key);
    this.userInfo = userInfo;
    switchAuto(userInfo, false);
    if (filter) this.restore(filter);
    this.showWin(true);
  }

  private restore({ equipment, buff1, buff2, buff3, buff4, auto }: LotteryFilter & { auto?: boolean }): void {
    const quality = readWhole(equipment, 1, QUALITIES.length);
    if (quality > 1) this.chooseQuality(quality);
    for (const [index, id] of [buff1, buff2, buff3, buff4].entries()) {
      if (readText(id)) this.chooseBuff(index, readText(id));
    }
    // Only a real true selects it; a filter without auto leaves the button unselected.
    this._view.get('btnAuto').selected = auto === true;
  }

  // ---- Menus

  private openMenu(menu: Menu, button: UIButton): void {
    // Keeps the menu inside the right edge: with a view 600 wide, a menu of 200 and a button at
    // 450, it lies at 400.
    menu.position.set(Math.min(button.x, this._view.width - menu.width), button.y + BELOW_BUTTON);
    this._view.addChild(menu);
  }

  /**
   * Runs in the capture phase of a tap, before the tap reaches its target. A tap on a menu's
   * button thus closes what is open first and then opens its own menu.
   */
  private closeMenus(): void {
    this.qualityMenu.removeFromParent();
    this.buffMenu.removeFromParent();
  }

  private chooseQuality(quality: number): void {
    const [, title, color] = qualityOption(quality);
    this.quality = quality;
    const button = this._view.get('btnEquipmentLv');
    button.title = title;
    // qualityOption fills in the colour in each case, though Option leaves it optional.
    button.get('title').color = color!;
  }

  private chooseBuff(index: number, id: string): void {
    this.buffs[index] = id;
    this._view.get(BUFF_BUTTONS[index]).title = nameOf(EntityType.BUFF, id);
  }

  // ---- Actions

  private start(): void {
    // Comes before the draw: automatic drawing reads the stored filter when it judges a piece, so
    // the new choices must be told first.
    this.tellFilter();
    switchAuto(this.userInfo, true);
    this.applyFunc(GameConst.SLOT);
    this.hide();
  }

  private save(): void {
    this.tellFilter();
    this.hide();
  }

  private stop(): void {
    this._view.get('btnStart').visible = true;
    this._view.get('btnStop').visible = false;
    switchAuto(this.userInfo, false);
    this.hide();
  }

  private tellFilter(): void {
    // The values travel without names, so their order counts: quality, four affixes, speed, then
    // the switch, as in 4, 'crit', '', '', 'none', 6, false.
    this.applyFunc(GameConst.SLOT_SET_AUTO, this.quality, ...this.buffs, SPEED, this._view.get('btnAuto').selected);
  }
}

function qualityOption(quality: number): Option {
  return [quality, `${UIUtils.getQualityName(quality)}及以上`, UIUtils.getQualityColor(quality)];
}

/** What a piece of equipment may have, after the entry for any. */
function buffOptions(): Option[] {
  const buffs = Object.entries(LangResService.getGameObjs<{ name: string; owner: string }>(EntityType.BUFF));
  // NONE is left out here because the next line puts it first; otherwise it could be listed twice.
  const ids = buffs.filter(([id, { owner }]) => owner === 'char' && id !== BuffType.NONE).map(([id]) => id);
  return [BuffType.NONE, ...ids].map((id) => [id, nameOf(EntityType.BUFF, id)]);
}

function fill(menu: Menu, options: Option[], choose: (data: Option[0]) => void): void {
  const list = menu.get('listItem');
  list.render = (index, cell) => {
    const [data, title, color] = options[index];
    Object.assign(cell, { data, title });
    // An option without a colour sets null, so a cell that is used again does not keep the colour
    // of an earlier entry.
    cell.get('title').color = color ?? null;
  };
  list.onItemTap = (_, cell) => choose(cell.data as Option[0]);
  // Set last, when the renderer and the tap handler are in place.
  list.count = options.length;
}
