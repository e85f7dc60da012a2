import type { BaseCombatView } from '#battle/BaseCombatView';
import type { BattleHud } from '#battle/BattleHud';
import type { UIComponent } from '#ui/UIComponent';

/** The parts of a battle panel around the field. */
export class PanelHud implements BattleHud {
  constructor(
    protected readonly battle: BaseCombatView,
    protected readonly panel: UIComponent,
  ) {}

  initTask(): void {}
  refreshTaskProgress(): void {}
  taskPromote(): void {}
  taskFinish(): void {}
  showTaskBarOp(): void {}
  hideTaskBarOp(): void {}
  updateDefeatEnemyTask(): void {}

  setAllEquipment(): void {}
  setEquipment(): void {}
  setAmulet(): void {}
  refreshAmulet(): void {}
  showAmuletTip(): void {}
  showPartner(): void {}

  enableLottery(): void {}
  setLotteryVal(): void {}
  showLotteryRstItem(): void {}
  setLotteryLv(): void {}

  refreshName(): void {}
  refreshExp(): void {}
  refreshLv(): void {}
  setChatMsg(): void {}
  showPlayer(): void {}

  showRightCoin(): void {}
  showRightSoul(): void {}

  close(): void {}
}
