/*
 * Cuts the link between the page and the test server in several ways and checks what the player
 * then sees. Each test puts its visitor into the shared variable, and afterEach leaves that visit
 * and expects an empty list from it. The server's faults and player data are changed directly,
 * while results are mostly read from the screen, so a value that turns up there has come over a
 * working link.
 */
import { afterEach, expect, test } from 'vitest';
import { candidates, station, stationedIn } from '#standin/server/game/stations';
import { readyPlayers } from '#standin/server/Player';
import { Visitor } from './Visitor';

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

test('a lost network leaves everything on screen; when it is back the game goes on with the latest news', async () => {
  visitor = await Visitor.atHome();
  const { page, server, player } = visitor;
  await page.mouse.move(160, 300);
  await page.mouse.down();
  await page.mouse.move(100, 200, { steps: 5 });
  await page.mouse.up();
  const header = await visitor.readHeader();
  const place = await visitor.see('cmpMap.city000');
  await page.context().setOffline(true);
  server.dropLinks();
  expect(await visitor.read('cmpAlertWin.txtDesp')).toContain('失去连接');
  // Changed on the server while the page is offline and without a push, so the header can show it
  // only if the page asks anew: 900,000 is 90 times 10,000, hence 90万.
  player.player.gold = 900_000;
  await page.context().setOffline(false);
  await visitor.miss('cmpAlertWin');
  expect(await visitor.readHeader()).toEqual({ ...header, 'cmpGold.txtVal': '90万' });
  expect(await visitor.see('cmpMap.city000')).toEqual(place);
  // A push after the return shows that the new link carries news too, not just answers.
  server.push(player, 'onRobGold', { gold: 500_000 });
  await visitor.until('no news come', async () => (await visitor.read('cmpGold.txtVal')) === '50万');
});

test('whatever a cut line has swallowed shows as done once there is a new one', async () => {
  visitor = await Visitor.atHome();
  const { server, player } = visitor;
  const CITY = 'city000';
  const cut = async (route: string, button: string, isDone: () => boolean) => {
    server.faults.lost.push(`city.cityHandler.${route}`);
    await visitor.tap(button);
    // isDone looks at the server's player, not at the screen: the line may be cut only after the
    // request has taken effect.
    await visitor.until(`${route} isn't asked`, async () => isDone());
    server.dropLinks();
  };
  const { gold } = player.player;
  await visitor.tap('panelHome.btnCity');
  await visitor.until('no city is rich', async () => (await wealth()).some((one) => one > 1000));
  await cut('taxAll', 'winCityInfo.btnTax', () => player.player.gold > gold);
  await visitor.until('the wealth stays', async () => {
    const left = await wealth();
    // every() is true for an empty list, so a list that is just being rebuilt must not count as
    // taxed.
    return left.length > 0 && left.every((one) => one < 1000);
  });
  await visitor.tap('winCityInfo.btnClose');

  station(player, CITY, String(candidates(player)[0].id));
  await visitor.tap(`panelHome.cmpMap.${CITY}`);
  await visitor.tap('cmpExploreCity.cmpStation1');
  await cut('withdrawStation', 'cmpStationInfo.btnWithdraw', () => !stationedIn(player, CITY).length);
  await visitor.see('cmpExploreCity.cmpNull1');
});

const wealth = async () => (await visitor.readAll('winCityInfo.listCity', 'txtWealth')).map(Number);

test('a server that is away for a while is asked again and again', async () => {
  visitor = await Visitor.atHome();
  const { server } = visitor;
  server.faults.away = true;
  server.dropLinks();
  const attempts = () => visitor.read('cmpAlertWin.txtDesp');
  // The number stands inside colour markup, hence the closing tag in the text.
  await visitor.until('no attempt fails', async () => (await attempts()).includes('1[/color]次'));
  server.faults.away = false;
  await visitor.miss('cmpAlertWin');
  await visitor.see('panelHome.btnSetting');
});

test('a kick leads to the sign-in screen, and does not throw out the other device in turn', async () => {
  visitor = await Visitor.atHome();
  const { server, player } = visitor;
  server.kick(player);
  expect(await visitor.read('cmpAlertWin.txtDesp')).toBe('您与服务器连接已断开');
  await visitor.tap('cmpAlertWin.btnExcute');
  expect(await visitor.read('cmpTelLogin.txtTel')).toBe(readyPlayers.veteran.account);
  // The account is filled in, but no link may be open: signing in unasked would kick the other
  // device.
  expect(server.links.size).toBe(0);
});
