import { Matrix } from 'pixi.js';
import { Bone } from '#engine/skeleton/Pose';
import type { BoneData, Inherit } from '#engine/skeleton/SkeletonData';

const RADIANS = Math.PI / 180;
const ORIGIN = new Matrix();
const axes = new Matrix();

/** Works out where each bone stands in the figure, from the pose's numbers, which are relative to its parent. */
export function placeBones(bones: readonly BoneData[], numbers: Float64Array, placed: readonly Matrix[]): void {
  for (let i = 0; i < bones.length; i++) {
    const at = i * Bone.size;
    const rotation = numbers[at + Bone.rotation] * RADIANS;
    const x = numbers[at + Bone.x];
    const y = numbers[at + Bone.y];
    const scaleX = numbers[at + Bone.scaleX];
    const scaleY = numbers[at + Bone.scaleY];
    const angleX = rotation + numbers[at + Bone.shearX] * RADIANS;
    const angleY = rotation + numbers[at + Bone.shearY] * RADIANS;
    const parent = placed[bones[i].parent] ?? ORIGIN;
    const { a, b, c, d } = inheritedAxes(bones[i].inherit, parent, rotation);
    const bone = placed[i];
    const xx = Math.cos(angleX) * scaleX;
    const xy = Math.sin(angleX) * scaleX;
    const yx = -Math.sin(angleY) * scaleY;
    const yy = Math.cos(angleY) * scaleY;
    bone.a = a * xx + c * xy;
    bone.b = b * xx + d * xy;
    bone.c = a * yx + c * yy;
    bone.d = b * yx + d * yy;
    bone.tx = parent.a * x + parent.c * y + parent.tx;
    bone.ty = parent.b * x + parent.d * y + parent.ty;
  }
}

/** The directions in which a bone's own turn and size count. */
function inheritedAxes(inherit: Inherit, parent: Matrix, rotation: number): Matrix {
  if (inherit === 'normal') return parent;
  if (inherit === 'onlyTranslation') return ORIGIN;
  return inherit === 'noRotationOrReflection' ? stretchOf(parent) : turnOf(parent, rotation, inherit === 'noScale');
}

/** The parent's stretching along its own directions, without its turn. */
function stretchOf({ a, b, c, d }: Matrix): Matrix {
  const length = Math.hypot(a, b) || 1;
  const height = Math.abs(a * d - b * c) / length;
  const cos = a / length;
  const sin = b / length;
  const across = (length - height) * cos * sin;
  return axes.set(
    length * cos * cos + height * sin * sin,
    across,
    across,
    length * sin * sin + height * cos * cos,
    0,
    0,
  );
}

/** The parent's turn as a bone of this rotation feels it, without its stretching. */
function turnOf({ a, b, c, d }: Matrix, rotation: number, mirrors: boolean): Matrix {
  const cos = Math.cos(rotation);
  const sin = Math.sin(rotation);
  const x = a * cos + c * sin;
  const y = b * cos + d * sin;
  const length = Math.hypot(x, y) || 1;
  const [alongX, alongY] = [x / length, y / length];
  const side = mirrors && a * d - b * c < 0 ? -1 : 1;
  const [upX, upY] = [-alongY * side, alongX * side];
  return axes.set(
    alongX * cos - upX * sin,
    alongY * cos - upY * sin,
    alongX * sin + upX * cos,
    alongY * sin + upY * cos,
    0,
    0,
  );
}
