import * as affixLines from '#rules/display/affixLines';
import * as avatar from '#rules/display/avatar';
import * as buildings from '#rules/display/buildings';
import * as cards from '#rules/display/cards';
import * as currency from '#rules/display/currency';
import * as lookups from '#rules/display/lookups';
import * as popups from '#rules/display/popups';
import * as qualities from '#rules/display/qualities';
import * as rewards from '#rules/display/rewards';
import * as skills from '#rules/display/skills';
import * as sceneRouter from '#rules/sceneRouter';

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
  ...lookups,
};
