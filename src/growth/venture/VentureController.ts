/*
 * Links the adventurers' windows to the server. Windows send messages, the handlers registered
 * here turn them into requests, and each answer opens a window or updates the one that is shown.
 * The adventurer's window holds the chosen socket, so mounting and unmounting read their target
 * from it before they ask.
 */
import type { AbilityType } from '#consts/AbilityType';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import type { Usage } from '#consts/Usage';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import type { Adventurer } from '#growth/venture/Adventurer';
import { CharInfoWin } from '#growth/venture/CharInfoWin';
import { MountItemWin } from '#growth/venture/MountItemWin';
import type { Stone } from '#growth/venture/stones';
import { UpdateItemWin } from '#growth/venture/UpdateItemWin';
import { UpdateItemWWin } from '#growth/venture/UpdateItemWWin';
import { VentureView } from '#growth/venture/VentureView';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';

const { VentureCharInfo, VentureMountItem, VentureUpdateItem, VentureUpdateItemW } = ViewConst;
const { UI_Main } = LayerManager;

/** Adventurers with points, skills and stones. No way leads to them yet. */
export class VentureController extends BaseController {
  userInfo!: UserInfo;

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Venture, new VentureView(this, UI_Main));
    // Sockets have two windows: one for an empty place and one for a place that holds a stone.
    this.addWindows([
      [VentureCharInfo, CharInfoWin, UI_Main],
      [VentureUpdateItem, UpdateItemWin],
      [VentureUpdateItemW, UpdateItemWWin],
      [VentureMountItem, MountItemWin],
    ]);
    this.registerFunc(GameConst.VENTURE_INIT, this.viewInit);
    // The panel sends this once its list is filled. Nothing has to follow, but the message still
    // has a handler.
    this.registerFunc(GameConst.VENTURE_INITED, () => {});
    this.registerFunc(GameConst.VENTURE_TO_HOME, () =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME),
    );
    this.registerFunc(GameConst.VENTURE_SHOW_INFO, this.showInfo);
    this.registerFunc(GameConst.VENTURE_ADD_ABILITY, this.addAbility);
    this.registerFunc(GameConst.VENTURE_GET_SKILLS, this.getSkills);
    this.registerFunc(GameConst.VENTURE_UPGRADE_SKILL, this.upgradeSkill);
    this.registerFunc(GameConst.VENTURE_SHOW_UPDATE_ITEMS, this.showUpdateItems);
    // No request is needed, as the tapped row already holds the whole stone.
    this.registerFunc(GameConst.VENTURE_SHOW_MOUNT_ITEM, (stone) => App.ViewManager.openWin(VentureMountItem, stone));
    this.registerFunc(GameConst.VENTURE_MOUNT_ITEM, this.mount);
    this.registerFunc(GameConst.VENTURE_UNMOUNT_ITEM, this.unmount);
  }

  private viewInit(userInfo: UserInfo, adventurers: Adventurer[]): void {
    this.userInfo = userInfo;
    App.ViewManager.open(ViewConst.Venture, userInfo, adventurers);
  }

  /**
   * Null while no adventurer's window is shown. It is looked up anew at each use, so an answer
   * that comes after closing finds null and is dropped.
   */
  private get window(): CharInfoWin | null {
    return App.ViewManager.getShown(VentureCharInfo);
  }

  // ---- Abilities and skills

  private showInfo(cid: Id | undefined): void {
    // An answer without `char` opens nothing.
    const show = ({ char }: Answer) => char && App.ViewManager.openWin(VentureCharInfo, char);
    this.ask('char.charHandler.getChar4Attr', { cid }, { show });
  }

  private addAbility(cid: Id, type: AbilityType): void {
    this.ask('char.charHandler.addAbility', { cid, type }, { show: (answer) => this.showAbilities(answer) });
  }

  private getSkills(cid: Id): void {
    this.ask('char.charHandler.getSkill4W', { cid }, { show: ({ skills }) => this.window?.showSkills(skills) });
  }

  private upgradeSkill(cid: Id, itemId: Id | undefined): void {
    // The answer brings the list of skills again, so all rows are redrawn and not just the one
    // that rose.
    const show = ({ skills }: Answer) => this.window?.showSkills(skills);
    this.ask('char.charHandler.upgradeSkill', { cid, itemId }, { show });
  }

  private showAbilities({ char }: Answer): void {
    // Without `char` the old numbers stay.
    if (char) this.window?.showAbilities(char);
  }

  // ---- Stones

  private showUpdateItems(usage: Usage, socket: Stone): void {
    const show = ({ items }: Answer) => {
      // Closes the other kind of list, which may still be open from a socket tapped before. A
      // socket with an id needs the window with the mounted stone, an empty one the plain list.
      App.ViewManager.close(socket.id ? VentureUpdateItem : VentureUpdateItemW);
      if (socket.id) App.ViewManager.openWin(VentureUpdateItemW, socket, items);
      else App.ViewManager.openWin(VentureUpdateItem, items);
    };
    this.ask('bag.bagHandler.getByUsage', { type: EntityType.STONE, usage }, { show });
  }

  private mount(stone: Stone): void {
    // The stone goes along as well as its id, because the socket is later drawn from it and not
    // from the answer.
    this.change('mount', stone.id, stone);
  }

  private unmount(id: string): void {
    this.change('unmount', id);
  }

  /** By the time of the answer the player may look at another socket, or at another adventurer. */
  private change(deed: 'mount' | 'unmount', itemId: Id | undefined, stone?: Stone): void {
    const { window } = this;
    if (!window) return;
    // Read before the request. A player who mounts into place 2 and then taps socket 3 changes
    // `window.socket`, but `pos` here stays 2.
    const { adventurer: cId, socket: pos } = window;
    // Taken now, so that it stands for this opening of the window; the same window object serves
    // the next adventurer too.
    const ifOpen = window.whileOpen();
    const show = (answer: Answer) =>
      ifOpen(() => {
        // When unmounting, `stone` is undefined and `setStone` leaves the place empty.
        window.setStone(pos, stone);
        if (!stone) App.ViewManager.close(VentureUpdateItemW);
        this.showAbilities(answer);
      });
    // Mounting stone 8 into place 2 asks 'bag.bagHandler.mount' with { itemId: 8, cId: 'a1', pos:
    // 2 }.
    this.ask(`bag.bagHandler.${deed}`, { itemId, cId, pos }, { show });
  }
}
