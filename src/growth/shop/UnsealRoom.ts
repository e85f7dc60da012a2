/*
 * Runs the panel of one kind of draw: its level bar, the free draw, three draws with limits, and
 * the prices of two of them. The constructor ties the buttons to the callbacks and puts the panel
 * into its starting state; show later fills it from the server's numbers, and forget takes it
 * back. Whether such numbers have come is kept in isTold, which decides if awaitLevel may blank
 * the level. The room draws nothing by itself but passes the name of the tapped button on.
 */
import { GlobalCfg } from '#consts/GlobalCfg';
import { shortNumber } from '#display/texts';
import { LangResService } from '#framework/LangResService';
import { readWhole } from '#model/readRecord';
import { LotteryUtils } from '#rules/LotteryUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';
import { type DrawButton, drawIdOf, type UnsealKind, unsealDraws } from '#rules/unsealDraws';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';

/** How often a draw may be used and was. */
export interface DrawLimit {
  limit?: NumberLike;
  cur?: NumberLike;
}

/** What the draws of each kind have come to. */
export interface UnsealInfo {
  slotVals?: Partial<Record<UnsealKind, NumberLike>> | null;
  limitVals?: Record<string, DrawLimit | null> | null;
}

/**
 * btnDraw10 is left out because it is either free or swapped for btnDrawOut, without a count on
 * it.
 */
export type LimitedButton = Exclude<DrawButton, 'btnDraw10'>;
export const limitedButtons: LimitedButton[] = ['btnDraw20', 'btnDraw15', 'btnDraw35'];

/**
 * Stands for a missing limit too.
 */
const UNLIMITED = -1;
const titles: Record<UnsealKind, string> = {
  partner: 'txtUnsealPartner',
  skill: 'txtUnsealSkill',
  amulet: 'txtUnsealAmulet',
};
const AFFORDABLE = '#FFFFFF';
const TOO_DEAR = '#FFB49C';

/** The room in which one kind is called: its level, and its four draws. */
export class UnsealRoom {
  /**
   * Set by show and cleared by forget.
   */
  private isTold = false;

  constructor(
    readonly kind: UnsealKind,
    private readonly parts: ComponentMap['unsealRoom'],
    draw: (button: DrawButton) => void,
    showOdds: () => void,
  ) {
    parts.get('loadIcon').src = `${kind}SlotBanner`;
    parts.get('txtTitle').text = LangResService.getGameUI('shop', titles[kind]);
    parts.get('btnSlotLv').onTap = showOdds;
    // Each handler keeps its own name, so one draw callback serves all buttons.
    for (const name of Object.keys(unsealDraws) as DrawButton[]) parts.get(name).onTap = () => draw(name);
    for (const name of ['btnDraw15', 'btnDraw35'] as const) {
      for (const button of [parts.get(name), parts.get(`${name}D`)])
        button.get('txtPrice').text = unsealDraws[name].price;
    }
    this.forget();
  }

  /** As for a new player, until the server tells. */
  forget(): void {
    // After this, awaitLevel may blank the level again.
    this.isTold = false;
    this.showLevel(0);
    this.setFree(true);
    for (const name of limitedButtons) {
      this.setLimit(name, null);
      const button: UIComponent = this.parts.get(name);
      // Has to follow setLimit, which has just written the "unlimit" words here. No limit is
      // claimed before the server has told one.
      button.get('txtLimit').text = '';
    }
  }

  /** Whoever has drawn before doesn't begin anew. */
  awaitLevel(): void {
    if (this.isTold) return;
    this.parts.get('txtLv').text = '';
    this.parts.get('progExp').title = '';
  }

  show({ slotVals, limitVals }: UnsealInfo, diamonds: number): void {
    this.isTold = true;
    this.showLevel(slotVals?.[this.kind]);
    // A missing record means opposite things: here both sides of the comparison are equal, so the
    // draw isn't free, while setLimit takes it as unlimited.
    this.setFree(isFree(limitVals?.[drawIdOf(this.kind, 'btnDraw10')]));
    for (const name of limitedButtons) this.setLimit(name, limitVals?.[drawIdOf(this.kind, name)]);
    this.showPrices(diamonds);
  }

  /** How far the draws have brought the kind's level. */
  showLevel(drawn: NumberLike | undefined): void {
    // Turns the total drawn into a level and the bar's range; at the highest level words replace
    // the numbers on the bar.
    const { lv, min, max, val } = LotteryUtils.getUnsealVal(this.kind, toNumber(drawn));
    const bar = this.parts.get('progExp');
    this.parts.get('txtLv').text = `${lv}级`;
    Object.assign(bar, { min, max, value: val });
    const isHighest = Number(lv) >= GlobalCfg.MAX_SLOT_LV;
    bar.title = isHighest ? LangResService.getGameUI('common', 'maxLv') : `${shortNumber(val)}/${shortNumber(max)}`;
  }

  setFree(isFree: boolean): void {
    const button = this.parts.get('btnDraw10');
    button.visible = button.touchable = isFree;
    this.parts.get('btnDrawOut').visible = !isFree;
  }

  /**
   * Each draw has a twin named with a D, shown in its place once the limit is reached. A limit of
   * 3 with 2 used gives "(2/3)" and a live button; with 3 used it gives "(3/3)" and the twin. Both
   * get the text, so either is right when it appears.
   */
  setLimit(name: LimitedButton, record: DrawLimit | null | undefined): void {
    const limit = readWhole(record?.limit ?? UNLIMITED, UNLIMITED);
    const used = readWhole(record?.cur);
    const isOut = limit !== UNLIMITED && used >= limit;
    const [button, out] = [this.parts.get(name), this.parts.get(`${name}D`)];
    for (const one of [button, out]) {
      one.get('txtLimit').text =
        limit === UNLIMITED ? LangResService.getGameUI('common', 'unlimit') : `(${used}/${limit})`;
    }
    button.visible = button.touchable = !isOut;
    out.visible = isOut;
  }

  showPrices(diamonds: number): void {
    for (const name of ['btnDraw15', 'btnDraw35'] as const) {
      // A price equal to the diamonds held can still be paid.
      this.parts.get(name).get('txtPrice').color = unsealDraws[name].price <= diamonds ? AFFORDABLE : TOO_DEAR;
    }
  }

  button(name: DrawButton): UIButton {
    return this.parts.get(name);
  }
}

const isFree = (record: DrawLimit | null | undefined): boolean => toNumber(record?.limit) > toNumber(record?.cur);
