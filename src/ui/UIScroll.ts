import { Container } from 'pixi.js';
import { type ScrollDirection, ScrollPane } from '#ui/ScrollPane';
import type { NodeDef } from '#ui/screenFormat';
import { UIComponent } from '#ui/UIComponent';
import { UINode } from '#ui/UINode';

/** A component whose children scroll, as far as they reach beyond its box. Those that are pinned stay in place. */
// biome-ignore lint/suspicious/noExplicitAny: as for UIComponent
export class UIScroll<Parts = any> extends UIComponent<Parts> {
  private content = new Container();
  readonly scroll = new ScrollPane(this, this.content);

  get direction(): ScrollDirection {
    return this.scroll.direction;
  }
  set direction(direction: ScrollDirection) {
    this.scroll.direction = direction;
    this.measure();
  }

  protected override holderOf(def: NodeDef): Container {
    if (def.pinned) return this;
    // Pinned children that stand before all others lie behind them.
    return this.content.parent ? this.content : this.addChild(this.content);
  }

  protected override onBuilt(): void {
    this.measure();
  }

  protected override onSized(): void {
    super.onSized();
    for (const child of this.content.children) if (child instanceof UINode) child.place(this.boxWidth, this.boxHeight);
    this.measure();
  }

  protected override placeChild(child: UINode): void {
    super.placeChild(child);
    this.measure();
  }

  private measure(): void {
    const parts = this.content.children.filter((child) => child instanceof UINode);
    this.scroll.contentWidth = Math.max(0, ...parts.map((part) => part.x - part.pivot.x + part.width));
    this.scroll.contentHeight = Math.max(0, ...parts.map((part) => part.y - part.pivot.y + part.height));
    this.scroll.refresh();
  }
}
