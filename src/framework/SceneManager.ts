import { traitsOf } from '#consts/sceneTraits';
import { platform } from '#engine/platform';
import type { BaseScene } from '#framework/BaseScene';
import { EasyLoading } from '#framework/EasyLoading';
import { Log } from '#framework/Log';
import { SingtonClass } from '#framework/SingtonClass';
import { ViewManager } from '#framework/ViewManager';
import { UITextInput } from '#ui/UITextInput';

/** The scenes by key, of which one runs. */
export class SceneManager extends SingtonClass {
  private scenes = new Map<number, BaseScene>();
  private current: number | null = null;
  /** The scene that was entered last; its key is current only when its entry is over. */
  private running: BaseScene | null = null;
  /** Counts the entries. */
  private visit = 0;

  register(key: number, scene: BaseScene): void {
    this.scenes.set(key, scene);
  }

  isExists(key: number): boolean {
    return this.scenes.has(key);
  }

  /** Leaves the current scene and enters another, which counts as current once it has been entered. */
  runScene(key: number, ...args: unknown[]): void {
    const scene = this.scenes.get(key);
    if (!scene) {
      Log.warn(`Sence${key} not exist`);
      return;
    }
    if (this.traits.holds) {
      Log.warn(`scene ${this.current} doesn't give way to ${key}`);
      return;
    }
    UITextInput.endTyping();
    // What its end sets free, such as what waits for a window to close, belongs to neither scene.
    this.visit++;
    this.running?.onExit();
    const { isPassing } = traitsOf(key);
    if (isPassing) {
      ViewManager.getSingtonInstance().closeAll();
      EasyLoading.getSingtonInstance().hideLoading();
    }
    this.running = scene;
    this.visit++;
    scene.onEnter(...args);
    // The scene may have run another one on its entry: that one is current then.
    if (this.running !== scene) return;
    this.current = key;
    if (!isPassing) platform.storage.setItem('currScene', String(key));
  }

  getCurrScene(): number | null {
    return this.current;
  }

  /** Of the current scene. */
  get traits() {
    return traitsOf(this.getCurrScene());
  }

  /** For what comes later: tells whether the scene that runs now has been left, also if it has been entered anew. */
  watchVisit(): () => boolean {
    const { visit } = this;
    return () => visit !== this.visit;
  }

  /** For what comes later, such as an answer: it counts only until the next entry. */
  whileHere<Args extends unknown[]>(run: (...args: Args) => void): (...args: Args) => void {
    const hasLeft = this.watchVisit();
    return (...args) => {
      if (!hasLeft()) run(...args);
    };
  }

  /** Ends the running scene, also one that holds the player. */
  leave(): void {
    this.visit++;
    this.running?.onExit();
    this.running = null;
    this.current = null;
  }

  clear(): void {
    this.leave();
    this.scenes.clear();
  }
}
