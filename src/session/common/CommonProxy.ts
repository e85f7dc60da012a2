/*
 * Subscribes one table of listeners to the server connection and turns each push into a message,
 * either to a scene by tell or to the session's own handlers by applyFunc. CommonController calls
 * detectPomeloMsg when the session is inited and again on a reconnect, and the listeners then move
 * from the former client to the present one.
 */
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { BaseProxy } from '#framework/BaseProxy';
import { tell } from '#framework/tell';
import type { Listener, Pomelo } from '#net/Pomelo';
import { isCurrent } from '#session/features';

/** Hands the server's pushes to the screens that show their effect. One that nobody can show is dropped. */
export class CommonProxy extends BaseProxy {
  /** The client that has the listeners. */
  private _listeningPomelo: Pomelo | null = null;
  private readonly listeners: Record<string, Listener> = {
    onTaskFinish: (task) => {
      if (isCurrent('Home')) tell('Home', GameConst.COMMON_TASK_FINISH, task);
      if (isCurrent('Explore')) tell('Explore', GameConst.COMMON_TASK_FINISH, task);
    },
    onTask: (task) => tell('Explore', GameConst.COMMON_TASK_PROMOTE, task),
    onSurrender: (gold) => this.applyFunc(GameConst.COMMON_SURRENDER, gold),
    onBetrayed: ({ city, union }) => tell('Home', GameConst.HOME_CITY_BETRAY, city, union),
    onRobGold: (loss) => this.applyFunc(GameConst.COMMON_ROB_GOLD, loss),
    onAssign: () => this.refreshPartners(),
    // Only a strict true refreshes the fighters; the partner screen is refreshed either way.
    onAssignReturn: ({ isFight }) => {
      this.refreshPartners();
      if (isFight === true) this.applyFunc(GameConst.COMMON_REFRESH_FIGHTER);
    },
  };

  override detectPomeloMsg(): void {
    const { pomelo } = App;
    // A second call with the same client must do nothing, or each push would be handled twice.
    if (!pomelo || pomelo === this._listeningPomelo) return;
    this.removePomeloMsg();
    this._listeningPomelo = pomelo;
    for (const [push, listener] of Object.entries(this.listeners)) pomelo.on(push, listener);
  }

  removePomeloMsg(): void {
    // Works because the table is built once: off gets the very functions that on was given.
    for (const [push, listener] of Object.entries(this.listeners)) this._listeningPomelo?.off(push, listener);
    this._listeningPomelo = null;
  }

  private refreshPartners(): void {
    if (isCurrent('Partner')) tell('Partner', GameConst.PARTNER_REFRESH_ALL);
  }
}
