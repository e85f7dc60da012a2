/*
 * Turns the joints of one arm into SVG markup, dressed after a kind of sleeve and one of the
 * wearer's cloths. Both halves of the arm are laid out in limb coordinates, so a shape is written
 * once as distance along and across the limb and fits an arm whatever its angle. The upper arm is
 * a closed outline, while the forearm leaves its elbow end without a line, so that the two can
 * read as one bent limb. The pieces are strings, and the order in which they are joined is the
 * order of painting, which is why the hand comes last.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { between, d, downward, path, stroke } from '#tools/pictures/drawing/svg';
import { type Arm, direction, halfArm } from '#tools/pictures/figures/body/arms';
import { builds } from '#tools/pictures/figures/body/builds';
import type { Wearer } from '#tools/pictures/figures/look';
import { band, hand, lined, skinShade } from '#tools/pictures/figures/paint';
import type { Point } from '#tools/pictures/figures/parts';

/** Points along a limb: how far from its beginning, and how far to its lower side. */
function along(from: Point, to: Point) {
  const turn = (direction(from, to) * Math.PI) / 180;
  const [ux, uy] = [Math.cos(turn), Math.sin(turn)];
  // A limb that hangs down has its lower side outside.
  const side = Math.abs(ux) > 0.3 ? Math.sign(ux) : from[0] < 0 ? 1 : -1;
  // For a limb pointing right, `ux` and `side` are 1, so point(10, 5) lies 10 to the right of
  // `from` and 5 below it. Pointing left, both are -1, and the point lies 10 to the left but still
  // 5 below, since y grows downward.
  const point = (far: number, down: number): string =>
    d`${from[0] + ux * far - uy * down * side} ${from[1] + uy * far + ux * down * side}`;
  /** How far the lines on the upper and the lower side have to stay off the beginning, where the limb is bent. */
  const bend = (joint: Point, r: number): [upper: number, lower: number] => {
    // This is the vector of the limb before this one. `joint` must differ from `from`, or the
    // division by a zero length makes the angle NaN.
    const [x, y] = [from[0] - joint[0], from[1] - joint[1]];
    // Rounding can push the cosine slightly past 1 when the limbs are in line, and acos would then
    // give NaN, hence the clamp.
    const angle = Math.acos(Math.max(-1, Math.min(1, (x * ux + y * uy) / Math.hypot(x, y))));
    // The inner edges of two limbs of half width r meet r * tan(angle / 2) away from the joint: 0
    // for a straight arm, r for a right angle. From about 116 degrees on, the cap of 1.6 r
    // decides.
    const start = Math.min(r * 1.6, r * Math.tan(Math.min(angle, 2.4) / 2));
    // The sign of the cross product tells which side lies inside the bend. Only that line is held
    // back, because there it would run into the other limb.
    return (x * uy - y * ux) * side > 0 ? [0, start] : [start, 0];
  };
  return { point, bend, slope: Math.abs(ux) };
}

/**
 * The square root lets arms follow the build less strongly than the shoulders do: a factor of 1.21
 * makes them only 1.1 times as thick.
 */
const girth = ({ build }: Wearer): number => Math.sqrt(builds[build].shoulders);

type Kind = 'wide' | 'tight' | 'rolled' | 'bare' | 'plated' | 'wrapped';
export interface Sleeves {
  kind: Kind;
  /** Which cloth the arm is in. */
  cloth?: 'robe' | 'second' | 'dark';
}

/**
 * A bare arm ignores `cloth`; the other kinds fall back to the robe when none is given.
 */
const colourOf = (wearer: Wearer, { kind, cloth = 'robe' }: Sleeves): string =>
  kind === 'bare' ? mix(wearer.skin, skinShade(wearer.skin), 0.3) : wearer[cloth];

export function upperArm(wearer: Wearer, sleeves: Sleeves, { shoulder, elbow }: Arm): string {
  const colour = colourOf(wearer, sleeves);
  const { point: p } = along(shoulder, elbow);
  // The drawn length comes from the wearer, and the joints give only the starting point and the
  // direction.
  const length = halfArm(wearer);
  const r = (sleeves.kind === 'bare' ? 8.4 : sleeves.kind === 'wide' ? 11 : 10) * girth(wearer);
  // The curve's control points lie 1.2 r past the elbow, so the rounded end reaches 0.9 r beyond
  // it and fills the corner of a bent arm.
  const shape =
    `M${p(0, -r)}C${p(length * 0.3, -r * 1.2)} ${p(length * 0.7, -r)} ${p(length, -r)}` +
    `C${p(length + r * 1.2, -r)} ${p(length + r * 1.2, r)} ${p(length, r)}` +
    `C${p(length * 0.7, r)} ${p(length * 0.3, r * 1.2)} ${p(0, r)}C${p(-r * 1.1, r)} ${p(-r * 1.1, -r)} ${p(0, -r)}Z`;
  const armlet = sleeves.kind === 'bare' ? band(`M${p(length * 0.5, -r)}L${p(length * 0.5, r)}`, wearer.trim, 3) : '';
  return path(shape, between(shoulder, elbow, lighten(colour, 0.2), colour), lined()) + armlet;
}

export function foreArm(wearer: Wearer, sleeves: Sleeves, { shoulder, elbow, hand: fist }: Arm): string {
  const { skin, dark, trim } = wearer;
  const colour = colourOf(wearer, sleeves);
  const { point: p, bend, slope } = along(elbow, fist);
  const length = halfArm(wearer);
  const size = girth(wearer);
  const r = (sleeves.kind === 'bare' ? 8 : sleeves.kind === 'wide' ? 11 : 10) * size;
  // These offsets shorten only the outlines; the fills still begin at the elbow itself, so no gap
  // opens there.
  const [upper, lower] = bend(shoulder, r);
  const wrist = 6.6 * size;
  const shade = between(elbow, fist, colour, darken(colour, 0.16));
  const palm = hand(...fist, 6.6 * Math.max(0.92, size), skin);
  const bare = between(elbow, fist, lighten(skin, 0.1), skinShade(skin, 0.4));

  /** From the elbow, whose end has no line of its own, to the given place. */
  const tube = (end: number, endR: number, fill: string): string => {
    // Both strings are fragments that rely on what surrounds them: `middle` needs a Q before it,
    // and `foot` ends in a Q that still needs its end point. That lets the fill and the open
    // outline share the same curves.
    const [middle, foot] = [`${p(end * 0.5, -r * 1.02)} ${p(end, -endR)}`, `${p(end, endR)}Q${p(end * 0.5, r * 1.02)}`];
    const joint = `C${p(-r * 1.2, r)} ${p(-r * 1.2, -r)} ${p(0, -r)}Z`;
    return (
      path(`M${p(0, -r)}Q${middle}L${foot} ${p(0, r)}${joint}`, fill) +
      path(`M${p(upper, -r)}Q${middle}M${foot} ${p(lower, r)}`, 'none', lined())
    );
  };
  const cuff = (from: number, to: number, fill: string): string =>
    path(
      `M${p(from, -r * 0.98)}L${p(to, -wrist * 1.1)}Q${p(to + 3, 0)} ${p(to, wrist * 1.1)}L${p(from, r * 0.98)}Q${p(from + 3, 0)} ${p(from, -r * 0.98)}Z`,
      fill,
      lined(2.1),
    );

  // Each kind returns its own markup, so a new kind needs a case here; the thickness choices above
  // would quietly treat it as 10.
  switch (sleeves.kind) {
    case 'wide': {
      // The mouth droops with the arm's direction: a level arm (slope 1) gets 10 above and 28
      // below, a hanging one (slope 0) gets 13 on both sides.
      const [above, below] = [10 + 3 * (1 - slope), 13 + 15 * slope];
      const mouth = length - 5;
      const [top, foot] = [p(mouth, -above), p(mouth - 3, below)];
      const edge = `C${p(mouth - 9, -above * 0.3)} ${p(mouth - 11, below * 0.5)} ${foot}`;
      // Retraces `edge` from foot to top with the control points swapped, so the dark inside of
      // the sleeve meets the cloth without a gap.
      const back = `C${p(mouth - 11, below * 0.5)} ${p(mouth - 9, -above * 0.3)} ${top}`;
      const hanging = `C${p(mouth * 0.6, below * 0.95)} ${p(mouth * 0.3, r * 1.1)}`;
      const joint = `C${p(-r * 1.2, r)} ${p(-r * 1.2, -r)} ${p(0, -r)}Z`;
      return (
        path(
          `M${top}C${p(mouth + 8, -above * 0.4)} ${p(mouth + 7, below * 0.7)} ${foot}${back}Z`,
          darken(colour, 0.5),
          lined(2),
        ) +
        path(`M${p(0, -r)}L${top}${edge}${hanging} ${p(0, r)}${joint}`, shade) +
        path(`M${p(upper, -r)}L${top}${edge}${hanging} ${p(lower, r)}`, 'none', lined()) +
        stroke(`M${top}${edge}`, trim, 3) +
        palm
      );
    }
    case 'tight':
      return (
        tube(length - 4, wrist, shade) +
        cuff(length * 0.42, length - 4, downward(lighten(dark, 0.2), darken(dark, 0.15))) +
        stroke(`M${p(length * 0.6, -r * 0.8)}L${p(length * 0.6, r * 0.8)}`, trim, 1.8) +
        palm
      );
    case 'plated':
      return (
        tube(length - 4, wrist, shade) +
        cuff(length * 0.2, length - 3, between(elbow, fist, '#D5DDE3', '#7C8C9A')) +
        stroke(
          `M${p(length * 0.45, -r * 0.9)}L${p(length * 0.45, r * 0.9)}M${p(length * 0.7, -r * 0.75)}L${p(length * 0.7, r * 0.75)}`,
          '#56656F',
          1.7,
        ) +
        palm
      );
    case 'rolled':
      // The tube shows skin here, and the cuff starts 2 before the elbow so that the rolled cloth
      // overlaps the end of the sleeved upper arm.
      return tube(length - 4, wrist * 0.9, bare) + cuff(-2, length * 0.28, lighten(colour, 0.1)) + palm;
    case 'wrapped':
      return (
        tube(length - 4, wrist, shade) +
        cuff(length * 0.36, length - 4, '#F0E6D2') +
        stroke(
          `M${p(length * 0.5, -r * 0.8)}L${p(length * 0.64, r * 0.8)}M${p(length * 0.68, -r * 0.8)}L${p(length * 0.82, r * 0.7)}`,
          '#A8987C',
          1.7,
        ) +
        palm
      );
    case 'bare':
      return (
        tube(length - 4, wrist, bare) +
        cuff(length * 0.6, length - 4, downward(lighten(dark, 0.2), darken(dark, 0.15))) +
        palm
      );
  }
}
