import { Sprite, type Texture } from 'pixi.js';
import { GameData } from '#consts/GameData';
import { resources } from '#engine/ResourceStore';

/** Only so many columns and rows have pictures. */
const DRAWN = 8;

/** A piece of the ground. */
export class Tile extends Sprite {
  col = 0;
  row = 0;

  /** Its picture, and the group in which that is alone. */
  private key = '';

  init(mapId: string | number, col: number, row: number): void {
    this.col = col;
    this.row = row;
    this.position.set(col * GameData.GameTileWidth, row * GameData.GameTileHeight);
    if (Math.min(col, row) < 0 || Math.max(col, row) >= DRAWN) return;
    const file = `${row}_${col}.jpg`;
    this.key = `map_${mapId}_${file}`;
    resources.declare(this.key, 'image', `resource/assets/map/${mapId}/${file}`);
    resources.declareGroup(this.key, [this.key]);
    void this.showPicture();
  }

  destory(): void {
    this.destroy();
    resources.releaseGroup(this.key);
  }

  private async showPicture(): Promise<void> {
    const texture = await resources.tryLoad<Texture>(this.key);
    if (texture && !this.destroyed) this.texture = texture;
  }
}
