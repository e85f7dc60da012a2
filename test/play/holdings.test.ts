/*
 * Looks after a city and the homeland during a single visit. The tests share the visitor and its
 * player, so the second one relies on the first having come back to the home screen, and neither
 * can be moved freely. Actions go through taps; the results are read partly on screen and partly
 * from the server's city and player.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { ownCity } from '#standin/server/game/cities';
import { stationedIn } from '#standin/server/game/stations';
import { Visitor } from './Visitor';

const CITY = 'city000';

/** One visit for all tests, in their order. */
let visitor: Visitor;
beforeAll(async () => {
  visitor = await Visitor.atHome();
  // The homeland's story has been told.
  await visitor.page.evaluate(() => localStorage.setItem('drama', 'homeland_freshman'));
}, 60_000);
afterAll(async () => expect(await visitor.leave()).toEqual([]));

test('a city pays its tax, rises with a facility, and takes a defender who can be called back', async () => {
  const { player } = visitor;
  const city = ownCity(player, CITY);
  // Level and gold are copied as numbers here, while city itself stays the server's live object
  // and changes with the game.
  const { lv } = city;
  const { gold } = player.player;
  // Raised on the server before the city is opened, so that prosperity doesn't stand in the way of
  // the next level.
  city.prosperity = 1e7;
  await visitor.tap(`panelHome.cmpMap.${CITY}`);
  await visitor.tap('cmpExploreCity.btnCity');
  await visitor.tap('panelCity.btnTax');
  await visitor.until('the tax brings nothing', async () => player.player.gold > gold);

  await visitor.tap('panelCity.btnLvUp');
  await visitor.tap('cmpFacilitiesUp.cmpLvUp2.btnLvUp');
  await visitor.miss('cmpFacilitiesUp');
  expect(await visitor.read('panelCity.cmpStatus.txtLv')).toBe(String(lv + 1));

  await visitor.tap('panelCity.cmpStation1');
  await visitor.tap('cmpStationSel.listChars');
  await visitor.tap('cmpStationSel.btnStation');
  await visitor.miss('cmpStationSel');
  expect(stationedIn(player, CITY)).toHaveLength(1);
  await visitor.tap('panelCity.cmpStation1');
  await visitor.tap('cmpStationInfo.btnWithdraw');
  await visitor.miss('cmpStationInfo');
  expect(stationedIn(player, CITY)).toEqual([]);
  // The next test begins on the home screen, so the way back belongs to this one.
  await visitor.tap('panelCity.btnBackHome');
  await visitor.see('panelHome.btnSetting');
});

test('the homeland answers prayers, moves people, and finishes buildings sooner and while the app sleeps', async () => {
  const { page, server } = visitor;
  await visitor.tap('panelHome.btnHomeland');
  await visitor.tap('cmpHomeland.btnTimber');
  // The text has the form 3/5; the part before the slash is the number at work.
  const workers = async () => Number((await visitor.read('cmpBuildingInfoWithVal.cmpPeople.txtVal')).split('/')[0]);
  const before = await workers();
  await visitor.tap('cmpBuildingInfoWithVal.cmpPeople.btnAdd');
  await visitor.until('nobody comes', async () => (await workers()) === before + 1);
  await visitor.tap('cmpBuildingInfoWithVal.btnClose');

  await visitor.tap('cmpHomeland.btnSlot');
  await visitor.tap('cmpBuildingSlotInfo.btnSlotAll');
  await visitor.see('cmpSlotTreeRst');
  await visitor.until('the gifts stay', async () => {
    // Taps the window underneath, which stays open, until the gifts lying over it have gone.
    await visitor.tap('cmpBuildingSlotInfo.loadBanner');
    return !(await visitor.sees('cmpSlotTreeRst'));
  });
  await visitor.see('cmpBuildingSlotInfo.btnSlotAllD');

  await visitor.tap('cmpBuildingSlotInfo.btnLvUp');
  await visitor.tap('cmpBuildingSlotInfo.btnSpeedUp');
  await visitor.tap('cmpSpeedUp.btnUse');
  // The first rise is finished by the speed-up, so no clock has to be moved for it.
  await visitor.until('the temple does not rise', async () => (await titleOf('cmpBuildingSlotInfo')) === '6级祭祀神殿');

  await visitor.tap('cmpBuildingSlotInfo.btnLvUp');
  // The button shows that the second rise has begun; moving the clocks earlier would leave it its
  // full time.
  await visitor.see('cmpBuildingSlotInfo.btnSpeedUp');
  // Both clocks move by two hours, here in seconds and in the page in milliseconds. If just one
  // moved, page and server would disagree about the end.
  server.passTime(7200);
  await page.evaluate(sleep, 7_200_000);
  await visitor.until('the end passes unnoticed', async () => (await titleOf('cmpBuildingSlotInfo')) === '7级祭祀神殿');
});

const titleOf = (window: string) => visitor.read(`${window}.txtTitle`);

/** Runs in the page, whose timers stand still for that long. */
function sleep(ms: number): void {
  // Keeps the former function, bound to its object: a call without it would throw, and a call
  // through performance.now would run into itself.
  const now = performance.now.bind(performance);
  // Shifts the clock and leaves timers alone: a reading of 5,000 becomes 7,205,000, as if the page
  // had slept in between.
  performance.now = () => now() + ms;
}
