import { type ColorMatrix, ColorMatrixFilter } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { EntityType } from '#consts/EntityType';
import { SpineType } from '#consts/SpineType';
import { Ease, stopTweens, tween } from '#engine/tween';
import { LangResService } from '#framework/LangResService';
import type { CharRecord } from '#model/CharRecord';
import { readText } from '#model/readRecord';
import { SpineSprite } from '#model/SpineSprite';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const FADE_MS = 250;
const [STAMP, STAMP_MS] = [1.5, 300];
const [FURTHEST, STEP] = [300, 10];

// biome-ignore format: a row a colour
const shade: ColorMatrix = [
  0, 0, 0, 0, 0.15,
  0, 0, 0, 0, 0.32,
  0, 0, 0, 0, 0.37,
  0, 0, 0, 0.9, 0,
];
/** When he roars he reaches so far beyond the figure's box. */
const REACH = 120;
/** Where his shadow stands in the distance and, larger, closer by. */
const FAR = { x: 440, y: 490 };
const CLOSER = { x: 490, y: 524 };
const [FAR_SIZE, LAST_SIZE] = [0.5, 1.2];
/** In which he is going to fight. */
const ROW = 4;
/** Before he comes he roars, and the mist closes over him. */
const [ROAR_MS, VANISH_MS] = [500, 450];

/** The next boss before he stands there: his name, how far he still is, and his shadow in the mist. */
export class BossAhead {
  private readonly mist = Object.assign(new ColorMatrixFilter(), { matrix: shade, padding: REACH });
  private shadow: SpineSprite | null = null;
  private shown = 0;

  constructor(
    private readonly battle: BaseCombatView,
    private readonly sign: ComponentMap['crusadeNext'],
  ) {
    sign.origin.set(sign.width / 2, sign.height / 2);
  }

  announce({ itemId }: CharRecord): void {
    const { sign } = this;
    const id = readText(itemId);
    sign.get('loadIcon').src = id;
    sign.get('txtName').text = LangResService.getGameObj<{ name?: string }>(EntityType.MONSTER, id).name ?? '';
    sign.get('cmpWay').visible = false;
    stopTweens(sign);
    Object.assign(sign, { visible: true, alpha: 0 }).scale.set(STAMP);
    tween(sign).to({ alpha: 1, scale: 1 }, STAMP_MS, Ease.cubicIn);
  }

  /** The team runs towards him for so long. */
  approach({ itemId }: CharRecord, ms: number): void {
    this.sign.get('cmpWay').visible = true;
    this.distance = FURTHEST;
    tween(this).to({ distance: 0 }, ms);
    void this.loom(readText(itemId), ms);
  }

  /** He stands before the team. */
  arrive(): void {
    const { sign } = this;
    this.clear();
    tween(sign)
      .to({ alpha: 0 }, FADE_MS)
      .call(() => {
        sign.visible = false;
      });
  }

  clear(): void {
    stopTweens(this);
    this.shadow?.destroy();
    this.shadow = null;
  }

  get distance(): number {
    return this.shown;
  }
  set distance(distance: number) {
    this.shown = distance;
    this.sign.get('cmpWay').title = distance ? `前方${Math.ceil(distance / STEP) * STEP}丈` : '来袭！';
  }

  private async loom(id: string, ms: number): Promise<void> {
    const scale = Number(LangResService.getGameObj<{ scaleX?: number }>(EntityType.MONSTER, id).scaleX) || 1;
    const shadow = new SpineSprite(SpineType.MONSTER, id, 0, 0, scale, scale);
    this.shadow = shadow;
    if (!(await shadow.createSpine()) || this.shadow !== shadow) return;
    // He may have loaded late, and is gone before he comes.
    const wayMs = (ms * this.distance) / FURTHEST - ROAR_MS - VANISH_MS;
    if (wayMs < 0) return;
    const { gameObjcetLayer, _battleSprite, outlook } = this.battle;
    const { y } = outlook.pointOf(0, ROW);
    const size = outlook.sizeAt(y);
    shadow.filters = [this.mist];
    Object.assign(shadow, { alpha: 0, ...FAR }).scale.set(FAR_SIZE * size);
    gameObjcetLayer.addChildAt(shadow, gameObjcetLayer.getChildIndex(_battleSprite));
    void shadow.playAction('idle');
    tween(shadow, this).to({ alpha: 1 }, FADE_MS);
    tween(shadow, this)
      .to({ ...CLOSER, scale: size }, wayMs)
      .call(() => void shadow.playAction('Attack', 1))
      .wait(ROAR_MS)
      .to({ scale: LAST_SIZE * size, alpha: 0 }, VANISH_MS)
      .call(() => this.clear());
  }
}
