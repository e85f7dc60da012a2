import type { ComponentDef, ComponentKind, NodeDef, Placement, Props, TextLook } from '#ui/screenFormat';
import { type AttributeType, elements, kinds, look, placement } from './attributes.ts';
import type { XmlElement } from './xml.ts';

export interface CompiledScreens {
  components: Record<string, ComponentDef>;
  looks: Record<string, TextLook>;
  /** Names of the pictures that the components show. */
  pictures: string[];
}

const PLACEMENT = new Set<string>(placement);

/**
 * Turns screen files into the components of the package. Every fault is collected with its place, so that one run shows
 * them all.
 */
export function compileScreens(files: XmlElement[], hasPicture: (name: string) => boolean): CompiledScreens {
  return new Compiler(files, hasPicture).compile();
}

class Compiler {
  private faults: string[] = [];
  private sources = new Map<string, XmlElement>();
  private looks: Record<string, TextLook> = {};
  private pictures = new Set<string>();

  constructor(
    files: XmlElement[],
    private readonly hasPicture: (name: string) => boolean,
  ) {
    for (const element of files.flatMap((file) => file.children)) {
      const { name } = element.attributes;
      if (element.tag === 'look') this.looks[name] = {} as TextLook;
      else if (!(element.tag in kinds)) this.fault(element, `<${element.tag}> is no kind of component`);
      else if (this.sources.has(name)) this.fault(element, `${name} stands at ${this.sources.get(name)!.at} too`);
      else this.sources.set(name, element);
    }
    for (const element of files.flatMap((file) => file.children)) {
      if (element.tag !== 'look') continue;
      const { name, ...attributes } = element.attributes;
      this.looks[name] = this.readProps(element, attributes, look) as unknown as TextLook;
    }
  }

  compile(): CompiledScreens {
    const components: Record<string, ComponentDef> = {};
    for (const [name, source] of this.sources) components[name] = this.component(source);
    if (this.faults.length) throw new Error(`Screen files:\n${this.faults.join('\n')}`);
    return { components, looks: this.looks, pictures: [...this.pictures] };
  }

  private component(source: XmlElement): ComponentDef {
    const { name: _, extends: base, width, height, states, ...rest } = this.inherited(source);
    const kind = source.tag as ComponentKind;
    const children = this.childrenOf(source, []);
    const pages: Record<string, string[]> = states ? { state: states.split(' ') } : {};
    for (const child of children) {
      if (child.tag === 'pages') pages[child.attributes.name] = child.attributes.of.split(' ');
    }
    if (!width || !height) this.fault(source, 'width and height are needed');
    const props = this.readProps(source, rest, kinds[kind]);
    return {
      kind,
      width: Number(width),
      height: Number(height),
      ...(Object.keys(pages).length && { pages }),
      ...(Object.keys(props).length && { props }),
      children: children.filter((child) => child.tag !== 'pages').map((child) => this.node(child, pages)),
    };
  }

  /** The attributes of a component over those of the one it extends. */
  private inherited(source: XmlElement): Record<string, string> {
    const base = this.sources.get(source.attributes.extends);
    return base ? { ...this.inherited(base), ...source.attributes } : source.attributes;
  }

  /** The base's children, then the component's own. One with the name of an inherited child changes that child. */
  private childrenOf(source: XmlElement, seen: string[]): XmlElement[] {
    const { name, extends: baseName } = source.attributes;
    const base = this.sources.get(baseName);
    if (baseName && !base) this.fault(source, `no component ${baseName}${this.likely(baseName, this.sources.keys())}`);
    if (seen.includes(name)) {
      this.fault(source, `${name} extends itself`);
      return [];
    }
    const children = base ? [...this.childrenOf(base, [...seen, name])] : [];
    const own = new Set<string>();
    for (const child of source.children) {
      const childName = child.attributes.name;
      if (childName && own.has(childName)) this.fault(child, `${name} has two children ${childName}`);
      own.add(childName);
      const former = childName ? children.findIndex((one) => one.attributes.name === childName) : -1;
      if (former < 0) children.push(child);
      else children[former] = merge(children[former], child);
    }
    return children;
  }

  private node(source: XmlElement, pages: Record<string, string[]>): NodeDef {
    const { tag, text } = source;
    const component = this.sources.get(tag);
    const allowed = elements[tag] ?? (component && kinds[component.tag as ComponentKind]);
    if (!allowed)
      this.fault(source, `no element <${tag}>${this.likely(tag, [...Object.keys(elements), ...this.sources.keys()])}`);
    const { name, selects, ...attributes } = source.attributes;
    if (text) attributes[tag === 'text' ? 'text' : 'title'] = text;
    const plain = entriesOf(attributes).filter(([key]) => !key.includes('.'));
    const { at, props } = this.split(source, Object.fromEntries(plain), allowed ?? {});
    const def: NodeDef = { is: tag, ...(name && { name }), at, ...(Object.keys(props).length && { props }) };
    if (selects) def.selects = this.pageOf(source, selects, pages);
    for (const [key, value] of entriesOf(attributes)) {
      const [attribute, page] = key.split('.');
      if (!page) continue;
      const [controller, index] = this.pageOf(source, page, pages);
      const shown = this.split(source, { [attribute]: value }, allowed ?? {});
      const pageName = pages[controller]?.[index];
      const former = ((def.pages ??= {})[controller] ??= {})[pageName];
      const moved = { ...(former?.at ?? at), ...shown.at };
      def.pages[controller][pageName] = {
        ...former,
        ...shown.props,
        ...((former?.at || Object.keys(shown.at).length) && { at: moved }),
      } as Props & { at?: Placement };
    }
    return def;
  }

  /** The controller that has the page, and the page's place in it. */
  private pageOf(source: XmlElement, page: string, pages: Record<string, string[]>): [string, number] {
    const controller = Object.keys(pages).find((one) => pages[one].includes(page));
    if (!controller) this.fault(source, `no page ${page}${this.likely(page, Object.values(pages).flat())}`);
    return controller ? [controller, pages[controller].indexOf(page)] : ['', 0];
  }

  private split(source: XmlElement, attributes: Record<string, string>, allowed: Record<string, AttributeType>) {
    const { fill, ...rest } = attributes;
    const at: Placement = {};
    if (fill !== undefined) at.x = at.right = at.y = at.bottom = Number(fill);
    const others: Record<string, string> = {};
    for (const [key, value] of entriesOf(rest)) {
      if (PLACEMENT.has(key)) at[key as keyof Placement] = Number(value);
      else others[key] = value;
    }
    if (Object.values(at).some(Number.isNaN)) this.fault(source, 'a place or size that is no number');
    return { at, props: this.readProps(source, others, allowed) };
  }

  private readProps(
    source: XmlElement,
    attributes: Record<string, string>,
    allowed: Record<string, AttributeType>,
  ): Props {
    const props: Props = {};
    for (const [key, value] of entriesOf(attributes)) {
      if (!(key in allowed)) {
        this.fault(source, `<${source.tag}> has no attribute ${key}${this.likely(key, Object.keys(allowed))}`);
      } else props[key] = this.value(source, key, value, allowed[key]);
    }
    return props;
  }

  private value(source: XmlElement, key: string, value: string, type: AttributeType): string | number | boolean {
    const refuse = (what: string) => this.fault(source, `${key}="${value}": ${what}`);
    if (Array.isArray(type)) {
      if (!type.includes(value)) refuse(`one of ${type.join(', ')}`);
    } else if (type === 'number') {
      if (!value || Number.isNaN(Number(value))) refuse('a number is needed');
      return Number(value);
    } else if (type === 'flag') {
      if (value !== 'true' && value !== 'false') refuse('true or false is needed');
      return value === 'true';
    } else if (type === 'color') {
      if (!/^#[0-9a-f]{6}$/i.test(value)) refuse('a colour is written #RRGGBB');
    } else if (type === 'picture' || type === 'clip') {
      const first = type === 'clip' ? `${value}0` : value;
      if (value && !this.hasPicture(first)) refuse('no such picture');
      else
        for (let name = first, i = 0; value && (i === 0 || this.hasPicture(name)); name = `${value}${++i}`) {
          this.pictures.add(name);
          if (type === 'picture') break;
        }
    } else if (type === 'look') {
      if (!(value in this.looks)) refuse(`no such look${this.likely(value, Object.keys(this.looks))}`);
    } else if (type === 'component') {
      if (!this.sources.has(value)) refuse(`no such component${this.likely(value, this.sources.keys())}`);
    }
    return value;
  }

  private likely(name: string, names: Iterable<string>): string {
    const near = [...names].find((one) => one.toLowerCase() === name.toLowerCase() || distance(one, name) <= 2);
    return near ? `; did you mean ${near}?` : '';
  }

  private fault(source: XmlElement, what: string): void {
    const line = `${source.at}: ${what}`;
    if (!this.faults.includes(line)) this.faults.push(line);
  }
}

const entriesOf = (attributes: Record<string, string>) => Object.entries(attributes);

function merge(former: XmlElement, latter: XmlElement): XmlElement {
  return {
    ...latter,
    text: latter.text || former.text,
    attributes: { ...former.attributes, ...latter.attributes },
  };
}

/** How many letters have to be changed, added or dropped to turn one word into the other. */
function distance(a: string, b: string): number {
  let row = [...Array(b.length + 1).keys()];
  for (let i = 1; i <= a.length; i++) {
    const next = [i];
    for (let j = 1; j <= b.length; j++) {
      next[j] = Math.min(row[j] + 1, next[j - 1] + 1, row[j - 1] + (a[i - 1] === b[j - 1] ? 0 : 1));
    }
    row = next;
  }
  return row[b.length];
}
