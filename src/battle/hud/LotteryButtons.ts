/*
 * Controls the draw button, its level button and the drawn item that flies up from them. A draw
 * runs in a chain: the flame grows, the item rises above the button, a clip bursts there, and then
 * all returns to rest and the battle opens the item's window. The item under way is kept as a mark
 * for the whole chain, so that a clip that ends late can tell whether it still matters. Closing
 * stops the tweens and clears that mark.
 */
import type { BaseCombatView } from '#battle/BaseCombatView';
import { McType } from '#consts/McType';
import { arrivedOf } from '#display/onTheWay';
import { resources } from '#engine/ResourceStore';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import { BaseMc } from '#model/BaseMc';
import { McObject } from '#model/McObject';
import { EquipmentUtils } from '#rules/EquipmentUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { PACKAGE_ADDRESS } from '#ui/UIImage';

interface LotteryTable {
  equipment: Record<string, { price: number }>;
}

const MOVE_MS = 300;
const [LOW_FIRE, HIGH_FIRE] = [20, 120];

/** The draw button with its flame, its level, and the item that rises from it. */
export class LotteryButtons {
  /** The item that rises, as long as the screen shows. */
  private rising: AccessoryInfo | null = null;
  /** Draws that are left. */
  _lottery: number | null = null;

  constructor(
    private readonly battle: BaseCombatView,
    private readonly panel: ComponentMap['panelBattle'],
  ) {
    const [draw, level] = [panel.get('btnLottery'), panel.get('btnLotteryLv')];
    draw.onTap = () => battle.slot();
    level.onTap = () => battle.slotLv();
    panel.get('btnAutoLottery').onTap = () => battle.slotAuto();
    // It burns upwards, as high as it is let.
    const fire = draw.get('mcFire');
    // The anchor at the lower edge, together with the place at the button's bottom, makes a
    // greater height grow upwards and leaves the foot of the flame where it is.
    fire.setAnchor(0, 1);
    fire.place(draw.width, draw.height);
    fire.placement = null;
    const drawn = panel.get('cmpLotteryRst');
    drawn.setAnchor(0.5);
    drawn.place(panel.width, panel.height);
  }

  enable(flag: boolean): void {
    this.panel.get('btnLottery').touchable = flag;
  }

  /**
   * The full count is kept here, while the text shows what arrivedOf() makes of it.
   */
  setCount(count: number): void {
    this._lottery = count;
    this.panel.get('btnLottery').get('txtVal').text = arrivedOf('lottery', count);
  }

  setLevel(level: number, upgrading: boolean): void {
    const button = this.panel.get('btnLotteryLv');
    button.get('txtLv').text = level;
    button.get('imgUpgrding').visible = upgrading;
    const { gold, lotteryLv } = this.battle._userInfo;
    // The price is looked up by the level in the user info, not by the one handed in. A level
    // without a row in the table has no price and so gets no badge, however much gold there is.
    const price = resources.get<LotteryTable>('slot_json')?.equipment[lotteryLv]?.price;
    button.get('imgTip').visible = !upgrading && price !== undefined && gold >= price;
  }

  showDrawn(item: AccessoryInfo): void {
    const fire = this.panel.get('btnLottery').get('mcFire');
    this.rising = item;
    // The clip is asked for while the flame still grows, 300 ms before the item starts to rise.
    McObject.prepare(McType.LOTTERY, clipOf(item));
    fire.height = LOW_FIRE;
    tween(fire)
      .to({ height: HIGH_FIRE }, MOVE_MS)
      .call(() => void this.raise(item));
  }

  /**
   * Both tweens have to stop before rest() puts things back, or they would go on moving the flame
   * and the item afterwards.
   */
  close(): void {
    stopTweens(this.panel.get('btnLottery').get('mcFire'));
    stopTweens(this.panel.get('cmpLotteryRst'));
    this.rest();
  }

  private async raise(item: AccessoryInfo): Promise<void> {
    const { battle, panel } = this;
    const quality = item.quality || 1;
    const [drawn, button] = [panel.get('cmpLotteryRst'), panel.get('btnLottery')];
    App.SoundManager.playEffect('boom', 1, 2);
    Object.assign(drawn, { visible: true, alpha: 0 });
    Object.assign(drawn.get('mcLottery'), { visible: true, alpha: 1, playing: true });
    drawn.icon = PACKAGE_ADDRESS + item.itemId;
    EquipmentUtils.showItemQualityBg(drawn.get('loadBg'), quality);
    // Two button heights above the button: with y at 1000 and a height of 100, the item stops at
    // 800.
    const top = button.y - 2 * button.height;
    tween(drawn)
      .to({ alpha: 1, y: top }, MOVE_MS, Ease.circInOut)
      .call(() => {
        drawn.get('mcLottery').visible = false;
        const at = { x: button.x + button.width / 2, y: top };
        const end = () => {
          // After close(), or once another item rises, the end of this clip must neither reset the
          // button nor open a window.
          if (this.rising !== item) return;
          // Rest comes before the window, so the item is hidden and the button touchable by the
          // time the battle takes over.
          this.rest();
          battle.showEquipmentItemWin(item);
        };
        const { gameEffectLayer } = battle;
        void BaseMc.playByTimes(McType.LOTTERY, clipOf(item), at.x, at.y, 1, 1, 1, gameEffectLayer, end);
      });
  }

  /** The item goes back behind the button, which can be tapped again. */
  private rest(): void {
    this.rising = null;
    const [drawn, button] = [this.panel.get('cmpLotteryRst'), this.panel.get('btnLottery')];
    drawn.visible = false;
    drawn.get('mcLottery').playing = false;
    // The item is anchored at its middle, hence half its height: with the button at 1000 and an
    // item 100 high, it waits at 950.
    drawn.y = button.y - drawn.height / 2;
    button.get('mcFire').height = LOW_FIRE;
    this.enable(true);
  }
}

/**
 * A quality of 0 or a missing one falls back to 1, so the name is then lottery1. showDrawn() and
 * raise() both take the name from here and so prepare and play the same clip.
 */
const clipOf = ({ quality }: AccessoryInfo) => `lottery${quality || 1}`;
