import { type Container, Graphics, type PointData } from 'pixi.js';
import { chance } from '#battle/effects/chance';
import { depths } from '#battle/effects/depths';
import { Ease, tween } from '#engine/tween';
import { markShapes } from '#social/clan/trial/markShapes';

/** What a blow leaves for a moment where it lands. */
export type Mark = keyof typeof markShapes;

/** Its middle from where it lands, how wide it is and how high, if that is another matter: all as shares of its size. */
interface Pose {
  x?: number;
  y?: number;
  wide: number;
  high?: number;
}

/** How a mark comes, stays and goes. */
interface Manner {
  from: Pose;
  opensMs: number;
  staysMs: number;
  to: Pose;
  fadesMs: number;
  /** It only adds light. */
  glows?: boolean;
  /** Each time another way round. */
  turns?: boolean;
  /** It jumps to another place so often, as lightning does. */
  leaps?: number;
}

const OPEN: Pose = { wide: 1 };
const manners: Record<Mark, Manner> = {
  light: { from: { wide: 0.33 }, opensMs: 90, staysMs: 0, to: { wide: 1.15 }, fadesMs: 260, glows: true, turns: true },
  blade: {
    from: { x: -0.7, y: -0.5, wide: 0.2, high: 0.5 },
    opensMs: 70,
    staysMs: 90,
    to: { x: 0.2, y: 0.14, wide: 1.1, high: 0.5 },
    fadesMs: 190,
  },
  claws: { from: { x: 0.3, y: -0.4, wide: 0.25 }, opensMs: 80, staysMs: 60, to: { y: 0.1, wide: 1 }, fadesMs: 240 },
  // Its foot stays where it is.
  fire: {
    from: { y: 0.4, wide: 0.5, high: 0.2 },
    opensMs: 110,
    staysMs: 130,
    to: { y: -0.15, wide: 0.6, high: 1.3 },
    fadesMs: 300,
  },
  ice: { from: { wide: 0.2 }, opensMs: 60, staysMs: 220, to: { y: 0.12, wide: 1.12 }, fadesMs: 150 },
  thunder: { from: { wide: 0.6 }, opensMs: 40, staysMs: 60, to: { wide: 1.1 }, fadesMs: 130, turns: true, leaps: 3 },
  fist: { from: { wide: 0.25 }, opensMs: 90, staysMs: 40, to: { wide: 1.35 }, fadesMs: 220 },
};

/** `size` is half its breadth. What stands in the dark meanwhile has another label than whoever is struck. */
export function showMark(
  field: Container,
  mark: Mark,
  at: PointData,
  size: number,
  label: string,
  zIndex = depths.bursts,
): void {
  const { from, opensMs, staysMs, to, fadesMs, glows, turns, leaps = 0 } = manners[mark];
  const sign = field.addChild(new Graphics({ context: markShapes[mark], zIndex, label }));
  if (glows) sign.blendMode = 'add';
  if (turns) sign.rotation = 2 * Math.PI * chance();
  const valuesAt = ({ x = 0, y = 0, wide, high = wide }: Pose) => ({
    x: at.x + x * size,
    y: at.y + y * size,
    scaleX: (wide * size) / 100,
    scaleY: (high * size) / 100,
  });
  const { x, y, scaleX, scaleY } = valuesAt(from);
  sign.position.set(x, y);
  sign.scale.set(scaleX, scaleY);
  const motion = tween(sign).to(valuesAt(OPEN), opensMs, Ease.cubicOut);
  for (let i = 0; i < leaps; i++)
    motion.wait(staysMs).call(() => {
      sign.rotation += 1 + chance();
    });
  motion
    .wait(staysMs)
    .to({ ...valuesAt(to), alpha: 0 }, fadesMs, Ease.sineIn)
    .call(() => sign.destroy());
}
