import { Texture } from 'pixi.js';
import { resources } from '#engine/ResourceStore';
import { compileScreens } from '#tools/screens/compileScreens';
import { parseXml } from '#tools/screens/xml';
import { addScreenPackage } from '#ui/screens';

/** Puts components in place that a test writes itself, with a blank for every picture. */
export function useScreens(xml: string): void {
  const file = parseXml('test.xml', `<screens>${xml}</screens>`);
  const { components, looks, pictures } = compileScreens([file], (name) => !/\d\d$/.test(name));
  addScreenPackage({ components, looks, pictures: { sheets: {}, frames: {}, files: {} } });
  for (const picture of pictures) resources.put(picture, Texture.WHITE);
}
