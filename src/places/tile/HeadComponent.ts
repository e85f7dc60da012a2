/*
 * Two text plates are made from the entity's property data on start, hung on the body of its
 * avatar component, and destroyed on stop.
 */
import { Text } from 'pixi.js';
import { Component } from '#places/tile/Component';
import { ComponentType } from '#places/tile/ComponentType';
import { styleOf } from '#ui/textLooks';

/** Shows the entity's name and title over its avatar. */
export class HeadComponent extends Component {
  private texts: Text[] = [];

  override start(): void {
    super.start();
    const { name, title } = this.entity.propertyData;
    this.texts = [plate(name, '#ffffff', -160), plate(title, '#87ceeb', -180)];
    // The avatar component has to be on the entity before this one starts, as the lookup has no
    // fallback.
    this.entity.getComponent(ComponentType.Avatar)!.body.addChild(...this.texts);
  }

  override stop(): void {
    for (const text of this.texts) text.destroy();
    super.stop();
  }
}

function plate(text: string, color: string, y: number): Text {
  const style = styleOf({ font: 'sans', weight: 500, size: 18, color, outline: 2, outlineColor: '#000000' });
  return new Text({ text, style, y, anchor: { x: 0.5, y: 0 } });
}
