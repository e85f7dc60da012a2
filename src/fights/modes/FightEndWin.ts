import type { BattleController } from '#battle/BattleController';
import { ControllerConst } from '#consts/ControllerConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { SpineType } from '#consts/SpineType';
import { showRewards } from '#display/rewardList';
import { shineTitle } from '#display/shineTitle';
import { TimedButton } from '#display/TimedButton';
import { pictureMemory } from '#engine/pictureMemory';
import { after } from '#engine/timers';
import { Ease, tween } from '#engine/tween';
import { LEAP, ResultScene } from '#fights/modes/ResultScene';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { Handler } from '#framework/Messages';
import type { BonusItem } from '#model/BonusItem';
import { SpineObject } from '#model/SpineObject';
import { SpineSprite } from '#model/SpineSprite';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { loadPicture } from '#ui/pictures';
import { createComponent } from '#ui/screens';
import type { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';
import type { UIImage } from '#ui/UIImage';
import type { UIList } from '#ui/UIList';

/** Above the middle of its place. */
const FIGURE_RISE = 32;
/** Behind the player's leader the sign of the result is so much larger. */
const SIGN_SIZE = 2;
/** So far beside the middle lies the broken weapon when whoever has lost stands on the other side. */
const BROKEN_ASIDE = 54;
/** One picture of each sheet. */
const PICTURES = ['resultGround', 'strokeRed'];
const SERVE = { everyMs: 70, ms: 260 };

/**
 * Base of the windows that end a fight. A mode names its two components, which extend `fightWon` and `fightLost`, and
 * where their buttons lead. The window stays until the player is there: whatever fails on the way, he can tap again.
 */
export abstract class FightEndWin extends BaseWin {
  protected readonly isByHammer: boolean = false;
  private figure: SpineSprite | null = null;
  private scene: ResultScene | null = null;
  private readonly wait = new TimedButton();

  /** Loads what it shows while the player still sees how the fight ends. */
  static prepare(isWon: boolean): void {
    void SpineObject.prepare(SpineType.OTHER, isWon ? 'victory' : 'failure');
    for (const name of PICTURES) void loadPicture(name);
  }

  override close(...args: unknown[]): void {
    this.stopCountdown();
    super.close(...args);
    this.scene?.close();
    const { figure } = this;
    this.figure = null;
    // It fades with the window.
    after(GlobalCfg.TWEEN_TIME, () => {
      if (!figure?.destroyed) figure?.reclaim();
    });
  }

  protected showWon<Name extends keyof ComponentMap>(name: Name, rewards?: BonusItem[] | null): ComponentMap[Name] {
    const view = this.create(name, 'win', 'victory', 'imgVictory');
    const list = (view as ComponentMap['fightWon']).get('listItem');
    showRewards(list, rewards);
    // A second row needs room of its own.
    if (list.count > list.columns) view.height += list.scroll.contentHeight - list.height;
    shineTitle((view as ComponentMap['fightWon']).get('imgTitleShine'), this);
    return view;
  }

  protected showLost<Name extends keyof ComponentMap>(name: Name): ComponentMap[Name] {
    return this.create(name, 'fail', 'failure', 'imgFail');
  }

  /** The button acts by itself when the player does nothing for so many seconds. */
  protected goOnSoon(button: UIButton, seconds: number, act: () => void): void {
    button.onTap = () => {
      this.stopCountdown();
      act();
    };
    this.wait.start(button, seconds, act);
  }

  stopCountdown(): void {
    this.wait.stop();
  }

  /** Sends the player on by a message to the hub. Whoever chooses a way himself isn't sent on another. */
  protected leave<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.stopCountdown();
    this.applyControllerFunc(ControllerConst.Dispatch, message, ...args);
  }

  private create<Name extends keyof ComponentMap>(
    name: Name,
    music: string,
    figure: string,
    place: string,
  ): ComponentMap[Name] {
    const view = createComponent(name);
    this.replaceView(view);
    this.showFigure(figure, view.find<UIImage>(place)!);
    App.SoundManager.playBg(music, 1);
    this.showWin();
    if (this.leader) {
      this.scene ??= new ResultScene(this.isByHammer);
      this.scene.open(view, this.leader, figure === 'victory', () => {
        this.onShown();
        const list = view.find<UIList>('listItem');
        if (list) this.serve(list);
      });
    }
    return view;
  }

  /** The rewards leap up one after another. */
  private serve(list: UIList): void {
    for (let index = 0; index < list.count; index++) {
      const cell = list.cellAt(index);
      if (!cell) continue;
      cell.origin.set(cell.width / 2, cell.height / 2);
      cell.scale.set(0);
      tween(cell, this)
        .wait(index * SERVE.everyMs)
        .to({ scale: 1 }, SERVE.ms, Ease.backOut);
    }
  }

  /** Whose fight it was; without one nothing covers what lies behind. */
  protected get leader(): string | undefined {
    return (this._controller as Partial<BattleController>).userInfo?.leader?.itemId;
  }

  private showFigure(name: string, place: UIImage): void {
    const x = place.x + place.width / 2 + (this.leader && name === 'failure' ? BROKEN_ASIDE : 0);
    const y = place.y + place.height / 2 - FIGURE_RISE;
    const size = this.leader ? SIGN_SIZE : 1;
    const figure = new SpineSprite(SpineType.OTHER, name, x, y, size, size);
    this.figure = figure;
    const parent = place.parent as UIComponent;
    parent.addChildAt(figure, parent.getChildIndex(place));
    // The window may be fading already.
    const ifOpen = (act: () => void) => () => {
      if (figure === this.figure) act();
    };
    const rest = ifOpen(() => {
      void figure.playAction('idle');
      this.onWhole();
    });
    // Of his own weapon, if he has one.
    void figure.createSpine().then(() => {
      const skel = name === 'failure' ? figure.ske?.skel : undefined;
      if (!skel?.setSkin(this.leader ?? '')) skel?.setSkin('sword');
    });
    pictureMemory.whenSeen(
      ifOpen(() => {
        void figure.playAction(name, 1, rest);
        if (!this.leader || name !== 'failure') return;
        // It is broken already when whoever has lost comes with it.
        figure.scale.set(0);
        tween(figure).wait(LEAP.afterMs).to({ scale: LEAP.from }, 0).to({ scale: 1 }, LEAP.ms, Ease.backOut);
      }),
    );
  }

  /** Once the figure has come to rest. */
  protected onWhole(): void {}
}
