/*
 * Builds a window with a single button and ties it to the player it is opened for; the subclass
 * names the component and says what `remove` does. `initUI` creates the view that `open` reads, so
 * it has to run first.
 */
import { BaseWin } from '#framework/BaseWin';
import type { Id } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** One button about a player. */
export abstract class PlayerActWin extends BaseWin {
  /**
   * `declare` only narrows the type; a real field here could reset what the base class has set.
   */
  declare protected _view: ComponentMap['cmpFriendAct'];
  protected abstract readonly component: 'cmpFriendAct' | 'cmpBlackAct';

  override initUI(): void {
    super.initUI();
    this._view = createComponent(this.component);
  }

  override open(key: number, { id }: { id: Id }): void {
    super.open(key);
    // Set at each opening, so that the button acts on the player of the latest one.
    this._view.get('btnRm').onTap = () => this.remove(id);
    this.showWin(true);
  }

  protected abstract remove(id: Id): void;
}
