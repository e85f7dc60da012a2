/*
 * Answers the battle's calls for the panel around the field and hands most of them on to the task
 * bar, the gear slots, the lottery buttons or the header. What it does itself is the flight of
 * coins and souls from fallen enemies to their counters. Such a flight starts after a delay on the
 * battle's own time, and the message to refresh a counter goes out when the flight calls back.
 * Gold shown in the header is counted to a total that is worked out here or handed in.
 */
import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import type { BattleHud, TaskRecord } from '#battle/BattleHud';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { GearSlots } from '#battle/hud/GearSlots';
import { LotteryButtons } from '#battle/hud/LotteryButtons';
import { TaskBar } from '#battle/hud/TaskBar';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import type { MainHeader } from '#display/MainHeader';
import { UIUtils } from '#display/UIUtils';
import { Ease, isTweening, tween } from '#engine/tween';
import type { PreviewMessage } from '#framework/chatPreview';
import { showLevel } from '#framework/levelBar';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UINode } from '#ui/UINode';

/** What an enemy leaves comes out of it when it has fallen, and what it was made of has flown away. */
const FALL_MS = 600;
const SOUL_FRAMES = 25;
/**
 * Up and down again at 50 ms each, so one jump lasts 100 ms.
 */
const TICK = { size: 1.3, ms: 50 };

/** The parts of the battle panel around the field. */
export class PanelHud implements BattleHud {
  private readonly tasks: TaskBar;
  private readonly slots: GearSlots;
  private readonly lottery: LotteryButtons;

  /**
   * The task bar and the lottery buttons set their tap handlers while they are made. Gear slots
   * react to taps only after setAmulet(), setHorse() or showPartner() has been called.
   */
  constructor(
    private readonly battle: BaseCombatView,
    private readonly panel: ComponentMap['panelBattle'],
    private readonly header: MainHeader,
  ) {
    this.tasks = new TaskBar(battle, panel.get('cmpTask'));
    this.slots = new GearSlots(battle, panel.get('cmpItemList'), panel.get('cmpPartner'));
    this.lottery = new LotteryButtons(battle, panel);
  }

  // ---- Task

  initTask(task?: TaskRecord | null): void {
    this.tasks.show(task);
  }

  refreshTaskProgress(current: number, max: number, finished: boolean): void {
    this.tasks.showProgress(current, max, finished);
  }

  /**
   * Whether the task is finished follows from the numbers here: 5 of 5 is, 4 of 5 isn't.
   */
  taskPromote(taskId: string, max: number, current: number): void {
    this.tasks.promote(taskId, max, current);
  }

  /**
   * Finished whatever the numbers say, so even 4 of 5 gets the finish mark.
   */
  taskFinish(taskId: string, max: number, current: number): void {
    this.tasks.promote(taskId, max, current, true);
  }

  showTaskBarOp(): void {
    this.tasks.slideIn();
  }

  hideTaskBarOp(): void {
    this.tasks.slideOut();
  }

  updateDefeatEnemyTask(): void {
    this.tasks.countEnemy();
  }

  // ---- Gear and partners

  setAllEquipment(equipments: Record<string, AccessoryInfo>): void {
    this.slots.showAll(equipments);
  }

  setEquipment(item: AccessoryInfo, upgraded: boolean): void {
    this.slots.show(item, upgraded);
  }

  /**
   * Unlike refreshAmulet(), this also makes the slot react to taps, and it leaves the horse alone.
   */
  setAmulet(): void {
    this.slots.setAmulet();
  }

  /** The horse has its place beside the amulet. */
  refreshAmulet(): void {
    this.slots.showAmulet();
    this.setHorse(this.battle._userInfo.horse);
  }

  showAmuletTip(flag: boolean): void {
    this.slots.setAmuletTip(flag);
  }

  showPartner(team: JoinerInfo[]): void {
    this.slots.showPartners(team);
  }

  setHorse(horse: AccessoryInfo | null): void {
    this.slots.setHorse(horse);
  }

  showTeamTip(): void {
    this.slots.showTeamTip();
  }

  // ---- Lottery

  enableLottery(flag: boolean): void {
    this.lottery.enable(flag);
  }

  setLotteryVal(count: number): void {
    this.lottery.setCount(count);
  }

  showLotteryRstItem(item: AccessoryInfo): void {
    this.lottery.showDrawn(item);
  }

  setLotteryLv(level: number, upgrading: boolean): void {
    this.lottery.setLevel(level, upgrading);
  }

  // ---- Header

  refreshName(name: string): void {
    this.header.refreshName(name);
  }

  refreshExp(): void {
    this.header.refreshExp();
  }

  /**
   * Writes level and experience as they are handed in, without a look at the user info.
   */
  refreshLv(level: number, exp: number): void {
    const avatar = this.entry.get('cmpAvatar');
    avatar.get('txtLv').text = `${level}级`;
    showLevel(avatar.get('progExp'), level, exp);
  }

  setChatMsg(message: PreviewMessage): void {
    this.header.showChatMsg(message);
  }

  /**
   * The user info must be filled before this call, since header, partner tip and horse are all
   * read from it.
   */
  showPlayer(): void {
    const { _userInfo } = this.battle;
    this.header.open(_userInfo);
    this.header.showPartnerTip(_userInfo.charUpdate === 1);
    this.setHorse(_userInfo.horse);
  }

  /** Counts to what the player has with the amount, or without it. */
  setGold(amount: number, sign: number): void {
    // With 500 in the user info and an amount of 30, a sign of 1 counts to 530 and any other sign
    // to 470. The user info itself isn't changed here.
    UIUtils.setGoldEffe(this.entry.get('cmpCurrency'), this.battle._userInfo.gold + (sign === 1 ? amount : -amount));
  }

  /**
   * Here the gold is already the new total, so nothing is added to what the player has.
   */
  fetchSellBonus({ gold }: { gold: number }): void {
    UIUtils.setGoldEffe(this.entry.get('cmpCurrency'), gold);
  }

  showLeader(): void {
    this.battle.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_LEADER);
  }

  showTask(): void {
    this.battle.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_TASK);
  }

  // ---- What fallen enemies leave

  showRightCoin(x: number, y: number, count: number): void {
    const purse = this.entry.get('cmpCurrency').get('cmpGold').get('n0');
    // Measured on the stage when the enemy falls, not when the coins set off.
    const goal = centreOf(purse);
    // They fall behind all who still fight.
    const { _battleSprite: field, gameEffectLayer: sky, time } = this.battle;
    // Asked for at once, before the delay, and handed through to the flight; the souls do the
    // same.
    const taken = this.battle.untilTaken();
    const arrive = () => {
      // Sent when the flight calls back, so the number changes together with the jump of the
      // purse.
      UIUtils.sendApplyFunc(GameConst.COMMON_REFRESH_CURRENCY);
      tick(purse);
    };
    // The coins fly inside the field, which can be moved or scaled against the stage, so both ends
    // are converted to its coordinates. The souls fly in the effect layer instead and take their
    // points as they are.
    const [from, to] = [field.toLocal({ x, y }), field.toLocal(goal)];
    // The wait runs on the battle's time rather than on a timer of its own.
    time.after(FALL_MS, () => EffeUtils.showCoin(from, field, count, to, arrive, null, [], sky, taken));
  }

  showRightSoul(x: number, y: number): void {
    const goal = centreOf(this.panel.get('btnLottery').get('txtVal'));
    const { gameEffectLayer, time } = this.battle;
    const taken = this.battle.untilTaken();
    const take = () => {
      const catching = this.panel.get('mcGetSoul');
      // The guide shows a new player the lottery later.
      catching.visible = this.panel.get('btnLottery').visible;
      // Frames count from 0, so the last of 25 is 24. The clip hides itself at its end and is made
      // visible again by the next soul.
      catching.play(1, 0, SOUL_FRAMES - 1, () => (catching.visible = false));
      UIUtils.sendApplyFunc(GameConst.COMMON_REFRESH_LOTTERY);
    };
    time.after(FALL_MS, () => EffeUtils.showSoul({ x, y }, gameEffectLayer, goal, take, null, [], taken));
  }

  /**
   * Tasks and lottery have tweens that may still be running; the gear slots start none themselves.
   */
  close(): void {
    this.tasks.close();
    this.lottery.close();
  }

  private get entry(): ComponentMap['mainHeader'] {
    return this.panel.get('cmpEntry');
  }
}

/** It jumps a little with what falls into it. */
function tick(counter: UINode): void {
  // Several coins may land within one jump. Those that come during it are passed over, as a second
  // tween on the same scale would fight with the first.
  if (isTweening(counter)) return;
  // Scaling starts from the origin, so it goes to the middle; otherwise the purse would grow away
  // from its upper left corner.
  counter.origin.set(counter.width / 2, counter.height / 2);
  tween(counter).to({ scale: TICK.size }, TICK.ms, Ease.sineOut).to({ scale: 1 }, TICK.ms, Ease.sineIn);
}

/** On the stage. */
function centreOf(part: UINode): PointData {
  // A box at x 100 with a width of 40 has its middle at 120.
  const { x, y, width, height } = part.stageBox();
  return { x: x + width / 2, y: y + height / 2 };
}
