/*
 * Starts the veteran at a chosen step of the guide and follows the pointing finger from there. The
 * helper arrive replaces the player on the server before the page opens; tests then adjust cities
 * or gear, open the page and hand over to followGuide with a condition on the server's data. Long
 * stretches run on the hurried clock, which needs the long heartbeat set on arrival.
 */
import { afterEach, expect, test } from 'vitest';
import { JobStatus } from '#consts/JobStatus';
import { SceneConsts } from '#consts/SceneConsts';
import { capture, ownCity } from '#standin/server/game/cities';
import { createPlayer, type Player, readyPlayers } from '#standin/server/Player';
import { drawSeldom, hurry } from './hurry';
import { Visitor } from './Visitor';

const LEARNER = 'platform-player';
const weakling = { itemId: '102010', type: 'warrior', lv: 9, quality: 1, def: 0, hp: 1, atk: 1 };

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

/** The veteran before that step of the guide. */
async function arrive(newbie: string, remembers = ''): Promise<Player> {
  // An empty account leaves the visitor at the sign-in page, while LEARNER takes him straight into
  // the game.
  visitor = await Visitor.arrive({ heartbeat: 100_000, remembers });
  const player = { ...createPlayer(readyPlayers.veteran, LEARNER), offlineBonus: undefined };
  Object.assign(player.player, { tutorial: JobStatus.INIT, newbie });
  // The same object is returned, so a test that reads the guide's step from it sees what the
  // server has booked.
  visitor.server.players.set(LEARNER, player);
  visitor.server.next.opponents = [weakling];
  return player;
}

test('a minor reads his notice first; then the guide leads him on from the map', async () => {
  const { player } = await arrive('step26');
  await visitor.open('?shell=taptap&age=8&remain=9999');
  await visitor.tap('btnTaptap');
  await visitor.see('cmpAlertWin.btnExcute');
  // The finger must not point at anything while the notice is still unread.
  expect(await visitor.sees('guideFinger')).toBe(false);
  await visitor.tap('cmpAlertWin.btnExcute');
  await visitor.miss('cmpAlertWin');
  await visitor.followGuide(() => player.newbie === 'step28', 60_000);
}, 90_000);

test('the guide leads from the first wave to a city, though every frame is slow and each lesson is cut off once', async () => {
  const { player, formation } = await arrive('step1', LEARNER);
  formation.fighter[0].equipment = {};
  const { server, page } = visitor;
  // Stored before the page opens, which then starts in the exploration and not on the home screen.
  // The template turns the scene into text, as localStorage holds nothing else.
  await page.evaluate((scene) => localStorage.setItem('currScene', scene), `${SceneConsts.Explore}`);
  await visitor.open();
  await visitor.see('panelBattle');
  await drawSeldom(page, 4);
  await hurry(page, 20);
  const lessons = new Set<unknown>();
  const cut = () => {
    // True only on the first sight of a step. Without the set, the link would be cut again and
    // again during the same lesson and the guide would never get on.
    if (lessons.has(player.newbie)) return false;
    lessons.add(player.newbie);
    server.dropLinks();
    return true;
  };
  await visitor.followGuide(() => player.tutorial === JobStatus.FINISH, 480_000, cut);
  // Some steps have nothing to point at.
  expect(lessons.size).toBeGreaterThan(24);
}, 500_000);

test('a tax that was lost with the connection is shown once more, since without it the city can’t rise', async () => {
  const player = await arrive('step32', LEARNER);
  capture(player, 'city030');
  // A city at the lowest level with no prosperity but some wealth: the guide can go on only by way
  // of the tax.
  Object.assign(ownCity(player, 'city030'), { lv: 1, prosperity: 0, wealth: 400 });
  await visitor.open();
  await visitor.see('panelHome');
  await hurry(visitor.page, 10);
  await visitor.followGuide(() => player.player.tutorial === JobStatus.FINISH, 90_000);
}, 100_000);

test('from a city that can’t rise the guide leads to the new one', async () => {
  const player = await arrive('step31', LEARNER);
  capture(player, 'city030');
  await visitor.open();
  await visitor.see('panelHome');
  // The player walks into the old city by himself, so the guide has to lead him out of it to
  // city030.
  await visitor.tap('panelHome.cmpMap.city000');
  await visitor.tap('cmpExploreCity.btnCity');
  await visitor.see('panelCity');
  await hurry(visitor.page, 10);
  await visitor.followGuide(() => player.player.tutorial === JobStatus.FINISH, 90_000);
}, 100_000);
