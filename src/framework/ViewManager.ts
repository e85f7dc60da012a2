import { attempt } from '#engine/attempt';
import { chores } from '#engine/chores';
import { pictureMemory } from '#engine/pictureMemory';
import type { BaseSpriteLayer } from '#framework/BaseSpriteLayer';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import { Log } from '#framework/Log';
import { SingtonClass } from '#framework/SingtonClass';
import { preparePictures } from '#ui/pictures';
import { press } from '#ui/press';

/** The screens and windows by key, and which of them are open. */
export class ViewManager extends SingtonClass {
  private views = new Map<number, BaseSpriteView>();
  /** The open ones, each with the turn in which the player has wanted it. */
  private opened = new Map<number, number>();
  /** When each view was wanted last that hasn't opened since. */
  private wishes = new Map<number, number>();
  private turn = 0;
  /** What goes on once some windows have closed. */
  private waiting: [keys: readonly number[], run: () => void][] = [];

  /** Keeps the view that was registered first. */
  register(key: number, view: BaseSpriteView): void {
    if (!this.views.has(key)) this.views.set(key, view);
  }

  /**
   * Makes views that the player is likely to open, so that the first opening takes no longer than the others. What somebody
   * waits for comes between them.
   */
  prepare(...[key, ...others]: number[]): void {
    const make = () => preparePictures(() => this.make(this.views.get(key), () => {}));
    if (key !== undefined) void chores.add(make).then(() => this.prepare(...others));
  }

  /** Shows the view and hands it the arguments. One that is open closes first. */
  open(key: number, ...args: unknown[]): void {
    const view = this.views.get(key);
    if (!view) {
      Log.warn(`view ${key} is not registered`);
      return;
    }
    this.close(key);
    // What comes by itself keeps nothing away that the player waits for.
    this.opened.set(key, this.wishes.get(key) ?? (press.acting ? ++this.turn : 0));
    this.wishes.delete(key);
    const show = () => {
      // It may have been closed while its resources were loading.
      if (!this.opened.has(key)) return;
      pictureMemory.open(undefined, view.steady);
      view.initData();
      view.addToParent();
      view.open(...args);
    };
    this.make(view, show);
  }

  private make(view: BaseSpriteView | undefined, onMade: () => void): void {
    if (!view || view.isInit) onMade();
    else view.loadResource(() => view.isInit || view.initUI(), onMade);
  }

  /**
   * For a view that opens once the server has answered: tells then whether the player has neither asked for something
   * else in it since nor come to a window that he has wanted later.
   */
  want(key: number): () => boolean {
    const turn = ++this.turn;
    this.wishes.set(key, turn);
    const isLater = ([other, wanted]: [number, number]) => wanted > turn && this.views.get(other)!.isModal;
    return () => this.wishes.get(key) === turn && ![...this.opened].some(isLater);
  }

  /** Opens a window, which is told its own key. */
  openWin(key: number, ...args: unknown[]): void {
    this.open(key, key, ...args);
  }

  /** Closing a key that isn't open does nothing. */
  close(key: number, ...args: unknown[]): void {
    if (!this.opened.delete(key)) return;
    const view = this.views.get(key)!;
    if (!view.isInit) return;
    view.close(...args);
    view.removeFromParent();
    for (const [keys, run] of this.waiting.splice(0)) this.whenClosed(keys, run);
  }

  /** For what opens by itself: it doesn't come under the finger of a player who is busy in one of the windows. */
  whenClosed(keys: readonly number[], run: () => void): void {
    if (keys.some((key) => this.opened.has(key))) this.waiting.push([keys, run]);
    else run();
  }

  isShow(key: number): boolean {
    return this.opened.has(key);
  }

  getView<T extends BaseSpriteView = BaseSpriteView>(key: number): T | null {
    return (this.views.get(key) as T) ?? null;
  }

  /** The view while it is open. */
  getShown<T extends BaseSpriteView = BaseSpriteView>(key: number): T | null {
    return this.opened.has(key) ? this.getView<T>(key) : null;
  }

  closeAll(): void {
    for (const key of [...this.opened.keys()]) this.close(key);
  }

  closeOn(layers: BaseSpriteLayer[]): void {
    for (const key of [...this.opened.keys()]) if (layers.includes(this.views.get(key)!.myParent)) this.close(key);
  }

  onReconnect(): void {
    const views = [...this.opened.keys()].map((key) => this.views.get(key)!);
    for (const view of views) if (view.isInit) attempt('[Error]news after a reconnect', () => view.onReconnect());
  }
}
