/*
 * Keeps just the tiles near the camera as children. Each camera update works out the wanted
 * columns and rows, adds what is new, building it if need be, and takes out what has dropped from
 * view. The map's size has to be read by init first, as the range is limited by it.
 */
import { Container } from 'pixi.js';
import { GameData } from '#consts/GameData';
import { stage } from '#engine/Stage';
import { readMapSize } from '#places/tile/readMapSize';
import { Tile } from '#places/tile/Tile';

/** The tiles round the camera. Each is built once and kept. */
export class Tiles extends Container {
  mapId: string | number = '';
  cols = 0;
  rows = 0;

  private readonly built = new Map<string, Tile>();
  private shown = new Set<string>();

  init(mapId: string | number): void {
    this.mapId = mapId;
    const { width, height } = readMapSize(mapId);
    this.cols = Math.floor(width / GameData.GameTileWidth);
    this.rows = Math.floor(height / GameData.GameTileHeight);
  }

  updateCameraPos(x: number, y: number): void {
    const { GameTileWidth, GameTileHeight } = GameData;
    const cols = tilesRound(x / GameTileWidth, stage.width / GameTileWidth, this.cols);
    const rows = tilesRound(y / GameTileHeight, stage.height / GameTileHeight, this.rows);
    const shown = new Set<string>();
    for (const col of cols) {
      for (const row of rows) {
        const key = `${col}_${row}`;
        shown.add(key);
        if (!this.shown.has(key)) this.addChild(this.built.get(key) ?? this.build(key, col, row));
      }
    }
    for (const key of this.shown) if (!shown.has(key)) this.removeChild(this.built.get(key)!);
    this.shown = shown;
  }

  /**
   * Goes through the built tiles, not the children, so those out of view are destroyed as well.
   */
  destory(): void {
    for (const tile of this.built.values()) tile.destory();
    this.built.clear();
    this.shown.clear();
  }

  private build(key: string, col: number, row: number): Tile {
    const tile = new Tile();
    tile.init(this.mapId, col, row);
    this.built.set(key, tile);
    return tile;
  }
}

/** The columns or rows that fill the stage round the centre, kept on the map: from 0 to the last. */
function tilesRound(centre: number, stageSize: number, last: number): number[] {
  // A stage 5 tiles wide gives a half of 3 and thus 7 columns; round centre 7.8 on a map of 8 the
  // first is min(8 - 3, 8 - 6) = 2.
  const half = Math.ceil((Math.ceil(stageSize) + 1) / 2);
  const first = Math.min(Math.max(Math.round(centre) - half, 0), last - 2 * half);
  return Array.from({ length: 2 * half + 1 }, (_, i) => first + i);
}
