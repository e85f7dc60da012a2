/*
 * Brews through the server's routes with a bag that holds only the recipe and chosen herbs, so
 * each test knows what a craft can take. The tests follow a success with its cost in sense, the
 * consent that mixed herbs need, and refusals that must leave the bag unchanged.
 */
import { expect, test } from 'vitest';
import { bagOf, putIntoBag } from '#standin/server/game/bag';
import { readyPlayers } from '#standin/server/Player';
import { ServerClient } from '#test/ServerClient';

const RECIPE = '706001';
/**
 * Just what one craft of the recipe takes, so nothing is left for a second.
 */
const HERBS: [string, number][] = [
  ['705101', 5],
  ['705103', 4],
  ['705105', 3],
];

/** A player whose bag holds the recipe and these herbs, with each of one quality. */
function alchemist(qualities: number[]): ServerClient {
  const client = new ServerClient(readyPlayers.veteran.account);
  // Emptied in place, since herbs from the veteran's own records could change the choice.
  bagOf(client.player).length = 0;
  putIntoBag(client.player, RECIPE, 1);
  for (const [index, quality] of qualities.entries()) putIntoBag(client.player, ...HERBS[index], quality);
  return client;
}
const brew = (client: ServerClient, materialPlanToken = '') =>
  client.ask('bag.alchemy', { recipeId: RECIPE, materialPlanToken });
const contentOf = ({ player }: ServerClient) => bagOf(player).map(({ itemId, val }) => [itemId, val]);

test('a craft takes herbs and sense and gives a pill of their quality; sense comes back with time', () => {
  const client = alchemist([3, 3, 3]);
  // Fixes the grade, which chance would otherwise decide. Grade 3 leads to pill 708003, whose own
  // quality is 4.
  client.server.next.brew = 3;
  expect(brew(client)).toMatchObject({ success: true, pill: { itemId: '708003', val: 1, quality: 4 } });
  expect(contentOf(client)).toEqual([
    [RECIPE, 1],
    ['708003', 1],
  ]);
  const sense = () => client.get('bag.alchemyInfo', { recipeId: RECIPE }).senseState.current;
  expect(sense()).toBe(225);
  client.server.passTime(600);
  // The 600 seconds have brought back 42.
  expect(sense()).toBe(267);
  // The first craft used up the herbs, so this one is refused for want of them.
  expect(brew(client).code).toBe(38002);
});

test('herbs of mixed quality are used only with consent to just these', () => {
  // No single quality covers all three needs, so the craft must mix: 5 herbs of quality 2, and 4 +
  // 3 = 7 of quality 1.
  const client = alchemist([2, 1, 1]);
  const { confirmationRequired, materialPlan, code } = brew(client);
  expect([confirmationRequired, code]).toEqual([true, 38007]);
  expect(materialPlan).toMatchObject({
    isMixed: true,
    maxPillId: '708002',
    qualityTotals: [
      { quality: 2, val: 5 },
      { quality: 1, val: 7 },
    ],
  });
  // The better herb takes the place of one of quality 1. The choice is another now, and the old
  // token no longer counts.
  putIntoBag(client.player, '705103', 1, 4);
  expect(brew(client, materialPlan.token)).toMatchObject({ confirmationRequired: true });
  const { materialPlan: present } = client.get('bag.alchemyInfo', { recipeId: RECIPE });
  // Chance decides whether a pill comes out, and a failed brew carries no error either, so this
  // shows only that the craft was accepted.
  expect(brew(client, present.token).error).toBeUndefined();
});

test.each<[string, { itemId?: string; alchemyLv?: number; sense?: number }, number]>([
  ['without the recipe', { itemId: '706002' }, 38001],
  ['of too low a grade', { alchemyLv: 0 }, 38003],
  ['with too little sense', { sense: 20 }, 38006],
])('an alchemist %s brews nothing and loses nothing', (_, { itemId = RECIPE, alchemyLv = 4, sense = 420 }, code) => {
  // Herbs of one quality need no consent, so the empty token can't be the cause of a refusal.
  const client = alchemist([1, 1, 1]);
  client.player.resources.alchemyLv = alchemyLv;
  client.player.player.sense = sense;
  const before = contentOf(client);
  expect(client.ask('bag.alchemy', { recipeId: itemId, materialPlanToken: '' }).code).toBe(code);
  expect(contentOf(client)).toEqual(before);
});
