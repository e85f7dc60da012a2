/*
 * Draws the mountains, dunes, trees, ruins and rushes of the map as strings of SVG. Shapes rise
 * from the origin into negative y, so a caller only has to place them by their foot. Mountains and
 * dunes are given as shares of one height or width and grow in proportion. Peaks and groups of
 * trees vary through generators made from the caller's seed, while the ruins and rushes are fixed
 * strings built once at loading.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  between,
  d,
  downward,
  ellipse,
  outline,
  path,
  place,
  rect,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';

// What stands on the land between the cities. The origin is the middle of the foot.

const haze = '#E9E6C4';

/** A small ink-wash summit that fades into the land. */
export function peak(height: number, seed: string, colour: string, snow = false): string {
  const random = randomFrom(`peak${seed}`);
  const h = height;
  // Half the width of the foot, 0.62 to 0.82 of the height: a peak of 40 with a random value of
  // 0.5 gets 28.8 to each side.
  const w = h * (0.62 + random() * 0.2);
  // The summit leans by at most a tenth of the height to either side.
  const tip = (random() - 0.5) * 0.2 * h;
  const shape =
    d`M${-w} 0C${-w * 0.62} ${-h * 0.2} ${-w * 0.42 + tip} ${-h * 0.86} ${tip} ${-h}` +
    d`C${tip + w * 0.34} ${-h * 0.94} ${w * 0.5} ${-h * 0.26} ${w} 0Q0 ${h * 0.12} ${-w} 0Z`;
  // The side in shadow. Its outer edge runs back up the right slope with the same control points
  // as the shape, in reverse order, so the two edges coincide. A change to one curve must be made
  // in both.
  const shaded =
    d`M${tip} ${-h}C${tip + w * 0.1} ${-h * 0.7} ${tip - w * 0.1} ${-h * 0.5} ${tip + w * 0.1} ${-h * 0.1}L${w * 0.9} ${-h * 0.04}` +
    d`C${w * 0.5} ${-h * 0.26} ${tip + w * 0.34} ${-h * 0.94} ${tip} ${-h}Z`;
  const lit = d`M${-w * 0.5} ${-h * 0.36}C${-w * 0.36} ${-h * 0.66} ${-w * 0.22 + tip} ${-h * 0.96} ${tip} ${-h}`;
  // The wash ends at 0.06 of the height below the origin, the lowest point of the foot's curve,
  // whose control point lies at 0.12. The last stops turn to the haze and grow transparent, which
  // lets the foot melt into the land.
  const wash = between(
    [0, -h],
    [0, h * 0.06],
    [snow ? '#FFFFFF' : lighten(colour, 0.25), 0],
    [snow ? lighten(colour, 0.55) : colour, 0.45],
    [mix(colour, haze, 0.75), 0.92],
    [mix(colour, haze, 0.9), 1, 0.3],
  );
  const shade = between([0, -h], [0, 0], [darken(colour, snow ? 0.2 : 0.5), 0, 0.5], [darken(colour, 0.3), 1, 0]);
  return path(shape, wash) + path(shaded, shade) + stroke(lit, '#FFFFFF', 1.4, 0.5);
}

/** A summit with a glowing mouth. */
export function volcano(height: number): string {
  const h = height;
  const rock = between([0, -h], [0, 0], '#5A3A3C', ['#8A5A50', 0.5], ['#D9C3A4', 0.95], ['#E6DCC0', 1, 0.3]);
  // The glow comes first, so that the rock hides its lower part and it seems to rise from behind
  // the rim. The mouth and the lava follow on top of the rock.
  return (
    ellipse(0, -h * 1.12, h * 0.2, h * 0.16, '#FFB27A', { opacity: 0.35 }) +
    path(
      d`M${-h * 0.8} 0Q${-h * 0.34} ${-h * 0.3} ${-h * 0.2} ${-h}H${h * 0.2}Q${h * 0.34} ${-h * 0.3} ${h * 0.8} 0Q0 ${h * 0.1} ${-h * 0.8} 0Z`,
      rock,
    ) +
    path(d`M${-h * 0.2} ${-h}Q0 ${-h * 0.84} ${h * 0.2} ${-h}Q0 ${-h * 1.1} ${-h * 0.2} ${-h}Z`, '#FF9A4A') +
    stroke(
      d`M${-h * 0.04} ${-h * 0.92}Q${h * 0.04} ${-h * 0.7} ${-h * 0.04} ${-h * 0.5}M${h * 0.09} ${-h * 0.94}Q${h * 0.16} ${-h * 0.74} ${h * 0.14} ${-h * 0.64}`,
      '#F2683A',
      2.4,
    )
  );
}

/**
 * The second path is the side in shadow: it starts at the crest of the first and shares its right
 * slope, so both must change together.
 */
export const dune = (width: number): string =>
  path(
    d`M${-width / 2} 0Q${-width * 0.1} ${-width * 0.42} ${width * 0.06} ${-width * 0.3}Q${width * 0.2} ${-width * 0.04} ${width / 2} 0Z`,
    downward('#F6E6B8', ['#E4C88A', 0.7], ['#E4C88A', 1, 0]),
  ) +
  path(
    d`M${width * 0.06} ${-width * 0.3}Q${width * 0.2} ${-width * 0.04} ${width / 2} 0H${width * 0.02}Q${width * 0.14} ${-width * 0.14} ${width * 0.06} ${-width * 0.3}Z`,
    '#B98F56',
    { opacity: 0.4 },
  );

/**
 * The keys are also the kinds that trees accept, and each needs a crown in tree.
 */
const leaves = {
  grove: '#4F8A66',
  pine: '#2F6B5A',
  blossom: '#E79AAE',
  bamboo: '#7DAE5A',
};

function tree(kind: keyof typeof leaves): string {
  const colour = leaves[kind];
  const crown = {
    grove: 'M0 -24C8 -20 10 -10 7 -5Q0 -2 -7 -5C-10 -10 -8 -20 0 -24Z',
    blossom: 'M0 -24C8 -20 10 -10 7 -5Q0 -2 -7 -5C-10 -10 -8 -20 0 -24Z',
    pine: 'M0 -30L6 -20H3L8 -12H4L10 -4H-10L-4 -12H-8L-3 -20H-6Z',
    bamboo: 'M1 -32Q9 -26 6 -14Q10 -12 7 -5Q0 -2 -5 -6Q-9 -14 -4 -20Q-6 -27 1 -32Z',
  }[kind];
  // The trunk reaches up to -6 and the crown, drawn later, covers its top.
  return rect(-1.2, -6, 2.4, 7, 1, '#5A4436') + path(crown, downward(lighten(colour, 0.35), darken(colour, 0.15)));
}

/** A few trees side by side. */
export function trees(count: number, kind: keyof typeof leaves, seed: string): string {
  const random = randomFrom(`trees${seed}`);
  // Trees stand 11 apart around the origin, each moved right by up to 5: three start from -11, 0
  // and 11. Sorting by y draws the nearer ones over those behind.
  return Array.from({ length: count }, (_, index) => ({
    x: (index - (count - 1) / 2) * 11 + random() * 5,
    y: random() * 9,
  }))
    .sort((a, b) => a.y - b.y)
    .map((spot) => place(tree(kind), { ...spot, scale: 0.8 + random() * 0.3 }))
    .join('');
}

/** What is left of a hall: two columns under a beam, one that has broken off, and a block on the ground. */
export const ruins = (() => {
  const stone = slanting('#E2E0D0', '#8E9488');
  const edge = outline('#6A756F', 1.2);
  const column = (x: number, height: number): string =>
    rect(x - 3, -height, 6, height, 0, stone, edge) + rect(x - 5, -3, 10, 3, 0, stone, edge);
  return (
    ellipse(0, 0, 30, 6, '#5E7A6A', { opacity: 0.25 }) +
    column(-15, 26) +
    column(1, 26) +
    path('M-22 -31H9L6 -26H-20Z', stone, edge) +
    column(17, 12) +
    path('M22 1L30 -4L34 0L27 4Z', stone, edge)
  );
})();

/** Rushes in shallow water. */
export const rushes =
  ellipse(0, -1, 24, 7, '#86C3C6', { opacity: 0.8 }) +
  stroke('M-12 -2Q-13 -10 -16 -15M-8 -2V-18M-4 -1Q-3 -10 1 -14M8 -1Q8 -10 5 -16M11 -1Q12 -9 16 -13', '#4F8A66', 2);
