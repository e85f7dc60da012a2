/*
 * Sends the player's draws to the server and brings the answers into his data and onto the view. A
 * draw hands the owner one callback for each outcome: book changes the data, show and refuse
 * change the screen, reload loads the draws anew. show reads a badge that book has set, so book
 * has to run first. The question about odds changes nothing but opens a window.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { sendApplyFunc } from '#framework/sceneRouter';
import type { ShopController } from '#growth/shop/ShopController';
import { readList } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { takeBalances } from '#rules/balances';
import { toNumber } from '#rules/toNumber';
import type { DrawButton, UnsealKind } from '#rules/unsealDraws';

const TOO_OFTEN = 8016;

/** Calls partners, skills and amulets. */
export class Draws {
  constructor(private readonly owner: ShopController) {}

  /** The button rests until the answer. */
  slot(kind: UnsealKind, drawId: string, button: DrawButton): void {
    const { owner } = this;
    const { view } = owner;
    owner.ask(
      'bag.bagHandler.slot',
      { itemId: drawId },
      {
        // Wakes the button again. show and refuse may put it back to rest, so they have to run
        // after this.
        end: () => view.enableSlotBtn(kind, button, true),
        book: (answer) => this.book(answer),
        show: (answer) => this.show(kind, drawId, button, answer),
        refuse: (answer) => {
          view.showTipByCode(answer.code);
          takeBalances(owner.userInfo, answer);
          // This refusal means that no draw is left, so the button stays off. After others, such
          // as too few diamonds, the player may try again.
          if (toNumber(answer.code) === TOO_OFTEN) view.enableSlotBtn(kind, button, false);
        },
        recover: owner.recover,
        reload: (silence) => owner.reload(EntityType.UNSEAL, silence),
      },
    );
  }

  private book(answer: Answer): void {
    const { owner } = this;
    takeBalances(owner.userInfo, answer);
    for (const badge of ['charUpdate', 'amuletUpdate', 'skillUpdate'] as const) {
      // A badge that the answer doesn't mention keeps its value.
      if (answer[badge] !== undefined) owner.userInfo[badge] = toNumber(answer[badge]);
    }
    sendApplyFunc(GameConst.COMMON_REFRESH_AVATAR_TIP);
  }

  private show(kind: UnsealKind, drawId: string, button: DrawButton, answer: Answer): void {
    const { view, userInfo } = this.owner;
    const { slot, limit, log } = answer;
    view.setFreeSlotBtnStatus(drawId, false);
    view.setSlotProg(drawId, slot);
    const limited = view.getUnsealBtnByItemId(drawId);
    if (limited) view.setUnsealLimit(limited, drawId, { limit, cur: log });
    view.header.showPartnerTip(userInfo.charUpdate === 1);
    // The button rests once log has reached limit: 4 of 5 leaves it on, 5 of 5 turns it off. A
    // limit of -1 equals no count of draws, so it never stops them.
    view.enableSlotBtn(kind, button, toNumber(limit, -1) !== toNumber(log));
    const key = ViewConst.ShopSlotRstWin;
    const items = readList(answer.items);
    if (items.length && !App.ViewManager.isShow(key)) App.ViewManager.openWin(key, items, kind);
  }

  /** Asks for the odds of the kind's level and of the next one. */
  showSlotLv(type: UnsealKind): void {
    const key = ViewConst.ShopSlotLvWin;
    // Has to be taken before the question goes out, so that the answer can be checked against what
    // the player has come to since.
    const isWanted = App.ViewManager.want(key);
    this.owner.ask(
      'bag.bagHandler.getSlotInfo',
      { type },
      {
        show: (answer) => {
          if (isWanted()) App.ViewManager.openWin(key, answer);
        },
      },
    );
  }
}
