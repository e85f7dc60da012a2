import { NineSliceSprite, Sprite, type Texture } from 'pixi.js';
import { loadPicture, pictureNow } from '#ui/pictures';
import { UINode } from '#ui/UINode';

export const PACKAGE_ADDRESS = 'ui://QorvaneSlg/';

/** Shows a picture by its address in the screen package, by its name there, or by its resource key. */
export class UIImage extends UINode {
  private address = '';
  private sprite: Sprite | NineSliceSprite | null = null;
  private tintColor = 0xffffff;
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
    this.show(texture);
    if (name && !texture) void this.showWhenLoaded(name);
  }

  /** True keeps the picture's shape and centres it; else it fills the box. */
  get fit(): boolean {
    return this.keepsShape;
  }
  set fit(fit: boolean) {
    this.keepsShape = fit;
    this.onSized();
  }

  get color(): number {
    return this.tintColor;
  }
  set color(color: number | string) {
    this.tintColor = Number(color);
    if (this.sprite) this.sprite.tint = this.tintColor;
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
    const texture = await loadPicture(name);
    if (!this.destroyed && this.address.replace(PACKAGE_ADDRESS, '') === name) this.show(texture);
  }

  private show(texture: Texture | null): void {
    this.sprite?.destroy();
    this.sprite = null;
    if (!texture) return;
    this.sprite = texture.defaultBorders ? new NineSliceSprite(texture) : new Sprite(texture);
    this.sprite.tint = this.tintColor;
    this.addChildAt(this.sprite, 0);
    if (!this.boxWidth && !this.boxHeight) this.setBox(texture.width, texture.height);
    this.onSized();
    this.placeAgain();
  }
}
