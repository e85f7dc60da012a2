import { stage } from '#engine/Stage';
import { UINode } from '#ui/UINode';

/** Holds the full-screen panel that shows; a view puts it above its background and takes it out when it closes. */
class UIRoot extends UINode {
  private inset = 0;

  constructor() {
    super();
    this.label = 'uiRoot';
    this.fitStage();
    stage.onResize(() => this.fitStage());
  }

  /** Height that is kept free at the foot of the stage. */
  set bottomInset(inset: number) {
    this.inset = inset;
    stage.fitAll();
  }

  fitStage(): void {
    this.setSize(stage.width, Math.max(1, stage.height - this.inset));
  }

  /** Shows the panel over the whole of the root, and keeps it so. */
  addPanel(panel: UINode): void {
    panel.placement = { x: 0, right: 0, y: 0, bottom: 0 };
    this.addChild(panel);
    panel.place(this.width, this.height);
  }

  /** Takes off every panel and window. */
  clear(): void {
    this.removeChildren();
  }

  protected override onSized(): void {
    for (const child of this.children) if (child instanceof UINode) child.place(this.width, this.height);
  }
}

export const uiRoot = new UIRoot();
