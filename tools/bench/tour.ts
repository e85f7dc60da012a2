import { GameConst } from '#consts/GameConst';
import { drawNothing, graphics, pause, untilShown } from '#tools/bench/stage';
import { hub } from '#tools/bench/visit';

const LOOK_MS = 1500;
const BYTES_A_PIXEL = 4;

const places: [message: number, panel: string][] = [
  [GameConst.DISPATCH_TO_PARTNER, 'panelPartner'],
  [GameConst.DISPATCH_TO_HOMELAND, 'panelHomeland'],
  [GameConst.DISPATCH_TO_SHOP, 'panelShop'],
  [GameConst.DISPATCH_TO_LEADER, 'panelLeader'],
  [GameConst.DISPATCH_TO_EXPLORE, 'panelBattle'],
  [GameConst.DISPATCH_TO_HOME, 'panelHome'],
];

/** Every picture that was decoded. One that has been given up has no size. */
const decoded: ImageBitmap[] = [];
const decode = globalThis.createImageBitmap as (...args: unknown[]) => Promise<ImageBitmap>;
Object.assign(globalThis, {
  createImageBitmap: async (...args: unknown[]) => {
    const picture = await decode(...args);
    decoded.push(picture);
    return picture;
  },
});

/** Milliseconds from the tap until the player sees the whole screen. */
export async function enter(screen: string): Promise<number> {
  const [message] = places.find(([, panel]) => panel === screen)!;
  const tapped = performance.now();
  hub().applyFunc(message);
  await untilShown(screen);
  return performance.now() - tapped;
}

/** Milliseconds from the opening of the page until the player sees the whole screen that he has left it on. */
export async function comeBack(screen: string): Promise<number> {
  await untilShown(screen);
  return performance.now();
}

/** Megabytes that pictures take on the graphics chip and beside it, after a look at several screens. */
export async function tour(): Promise<{ onChip: number; beside: number }> {
  for (const [, panel] of places) {
    await enter(panel);
    await pause(LOOK_MS);
  }
  const pixels = decoded.reduce((sum, { width, height }) => sum + width * height, 0);
  return { onChip: graphics().megabytes, beside: (pixels * BYTES_A_PIXEL) / 2 ** 20 };
}

/** A player explores. Without a graphics chip the drawing would hold him up: he does so unseen. */
export async function explore(): Promise<void> {
  hub().applyFunc(GameConst.DISPATCH_TO_EXPLORE);
  await untilShown('panelBattle');
  drawNothing();
}
