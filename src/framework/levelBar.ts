import { resources } from '#engine/ResourceStore';
import { Ease, type EaseFunction, stopTweens, type Tween, tween } from '#engine/tween';
import { countNumber } from '#framework/countNumber';
import { WindowEffects } from '#framework/WindowEffects';
import type { UINode } from '#ui/UINode';
import type { UIProgressBar } from '#ui/UIProgressBar';
import type { UIText } from '#ui/UIText';

/** The experience from which a level begins and at which it ends. */
interface LevelBand {
  lv: number;
  min: number;
  max: number;
}

const RISE = 12;

/** Row n is level n. */
const levelBands = () => resources.get<LevelBand[]>('lv_json')!;

export function levelOf(exp: number): number {
  return levelBands().find(({ min, max }) => exp >= min && exp <= max)?.lv ?? 1;
}

/** Where the next level begins; of the last one the end. */
export function nextLevelAt(lv: number): number {
  const bands = levelBands();
  return bands[lv + 1]?.min ?? bands[bands.length - 1].max;
}

/** A level above the last band shows that one. */
export function showLevel(bar: UIProgressBar, lv: number, exp: number): void {
  const bands = levelBands();
  const { min, max } = bands[Math.min(lv, bands.length - 1)];
  Object.assign(bar, { min, max, value: exp });
}

/** Counts the bar for a second. At the end of a level it goes on with the next one, and the mark rises. */
export function countLevels(
  bar: UIProgressBar,
  lv: number,
  from: number,
  to: number,
  lvText: UIText,
  lvUpMark: UINode,
): void {
  const bands = levelBands();
  stopTweens(bar);
  showLevel(bar, lv, from);
  countNumber(bar, from, to, 1, (value) => {
    bar.value = value;
    while (value > bar.max && bands[lv + 1]) {
      showLevel(bar, ++lv, value);
      lvText.text = `${lv}级`;
      rise(lvUpMark, 500);
    }
  });
}

/** Counts the bar for a second within the level that the experience reaches, and gives that level. */
export function countToLevel(
  bar: UIProgressBar,
  lv: number,
  from: number,
  to: number,
  expMark: UINode,
  lvUpMark: UINode,
): number {
  const bands = levelBands();
  const most = bands[bands.length - 1].max;
  const end = Math.min(to, most);
  const reached = Math.max(lv, bands.filter(({ min }) => min <= end).length - 1);
  const { min, max } = bands[reached];
  stopTweens(bar);
  showLevel(bar, reached, Math.max(from, min));
  WindowEffects.playNum4Prog(bar, bar.value, Math.min(end, max), 1);
  if (reached > lv) {
    rise(lvUpMark, 1000, Ease.sineIn);
    lvUpMark.alpha = 0;
    tween(lvUpMark).to({ alpha: 1 }, 1000, Ease.sineIn);
  }
  if (from < most) rise(expMark, 1000, Ease.sineIn).to({ alpha: 0 }, 1000);
  return reached;
}

/** Shows a mark and lifts it from its place in the screen. */
function rise(mark: UINode, ms: number, ease?: EaseFunction): Tween {
  stopTweens(mark);
  mark.place(mark.parent!.width, mark.parent!.height);
  mark.visible = true;
  mark.alpha = 1;
  return tween(mark).to({ y: mark.y - RISE }, ms, ease);
}
