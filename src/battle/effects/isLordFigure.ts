import { SpineType } from '#consts/SpineType';
import type { SpineSprite } from '#model/SpineSprite';

/** A monster whose life isn't over its head. */
export const isLordFigure = (figure: SpineSprite): boolean =>
  figure.ske?.type === SpineType.MONSTER && !figure.getChildByLabel('ProgHp');
