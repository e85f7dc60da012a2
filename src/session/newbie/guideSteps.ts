import type { NewbieStepType } from '#consts/NewbieStepType';
import { resources } from '#engine/ResourceStore';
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
}

const LAST_NUMBER = 9999;

const steps = () => resources.get<Record<string, GuideStep>>('newbie_json') ?? {};

export function stepOf(key: string): GuideStep | undefined {
  return steps()[key];
}

/** The key of the step that follows; empty after the last. */
export function nextStepOf(key: string): string {
  const number = Number(/^step(\d+)$/.exec(key)?.[1]);
  for (let next = number + 1; next <= LAST_NUMBER; next++) if (stepOf(`step${next}`)) return `step${next}`;
  return '';
}

export function preparationsOf({ init }: GuideStep): Preparation[] {
  return readList(Array.isArray(init) ? init : [init ?? null]);
}

export function isCalledBy({ type, condition }: Preparation, event: GuideEvent): boolean {
  if (!condition || (type && type !== event.type)) return false;
  const { key, value } = condition;
  return !key || (key === event.key && (!value || value === String(event.value)));
}
