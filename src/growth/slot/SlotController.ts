/*
 * Receives the lottery's messages and passes them on: drawing and the decision about a piece go to
 * PieceDraws, the lottery's level goes to SlotLevel, while the windows for pieces and the settings
 * of automatic drawing are handled here. SlotLevel reads the player from this controller, so
 * SLOT_INITED has to arrive before messages that need userInfo. A drawn piece comes back through
 * offer, which picks the window for it. A changed number of draws and a risen level are announced
 * from here to the rest of the game.
 */
import { ConfirmWin } from '#common/ConfirmWin';
import { SpeedUpWin } from '#common/SpeedUpWin';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { sendApplyFunc } from '#framework/sceneRouter';
import { tell } from '#framework/tell';
import { storedFilter, storeFilter } from '#growth/slot/autoFilter';
import type { DrawnPiece } from '#growth/slot/drawnPiece';
import { EquipmentNewWin } from '#growth/slot/EquipmentNewWin';
import { EquipmentRepWin } from '#growth/slot/EquipmentRepWin';
import { PieceDraws } from '#growth/slot/PieceDraws';
import { SlotAutoWin } from '#growth/slot/SlotAutoWin';
import { SlotLevel } from '#growth/slot/SlotLevel';
import { SlotLvWin } from '#growth/slot/SlotLvWin';
import { SlotView } from '#growth/slot/SlotView';
import { switchAuto } from '#growth/slot/switchAuto';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { UserInfo } from '#model/UserInfo';

const { UI_Main } = LayerManager;

/**
 * ConfirmWin stands under two keys, so the question about selling and the one about using are
 * separate windows that open and close independently.
 */
const windows = [
  [ViewConst.SlotEquipmentNew, EquipmentNewWin],
  [ViewConst.SlotEquipmentRep, EquipmentRepWin],
  [ViewConst.SlotSellConfirm, ConfirmWin],
  [ViewConst.SlotUseConfirm, ConfirmWin],
  [ViewConst.SlotAuto, SlotAutoWin],
  [ViewConst.SlotLv, SlotLvWin],
  [ViewConst.SlotLvSpeedUp, SpeedUpWin],
] as const;

/** The equipment lottery: it draws pieces for whichever scene shows them. */
export class SlotController extends BaseController {
  userInfo!: UserInfo;
  /**
   * Fields are built from top to bottom, and these three receive the controller while userInfo is
   * still unset, so their constructors must not touch the player.
   */
  readonly view = new SlotView(this, UI_Main);
  private readonly draws = new PieceDraws(this);
  private readonly level = new SlotLevel(this);

  constructor() {
    super();
    const { draws, level } = this;
    App.ViewManager.register(ViewConst.Slot, this.view);
    this.addWindows(windows);
    this.registerFunc(GameConst.SLOT_INITED, this.inited);
    // The arrow drops whatever the message might carry, so draw runs without arguments, just as it
    // does from autoSlot.
    this.registerFunc(GameConst.SLOT, () => draws.draw());
    // Methods of draws and level need their object as the third argument, since a method handed
    // over as a bare function loses its this.
    this.registerFunc(GameConst.SLOT_SHOWN, draws.onShown, draws);
    this.registerFunc(GameConst.SLOT_RESUME, draws.resume, draws);
    this.registerFunc(GameConst.SLOT_REST, draws.rest, draws);
    this.registerFunc(GameConst.SLOT_USE, draws.use, draws);
    this.registerFunc(GameConst.SLOT_SELL, draws.sell, draws);
    this.registerFunc(GameConst.SLOT_SHOW_NEW_WIN, this.slotNewWin);
    this.registerFunc(GameConst.SLOT_SHOW_REP_WIN, this.slotRepWin);
    this.registerFunc(GameConst.SLOT_SET_AUTO, this.setAutoSlot);
    this.registerFunc(GameConst.SLOT_SHOW_AUTO, this.showAutoSlot);
    this.registerFunc(GameConst.SLOT_AUTO, this.autoSlot);
    this.registerFunc(GameConst.SLOT_REFRESH_LV, this.refreshSlotLv);
    this.registerFunc(GameConst.SLOTLV_SHOW, level.showSlotLvWin, level);
    this.registerFunc(GameConst.COMMON_REFRESH_CURRENCY, level.showGold, level);
    this.registerFunc(GameConst.SLOTLV_UPGRADE, level.buySlotLv, level);
    this.registerFunc(GameConst.SLOTLV_SHOW_SPEEDUP, level.showSpeedUpSlotLv, level);
    this.registerFunc(GameConst.COMMON_SPEED_UP, level.slotLvSpeedUp, level);
    this.registerFunc(GameConst.SLOTLV_SPEEDUP_AD, level.slotLvSpeedUpAd, level);
  }

  override onServerClient(): void {
    super.onServerClient();
    this.draws.onServerClient();
  }

  override onAccountChange(): void {
    super.onAccountChange();
    this.draws.onAccountChange();
  }

  /** Changes the number of draws that are left. */
  setDraws(count: number): void {
    // The record changes before the message goes out, so a receiver that reads userInfo.lottery
    // finds the new count.
    this.userInfo.lottery = count;
    sendApplyFunc(GameConst.SLOT_SET_VAL, count);
  }

  /** Lets the player choose between the piece and what the leader wears in its place. */
  offer(piece: DrawnPiece, worn?: AccessoryInfo): void {
    // The comparing window takes the worn piece first and the drawn one second, the reverse of
    // this method's own order.
    if (worn) this.slotRepWin(worn, piece);
    else this.slotNewWin(piece);
  }

  private inited(userInfo: UserInfo): void {
    this.userInfo = userInfo;
  }

  private slotNewWin(piece: DrawnPiece): void {
    App.ViewManager.openWin(ViewConst.SlotEquipmentNew, this.userInfo, piece);
  }

  private slotRepWin(worn: AccessoryInfo, piece: DrawnPiece): void {
    App.ViewManager.openWin(ViewConst.SlotEquipmentRep, this.userInfo, worn, piece);
  }

  // ---- Automatic drawing

  private setAutoSlot(
    equipment: number = 1,
    buff1?: string,
    buff2?: string,
    buff3?: string,
    buff4?: string,
    speed = 6,
    auto = true,
  ): void {
    // The whole filter is written anew. A buff that was left out is undefined, which
    // JSON.stringify drops, so nothing of an earlier choice survives. Without arguments the
    // message stores equipment 1, speed 6 and auto true.
    storeFilter({ equipment, buff1, buff2, buff3, buff4, speed, auto });
  }

  private showAutoSlot(): void {
    const key = ViewConst.SlotAuto;
    // While the window is open a further message does nothing, so choices the player has not saved
    // yet are not replaced by the stored ones.
    if (!App.ViewManager.isShow(key)) App.ViewManager.openWin(key, this.userInfo, storedFilter());
  }

  private autoSlot(): void {
    // The switch comes first, so that the draw already finds automatic drawing on.
    switchAuto(this.userInfo, true);
    this.draws.draw();
  }

  private refreshSlotLv(lv: number): void {
    // SlotLevel.celebrate sends this message to the controller once the level has risen; from here
    // it goes on to Explore.
    tell('Explore', GameConst.SLOT_REFRESH_LV, lv);
  }
}
