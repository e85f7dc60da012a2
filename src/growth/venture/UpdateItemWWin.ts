/*
 * Shows the stone in a filled socket above the list of others from the bag. Rows and placing come
 * from the base class; this class adds the details and the button that takes the stone out.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { StoneListWin } from '#growth/venture/StoneListWin';
import { describeStone, type Stone, stoneName } from '#growth/venture/stones';
import { readText, readWhole } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** The stone that a socket holds, and others for its place. */
export class UpdateItemWWin extends StoneListWin {
  /**
   * Narrowed to match `create`, because the plain list has no parts for a mounted stone.
   */
  declare protected _view: ComponentMap['cmpUpdateItemsW'];

  protected override create(): ComponentMap['cmpUpdateItemsW'] {
    return createComponent('cmpUpdateItemsW');
  }

  override open(key: number, mounted: Stone, items: Stone[]): void {
    super.open(key);
    this.showStones(items);
    const { _view } = this;
    _view.get('cmpStone').icon = readText(mounted.itemId);
    _view.get('cmpStone').get('txtVal').text = `${readWhole(mounted.lv)}级`;
    _view.get('txtName').text = stoneName(mounted);
    _view.get('txtProp').text = describeStone(mounted, EntityType.STONE);
    // Only the id is sent, as text: 7 becomes '7'. The controller adds the socket.
    _view.get('btnUnmount').onTap = () => this.applyFunc(GameConst.VENTURE_UNMOUNT_ITEM, readText(mounted.id));
    this.showAtFoot();
  }
}
