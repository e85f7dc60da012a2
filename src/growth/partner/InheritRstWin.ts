/*
 * Plays a gain of pieces as an animation: the bar counts from the old total to the new one while
 * light runs from the givers' pictures to the bar's end and petals open. `open` resets the view
 * and starts `fill`, which either goes straight to `finish` or counts up through `showPieces`, and
 * that redraws bar, petals and light together. A tap outside is not listened for before `finish`,
 * so the count is seen to its end. The tweens belong to the window itself, except the count, which
 * belongs to `cmpLight`; `close` has to stop both.
 */
import { EntityType } from '#consts/EntityType';
import { SpineType } from '#consts/SpineType';
import { FigurePlace } from '#display/FigurePlace';
import { getQualityColor, qualityTitle } from '#display/qualities';
import { shineTitle } from '#display/shineTitle';
import { nameOf } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { countNumber } from '#framework/countNumber';
import { LightStreams, type Stream } from '#growth/partner/LightStreams';
import { Petals } from '#growth/partner/Petals';
import type { CharRecord } from '#model/CharRecord';
import { readText, readWhole } from '#model/readRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/**
 * Added to the shortest time for each piece, so the longest time is reached at 500 pieces.
 */
const PER_PIECE_MS = 5;
const [SHORTEST_MS, LONGEST_MS] = [1000, 3500];
const NOTICE_MS = 300;
const RAYS_TURN_MS = 60_000;
const GIVERS = ['imgGiver1', 'imgGiver2', 'imgGiver3', 'imgGiver4'] as const;
const GIVER_ALPHA = 0.75;

/** The pieces that a partner has gained run into his bar. Only then a tap closes the window. */
export class InheritRstWin extends BaseWin {
  declare protected _view: ComponentMap['cmpInheritRst'];
  private _char: CharRecord = {};
  private _addVal = 0;
  /**
   * Pieces that the partner's level asks for. `fill` and `showPieces` divide by it, so `open` sets
   * it first.
   */
  private needed = 0;
  private figure!: FigurePlace;
  private petals!: Petals;
  private light!: LightStreams;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpInheritRst');
    const { _view } = this;
    this.figure = new FigurePlace(_view.get('place'), SpineType.CHAR, 1.2, 0);
    this.petals = new Petals(_view.get('cmpPetals'));
    this.light = new LightStreams(_view.get('cmpLight'));
    const rays = _view.get('imgRays');
    // The rays turn about their middle; without this origin the turn in `open` would swing them
    // round a corner.
    rays.origin.set(rays.width / 2, rays.height / 2);
  }

  /** The givers are those whom the player has chosen. */
  override open(key: number, char: CharRecord, addVal: number, givers: CharRecord[] = []): void {
    super.open(key);
    this._char = char;
    this._addVal = toNumber(addVal);
    this.needed = AccessoryUtils.calLvUpNeedVal(readWhole(char.quality, 1, 10), toNumber(char.lv));
    const { _view } = this;
    // A finished run leaves the notice visible and the givers faded, so both are put back before a
    // new one.
    _view.get('labNotice').alpha = 0;
    this.showHeir();
    for (const [index, name] of GIVERS.entries()) {
      // Only the first four givers get a picture. A slot without a giver has no source, and
      // `drawLight` passes over it.
      _view.get(name).src = readText(givers[index]?.itemId);
      _view.get(name).alpha = GIVER_ALPHA;
    }
    this.fadeIn();
    shineTitle(_view.get('imgTitleShine'), this);
    // The step of 0 ms puts the angle back to 0, so that a round runs over the full 360 degrees.
    tween(_view.get('imgRays'), this).to({ angle: 0 }, 0).to({ angle: 360 }, RAYS_TURN_MS).loop();
    App.SoundManager.playEffect('pick');
    this.fill();
  }

  override close(...args: unknown[]): void {
    stopTweens(this);
    // The count is tied to `cmpLight`, so stopping the window's own tweens would not end it.
    stopTweens(this._view.get('cmpLight'));
    this.figure.leave();
    super.close(...args);
  }

  private showHeir(): void {
    const { _char, _addVal } = this;
    const id = readText(_char.itemId);
    const quality = readWhole(_char.quality, 1, 10);
    const info = this._view.get('cmpCharInfo');
    const card = info.get('cmpCard');
    this.figure.show(id);
    card.get('loadBg').src = `nameStrip${quality}`;
    card.get('loadJob').src = UIUtils.getJoinerTypeIcon(readText(_char.type)) ?? '';
    card.get('loadStar').src = `starRank${quality}`;
    card.get('txtLv').text = `${readWhole(_char.lv, 1)}级`;
    card.get('txtName').text = qualityTitle(nameOf(EntityType.PARTNER, id), quality);
    card.get('txtName').color = getQualityColor(quality) ?? null;
    info.get('txtGain').text = _addVal ? `${this.getGameUI('common', 'piece')} [color=#7FE08A]+${_addVal}[/color]` : '';
  }

  /** The more he gains, the longer it takes. */
  private fill(): void {
    // `val` already contains the gain, so the start is worked out backwards: 120 with a gain of
    // 100 runs from 20. A gain larger than the total starts at 0.
    const to = toNumber(this._char.val);
    const from = Math.max(0, to - this._addVal);
    const bar = this._view.get('cmpCharInfo').get('progLv');
    Object.assign(bar, { min: 0, max: this.needed });
    Object.assign(bar.get('progFormer'), { min: 0, max: this.needed, value: from });
    this.petals.begin(from / this.needed);
    this.showPieces(from);
    // Without a gain there is nothing to run, and the window may be closed at once.
    if (from >= to) {
      this.finish(to);
      return;
    }
    // A gain of 100 takes 1000 + 500 = 1500 ms; 900 would take 5500 and is held to 3500.
    const ms = Math.max(SHORTEST_MS, Math.min(LONGEST_MS, SHORTEST_MS + PER_PIECE_MS * this._addVal));
    for (const name of GIVERS) tween(this._view.get(name), this).to({ alpha: 0 }, ms, Ease.cubicIn);
    const place = this._view.get('cmpLight');
    stopTweens(place);
    // The count takes seconds, while the tweens here take milliseconds.
    countNumber(place, from, to, ms / 1000, (value) => this.showPieces(value));
    // The end is timed by a tween of the window, so closing early also cancels `finish`.
    tween(this, this)
      .wait(ms)
      .call(() => this.finish(to));
  }

  private showPieces(value: number): void {
    const info = this._view.get('cmpCharInfo');
    const bar = info.get('progLv');
    // Pieces beyond the need still show in the title, as in 150/100, but the shine stays at the
    // bar's end.
    const share = Math.min(1, value / this.needed);
    bar.value = value;
    bar.title = `${value}/${this.needed}`;
    info.get('imgShine').x = bar.x + bar.width * share - info.get('imgShine').width / 2;
    info.get('imgLvUp').src = value >= this.needed ? 'riseOn' : 'riseOff';
    this.petals.openTo(share, this);
    // Comes after the shine has been moved, because the light ends at its new place.
    this.drawLight();
  }

  private drawLight(): void {
    const shine = this._view.get('cmpCharInfo').get('imgShine');
    const to = this._view.toLocal({ x: shine.width / 2, y: shine.height / 2 }, shine);
    // As the givers fade during the run, their streams drop out one step before they are
    // invisible.
    const givers = GIVERS.map((name) => this._view.get(name)).filter(({ src, alpha }) => src && alpha > 0.1);
    this.light.draw(
      givers.map(({ x, y, width, height }): Stream => [{ x: x + width / 2, y: y + height * 0.7 }, to, 1]),
    );
  }

  private finish(value: number): void {
    this.showPieces(value);
    // After a run without gain the givers are still visible, so `showPieces` has just drawn their
    // light; the empty list takes it away.
    this.light.draw([]);
    tween(this._view.get('labNotice'), this).to({ alpha: 1 }, NOTICE_MS);
    this.enableClickOutsideClose(stage, () => this.hide());
  }
}
