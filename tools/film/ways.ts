/*
 * Brings a visitor from the home panel to the scene that a film is to show. The chosen entry of
 * `ways` is awaited before the first picture is taken; cave, raid and theft also give back a last
 * deed, which is performed once the film runs. What the server is to do is written into
 * `server.next` before the steps that depend on it, and `hurry` shortens the waiting. An entry
 * that hurries sets the pace back to 1, since a slow film goes on at whatever pace it finds.
 */
import { join } from '#standin/server/game/clan/clans';
import { explorationOf } from '#standin/server/game/exploration';
import { createOpponents, ownPower } from '#standin/server/game/rivals';
import { hurry } from '#test/play/hurry';
import type { Visitor } from '#test/play/Visitor';

const STORY_PATIENCE_MS = 60_000;
/** The boss follows. */
const LAST_WAVE = 9;
const FOREIGN_CITY = 'city030';
/** The leader first. */
const EQUALS = ['102902', '102018', '102005', '102050'];
/**
 * With one hit point and no defence he falls at once, so raid and theft soon reach what follows a
 * victory. Both add `leader: 1` to a copy.
 */
const weakling = { itemId: '102010', type: 'warrior', lv: 9, quality: 1, hp: 1, atk: 1, def: 0 };

/** Taps stories away until the component shows. */
async function hearOutUntil(visitor: Visitor, path: string): Promise<void> {
  const { page } = visitor;
  const { width, height } = page.viewportSize()!;
  // A component that already shows beneath a story doesn't count: the look succeeds only when no
  // story is told and the path shows. A tap therefore never ends the wait by itself; a later look
  // must find the story gone.
  const look = async () => {
    const isTold = await visitor.sees('cmpDrama');
    if (isTold) await page.touchscreen.tap(width / 2, height / 4);
    return !isTold && visitor.sees(path);
  };
  await visitor.until(`${path} doesn't show`, look, STORY_PATIENCE_MS);
}

async function explore(visitor: Visitor): Promise<void> {
  await visitor.tap('panelHome.btnExplore');
  await hearOutUntil(visitor, 'panelBattle.cmpTask');
}

/** Whomever he chooses, the fight is close. */
function meetEqual({ player, server }: Visitor): void {
  // An own power of 1000 makes opponents from 950. This only prepares the server, so duel and
  // arena call it before they tap an opponent's button.
  server.next.opponents = createOpponents(player, EQUALS, 60, 0.95 * ownPower(player));
}

async function challenge(visitor: Visitor): Promise<void> {
  await visitor.tap('panelHome.btnChallenge');
  await visitor.tap('cmpChallengeItem.btnChallenge');
}

/** What the player does when he has looked around. */
type Deed = () => Promise<void>;

/** The veteran's ways from the map to what is to be filmed. */
export const ways: Record<string, (visitor: Visitor) => Promise<void> | Promise<Deed>> = {
  waves: explore,

  async duel(visitor) {
    meetEqual(visitor);
    await challenge(visitor);
  },

  async arena(visitor) {
    await visitor.tap('panelHome.btnHomeland');
    // The first visit begins with a story.
    await visitor.see('cmpDrama');
    // The wait for the story has to come first: if the button showed before the story began, this
    // would return at once and the next tap would meet the story.
    await hearOutUntil(visitor, 'cmpHomeland.btnArena');
    await visitor.tap('cmpHomeland.btnArena');
    meetEqual(visitor);
    await visitor.tap('cmpArenaRank.btnVs');
    await visitor.tap('cmpArenaOppo.listItem.btnVs');
  },

  async assault(visitor) {
    await visitor.tap(`panelHome.cmpMap.${FOREIGN_CITY}`);
    await visitor.tap('cmpAssaultCity.btnAssault');
    // One story as the enemies' leader comes, one before the fight.
    for (let stories = 0; stories < 2; stories++) {
      // Without this wait the second round could end immediately, because the panel from the first
      // round may still show before the second story begins.
      await visitor.see('cmpDrama');
      await hearOutUntil(visitor, 'panelArena.cmpCostTime');
    }
  },

  async defence(visitor) {
    const { page, server } = visitor;
    server.next.attack = true;
    await hurry(page, 40);
    await hearOutUntil(visitor, 'cmpDefendConfirmWin.btnFight');
    await hurry(page, 1);
    await visitor.tap('cmpDefendConfirmWin.btnFight');
  },

  async boss(visitor) {
    // Set before exploring starts, so that the fight begins at the last wave instead of going
    // through those before it.
    explorationOf(visitor.player).round = LAST_WAVE;
    await explore(visitor);
    await hurry(visitor.page, 5);
    await hearOutUntil(visitor, 'panelBossInit');
    await hurry(visitor.page, 1);
  },

  async cave(visitor) {
    await explore(visitor);
    visitor.server.next.wave = 'cave';
    await hurry(visitor.page, 5);
    await hearOutUntil(visitor, 'cmpConfirmWin.btnExcute');
    await hurry(visitor.page, 1);
    await visitor.tap('cmpConfirmWin.btnExcute');
    const { x, y, width, height } = await visitor.see('panelGather.btnCheck');
    // The pointer already rests on the button when the film begins. The deed presses and never
    // releases, so the button stays held until the end.
    await visitor.page.mouse.move(x + width / 2, y + height / 2);
    return () => visitor.page.mouse.down();
  },

  async crusade(visitor) {
    await visitor.tap('panelHome.btnCrusade');
    await visitor.tap('winCrusadeInfo.btnCrusade');
  },

  async trial(visitor) {
    join(visitor.player, 'clan-3');
    await visitor.tap('panelHome.btnClan');
    await visitor.tap('panelClan.cmpBeast');
    await visitor.tap('winClanBeast1.btnStart');
  },

  async raid(visitor) {
    const { page, server } = visitor;
    // One opponent, who leads his side, attacks a player without a shield. All three wishes stand
    // before time is hurried, for the attack comes during the hurry.
    Object.assign(server.next, { opponents: [{ ...weakling, leader: 1 }], attack: true, shield: false });
    await hurry(page, 40);
    await hearOutUntil(visitor, 'cmpDefendConfirmWin');
    await hurry(page, 1);
    await visitor.tap('cmpDefendConfirmWin.btnFight');
    // The fight itself is hurried too, as the film starts only at the window of the victory.
    await hurry(page, 10);
    await hearOutUntil(visitor, 'cmpDefendSWin');
    await hurry(page, 1);
    await visitor.tap('cmpDefendSWin.cmpCityBonusItem');
    return () => visitor.tap('cmpDefendSWin.btnExcute');
  },

  async theft(visitor) {
    const { page, server } = visitor;
    Object.assign(server.next, { opponents: [{ ...weakling, leader: 1 }], shield: false });
    await challenge(visitor);
    await hurry(page, 10);
    await visitor.see('cmpChallengeSWin.btnGo');
    await hurry(page, 1);
    await visitor.tap('cmpChallengeSWin.btnGo');
    await visitor.see('panelSteal.cmpHint');
    // The window of the victory still fades, and takes all taps meanwhile.
    await page.waitForTimeout(500);
    // Only cities that can be robbed show their names.
    const { x, y, width, height } = await visitor.see('panelSteal.cmpMap.title');
    // The place was measured before the film, so the deed is a bare tap at the middle of the
    // title.
    return () => page.touchscreen.tap(x + width / 2, y + height / 2);
  },
};
