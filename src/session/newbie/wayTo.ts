import { ControllerConst } from '#consts/ControllerConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { CityController } from '#places/city/CityController';
import type { ExploreCityWin } from '#places/home/ExploreCityWin';
import { controlsOf, isShown } from '#session/newbie/controls';
import { formerStepOf, shownStepOf, stepOf } from '#session/newbie/guideSteps';
import type { UIComponent } from '#ui/UIComponent';
import type { UINode } from '#ui/UINode';
import { uiRoot } from '#ui/uiRoot';

const { Home, Explore, Partner, Shop, Leader, City, AssaultEnd, HomeExploreCity } = ViewConst;

/** What leads from one main screen to another. */
const entries: Record<number, string> = {
  [Home]: 'cmpEntry.cmpBottomEntry.btnHome',
  [Explore]: 'cmpEntry.cmpBottomEntry.btnExplore',
  [Partner]: 'cmpEntry.cmpBottomEntry.btnPartner',
  [Shop]: 'cmpEntry.cmpBottomEntry.btnShop',
  [Leader]: 'cmpEntry.cmpAvatar',
};
/** What leads home from screens without them. */
const exits = ['cmpBottomEntry.btnClose', 'btnBackHome'];
/** The one that the player takes with the guide. */
const NEW_CITY = 'city030';

/** What a player who is elsewhere can tap to come nearer to where the step begins; none where he only has to wait. */
export function wayTo(key: string): UINode | undefined {
  const step = shownStepOf(key)!;
  const former = stepOf(formerStepOf(key));
  if (isOpen(step.root)) {
    if (!former?.leads || former.root !== step.root) return undefined;
    // What led on here may be used up.
    return controlsOf(step.root, [...(former.flash ?? []), ...(step.flash ?? [])]).find(isShown);
  }
  for (let one = key; one; one = formerStepOf(one)) {
    const { root = 0, leads, flash } = stepOf(one)!;
    if (isOpen(root)) {
      if (root === City && isElsewhere()) return findOnPanel(...exits);
      const deed = root === City && !canRise() ? stepOf(formerStepOf(one))!.flash : flash;
      return leads ? controlsOf(root, deed).find(isShown) : undefined;
    }
    if (entries[root]) return findOnPanel(entries[root], ...exits);
    // A city that is his already.
    if ((root === City || root === AssaultEnd) && popup()?.shows(NEW_CITY)) {
      return controlsOf(HomeExploreCity, [{ name: 'btnCity' }])[0];
    }
  }
  return undefined;
}

const shownCity = () => App.ControllerManager.getController<CityController>(ControllerConst.City)!.city;
const popup = () => App.ViewManager.getShown<ExploreCityWin>(HomeExploreCity);

/** The tax that makes a new city rise may have been lost with the connection. */
function canRise(): boolean {
  const { lv, isLvUp } = shownCity();
  return isLvUp || lv > 1;
}

/** In a city that has nothing to offer for a long time. */
function isElsewhere(): boolean {
  const { cityId, lv, isLvUp } = shownCity();
  return cityId !== NEW_CITY && lv > 1 && !isLvUp;
}

const isOpen = (root = 0) => App.ViewManager.isShow(root);

function findOnPanel(...paths: string[]): UINode | undefined {
  const panel = uiRoot.children.at(-1) as UIComponent | undefined;
  return paths.map((path) => panel?.find(path)).find((control) => !!control) ?? undefined;
}
