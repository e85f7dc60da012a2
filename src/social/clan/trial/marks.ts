import { type Container, Graphics, type PointData } from 'pixi.js';
import { chance } from '#battle/effects/chance';
import { depths } from '#battle/effects/depths';
import { Ease, tween } from '#engine/tween';
import { markShapes } from '#social/clan/trial/markShapes';

/** What a blow leaves for a moment where it lands. */
export type Mark = keyof typeof markShapes;

/** How a mark comes, stays and goes. Places and scales are shares of its size. */
interface Manner {
  from: { x?: number; y?: number; scaleX: number; scaleY: number };
  opensMs: number;
  staysMs: number;
  to: { x?: number; y?: number; scaleX: number; scaleY: number };
  fadesMs: number;
  /** It only adds light. */
  glows?: boolean;
  /** Each time another way round. */
  turns?: boolean;
  /** It jumps to another place so often, as lightning does. */
  leaps?: number;
}

const manners: Record<Mark, Manner> = {
  light: {
    from: { scaleX: 0.33, scaleY: 0.33 },
    opensMs: 90,
    staysMs: 0,
    to: { scaleX: 1.15, scaleY: 1.15 },
    fadesMs: 260,
    glows: true,
    turns: true,
  },
  blade: {
    from: { x: -0.7, y: -0.5, scaleX: 0.2, scaleY: 0.5 },
    opensMs: 70,
    staysMs: 90,
    to: { x: 0.2, y: 0.14, scaleX: 1.1, scaleY: 0.5 },
    fadesMs: 190,
  },
  claws: {
    from: { x: 0.3, y: -0.4, scaleX: 0.25, scaleY: 0.25 },
    opensMs: 80,
    staysMs: 60,
    to: { y: 0.1, scaleX: 1, scaleY: 1 },
    fadesMs: 240,
  },
  fire: {
    // Its foot stays where it is.
    from: { y: 0.4, scaleX: 0.5, scaleY: 0.2 },
    opensMs: 110,
    staysMs: 130,
    to: { y: -0.15, scaleX: 0.6, scaleY: 1.3 },
    fadesMs: 300,
  },
  ice: {
    from: { scaleX: 0.2, scaleY: 0.2 },
    opensMs: 60,
    staysMs: 220,
    to: { y: 0.12, scaleX: 1.12, scaleY: 1.12 },
    fadesMs: 150,
  },
  thunder: {
    from: { scaleX: 0.6, scaleY: 0.6 },
    opensMs: 40,
    staysMs: 60,
    to: { scaleX: 1.1, scaleY: 1.1 },
    fadesMs: 130,
    turns: true,
    leaps: 3,
  },
  fist: {
    from: { scaleX: 0.25, scaleY: 0.25 },
    opensMs: 90,
    staysMs: 40,
    to: { scaleX: 1.35, scaleY: 1.35 },
    fadesMs: 220,
  },
};

/** `size` is half its breadth. What stands in the dark meanwhile has another label than whoever is struck. */
export function showMark(
  field: Container,
  mark: Mark,
  at: PointData,
  size: number,
  label: string,
  zIndex = depths.bursts,
): Graphics {
  const manner = manners[mark];
  const scale = size / 100;
  const sign = field.addChild(new Graphics({ context: markShapes[mark], zIndex, label }));
  if (manner.glows) sign.blendMode = 'add';
  if (manner.turns) sign.rotation = 2 * Math.PI * chance();
  const placed = ({ x = 0, y = 0, scaleX, scaleY }: Manner['from']) => ({
    x: at.x + x * size,
    y: at.y + y * size,
    scaleX: scaleX * scale,
    scaleY: scaleY * scale,
  });
  const { x, y, scaleX, scaleY } = placed(manner.from);
  sign.position.set(x, y);
  sign.scale.set(scaleX, scaleY);
  const motion = tween(sign).to(placed({ scaleX: 1, scaleY: 1 }), manner.opensMs, Ease.cubicOut);
  for (let i = 0; i < (manner.leaps ?? 0); i++)
    motion.wait(manner.staysMs).call(() => {
      sign.rotation += 1 + chance();
    });
  motion
    .wait(manner.staysMs)
    .to({ ...placed(manner.to), alpha: 0 }, manner.fadesMs, Ease.sineIn)
    .call(() => sign.destroy());
  return sign;
}
