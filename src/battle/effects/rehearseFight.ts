import 'pixi.js/graphics';
import { AlphaFilter, ColorMatrixFilter, type Filter, Graphics, GraphicsContext, Sprite, Texture } from 'pixi.js';
import { createSpark } from '#battle/effects/trace';
import { BuffType } from '#consts/BuffType';
import { EntityType } from '#consts/EntityType';
import { McType } from '#consts/McType';
import { canRehearse, rehearse } from '#engine/rehearse';
import { after } from '#engine/timers';
import { LangResService } from '#framework/LangResService';
import { McObject } from '#model/McObject';
import { SoftEdge } from '#ui/SoftEdge';
import { prepareDigits, UIDigits } from '#ui/UIDigits';
import { UINode } from '#ui/UINode';

const LATER_MS = 6000;
const SIDE = 32;
/** Of the numbers over fighters, and of those in the lists that one looks at meanwhile. */
const LOOKS = ['hitValue', 'hurtValue', 'healValue', 'cell', 'bar'];
const { CURE, BLOOD, WEAK, EXHAUSTED, POISON, DIZZINESS } = BuffType;
const CLIPS = ['explode', 'soul', 'soulGet', CURE, BLOOD, WEAK, EXHAUSTED, POISON, DIZZINESS];

let rehearsal: Promise<void> | undefined;

/** What every fight shows time and again is made once, if possible before the first one. */
export function rehearseFight(): Promise<void> {
  if (canRehearse()) rehearsal ??= rehearseAll();
  return rehearsal ?? Promise.resolve();
}

/** Before the first fight, if the player takes his time: right after his arrival it would delay what he taps. */
export function rehearseFightLater(): void {
  if (canRehearse() && !rehearsal) after(LATER_MS, () => void rehearseFight());
}

async function rehearseAll(): Promise<void> {
  // What takes longest goes first: the first blow may fall before all is done.
  await rehearse(() => withFilter(new ColorMatrixFilter()));
  await rehearse(createSpark);
  await rehearse(largeDrawing);
  for (const look of LOOKS) {
    await prepareDigits(look);
    await rehearse(() => Object.assign(new UIDigits(), { look, text: 1 }));
  }
  const { name } = LangResService.getGameObj<{ name: string }>(EntityType.BUFF, BuffType.DODGE);
  await prepareDigits('statusValue', [name]);
  await rehearse(() => Object.assign(new UIDigits(), { look: 'statusValue', text: name }));
  await rehearse(() => withFilter(new AlphaFilter({ alpha: 0.5 })));
  await rehearse(endOfList);
  for (const clip of CLIPS) McObject.prepare(McType.OTHER, clip);
}

/** The graphics chip draws it by itself, and not together with pictures. */
const largeDrawing = (): Graphics =>
  new Graphics(Object.assign(new GraphicsContext(), { batchMode: 'no-batch' }).rect(0, 0, SIDE, SIDE).fill(0xffffff));

function endOfList(): UINode {
  const list = new UINode();
  list.setSize(SIDE, SIDE);
  const edge = new SoftEdge(list, list.addChild(withFilter()));
  edge.place(0);
  edge.hideBeyond(true);
  return list;
}

function withFilter(...filters: Filter[]): Sprite {
  return Object.assign(new Sprite({ texture: Texture.WHITE, width: SIDE, height: SIDE }), { filters });
}
