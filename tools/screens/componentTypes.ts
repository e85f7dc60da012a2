/*
 * Turns component definitions into the source of a `ComponentMap` interface, where each component
 * is generic over its named children. A child whose `is` isn't a plain element gets a lookup such
 * as `ComponentMap['x']`, so components can refer to one another in any order.
 */
import type { ComponentDef, ComponentKind } from '#ui/screenFormat';

const kindClass: Record<ComponentKind, string> = {
  component: 'UIComponent',
  button: 'UIButton',
  progress: 'UIProgressBar',
  slider: 'UISlider',
  scroll: 'UIScroll',
};
const elementClass: Record<string, string> = {
  image: 'UIImage',
  text: 'UIText',
  input: 'UITextInput',
  list: 'UIList',
  clip: 'UIClip',
  digits: 'UIDigits',
};

/** The source of the types by which code knows the children of each component. */
export function componentTypes(components: Record<string, ComponentDef>): string {
  const lines = Object.entries(components).map(([name, def]) => {
    const parts = def.children
      .filter((child) => child.name)
      .map((child) => `${child.name}: ${elementClass[child.is] ?? `ComponentMap['${child.is}']`}`);
    return `  ${name}: ${kindClass[def.kind]}<{ ${parts.join('; ')} }>;`;
  });
  const source = lines.join('\n');
  const classes = [...Object.values(kindClass), ...Object.values(elementClass)].sort();
  // The word boundaries keep `UIText` from matching inside `UITextInput`, which would bring in an
  // import the source doesn't need.
  const imports = classes
    .filter((name) => new RegExp(`\\b${name}\\b`).test(source))
    .map((name) => `import type { ${name} } from '#ui/${name}';`);
  return `// Made by the build from the files below resource/ui.
${imports.join('\n')}

export interface ComponentMap {
${source}
}
`;
}
