/*
 * Draws the homeland: a button for each building site, the stock, and the life around them.
 * Opening clears the sites, puts each building record into the `data` of its button and starts a
 * clock that ticks once a second. From then on that `data` is what the view knows of the
 * buildings: the countdown, the arrows and the level-up light all read it, and refreshBtn replaces
 * it when a new record comes. Taps and ended upgrades leave as messages. Closing undoes what
 * opening has started, since the same view is opened again later.
 */
import { BuildingType } from '#consts/BuildingType';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { SpineType } from '#consts/SpineType';
import { MainHeader } from '#display/MainHeader';
import { spreadTerraces } from '#display/terraces';
import { nameOf, shortNumber } from '#display/texts';
import { ValleyLife } from '#display/ValleyLife';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { BasePanel } from '#framework/BasePanel';
import { WindowEffects } from '#framework/WindowEffects';
import { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import { type Building, secondsLeft } from '#places/homeland/Building';
import { Strollers } from '#places/homeland/Strollers';
import { BuildingUtils } from '#rules/BuildingUtils';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIClip } from '#ui/UIClip';

type Site = ComponentMap['siteButton'];

/**
 * Building types and the names of their buttons. The two excluded types have no entry, and the
 * arena's button is set up apart in initUI. `satisfies` makes a forgotten type a compile error,
 * while `as const` keeps the names exact enough for siteOf to look up.
 */
const sites = {
  [BuildingType.ACADEMY]: 'btnAcademy',
  [BuildingType.TOWER]: 'btnTower',
  [BuildingType.CAMP]: 'btnCamp',
  [BuildingType.TOWNHALL]: 'btnTownHall',
  [BuildingType.BANK]: 'btnBank',
  [BuildingType.HOSPITAL]: 'btnHospital',
  [BuildingType.FOODFACTORY]: 'btnFood',
  [BuildingType.HOUSE]: 'btnHouse',
  [BuildingType.SLOT]: 'btnSlot',
  [BuildingType.TIMBER]: 'btnTimber',
} as const satisfies Record<Exclude<BuildingType, 'steel' | 'arena'>, string>;
type SiteType = keyof typeof sites;

/** Where the gold may be kept. */
const treasuries: string[] = [BuildingType.TOWNHALL, BuildingType.BANK, BuildingType.HOSPITAL];

/**
 * A fixed number for the arena's plate. The arena isn't in `sites`, so refreshBtn never writes a
 * level there.
 */
const ARENA_LV = 99;
const NO_FOOD = 12009;
const NO_WORKERS = 12008;
/**
 * What one character adds to a plate in fitPlate, whichever character it is.
 */
const LETTER_WIDTH = 22;
/** Of the buildings, in their buttons. */
const FOOT = 152;
/**
 * A bubble takes 300 + 3000 + 300 = 3600 ms from the first glimpse to the last.
 */
const BUBBLE = { fadeMs: 300, showMs: 3000, oneIn: 3 };

/** Terraces in a valley, with a building on each site. */
export class HomelandView extends BasePanel {
  declare protected _view: ComponentMap['panelHomeland'];
  private header!: MainHeader;
  private userInfo!: UserInfo;
  private clock: TimerId = 0;
  private strollers!: Strollers;
  private life!: ValleyLife;
  /** At the buildings that are being worked on. */
  private readonly hammers = new Map<string, SpineSprite>();

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelHomeland');
    this.header = new MainHeader(this._controller, this._view.get('cmpEntry'));
    for (const type of Object.keys(sites) as SiteType[]) {
      const site = this.siteOf(type)!;
      site.onTap = () => {
        // A site that clearBtn has emptied holds no record, and a tap on it does nothing.
        if (site.data) this.applyFunc(GameConst.HOMELAND_SHOW_BUILDING_INFO, type);
      };
    }
    const valley = this._view.get('cmpHomeland');
    const [terrace1, terrace2, terrace3] = [valley.get('terrace1'), valley.get('terrace2'), valley.get('terrace3')];
    this.life = new ValleyLife(valley);
    this.strollers = new Strollers({ terrace1, terrace2, terrace3 });
    const arena = valley.get('btnArena');
    arena.onTap = () => this.applyFunc(GameConst.HOMELAND_SHOW_ARENA);
    arena.get('cmpTitle').get('txtName').text = nameOf(EntityType.BUILDING, BuildingType.ARENA);
    arena.get('cmpTitle').get('txtLv').text = ARENA_LV;
    // Must follow the text above, from whose length the width is reckoned.
    fitPlate(arena);
  }

  override open(userInfo: UserInfo, buildings: Building[]): void {
    super.open();
    this.userInfo = userInfo;
    this.header.open(userInfo);
    this.header.showPartnerTip(toNumber(userInfo.charUpdate) === 1);
    // A building missing from the new list would otherwise keep its old record and button.
    // Clearing also takes away the former level, so refreshBtn doesn't celebrate a difference
    // between two visits.
    for (const type of Object.keys(sites)) this.clearBtn(this.siteOf(type)!);
    for (const building of buildings) this.refreshBtn(building);
    this.showStock();
    this.strollers.show(userInfo.team);
    this.life.begin();
    this.clock = every(1000, () => this.tick());
    // Comes last, because the controller answers by starting its checks and the story on a screen
    // that should be filled already.
    this.applyFunc(GameConst.HOMELAND_INITED);
  }

  override close(...args: unknown[]): void {
    cancelTimer(this.clock);
    this.strollers.clear();
    this.life.end();
    // A light still running would otherwise be there when the view is next opened.
    this.light.stop();
    this.light.visible = false;
    // layDownHammer deletes from the map during this loop, so it goes over a copy of the keys.
    for (const type of [...this.hammers.keys()]) this.layDownHammer(type);
    super.close(...args);
  }

  override onResize(): void {
    spreadTerraces(this._view.get('cmpHomeland'));
  }

  // ---- Buildings

  refreshBtn(building: Building): void {
    const { type, lv, isUpgrading } = building;
    const site = this.siteOf(type);
    // Types without a button here, such as the arena, are passed over.
    if (!site) return;
    // Has to be read before `data` is overwritten. The comparison below needs a new object for
    // each change: a record altered in place would be compared with itself and never celebrated.
    const former = site.data as Building | null;
    site.data = building;
    // From level 3 to 4 the light shows. The first record after clearBtn has no former one and
    // shows none, nor does an upgrade that has only begun and is still at 3.
    if (former && lv > former.lv) this.celebrate(site);
    const name = nameOf(EntityType.BUILDING, type);
    site.get('cmpTitle').get('txtName').text = name;
    site.get('cmpDuration').get('txtName').text = name;
    site.get('cmpTitle').get('txtLv').text = lv;
    // The two plates take turns: the title while the building rests, the time left and the
    // scaffold while it is worked on. Both got the name above, so either can be shown.
    site.get('cmpTitle').visible = !isUpgrading;
    site.get('cmpDuration').visible = site.get('imgScaffold').visible = isUpgrading;
    fitPlate(site);
    if (isUpgrading) this.swingHammer(type, site);
    else this.layDownHammer(type);
    this.showTime(site, building);
    // All sites are gone over again, because one upgrade that begins or ends changes the arrows of
    // the others too.
    this.showTips();
  }

  private get light(): UIClip {
    return this._view.get('cmpHomeland').get('mcLvUp');
  }

  private celebrate(site: Site): void {
    const { light } = this;
    // Centres the light on the site and sets its lower edge 152 below the site's top. With the
    // site at y 100 and a light 200 high, y is 100 + 152 - 200 = 52, and the light ends at 252.
    light.position.set(site.x + (site.width - light.width) / 2, site.y + FOOT - light.height);
    WindowEffects.showLvUpEffe(light);
  }

  /** Another player may have had a building there. */
  private clearBtn(site: Site): void {
    site.data = null;
    site.get('cmpTitle').get('txtLv').text = '';
    site.get('cmpTitle').visible = true;
    site.get('cmpDuration').visible = site.get('imgScaffold').visible = false;
  }

  /** Once a second: an upgrade that should have ended is asked about. */
  private tick(): void {
    for (const type of Object.keys(sites)) {
      const site = this.siteOf(type)!;
      const building = site.data as Building | null;
      if (!building?.isUpgrading) continue;
      this.showTime(site, building);
      // The message goes out again every second for as long as the record says it is upgrading. It
      // stops once refreshBtn brings a record that doesn't.
      if (!secondsLeft(building)) this.applyFunc(GameConst.HOMELAND_UPDATED, type);
    }
  }

  private showTime(site: Site, building: Building): void {
    site.get('cmpDuration').get('txtDuration').text = App.DateUtils.getFormatBySecond(secondsLeft(building));
  }

  /** An arrow marks what the player can afford to raise; only one building can be worked on at a time. */
  private showTips(): void {
    const shown = Object.keys(sites).map((type) => this.siteOf(type)!);
    // Emptied sites hold null and don't count as busy. One running upgrade hides the arrows on all
    // sites, however much the player can afford.
    const isBusy = shown.some(({ data }) => (data as Building | null)?.isUpgrading);
    for (const site of shown) {
      const building = site.data as Building | null;
      site.get('cmpTitle').get('imgTip').visible = !isBusy && BuildingUtils.canAffordBuilding(building, this.userInfo);
    }
  }

  private swingHammer(type: string, site: Site): void {
    // refreshBtn can come again during the same upgrade. A second hammer would push the first out
    // of the map, and nothing could reclaim it any more.
    if (this.hammers.has(type)) return;
    const hammer = new SpineSprite(SpineType.OTHER, 'hammer', site.width / 2, site.get('cmpTitle').y - 14, 0.4, 0.4);
    // One place above the scaffold, so the hammer is drawn in front of it but stays behind the
    // children that follow.
    site.addChildAt(hammer, site.getChildIndex(site.get('imgScaffold')) + 1);
    this.hammers.set(type, hammer);
    void hammer.playAction('Hit');
  }

  /**
   * Called for every building that isn't being upgraded, so a type without a hammer must pass
   * without harm.
   */
  private layDownHammer(type: string): void {
    this.hammers.get(type)?.reclaim();
    this.hammers.delete(type);
  }

  /**
   * Null for a type outside `sites`. Callers that take their types from `sites` itself may use
   * `!`.
   */
  private siteOf(type: string): Site | null {
    const name = sites[type as SiteType];
    return name ? this._view.get('cmpHomeland').get(name) : null;
  }

  /** Now and then a yard complains. */
  showBuildingMsg(type: string, food: number, workers: number): void {
    // Goes on only when 1 is drawn out of 1 to 3, and only if food or workers are at exactly 0.
    if (App.RandomUtils.limitInteger(1, BUBBLE.oneIn) !== 1 || (food !== 0 && workers !== 0)) return;
    // A type without a button here lets the food factory speak for it.
    const bubble = (this.siteOf(type) ?? this.siteOf(BuildingType.FOODFACTORY)!).get('cmpMsg');
    // With both at 0, the missing food is named and the workers are not.
    bubble.title = this.getGameMsg(food === 0 ? NO_FOOD : NO_WORKERS);
    // An earlier bubble may still be running here; its last step would hide the new message too
    // soon.
    stopTweens(bubble);
    Object.assign(bubble, { visible: true, alpha: 0 });
    tween(bubble)
      .to({ alpha: 1 }, BUBBLE.fadeMs, Ease.sineInOut)
      .wait(BUBBLE.showMs)
      .to({ alpha: 0 }, BUBBLE.fadeMs, Ease.sineInOut)
      .call(() => (bubble.visible = false));
  }

  refreshTreasury(chosen: string): void {
    // At most one mark is left showing. A `chosen` outside the three types hides them all.
    for (const type of treasuries) this.siteOf(type)!.get('imgTreasruy').visible = type === chosen;
  }

  showTreasury(): void {
    this.applyFunc(GameConst.HOMELAND_SHOW_TREASRUY);
  }

  showLeader(): void {
    this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_LEADER);
  }

  // ---- Around them

  showStock(): void {
    const { mithril, food, wood } = this.userInfo;
    const res = this._view.get('cmpRes');
    res.get('txtMithril').text = shortNumber(mithril);
    res.get('txtFood').text = shortNumber(food);
    res.get('txtWood').text = shortNumber(wood);
    this.header.refreshCurrency();
    // What can be afforded depends on the stock, so the arrows follow every change of it.
    this.showTips();
  }
}

/** The plates are as wide as the name, and what stands behind it. */
function fitPlate(site: Site): void {
  // Both plates are measured by the title's text, which refreshBtn sets to the same name as the
  // other. A name of 4 characters gives 88, so the title is 150 wide and the duration 196; on a
  // site 200 wide they start at 25 and 2.
  const name = LETTER_WIDTH * site.get('cmpTitle').get('txtName').text.length;
  for (const [plate, more] of [
    [site.get('cmpTitle'), 62],
    [site.get('cmpDuration'), 108],
  ] as const) {
    plate.width = name + more;
    plate.x = (site.width - plate.width) / 2;
  }
}
