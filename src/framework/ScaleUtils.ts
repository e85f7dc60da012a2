import { SingtonClass } from '#framework/SingtonClass';

interface Box {
  y: number;
  height: number;
}

export class ScaleUtils extends SingtonClass {
  /** The vertical scale at which the box ends `gap` above what is below it; 1 when there is room. */
  calScale(box: Box, below: { y: number }, gap: number): number {
    const room = below.y - gap - box.y;
    return room > box.height ? 1 : room / box.height;
  }
}
