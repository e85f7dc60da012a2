const DAY_EXPERIENCE = 14400;
const REALM_LEVELS = 30;
/** Days of cultivation from the start to the end of each realm. */
const REALM_END_DAYS = [1, 3, 7, 14, 25, 40, 60, 90, 130, 185, 265, 365];
const FIRST_NEED = 96;

export const REALMS = ['练气', '筑基', '开光', '融合', '心动', '金丹', '元婴', '出窍', '分神', '合体', '洞虚', '大乘'];
const PHASES = ['初期', '中期', '后期'];
const STEPS = ['一阶', '二阶', '三阶', '四阶', '五阶', '六阶', '七阶', '八阶', '九阶', '圆满'];

/** The cultivation table: 360 levels, 30 a realm, whose need rises evenly within the realm. */
export function cultivation() {
  const catelog = [{ lv: 0, min: 0, max: 0, need: 0, realm: 0, phase: 0, step: 0 }];
  let firstNeed = FIRST_NEED;
  REALM_END_DAYS.forEach((endDay, realm) => {
    const days = endDay - (REALM_END_DAYS[realm - 1] ?? 0);
    const needs = realmNeeds(days * DAY_EXPERIENCE, firstNeed);
    for (const need of needs) {
      const lv = catelog.length;
      const min = catelog[lv - 1].max + 1;
      catelog.push({ lv, min, max: min + need - 1, need, ...position(lv) });
    }
    firstNeed = Math.ceil((needs.at(-1)! * 102) / 100);
  });
  return {
    maxLv: catelog.length - 1,
    maxExp: catelog.at(-1)!.max,
    dayExp: DAY_EXPERIENCE,
    majorEndDays: REALM_END_DAYS,
    catelog,
  };
}

/** Names of the 360 levels, such as 练气•初期•一阶. */
export function cultivationNames() {
  const levels = cultivation().catelog.slice(1);
  return Object.fromEntries(
    levels.map(({ lv, realm, phase, step }) => [lv, [REALMS[realm - 1], PHASES[phase - 1], STEPS[step - 1]].join('•')]),
  );
}

/** The needs of a realm's levels; what rounding leaves of the total goes to the last ones, a point each. */
function realmNeeds(total: number, first: number) {
  const steps = (REALM_LEVELS * (REALM_LEVELS - 1)) / 2;
  const rise = total - REALM_LEVELS * first;
  const needs = Array.from({ length: REALM_LEVELS }, (_, i) => first + Math.floor((rise * i) / steps));
  const rest = total - needs.reduce((sum, need) => sum + need, 0);
  return needs.map((need, i) => (i >= REALM_LEVELS - rest ? need + 1 : need));
}

function position(lv: number) {
  const index = lv - 1;
  return {
    realm: Math.floor(index / REALM_LEVELS) + 1,
    phase: Math.floor((index % REALM_LEVELS) / STEPS.length) + 1,
    step: (index % STEPS.length) + 1,
  };
}
