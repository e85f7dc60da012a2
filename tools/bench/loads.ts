/*
 * Puts artificial loads on the stage, two thousand moving sprites or a list of ten thousand rows,
 * and returns the median script time of a frame. Each load adds its own objects to the shared
 * stage and empties the whole stage afterwards, even when the timing fails, so nothing else on it
 * survives a run.
 */
import { Sprite } from 'pixi.js';
import { stage } from '#engine/Stage';
import { frameTime } from '#tools/bench/stage';
import { pictureNow } from '#ui/pictures';
import { componentHeight, createComponent } from '#ui/screens';
import { UIList } from '#ui/UIList';
import { UIText } from '#ui/UIText';

/** Takes the game off the stage for what follows. */
export function clearStage(): void {
  stage.removeChildren();
}

export function movingSprites(): Promise<number> {
  const texture = pictureNow('badge')!;
  const sprites = Array.from({ length: 2000 }, () => stage.addChild(new Sprite(texture)));
  return frameTime((frame) => {
    sprites.forEach((sprite, i) => {
      // The index shifts the phase, so the sprites spread out: x stays within 20 to 620 and y
      // within 20 to 1100.
      sprite.position.set(320 + 300 * Math.sin(frame / 50 + i), 560 + 540 * Math.cos(frame / 70 + i * 1.3));
    });
  }).finally(clearStage);
}

/** Every frame brings a new row into sight: a picture in its frame and three texts. */
export function scrollingList(): Promise<number> {
  const list = stage.addChild(new UIList(createComponent, componentHeight));
  list.setSize(560, 1000);
  list.itemFor = (index) => (index % 2 ? 'bonusRowOdd' : 'bonusRow');
  list.render = (index, cell) => {
    cell.get('imgBg').src = `cell${index % 11}`;
    cell.get('icon').src = 'star';
    cell.get('txtName').text = `第${index}位修士`;
    cell.get('txtVal').text = index * 37;
    // The extra text is made once for a cell and kept in `data`; later renders of that cell only
    // change its words.
    cell.data ??= addText(cell, { look: 'caption', x: 360, y: 20 });
    (cell.data as UIText).text = `${index % 60}分钟前`;
  };
  list.count = 10_000;
  // The average height of a row, so frame 5 stands five rows down.
  const step = list.scroll.contentHeight / list.count;
  return frameTime((frame) => list.scroll.moveTo(0, frame * step)).finally(clearStage);
}

function addText(parent: { addChild(text: UIText): UIText }, props: Partial<UIText>): UIText {
  return Object.assign(parent.addChild(new UIText()), props);
}
