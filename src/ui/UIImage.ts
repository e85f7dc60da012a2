import { type ColorSource, NineSliceSprite, Sprite, type Texture, type TextureBorders } from 'pixi.js';
import { pictureMemory } from '#engine/pictureMemory';
import { loadPicture, pictureNow } from '#ui/pictures';
import { UINode } from '#ui/UINode';

export const PACKAGE_ADDRESS = 'ui://QorvaneSlg/';

/**
 * Shows a picture by its address in the screen package, by its name there, or by its resource key. A side that nobody
 * sets is as long as the picture's.
 */
export class UIImage extends UINode {
  private address = '';
  private sprite: Sprite | NineSliceSprite | null = null;
  private tintColor: ColorSource = 0xffffff;
  private keepsShape = false;

  /** Empty shows nothing. */
  get src(): string {
    return this.address;
  }
  set src(address: string | null) {
    if ((address ?? '') === this.address) return;
    this.address = address ?? '';
    const name = this.address.replace(PACKAGE_ADDRESS, '');
    const texture = name ? pictureNow(name) : null;
    this.showPicture(texture);
    if (name && !texture) void this.showWhenLoaded(name);
  }

  /** None while there is nothing to show. */
  get texture(): Texture | null {
    return this.sprite?.texture ?? null;
  }

  /** True keeps the picture's shape and centres it; else it fills the box. */
  get fit(): boolean {
    return this.keepsShape;
  }
  set fit(fit: boolean) {
    this.keepsShape = fit;
    this.onSized();
  }

  /** Multiplies the picture's colours. */
  get color(): ColorSource {
    return this.tintColor;
  }
  set color(color: ColorSource) {
    this.tintColor = color;
    if (this.sprite) this.sprite.tint = color;
  }

  protected override onSized(): void {
    const { sprite } = this;
    if (!sprite) return;
    const { width, height } = sprite.texture;
    const scale = this.keepsShape ? Math.min(this.boxWidth / width, this.boxHeight / height) : 0;
    sprite.setSize(scale ? width * scale : this.boxWidth, scale ? height * scale : this.boxHeight);
    sprite.position.set((this.boxWidth - sprite.width) / 2, (this.boxHeight - sprite.height) / 2);
  }

  private async showWhenLoaded(name: string): Promise<void> {
    const texture = await pictureMemory.expect(this, loadPicture(name));
    if (!this.destroyed && this.address.replace(PACKAGE_ADDRESS, '') === name) this.showPicture(texture);
  }

  private showPicture(texture: Texture | null): void {
    // Another picture in the same sprite changes nothing in the order of drawing.
    const borders = texture?.defaultBorders;
    if (texture && this.sprite && this.sprite instanceof NineSliceSprite === !!borders) {
      this.sprite.texture = texture;
      if (borders) setBorders(this.sprite as NineSliceSprite, borders);
    } else this.replaceSprite(texture && (borders ? new NineSliceSprite(texture) : new Sprite(texture)));
    if (!texture) return;
    const { width, height } = this;
    this.setBox(this.isSet.width ? this.boxWidth : texture.width, this.isSet.height ? this.boxHeight : texture.height);
    this.onSized();
    // What has been moved since stays there.
    if (this.width !== width || this.height !== height) this.placeAgain();
  }

  private replaceSprite(sprite: Sprite | NineSliceSprite | null): void {
    this.sprite?.destroy();
    this.sprite = sprite;
    if (!sprite) return;
    sprite.tint = this.tintColor;
    this.addChildAt(sprite, 0);
  }
}

function setBorders(sprite: NineSliceSprite, { left, top, right, bottom }: TextureBorders): void {
  Object.assign(sprite, { leftWidth: left, topHeight: top, rightWidth: right, bottomHeight: bottom });
}
