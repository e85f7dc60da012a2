import type { Container } from 'pixi.js';
import { halfOf, heightOf } from '#battle/effects/figurePoints';
import { pallorOf, turnPale } from '#battle/effects/paleness';
import { pinToBottom } from '#battle/effects/pins';
import { McType } from '#consts/McType';
import { platform } from '#engine/platform';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, isTweening, stopTweens, tween } from '#engine/tween';
import { BaseMc } from '#model/BaseMc';
import { SpineSprite } from '#model/SpineSprite';

/** How far a blow throws, how much one leans under it, how long both figures stand still, and how long one is paler. */
const blows = {
  heavy: { back: 34, up: 12, lean: 0.34, stillMs: 100, flashMs: 60 },
  felt: { back: 16, up: 0, lean: 0.14, stillMs: 0, flashMs: 60 },
  scratch: { back: 4, up: 0, lean: 0.04, stillMs: 0, flashMs: 0 },
  /** No blow, but the ground that he stands on. */
  shaken: { back: 44, up: 18, lean: 0.26, stillMs: 130, flashMs: 0 },
  /** Somebody huge loses his footing, wherever he stands. */
  reeling: { back: 58, up: 0, lean: 0.8, stillMs: 150, flashMs: 0 },
};
export type Weight = keyof typeof blows;

const BACK_MS = 50;
/** So much further goes whoever is killed. */
const FALL = 45;
const EVADES = { back: 46, up: 10, lean: 0.16, ms: 100, staysMs: 160 };
/** Of his height: so near to one another two stand on one row. Of their breadth: what their bodies take. */
const [ROW, BODIES] = [0.4, 0.7];
const RETURN_MS = 260;
/** On the screen. Whoever is taller stands more firmly. */
const FIRM = 230;
const BURST_SCALE = 0.6;
/** Smaller bodies get a smaller one. */
const BURST_HEIGHT = 150;
const BURST_MS = 150;
/** Unless somebody is killed, the field shows none again so soon. */
const BURST_REST_MS = 650;
/** On the screen. Whoever is taller would light it up. */
const HUGE = 400;
/** Whoever is killed is pale for longer than others. */
const KILLED_MS = 90;

const burstsFrom = new WeakMap<Container, number>();

/**
 * The figure turns paler, or white when it is killed, and is thrown back. Whoever strikes hard stands still with it for a
 * moment. The share is that of its life.
 */
export function showImpact(
  struck: SpineSprite,
  striker: SpineSprite | null,
  weight: Weight,
  share: number,
  kills = false,
): void {
  const skel = struck.ske?.skel;
  if (!skel) return;
  const { back, up, lean, stillMs, flashMs } = blows[weight];
  if (stillMs) {
    stopTweens(skel);
    skel.hold(stillMs);
    striker?.ske?.skel.hold(stillMs);
    void burst(struck);
  }
  // Whoever runs goes on, but one sees that it hurts; whoever strikes has another face, unless his number tells of much.
  // Lords and monsters have their own way.
  const isAtRest = struck.stands && skel.findAnimation('Wince');
  if (flashMs && !kills && isAtRest) struck.playOnce('Hit');
  else if (flashMs && !kills && !struck.isStriking) struck.wince();
  if (isTweening(skel)) return;
  // Whoever leaps is seen in his own colours.
  if (flashMs && (kills || !struck.isOut) && heightOf(struck) * struck.scale.y < HUGE)
    turnPale({ parent: struck, skel, share, kills }, kills ? KILLED_MS : flashMs);
  const away = struck.x < (striker && striker !== struck ? striker.x : DESIGN_WIDTH / 2) ? -1 : 1;
  const size = struck.scale.y;
  const toEdge = away < 0 ? struck.x : DESIGN_WIDTH - struck.x;
  const tall = heightOf(struck) * size;
  const room = Math.min(toEdge - halfOf(struck), roomBehind(struck, away)) - (kills ? FALL : 0);
  const firmness = Math.max(1, tall / FIRM) ** 2;
  const needed = back + (lean * tall) / (weight === 'reeling' ? firmness : 1);
  const far = away * Math.max(weight === 'reeling' ? 0.3 : 0.2, Math.min(1, room / needed));
  const to = { x: (far * back) / size, y: -up / size, rotation: (far * lean) / firmness };
  tween(skel).to(to, BACK_MS, Ease.cubicOut).wait(stillMs).to({ x: 0, y: 0, rotation: 0 }, RETURN_MS, Ease.cubicInOut);
  moveBar(struck, to.x + to.rotation * heightOf(struck), stillMs);
}

/** It stays over his head. Its life may be running down meanwhile: only what moves it begins anew. */
function moveBar(figure: SpineSprite, x: number, stillMs: number): void {
  const bar = figure.getChildByLabel('ProgHp');
  if (!bar) return;
  stopTweens(bar.position);
  tween(bar, bar.position).to({ x }, BACK_MS, Ease.cubicOut).wait(stillMs).to({ x: 0 }, RETURN_MS, Ease.cubicInOut);
}

/** Up to whoever stands there on about the same row: the two would look like one. */
function roomBehind(struck: SpineSprite, away: number): number {
  const row = ROW * heightOf(struck) * struck.scale.y;
  let room = Number.POSITIVE_INFINITY;
  for (const other of struck.parent?.children ?? []) {
    if (other === struck || !(other instanceof SpineSprite) || Math.abs(other.y - struck.y) > row) continue;
    const far = (other.x - struck.x) * away;
    if (far > 0) room = Math.min(room, far - BODIES * (halfOf(struck) + halfOf(other)));
  }
  return room;
}

/** The blow misses him: he leaps aside. */
export function showEvasion(figure: SpineSprite, striker: SpineSprite | null): void {
  const skel = figure.ske?.skel;
  if (!skel || isTweening(skel)) return;
  const { back, up, lean, ms, staysMs } = EVADES;
  const away = figure.x < (striker?.x ?? DESIGN_WIDTH / 2) ? -1 : 1;
  tween(skel)
    .to({ x: (away * back) / figure.scale.y, y: -up / figure.scale.y, rotation: away * lean }, ms, Ease.cubicOut)
    .to({ y: 0 }, staysMs, Ease.sineIn)
    .to({ x: 0, rotation: 0 }, RETURN_MS, Ease.cubicInOut);
}

async function burst(figure: SpineSprite): Promise<void> {
  // By then it is known who of all suffers most.
  await Promise.resolve();
  const field = figure.parent;
  const pallor = pallorOf(figure);
  if (!figure.ske || !field || !pallor) return;
  const now = platform.now();
  if (!pallor.kills && now < (burstsFrom.get(field) ?? 0)) return;
  burstsFrom.set(field, now + BURST_REST_MS);
  const height = heightOf(figure);
  const scale = BURST_SCALE * Math.min(1 / figure.scale.y, height / BURST_HEIGHT);
  const clip = await BaseMc.playByDuration(McType.OTHER, 'explode', 0, -height / 2, scale, scale, 0, BURST_MS, figure);
  if (clip?.mc.parent === figure) pinToBottom(figure, clip.mc);
}
