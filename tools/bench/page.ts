import { Container, Sprite } from 'pixi.js';
import { startEngine } from '#engine/engine';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { App } from '#framework/App';
import { Message } from '#net/Message';
import { addPackage, loadFonts, loadResources } from '#shell/loadGame';
import { pictureNow } from '#ui/pictures';
import { UIList } from '#ui/UIList';
import { UIText } from '#ui/UIText';

const WARM_UP = 20;
const FRAMES = 120;

/** Milliseconds of script that a frame takes, in the middle of many frames, while `step` moves what is on the stage. */
async function frameTime(step: (frame: number) => void): Promise<number> {
  const times: number[] = [];
  const requestFrame = window.requestAnimationFrame;
  let frame = 0;
  const move = () => step(frame++);
  ticker.add(move);
  await new Promise<void>((resolve) => {
    window.requestAnimationFrame = (run) =>
      requestFrame((now) => {
        const start = performance.now();
        run(now);
        times.push(performance.now() - start);
        if (times.length === WARM_UP + FRAMES) resolve();
      });
  });
  window.requestAnimationFrame = requestFrame;
  ticker.remove(move);
  stage.removeChildren();
  return times.slice(WARM_UP).sort((a, b) => a - b)[FRAMES / 2];
}

function movingSprites(): Promise<number> {
  const texture = pictureNow('badge')!;
  const sprites = Array.from({ length: 2000 }, () => stage.addChild(new Sprite(texture)));
  return frameTime((frame) => {
    sprites.forEach((sprite, i) => {
      sprite.position.set(320 + 300 * Math.sin(frame / 50 + i), 560 + 540 * Math.cos(frame / 70 + i * 1.3));
    });
  });
}

function scrollingList(): Promise<number> {
  const list = stage.addChild(new UIList());
  list.setSize(560, 1000);
  list.itemFor = (index) => (index % 2 ? 'rowOdd' : 'rowEven');
  list.render = (index, cell) => {
    const text = (cell.data as UIText) ?? cell.addChild(new UIText());
    cell.data = text;
    text.look = 'body';
    text.setSize(400, cell.height);
    text.text = `第${index}行`;
  };
  list.count = 10_000;
  return frameTime((frame) => list.scroll.moveTo(0, frame * 40));
}

/** Messages encoded and decoded again in a second. */
function messages(): number {
  const body = { account: 'player', items: [1, 2, 3], name: '云中客', gold: 86_400 };
  const end = performance.now() + 500;
  let count = 0;
  for (; performance.now() < end; count++) Message.decode(Message.encode(7, 'player.playerHandler.chk', body));
  return count * 2;
}

class Bench extends Container {
  constructor() {
    super();
    void this.run();
  }

  private async run(): Promise<void> {
    const root = '../resource/';
    await Promise.all([loadFonts(root), loadResources(root, () => {})]);
    App.Init();
    addPackage();
    const result = { sprites: await movingSprites(), list: await scrollingList(), messages: messages() };
    Object.assign(globalThis, { result });
  }
}

Object.assign(globalThis, { Bench });
await startEngine({ renderMode: 'webgl', audioType: 0, canvasScaleFactor: 1, entryClass: 'Bench' });
