import { GlobalCfg } from '#consts/GlobalCfg';
import type { SpineType } from '#consts/SpineType';
import { stopTweens, tween } from '#engine/tween';
import { SpineObject } from '#model/SpineObject';
import { SpineSprite } from '#model/SpineSprite';
import type { UINode } from '#ui/UINode';

/** Where a window shows one figure at a time. */
export class FigurePlace {
  private figure: SpineSprite | null = null;

  constructor(
    private readonly place: UINode,
    private readonly type: SpineType,
    private readonly scale: number,
    /** From its feet to the foot of the place. */
    private readonly ground: number,
  ) {}

  show(id: string, action = 'idle'): void {
    this.clear();
    const [x, y] = [this.place.width / 2, this.place.height - this.ground];
    this.figure = new SpineSprite(this.type, id, x, y, this.scale, this.scale);
    this.place.addChild(this.figure);
    void this.figure.playAction(action);
  }

  /** Loads a figure that is to be shown soon. */
  prepare(id: string): void {
    void SpineObject.prepare(this.type, id);
  }

  /** For a window that closes: the figure stays with it until it has faded away. */
  leave(): void {
    tween(this)
      .wait(GlobalCfg.TWEEN_TIME)
      .call(() => this.clear());
  }

  clear(): void {
    stopTweens(this);
    this.figure?.reclaim();
    this.figure = null;
  }
}
