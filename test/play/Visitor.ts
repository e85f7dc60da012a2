import type { Browser, BrowserContext, Page } from 'playwright-core';
import type { StandInOptions, StandInServer } from '#standin/server/StandInServer';
import { startServer } from '#standin/server/startServer';
import { openBrowser } from '#tools/browser';

export const PHONE_CODE = '246810';

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

interface VisitorOptions extends Partial<StandInOptions> {
  /** In pixels of the page. */
  screen?: { width: number; height: number; deviceScaleFactor?: number };
}

let browser: Browser | null = null;

/** A player in front of the built game: taps and reads its components by their names, such as "cmpTelLogin.btnLogin". */
export class Visitor {
  /** What the page reported as errors. */
  readonly errors: string[] = [];

  private constructor(
    readonly page: Page,
    readonly server: StandInServer,
    private readonly context: BrowserContext,
  ) {
    page.on('pageerror', (error) => this.errors.push(error.message));
    page.on('console', (message) => {
      if (message.type() === 'error') this.errors.push(message.text());
    });
  }

  /** Opens a browser with nothing stored, and a server of its own. `open` then goes to the page. */
  static async arrive({ screen, ...options }: VisitorOptions = {}): Promise<Visitor> {
    browser ??= await openBrowser();
    const server = await startServer({ root: process.env.PLAY_ROOT ?? 'dist', phoneCode: PHONE_CODE, ...options });
    const { deviceScaleFactor, ...viewport } = screen ?? { width: 640, height: 1136 };
    const context = await browser.newContext({ viewport, deviceScaleFactor, hasTouch: true, ignoreHTTPSErrors: true });
    return new Visitor(await context.newPage(), server, context);
  }

  async open(query = ''): Promise<void> {
    await this.page.goto(this.server.url + query);
  }

  async leave(): Promise<void> {
    await this.context.close();
    await this.server.close();
  }

  /** Waits until the component shows and stands still, and taps its middle. */
  async tap(path: string): Promise<void> {
    const { x, y, width, height } = await this.see(path);
    await this.page.touchscreen.tap(x + width / 2, y + height / 2);
  }

  /** Waits until the component shows and has come to rest; gives its place on the page. */
  async see(path: string): Promise<Box> {
    let former = '';
    for (let i = 0; i < 200; i++) {
      const box = await this.boxOf(path);
      if (box && JSON.stringify(box) === former) return box;
      former = JSON.stringify(box);
      await this.page.waitForTimeout(50);
    }
    throw new Error(`${path} doesn't show`);
  }

  /** Waits until the component is gone. */
  async miss(path: string): Promise<void> {
    for (let i = 0; i < 200; i++) {
      if (!(await this.boxOf(path))) return;
      await this.page.waitForTimeout(50);
    }
    throw new Error(`${path} still shows`);
  }

  /** What a text or an input holds. */
  async read(path: string): Promise<string> {
    await this.see(path);
    return this.page.evaluate(find, path).then((found) => found!.text);
  }

  async type(path: string, text: string): Promise<void> {
    await this.tap(path);
    await this.page.keyboard.type(text);
    await this.page.evaluate(() => (document.activeElement as HTMLElement).blur());
  }

  private async boxOf(path: string): Promise<Box | null> {
    return (await this.page.evaluate(find, path))?.box ?? null;
  }
}

interface Shown {
  label: string;
  visible: boolean;
  alpha: number;
  text?: string;
  children: Shown[];
  getBounds(): Box;
}

/** Runs in the page. The path's first name may stand anywhere, each further one below the one before. */
function find(path: string): { box: Box; text: string } | null {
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
  const { x, y, width, height } = node.getBounds();
  const box = { x: page.x + x * scale, y: page.y + y * scale, width: width * scale, height: height * scale };
  return { box, text: node.text ?? '' };
}
