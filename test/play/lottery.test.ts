/*
 * Drives the game in a browser page through drawing, wearing and selling a piece, and compares the
 * screen with the server's records. Tests prepare server.next before the tap that uses it, then
 * wait for the effect. The shared visitor is set by explore and dismissed after the test, when
 * leave must return an empty list.
 */
import { afterEach, expect, test } from 'vitest';
import { Visitor } from './Visitor';

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

const handler = (name: string) => `bag.bagHandler.${name}`;

/** Takes as long to defeat as a fight may last: nothing else comes that would take a tap. */
const bulwark = { id: 'bulwark', itemId: '100001', type: 'warrior', lv: 1, quality: 1, hp: 1e12, atk: 1 };

async function explore(): Promise<Visitor> {
  visitor = await Visitor.atHome();
  visitor.server.next.wave = [bulwark];
  await visitor.tap('panelHome.btnExplore');
  await visitor.see('panelBattle.btnLottery');
  return visitor;
}

test('a player draws, wears the better piece and sells the worse one', async () => {
  const { server, player } = await explore();
  const { gold } = player.player;
  // A function, so that the weapon is looked up afresh after the exchange.
  const worn = () => player.formation.fighter[0].equipment!.weapon!;

  server.next.draw = { itemId: '10014001', quality: 10, atk: 9999 };
  await visitor.tap('panelBattle.btnLottery');
  await visitor.tap('cmpEquipmentReplace.btnUse');
  await visitor.miss('cmpEquipmentReplace');
  await visitor.until('the piece is not worn', async () => worn().atk === 9999);

  server.next.draw = { itemId: '10014001', quality: 1, atk: 1 };
  await visitor.tap('panelBattle.btnLottery');
  await visitor.tap('cmpEquipmentReplace.btnSell');
  await visitor.until('no gold comes', async () => player.player.gold > gold);
  // One draw leaves 127 in the tests below; the two draws here leave 126, on the server and on the
  // button alike.
  expect([worn().atk, player.resources.lottery, await visitor.read('btnLottery.txtVal')]).toEqual([9999, 126, '126']);
});

test('a drawn piece waits for the player while the game is closed', async () => {
  const { server, player, page } = await explore();
  server.next.draw = { itemId: '10014001', quality: 10, atk: 9999 };
  await visitor.tap('panelBattle.btnLottery');
  await visitor.see('cmpEquipmentReplace');
  // Queued again before the reload, so that the fight after it lasts as long as the first one.
  server.next.wave = [bulwark];
  await page.reload();
  expect(await visitor.read('cmpNew.cmpAbility2.txtVal')).toBe('9999');
  expect(player.resources.lottery).toBe(127);
});

test.each(['lottery', 'sellLottery', 'useLottery'])(
  'a cut before the answer to %s costs nothing, and doubles nothing',
  async (name) => {
    const { server, player } = await explore();
    server.next.draw = { itemId: '10014001', quality: 10, atk: 9999 };
    server.faults.lost = [handler(name)];
    await visitor.tap('panelBattle.btnLottery');
    // If the draw itself goes unanswered, no window opens and there is nothing to choose.
    if (name !== 'lottery') {
      await visitor.tap(`cmpEquipmentReplace.${name === 'useLottery' ? 'btnUse' : 'btnSell'}`);
      // Selling this strong piece asks for a confirmation; the weak one in the first test was sold
      // without.
      if (name === 'sellLottery') await visitor.tap('cmpConfirmWin.btnExcute');
    }
    await visitor.until('the server hears nothing', async () => !server.faults.lost.length);
    // Read after the request has arrived but before the cut, so that a second payment after
    // reconnecting would show.
    const { gold } = player.player;
    const [former] = server.links;
    server.next.wave = [bulwark];
    server.dropLinks();
    // A link other than the former one proves that the game has connected again; an empty set
    // keeps the wait going.
    await visitor.until('the link stays cut', async () => [...server.links].some((link) => link !== former));
    if (name === 'lottery') {
      // Until the player is back in the game his taps do nothing.
      await visitor.until('the piece does not come again', async () => {
        // The taps may be many, yet the count of 127 at the end allows for one paid draw.
        await visitor.tap('panelBattle.btnLottery');
        return visitor.page.evaluate(() => localStorage.getItem('lottery'));
      });
      expect(await visitor.read('cmpNew.cmpAbility2.txtVal')).toBe('9999');
    } else {
      await visitor.miss('cmpEquipmentReplace');
      // The entry in localStorage stands for a piece still undecided, so it must vanish once the
      // piece is worn or sold.
      await visitor.until('the piece is kept', () => visitor.page.evaluate(() => !localStorage.getItem('lottery')));
    }
    expect([player.resources.lottery, player.player.gold]).toEqual([127, gold]);
  },
);
