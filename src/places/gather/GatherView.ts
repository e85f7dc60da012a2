/*
 * Shows the cave and runs its search: a press fills the ring for a second, the altar tears open, a
 * clip plays, and then the controller is told to ask. The phase guards this path, so that touches
 * that come too early or too late change nothing. The controller ends it through finishCheck and
 * hands over the finds, which burst from the altar while coins carry their gold to the purse.
 * Until those arrive, the purse shows the profile's gold less what is still coming.
 */
import type { Sprite } from 'pixi.js';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { PropId } from '#consts/PropId';
import { UIUtils } from '#display/UIUtils';
import { Ease, stopTweens, tween } from '#engine/tween';
import { BasePanel } from '#framework/BasePanel';
import type { BonusItem } from '#model/BonusItem';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { Altar } from '#places/gather/Altar';
import { HoldRing } from '#places/gather/HoldRing';
import { PurseCoins } from '#places/gather/PurseCoins';
import { toNumber } from '#rules/toNumber';
import { unpackReward } from '#rules/unpackReward';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UINode } from '#ui/UINode';

/**
 * Runs from left to right. Letting go leads from holding back to idle, and so does an answer that
 * allows another try; a late answer can lead to done from an earlier phase.
 */
type Phase = 'idle' | 'holding' | 'playing' | 'requesting' | 'done';

const HOLD_MS = 1000;
const CALM_MS = 300;
const MOST_FINDS = 5;
/** The full ring bursts, and the lantern goes out with it. */
const FULL = { ms: 260, scale: 1.9 };
/** The ring grows under the finger. */
const HELD_SCALE = 1.14;
/** Where the moon stands, as shares of the picture. It goes on shining when the cave gets dark. */
const MOON = { x: 0.4, y: 0.378 };
const SWELL = { scale: 1.3, ms: 110 };
const INVITATION = { scale: 1.06, halfMs: 600 };

/** The inside of a cave: holding the button searches it. */
export class GatherView extends BasePanel {
  declare protected _view: ComponentMap['panelGather'];
  protected override background = 'gather_bg';
  protected override standsAtFoot = true;
  private _phase: Phase = 'idle';
  private _city = '';
  private userInfo!: UserInfo;
  private readonly coins = new PurseCoins();
  /** Gold that was found and isn't in the purse yet. */
  private coming = 0;
  private altar!: Altar;
  private readonly ring = new HoldRing();
  private cave: Sprite | null = null;
  /**
   * The scale that the cave picture has already been given, counted from its fitted size.
   */
  private nearness = 1;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelGather');
    const altar = this._view.get('cmpAltar');
    // Middle across, and down at the lower edge of the panel, so that scaling makes the altar grow
    // upwards from there.
    altar.origin.set(altar.width / 2, this._view.height - altar.y);
    this._view.get('imgShade').blendMode = 'multiply';
    this._view.get('imgMoon').setAnchor(0.5);
    this.altar = new Altar(altar, this._view.get('imgShade'), (nearness) => this.approach(nearness));
    const button = this._view.get('btnCheck');
    const bar = button.get('progCheck');
    bar.addChild(this.ring).position.set(bar.width / 2, bar.height / 2);
    button.on('pointerdown', () => this.startHold());
    // A finger that slides off the button and is lifted elsewhere ends the hold too.
    for (const end of ['pointerup', 'pointerupoutside'] as const) button.on(end, () => this.cancelHold());
    this._view.opaque = true;
    this._view.on('pointerdown', () => {
      // A press on the button bubbles up to here after startHold has set the phase, so holding has
      // to be left out as well as idle.
      if (this._phase !== 'idle' && this._phase !== 'holding') this.altar.hurry();
    });
    this._view.get('btnExit').onTap = () =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_EXPLORE, this._city, true);
  }

  override open(userInfo: UserInfo, _gathers: object[], city: string): void {
    super.open();
    this._city = city;
    UIUtils.setEntryAvatar(this._view.get('cmpAvatar'), userInfo);
    this.userInfo = userInfo;
    // Gold still flying when the last cave was left would otherwise be missing from this purse.
    this.coming = 0;
    this.showPurse();
    this.resetCheck();
    this.altar.start();
    this.applyFunc(GameConst.GATHER_INITED);
  }

  override close(...args: unknown[]): void {
    // Also stops the tween of a running hold, which would otherwise start a search in a closed
    // view.
    this.showProgress(0);
    this._view.get('btnCheck').get('mcCheck').stop();
    this.altar.stop();
    this.coins.clear();
    super.close(...args);
  }

  /** Searched once and for all, or free for another try. */
  finishCheck(isOver: boolean): void {
    if (isOver) {
      this._phase = 'done';
      this.putOut();
      this.altar.rest(CALM_MS);
    } else {
      this.resetCheck();
      this.altar.calm(CALM_MS);
    }
  }

  /** What was found bursts out of the altar; then the player reads what it is. */
  showFinds(finds: BonusItem[] | undefined, done: (cells: UINode[]) => void): void {
    // Finds beyond the fifth are left out of the sum as well: no coin would ever bring their gold,
    // and the purse would stay short of it.
    const shown = readList(finds).slice(0, MOST_FINDS);
    // Must be set before anything lands. With 2000 booked and 2000 coming, the purse still shows
    // 0.
    this.coming = shown.reduce((sum, item) => sum + goldOf(item), 0);
    const land = (find: UINode, item: BonusItem) => {
      // Only gold is held back, so this brings new diamonds into view with the first find that
      // lands.
      this.showPurse();
      if (goldOf(item)) this.bringGold(goldOf(item), find);
    };
    this.altar.burst(shown, land, done);
  }

  /** The profile has it already; the purse fills with each coin that arrives. */
  private bringGold(gold: number, find: UINode): void {
    const { coins, _view } = this;
    const purse = _view.get('cmpCurrency').get('cmpGold');
    const icon = purse.get('n0');
    // Coins fly in the coordinates of their container, so it has to hang in the panel before these
    // points are worked out.
    const middleOf = (node: UINode) => coins.toLocal({ x: node.width / 2, y: node.height / 2 }, node);
    // Behind what still falls.
    _view.addChildAt(coins, _view.getChildIndex(find));
    icon.origin.set(icon.width / 2, icon.height / 2);
    coins.send(middleOf(find), middleOf(icon), (share) => {
      // Of 900 gold each of the nine coins brings 100.
      this.coming -= gold * share;
      this.showPurse();
      // Jumps to the larger size at once and shrinks back, so that each coin gives the icon a
      // knock.
      tween(icon).to({ scale: SWELL.scale }, 0).to({ scale: 1 }, SWELL.ms);
    });
  }

  /** For news of the balances. What the answer under way brings is seen to fly there first. */
  refreshPurse(): void {
    // While a question is open, booked gold may be in the profile before showFinds has set what is
    // coming; drawn now, it would show at once and then drop again.
    if (this._phase !== 'requesting') this.showPurse();
  }

  private showPurse(): void {
    const { gold, diamond } = this.userInfo;
    // Ninths don't add up exactly, so rounding keeps fractions of a coin out of the purse.
    UIUtils.setCurrency(this._view.get('cmpCurrency'), gold - Math.round(this.coming), diamond);
  }

  protected override fitBackground(cave: Sprite): void {
    super.fitBackground(cave);
    this.cave = cave;
    // The picture has just been fitted anew. With the old value, the next approach would scale it
    // by the wrong factor.
    this.nearness = 1;
  }

  /**
   * Undoes all that fillRing and putOut have hidden or faded, and must therefore name the same
   * parts as they do.
   */
  private resetCheck(): void {
    this._phase = 'idle';
    const button = this._view.get('btnCheck');
    const ring = button.get('progCheck');
    this.invite();
    button.get('mcCheck').visible = false;
    ring.alpha = button.get('imgDisc').alpha = 1;
    button.touchable = ring.visible = button.get('title').visible = true;
  }

  /** The answer may have come late: while the player holds the button once more. */
  private putOut(): void {
    const button = this._view.get('btnCheck');
    const clip = button.get('mcCheck');
    clip.stop();
    // Stops the hold's tween, so that its end can't start another search after the answer.
    this.showProgress(0);
    button.get('imgDisc').alpha = 0;
    button.touchable = clip.visible = button.get('progCheck').visible = button.get('title').visible = false;
  }

  private fillRing(): void {
    const button = this._view.get('btnCheck');
    const ring = button.get('progCheck');
    button.touchable = button.get('title').visible = false;
    // Ends the tweens of the hold and sets the scale to 1; the next line restores the held size,
    // from which the burst goes on without a jump.
    this.showProgress(100);
    ring.scale.set(HELD_SCALE);
    tween(ring)
      .to({ alpha: 0, scale: FULL.scale }, FULL.ms)
      .call(() => (ring.visible = false));
    tween(button.get('imgDisc'), ring).to({ alpha: 0 }, FULL.ms);
  }

  /**
   * Takes 0 to 100 for the bar and passes a share of 0 to 1 to the ring. Running tweens are
   * stopped first, or they would overwrite the new values in the next frame.
   */
  private showProgress(value: number): void {
    const bar = this._view.get('btnCheck').get('progCheck');
    stopTweens(bar);
    stopTweens(this.ring);
    bar.value = value;
    bar.scale.set(1);
    this.ring.share = value / 100;
  }

  /** The ring waits for a finger. */
  private invite(): void {
    const bar = this._view.get('btnCheck').get('progCheck');
    this.showProgress(0);
    // The bar swells around its middle and not from its corner.
    bar.origin.set(bar.width / 2, bar.height / 2);
    tween(bar)
      .to({ scale: INVITATION.scale }, INVITATION.halfMs, Ease.sineInOut)
      .to({ scale: 1 }, INVITATION.halfMs, Ease.sineInOut)
      .loop();
  }

  /** The cave and its altar grow from the foot of the screen, where nothing is cut then, and the moon stays where it is in the picture. */
  private approach(nearness: number): void {
    const { cave } = this;
    const altar = this._view.get('cmpAltar');
    altar.scale.set(nearness);
    if (!cave || nearness === this.nearness) return;
    // The picture's scale isn't 1 when fitted, so only the change is applied: from nearness 1.2 to
    // 1.5 it grows by 1.25.
    const growth = nearness / this.nearness;
    const { x, y } = altar.parent!.toGlobal({ x: altar.x + altar.width / 2, y: altar.y + altar.origin.y });
    cave.scale.set(cave.scale.x * growth);
    // Keeps the altar's foot in place: with x at 200 and the cave at 0, a growth of 1.2 moves the
    // cave to -40.
    cave.position.set(x - (x - cave.x) * growth, y - (y - cave.y) * growth);
    this.nearness = nearness;
    const moon = this._view.get('imgMoon');
    // The moon comes out just as far as the shade darkens the picture beneath it.
    moon.alpha = this._view.get('imgShade').alpha;
    moon.scale.set(nearness);
    moon.position.copyFrom(
      moon.parent!.toLocal({ x: cave.x + MOON.x * cave.width, y: cave.y + MOON.y * cave.height }, this),
    );
  }

  private startHold(): void {
    if (this._phase !== 'idle') return;
    this._phase = 'holding';
    // Stops the inviting swell and shows a first bit of the ring at once.
    this.showProgress(1);
    this.altar.rouse(HOLD_MS);
    tween(this.ring).to({ share: 1 }, HOLD_MS);
    // Bar, ring and altar all take HOLD_MS. The end of this tween starts the search; cancelHold
    // prevents that, because invite stops it.
    tween(this._view.get('btnCheck').get('progCheck'))
      .to({ value: 100, scale: HELD_SCALE }, HOLD_MS)
      .call(() => this.search());
  }

  private cancelHold(): void {
    // The finger is also lifted after a full hold, and by then the search must go on.
    if (this._phase !== 'holding') return;
    this.invite();
    this.altar.calm(CALM_MS);
    this._phase = 'idle';
  }

  private search(): void {
    // From here on, letting go no longer cancels and a tap hurries the altar.
    this._phase = 'playing';
    this.altar.tear();
    this.fillRing();
    const clip = this._view.get('btnCheck').get('mcCheck');
    clip.visible = true;
    clip.play(1, 0, undefined, () => {
      clip.visible = false;
      // Set before asking, so that news of the balances is held back from the first moment.
      this._phase = 'requesting';
      this.applyFunc(GameConst.GATHER_CHECK, this._city);
    });
  }
}

/**
 * Unpacks first, so that a pack counts with the coins inside it: 701008 times 2 gives 2000.
 * Anything but gold gives 0.
 */
function goldOf(find: BonusItem): number {
  const { itemId, val } = unpackReward(find);
  return itemId === PropId.GOLD ? toNumber(val) : 0;
}
