/*
 * Serves both kinds of worn gear with one class, made twice with a different Kind. The showing
 * methods open a window straight from the answer and store nothing. The changing ones go through
 * change(), which hands the request to grow with take() as its book. There the list in the answer
 * decides what userInfo says is worn, and after that the battle, the open windows, the profile and
 * the leader's tip are refreshed.
 */
import type { GearListWin } from '#common/GearListWin';
import type { OwnGearInfoWin } from '#common/OwnGearInfoWin';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { Reply } from '#framework/Questions';
import { sendApplyFunc, sendBattleApplyFunc } from '#framework/sceneRouter';
import type { AccessoryInfo, ItemRecord } from '#model/AccessoryInfo';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { grow } from '#rules/grow';
import { toNumber } from '#rules/toNumber';
import { isUsed, readGear, readGearItem } from '#rules/treasures';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import type { CommonController } from '#session/common/CommonController';
import { fusionWin } from '#session/common/fusion';
import { profileWin, refreshLeaderTip } from '#session/common/profile';
import { refuseList, showLevelUps } from '#session/common/skills';

/** Where a kind of gear has its windows, and what is said when nothing better can be put on. */
interface Kind {
  /**
   * Besides telling the kinds apart, it is the answer's key for a single item, with an "s" for the
   * list, and a part of each route.
   */
  type: typeof EntityType.AMULET | typeof EntityType.HORSE;
  list: number;
  info: number;
  best: string;
}

/** Amulets and horses, of which the leader has one on. The server's routes for both are named alike. */
class WornGear {
  /**
   * Each kind has its own, so an answer about horses never makes one about amulets look old.
   */
  private readonly told = new Freshness();

  constructor(private readonly kind: Kind) {}

  private get listWin(): GearListWin | null {
    return App.ViewManager.getShown(this.kind.list);
  }

  /** The window of the item, if it is that one which it shows. */
  private windowOf(id: string): OwnGearInfoWin | null {
    const window = App.ViewManager.getShown<OwnGearInfoWin>(this.kind.info);
    return window?.shows(id) ? window : null;
  }

  showList(session: CommonController): void {
    App.ViewManager.close(this.kind.list);
    const isWanted = App.ViewManager.want(this.kind.list);
    const show = (answer: Answer) => {
      const { hasFight, hasLvUp } = answer;
      // The check is made when the answer comes: a list that is no longer wanted doesn't open, and
      // just the bottom entry is set.
      if (!isWanted()) sendApplyFunc(GameConst.COMMON_SET_BOTTOM_ENTRY);
      else App.ViewManager.openWin(this.kind.list, session.userInfo, this.read(answer), hasFight, hasLvUp);
    };
    session.ask(this.route('get#s'), {}, { show, refuse: (answer) => refuseList(session, answer) });
  }

  /** An open list tells again what the player has. */
  reload(session: CommonController): void {
    if (this.listWin) this.load(session);
  }

  private load(session: CommonController): void {
    // The explicit undefined overrides the default that change() puts in. With that default, a
    // load without an answer would start the next load, and so on.
    this.change(session, 'get#s', {}, { reload: () => {}, recover: undefined });
  }

  showInfo(session: CommonController, { id }: ItemRecord, items?: AccessoryInfo[]): void {
    const isWanted = App.ViewManager.want(this.kind.info);
    const show = (answer: Answer) => {
      const record = answer[this.kind.type];
      if (!record || !isWanted()) return;
      const item = readGearItem(this.kind.type, record);
      // Horses are shown without a list of what is owned, so their window gets an empty one.
      App.ViewManager.openWin(this.kind.info, session.userInfo, item, items ?? []);
    };
    session.ask(this.route('get#Info'), { id }, { show });
  }

  use(session: CommonController, { id }: ItemRecord): void {
    // The window is looked up when the answer is there, not before: if it shows another item by
    // then, it stays open.
    const show = () => this.windowOf(String(id))?.hide();
    const end = () => this.windowOf(String(id))?.setAct();
    this.change(session, '@Fight', { id }, { show, end });
  }

  takeOff(session: CommonController): void {
    this.change(session, '@UnFight', {}, {});
  }

  useBest(session: CommonController): void {
    const show = ({ hasSwitch }: Answer) => {
      if (toNumber(hasSwitch) !== 1) session.view.showTip(this.kind.best);
    };
    this.change(session, '@AutoFight', {}, { show, end: () => this.listWin?.wakeButtons() });
  }

  levelUp(session: CommonController, id: string): void {
    const end = () => this.windowOf(id)?.setAct();
    const show = (answer: Answer) => {
      const record = answer[this.kind.type];
      // The values are set before the effect plays. Each step looks the window up again, so a
      // closed one is passed over.
      if (record) this.windowOf(id)?.setInfo(readGearItem(this.kind.type, record));
      this.windowOf(id)?.playLvUpEffe();
    };
    this.change(session, 'lvUp#', { id }, { show, end });
  }

  levelUpAll(session: CommonController): void {
    this.change(session, 'lvUpAll#', {}, { show: showLevelUps, end: () => this.listWin?.wakeButtons() });
  }

  /** The end of an upgrade that has run on the server. */
  finishUpgrade(session: CommonController, id: string): void {
    this.change(session, 'upgraded#', { id }, {});
  }

  speedUp(session: CommonController, tickets: number, id: string): void {
    // An answer without a duration leaves the window as it is.
    const show = ({ duration }: Answer) => duration && fusionWin(this.kind.type)?.refreshDuration(toNumber(duration));
    this.change(session, 'speedUp#', { id, val: tickets }, { show });
  }

  /** Asks for a change; its answer lists all that the player has then. After silence it may have been done as well. */
  change(session: CommonController, route: string, body: object, reply: Omit<Reply, 'book'>): void {
    const book = (answer: Answer) => this.take(session, answer);
    // The order of the spread matters: a caller may replace recover, but never book, so no change
    // can get past take().
    grow(session, this.route(route), body, { recover: () => this.load(session), ...reply, book });
  }

  private take(session: CommonController, answer: Answer): void {
    // The list is checked first, so an answer without one isn't counted as told and leaves the
    // worn item alone.
    if (!Array.isArray(answer[`${this.kind.type}s`]) || !this.told.takes(this.kind.type, answer)) return;
    const { userInfo } = session;
    const items = this.read(answer);
    // With several marked as used the last one counts; with none it is null, which takes the gear
    // off in userInfo too.
    const worn = items.filter(isUsed).at(-1) ?? null;
    if (this.kind.type === EntityType.AMULET) UserinfoUtils.refreshAmulet(userInfo, worn);
    else UserinfoUtils.refreshHorse(userInfo, worn);
    sendBattleApplyFunc(GameConst.EXPLORE_REFRESH_AMULET);
    this.listWin?.showAll(items, answer.hasFight, answer.hasLvUp);
    for (const item of items) this.windowOf(item.id)?.setInfo(item);
    // Comes after the write to userInfo above, since the profile reads the worn item from there.
    profileWin()?.setInfo(userInfo);
    refreshLeaderTip(session);
  }

  private read(answer: Answer): AccessoryInfo[] {
    return readGear(this.kind.type, answer[`${this.kind.type}s`]);
  }

  /** "@" stands for the kind's name, "#" for the same with a capital. */
  private route(name: string): string {
    const { type } = this.kind;
    const capital = App.StringUtils.capitalizeFirstLetter(type);
    return `char.charHandler.${name.replace('@', type).replace('#', capital)}`;
  }
}

/**
 * Lives as long as the program and not just one session, which is why every method is handed the
 * session.
 */
export const amulets = new WornGear({
  type: EntityType.AMULET,
  list: ViewConst.CommonAmulets,
  info: ViewConst.CommonAmuletInfo,
  best: '已佩戴最强的法宝',
});

export const horses = new WornGear({
  type: EntityType.HORSE,
  list: ViewConst.CommonHorses,
  info: ViewConst.CommonHorseInfo,
  best: '已骑乘最强的坐骑',
});
