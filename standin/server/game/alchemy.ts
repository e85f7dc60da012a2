/*
 * Brews pills from a recipe and the herbs in the player's bag. The preview and the craft each
 * choose the herbs anew by the same rule, and the plan's token tells the craft whether the player
 * has agreed to exactly this choice. A craft makes its checks before it takes herbs; then it
 * settles the grade, credits the alchemist's progress and puts a pill into the bag if one came
 * out. Level and progress are kept in the player's resources.
 */
import { createHash } from 'node:crypto';
import { type BagItem, bagOf, putIntoBag, takeFromBag } from '#standin/server/game/bag';
import { chance, draw } from '#standin/server/game/chance';
import { senseOf, spendSense } from '#standin/server/game/sense';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { familyOf, herbsOf, pillOf, recipes } from '#tools/tables/alchemy';

const NO_RECIPE = 38001;
const TOO_FEW_HERBS = 38002;
const LOW_GRADE = 38003;
const TOO_LITTLE_SENSE = 38006;
const MIXED = 38007;

/**
 * Best first: the choice of herbs and the order of the totals both rest on this.
 */
const GRADES = [4, 3, 2, 1];
const BEST_ALCHEMIST = 9;

const catalogue = recipes();

interface Use {
  item: BagItem;
  val: number;
}

const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

function checkRecipe(player: Player, recipeId: string): void {
  if (!bagOf(player).some(({ itemId, bag }) => itemId === recipeId && bag === 'recipe')) throw new Refusal(NO_RECIPE);
}

/**
 * The filter makes a new list, so sorting it leaves the order of the bag alone.
 */
const stockOf = (player: Player, herb: string) =>
  bagOf(player)
    .filter(({ itemId }) => itemId === herb)
    .sort((one, other) => other.quality - one.quality);

/** The herbs that a craft takes: the best of one quality if there are enough, otherwise the best of all. */
function choose(player: Player, recipeId: string): Use[] | null {
  const needs = herbsOf(recipeId);
  // Tries each grade from the best down and keeps the first that meets every need alone. If 5 and
  // 4 herbs are needed, 5 and 3 of grade 3 don't do, but 6 and 4 of grade 2 do.
  const alike = GRADES.map((grade) =>
    needs.map(({ itemId, val }) => ({ item: stockOf(player, itemId).find(({ quality }) => quality === grade), val })),
  ).find((uses) => uses.every(({ item, val }) => item && item.val >= val));
  if (alike) return alike as Use[];
  const uses: Use[] = [];
  for (const { itemId, val } of needs) {
    let rest = val;
    // A need of 5 met from 2 of quality 4 and 6 of quality 2 takes 2 and 3. Once nothing is left
    // to take, further items add no use.
    for (const item of stockOf(player, itemId)) {
      const taken = Math.min(rest, item.val);
      if (taken) uses.push({ item, val: taken });
      rest -= taken;
    }
    // A single herb that runs short rules out the craft; nothing has been taken from the bag yet.
    if (rest) return null;
  }
  return uses;
}

/** How many herbs of each grade are taken, the best first. */
const totalsOf = (uses: Use[]) =>
  GRADES.map((quality) => ({
    quality,
    val: sum(uses.filter(({ item }) => item.quality === quality).map((use) => use.val)),
  })).filter(({ val }) => val);

/** What the player agrees to when the herbs differ. Its token changes with the herbs. */
function planOf(recipeId: string, uses: Use[]) {
  const qualityTotals = totalsOf(uses);
  // Grades without herbs are dropped from the totals, so the first is the best in use. The uses
  // must not be empty.
  const [{ quality: materialQualityCap }] = qualityTotals;
  // Names the single bag items and their amounts, so a swap of items changes the token even when
  // the quality stays the same.
  const content = JSON.stringify([recipeId, uses.map(({ item, val }) => [item.id, val])]);
  return {
    isMixed: qualityTotals.length > 1,
    token: createHash('sha256').update(content).digest('hex').slice(0, 24),
    qualityTotals,
    maxPillId: pillOf(familyOf(recipeId), materialQualityCap),
    materialQualityCap,
  };
}

/**
 * A recipe of quality 3 needs an alchemist of level 2 and costs 60 sense.
 */
const neededGrade = (recipeId: string) => catalogue[recipeId].quality - 1;
const costOf = (recipeId: string) => 20 * catalogue[recipeId].quality;
const stepsTo = (lv: number) => 200 * lv;

function alchemistOf({ resources }: Player) {
  // A player without these fields starts at level 1 with 0 of 200 steps. The level must be read
  // first, because the last default is computed from it.
  const { alchemyLv: lv = 1, alchemyProgress: progress = 0, alchemyNextRequired = stepsTo(lv) } = resources;
  return { lv, progress, nextRequired: alchemyNextRequired };
}

/** All that the player sees before the furnace. */
export function previewOf(player: Player, recipeId: string): object {
  checkRecipe(player, recipeId);
  // Null when herbs are short; the preview is given even so, but without a plan.
  const uses = choose(player, recipeId);
  return {
    recipe: { items: herbsOf(recipeId) },
    herbs: herbsOf(recipeId).map(({ itemId, val }) => {
      const stock = stockOf(player, itemId);
      const used = uses?.filter(({ item }) => item.itemId === itemId).map(({ item }) => item.quality);
      // Shows the quality that the craft would use, otherwise the best in stock, otherwise 1.
      return { itemId, val, has: sum(stock.map((item) => item.val)), quality: used?.[0] ?? stock[0]?.quality ?? 1 };
    }),
    senseCost: costOf(recipeId),
    senseState: senseOf(player),
    ...(uses && { materialPlan: planOf(recipeId, uses) }),
  };
}

/** A pill is as good as one of the herbs that went into it, whichever that is. `brew` is its grade in place of chance, 0 for a failure. */
export function craft(player: Player, recipeId: string, token: string, brew?: number): object {
  checkRecipe(player, recipeId);
  const spare = alchemistOf(player).lv - neededGrade(recipeId);
  if (spare < 0) throw new Refusal(LOW_GRADE);
  const uses = choose(player, recipeId);
  if (!uses) throw new Refusal(TOO_FEW_HERBS);
  const materialPlan = planOf(recipeId, uses);
  // Herbs of one quality pass without a token. For mixed ones a missing or outdated token brings
  // back the present plan to agree to.
  if (materialPlan.isMixed && token !== materialPlan.token) {
    throw new Refusal(MIXED, { confirmationRequired: true, materialPlan });
  }
  // The last step that can refuse, so it has to come before the herbs are taken.
  spendSense(player, costOf(recipeId), TOO_LITTLE_SENSE);
  for (const { item, val } of uses) takeFromBag(player, item, val);
  const { qualityTotals } = materialPlan;
  // A given grade of 0 still counts as given. Otherwise the chance is 0.8 at the needed level and
  // 0.95 with three levels to spare, and the herbs' amounts go into the draw of the grade.
  const grade =
    brew ?? (chance(0.8 + 0.05 * spare) ? qualityTotals[draw(qualityTotals.map(({ val }) => val))].quality : 0);
  learn(player, recipeId, grade > 0);
  // Read again, because learning may have raised the level.
  const { lv, progress, nextRequired } = alchemistOf(player);
  const answer = {
    success: grade > 0,
    alchemist: { after: { lv, progress }, nextRequired },
    senseState: senseOf(player),
  };
  // After a failure the herbs and the sense are gone, and only the progress remains.
  if (!grade) return answer;
  const itemId = pillOf(familyOf(recipeId), grade);
  putIntoBag(player, itemId, 1);
  // The pill's quality is read from the bag, since it can differ from the grade brewed.
  const { quality } = bagOf(player).find((item) => item.itemId === itemId)!;
  return { ...answer, pill: { itemId, val: 1, quality } };
}

/** Failures teach as well, but less. */
function learn(player: Player, recipeId: string, isGood: boolean): void {
  const { lv, progress, nextRequired } = alchemistOf(player);
  // Quality 2 brings 20 steps for a pill and 8 for a failure. Inside this method the name hides
  // the helper that adds up lists.
  const sum = progress + catalogue[recipeId].quality * (isGood ? 10 : 4);
  // At level 1 with 195 of 200 steps, 20 more lead to level 2 with 15 of 400. One craft raises at
  // most one level, and at level 9 the progress stops at what is required.
  const rises = sum >= nextRequired && lv < BEST_ALCHEMIST;
  Object.assign(player.resources, {
    alchemyLv: rises ? lv + 1 : lv,
    alchemyProgress: rises ? sum - nextRequired : Math.min(sum, nextRequired),
    alchemyNextRequired: rises ? stepsTo(lv + 1) : nextRequired,
  });
}
