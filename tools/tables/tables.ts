import { cultivation } from '#tools/tables/cultivation';
import { drawLevels } from '#tools/tables/drawLevels';
import { formation } from '#tools/tables/formation';
import { guideSteps } from '#tools/tables/guideSteps';
import { levels } from '#tools/tables/levels';
import { objects } from '#tools/tables/objects';

/** Every written table by its file, from the project's root. */
export const TABLES: Record<string, () => unknown> = {
  'resource/config/lv.json': levels,
  'resource/config/cult.json': cultivation,
  'resource/config/pos.json': formation,
  'resource/config/slot.json': drawLevels,
  'resource/config/newbie.json': guideSteps,
  'resource/assets/lang/sc/gameObj_sc.json': objects,
};
