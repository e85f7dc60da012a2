import type { Container } from 'pixi.js';
import { Ease, stopTweens, type Tween, tween } from '#engine/tween';
import type { CharRecord } from '#model/CharRecord';
import { readText } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const STAGES = [1, 2, 3, 4, 5] as const;
const STROKE_MS = 110;
const POP = { scale: 1.35, upMs: 70, downMs: 260 };
const WAY_MS = 700;
const TRIUMPH = { afterMs: 240, everyMs: 110 };
/** In the result the heads are struck out one after another. */
const RECALL_MS = 130;

/** The heads of the five bosses, and how far the team has come. */
export class StageBoard {
  stage = 1;

  get isLast(): boolean {
    return this.stage === STAGES.length;
  }

  /** Of the one who is fought. */
  get head(): Container {
    return this.itemOf(this.stage);
  }

  constructor(private readonly board: ComponentMap['crusadeBoard']) {
    for (const stage of STAGES) {
      const item = this.itemOf(stage);
      item.origin.set(item.width / 2, item.height / 2);
    }
  }

  open(bosses: CharRecord[]): void {
    this.clear();
    for (const stage of STAGES) this.itemOf(stage).get('loadIcon').src = readText(bosses[stage - 1]?.itemId);
    this.stage = 1;
    this.board.get('progSchedual').value = 1;
    this.showMarks();
  }

  /** The one who was fought is beaten: a stroke goes through his head. */
  strikeOut(stage: number): void {
    const item = this.itemOf(stage);
    const stroke = item.get('imgStroke');
    stroke.visible = true;
    stroke.scale.x = 0;
    tween(stroke, this).to({ scaleX: 1 }, STROKE_MS, Ease.cubicIn);
    pop(tween(item, this).wait(STROKE_MS));
  }

  /** All five are beaten: one after another they leap, and each calls then. */
  triumph(onLeap: (head: Container) => void): void {
    for (const stage of STAGES) {
      const item = this.itemOf(stage);
      const motion = tween(item, this).wait(TRIUMPH.afterMs + stage * TRIUMPH.everyMs);
      pop(motion.call(() => onLeap(item)));
    }
  }

  /** Tells once more whom the team has beaten. */
  recall(): void {
    this.board.get('progSchedual').value = STAGES.length;
    for (const stage of STAGES) {
      this.itemOf(stage).get('imgMask').visible = false;
      tween(this.itemOf(stage), this)
        .wait(stage * RECALL_MS)
        .call(() => this.strikeOut(stage));
    }
  }

  /** The way leads on to the next one. */
  goOn(): void {
    this.stage++;
    this.showMarks();
    tween(this.board.get('progSchedual'), this).to({ value: this.stage }, WAY_MS, Ease.sineInOut);
  }

  clear(): void {
    stopTweens(this);
    for (const stage of STAGES) {
      const item = this.itemOf(stage);
      item.scale.set(1);
      item.get('imgStroke').visible = false;
    }
  }

  private showMarks(): void {
    for (const stage of STAGES) {
      const item = this.itemOf(stage);
      item.get('imgMask').visible = stage > this.stage;
      item.get('imgDone').visible = stage < this.stage;
    }
  }

  private itemOf(stage: number): ComponentMap['crusadeStage'] {
    return this.board.get(`cmpItem${stage as (typeof STAGES)[number]}`);
  }
}

/** Then the head leaps at the player. */
const pop = (motion: Tween): Tween =>
  motion.to({ scale: POP.scale }, POP.upMs, Ease.sineOut).to({ scale: 1 }, POP.downMs, Ease.sineInOut);
