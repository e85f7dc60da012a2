import { Container, Text } from 'pixi.js';
import { startEngine } from '#engine/engine';
import { resources } from '#engine/ResourceStore';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { addPackage, loadFonts, loadResources, loadTexts, PACKAGE } from '#shell/loadGame';
import type { ComponentDef, ScreenPackage } from '#ui/screenFormat';
import { createComponent } from '#ui/screens';
import { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';
import { UIList } from '#ui/UIList';
import { UIProgressBar } from '#ui/UIProgressBar';
import { UIText } from '#ui/UIText';

/** Shows one component of the screen package at a time, in each of its states: `#btnPrimary72` in the address names it. */
class Gallery extends Container {
  private names: string[] = [];

  constructor() {
    super();
    void this.start();
  }

  private async start(): Promise<void> {
    const root = '../resource/';
    await Promise.all([loadFonts(root), loadResources(root, () => {})]);
    App.Init();
    addPackage();
    await loadTexts(root);
    this.names = Object.keys(definitions()).sort();
    const filter = document.getElementById('filter') as HTMLInputElement;
    filter.oninput = () => this.list(filter.value);
    window.onhashchange = () => this.show();
    this.list('');
    this.show();
  }

  private list(part: string): void {
    const links = this.names
      .filter((name) => name.toLowerCase().includes(part.toLowerCase()))
      .map((name) => Object.assign(document.createElement('a'), { href: `#${name}`, textContent: name }));
    document.getElementById('names')!.replaceChildren(...links);
  }

  private show(): void {
    const name = location.hash.slice(1) || this.names[0];
    for (const link of document.querySelectorAll('nav a')) link.classList.toggle('on', link.textContent === name);
    this.removeChildren();
    let y = 30;
    for (const [state, change] of Object.entries(statesOf(definitions()[name]))) {
      const component = createComponent(name);
      fillTexts(component);
      change(component);
      const caption = new Text({ text: state, style: { fill: '#8fa7ad', fontSize: 16 }, y });
      component.position.set(Math.max(0, (stage.width - component.width) / 2), y + 44);
      this.addChild(caption, component);
      y += component.height + 90;
    }
    this.scale.set(Math.min(1, stage.height / y));
    document.title = name;
  }
}

const definitions = () => resources.get<ScreenPackage>(PACKAGE)!.components;

type Change = (component: UIComponent) => void;

/** Every page of every controller, and what a player can do to the component. */
function statesOf(def: ComponentDef): Record<string, Change> {
  const states: Record<string, Change> = { 'as it is': () => {} };
  for (const [controller, pages] of Object.entries(def.pages ?? {})) {
    for (const page of pages.slice(1)) {
      states[`${controller}: ${page}`] = (component) => (component.pages(controller).selectedPage = page);
    }
  }
  if (def.kind === 'progress' || def.kind === 'slider') {
    for (const share of [0, 0.5, 1]) {
      states[`${share * 100} %`] = (component) => {
        if (component instanceof UIProgressBar)
          component.value = component.min + share * (component.max - component.min);
      };
    }
  }
  return states;
}

/** Gives empty texts and lists something to show. */
function fillTexts(component: UIComponent): void {
  if (component instanceof UIButton && component.find('title') && !component.title) component.title = '标题';
  for (const child of component.children) {
    if (child instanceof UIText && !child.text && child.label) child.text = child.label;
    else if (child instanceof UIList && child.item) {
      child.render = (_, cell) => fillTexts(cell);
      child.count = 30;
    } else if ('find' in child) fillTexts(child as UIComponent);
  }
}

Object.assign(globalThis, { Gallery });
await startEngine({
  renderMode: 'webgl',
  audioType: 0,
  canvasScaleFactor: window.devicePixelRatio,
  entryClass: 'Gallery',
});
