import 'pixi.js/graphics';
import { Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UINode } from '#ui/UINode';

/** Down the edge between both sides. */
const EDGE: PointData = { x: 0.5, y: Math.sqrt(0.75) };
const [SIZE, HEIGHT] = [1.2, 2.1];
export const FALL_MS = 150;
/** The halves fly so far along the edge, so far from it, and turn by so much. */
const BROKEN = { along: 220, apart: 70, turn: 0.7, ms: 300, fadeMs: 110 };
/** Without its glow: how large it is, how thick, and how the crack runs to both sides of the edge. */
const STONE = { radius: 59, thick: 9, jags: [0, 3, -2, 4, -1, 3, -3, 0] };
const LINE = { width: 3, color: 0x1d1a2a, join: 'round' } as const;

/** The sign that lands between two sides, and breaks along the edge between them. */
export class VersusSign {
  private readonly whole: UINode;
  private readonly pieces: ComponentMap['versusHalf'][];

  constructor(readonly parts: ComponentMap['versusSign']) {
    this.whole = parts.get('cmpWhole');
    this.pieces = [parts.get('cmpHalf1'), parts.get('cmpHalf2')];
    for (const part of [parts, ...this.pieces]) part.setAnchor(0.5);
    for (const [i, piece] of this.pieces.entries()) breakOff(piece, i ? 1 : -1);
  }

  /** After a while it shows high above, and lands. */
  fall(waitMs: number, onStart: () => void, onLanding: () => void): void {
    const { parts } = this;
    this.whole.visible = true;
    for (const piece of this.pieces) {
      piece.visible = false;
      piece.place(parts.width, parts.height);
      piece.rotation = 0;
    }
    parts.visible = true;
    parts.alpha = 0;
    parts.scale.set(HEIGHT);
    tween(parts)
      .wait(waitMs)
      .call(onStart)
      .to({ alpha: 1 }, FALL_MS / 3);
    tween(parts).wait(waitMs).to({ scale: SIZE }, FALL_MS, Ease.cubicIn).call(onLanding);
  }

  break(): void {
    this.whole.visible = false;
    const { along, apart, turn, ms, fadeMs } = BROKEN;
    for (const [i, piece] of this.pieces.entries()) {
      const side = i ? 1 : -1;
      const x = piece.x + side * (along * EDGE.x + apart * EDGE.y);
      const y = piece.y + side * (along * EDGE.y - apart * EDGE.x);
      piece.visible = true;
      tween(piece).to({ x, y, rotation: side * turn }, ms, Ease.cubicOut);
    }
    tween(this.parts)
      .wait(ms - fadeMs)
      .to({ alpha: 0 }, fadeMs);
  }

  stop(): void {
    for (const part of [this.parts, ...this.pieces]) stopTweens(part);
  }
}

/** Leaves of the sign what lies on one side of a crack along the edge, and shows how thick it is. */
function breakOff(piece: ComponentMap['versusHalf'], side: number): void {
  const { radius, thick, jags } = STONE;
  const [x, y] = [piece.width / 2, piece.height / 2];
  const line = (out: number): PointData[] =>
    jags.map((jag, i) => {
      const far = radius * ((2 * i) / (jags.length - 1) - 1);
      return { x: x + far * EDGE.x + (jag + out) * EDGE.y, y: y + far * EDGE.y - (jag + out) * EDGE.x };
    });
  const [front, back] = [line(0), line(-side * thick)];
  const down = Math.atan2(EDGE.y, EDGE.x);
  const outline = new GraphicsContext().moveTo(front[0].x, front[0].y);
  for (const point of front) outline.lineTo(point.x, point.y);
  outline.arc(x, y, radius, down, down + Math.PI, side > 0).closePath();
  const disc = piece.get('cmpDisc');
  disc.mask = piece.addChild(new Graphics(outline.clone().fill(0xffffff)));
  // The lines cover the edges of the mask, which are rough.
  piece.addChild(
    new Graphics(outline.stroke(LINE)),
    new Graphics()
      .poly([...front, ...back.reverse()])
      .fill(0x8a5a2c)
      .stroke(LINE)
      .poly(front, false)
      .stroke({ ...LINE, width: 2.5, color: 0xffe9a0 }),
  );
}
