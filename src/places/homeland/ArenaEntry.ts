/*
 * Leads from the arena's ranking through the opponents to the intro of a duel, asking the server
 * at the steps and opening a window with the answer. Before a window is opened, a check taken
 * ahead of the request is called again, since the player may have moved on in the meantime. The
 * opponents' window is looked up afresh whenever it is needed.
 */
import { ArenaType } from '#consts/ArenaType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { type Id, readList } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import type { HomelandController } from '#places/homeland/HomelandController';
import type { OppoWin } from '#places/homeland/OppoWin';
import type { NumberLike } from '#rules/toNumber';

/** The arena's ranking and opponents, up to the versus intro of a duel. */
export class ArenaEntry {
  constructor(private readonly owner: HomelandController) {
    owner.registerFunc(GameConst.HOMELAND_SHOW_ARENA, this.showArena, this);
    owner.registerFunc(GameConst.HOMELAND_SHOW_OPPO, this.showOppo, this);
    owner.registerFunc(GameConst.HOMELAND_REFRESH_OPPO, this.refreshOppo, this);
    owner.registerFunc(GameConst.HOMELAND_SHOW_ARENA_INIT, this.showArenaInit, this);
  }

  private showArena(): void {
    const key = ViewConst.HomelandArena;
    // Keyed to the homeland, as in Buildings.info, and not to the arena window itself.
    const isWanted = App.ViewManager.want(ViewConst.Homeland);
    const show = ({ ranklist, medal, total, rank, ticket }: Answer) => {
      if (isWanted()) App.ViewManager.openWin(key, this.owner.userInfo, readList(ranklist), medal, total, rank, ticket);
    };
    this.owner.ask('city.cityHandler.arenaInfo', {}, { show });
  }

  /**
   * The four numbers come from the arena's answer by way of ArenaWin's button and are passed on
   * unchanged; this request adds the opponents.
   */
  private showOppo(medal: number, total: number, rank: number, ticket: number): void {
    const key = ViewConst.HomelandOppo;
    const isWanted = App.ViewManager.want(key);
    const show = ({ oppo }: Answer) =>
      isWanted() && App.ViewManager.openWin(key, this.owner.userInfo, readList(oppo), medal, total, rank, ticket);
    this.owner.ask('city.cityHandler.getOppo', {}, { show });
  }

  private refreshOppo(): void {
    // Looked up when the answer arrives; if the window is no longer shown, the list is dropped.
    const show = ({ oppo }: Answer) => this.opponents()?.loadList(readList(oppo));
    this.owner.ask('city.cityHandler.getOppo', {}, { show });
  }

  /** The opponent's fighters stand behind the intro, which leads on to the duel. */
  private showArenaInit(id?: Id, total?: NumberLike, name?: string): void {
    const { owner } = this;
    const key = ViewConst.HomelandArenaInit;
    const isWanted = App.ViewManager.want(key);
    const show = (answer: Answer) => {
      const chars = readList(answer.chars);
      // Without the opponents' window or without fighters there is no intro.
      if (!isWanted() || !this.opponents() || !chars.length) return;
      App.ViewManager.openWin(key, owner.userInfo, chars, ArenaType.ARENA, id, total, name);
    };
    // Kept apart from show, whose early return would otherwise skip the release.
    const end = () => this.opponents()?.release();
    owner.ask('char.charHandler.getOppo', { id }, { show, end });
  }

  private opponents(): OppoWin | null {
    return App.ViewManager.getShown(ViewConst.HomelandOppo);
  }
}
