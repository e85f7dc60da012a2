/** A share of the way from one colour to the other. */
export function mixed(from: number, to: number, share: number): number {
  let color = 0;
  for (let shift = 0; shift <= 16; shift += 8) {
    const [a, b] = [(from >> shift) & 255, (to >> shift) & 255];
    color |= Math.round(a + (b - a) * share) << shift;
  }
  return color;
}
