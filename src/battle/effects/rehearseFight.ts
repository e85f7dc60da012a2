import { AlphaFilter, ColorMatrixFilter, type Filter, Sprite, Texture } from 'pixi.js';
import { SkillMc } from '#battle/effects/SkillMc';
import { createSpark } from '#battle/effects/trace';
import { McType } from '#consts/McType';
import { titleEffe } from '#display/popups';
import { canRehearse, rehearse } from '#engine/rehearse';
import type { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';
import { SoftEdge } from '#ui/SoftEdge';
import { prepareDigits, UIDigits } from '#ui/UIDigits';
import { UINode } from '#ui/UINode';

const SIDE = 32;
/** Of the numbers over fighters, and of those in the lists that one looks at meanwhile. */
const LOOKS = ['hitValue', 'dealtValue', 'hurtValue', 'healValue', 'shieldValue', 'statusValue', 'cell', 'bar'];
const CLIPS = ['explode', 'soul', 'soulGet'];

let isKnown = false;

/** What a fight shows time and again is made while both sides walk in, not when the first blow lands. */
export async function rehearseFight(fighters: Iterable<JoinerInfo>): Promise<void> {
  for (const fighter of fighters) SkillMc.prepare(fighter);
  if (isKnown || !canRehearse()) return;
  isKnown = true;
  for (const clip of CLIPS) McObject.prepare(McType.OTHER, clip);
  // What takes longest goes first: the first blow may fall before all is done.
  await rehearse(() => withFilter(new ColorMatrixFilter()));
  await rehearse(createSpark);
  for (const look of LOOKS) {
    await prepareDigits(look);
    await rehearse(() => Object.assign(new UIDigits(), { look, text: 1 }));
  }
  await rehearse(() => withFilter(new AlphaFilter({ alpha: 0.5 })));
  await rehearse(glowingTitle);
  await rehearse(endOfList);
}

function glowingTitle(): Sprite {
  const title = withFilter();
  titleEffe(title);
  return title;
}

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
