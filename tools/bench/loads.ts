import { Sprite } from 'pixi.js';
import { SpineType } from '#consts/SpineType';
import { stage } from '#engine/Stage';
import { SpineSprite } from '#model/SpineSprite';
import { frameTime } from '#tools/bench/stage';
import { pictureNow } from '#ui/pictures';
import { createComponent } from '#ui/screens';
import { UIList } from '#ui/UIList';
import type { UIProgressBar } from '#ui/UIProgressBar';
import { UIText } from '#ui/UIText';

/** Together they have as many bones as 20 figures of 30. */
const FIGURES = 24;
const NUMBERS = 50;

/** Takes the game off the stage for what follows. */
export function clearStage(): void {
  stage.removeChildren();
}

export function movingSprites(): Promise<number> {
  const texture = pictureNow('badge')!;
  const sprites = Array.from({ length: 2000 }, () => stage.addChild(new Sprite(texture)));
  return frameTime((frame) => {
    sprites.forEach((sprite, i) => {
      sprite.position.set(320 + 300 * Math.sin(frame / 50 + i), 560 + 540 * Math.cos(frame / 70 + i * 1.3));
    });
  }).finally(clearStage);
}

/** Every frame brings a new row into sight: a picture in its frame and three texts. */
export function scrollingList(): Promise<number> {
  const list = stage.addChild(new UIList());
  list.setSize(560, 1000);
  list.itemFor = (index) => (index % 2 ? 'bonusRowOdd' : 'bonusRow');
  list.render = (index, cell) => {
    cell.get('imgBg').src = `cell${index % 11}`;
    cell.get('icon').src = 'star';
    cell.get('txtName').text = `第${index}位修士`;
    cell.get('txtVal').text = index * 37;
    cell.data ??= addText(cell, { look: 'caption', x: 360, y: 20 });
    (cell.data as UIText).text = `${index % 60}分钟前`;
  };
  list.count = 10_000;
  const step = list.scroll.contentHeight / list.count;
  return frameTime((frame) => list.scroll.moveTo(0, frame * step)).finally(clearStage);
}

/** Running figures whose HP bars change, and numbers that rise from them. */
export async function fight(): Promise<number> {
  const fighters = await Promise.all(Array.from({ length: FIGURES }, (_, i) => addFighter(i)));
  const numbers = Array.from({ length: NUMBERS }, () =>
    addText(stage, { look: 'number', width: 120, align: 'center' }),
  );
  return frameTime((frame) => {
    for (const bar of fighters) bar.value = (bar.value + 99) % 100;
    numbers.forEach((number, i) => {
      const age = (frame + i) % NUMBERS;
      if (age === 0) number.text = `-${frame * 97 + i}`;
      number.position.set(40 + 100 * (i % 5), 900 - 90 * (i % 7) - 2 * age);
      number.alpha = 1 - age / NUMBERS;
    });
  }).finally(clearStage);
}

async function addFighter(i: number): Promise<UIProgressBar> {
  const figure = stage.addChild(
    new SpineSprite(SpineType.CHAR, `1020${String(1 + (i % 12)).padStart(2, '0')}`, 0, 0, 0.4, 0.4),
  );
  figure.position.set(80 + 95 * (i % 6), 300 + 220 * Math.floor(i / 6));
  await figure.playAction('Run');
  const bar = figure.addChild(createComponent('barHp'));
  bar.scale.set(0.3);
  bar.position.set(-40, -160);
  return bar;
}

function addText(parent: { addChild(text: UIText): UIText }, props: Partial<UIText>): UIText {
  return Object.assign(parent.addChild(new UIText()), props);
}
