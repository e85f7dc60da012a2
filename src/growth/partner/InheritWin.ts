/*
 * Lets the player mark candidates, shows the price of the choice and hands the chosen ids to the
 * controller. `_selCharKeys` is the state that the rest shares: `toggle` and `selectAll` change
 * it, `showChoice` redraws rows and price from it, and `drawLight` reads from it how far each
 * stream has come. `execute` disables its button before it sends the request, and the button stays
 * so until `setExecuting(false)` or a new `open`. The marks are kept meanwhile, so `chosen` can
 * still be read when the answer comes.
 */
import type { PointData } from 'pixi.js';
import { showPartnerSkills } from '#common/partnerSkills';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SpineType } from '#consts/SpineType';
import { abilitiesOf, showAbilityRows } from '#display/abilityRows';
import { FigurePlace } from '#display/FigurePlace';
import { getQualityColor, qualityTitle } from '#display/qualities';
import { UIUtils } from '#display/UIUtils';
import { Ease, stopTweens, tween } from '#engine/tween';
import { BaseWin } from '#framework/BaseWin';
import { countNumber } from '#framework/countNumber';
import { showCharItem } from '#growth/partner/charItem';
import { LightStreams, type Stream } from '#growth/partner/LightStreams';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import { type Id, readText, readWhole } from '#model/readRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Gold for each point of quality that is given away. */
const EXCUTE_PRICE_PER_QUALITY = 10_000;
/**
 * Code of the tip that `execute` shows when no marked candidate has an id.
 */
const NOBODY_CHOSEN = 29032;
/**
 * Shared by the tween of a stream's reach and by the redrawing in `followLight`. If the redrawing
 * were shorter, the light would stop before the bar.
 */
const STREAM_MS = 500;
/** From the stage's middle to where the heir stands. */
const STAGE_SHIFT = 90;

/** Chooses who is given away for a partner. */
export class InheritWin extends BaseWin {
  declare protected _view: ComponentMap['cmpInheritWin'];
  private _char!: JoinerInfo;
  private _chars: CharRecord[] = [];
  /** With how far the light of each has come. */
  private _selCharKeys = new Map<string, { reach: number }>();
  private figure!: FigurePlace;
  private light!: LightStreams;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpInheritWin');
    const { _view } = this;
    this.figure = new FigurePlace(_view.get('cmpInfo').get('place'), SpineType.CHAR, 1, 46);
    this.light = new LightStreams(_view.get('cmpLight'));
    _view.get('txtTitle').text = this.getGameUI('common', 'tips');
    _view.get('btnCancel').title = this.getGameUI('common', 'cancel');
    _view.get('btnCancel').onTap = () => this.hide();
    _view.get('btnSel').onTap = () => this.selectAll();
    _view.get('btnExcute').onTap = () => this.execute();
    _view.get('listChar').onItemTap = (index) => this.toggle(index);
    // The streams start at the cells, which move with the list, so they are drawn again with the
    // scrolling.
    _view.get('listChar').scroll.onScroll = () => this.drawLight();
  }

  override open(key: number, char: JoinerInfo, chars: CharRecord[]): void {
    super.open(key);
    this._char = char;
    this._chars = chars;
    // A key may be no more than a position, such as `idx:0`, and would mark a stranger in the new
    // list.
    this._selCharKeys.clear();
    this.showHeir();
    // An earlier request may have left the button disabled.
    this.setExecuting(false);
    this.showChoice();
    this._view.get('listChar').scrollTo(0);
    this.fadeIn();
  }

  override close(...args: unknown[]): void {
    stopTweens(this);
    this.figure.leave();
    super.close(...args);
  }

  /** Those who are about to go. */
  get chosen(): CharRecord[] {
    // Keeps the order of the list, not that in which the player tapped. The index has to be that
    // of `_chars`, because it may be part of the key.
    return this._chars.filter((char, index) => this._selCharKeys.has(keyOf(char, index)));
  }

  /** Nobody is given away twice. */
  setExecuting(isExecuting: boolean): void {
    this._view.get('btnExcute').enabled = !isExecuting;
  }

  // ---- The heir

  private showHeir(): void {
    const { _char, _view } = this;
    const info = _view.get('cmpInfo');
    const plate = info.get('cmpChar');
    const quality = readWhole(_char.quality, 1, 10);
    const job = UIUtils.getJoinerTypeIcon(_char.type) ?? '';
    const needed = AccessoryUtils.calLvUpNeedVal(quality, _char.lv);
    const scene = _view.get('cmpScene');
    scene.get('loadStage').src = `partnerStage${quality}`;
    // Without an icon for the type the source stays empty, instead of a name that ends in an
    // underscore.
    scene.get('loadAir').src = job && `partnerAir_${job}`;
    scene.scroll.x = STAGE_SHIFT;
    this.figure.show(readText(_char.itemId));
    plate.get('loadBg').src = `nameStrip${quality}`;
    plate.get('loadJob').src = job;
    plate.get('loadStar').src = `starRank${quality}`;
    plate.get('txtLv').text = `${_char.lv}级`;
    plate.get('txtName').text = qualityTitle(_char.name, quality);
    plate.get('txtName').color = getQualityColor(quality) ?? null;
    // Having exactly as many pieces as needed is enough to light the mark.
    plate.get('imgLvUp').src = _char.val >= needed ? 'riseOn' : 'riseOff';
    const { val } = _char;
    Object.assign(plate.get('progLv'), { min: 0, max: needed, value: val, title: `${val}/${needed}` });
    showAbilityRows(_view.get('cmpAbility').get('listBuff'), abilitiesOf(_char));
    const slots = [info.get('cmpSkill1'), info.get('cmpSkill2'), info.get('cmpSkill3')];
    showPartnerSkills(slots, _char.skills, ({ itemId }) =>
      this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SKILL_DESP, _char.id, itemId, _char.atk),
    );
  }

  // ---- Those who give

  private toggle(index: number): void {
    const key = keyOf(this._chars[index], index);
    // `delete` tells whether the key was there, so one call both removes a mark and shows that one
    // has to be set.
    if (!this._selCharKeys.delete(key)) this.select(key);
    this.showChoice();
  }

  private selectAll(): void {
    for (const [index, char] of this._chars.entries()) {
      const key = keyOf(char, index);
      // Those already marked are passed over, or their light would start again from 0.
      if (!this._selCharKeys.has(key)) this.select(key);
    }
    this.showChoice();
  }

  private select(key: string): void {
    // The tween changes this same object that the map holds, which is how `drawLight` sees the
    // reach grow. If the mark is removed on the way, the tween runs on unseen.
    const stream = { reach: 0 };
    this._selCharKeys.set(key, stream);
    tween(stream, this).to({ reach: 1 }, STREAM_MS, Ease.sineIn);
  }

  private showChoice(): void {
    const { _view, _chars, chosen } = this;
    _view
      .get('listChar')
      .showRows('cmpCharItem', _chars, (cell, char, index) =>
        showCharItem(cell, char, this._selCharKeys.has(keyOf(char, index))),
      );
    // Qualities 3 and 5 together cost 80000. Whoever is marked counts here, with or without an id.
    const price = chosen.reduce((sum, { quality }) => sum + EXCUTE_PRICE_PER_QUALITY * readWhole(quality), 0);
    _view.get('btnExcute').get('txtVal').text = price;
    this.followLight();
  }

  /** Draws it as long as some is on its way. */
  private followLight(): void {
    const place = this._view.get('cmpLight');
    // A new choice starts the time afresh, so that the latest stream is followed for its full 500
    // ms and two runs don't overlap.
    stopTweens(place);
    // Drawn at once too, so that the light of somebody just unmarked goes without waiting for the
    // next step.
    this.drawLight();
    // The counted value is not used; the count only serves as a clock for the redrawing.
    countNumber(place, 0, STREAM_MS, STREAM_MS / 1000, () => this.drawLight());
  }

  private drawLight(): void {
    const to = this.endOfBar();
    const list = this._view.get('listChar');
    const streams = this._chars.flatMap((char, index): Stream[] => {
      const light = this._selCharKeys.get(keyOf(char, index));
      // A marked row may have no cell at the moment, and then it sends no light.
      const cell = light && list.cellAt(index);
      if (!cell) return [];
      const from = this._view.toLocal({ x: cell.width / 2 - 5, y: 20 }, cell);
      // A stream that would start below the list's lower edge is left out. The double brackets are
      // needed because `flatMap` takes one level away and a stream is itself an array.
      return from.y < list.y + list.height ? [[from, to, light.reach]] : [];
    });
    this.light.draw(streams);
  }

  private endOfBar(): PointData {
    const bar = this._view.get('cmpInfo').get('cmpChar').get('progLv');
    // The lower bound of 1 keeps an empty bar from dividing by zero, and the upper one keeps the
    // light on the bar: 750 of 500 gives 1, not 1.5.
    const share = Math.min(1, bar.value / Math.max(1, bar.max));
    // At least 20 from the left edge, even when the bar is empty.
    return this._view.toLocal({ x: Math.max(20, bar.width * share), y: bar.height - 6 }, bar);
  }

  private execute(): void {
    // An empty list vanishes in `flatMap`, so candidates without an id are dropped here.
    const ids = this.chosen.flatMap(({ id }) => readText(id) || []);
    if (!ids.length) {
      this.showTipByCode(NOBODY_CHOSEN);
      return;
    }
    // Has to come before the request. An answer that arrives within the call enables the button
    // again, and in the other order it would end up disabled.
    this.setExecuting(true);
    this.applyFunc(GameConst.COMMON_CHAR_INHERIT, this._char.id, ids);
  }
}

/** How a candidate is known in the choice: not all of them have an id. */
function keyOf({ id, charId, itemId }: CharRecord & { charId?: Id }, index: number): string {
  // An own id wins, then `charId`. Failing both, the position is added: item 102010 in second
  // place becomes `item:102010:1`, which keeps two of the same item apart. Such keys hold only as
  // long as the list keeps its order.
  const kind = readText(itemId);
  return readText(id) || readText(charId) || (kind ? `item:${kind}:${index}` : `idx:${index}`);
}
