import { EntityType } from '#consts/EntityType';
import { Ease, stopTweens, tween } from '#engine/tween';
import { LangResService } from '#framework/LangResService';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** His head is stamped, a stroke of ink runs from it, and his name stands in that. */
const [STAMP, STAMP_MS, INK_MS, NAME_MS] = [1.6, 200, 260, 180];
const FADE_MS = 250;

/** Tells which boss comes next. */
export class BossSign {
  /** The share of his way that he still has to go. */
  left = 0;

  constructor(private readonly sign: ComponentMap['crusadeNext']) {
    const head = sign.get('cmpHead');
    head.origin.set(head.width / 2, head.height / 2);
  }

  announce(id: string): void {
    const { sign } = this;
    const [head, ink, name] = [sign.get('cmpHead'), sign.get('imgInk'), sign.get('txtName')];
    head.get('loadIcon').src = id;
    name.text = LangResService.getGameObj<{ name?: string }>(EntityType.MONSTER, id).name ?? '';
    for (const part of [sign, head, ink, name]) stopTweens(part);
    Object.assign(sign, { visible: true, alpha: 1 });
    Object.assign(head, { alpha: 0 }).scale.set(STAMP);
    ink.scale.x = name.alpha = 0;
    tween(head).to({ alpha: 1, scale: 1 }, STAMP_MS, Ease.cubicIn);
    tween(ink).wait(STAMP_MS).to({ scaleX: 1 }, INK_MS, Ease.cubicOut);
    tween(name)
      .wait(STAMP_MS + INK_MS / 2)
      .to({ alpha: 1 }, NAME_MS);
  }

  /** He is there after the time. */
  await(ms: number): void {
    this.left = 1;
    tween(this).to({ left: 0 }, ms);
  }

  stop(): void {
    stopTweens(this);
  }

  hide(afterMs = 0): void {
    const { sign } = this;
    tween(sign)
      .wait(afterMs)
      .to({ alpha: 0 }, FADE_MS)
      .call(() => {
        sign.visible = false;
      });
  }
}
