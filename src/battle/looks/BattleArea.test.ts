/*
 * Checks that a bar joins the render layer only once its figure has a parent.
 */
import { Container } from 'pixi.js';
import { expect, test } from 'vitest';
import { BattleArea } from '#battle/looks/BattleArea';

test('a bar shows with its figure, not before it', () => {
  const area = new BattleArea();
  const figure = new Container();
  const bar = figure.addChild(new Container());
  area.showBar(bar);
  expect(bar.parentRenderLayer).toBeNull();
  // Pixi emits 'added' synchronously here, so the bar is attached before the next line.
  area.addChild(figure);
  expect(bar.parentRenderLayer).not.toBeNull();
});
