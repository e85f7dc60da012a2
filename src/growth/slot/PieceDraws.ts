import { GameConst } from '#consts/GameConst';
import { PropId } from '#consts/PropId';
import { ViewConst } from '#consts/ViewConst';
import { DramaUtils } from '#drama/DramaUtils';
import { App } from '#framework/App';
import { isRecord } from '#framework/parseRecord';
import { sendApplyFunc } from '#framework/sceneRouter';
import { storedFilter } from '#growth/slot/autoFilter';
import { type DrawnPiece, dropPiece, keepPiece, readPiece, undecidedPieces } from '#growth/slot/drawnPiece';
import type { SlotController } from '#growth/slot/SlotController';
import { switchAuto } from '#growth/slot/switchAuto';
import type { AccessoryInfo, ItemRecord } from '#model/AccessoryInfo';
import { readText } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { loadBalances, loadResource, takeBalances, takeStock } from '#rules/balances';
import { EquipmentUtils } from '#rules/EquipmentUtils';
import { showPowerChange } from '#rules/grow';
import { LotteryUtils } from '#rules/LotteryUtils';
import { noteLeader } from '#rules/leaderNews';

/** What becomes of a piece. */
interface Decision {
  route: string;
  piece: DrawnPiece;
}

const DRAW = 'bag.bagHandler.lottery';
const USE = 'bag.bagHandler.useLottery';
const SELL = 'bag.bagHandler.sellLottery';
const NO_DRAWS = 26001;
/** With these codes the server refuses a piece for good. */
const REFUSALS = { first: 26002, last: 26007 };
const FAILURE = 500;
const PATIENCE_MS = 8000;
/** The windows of a drawn piece, from the uppermost. */
const offers = [
  ViewConst.SlotSellConfirm,
  ViewConst.SlotUseConfirm,
  ViewConst.SlotEquipmentNew,
  ViewConst.SlotEquipmentRep,
];

/** Of the exploration's questions he answers one after another, too. */
const encounters = [ViewConst.ExploreGatherConfirm, ViewConst.ExploreArenaInit];

/** One piece at a time is drawn, shown, and then used or sold. */
export class PieceDraws {
  /** Waits for the server's word. */
  private decision: Decision | null = null;
  /** The next draw waits for the decision. */
  private drawsNext = false;
  /** The piece that the leader may have put on: nobody has heard whether he did. */
  private perhapsWorn = '';
  /** The piece that was used or sold last: what else comes about it is late. */
  private settled = '';
  /** The scene lets the piece appear. */
  private isAppearing = false;
  /** Nobody can see a piece now. */
  private isResting = false;

  constructor(private readonly slot: SlotController) {}

  /** Brings the piece that is still undecided, else another one. */
  draw(): void {
    if (this.isResting) {
      // A tap can come a moment before the exploration has begun.
      sendApplyFunc(GameConst.SLOT_ENABLE_LOTTERY, true);
      return;
    }
    if (this.decision) {
      this.drawsNext = true;
      return;
    }
    if (undecidedPieces().length) this.show();
    else {
      this.slot.ask(
        DRAW,
        {},
        {
          book: (answer) => this.takeDraw(answer),
          show: ({ prop }) => (readPiece(prop) ? this.show() : this.onNoPiece(FAILURE)),
          refuse: ({ code }) => this.onNoPiece(code),
          // The next draw brings the piece.
          recover: () => loadResource(this.slot, this.slot.userInfo, PropId.LOTTERY),
        },
      );
    }
  }

  use(item: ItemRecord): void {
    this.decide(USE, item);
  }

  sell(item: ItemRecord): void {
    this.decide(SELL, item);
  }

  /** Whoever comes back finds the piece that he has left undecided; automatic drawing goes on. */
  resume(): void {
    this.isResting = false;
    if (this.slot.userInfo.autoSlot) this.draw();
    else if (!this.decision && undecidedPieces().length) this.show();
  }

  /** The fight is lost, or the player goes: no piece is offered, decided about or drawn until he comes back. */
  rest(): void {
    this.isResting = true;
    this.isAppearing = this.drawsNext = false;
    for (const key of offers) App.ViewManager.close(key);
  }

  /** The scene has let the piece appear. */
  onShown(): void {
    const questions = this.slot.userInfo.autoSlot ? [] : encounters;
    DramaUtils.afterStories(() => App.ViewManager.whenClosed(questions, () => this.offer()));
  }

  /** The player chooses. Automatic drawing does so itself and goes on. */
  private offer(): void {
    this.isAppearing = false;
    const [piece] = undecidedPieces();
    if (!piece || this.isResting) return;
    const { autoSlot, leader } = this.slot.userInfo;
    const worn = leader?.equipments[EquipmentUtils.getNameByItemId(piece.itemId) ?? ''];
    if (!autoSlot) this.slot.offer(piece, worn);
    else {
      if (isWanted(piece, worn)) this.use(piece);
      else this.sell(piece);
      this.draw();
    }
  }

  /** A decision that the former connection has taken with it is sent again. */
  onServerClient(): void {
    if (this.decision) this.send(this.decision, true);
  }

  onAccountChange(): void {
    Object.assign(this, { decision: null, drawsNext: false, perhapsWorn: '', settled: '', isAppearing: false });
  }

  private show(): void {
    if (this.isAppearing || this.isResting) return;
    const [piece] = undecidedPieces();
    this.isAppearing = !!piece;
    if (piece) sendApplyFunc(GameConst.SLOT_SHOW_ITEM, piece as AccessoryInfo);
    // The server has told once more of one that is decided about.
    else sendApplyFunc(GameConst.SLOT_ENABLE_LOTTERY, true);
  }

  /** Each piece belongs to the player, also one that comes when he has drawn again. */
  private takeDraw(answer: Answer): void {
    const piece = readPiece(answer.prop);
    if (!piece) return;
    const { slot } = this;
    takeStock(slot.userInfo, answer, { balances: { lottery: answer.lottery } });
    slot.setDraws(slot.userInfo.lottery);
    if (readText(piece.id) !== this.settled) keepPiece(piece);
  }

  private onNoPiece(code: number | undefined): void {
    this.slot.view.showTipByCode(code);
    if (Number(code) === NO_DRAWS) this.slot.setDraws(0);
    this.stop();
  }

  /** Ends automatic drawing, and lets the player draw by hand. */
  private stop(): void {
    this.drawsNext = false;
    switchAuto(this.slot.userInfo, false);
    sendApplyFunc(GameConst.SLOT_ENABLE_LOTTERY, true);
  }

  private decide(route: string, item: ItemRecord): void {
    this.isAppearing = false;
    const id = readText(item.id);
    const piece = undecidedPieces().find((one) => readText(one.id) === id) ?? readPiece(item);
    if (!piece || this.decision || id === this.settled) return;
    this.decision = { route, piece };
    this.send(this.decision);
  }

  private send(decision: Decision, again = false): void {
    const { route, piece } = decision;
    const take = (answer: Answer) => {
      // The next connection sends it again.
      if (!answer.connection && decision === this.decision) this.takeDecision(decision, answer, again);
    };
    const takeLate = (answer: Answer) => {
      if (!answer.error) this.takeDecision(decision, answer, again);
    };
    App.pomelo!.requestBounded(route, { id: piece.id }, PATIENCE_MS, take, takeLate);
  }

  private takeDecision({ route, piece }: Decision, answer: Answer, again: boolean): void {
    const id = readText(piece.id);
    if (id === this.settled) return;
    const { error } = answer;
    const code = Number(answer.code);
    const isRefused = !!error && code >= REFUSALS.first && code <= REFUSALS.last;
    // The player may have decided again after a silence.
    if (readText(this.decision?.piece.id) === id) this.decision = null;
    if (!error || isRefused) dropPiece(id);
    else if (route === USE) this.perhapsWorn = id;
    // Refused the second time, it was done the first time.
    const isWorn = code === REFUSALS.first && this.perhapsWorn === id;
    if (isWorn) this.wear(piece, answer);
    if (error && !isWorn && !(isRefused && again)) this.slot.view.showTipByCode(answer.code);
    // It may have been paid all the same.
    if (route === SELL && (answer.timeout || isRefused)) loadBalances(this.slot, this.slot.userInfo);
    if (error && !isRefused) {
      this.stop();
      return;
    }
    if (!error) {
      this.settled = id;
      if (route === USE) this.wear(piece, answer);
      takeBalances(this.slot.userInfo, answer);
    }
    if (!this.drawsNext) return;
    this.drawsNext = false;
    this.draw();
  }

  private wear(piece: DrawnPiece, answer: Answer): void {
    const { userInfo } = this.slot;
    const { prop } = answer;
    noteLeader(answer);
    const worn: ItemRecord = isRecord(prop) && readText(prop.itemId) ? prop : piece;
    const formerTotal = userInfo.total;
    userInfo.leader?.resetEquipment(userInfo, worn);
    sendApplyFunc(GameConst.SLOT_WORN, worn);
    showPowerChange(userInfo, formerTotal);
  }
}

/** Whether automatic drawing lets the leader wear it. */
function isWanted(piece: DrawnPiece, worn: AccessoryInfo | undefined): boolean {
  return (!worn || piece.total > worn.total) && LotteryUtils.chkAuto(piece, storedFilter());
}
