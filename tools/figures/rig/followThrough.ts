import { linksOf } from '#tools/figures/rig/chains';
import type { Bone, Chain, Pose } from '#tools/figures/rig/Rig';
import type { Point } from '#tools/pictures/figures/parts';

const DEGREES = 180 / Math.PI;
const DAMPING = 0.5;
/** How strongly weight draws a chain to its direction at rest, however its holder is turned. */
const WEIGHT = 26;
const MOST = 20;
/** Rounds that a loop runs until it repeats itself. */
const WARM_UP = 4;
/** Seconds in which a motion that ends comes to rest. */
const CALM = 0.25;

/** Turns are in radians. Stretching is too slight to matter here. */
interface Place {
  x: number;
  y: number;
  turn: number;
}

/** A link at one moment: how far it has swung, and how fast it and its joint move. */
interface Link extends Place {
  swing: number;
  speed: number;
  speedX: number;
  speedY: number;
  spin: number;
}

interface Timing {
  /** Seconds from pose to pose. */
  interval: number;
  loops: boolean;
  wind: number;
}

/** Makes chains trail behind: adds their turns to the poses. In a loop the last pose is the first one again. */
export function followThrough(bones: Bone[], chains: Chain[], poses: Pose[], { interval, loops, wind }: Timing): void {
  const links = new Map<string, Link>();
  const last = poses.length - 1;
  const swings = poses.map((): Record<string, number> => ({}));
  for (let round = 0; round < (loops ? WARM_UP : 1); round++) {
    for (let i = round && 1; i <= last; i++) {
      const places = placeBones(bones, poses[i]);
      const gust = wind * (1 + 0.6 * Math.sin((2 * Math.PI * i) / last));
      const calm = loops ? 1 : Math.min(1, ((last - i) * interval) / CALM);
      for (const chain of chains) {
        swingChain(chain, places, poses[i], links, interval, gust);
        for (const { name } of linksOf(chain)) swings[i][name] = links.get(name)!.swing * DEGREES * calm;
      }
    }
  }
  if (loops) swings[0] = swings[last];
  poses.forEach((pose, i) => {
    for (const [name, swing] of Object.entries(swings[i]))
      pose[name] = { ...pose[name], turn: (pose[name]?.turn ?? 0) + swing };
  });
}

type Placed = [place: Place, joint: Point];
const ground: Placed = [{ x: 0, y: 0, turn: 0 }, [0, 0]];

function placeBones(bones: Bone[], pose: Pose): Map<string | undefined, Placed> {
  const places = new Map<string | undefined, Placed>([[undefined, ground]]);
  for (const bone of bones) places.set(bone.name, [hang(places.get(bone.parent)!, bone, pose), bone.joint]);
  return places;
}

function hang([holder, from]: Placed, { name, joint }: Bone, pose: Pose): Place {
  const { x = 0, y = 0, turn = 0 } = pose[name] ?? {};
  const [right, down] = [joint[0] - from[0] + x, joint[1] - from[1] + y];
  const [cos, sin] = [Math.cos(holder.turn), Math.sin(holder.turn)];
  return {
    x: holder.x + right * cos - down * sin,
    y: holder.y + right * sin + down * cos,
    turn: holder.turn + turn / DEGREES,
  };
}

/** Moves a chain on by one interval, from its holder to its tip. */
function swingChain(
  chain: Chain,
  places: Map<string | undefined, Placed>,
  pose: Pose,
  links: Map<string, Link>,
  interval: number,
  wind: number,
): void {
  const [dx, dy] = [chain.to[0] - chain.from[0], chain.to[1] - chain.from[1]];
  const length = Math.hypot(dx, dy);
  const direction = Math.atan2(dy, dx);
  const most = (chain.most ?? MOST) / DEGREES;
  let holder = places.get(chain.parent)!;
  for (const bone of linksOf(chain)) {
    const place = hang(holder, bone, pose);
    const before = links.get(bone.name) ?? { ...place, swing: 0, speed: 0, speedX: 0, speedY: 0, spin: 0 };
    const speedX = (place.x - before.x) / interval;
    const speedY = (place.y - before.y) / interval;
    const spin = (place.turn - before.turn) / interval;

    const turned = place.turn + before.swing;
    const [acrossX, acrossY] = [-Math.sin(direction + turned), Math.cos(direction + turned)];
    const jerk = ((speedX - before.speedX) * acrossX + (speedY - before.speedY) * acrossY) / length;
    const pull = chain.spring ** 2 * before.swing + WEIGHT * turned + wind * acrossX;
    const speed =
      (before.speed - pull * interval - jerk - (spin - before.spin) / 2) * (1 - DAMPING * chain.spring * interval);
    const swing = Math.max(-most, Math.min(most, before.swing + speed * interval));
    links.set(bone.name, { ...place, swing, speed, speedX, speedY, spin });
    holder = [{ ...place, turn: place.turn + swing }, bone.joint];
  }
}
