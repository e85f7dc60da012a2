/*
 * Builds each component that has a "closeHint" as a direct child, puts it on the stage and probes
 * the area above it with hit tests on a grid. Whatever catches a tap there, other than the stage
 * or a button, is noted by its label. The list is compared only at the end, so a failure names
 * every window concerned.
 */
import { type Container, EventBoundary } from 'pixi.js';
import { expect, test } from 'vitest';
import { stage } from '#engine/Stage';
import { placeAll } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { buildScreens } from '#tools/build/screens';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import { UIButton } from '#ui/UIButton';

const STEP = 12;
/** A window's title stands on its upper edge. */
const EDGE = 34;

const isInButton = (hit: Container | null): boolean => !!hit && (hit instanceof UIButton || isInButton(hit.parent));

test('what rises over the frame of a window lets the taps through that close it', async () => {
  await useGameScreens();
  const { components } = await buildScreens();
  const found: string[] = [];
  for (const name of Object.keys(components) as (keyof ComponentMap)[]) {
    const window = createComponent(name);
    if (!window.getChildByLabel('closeHint')) continue;
    stage.addChild(window);
    // Moved down by 600, so that what rises above its top edge has room on the stage.
    window.position.set(0, 600);
    placeAll();
    const boundary = new EventBoundary(stage);
    const hits = new Set<string>();
    for (let x = 4; x < window.width; x += STEP) {
      for (let y = 4; y < 600 - EDGE; y += STEP) {
        const hit = boundary.hitTest(x, y) as Container | null;
        if (hit && hit !== stage && !isInButton(hit)) hits.add(hit.label);
      }
    }
    if (hits.size) found.push(`${name}: ${[...hits].join(' ')}`);
    // Otherwise it would still be hit while the next window is probed.
    window.destroy({ children: true });
  }
  expect(found).toEqual([]);
}, 60_000);
