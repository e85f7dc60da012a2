import type { Browser, BrowserContext, Page } from 'playwright-core';
import { type Player, readyPlayers } from '#standin/server/Player';
import type { StandInOptions, StandInServer } from '#standin/server/StandInServer';
import { startServer } from '#standin/server/startServer';
import { openBrowser } from '#tools/browser';
import { missingFunctions } from '#tools/webView';

const PHONE_CODE = '246810';

/** Small, since the tests draw without a graphics card. */
const SCREEN = { width: 320, height: 568 };
const PATIENCE_MS = 20_000;
const LOOK_AGAIN_MS = 40;
const LOOKS_A_TAP = 10;

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

interface VisitorOptions extends Partial<StandInOptions> {
  /** In pixels of the page. */
  screen?: { width: number; height: number; deviceScaleFactor?: number };
  /** Account of the player who has signed in here before. */
  remembers?: string;
}

let browser: Browser | null = null;

/** A player in front of the built game: taps and reads its components by their names, such as "cmpTelLogin.btnLogin". */
export class Visitor {
  /** What went wrong in the page, apart from connections that can't be made. */
  readonly errors: string[] = [];

  private constructor(
    readonly page: Page,
    readonly server: StandInServer,
    private readonly context: BrowserContext,
  ) {
    page.on('pageerror', (error) => this.errors.push(error.message));
    page.on('console', (message) => {
      if (message.type() === 'error' && !isOffline(message.text())) this.errors.push(message.text());
    });
  }

  /** Opens a browser and a server of one's own, with the build that PLAY_ROOT names. `open` then goes to the page. */
  static async arrive({ screen = SCREEN, remembers = '', ...options }: VisitorOptions = {}): Promise<Visitor> {
    browser ??= await openBrowser();
    const server = await startServer({ root: process.env.PLAY_ROOT ?? 'dist', phoneCode: PHONE_CODE, ...options });
    const { deviceScaleFactor, ...viewport } = screen;
    const context = await browser.newContext({ viewport, deviceScaleFactor, hasTouch: true, ignoreHTTPSErrors: true });
    await context.addInitScript(forget, missingFunctions);
    // `tsx` writes it around named functions, also around those that run in the page.
    await context.addInitScript('globalThis.__name = (named) => named');
    const visitor = new Visitor(await context.newPage(), server, context);
    if (remembers) await visitor.remember(remembers);
    return visitor;
  }

  /** The veteran, who comes back to the home map and has got the rewards for his absence already. */
  static async atHome(): Promise<Visitor> {
    const visitor = await Visitor.arrive({ remembers: readyPlayers.veteran.account });
    visitor.player.offlineBonus = undefined;
    await visitor.open();
    await visitor.see('panelHome.btnSetting');
    return visitor;
  }

  /** What the server keeps of the veteran. */
  get player(): Player {
    return this.server.players.get(readyPlayers.veteran.account)!;
  }

  async open(query = ''): Promise<void> {
    await this.page.goto(this.server.url + query);
  }

  /** Gives what went wrong in the page. */
  async leave(): Promise<string[]> {
    await this.context.close();
    await this.server.close();
    return this.errors;
  }

  async signIn(phone: string): Promise<void> {
    await this.type('cmpTelLogin.txtTel', phone);
    await this.type('cmpTelLogin.txtCode', PHONE_CODE);
    await this.tap('cmpTelLogin.btnLogin');
  }

  /** Waits until the component shows and stands still, and taps its middle, or at another share of its width. */
  async tap(path: string, across = 0.5): Promise<void> {
    const { x, y, width, height } = await this.see(path);
    await this.page.touchscreen.tap(x + width * across, y + height / 2);
  }

  /** Taps the top of the screen, which lies beside every window. */
  async tapBeside(): Promise<void> {
    await this.page.touchscreen.tap(SCREEN.width / 2, 4);
  }

  /** Waits until the component shows and has come to rest; gives its place on the page. */
  async see(path: string): Promise<Box> {
    let former = '';
    return this.until(`${path} doesn't show`, async () => {
      // What hasn't been drawn yet takes no taps.
      await this.page.evaluate(waitForFrame);
      const found = await this.page.evaluate(find, path);
      const isAtRest = found?.place === former;
      former = found?.place ?? '';
      return isAtRest && found!.box;
    });
  }

  /** Waits until the component is gone. */
  async miss(path: string): Promise<void> {
    await this.until(`${path} still shows`, async () => !(await this.boxOf(path)));
  }

  /** What the player reads of himself on the home map. */
  async readHeader(): Promise<Record<string, string>> {
    const parts = ['cmpAvatar.txtName', 'txtLv', 'txtTotal', 'loadAvatar', 'cmpGold.txtVal', 'cmpDiamond.txtVal'];
    const texts: Record<string, string> = {};
    for (const part of parts) texts[part] = await this.read(`panelHome.${part}`);
    return texts;
  }

  /** What a text or an input holds, or the name of the picture that an image shows. */
  async read(path: string): Promise<string> {
    await this.see(path);
    return this.page.evaluate(find, path).then((found) => found!.text);
  }

  /** What all texts of that name in a component hold, from top to bottom. */
  readAll(path: string, name: string): Promise<string[]> {
    return this.page.evaluate(findTexts, [path, name]);
  }

  /** Whether the component shows at this moment. */
  async sees(path: string): Promise<boolean> {
    return (await this.boxOf(path)) !== null;
  }

  /**
   * Hears out one story after another and taps where the guide's finger points, until `isOver`. When something happens
   * before he taps there, as `disturb` tells, he looks again.
   */
  async followGuide(isOver: () => boolean, patience: number, disturb = () => false): Promise<void> {
    let [tapped, looks] = ['', 0];
    const goOn = async () => {
      if (isOver()) return true;
      const isTold = await this.sees('cmpDrama');
      const target = isTold ? { x: SCREEN.width / 2, y: SCREEN.height / 4 } : await this.page.evaluate(findPointedAt);
      if (target && !isTold && disturb()) return false;
      // What a tap brings may take its time.
      const isNew = isTold || JSON.stringify(target) !== tapped;
      if (!isNew && ++looks < LOOKS_A_TAP) return false;
      if (target) await this.page.touchscreen.tap(target.x, target.y);
      // A window without a lesson is closed.
      else if (!isNew) await this.tapBeside();
      [tapped, looks] = [JSON.stringify(target), 0];
      return false;
    };
    await this.until('the guide leads nowhere', goOn, patience);
  }

  /** Writes the text in place of what the input holds. */
  async type(path: string, text: string): Promise<void> {
    await this.tap(path);
    await this.page.keyboard.press('Control+A');
    await this.page.keyboard.type(text);
    await this.page.evaluate(() => (document.activeElement as HTMLElement).blur());
  }

  /** Waits for what `look` gives once it is there. A picture of the page that never had it goes to .cache/failures. */
  async until<T>(complaint: string, look: () => Promise<T | null | false>, patience = PATIENCE_MS): Promise<T> {
    for (const end = Date.now() + patience; Date.now() < end; ) {
      const found = await look();
      if (found) return found;
      await this.page.waitForTimeout(LOOK_AGAIN_MS);
    }
    await this.page.screenshot({ path: `.cache/failures/${Date.now()}.png` }).catch(() => {});
    const shown = await this.page.evaluate(listShown).catch(() => []);
    throw new Error(`${complaint}; there are ${shown.join(', ')}`);
  }

  /** The page finds what an earlier sign-in has left in its storage. */
  private async remember(account: string): Promise<void> {
    const platToken = `of-${account}`;
    this.server.tokens.set(platToken, account);
    await this.page.route('**/empty', (route) => route.fulfill({ body: '' }));
    await this.open('empty');
    await this.page.evaluate((stored) => Object.assign(localStorage, stored), { account, platToken, channel: '1' });
  }

  private async boxOf(path: string): Promise<Box | null> {
    return (await this.page.evaluate(find, path))?.box ?? null;
  }
}

/** A connection can't be made. */
const isOffline = (text: string): boolean => /^WebSocket|ERR_INTERNET_DISCONNECTED/.test(text);

/** Runs in the page before its own scripts: the game finds no more than the oldest web view has. */
function forget(paths: string[]): void {
  for (const path of paths) {
    const way = path.split('.');
    const name = way.pop()!;
    const owner = way.reduce<object | undefined>((object, part) => object && Reflect.get(object, part), globalThis);
    if (owner) Reflect.deleteProperty(owner, name);
  }
}

interface Shown {
  x: number;
  y: number;
  angle: number;
  label: string;
  visible: boolean;
  alpha: number;
  text?: string;
  src?: string;
  children: Shown[];
  worldTransform: Record<'a' | 'b' | 'c' | 'd' | 'tx' | 'ty', number>;
  getBounds(): Box;
  stageBox?(): Box;
}

/** Runs in the page. Some frames are left out, such as those before the pictures of a scene are back. */
function waitForFrame(): Promise<void> {
  type Runner = Record<'add' | 'remove', (listener: object) => void>;
  type Tools = { stage: object; renderer: { runners: { postrender: Runner } } };
  const tools = (globalThis as { __PIXI_DEVTOOLS__?: Tools }).__PIXI_DEVTOOLS__;
  return new Promise((resolve) => {
    setTimeout(resolve, 4000);
    const runner = tools?.renderer.runners.postrender;
    const listener = {
      postrender({ container }: { container: object }) {
        // The game also draws what it keeps as a picture.
        if (container !== tools!.stage) return;
        setTimeout(() => runner!.remove(listener));
        resolve();
      },
    };
    runner?.add(listener);
  });
}

/** Runs in the page. The path's first name may stand anywhere, each further one below the one before. */
function find(path: string): { box: Box; place: string; text: string } | null {
  const tools = (globalThis as unknown as { __PIXI_DEVTOOLS__?: { stage: Shown } }).__PIXI_DEVTOOLS__;
  const search = (node: Shown, names: string[]): Shown | null => {
    if (!node.visible || node.alpha < 0.9) return null;
    const rest = node.label === names[0] ? names.slice(1) : names;
    if (!rest.length) return node;
    // What is added later lies above.
    for (const child of [...node.children].reverse()) {
      const found = search(child, rest);
      if (found) return found;
    }
    return null;
  };
  const node = tools && search(tools.stage, path.split('.'));
  if (!node) return null;
  const page = document.querySelector('canvas')!.getBoundingClientRect();
  const scale = page.width / 640;
  // Before its picture comes it has only its place.
  const bounds = node.getBounds();
  const { x, y, width, height } = (!bounds.width && node.stageBox?.()) || bounds;
  const box = { x: page.x + x * scale, y: page.y + y * scale, width: width * scale, height: height * scale };
  // What moves within the component doesn't count.
  const { a, b, c, d, tx, ty } = node.worldTransform;
  return { box, place: String([a, b, c, d, tx, ty]), text: node.text ?? node.src ?? '' };
}

/** Runs in the page. Its screens and windows, from the lowest to the uppermost. */
function listShown(): string[] {
  const { stage } = (globalThis as unknown as { __PIXI_DEVTOOLS__: { stage: Shown } }).__PIXI_DEVTOOLS__;
  const named = (node: Shown): string[] => {
    if (!node.visible || !node.alpha) return [];
    return /^(panel|win|cmp|modal)[A-Z]/.test(node.label) ? [node.label] : node.children.flatMap(named);
  };
  return stage.children.flatMap(named);
}

/** Runs in the page. */
function findTexts([path, name]: string[]): string[] {
  const { stage } = (globalThis as unknown as { __PIXI_DEVTOOLS__: { stage: Shown } }).__PIXI_DEVTOOLS__;
  const visible = (node: Shown): Shown[] => (node.visible ? [node, ...node.children.flatMap(visible)] : []);
  const panels = path.split('.').reduce(
    (nodes, label) => {
      return nodes.flatMap(visible).filter((node) => node.label === label);
    },
    [stage],
  );
  const texts = panels.flatMap(visible).filter(({ label }) => label === name);
  return texts.sort((a, b) => a.getBounds().y - b.getBounds().y).map(({ text }) => text ?? '');
}

/** Runs in the page. Just behind the tip of the guide's finger. */
function findPointedAt(): { x: number; y: number } | null {
  const { stage } = (globalThis as unknown as { __PIXI_DEVTOOLS__: { stage: Shown } }).__PIXI_DEVTOOLS__;
  const finger = stage.children.find(({ label, visible }) => label === 'guideFinger' && visible);
  if (!finger) return null;
  const page = document.querySelector('canvas')!.getBoundingClientRect();
  const scale = page.width / 640;
  const direction = ((finger.angle - 135) * Math.PI) / 180;
  const reach = 20;
  return {
    x: page.x + (finger.x + reach * Math.cos(direction)) * scale,
    y: page.y + (finger.y + reach * Math.sin(direction)) * scale,
  };
}
