const CORNERS = 360;

/** Tells where on an ellipse one is after a share of its length: equal steps are equally long, not equally wide. */
export class EllipsePath {
  private width = -1;
  private height = -1;
  /** How long the way is up to each corner of the polygon that stands for the ellipse. */
  private lengths: number[] = [0];

  /** The angle in radians, for an ellipse of this size; 0 when it has none. */
  angleAt(share: number, width: number, height: number): number {
    this.measure(width, height);
    const { lengths } = this;
    const length = lengths.at(-1)! * (share - Math.floor(share));
    if (!lengths.at(-1)) return 0;
    let [low, high] = [0, CORNERS];
    while (high > low + 1) {
      const middle = (low + high) >> 1;
      if (lengths[middle] <= length) low = middle;
      else high = middle;
    }
    const side = lengths[high] - lengths[low];
    return (2 * Math.PI * (low + (side ? (length - lengths[low]) / side : 0))) / CORNERS;
  }

  private measure(width: number, height: number): void {
    if (width === this.width && height === this.height) return;
    Object.assign(this, { width, height, lengths: [0] });
    if (!width || !height) return;
    let [x, y] = [width / 2, 0];
    for (let corner = 1; corner <= CORNERS; corner++) {
      const angle = (2 * Math.PI * corner) / CORNERS;
      const [nextX, nextY] = [(width / 2) * Math.cos(angle), (height / 2) * Math.sin(angle)];
      this.lengths.push(this.lengths[corner - 1] + Math.hypot(nextX - x, nextY - y));
      [x, y] = [nextX, nextY];
    }
  }
}
