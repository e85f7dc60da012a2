import { PageController } from '#ui/PageController';
import type { ComponentDef, NodeDef } from '#ui/screenFormat';
import { UINode } from '#ui/UINode';

// biome-ignore lint/suspicious/noExplicitAny: a component of any make, whose children are then found by `find`
type AnyParts = any;
type Make = (is: string) => UINode;

/**
 * A part of a screen with named children, as its screen file describes it. `get` knows the children of a component that
 * was created by name; `find` looks for one that may be missing.
 */
export class UIComponent<Parts = AnyParts> extends UINode {
  private parts = new Map<string, UINode>();
  private controllers = new Map<string, PageController>();

  /** Fills the component from its definition. */
  build(def: ComponentDef, make: Make): this {
    for (const [name, pages] of Object.entries(def.pages ?? {})) this.controllers.set(name, new PageController(pages));
    this.setSize(def.width, def.height);
    for (const child of def.children) this.addPart(child, make);
    Object.assign(this, def.props);
    this.onBuilt();
    return this;
  }

  get<Name extends keyof Parts & string>(name: Name): Parts[Name] {
    const part = this.parts.get(name);
    if (!part) throw new Error(`${this.label} has no child ${name}`);
    return part as Parts[Name];
  }

  /** The child of that name, or along a path such as "cmpGold.txtVal"; none when a step is missing or of another type. */
  find<T extends UINode = UINode>(path: string, type?: abstract new () => T): T | null {
    const [name, ...rest] = path.split('.');
    const part = this.parts.get(name);
    if (rest.length) return part instanceof UIComponent ? part.find(rest.join('.'), type) : null;
    return part && (!type || part instanceof type) ? (part as T) : null;
  }

  /** The controller of that name. */
  pages(name: string): PageController {
    const controller = this.controllers.get(name);
    if (!controller) throw new Error(`${this.label} has no page controller ${name}`);
    return controller;
  }

  protected hasPages(name: string): boolean {
    return this.controllers.has(name);
  }

  protected onBuilt(): void {}

  protected override onSized(): void {
    for (const child of this.children) if (child instanceof UINode) child.place(this.boxWidth, this.boxHeight);
  }

  private addPart(def: NodeDef, make: Make): void {
    const part = make(def.is);
    part.placement = def.at;
    if (def.name) {
      part.label = def.name;
      this.parts.set(def.name, part);
    }
    this.addChild(part);
    part.place(this.boxWidth, this.boxHeight);
    Object.assign(part, def.props);
    if (def.selects) part.bindPage?.(this.pages(def.selects[0]), def.selects[1]);
    for (const [controller, pages] of Object.entries(def.pages ?? {})) {
      this.pages(controller).follow((page) => {
        const { at, ...props } = (page && pages[page]) || {};
        Object.assign(part, def.props, props);
        if (part.placement === (at ?? def.at)) return;
        part.placement = at ?? def.at;
        part.place(this.boxWidth, this.boxHeight);
      });
    }
  }
}
