/** Sizes of the tile world, in pixels. */
export const GameData = {
  GameTileWidth: 128,
  GameTileHeight: 128,
  GameCellWidth: 32, // a cell of the path finder
  GameCellHeight: 32,
  GameAoiWidth: 128, // a cell of the area of interest
  GameAoiHeight: 128,
  WalkSpeed: 3, // in a sixtieth of a second
} as const;
