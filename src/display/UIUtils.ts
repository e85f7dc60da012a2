import * as affixLines from '#display/affixLines';
import * as avatar from '#display/avatar';
import * as buildings from '#display/buildings';
import * as cards from '#display/cards';
import * as currency from '#display/currency';
import * as lookups from '#display/lookups';
import * as popups from '#display/popups';
import * as qualities from '#display/qualities';
import * as rewards from '#display/rewards';
import * as skills from '#display/skills';
import * as sceneRouter from '#framework/sceneRouter';
import { canBreakCultivation } from '#rules/cultivation';

/** What every screen and window draws alike, and the way to the running scene. */
export const UIUtils = {
  ...sceneRouter,
  ...popups,
  ...qualities,
  ...currency,
  ...cards,
  ...affixLines,
  ...skills,
  ...rewards,
  ...buildings,
  ...avatar,
  canBreakCultivation,
  ...lookups,
};
