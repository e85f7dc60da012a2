/** A share of the way from one colour to the other. In each frame: no garbage. */
export function mixed(from: number, to: number, share: number): number {
  let color = 0;
  for (let shift = 0; shift <= 16; shift += 8) {
    const a = (from >> shift) & 255;
    const b = (to >> shift) & 255;
    color |= Math.round(a + (b - a) * share) << shift;
  }
  return color;
}
