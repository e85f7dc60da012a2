/*
 * Runs the refining of an amulet from the choice of materials to the decision between the old roll
 * and the new one. A successful upgradeAmulet leads to offer, which shows both rolls; decide then
 * sends keep or cancel. After a refusal or silence chkAmuletUpgrade asks the server whether a
 * choice is still open, and the windows follow its answer. Answers about the choice pass through
 * the shared told under one key, so their order counts across these requests.
 */
import { EntityType } from '#consts/EntityType';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { AmuletUpgradeRstWin } from '#growth/amulet/AmuletUpgradeRstWin';
import type { AmuletUpgradeWin } from '#growth/amulet/AmuletUpgradeWin';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { readGearItem } from '#rules/treasures';
import type { CommonController } from '#session/common/CommonController';
import { amulets } from '#session/common/WornGear';

// Four idle amulets give another one a new roll. Until the player has chosen between both, the server keeps them.

const { CommonAmuletInfo, CommonAmuletUpgrade, CommonAmuletUpgradeRst } = ViewConst;

/** What the server has told of the choice: an old answer neither offers it again nor takes a newer one away. */
const told = new Freshness();
const CHOICE = 'choice';

const picker = () => App.ViewManager.getShown<AmuletUpgradeWin>(CommonAmuletUpgrade);
const choice = () => App.ViewManager.getShown<AmuletUpgradeRstWin>(CommonAmuletUpgradeRst);

function closeWindows(): void {
  App.ViewManager.close(CommonAmuletInfo);
  App.ViewManager.close(CommonAmuletUpgrade);
}

export function showAmuletUpgrade({ userInfo }: CommonController, target: AccessoryInfo, owned: AccessoryInfo[]): void {
  App.ViewManager.openWin(CommonAmuletUpgrade, userInfo, target, owned);
}

export function amuletUpgrade(session: CommonController, target: AccessoryInfo, items: string[]): void {
  // The picker rests while the request runs, and end wakes it again, if it is still open.
  picker()?.rest(true);
  session.ask(
    'char.charHandler.upgradeAmulet',
    { id: target.id, items },
    {
      show: (answer) => {
        const { amulet } = answer;
        // The amulet is checked first: an answer without one returns before told is asked.
        if (!amulet || !told.takes(CHOICE, answer)) return;
        const reveal = () => offer(session, target, amulet);
        const window = picker();
        // An open picker lets its fire burn out before the choice shows; without a picker there is
        // nothing to wait for.
        if (window) window.afterFire(reveal);
        else reveal();
      },
      refuse: ({ code }) => {
        session.view.showTipByCode(code);
        askAgain(session);
      },
      reload: () => askAgain(session),
      end: () => picker()?.rest(false),
    },
  );
}

function askAgain(session: CommonController): void {
  // The places are filled again before the server is asked. If it did refine after all, its answer
  // leads to offer, which closes the picker.
  picker()?.giveBack();
  chkAmuletUpgrade(session);
}

function offer({ userInfo }: CommonController, old: AccessoryInfo, roll: object): void {
  closeWindows();
  App.ViewManager.openWin(CommonAmuletUpgradeRst, userInfo, old, readGearItem(EntityType.AMULET, roll));
}

export const amuletKeepUpgrade = (session: CommonController, target: AccessoryInfo): void =>
  decide(session, 'keepAmuletUpgrade', target);

export const amuletCancelUpgrade = (session: CommonController, target: AccessoryInfo): void =>
  decide(session, 'cancelAmuletUpgrade', target);

function decide(session: CommonController, route: string, { id }: AccessoryInfo): void {
  amulets.change(
    session,
    route,
    { id },
    {
      show: (answer) => {
        if (!told.takes(CHOICE, answer)) return;
        closeWindows();
        App.ViewManager.close(CommonAmuletUpgradeRst);
      },
      refuse: ({ code }) => {
        session.view.showTipByCode(code);
        chkAmuletUpgrade(session);
      },
      reload: () => chkAmuletUpgrade(session),
      end: () => choice()?.rest(false),
    },
  );
}

/** Offers a choice again that the player hasn't made. One that shows goes when the server knows nothing of it. */
export function chkAmuletUpgrade(session: CommonController): void {
  const show = (answer: Answer) => {
    if (!told.takes(CHOICE, answer)) return;
    const { amulet, rst } = answer;
    if (amulet && rst) {
      // A choice that already shows is left alone, so asking twice doesn't open it again.
      if (!choice()) offer(session, readGearItem(EntityType.AMULET, amulet), rst);
      return;
    }
    // Without a choice on either side nothing is closed, so a check at any moment leaves other
    // windows as they are.
    if (!choice()) return;
    App.ViewManager.close(CommonAmuletUpgradeRst);
    amulets.change(session, 'get#s', {}, {});
  };
  // A refusal of this check is passed over without a tip.
  session.ask('char.charHandler.chkAmuletUpgrade', {}, { show, refuse: () => {}, anew: true });
}
