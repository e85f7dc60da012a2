import type { PreviewMessage } from '#framework/chatPreview';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { JoinerInfo } from '#model/JoinerInfo';

/** A task as the server sends it. */
export interface TaskRecord {
  type: string;
  taskId: string;
  id: string;
  /** The count to reach, and the one reached. */
  val: number;
  curVal: number;
  isFinished: number;
  /** 1 once its reward is claimed. */
  isBonus: number;
  bonus: { itemId: string; val: number }[];
}

/** What stands around the battlefield. A part that the panel lacks is passed over. */
export interface BattleHud {
  initTask(task?: TaskRecord | null): void;
  refreshTaskProgress(current: number, max: number, finished: boolean): void;
  taskPromote(taskId: string, max: number, current: number): void;
  taskFinish(taskId: string, max: number, current: number): void;
  showTaskBarOp(tasks?: TaskRecord[]): void;
  hideTaskBarOp(): void;
  /** An enemy has fallen. */
  updateDefeatEnemyTask(): void;

  setAllEquipment(equipments: Record<string, AccessoryInfo>): void;
  setEquipment(item: AccessoryInfo, upgraded: boolean): void;
  setAmulet(): void;
  refreshAmulet(): void;
  showAmuletTip(flag: boolean): void;
  showPartner(team: JoinerInfo[]): void;

  enableLottery(flag: boolean): void;
  setLotteryVal(count: number): void;
  showLotteryRstItem(item: AccessoryInfo): void;
  setLotteryLv(level: number, upgrading: boolean): void;

  refreshName(name: string): void;
  refreshExp(): void;
  refreshLv(level: number, exp: number): void;
  setChatMsg(message: PreviewMessage): void;
  /** Gold, diamonds, avatar and horse of the player. */
  showPlayer(): void;

  /** What a fallen enemy leaves flies to its counter. The points are those of the stage. */
  showRightCoin(x: number, y: number, count: number): void;
  showRightSoul(x: number, y: number): void;

  /** Stops all that moves in it. */
  close(): void;
}
