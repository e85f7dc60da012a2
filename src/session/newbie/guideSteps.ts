import { NewbieStepType } from '#consts/NewbieStepType';
import { ViewConst } from '#consts/ViewConst';
import { resources } from '#engine/ResourceStore';
import { App } from '#framework/App';
import { readList } from '#model/readRecord';

/** What screens report to the guide. */
export interface GuideEvent {
  type: string;
  key: string;
  value?: unknown;
}

/** A control by its path from the root component of its screen. */
export interface ControlName {
  name: string;
}

/** Controls of a screen, which a view key names. */
export interface ScreenControls {
  root?: number;
  cmp: ControlName[];
}

/** A message to a controller. */
export interface GuideAction {
  ctrl?: number;
  key: number;
  param?: unknown;
}

/** What becomes of controls, and the event that calls for it. */
export interface Preparation {
  type?: NewbieStepType;
  condition?: { key?: string; value?: string };
  /** Key of the view whose controls are meant. */
  root?: number;
  /** Controls that take no taps. */
  disable?: (ControlName | ScreenControls)[];
  invisible?: ControlName[];
  enable?: ControlName[];
  visible?: ControlName[];
}

/** A step of the guide as its file describes it. */
export interface GuideStep extends Preparation {
  /** Done whenever its own event comes, also before the step begins. */
  init?: Preparation | Preparation[];
  /** The only controls that may be tapped. A tap on any of them ends the step; the finger points at the first. */
  flash?: ControlName[];
  startDrama?: string;
  endDrama?: string;
  startAction?: GuideAction;
  endAction?: GuideAction;
  /** Without `flash`, the step ends as soon as its first story is told. */
  forceEnd?: boolean;
  /** False keeps controls disabled after the step. */
  clearDisable?: boolean;
  /** The next step begins without waiting for its event. */
  forward?: boolean;
  /**
   * Its tap only leads to what the next step waits for. A player who is there already has no need of it; one who has lost
   * his way is shown the control once more.
   */
  leads?: boolean;
}

const LAST_NUMBER = 9999;
const ROUND = 'round';
/** A drawn piece shows in the first of them, or in the second beside the one that it may replace. */
const drawWindows: GuideStep[] = [
  { root: ViewConst.SlotEquipmentNew, flash: [{ name: 'btnUse' }] },
  { root: ViewConst.SlotEquipmentRep, flash: [{ name: 'cmpNew.btnUse' }] },
];

const steps = () => resources.get<Record<string, GuideStep>>('newbie_json') ?? {};

export function stepOf(key: string): GuideStep | undefined {
  return steps()[key];
}

/** The step on the screen that the player has before him. */
export function shownStepOf(key: string): GuideStep | undefined {
  const step = stepOf(key);
  const isShow = ({ root = 0 }: GuideStep) => App.ViewManager.isShow(root);
  if (step?.type !== NewbieStepType.SLOTEQUIPMENT || isShow(step)) return step;
  return { ...step, ...drawWindows.find(isShow) };
}

/** The key of the step that follows; empty after the last. */
export function nextStepOf(key: string): string {
  const number = numberOf(key);
  for (let next = number + 1; next <= LAST_NUMBER; next++) if (stepOf(`step${next}`)) return `step${next}`;
  return '';
}

/** The key of the step before; empty for the first. */
export function formerStepOf(key: string): string {
  for (let former = numberOf(key) - 1; former > 0; former--) if (stepOf(`step${former}`)) return `step${former}`;
  return '';
}

const numberOf = (key: string) => Number(/^step(\d+)$/.exec(key)?.[1]);

export function preparationsOf({ init }: GuideStep): Preparation[] {
  return readList(Array.isArray(init) ? init : [init ?? null]);
}

/** What steps hide, and none before this one has shown. */
export function untaughtAt(key: string): ScreenControls[] {
  const taught = new Set<string>();
  for (let one = formerStepOf(key); one; one = formerStepOf(one)) {
    const { root, visible } = stepOf(one)!;
    for (const { name } of readList(visible)) taught.add(`${root} ${name}`);
  }
  return readList(Object.values(steps())).flatMap((step) =>
    [step, ...preparationsOf(step)].map(({ root = step.root, invisible }) => ({
      root,
      cmp: readList(invisible).filter(({ name }) => !taught.has(`${root} ${name}`)),
    })),
  );
}

export function isCalledBy({ type, condition }: Preparation, event: GuideEvent): boolean {
  if (!condition || (type && type !== event.type)) return false;
  const { key, value } = condition;
  if (!key || key !== event.key || !value) return !key || key === event.key;
  // Who signs in again may find the round over.
  return key === ROUND ? Number(event.value) >= Number(value) : value === String(event.value);
}
