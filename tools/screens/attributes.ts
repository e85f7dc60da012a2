import type { ComponentKind } from '#ui/screenFormat';

/** What an attribute may hold; a list names the words it may be. */
export type AttributeType = 'number' | 'text' | 'flag' | 'color' | 'picture' | 'clip' | 'look' | 'component' | string[];
type Attributes = Record<string, AttributeType>;

export const placement = ['x', 'right', 'center', 'y', 'bottom', 'middle', 'width', 'height'] as const;

const common: Attributes = {
  alpha: 'number',
  angle: 'number',
  visible: 'flag',
  touchable: 'flag',
  opaque: 'flag',
  greyed: 'flag',
  belowCamera: 'flag',
};

const image: Attributes = { ...common, src: 'picture', fit: 'flag', color: 'color' };

/** The kit's elements. Each attribute is a property of the element's class; they are set in this order. */
export const elements: Record<string, Attributes> = {
  image,
  text: {
    ...common,
    text: 'text',
    look: 'look',
    color: 'color',
    align: ['left', 'center', 'right'],
    valign: ['top', 'middle', 'bottom'],
    wrap: 'flag',
    rich: 'flag',
    grow: 'flag',
    maxWidth: 'number',
  },
  input: {
    ...common,
    text: 'text',
    hint: 'text',
    maxLength: 'number',
    maxUnits: 'number',
    multiline: 'flag',
    keys: ['text', 'tel', 'numeric'],
    paddingLeft: 'number',
    paddingRight: 'number',
  },
  list: { ...common, item: 'component', columns: 'number', gap: 'number' },
  clip: { ...image, frames: 'clip', swings: 'flag', frameMs: 'number', playing: 'flag' },
  digits: { ...common, look: 'look', sign: 'text', text: 'text' },
};

const component: Attributes = { ...common, title: 'text', icon: 'picture' };
const range: Attributes = { ...component, min: 'number', max: 'number', value: 'number' };

/** What a component of each kind may be given, where it is defined and where it is used. */
export const kinds: Record<ComponentKind, Attributes> = {
  component,
  button: { ...component, mode: ['tap', 'check', 'radio'], selected: 'flag', enabled: 'flag' },
  progress: range,
  slider: range,
  scroll: { ...component, direction: ['vertical', 'horizontal', 'both'] },
};

export const look: Attributes = {
  font: ['sans', 'serif', 'brush'],
  weight: 'number',
  size: 'number',
  color: 'color',
  leading: 'number',
  spacing: 'number',
  outline: 'number',
  outlineColor: 'color',
};
