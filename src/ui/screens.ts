/*
 * Makes the components of the user interface from the definitions in screen packages. A package
 * has to be added before its components are made. `createComponent` picks the class by the
 * definition's kind and has `build` fill it, passing a function that makes each child by name: a
 * kit element, or a further component by the same route.
 */
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { addPictures } from '#ui/pictures';
import type { ComponentKind, ScreenPackage } from '#ui/screenFormat';
import { addTextLooks } from '#ui/textLooks';
import { UIButton } from '#ui/UIButton';
import { UIClip } from '#ui/UIClip';
import { UIComponent } from '#ui/UIComponent';
import { UIDigits } from '#ui/UIDigits';
import { UIImage } from '#ui/UIImage';
import { UIList } from '#ui/UIList';
import type { UINode } from '#ui/UINode';
import { UIProgressBar } from '#ui/UIProgressBar';
import { UIScroll } from '#ui/UIScroll';
import { UISlider } from '#ui/UISlider';
import { UIText } from '#ui/UIText';
import { UITextInput } from '#ui/UITextInput';

/**
 * These names win over components: a child whose `is` is `text` becomes a `UIText` even if a
 * package has a component of that name.
 */
const elements: Record<string, () => UINode> = {
  image: () => new UIImage(),
  text: () => new UIText(),
  input: () => new UITextInput(),
  list: () => new UIList(createComponent, componentHeight),
  clip: () => new UIClip(),
  digits: () => new UIDigits(),
};

const kinds: Record<ComponentKind, () => UIComponent> = {
  component: () => new UIComponent(),
  button: () => new UIButton(),
  progress: () => new UIProgressBar(),
  slider: () => new UISlider(),
  scroll: () => new UIScroll(),
};

const components: ScreenPackage['components'] = {};

/** Makes the components, looks and pictures of a package known. */
export function addScreenPackage(added: ScreenPackage): void {
  // Packages share one table, so a later definition replaces an earlier one of the same name.
  Object.assign(components, added.components);
  addTextLooks(added.looks);
  addPictures(added.pictures);
}

/** Makes a component. A name that is written out gives its children their types. */
export function createComponent<Name extends keyof ComponentMap>(name: Name): ComponentMap[Name];
export function createComponent(name: string): UIComponent;
export function createComponent(name: string): UIComponent {
  const def = components[name];
  if (!def) throw new Error(`no component ${name} in the screen package`);
  const component = kinds[def.kind]();
  component.label = name;
  return component.build(def, (is) => elements[is]?.() ?? createComponent(is));
}

/**
 * Read from the definition without making the component. An unknown name gives 0, where
 * `createComponent` throws.
 */
export function componentHeight(name: string): number {
  return components[name]?.height ?? 0;
}
