import { mkdirSync, rmSync } from 'node:fs';
import { writeFile } from 'node:fs/promises';
import type { Page } from 'playwright-core';
import sharp from 'sharp';

const COLUMNS = 8;
const ROWS = 2;
const GAP = 4;
const SMALL_WIDTH = 240;

/** Pictures of the game in motion: each as a file, and small ones side by side on sheets, in the order of reading. */
export class Film {
  private waiting: Buffer[] = [];
  private count = 0;

  /** Broader pictures are shrunk. */
  constructor(
    readonly folder: string,
    private readonly width: number,
  ) {
    rmSync(folder, { recursive: true, force: true });
    mkdirSync(folder, { recursive: true });
  }

  async add(shot: Buffer): Promise<void> {
    const picture = await sharp(shot).resize(this.width).png().toBuffer();
    await writeFile(`${this.folder}/${String(this.count++).padStart(4, '0')}.png`, picture);
    this.waiting.push(picture);
    if (this.waiting.length === COLUMNS * ROWS) await this.finish();
  }

  /** Writes what the last sheet lacks. */
  async finish(): Promise<void> {
    const pictures = this.waiting.splice(0);
    if (!pictures.length) return;
    const small = await Promise.all(pictures.map((one) => sharp(one).resize(SMALL_WIDTH).png().toBuffer()));
    const { height = 0 } = await sharp(small[0]).metadata();
    const placed = small.map((input, index) => ({
      input,
      left: (index % COLUMNS) * (SMALL_WIDTH + GAP),
      top: Math.floor(index / COLUMNS) * (height + GAP),
    }));
    const size = { width: COLUMNS * (SMALL_WIDTH + GAP), height: ROWS * (height + GAP) };
    const sheet = sharp({ create: { ...size, channels: 3, background: '#fff' } }).composite(placed);
    const number = Math.floor((this.count - 1) / COLUMNS / ROWS);
    await sheet.png({ palette: true }).toFile(`${this.folder}/sheet-${String(number).padStart(2, '0')}.png`);
  }
}

/**
 * Keeps what the page really shows from now on, as a processor so many times slower does, at most every `step` ms. Ends the
 * film when the function that it gives is called.
 */
export async function record(page: Page, film: Film, slower: number, step: number): Promise<() => Promise<void>> {
  const session = await page.context().newCDPSession(page);
  const shown: { data: string; time: number }[] = [];
  session.on('Page.screencastFrame', ({ data, metadata, sessionId }) => {
    shown.push({ data, time: 1000 * metadata.timestamp! });
    session.send('Page.screencastFrameAck', { sessionId }).catch(() => {});
  });
  await session.send('Emulation.setCPUThrottlingRate', { rate: slower });
  const { width, height } = page.viewportSize()!;
  await session.send('Page.startScreencast', { format: 'jpeg', quality: 80, maxWidth: width, maxHeight: height });
  return async () => {
    const end = Date.now();
    await session.send('Page.stopScreencast');
    await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    // What stands longer fills more pictures.
    for (let time = shown[0]?.time ?? end, index = 0; time < end; time += step) {
      while (index + 1 < shown.length && shown[index + 1].time <= time) index++;
      await film.add(Buffer.from(shown[index].data, 'base64'));
    }
    await film.finish();
  };
}
