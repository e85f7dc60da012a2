import { afterEach, beforeEach, vi } from 'vitest';
import type { ClanRole } from '#consts/ClanRole';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import type { Handler } from '#framework/Messages';
import { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import type { Listener, Pomelo } from '#net/Pomelo';
import { ClanController } from '#social/clan/ClanController';
import { ClanScene } from '#social/clan/ClanScene';
import { fakeClient } from '#test/fakeClient';
import { playFrames } from '#test/frames';
import { PlainController } from '#test/PlainController';
import type { UIComponent } from '#ui/UIComponent';

interface Question {
  method: string;
  // biome-ignore lint/suspicious/noExplicitAny: each route has fields of its own
  body: any;
  callback: AnswerCallback;
}

/** A player in a clan whose server answers when and what the test wants. */
export class ClanBench {
  readonly hub: BaseController;
  readonly clan: ClanController;
  readonly userInfo = new UserInfo();
  /** All questions, and those that wait for their answer. */
  readonly asked: Question[] = [];
  private readonly listeners = new Map<string, Listener>();

  constructor() {
    const { ControllerManager, SceneManager } = App;
    // The first of a file stays.
    ControllerManager.register(ControllerConst.Dispatch, new PlainController());
    this.hub = ControllerManager.getController(ControllerConst.Dispatch)!;
    if (!ControllerManager.isExists(ControllerConst.Clan)) {
      ControllerManager.register(ControllerConst.Clan, new ClanController());
    }
    this.clan = ControllerManager.getController<ClanController>(ControllerConst.Clan)!;
    this.connect();
    SceneManager.register(SceneConsts.Clan, new ClanScene());
    Object.assign(this.userInfo, { id: 'me', gold: 20_000 });
  }

  /** A new connection, on which nothing has been asked. */
  connect(): void {
    this.asked.length = 0;
    const client = fakeClient((route, body, callback) => {
      this.asked.push({ method: route.split('.')[2], body, callback });
    });
    const on = (event: string, listener: Listener) => this.listeners.set(event, listener);
    App.pomelo = Object.assign(client, { on, off: () => {} }) as unknown as Pomelo;
    App.connected = true;
    this.clan.onServerClient();
  }

  /** Runs the clan's scene, without the questions that its opening brings. */
  enter(role: number, clan: object = { name: '青云', level: 3 }): void {
    App.SceneManager.runScene(SceneConsts.Clan, this.userInfo, clan, { joined: true, role });
  }

  leave(): void {
    App.ViewManager.closeAll();
    this.clan.onAccountChange();
    App.EasyLoading.hideLoading();
    App.SceneManager.leave();
    stage.removeChildren();
  }

  /** Answers the oldest open question of that name. */
  answer(method: string, data: object = {}, answer: Answer = { code: 200 }): void {
    const index = this.asked.findIndex((question) => question.method === method);
    if (index < 0) throw new Error(`nobody has asked for ${method}`);
    const [{ callback }] = this.asked.splice(index, 1);
    callback({ data, ...answer });
  }

  refuse(method: string, code: number): void {
    this.answer(method, {}, { code, error: true });
  }

  /** The answer is lost on its way. */
  lose(method: string): void {
    this.answer(method, {}, { code: 500, error: true, timeout: true });
  }

  open(method: string): Question[] {
    return this.asked.filter((question) => question.method === method);
  }

  push(event: string, data: object): void {
    this.listeners.get(event)!.call(App.pomelo!, data);
  }

  tell<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.clan.applyFunc(message, ...args);
  }

  /** The window or panel on the stage. */
  shown<Window extends UIComponent>(name: string): Window | undefined {
    return stage.children.findLast(({ label }) => label === name) as Window | undefined;
  }

  showHall(): void {
    this.tell(GameConst.CLAN_SHOW_HALL);
  }
}

interface ClanVisit {
  machine: ManualPlatform;
  bench: ClanBench;
  /** What toasts say. */
  tips: string[];
  /** What windows of rewards show. */
  gains: unknown[];
}

/** A player of that role on the clan's screen, anew for each test of the file. */
export function visitClan(role: ClanRole): ClanVisit {
  const visit = {} as ClanVisit;
  let restore: () => void;
  beforeEach(() => {
    [visit.machine, restore] = ManualPlatform.install();
    const bench = new ClanBench();
    Object.assign(visit, { bench, tips: [], gains: [] });
    vi.spyOn(bench.clan.view, 'showTip').mockImplementation((text) => void visit.tips.push(text));
    bench.hub.registerFunc(GameConst.DISPATCH_SHOW_BONUS, (rewards) => void visit.gains.push(...rewards));
    bench.enter(role);
    playFrames(visit.machine, 20);
    bench.answer('listWarehouse', { membership: { joined: true, role } });
  });
  afterEach(() => {
    visit.bench.leave();
    vi.restoreAllMocks();
    restore();
  });
  return visit;
}
