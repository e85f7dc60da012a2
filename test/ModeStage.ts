import { type MockInstance, vi } from 'vitest';
import { AlertWin } from '#common/AlertWin';
import { ControllerConst } from '#consts/ControllerConst';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import type { Pomelo } from '#net/Pomelo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createVeteran } from './battles';
import { playFrames } from './frames';
import { PlainController } from './PlainController';

const hub = new PlainController();

/** Where a test plays a mode: the server answers as it is told, and the hub only writes down where the player wants to go. */
export class ModeStage {
  readonly machine: ManualPlatform;
  readonly userInfo: UserInfo = Object.assign(createVeteran(), { gold: 100 });
  readonly toHub: MockInstance;
  /** What comes next from the server; while there is nothing it doesn't answer. */
  answers: Answer[] = [];
  asked: unknown[][] = [];
  /** The questions without an answer. */
  open: AnswerCallback[] = [];
  private readonly restore: () => void;

  constructor() {
    [this.machine, this.restore] = ManualPlatform.install();
    App.ControllerManager.register(ControllerConst.Dispatch, hub);
    App.ViewManager.register(ViewConst.CommonAlert, new AlertWin(hub, LayerManager.UI_Popup));
    this.toHub = vi.spyOn(hub, 'applyFunc').mockReturnValue(undefined);
    App.pomelo = {
      requestBounded: (route: string, body: object, _: number, callback: AnswerCallback) => {
        this.asked.push([route.split('.')[2], body]);
        if (this.answers.length) callback(this.answers.shift()!);
        else this.open.push(callback);
      },
    } as unknown as Pomelo;
  }

  leave(): void {
    App.SceneManager.clear();
    App.ViewManager.closeAll();
    stage.removeChildren();
    this.toHub.mockRestore();
    this.restore();
  }

  /** Lets figures load and time pass until it is over, and what shows then has come to rest. */
  async play(isOver: () => boolean): Promise<void> {
    for (let i = 0; i < 240 && !isOver(); i++) await this.pass(500);
    await this.pass(600);
  }

  async pass(ms: number): Promise<void> {
    for (let j = 0; j < 10; j++) await Promise.resolve();
    playFrames(this.machine, ms);
  }

  shown<Name extends keyof ComponentMap>(name: Name): ComponentMap[Name] | undefined {
    return stage.children.findLast(({ label }) => label === name) as ComponentMap[Name] | undefined;
  }
}
