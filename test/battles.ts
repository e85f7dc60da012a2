import { readFileSync } from 'node:fs';
import type { Container } from 'pixi.js';
import { BaseCombatView } from '#battle/BaseCombatView';
import { BattleController } from '#battle/BattleController';
import { BossFightView } from '#battle/BossFightView';
import { DuelView } from '#battle/DuelView';
import { GameConst } from '#consts/GameConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { usePlatform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { LayerManager } from '#framework/LayerManager';
import type { CharRecord } from '#model/CharRecord';
import { JoinerDisplay } from '#model/JoinerDisplay';
import { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import { type UserData, UserinfoUtils } from '#rules/UserinfoUtils';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { pictureFile } from '#test/pictureFile';

/** Starts the fight when the player's side stands, and writes down how it ends. */
export class TestController extends BattleController {
  view!: BaseCombatView;
  readonly outcomes: ('won' | 'lost')[] = [];

  constructor(readonly onEnd: (controller: TestController) => void = () => {}) {
    super();
    this.registerFunc(GameConst.COMMON_BATTLE_SUCCESS, () => this.end('won'));
    this.registerFunc(GameConst.COMMON_BATTLE_FAIL, () => this.end('lost'));
  }

  begin(userInfo: UserInfo): void {
    this.userInfo = userInfo;
    this.startFight();
  }

  private end(outcome: 'won' | 'lost'): void {
    this.outcomes.push(outcome);
    this.onEnd(this);
  }
}

// biome-ignore lint/suspicious/noExplicitAny: TypeScript wants it so of what a mixin extends
type Fight = abstract new (...args: any[]) => BaseCombatView;

/** The same fight without anything to see, begun and written down by a `TestController`. */
function unseen<View extends Fight>(View: View) {
  abstract class UnseenFight extends View {
    declare protected _controller: TestController;

    override createBg(): void {}

    override inited(): void {
      this._controller.begin(this._userInfo);
    }

    get outcomes(): string[] {
      return this._controller.outcomes;
    }
  }
  return UnseenFight;
}

export class TestBattle extends unseen(BaseCombatView) {
  constructor(controller = new TestController()) {
    super(controller, LayerManager.UI_Main);
    controller.view = this;
  }

  override open(userInfo: UserInfo, monsters: CharRecord[]): void {
    void this.build(userInfo, 'city001', () => [
      this.createLeft(),
      this.createLeader(),
      this.createRight(monsters),
      this.showSkill(userInfo.leader?.skills ?? []),
    ]);
  }
}

export class TestDuel extends unseen(DuelView) {
  constructor(controller = new TestController()) {
    super(controller, LayerManager.UI_Main);
    controller.view = this;
  }

  override open(userInfo: UserInfo, opponents: CharRecord[]): void {
    this.openDuel(userInfo, 'city051', this.getPvpLimitedTeam(opponents), 'rival', 'arena');
  }
}

export class TestBossFight extends unseen(BossFightView) {
  constructor(controller = new TestController()) {
    super(controller, LayerManager.UI_Main);
    controller.view = this;
  }

  override open(userInfo: UserInfo, monsters: CharRecord[]): void {
    void this.build(userInfo, 'city003', () => [this.createLeft(), this.createLeader(), this.createRight(monsters)]);
  }
}

/** The stand-in server's player with a leader and three partners. */
export function createVeteran(): UserInfo {
  const { formation } = JSON.parse(readFileSync('standin/server/players/veteran.json', 'utf8')) as {
    formation: UserData;
  };
  const userInfo = new UserInfo();
  UserinfoUtils.refreshUserData(userInfo, formation);
  return userInfo;
}

/** Monsters that last for a while against the veteran. */
export function createWave(count: number, fields: CharRecord = {}): CharRecord[] {
  const jobs = ['warrior', 'archer', 'enchanter', 'wizard'];
  return Array.from({ length: count }, (_, i) => ({
    itemId: String(100001 + i),
    type: jobs[i % jobs.length],
    lv: 60,
    quality: 5,
    hp: 60000,
    atk: 2500,
    def: 4000,
    agility: 200,
    ...fields,
  }));
}

/** Opens the battle as the view registry does, and lets both sides come. */
export async function openBattle(
  battle: TestBattle | TestDuel | TestBossFight,
  userInfo: UserInfo,
  enemies: CharRecord[],
): Promise<void> {
  battle.initData();
  battle.open(userInfo, enemies);
  await new Promise(setImmediate);
}

/** Makes chance always fall out the same. */
export function useSeed(seed = 1): void {
  let state = seed;
  usePlatform({
    random: () => {
      state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
      return state / 2 ** 32;
    },
  });
}

/**
 * Gives every figure the same plain bone, enough to play and to stand somewhere, and every clip 200 ms of nothing. It may
 * move in more ways.
 */
export function useFigures(height = 400, width = 200, further: object = {}): void {
  const animations = { Attack: {}, Skill1: {}, idle: {}, Dead: {}, run: {}, walk: {}, ...further };
  const files = {
    ...{ skeleton: { width, height }, bones: [{ name: 'root' }], animations },
    ...{ res: { a: { x: 0, y: 0, w: 4, h: 4 } }, mc: { any: { frameRate: 20, frames: [{ res: 'a', duration: 4 }] } } },
  };
  usePlatform({
    loadText: async (url) => (url.endsWith('.json') ? JSON.stringify(files) : 'page.png\nsize: 8, 8'),
    loadImage: async () => pictureFile(8, 8),
  });
}

/** Shows fights on the stage, as the player sees them. Gives the machine on which they run, and what puts all back. */
export async function showFights(): Promise<[machine: ManualPlatform, restore: () => void]> {
  await useGameScreens();
  useGameTables();
  const [machine, restore] = ManualPlatform.install();
  useSeed();
  useFigures();
  stage.addChild(LayerManager.UI_Main);
  JoinerInfo.display = new JoinerDisplay(() => {});
  return [
    machine,
    () => {
      JoinerInfo.display = null;
      stage.removeChildren();
      restore();
    },
  ];
}

/** With all that is below it. */
export const countObjects = (object: Container): number =>
  object.children.reduce((sum, child) => sum + countObjects(child), 1);
