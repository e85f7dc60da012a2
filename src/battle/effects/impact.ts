import { type ColorMatrix, ColorMatrixFilter } from 'pixi.js';
import { pinToBottom } from '#battle/effects/pins';
import { McType } from '#consts/McType';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, isTweening, tween } from '#engine/tween';
import { BaseMc } from '#model/BaseMc';
import type { SpineSprite } from '#model/SpineSprite';

/** How far a blow throws, how much one leans under it, and how long both figures stand still. */
const HEAVY = { back: 18, up: 10, lean: 0.3, stillMs: 100, flashMs: 110 };
const LIGHT = { back: 9, up: 0, lean: 0.07, stillMs: 0, flashMs: 60 };
const BACK_MS = 50;
const RETURN_MS = 260;
/** Ribbons and fans reach so far beyond the figure's box. */
const REACH = 60;
const BURST_SCALE = 0.6;
const BURST_MS = 150;
/** So many may be white at a time: each is drawn twice then. */
const MOST_WHITE = 4;

// biome-ignore format: a row a colour
const whitening: ColorMatrix = [
  0.27, 0.54, 0.1, 0, 0.3,
  0.18, 0.35, 0.06, 0, 0.55,
  0.12, 0.23, 0.04, 0, 0.7,
  0, 0, 0, 1, 0,
];

let whiteFilter: ColorMatrixFilter | null = null;
let whiteNow = 0;

/** The figure turns white and is thrown back. Whoever strikes hard stands still with it for a moment. */
export function showImpact(struck: SpineSprite, striker: SpineSprite | null, isHeavy: boolean): void {
  const skel = struck.ske?.skel;
  if (!skel || isTweening(skel)) return;
  const { back, up, lean, stillMs, flashMs } = isHeavy ? HEAVY : LIGHT;
  const away = struck.x < DESIGN_WIDTH / 2 ? -1 : 1;
  const size = struck.scale.y;
  if (isHeavy) {
    skel.hold(stillMs);
    striker?.ske?.skel.hold(stillMs);
    void burst(struck);
  }
  if (whiteNow < MOST_WHITE) {
    whiteNow++;
    whiteFilter ??= Object.assign(new ColorMatrixFilter(), { matrix: whitening, padding: REACH });
    skel.filters = [whiteFilter];
    tween(struck)
      .wait(flashMs)
      .call(() => {
        whiteNow--;
        skel.filters = [];
      });
  }
  tween(skel)
    .to({ x: (away * back) / size, y: -up / size, rotation: away * lean }, BACK_MS, Ease.cubicOut)
    .wait(stillMs)
    .to({ x: 0, y: 0, rotation: 0 }, RETURN_MS, Ease.cubicInOut);
}

async function burst(figure: SpineSprite): Promise<void> {
  const { ske } = figure;
  if (!ske) return;
  const y = (-ske.h * ske.skel.scale.y) / 2;
  const scale = BURST_SCALE / figure.scale.y;
  const clip = await BaseMc.playByDuration(McType.OTHER, 'explode', 0, y, scale, scale, 0, BURST_MS, figure);
  if (clip?.mc.parent === figure) pinToBottom(figure, clip.mc);
}
