import type { Container } from 'pixi.js';
import { PageController } from '#ui/PageController';
import type { ComponentDef, Difference, NodeDef, Props } from '#ui/screenFormat';
import { UIImage } from '#ui/UIImage';
import { UINode } from '#ui/UINode';
import { UIText } from '#ui/UIText';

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
  find<T extends UINode = UINode>(path: string, type?: abstract new (...args: never[]) => T): T | null {
    const [name, ...rest] = path.split('.');
    const part = this.parts.get(name);
    if (rest.length) return part instanceof UIComponent ? part.find(rest.join('.'), type) : null;
    return part && (!type || part instanceof type) ? (part as T) : null;
  }

  /** What the child "title" says. Without one there is no title. */
  get title(): string {
    return this.find('title', UIText)?.text ?? '';
  }
  set title(title: string | number | null) {
    const text = this.find('title', UIText);
    if (text) text.text = title;
  }

  /** The picture of the child "icon". */
  get icon(): string {
    return this.find('icon', UIImage)?.src ?? '';
  }
  set icon(address: string | null) {
    const image = this.find('icon', UIImage);
    if (image) image.src = address;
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

  /** What a child is added to. */
  protected holderOf(_def: NodeDef): Container {
    return this;
  }

  private addPart(def: NodeDef, make: Make): void {
    const part = make(def.is);
    part.placement = def.at;
    if (def.name) {
      part.label = def.name;
      this.parts.set(def.name, part);
    }
    this.holderOf(def).addChild(part);
    part.place(this.boxWidth, this.boxHeight);
    Object.assign(part, def.props);
    if (def.selects) part.bindPage?.(this.pages(def.selects[0]), def.selects[1]);
    for (const [controller, pages] of Object.entries(def.pages ?? {})) this.followPages(part, controller, pages);
  }

  /** What a page changes gets its former value back on the others; all else stays as the code has set it. */
  private followPages(part: UINode, controller: string, pages: Record<string, Difference>): void {
    const { placement } = part;
    const usual: Props = {};
    for (const key of Object.values(pages).flatMap(({ props }) => Object.keys(props))) {
      usual[key] = Reflect.get(part, key);
    }
    this.pages(controller).follow((page) => {
      const { at = placement, props } = (page && pages[page]) || {};
      Object.assign(part, { ...usual, ...props });
      if (part.placement === at) return;
      part.placement = at;
      part.place(this.boxWidth, this.boxHeight);
    });
  }
}
