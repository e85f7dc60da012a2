import type { Page } from 'playwright-core';
import { pass } from '#test/play/hurry';

interface Renderer {
  readonly canvas: HTMLCanvasElement;
  render(what: object): void;
}
declare global {
  /** Draws the stage, and gives its picture as an address of data. */
  var drawStage: () => string;
}

/** Taps need a drawing now and then: it tells where things are. */
const SELDOM = 20;

/** From now on the page draws hardly anything but for `shoot`: drawing takes most of the time, and nobody looks. */
export async function drawOnDemand(page: Page): Promise<void> {
  await page.evaluate(drawSeldomOrShoot, SELDOM);
}

/** Lets so many milliseconds pass in so many frames, and gives the picture of the last one. */
export async function shoot(page: Page, ms: number, frames: number): Promise<Buffer> {
  await pass(page, ms, frames);
  const address = await page.evaluate(() => globalThis.drawStage());
  return Buffer.from(address.slice(address.indexOf(',') + 1), 'base64');
}

/** Runs in the page. */
function drawSeldomOrShoot(seldom: number): void {
  const { renderer } = (globalThis as unknown as { __PIXI_DEVTOOLS__: { renderer: Renderer } }).__PIXI_DEVTOOLS__;
  const render = renderer.render.bind(renderer);
  let [stage, frames]: [object | undefined, number] = [undefined, 0];
  renderer.render = (what) => {
    const isStage = !('target' in what);
    if (isStage) stage = what;
    if (!isStage || ++frames % seldom === 0) render(what);
  };
  globalThis.drawStage = () => {
    if (stage) render(stage);
    return renderer.canvas.toDataURL('image/jpeg', 0.95);
  };
}
