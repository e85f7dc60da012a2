import { Container } from 'pixi.js';
import { readMapSize } from '#places/tile/readMapSize';
import { Tiles } from '#places/tile/Tiles';

/** The ground of the tile world. */
export class Background extends Container {
  mapId: string | number = '';
  mapWidth = 0;
  mapHeight = 0;
  readonly tiles = this.addChild(new Tiles());

  init(mapId: string | number): void {
    this.mapId = mapId;
    const { width, height } = readMapSize(mapId);
    this.mapWidth = width;
    this.mapHeight = height;
    this.tiles.init(mapId);
  }

  /** Shows the tiles round a point of the map. */
  updateCameraPos(x: number, y: number): void {
    this.tiles.updateCameraPos(x, y);
  }
}
