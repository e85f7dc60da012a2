import { Container, Rectangle } from 'pixi.js';

export const DESIGN_WIDTH = 640;
export const DESIGN_HEIGHT = 1136;

type Listener = () => void;

/** The root of all that shows: 640 units wide, as high as the screen's shape makes it. */
export class Stage extends Container {
  private stageHeight = DESIGN_HEIGHT;
  private resizeListeners = new Set<Listener>();

  constructor() {
    super({ label: 'stage', eventMode: 'static' });
    this.hitArea = new Rectangle(0, 0, DESIGN_WIDTH, DESIGN_HEIGHT);
  }

  override get width(): number {
    return DESIGN_WIDTH;
  }

  override get height(): number {
    return this.stageHeight;
  }

  resize(height: number): void {
    if (height === this.stageHeight) return;
    this.stageHeight = height;
    this.hitArea = new Rectangle(0, 0, DESIGN_WIDTH, height);
    this.fitAll();
  }

  /** To be called when what fills the stage has another room. */
  fitAll(): void {
    for (const listener of [...this.resizeListeners]) listener();
  }

  /** Calls the listener after each change of the room; gives the function that ends it. */
  onResize(listener: Listener): () => void {
    this.resizeListeners.add(listener);
    return () => void this.resizeListeners.delete(listener);
  }
}

export const stage = new Stage();

export function isOnStage(object: Container): boolean {
  let top = object;
  while (top.parent) top = top.parent;
  return top === stage;
}
