/*
 * Follows a player into the exploration: from the first sign-in, through draws, sales and a lost
 * wave, to links cut at bad moments. The helper explore brings the veteran straight to his first
 * wave, while the newcomer's test walks the whole way itself. Coming waves and lost answers are
 * laid down on the server in advance, and the player's data there is compared with what he did on
 * screen.
 */
import { afterEach, expect, test } from 'vitest';
import { explorationOf } from '#standin/server/game/exploration';
import { type Player, readyPlayers } from '#standin/server/Player';
import { hurry } from './hurry';
import { Visitor } from './Visitor';

const DRAW = 'bag.bagHandler.lottery';
const SELL = 'bag.bagHandler.sellLottery';
/** The page's time may run faster than the server's. */
const QUIET = { heartbeat: 100_000 };

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

const enemy = { type: 'warrior', lv: 9, quality: 1, def: 0 };
const weakling = { ...enemy, itemId: '102010', hp: 1, atk: 1 };
/**
 * Cannot be beaten in any reasonable time and strikes hard enough to end the wave; the weakling is
 * the opposite with a single point of health.
 */
const giant = { ...enemy, itemId: '100001', hp: 9e9, atk: 9e6 };

/**
 * Copies the two numbers, so a purse taken before an action keeps its values while the player's
 * change.
 */
const purse = ({ player, resources }: Player) => ({ gold: player.gold, souls: resources.lottery });

/** The veteran on his first wave. */
async function explore(options = {}): Promise<Visitor> {
  visitor = await Visitor.arrive({ remembers: readyPlayers.veteran.account, ...options });
  // Between arrive and open, as the page asks for the player's state once it is open.
  visitor.player.offlineBonus = undefined;
  await visitor.open();
  await visitor.tap('panelHome.btnExplore');
  await visitor.see('panelBattle.cmpTask');
  return visitor;
}

test('a new player comes from the first page into his first layer, draws and wears what he has drawn', async () => {
  visitor = await Visitor.arrive(QUIET);
  const { server, page } = visitor;
  await visitor.open();
  await visitor.signIn('13912345678');
  await visitor.tap('panelCartoon.btnStart');
  // Laid down before the tap that leads to the arena, or the fight would begin with other
  // opponents.
  server.next.opponents = [weakling];
  await visitor.tap('panelGuild.btnDone');
  await visitor.see('panelArena');
  await hurry(page, 10);
  // A Map keeps the order of insertion, so the last player is the one who has just signed up.
  const player = [...server.players.values()].at(-1)!;
  const gear = () => Object.keys(player.formation.fighter[0].equipment ?? {});
  await visitor.followGuide(() => gear().length === 2, 150_000);
  expect([player.onboardingStage, gear().sort()]).toEqual([0, ['armor', 'weapon']]);
}, 180_000);

test('a drawn piece can be sold', async () => {
  const { player, server } = await explore();
  // Of what fallen enemies leave, nothing is to come between.
  server.faults.answers['city.cityHandler.rightBonus'] = {};
  await visitor.tap('btnLottery');
  await visitor.see('cmpEquipmentReplace.btnSell');
  const before = purse(player);
  // Drawing costs exactly one soul, and the purse is read only when the piece is on screen.
  expect(before.souls).toBe(readyPlayers.veteran.resources.lottery - 1);
  await visitor.tap('cmpEquipmentReplace.btnSell');
  await visitor.miss('cmpEquipmentReplace');
  expect(player.player.gold).toBeGreaterThan(before.gold);
});

test('after a lost wave the player tries again', async () => {
  await explore(QUIET);
  visitor.server.next.wave = [giant];
  await hurry(visitor.page, 10);
  await visitor.see('cmpBattleFWin.btnAgain');
  // Back to the ordinary pace before the tap; otherwise ten times as much page time would pass
  // between finding the button and touching it.
  await hurry(visitor.page, 1);
  await visitor.tap('cmpBattleFWin.btnAgain');
  await visitor.miss('cmpBattleFWin');
  await visitor.see('panelBattle.cmpTask');
});

test('a link that is cut in the middle of a wave, a draw and a sale costs nothing and doubles nothing', async () => {
  const { server, player } = await explore();
  const cut = async () => {
    // Kept from before the cut: a different token proves that a new exploration has begun and the
    // old one isn't just still running.
    const { token } = explorationOf(player);
    server.dropLinks();
    await visitor.until('the exploration is lost', async () => explorationOf(player).token !== token);
    await visitor.see('panelBattle.cmpTask');
  };
  await cut();

  const { souls } = purse(player);
  server.faults.lost = [DRAW];
  await visitor.tap('btnLottery');
  // The server strikes the route from the list when the request comes, so an empty list means it
  // has been met.
  await visitor.until('nothing is drawn', async () => !server.faults.lost.length);
  await cut();
  await visitor.tap('btnLottery');
  await visitor.see('cmpEquipmentReplace.btnSell');
  // Two taps, but at most one soul spent: with 50 before, at least 49 must be left.
  expect(purse(player).souls).toBeGreaterThanOrEqual(souls - 1);

  server.faults.lost = [SELL];
  await visitor.tap('cmpEquipmentReplace.btnSell');
  await visitor.until('nothing is sold', async () => !server.faults.lost.length);
  await cut();
  // The sale took effect although its answer was lost, so the piece must not be offered again.
  await visitor.miss('cmpEquipmentReplace');
  await visitor.tap('btnLottery');
  await visitor.see('cmpEquipmentReplace.btnSell');
}, 120_000);
