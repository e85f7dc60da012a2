/** Chances in percent of qualities 1, 2, 3 … at levels 1 to 15. */
const CHANCES = [
  [100],
  [90, 10],
  [80, 18, 2],
  [70, 24, 6],
  [58, 30, 10, 2],
  [46, 34, 15, 5],
  [34, 36, 20, 8, 2],
  [22, 36, 26, 12, 4],
  [12, 32, 30, 18, 7, 1],
  [5, 26, 32, 24, 10, 3],
  [0, 18, 31, 28, 16, 6, 1],
  [0, 10, 28, 31, 20, 9, 2],
  [0, 4, 22, 32, 25, 13, 3, 1],
  [0, 0, 15, 30, 28, 18, 7, 2],
  [0, 0, 8, 25, 30, 22, 11, 3, 1],
];
/** The same for partners, skills and amulets at levels 1 to 10. */
const UNSEAL_CHANCES = [
  [60, 28, 10, 2],
  [54, 30, 12.5, 3, 0.5],
  [47, 31, 16, 5, 1],
  [40, 32, 19, 7, 2],
  [33, 32, 22, 9, 3.5, 0.5],
  [26, 31, 25, 12, 5, 1],
  [19, 29, 28, 15, 7, 2],
  [12, 26, 30, 18, 10, 3.5, 0.5],
  [6, 22, 30, 22, 13, 5.5, 1.5],
  [0, 16, 28, 26, 17, 9, 3, 1],
];
const QUALITIES = 10;

/** Seconds that raising a level takes. */
const DURATIONS = [
  300, 1800, 3600, 7200, 10800, 14400, 21600, 28800, 36000, 43200, 86400, 129600, 172800, 259200, 432000,
];
const UNSEAL_ENDS = [100, 300, 700, 1500, 3000, 6000, 12000, 20000, 30000, 999999999];
const FACILITY_ENDS = DURATIONS.map((_, i) => 1000 * (2 ** (i + 1) - 1));

/** The levels of the draws: prices, durations, bands and the odds of each quality. */
export function drawLevels() {
  const unseal = byLevel(UNSEAL_ENDS.map((_, i) => ({ ...band(UNSEAL_ENDS, i), ...odds(UNSEAL_CHANCES[i], 10000) })));
  const facility = byLevel(
    FACILITY_ENDS.map((_, i) => ({ ...band(FACILITY_ENDS, i), duration: DURATIONS[i], ...odds(CHANCES[i], 10000) })),
  );
  const equipment = byLevel(
    DURATIONS.map((duration, i) => ({ price: 10000 * 3 ** i, step: 2, duration, ...odds(CHANCES[i], 100) })),
  );
  return {
    equipment,
    partner: unseal,
    skill: unseal,
    horse: unseal,
    amulet: unseal,
    building: facility,
    slot: facility,
    lottery: facility,
  };
}

function byLevel<Level>(levels: Level[]) {
  return Object.fromEntries(levels.map((level, i) => [i + 1, level]));
}

function band(ends: number[], index: number) {
  return { min: index ? ends[index - 1] + 1 : 0, max: ends[index] };
}

/** Each quality's share of the numbers 1 to total; 0 to 0 for a quality that the level doesn't give. */
function odds(chances: number[], total: number) {
  let given = 0;
  const val = Array.from({ length: QUALITIES }, (_, i): [low: number, high: number] => {
    const share = ((chances[i] ?? 0) * total) / 100;
    given += share;
    return share ? [given - share + 1, given] : [0, 0];
  });
  return { total, val };
}
