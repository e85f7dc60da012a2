import { Mesh, MeshGeometry, type PointData, Rectangle, type Texture } from 'pixi.js';
import { chance } from '#battle/effects/chance';

/** Cracks run from the blow to so many points of each side, and around it at these shares of the way. */
const RAYS_A_SIDE = 3;
const RINGS = [0, 0.36, 0.68, 1];
const CORNERS = 4;
/** Below that share of its height a picture shows only the shadow on the ground. */
const BASE = 0.87;
/** They come to lie up to so far before its foot, as a share of its width. */
const DEPTH = 0.14;
/** Speeds and weight in widths of the picture and seconds. */
const SPEED = { across: 2.4, up: 1.3, more: 2.9, spin: 8 };
const WEIGHT = 12;
/** What comes down farther from the blow than so many widths is lost on its way there; the rest is the heap. */
const HEAP = 0.62;
/** The ground is seen from above: so much of its height is left of what lies on it. */
const FLAT = 0.55;
/** What stays standing: how high over the foot, and how much higher far to the left. It sinks a little. */
const REMAINS = { height: 0.17, higher: 0.62, sink: 0.02, seconds: 0.2 };
/** Of those: they overlap, so that no seam shows between them. */
const OVERLAP = 1.015;

interface Piece {
  middle: PointData;
  /** As seen from the middle. */
  corners: PointData[];
  across: number;
  up: number;
  spin: number;
  /** When it comes to the ground, in seconds. */
  landing: number;
  isLost: boolean;
  isStanding: boolean;
}

/** Flies apart from the point that is struck. */
export class BrokenPicture extends Mesh<MeshGeometry> {
  private readonly pieces: Piece[];
  private readonly unit: number;
  private seconds = 0;

  /** The pieces fall down to the picture's foot. */
  constructor(texture: Texture, width: number, blow: PointData) {
    const scale = width / texture.width;
    const seen = texture.trim ?? new Rectangle(0, 0, texture.width, texture.height);
    const height = BASE * texture.height - seen.y;
    const box = new Rectangle(scale * seen.x, scale * seen.y, scale * seen.width, scale * height);
    const quads = crack(box, blow);
    const corners = quads.flat();
    const geometry = new MeshGeometry({
      positions: new Float32Array(corners.flatMap((at) => [at.x, at.y])),
      // Shares of the whole picture, also of what is cut off around it.
      uvs: new Float32Array(corners.flatMap((at) => [at.x / width, at.y / (scale * texture.height)])),
      indices: new Uint32Array(
        quads.flatMap((_, index) => [0, 1, 2, 0, 2, 3].map((corner) => CORNERS * index + corner)),
      ),
    });
    geometry.batchMode = 'batch';
    super({ geometry, texture, eventMode: 'none' });
    this.unit = width;
    this.pieces = quads.map((quad) => throwPiece(quad, blow, width, box.bottom));
  }

  /** In seconds since it burst. */
  get age(): number {
    return this.seconds;
  }
  set age(seconds: number) {
    this.seconds = seconds;
    this.draw();
  }

  private draw(): void {
    const { geometry, unit, seconds } = this;
    const { positions } = geometry;
    let at = 0;
    for (const { middle, corners, across, up, spin, landing, isLost, isStanding } of this.pieces) {
      const time = Math.min(seconds, landing);
      const x = middle.x + unit * across * time;
      const y = middle.y + unit * ((WEIGHT * time ** 2) / 2 - up * time);
      const [sin, cos] = [Math.sin(spin * time), Math.cos(spin * time)];
      const fallen = (time / landing) ** 2;
      const width = isLost ? 1 - fallen : isStanding ? OVERLAP : 1;
      const height = isStanding ? OVERLAP : width * (1 - (1 - FLAT) * fallen);
      for (const corner of corners) {
        positions[at++] = x + width * (corner.x * cos - corner.y * sin);
        positions[at++] = y + height * (corner.x * sin + corner.y * cos);
      }
    }
    geometry.getBuffer('aPosition').update();
  }
}

/** The pieces of the box, each by its corners. */
function crack({ left, right, top, bottom }: Rectangle, blow: PointData): PointData[][] {
  const edge = [
    { x: left, y: top },
    { x: right, y: top },
    { x: right, y: bottom },
    { x: left, y: bottom },
  ];
  const rays = edge.flatMap((from, side) => {
    const to = edge[(side + 1) % edge.length];
    return Array.from({ length: RAYS_A_SIDE }, (_, index) => {
      const share = index && (index + 0.5 * (chance() - 0.5)) / RAYS_A_SIDE;
      return RINGS.map((ring) => {
        // The middle and the edge stay where they are.
        const reach = ring % 1 ? ring * (0.8 + 0.4 * chance()) : ring;
        return {
          x: blow.x + reach * (from.x + share * (to.x - from.x) - blow.x),
          y: blow.y + reach * (from.y + share * (to.y - from.y) - blow.y),
        };
      });
    });
  });
  return rays.flatMap((ray, index) => {
    const next = rays[(index + 1) % rays.length];
    return RINGS.slice(1).map((_, ring) => [ray[ring], next[ring], next[ring + 1], ray[ring + 1]]);
  });
}

function throwPiece(quad: PointData[], blow: PointData, unit: number, foot: number): Piece {
  const middle = {
    x: quad.reduce((sum, { x }) => sum + x, 0) / CORNERS,
    y: quad.reduce((sum, { y }) => sum + y, 0) / CORNERS,
  };
  const away = { x: (middle.x - blow.x) / unit, y: (middle.y - blow.y) / unit };
  const corners = quad.map(({ x, y }) => ({ x: x - middle.x, y: y - middle.y }));
  const { height, higher, sink, seconds } = REMAINS;
  // On the right only what rests on the ground.
  const isHeld = away.x < 0 || quad.filter(({ y }) => y > foot - 1).length > 1;
  if (isHeld && (foot - middle.y) / unit < height + higher * Math.max(0, -away.x)) {
    const up = (WEIGHT * seconds) / 2 - sink / seconds;
    return { middle, corners, across: 0, up, spin: 0, landing: seconds, isLost: false, isStanding: true };
  }
  const up = SPEED.up + SPEED.more * chance() * Math.max(0, 1 - 2 * away.y);
  const depth = (foot - middle.y) / unit + DEPTH * chance();
  const landing = (up + Math.sqrt(up ** 2 + 2 * WEIGHT * depth)) / WEIGHT;
  const across = SPEED.across * away.x * (0.7 + chance());
  const tip = corners.reduce((far, at) => (Math.hypot(at.x, at.y) > Math.hypot(far.x, far.y) ? at : far));
  const slope = Math.atan2(tip.y, tip.x);
  // By half turns to where it lies on its long side.
  const turns = Math.round((SPEED.spin * (chance() - 0.5) * landing + slope) / Math.PI);
  return {
    middle,
    corners,
    across,
    up,
    spin: (turns * Math.PI - slope) / landing,
    landing,
    isLost: Math.abs(away.x + across * landing) > HEAP,
    isStanding: false,
  };
}
