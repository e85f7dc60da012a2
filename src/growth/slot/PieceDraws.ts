import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import { isRecord } from '#framework/parseRecord';
import { sendApplyFunc } from '#framework/sceneRouter';
import { tell } from '#framework/tell';
import { type DrawnPiece, dropPiece, keepPiece, readPiece, undecidedPiece } from '#growth/slot/drawnPiece';
import type { SlotController } from '#growth/slot/SlotController';
import { switchAuto } from '#growth/slot/switchAuto';
import type { AccessoryInfo, ItemRecord } from '#model/AccessoryInfo';
import { readText } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { Errands } from '#net/Errands';
import { toNumber } from '#rules/toNumber';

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

/** One piece at a time is drawn, shown, and then used or sold. */
export class PieceDraws {
  private readonly errands = new Errands();
  /** Waits for the server's word. */
  private decision: Decision | null = null;
  /** The next draw waits for the decision. */
  private drawsNext = false;
  /** The piece that was used or sold last: what else comes about it is late. */
  private settled = '';
  /** False while the running scene lets the piece appear. */
  private hasLeft = () => true;

  constructor(private readonly slot: SlotController) {}

  /** Brings the piece that is still undecided, else another one. */
  draw(): void {
    if (this.decision) {
      this.drawsNext = true;
      return;
    }
    const piece = undecidedPiece();
    if (piece) this.show(piece);
    else this.errands.ask(DRAW, {}, (answer) => this.takeDraw(answer));
  }

  use(item: ItemRecord): void {
    this.decide(USE, item);
  }

  sell(item: ItemRecord): void {
    this.decide(SELL, item);
  }

  /** The scene has let the piece appear. */
  onShown(): void {
    this.hasLeft = () => true;
  }

  /** A decision that the former connection has taken with it is sent again. */
  onServerClient(): void {
    this.errands.forget();
    if (this.decision) this.send(this.decision, true);
  }

  onAccountChange(): void {
    this.errands.forget();
    Object.assign(this, { decision: null, drawsNext: false, settled: '' });
    this.onShown();
  }

  private show(piece: DrawnPiece): void {
    if (!this.hasLeft()) return;
    this.hasLeft = App.SceneManager.watchVisit();
    sendApplyFunc(GameConst.SLOT_SHOW_ITEM, piece as AccessoryInfo);
  }

  private takeDraw({ error, code, lottery, prop }: Answer): void {
    const piece = error ? null : readPiece(prop);
    if (!piece) {
      this.onNoPiece(error ? code : FAILURE);
      return;
    }
    this.slot.setDraws(toNumber(lottery, this.slot.userInfo.lottery));
    const id = readText(piece.id);
    if (id === this.settled || id === readText(undecidedPiece()?.id)) {
      sendApplyFunc(GameConst.SLOT_ENABLE_LOTTERY, true);
      return;
    }
    keepPiece(piece);
    this.onShown();
    this.show(piece);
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
    this.onShown();
    const piece = readPiece(item);
    if (!piece || this.decision || readText(piece.id) === this.settled) return;
    const kept = undecidedPiece();
    this.decision = { route, piece: readText(kept?.id) === readText(piece.id) ? kept! : piece };
    this.send(this.decision);
  }

  private send(decision: Decision, again = false): void {
    const { route, piece } = decision;
    this.errands.ask(route, { id: piece.id }, (answer) => this.takeDecision(decision, answer, again));
  }

  private takeDecision({ route, piece }: Decision, answer: Answer, again: boolean): void {
    const id = readText(piece.id);
    if (id === this.settled) return;
    const { error } = answer;
    const code = Number(answer.code);
    const isRefused = !!error && code >= REFUSALS.first && code <= REFUSALS.last;
    this.decision = null;
    if (!error || isRefused) dropPiece(id);
    // Refused the second time, it was done the first time.
    if (error && !(isRefused && again)) this.slot.view.showTipByCode(answer.code);
    if (error && !isRefused) {
      this.stop();
      return;
    }
    if (!error) {
      this.settled = id;
      if (route === USE) this.wear(piece, answer);
      else this.slot.takeGold(answer.gold);
    }
    if (!this.drawsNext) return;
    this.drawsNext = false;
    // After a cut the scene has asked for the piece that is gone now.
    if (again && !this.slot.userInfo.autoSlot) sendApplyFunc(GameConst.SLOT_ENABLE_LOTTERY, true);
    else this.draw();
  }

  private wear(piece: DrawnPiece, { prop, gold }: Answer): void {
    const { userInfo } = this.slot;
    const worn: ItemRecord = isRecord(prop) && readText(prop.itemId) ? prop : piece;
    const formerTotal = userInfo.total;
    userInfo.leader?.resetEquipment(userInfo, worn);
    sendApplyFunc(GameConst.SLOT_USE, worn);
    tell('Dispatch', GameConst.DISPATCH_SHOW_TOTAL_CHG, formerTotal);
    if (toNumber(gold, -1) >= 0) this.slot.takeGold(gold);
  }
}
