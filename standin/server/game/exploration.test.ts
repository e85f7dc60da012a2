/*
 * Tests exploration by playing it: an Explorer repeats whole visits through the client's routes,
 * lets roughFight decide the fights, and moves the server's clock by the time that each fight and
 * march takes. This shows how far a new player gets in some hours, and how much his equipment
 * matters compared with one who never draws. The shorter tests check single rules: the end of the
 * guided cities, the cave, and requests that must be refused.
 */
import { expect, test } from 'vitest';
import type { ItemRecord } from '#model/AccessoryInfo';
import type { CharRecord } from '#model/CharRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { toNumber } from '#rules/toNumber';
import { slotOf } from '#standin/server/game/equipment';
import { leaderOf } from '#standin/server/game/experience';
import { explorationOf } from '#standin/server/game/exploration';
import { statsOf } from '#standin/server/game/fighters';
import { roughFight } from '#test/roughFight';
import { ServerClient } from '#test/ServerClient';

/** Seconds between two waves. */
const MARCH = 11;

/** Somebody who explores, and draws and wears what he can unless he is lazy. */
class Explorer extends ServerClient {
  seconds = 0;
  layersWon = 0;
  losses = 0;

  constructor(private readonly isLazy = false) {
    super();
    this.createLeader();
    this.player.player.newbie = '';
  }

  /** One visit: ten waves and the boss, or up to a loss. */
  explore(): void {
    const visit = this.get('city.explore', {});
    const { city, layer, curLayer, exploreToken } = visit;
    let { round, monsters } = visit;
    // Life is carried from wave to wave within a visit; only the boss is met with full life again.
    let { hp: life } = statsOf(leaderOf(this.player)!);
    for (;;) {
      life = this.meet(monsters, life);
      this.get('city.exploreRound', { city, isWin: life > 0 });
      if (!life) break;
      this.get('char.addLeaderExp', { exp: 3, defeat: 1, exploreToken });
      // The server counts one drop for each enemy of the wave, and fetchDrop compares the layer
      // with the present one, so curLayer is sent here and not layer, which is the number of
      // layers.
      for (const _ of monsters) this.get('city.rightBonus', { city, layer: curLayer });
      if (!this.isLazy) this.draw();
      // Follows the server's own round, which the reported win has raised. At 10 nextWave would
      // refuse and callBoss is allowed; a visit from round 1 gets there after nine wins.
      if (++round >= 10) break;
      monsters = this.get('city.nextRound', { city, layer, skipGather: true }).monsters;
    }
    if (life && this.meet(this.get('city.boss', { city, layer }).monsters, statsOf(leaderOf(this.player)!).hp)) {
      expect([27001, 27002]).toContain(this.get('city.nextLayer').code);
      this.get('char.addLeaderExp', { exp: 3, defeat: 1, exploreToken: '' });
      this.layersWon++;
    } else {
      // A lost wave was reported in the loop; a lost boss fight is reported here, which sends the
      // round back to 1.
      if (life) this.get('city.exploreRound', { city, isWin: false });
      this.losses++;
    }
  }

  playFor(minutes: number): void {
    // The minutes count from the explorer's start, so playFor(180) after playFor(10) adds about
    // 170; the last visit is played to its end.
    while (this.seconds < 60 * minutes) this.explore();
  }

  private meet(monsters: CharRecord[], life: number): number {
    const end = roughFight(this.player.formation.fighter, monsters, life);
    this.seconds += end.seconds + MARCH;
    this.server.passTime(end.seconds + MARCH);
    return end.life;
  }

  private draw(): void {
    while (this.player.resources.lottery) {
      const { prop } = this.get('bag.lottery');
      const worn = leaderOf(this.player)!.equipment?.[slotOf(prop)] as ItemRecord | undefined;
      const isBetter = !worn || AccessoryUtils.calTotal(prop) > AccessoryUtils.calTotal(worn);
      this.get(isBetter ? 'bag.useLottery' : 'bag.sellLottery', { id: prop.id });
    }
    const { status, price } = this.get('bag.lotteryRate');
    if (toNumber(leaderOf(this.player)!.lv) >= 5 && status === 6 && this.player.player.gold > price) {
      this.get('bag.buyLotteryLv');
    }
  }
}

const levelOf = ({ player }: ServerClient) => toNumber(leaderOf(player)!.lv);

test('a new player wins his first layers, and gets far in hours if he wears what he draws', () => {
  const player = new Explorer();
  const lazy = new Explorer(true);
  player.playFor(10);
  expect([player.losses, player.layersWon]).toEqual([0, expect.any(Number)]);
  expect(player.layersWon).toBeGreaterThan(1);
  player.playFor(180);
  lazy.playFor(180);
  expect(levelOf(player)).toBeGreaterThan(9);
  expect(player.layersWon).toBeGreaterThan(1.5 * lazy.layersWon);
  expect(player.losses).toBeGreaterThan(0);
  expect(player.player.resources.lotteryLv).toBeGreaterThan(1);
});

test('the first two bosses of a new player end the city, later ones open the next layer', () => {
  const client = new ServerClient();
  client.createLeader();
  const beatBoss = () => {
    const { city, layer, curLayer } = client.get('city.explore');
    // Skips the waves by setting the round from which callBoss is allowed; each beaten boss puts
    // it back to 1.
    explorationOf(client.player).round = 10;
    client.get('city.boss', { city, layer });
    return [curLayer, client.get('city.nextLayer').code];
  };
  expect([beatBoss(), beatBoss(), beatBoss()]).toEqual([
    [1, 27002],
    [2, 27002],
    [3, 27001],
  ]);
});

test('a cave is searched once, and only if it was offered', () => {
  const client = new ServerClient();
  client.createLeader();
  const { city, layer } = client.get('city.explore');
  const search = () => client.ask('city.gather', { city }).code;
  expect(search()).toBe(37002);
  // A cave comes by chance otherwise, so it is asked for here; skipGather must be false too, or a
  // wave comes instead.
  client.server.next.wave = 'cave';
  expect(client.get('city.nextRound', { city, layer, skipGather: false })).toMatchObject({ gather: true });
  // The array is evaluated in order: the first search succeeds without a code, the second is
  // refused.
  expect([search(), search()]).toEqual([undefined, 37001]);
});

test.each([
  ['the boss before the tenth round', 'city.boss', { layer: 10 }, 10001],
  ['the next layer without a boss', 'city.nextLayer', null, 10002],
  ['a wave of another city', 'city.nextRound', { city: 'city001', layer: 10, skipGather: true }, 10002],
  ['a layer that is no whole number', 'city.nextRound', { layer: 1.5, skipGather: true }, 400],
  ['a field that is missing', 'city.nextRound', { layer: 10 }, 400],
  ['a field that nobody knows', 'city.boss', { layer: 10, curLayer: 1 }, 400],
])('refuses %s', (_, route, body, code) => {
  const client = new ServerClient();
  client.createLeader();
  const { city } = client.get('city.explore');
  // The body is spread last, so a row may replace the city of the visit, as the one with city001
  // does; null sends an empty body.
  expect(client.ask(route, body ? { city, ...body } : {})).toMatchObject({ error: true, code });
});
