import { type AttributeType, elements, kinds, look, placement } from '#tools/screens/attributes';
import { likelyName } from '#tools/screens/likelyName';
import type { XmlElement } from '#tools/screens/xml';
import type { ComponentDef, ComponentKind, NodeDef, Placement, Props, TextLook } from '#ui/screenFormat';

export interface CompiledScreens {
  components: Record<string, ComponentDef>;
  looks: Record<string, TextLook>;
  /** Names of the pictures that the components show. */
  pictures: string[];
}

interface Fault {
  source: XmlElement;
  what: string;
  /** The name that is wrong, and those that could stand there. */
  name?: string;
  /**
   * Read only when the message is written, so a live collection such as `pictures` also offers
   * what was added after the fault.
   */
  names?: Iterable<string>;
}

type Attributes = Record<string, string>;
type Allowed = Record<string, AttributeType>;
/**
 * By the name of a controller, its pages in order. The order counts, because a button that selects
 * a page stores its index.
 */
type Pages = Record<string, string[]>;

const PLACEMENT = new Set<string>(placement);

/**
 * Turns screen files into the components of the package. Every fault is collected with its place, so that one run shows
 * them all.
 */
export function compileScreens(files: XmlElement[], hasPicture: (name: string) => boolean): CompiledScreens {
  return new Compiler(files, hasPicture).compile();
}

class Compiler {
  /**
   * May hold the same fault more than once, as a component's children are gathered anew for each
   * use.
   */
  private faults: Fault[] = [];
  private sources = new Map<string, XmlElement>();
  /**
   * Filled in the constructor, because a text's `look` is checked against it.
   */
  private looks: Record<string, TextLook> = {};
  private pictures = new Set<string>();

  constructor(
    files: XmlElement[],
    private readonly hasPicture: (name: string) => boolean,
  ) {
    // `components` is `this.sources` itself, not a copy, so the loop below fills the field.
    const [looks, components] = [new Map<string, XmlElement>(), this.sources];
    for (const element of files.flatMap((file) => file.children)) {
      const { name } = element.attributes;
      const known = element.tag === 'look' ? looks : components;
      // Only the first of these faults is told for an element, and an element with a fault isn't
      // registered. Of two with one name, the earlier stays.
      if (element.tag !== 'look' && !(element.tag in kinds)) {
        this.fault(element, `<${element.tag}> is no kind of component`, element.tag, ['look', ...Object.keys(kinds)]);
      } else if (!name) this.fault(element, `<${element.tag}> needs a name`);
      else if (known.has(name)) this.fault(element, `${name} stands at ${known.get(name)!.at} too`);
      else if (known === components && name in elements) this.fault(element, `${name} is the name of an element`);
      else known.set(name, element);
    }
    for (const [name, element] of looks) {
      // The name is the key of the result and no attribute of a look, so it would be refused if it
      // stayed.
      const { name: _, ...attributes } = element.attributes;
      this.looks[name] = this.readProps(element, attributes, look) as unknown as TextLook;
    }
  }

  compile(): CompiledScreens {
    // Has to come first: inheritance and children are followed by recursion, which would never end
    // in a circle. If there is one, no component is built, and faults inside components show only
    // once it is gone.
    const endless = [...this.sources.keys()].filter((name) => this.isWithinItself(name));
    for (const name of endless) this.fault(this.sources.get(name)!, `${name} contains or extends itself`);
    const sources = endless.length ? [] : [...this.sources];
    const components = Object.fromEntries(sources.map(([name, source]) => [name, this.component(source)]));
    // The set drops messages that are the same in place and wording.
    if (this.faults.length) throw new Error(`Screen files:\n${[...new Set(this.faults.map(describe))].join('\n')}`);
    return { components, looks: this.looks, pictures: [...this.pictures] };
  }

  /**
   * Follows `extends` and the tags of children, but not the `item` of a list. `seen` ends the walk
   * in circles that `name` isn't part of: if A holds B and B holds B, only B is reported. Tags of
   * plain elements aren't in `sources` and end the walk too.
   */
  private isWithinItself(name: string, inside = name, seen = new Set<string>()): boolean {
    const source = this.sources.get(inside);
    if (!source || seen.has(inside)) return false;
    seen.add(inside);
    const uses = [source.attributes.extends, ...source.children.map((child) => child.tag)];
    return uses.includes(name) || uses.some((one) => this.isWithinItself(name, one, seen));
  }

  private component(source: XmlElement): ComponentDef {
    // What is left in `attributes` after this must be a property of the kind. The size may come
    // from the base, the kind is always the component's own tag.
    const { name, extends: _, width, height, states, ...attributes } = this.inherited(source);
    if (!width || !height) this.fault(source, `${name} needs a width and a height`);
    const kind = source.tag as ComponentKind;
    const children = this.childrenOf(source);
    // `states="up down"` is short for a controller `state` with these two pages. All controllers
    // must be known before the children are built, as these name pages without their controller.
    const pages: Pages = states ? { state: states.split(' ') } : {};
    for (const child of children.filter(({ tag }) => tag === 'pages')) {
      const { name: controller, of } = child.attributes;
      if (controller && of) pages[controller] = of.split(' ');
      else this.fault(child, '<pages> needs a name and the pages in "of"');
    }
    const props = this.readProps(source, attributes, kinds[kind]);
    // Spreading 0 adds nothing, so `pages` and `props` are left out when empty.
    return {
      kind,
      width: Number(width),
      height: Number(height),
      ...(Object.keys(pages).length && { pages }),
      ...(Object.keys(props).length && { props }),
      children: children.filter((child) => child.tag !== 'pages').map((child) => this.node(child, pages, kind)),
    };
  }

  /** The attributes of a component over those of the one it extends. */
  private inherited(source: XmlElement): Attributes {
    // Goes down to the deepest base first, so the nearest value wins: `btnWide` with width 320
    // over a base of 200 by 72 gets 320 by 72.
    const base = this.sources.get(source.attributes.extends);
    return base ? { ...this.inherited(base), ...source.attributes } : source.attributes;
  }

  /** The base's children, then the component's own. One with the name of an inherited child changes that child. */
  private childrenOf(source: XmlElement): XmlElement[] {
    const { name, extends: baseName } = source.attributes;
    const base = this.sources.get(baseName);
    if (baseName && !base) this.fault(source, `no component ${baseName}`, baseName, this.sources.keys());
    // Each call builds a new list, so replacing a child below never changes the base.
    const children = base ? this.childrenOf(base) : [];
    // Holds the component's own names only: the same name in the base means a change, twice in one
    // component is a fault.
    const own = new Set<string>();
    for (const child of source.children) {
      const childName = child.attributes.name;
      if (childName && own.has(childName)) this.fault(child, `${name} has two children ${childName}`);
      own.add(childName);
      // A changed child keeps its position among the others. Children without a name can't be
      // matched and are added at the end.
      const former = childName ? children.findIndex((one) => one.attributes.name === childName) : -1;
      if (former < 0) children.push(child);
      else children[former] = merge(children[former], child);
    }
    return children;
  }

  private node(source: XmlElement, pages: Pages, parent: ComponentKind): NodeDef {
    const { tag, text } = source;
    // These four steer the compiler and are no properties; left in, they would be refused as
    // unknown.
    const { name, selects, pinned, on, ...attributes } = source.attributes;
    if (source.children.length) this.fault(source, `<${tag}> can't hold others here: make a component of them`);
    if (pinned && parent !== 'scroll') this.fault(source, 'only a child of a <scroll> can be pinned');
    if (selects && this.sources.get(tag)?.tag !== 'button') this.fault(source, 'only a button can choose a page');
    // Text between the tags wins over an attribute of the same meaning. For a component it becomes
    // the title, which `allowedFor` then checks, so this has to come first.
    if (text) attributes[tag === 'text' ? 'text' : 'title'] = text;
    const allowed = this.allowedFor(source, attributes);
    const [usual, differing] = sortByPage(attributes);
    // With `on="gear pill"` the child is hidden by default and shown on these two pages, whatever
    // else differs there.
    if (on) usual.visible = 'false';
    for (const page of on?.split(' ') ?? []) differing[page] = { ...differing[page], visible: 'true' };

    const { at, props } = this.split(source, usual, allowed);
    const def: NodeDef = { is: tag, at };
    if (name) def.name = name;
    if (Object.keys(props).length) def.props = props;
    if (pinned === 'true') def.pinned = true;
    // With the pages all, gear and pill in `tab`, `selects="gear"` becomes `['tab', 1]`.
    if (selects) def.selects = this.pageOf(source, selects, pages);
    for (const [page, changes] of Object.entries(differing)) {
      const [controller] = this.pageOf(source, page, pages);
      const { at: moved, props } = this.split(source, changes, allowed);
      def.pages ??= {};
      def.pages[controller] ??= {};
      // `props` holds only the differences, but `at` is the whole placement: usual y 2 and x 20
      // with `y.down="4"` give x 20 and y 4.
      def.pages[controller][page] = { props, ...(Object.keys(moved).length && { at: { ...at, ...moved } }) };
    }
    return def;
  }

  private allowedFor(source: XmlElement, attributes: Attributes): Allowed {
    const { tag } = source;
    if (elements[tag]) return elements[tag];
    const component = this.sources.get(tag);
    if (!component) {
      this.fault(source, `no element <${tag}>`, tag, [...Object.keys(elements), ...this.sources.keys()]);
      // An empty table means that nothing is known, and `readProps` then accepts every attribute,
      // so a misspelt tag gives one fault and not one for each attribute.
      return {};
    }
    const children = this.childrenOf(component);
    // A component shows these through a child of that name, inherited or its own; without it the
    // value would be lost.
    for (const name of ['title', 'icon']) {
      const isThere = children.some((child) => child.attributes.name === name);
      if (attributes[name] && !isThere) this.fault(source, `${tag} has no child ${name} to show it`);
    }
    return kinds[component.tag as ComponentKind];
  }

  /** The controller that has the page, and the page's place in it. */
  private pageOf(source: XmlElement, page: string, pages: Pages): [string, number] {
    // Pages are named without their controller, so a name may occur in only one of them.
    const [controller, other] = Object.keys(pages).filter((one) => pages[one].includes(page));
    if (!controller) this.fault(source, `no page ${page}`, page, Object.values(pages).flat());
    if (other) this.fault(source, `${controller} and ${other} both have a page ${page}`);
    return controller ? [controller, pages[controller].indexOf(page)] : ['', 0];
  }

  private split(source: XmlElement, attributes: Attributes, allowed: Allowed): { at: Placement; props: Props } {
    const { fill, ...rest } = attributes;
    const at: Placement = {};
    // Sets all four sides, before the loop, so that a single side can still differ: `fill="0"
    // y="4"` gives y 4 and 0 for the rest.
    if (fill !== undefined) at.x = at.right = at.y = at.bottom = this.number(source, 'fill', fill);
    const others: Attributes = {};
    for (const [key, value] of Object.entries(rest)) {
      if (PLACEMENT.has(key)) at[key as keyof Placement] = this.number(source, key, value);
      else others[key] = value;
    }
    return { at, props: this.readProps(source, others, allowed) };
  }

  private readProps(source: XmlElement, attributes: Attributes, allowed: Allowed): Props {
    for (const key of Object.keys(attributes)) {
      if (key in allowed || !Object.keys(allowed).length) continue;
      this.fault(source, `<${source.tag}> has no attribute ${key}`, key, [...Object.keys(allowed), ...placement]);
    }
    // Goes by the table and not by the file, so the properties always come out in the order in
    // which they are to be set.
    const given = Object.keys(allowed).filter((key) => key in attributes);
    return Object.fromEntries(given.map((key) => [key, this.value(source, key, attributes[key], allowed[key])]));
  }

  /**
   * Gives a value even after a fault, so that the remaining attributes are checked too.
   */
  private value(source: XmlElement, key: string, value: string, type: AttributeType): string | number | boolean {
    const refuse = (what: string, names?: Iterable<string>) =>
      this.fault(source, `${key}="${value}": ${what}`, value, names);
    if (Array.isArray(type)) {
      if (!type.includes(value)) refuse(`one of ${type.join(', ')}`);
      return value;
    }
    switch (type) {
      case 'number':
        return this.number(source, key, value);
      case 'flag':
        if (value !== 'true' && value !== 'false') refuse('true or false is needed');
        return value === 'true';
      case 'color':
        if (!/^#[0-9a-f]{6}$/i.test(value)) refuse('a colour is written #RRGGBB');
        return value;
      case 'look':
        if (!(value in this.looks)) refuse('no such look', Object.keys(this.looks));
        return value;
      case 'component':
        if (!this.sources.has(value)) refuse('no such component', this.sources.keys());
        return value;
      case 'picture':
        // An empty name is no fault and adds nothing. Suggestions come from the pictures that the
        // screens use, since the compiler can't list the others.
        if (this.hasPicture(value)) this.pictures.add(value);
        else if (value) refuse('no such picture', this.pictures);
        return value;
      case 'clip':
        if (!this.hasPicture(`${value}0`)) refuse(`no picture ${value}0, the first of the clip`);
        // Frames count from 0 without a gap: with flame0, flame1, flame2 and flame4 the last would
        // not be included.
        for (let frame = 0; this.hasPicture(value + frame); frame++) this.pictures.add(value + frame);
        return value;
      case 'text':
        return value;
    }
  }

  private number(source: XmlElement, key: string, value: string): number {
    // `Number('')` is 0, so a blank value needs a check of its own; `12px` gives NaN.
    if (!value.trim() || Number.isNaN(Number(value))) this.fault(source, `${key}="${value}": a number is needed`);
    return Number(value);
  }

  private fault(source: XmlElement, what: string, name?: string, names?: Iterable<string>): void {
    this.faults.push({ source, what, name, names });
  }
}

/**
 * Faults without a name to compare pass an empty name and list, and so get no suggestion.
 */
function describe({ source, what, name = '', names = [] }: Fault): string {
  const likely = likelyName(name, names);
  return `${source.at}: ${what}${likely ? `; did you mean ${likely}?` : ''}`;
}

/** The attributes that hold everywhere, and by page those that differ there, such as `src.down`. */
function sortByPage(attributes: Attributes): [usual: Attributes, differing: Record<string, Attributes>] {
  const usual: Attributes = {};
  const differing: Record<string, Attributes> = {};
  for (const [key, value] of Object.entries(attributes)) {
    // `src.down` becomes the attribute `src` on the page `down`; a key without a dot has no page.
    const [attribute, page] = key.split('.');
    if (page) differing[page] = { ...differing[page], [attribute]: value };
    else usual[attribute] = value;
  }
  return [usual, differing];
}

/**
 * The place is that of the later element, so a fault in an inherited attribute is told there too.
 * Attributes are replaced one by one, and the text only if the later element has some.
 */
function merge(former: XmlElement, latter: XmlElement): XmlElement {
  return {
    ...latter,
    text: latter.text || former.text,
    attributes: { ...former.attributes, ...latter.attributes },
  };
}
