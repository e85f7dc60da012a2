import { afterEach, expect, test } from 'vitest';
import { JobStatus } from '#consts/JobStatus';
import { createPlayer, readyPlayers } from '#standin/server/Player';
import { hurry } from './hurry';
import { Visitor } from './Visitor';

const MINOR = 'platform-player';
const weakling = { itemId: '102010', type: 'warrior', lv: 9, quality: 1, def: 0, hp: 1, atk: 1 };

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

test('a minor reads his notice first; then the guide leads him from the map to a city of his own and ends', async () => {
  visitor = await Visitor.arrive({ heartbeat: 100_000 });
  const player = { ...createPlayer(readyPlayers.veteran, MINOR), offlineBonus: undefined };
  Object.assign(player.player, { tutorial: JobStatus.INIT, newbie: 'step26' });
  visitor.server.players.set(MINOR, player);
  visitor.server.next.opponents = [weakling];
  await visitor.open('?shell=taptap&age=8&remain=9999');
  await visitor.tap('btnTaptap');
  await visitor.see('cmpAlertWin.btnExcute');
  expect(await visitor.sees('guideFinger')).toBe(false);
  await visitor.tap('cmpAlertWin.btnExcute');
  await visitor.miss('cmpAlertWin');
  await hurry(visitor.page, 5);
  await visitor.followGuide(() => player.player.tutorial === JobStatus.FINISH, 150_000);
}, 180_000);
