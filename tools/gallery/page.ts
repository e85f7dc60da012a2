/// <reference types="vite/types/importMeta.d.ts" />
import { type Container, Graphics } from 'pixi.js';
import { startEngine } from '#engine/engine';
import { resources } from '#engine/ResourceStore';
import { stage } from '#engine/Stage';
import { PACKAGE } from '#shell/loadGame';
import { loadAll } from '#tools/gallery/loadAll';
import { ScrollPane } from '#ui/ScrollPane';
import type { ScreenPackage } from '#ui/screenFormat';
import { createComponent } from '#ui/screens';
import { UIComponent } from '#ui/UIComponent';
import { UIList } from '#ui/UIList';
import { UINode } from '#ui/UINode';
import { UIProgressBar } from '#ui/UIProgressBar';
import { UIText } from '#ui/UIText';

const GAP = 24;
const SAMPLE_ICON = '701001';
/**
 * The ground is a number for the fill of a shape, the text colour a string for the captions upon
 * it.
 */
const backdrops = { ink: { ground: 0x48646f, text: '#FFF8E6' }, paper: { ground: 0xf8f0de, text: '#3F332E' } };

/**
 * Vite puts the text of the files into the page when it is built, keyed by path. They serve only
 * to group names by file; the components themselves come from the loaded packages.
 */
const sources = import.meta.glob<string>('/resource/ui/*.xml', { query: '?raw', import: 'default', eager: true });

/**
 * Shows one component of the screen package in each of its states, or all components of a screen file: the address names
 * it, such as `#btnPrimary72` or `#shared.xml`.
 */
class Gallery extends UINode {
  /**
   * Added before the figures, and therefore drawn beneath them.
   */
  private backdrop = this.addChild(new Graphics());
  private figures = this.addChild(new UINode());
  private pane = new ScrollPane(this, this.figures);
  /**
   * From the bare name of a screen file to the names of its components, in the order of the file.
   */
  private files = new Map<string, string[]>();

  constructor() {
    super();
    void this.start();
  }

  private async start(): Promise<void> {
    // Comes before all else, since `definitions` reads packages that this loads.
    await loadAll('../resource/');
    for (const [path, source] of Object.entries(sources)) {
      const { children } = new DOMParser().parseFromString(source, 'text/xml').documentElement;
      // Elements that name no loaded component are left out, and a file with none left isn't
      // listed.
      const names = [...children].map((child) => child.getAttribute('name')!).filter((name) => name in definitions());
      if (names.length) this.files.set(path.replace(/.*\//, ''), names);
    }
    element('filter').oninput = () => this.list();
    element('paper').onchange = () => this.show();
    window.onhashchange = () => this.show();
    stage.onResize(() => this.show());
    this.list();
    this.show();
  }

  /** The names that match the filter, below those of their files. */
  private list(): void {
    // An empty filter is part of every name, so it lists everything. A file without a match loses
    // its heading as well.
    const part = element('filter').value.toLowerCase();
    const links = [...this.files].flatMap(([file, names]) => {
      const found = names.filter((name) => name.toLowerCase().includes(part));
      return found.length ? [linkTo(file, 'file'), ...found.map((name) => linkTo(name))] : [];
    });
    element('names').replaceChildren(...links);
    // The links are new elements, so the mark of the shown one has to be set again.
    this.mark();
  }

  private mark(): void {
    for (const link of document.querySelectorAll('nav a')) {
      const isShown = link.textContent === shownName();
      link.classList.toggle('on', isShown);
      if (isShown) link.scrollIntoView({ block: 'nearest' });
    }
  }

  private show(): void {
    const name = shownName();
    document.title = name;
    this.mark();
    // The stage is filled before the backdrop is drawn, because the backdrop takes its size from
    // this node.
    this.fillStage();
    const { ground, text } = backdrops[element('paper').checked ? 'paper' : 'ink'];
    this.backdrop.clear().rect(0, 0, this.width, this.height).fill(ground);
    // Removing only detaches the old figures; destroying them with their children releases what
    // they hold.
    for (const figure of this.figures.removeChildren()) figure.destroy({ children: true });
    const names = this.files.get(name);
    // The name of a file shows each of its components once, any other name a single component in
    // its states.
    this.arrange(names ? names.map((one) => figureOf(one, one, text)) : statesOf(name, text));
  }

  /** Side by side, as many as fit in a row. */
  private arrange(figures: UINode[]): void {
    let [x, y, rowHeight] = [GAP, GAP, 0];
    for (const figure of figures) {
      const isWide = figure.width > stage.width - 2 * GAP;
      // On a stage 640 wide, figures 200 wide stand at 24 and 248; the third would reach from 472
      // to 672 and starts a new row. With a row height of 100 that row lies at 24 + 100 + 24 =
      // 148. The test `x > GAP` keeps a figure that is too broad from leaving an empty row above
      // it.
      if (x > GAP && x + figure.width > stage.width) [x, y, rowHeight] = [GAP, y + rowHeight + GAP, 0];
      figure.position.set(isWide ? 0 : x, y);
      this.figures.addChild(figure);
      x += figure.width + GAP;
      rowHeight = Math.max(rowHeight, figure.height);
    }
    this.pane.contentHeight = y + rowHeight + GAP;
    this.pane.refresh();
    this.pane.moveTo(0, 0);
  }
}

const element = (id: string) => document.getElementById(id) as HTMLInputElement;
/**
 * Where both packages have a component of the same name, that of `gameScreens` wins, being merged
 * last.
 */
const definitions = (): ScreenPackage['components'] =>
  Object.assign({}, ...[PACKAGE, 'gameScreens'].map((key) => resources.get<ScreenPackage>(key)!.components));
const shownName = () => location.hash.slice(1) || 'shared.xml';
/**
 * Following the link changes the hash, and the listener for that shows the component.
 */
const linkTo = (name: string, className = '') =>
  Object.assign(document.createElement('a'), { href: `#${name}`, textContent: name, className });

type Change = (component: UIComponent) => void;

/** Every page of every controller, and how full a bar is. */
function statesOf(name: string, color: string): UINode[] {
  const def = definitions()[name];
  const states: Record<string, Change> = {};
  for (const [controller, pages] of Object.entries(def.pages ?? {})) {
    // A state sets one controller to one page and leaves the others as the component starts with
    // them.
    for (const page of pages) states[page] = (component) => (component.pages(controller).selectedPage = page);
  }
  if (def.kind === 'progress' || def.kind === 'slider') {
    for (const share of [0, 0.04, 0.5, 1]) {
      states[`${share * 100} %`] = (component) => {
        // The share is taken between the bar's own limits: from 50 to 250, a share of 0.04 gives
        // 58.
        const { min, max } = component as UIProgressBar;
        (component as UIProgressBar).value = min + share * (max - min);
      };
    }
  }
  const title = `${name}, ${def.width} × ${def.height}`;
  // A component without states gets one nameless state that changes nothing, so there is always a
  // first figure to carry the title with the size.
  const [[first, change], ...others] = Object.entries(Object.keys(states).length ? states : { '': () => {} });
  return [
    figureOf(name, first ? `${title}, ${first}` : title, color, change),
    ...others.map(([state, change]) => figureOf(name, state, color, change)),
  ];
}

/** The component with its caption above it. */
function figureOf(name: string, title: string, color: string, change: Change = () => {}): UINode {
  const figure = new UINode();
  const component = figure.addChild(createComponent(name));
  // Filling comes before the change. The other way round, a bar set to 0 would count as empty and
  // be filled to 60 %.
  fill(component);
  change(component);
  const caption = figure.addChild(new UIText());
  Object.assign(caption, { look: 'caption', color, text: title, grow: true });
  component.y = caption.height + GAP / 2;
  // The figure is as wide as the broader of caption and component, which is what `arrange` reckons
  // with.
  figure.setSize(Math.max(component.width, caption.width), component.y + component.height);
  return figure;
}

/** Gives empty texts, icons, bars and lists something to show. */
function fill(part: Container): void {
  if (part instanceof UIComponent) {
    if (!part.title) part.title = '标题';
    if (!part.icon) part.icon = SAMPLE_ICON;
  }
  // A bar at 0 counts as empty: with limits 0 and 100 it goes to 60.
  if (part instanceof UIProgressBar) part.value ||= part.min + 0.6 * (part.max - part.min);
  for (const child of part.children) {
    if (child instanceof UIText) child.text ||= child.label;
    else if (child instanceof UIList && child.item) {
      // Cells are filled as the list renders them, by the same function, so lists inside cells get
      // samples too.
      child.render = (_, cell) => fill(cell);
      child.count = 30;
    } else fill(child);
  }
}

Object.assign(globalThis, { Gallery });
await startEngine({
  renderMode: 'webgl',
  audioType: 0,
  canvasScaleFactor: window.devicePixelRatio,
  entryClass: 'Gallery',
});
