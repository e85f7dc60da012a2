import { Dir } from '#consts/Dir';
import { GameData } from '#consts/GameData';
import { SceneConsts } from '#consts/SceneConsts';
import { SceneManager } from '#framework/SceneManager';

const reportScenes: (number | null)[] = [SceneConsts.Home, SceneConsts.Shop, SceneConsts.Partner, SceneConsts.Homeland];

/** By the signs of the ways down and to the right. */
const dirs = [
  [Dir.TopLeft, Dir.Top, Dir.TopRight],
  [Dir.Left, Dir.Right, Dir.Right],
  [Dir.BottomLeft, Dir.Bottom, Dir.BottomRight],
];

const point = { x: 0, y: 0 };
type SharedPoint = Readonly<typeof point>;

/** Places and directions of the tile world. The conversions share one point: read it before the next one. */
export class GameUtils {
  /** The middle of the cell. */
  static convertCellToXY(col: number, row: number): SharedPoint {
    point.x = (col + 0.5) * GameData.GameCellWidth;
    point.y = (row + 0.5) * GameData.GameCellHeight;
    return point;
  }

  static convertXYToCell(x: number, y: number): SharedPoint {
    point.x = Math.floor(x / GameData.GameCellWidth);
    point.y = Math.floor(y / GameData.GameCellHeight);
    return point;
  }

  static convertXYToAoi(x: number, y: number): SharedPoint {
    point.x = Math.floor(x / GameData.GameAoiWidth);
    point.y = Math.floor(y / GameData.GameAoiHeight);
    return point;
  }

  /** The direction from the first point to the second; a straight one only when they are exactly in line. */
  static computeGameObjDir(x1: number, y1: number, x2: number, y2: number): Dir {
    return dirs[Math.sign(y2 - y1) + 1][Math.sign(x2 - x1) + 1];
  }

  /** The nearest direction to an angle in degrees, from -180 to 180: 0 is right, 90 is down. */
  static getGameObjDirByAngle(angle: number): Dir | null {
    const size = Math.abs(angle);
    if (size > 180) return null;
    if (angle >= -22 && angle < 22) return Dir.Right;
    // Eighths of a turn from the right; the first begins at 22 degrees.
    const eighths = Math.floor((size + 23) / 45);
    return ((Dir.Right + Math.sign(angle) * eighths + 8) % 8) as Dir;
  }

  /** Whether a report on the player's cities may open over the current scene. */
  static chkScene(): boolean {
    return reportScenes.includes(SceneManager.getSingtonInstance().getCurrScene());
  }
}
