import { afterEach, beforeEach, type MockInstance, vi } from 'vitest';
import { AlertWin } from '#common/AlertWin';
import { ControllerConst } from '#consts/ControllerConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import type { BaseScene } from '#framework/BaseScene';
import { LayerManager } from '#framework/LayerManager';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createVeteran } from './battles';
import { fakeClient } from './fakeClient';
import { playFrames } from './frames';
import { useGameScreens } from './gameScreens';
import { useGameTables } from './gameTables';
import { PlainController } from './PlainController';
import { tapAt } from './tap';

const team = (fields: CharRecord): CharRecord[] =>
  ['102010', '102011'].map((itemId) => ({ itemId, type: 'warrior', lv: 1, hp: 1, atk: 1, def: 0, ...fields }));

/** Opponents who lose at once, and such who win. */
export const weak = team({});
export const deadly = team({ hp: 9e9, atk: 9e6 });

/** How a fight is settled when the answer got lost. */
export const lost: Answer = { error: true, code: 500, timeout: true };

/** A way to fight, with its real scene and screens, before a server that gives the answers of the test in turn. */
export class ModeTrial {
  machine!: ManualPlatform;
  userInfo!: UserInfo;
  answers: Answer[] = [];
  /** What the server tells of the player's balances when it is asked for them: by name, or by the id of a thing. */
  stock: Answer = {};
  /** Takes the answers in place of the mode, when they come later. */
  keep: ((callback: AnswerCallback) => void) | null = null;
  /** The method and body of each question, and of what the server is only told about a fight. */
  asked: unknown[][] = [];
  /** What the hub was sent. */
  toHub!: MockInstance;

  constructor(
    private readonly name: keyof typeof SceneConsts & keyof typeof ControllerConst,
    Controller: new () => BaseController,
    Scene: new () => BaseScene,
  ) {
    const hub = new PlainController();
    App.ControllerManager.register(ControllerConst.Dispatch, hub);
    App.ViewManager.register(ViewConst.CommonAlert, new AlertWin(hub, LayerManager.UI_Popup));
    App.ControllerManager.register(ControllerConst[name], new Controller());
    vi.spyOn(console, 'warn').mockReturnValue();
    let restore: () => void;
    beforeEach(() => {
      [this.machine, restore] = ManualPlatform.install();
      this.toHub = vi.spyOn(hub, 'applyFunc').mockReturnValue(undefined);
      this.asked = [];
      this.answers = [];
      this.stock = {};
      this.keep = null;
      const client = fakeClient((route, body: { itemId?: string }, callback) => {
        const method = route.split('.')[2];
        if (method === 'getCurrency') callback({ ...this.stock });
        else if (method === 'getPlayerItem') callback({ val: this.stock[body.itemId!] });
        else {
          this.asked.push([method, body]);
          if (this.keep) this.keep(callback);
          else callback(this.answers.shift() ?? {});
        }
      });
      const notify = (route: string, body: object) => {
        if (route.startsWith('city')) this.asked.push([route.split('.')[2], body]);
      };
      App.pomelo = Object.assign(client, { notify });
      this.userInfo = Object.assign(createVeteran(), { gold: 100 });
      App.SceneManager.register(SceneConsts[name], new Scene());
    });
    afterEach(() => {
      App.SceneManager.clear();
      App.ViewManager.closeAll();
      stage.removeChildren();
      this.toHub.mockRestore();
      restore();
    });
  }

  static async create(...args: ConstructorParameters<typeof ModeTrial>): Promise<ModeTrial> {
    await useGameScreens();
    useGameTables();
    return new ModeTrial(...args);
  }

  /** Runs the scene until the server has been asked so many times, and for a while after. */
  async fight(args: unknown[], questions = 1, whileMs = 3000): Promise<void> {
    this.enter(args);
    for (let i = 0; i < 400 && this.asked.length < questions; i++) {
      for (let j = 0; j < 10; j++) await Promise.resolve();
      this.machine.advance(500);
      this.endStories();
    }
    playFrames(this.machine, whileMs);
    this.endStories();
    playFrames(this.machine, 600);
  }

  enter(args: unknown[]): void {
    App.SceneManager.runScene(SceneConsts[this.name], this.userInfo, ...args);
  }

  /** Lets the time pass frame by frame, with room for figures to load. */
  async pass(ms: number): Promise<void> {
    for (let left = ms; left > 0; left -= 200) {
      for (let j = 0; j < 10; j++) await Promise.resolve();
      playFrames(this.machine, Math.min(left, 200));
    }
  }

  shown<Name extends keyof ComponentMap>(name: Name): ComponentMap[Name] | undefined {
    return stage.children.findLast(({ label }) => label === name) as ComponentMap[Name] | undefined;
  }

  private endStories(): void {
    while (this.shown('cmpDrama')) tapAt(320, 300);
  }
}
