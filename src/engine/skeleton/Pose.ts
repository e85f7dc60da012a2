import type { Attachment, SkeletonData } from '#engine/skeleton/SkeletonData';
import type { Timeline } from '#engine/skeleton/timelines';

/** Where a bone's numbers lie in a pose. Turns are in degrees. */
export const Bone = { rotation: 0, x: 1, y: 2, scaleX: 3, scaleY: 4, shearX: 5, shearY: 6, size: 7 };
/** A slot's numbers are red, green, blue and alpha. */
export const SLOT_SIZE = 4;

/** The numbers of a pose before something is added to them. */
let before = new Float64Array(0);

/** How a figure stands at one moment: what animations change of its skeleton. */
export class Pose {
  /** Those of each bone, then those of each slot. */
  readonly numbers: Float64Array;
  /** The name of what each slot shows. */
  attachments: (string | null)[] = [];
  /** The slots, from the back to the front. */
  drawOrder: readonly number[] = [];
  /** How far the points of an attachment are moved. */
  readonly deforms = new Map<Attachment, readonly number[]>();

  private readonly orderAtRest: readonly number[];

  constructor(private readonly data: SkeletonData) {
    this.numbers = new Float64Array(data.rest.length);
    this.orderAtRest = data.slots.map((_, index) => index);
    this.rest();
  }

  rest(): void {
    const { rest, slots } = this.data;
    this.numbers.set(rest);
    for (let i = 0; i < slots.length; i++) this.attachments[i] = slots[i].attachment;
    this.drawOrder = this.orderAtRest;
    this.deforms.clear();
  }

  copy(): Pose {
    const copy = new Pose(this.data);
    copy.numbers.set(this.numbers);
    copy.attachments = [...this.attachments];
    copy.drawOrder = this.drawOrder;
    for (const [attachment, offsets] of this.deforms) copy.deforms.set(attachment, offsets);
    return copy;
  }

  /** Moves on by a share of what the timelines change of the figure at rest. */
  add(timelines: readonly Timeline[], time: number, share: number): void {
    const { numbers } = this;
    const { rest } = this.data;
    if (before.length < numbers.length) before = new Float64Array(numbers.length);
    before.set(numbers);
    numbers.set(rest);
    for (let i = 0; i < timelines.length; i++) timelines[i](this, time);
    for (let i = 0; i < numbers.length; i++) numbers[i] = before[i] + (numbers[i] - rest[i]) * share;
  }

  /** Takes a share of the way to another pose. What can't be halved is at once as in the other. */
  approach(other: Pose, share: number): void {
    const { numbers } = this;
    const boneNumbers = this.data.bones.length * Bone.size;
    for (let i = 0; i < numbers.length; i++) {
      const way = other.numbers[i] - numbers[i];
      const isTurn = i < boneNumbers && i % Bone.size === Bone.rotation;
      numbers[i] += (isTurn ? shortestTurn(way) : way) * share;
    }
    this.attachments = other.attachments;
    this.drawOrder = other.drawOrder;
    for (const attachment of new Set([...this.deforms.keys(), ...other.deforms.keys()])) {
      const from = this.deforms.get(attachment);
      const to = other.deforms.get(attachment);
      this.deforms.set(
        attachment,
        attachment.points.map((_, i) => (from?.[i] ?? 0) * (1 - share) + (to?.[i] ?? 0) * share),
      );
    }
  }
}

/** The same direction by less than half a turn. */
export function shortestTurn(degrees: number): number {
  return degrees - Math.round(degrees / 360) * 360;
}
