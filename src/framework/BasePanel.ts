import { Sprite } from 'pixi.js';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { loadPicture } from '#ui/pictures';
import type { UIComponent } from '#ui/UIComponent';
import { uiRoot } from '#ui/uiRoot';

/** Base of the full-screen views: a panel of the screen package over a background picture. */
export abstract class BasePanel extends BaseSpriteView {
  declare protected _view: UIComponent;

  /** Resource key of the picture behind the panel; none without one. */
  protected background: string | null = null;
  /** Whether the picture is as wide as the stage and stands at its foot; otherwise it covers the stage from the middle. */
  protected standsAtFoot = false;
  /** Whether the picture takes no room after the panel has closed, since the player won't be back soon. */
  protected isPassing = false;
  private _bg: Sprite | null = null;
  private _stopResize = (): void => {};

  override initUI(): void {
    super.initUI();
    if (this.background) void this.loadBackground(this.background);
  }

  override open(...args: unknown[]): void {
    super.open(...args);
    this.addChild(uiRoot);
    uiRoot.addPanel(this._view);
    this._stopResize = stage.onResize(() => this.onResize());
    this.onResize();
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    this._stopResize();
    uiRoot.clear();
    uiRoot.removeFromParent();
    if (this.isPassing) this._bg?.texture.source.unload();
  }

  override onResize(): void {
    if (this._bg) this.fitBackground(this._bg);
  }

  /** A view with a rule of its own overrides it. */
  protected fitBackground(bg: Sprite): void {
    const { texture } = bg;
    if (this.standsAtFoot) {
      bg.scale.set(stage.width / texture.width);
      bg.position.set(0, stage.height - bg.height);
      return;
    }
    bg.scale.set(Math.max(stage.width / texture.width, stage.height / texture.height));
    bg.position.set((stage.width - bg.width) / 2, (stage.height - bg.height) / 2);
  }

  private async loadBackground(key: string): Promise<void> {
    const texture = await pictureMemory.expect(this, loadPicture(key));
    if (!texture) return;
    this._bg = new Sprite(texture);
    this.addChildAt(this._bg, 0);
    this.fitBackground(this._bg);
  }
}
