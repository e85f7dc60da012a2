import 'pixi.js/graphics';
import { type ColorMatrix, ColorMatrixFilter, type Container, Graphics } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { halfOf, heightOf } from '#battle/effects/figurePoints';
import { halo } from '#battle/effects/halo';
import { LitEyes } from '#battle/effects/LitEyes';
import { Progress } from '#battle/effects/Progress';
import { showRing } from '#battle/effects/ring';
import { lordMannerOf } from '#battle/looks/lordManners';
import { EntityType } from '#consts/EntityType';
import { SpineType } from '#consts/SpineType';
import { DESIGN_WIDTH } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, tween } from '#engine/tween';
import { BossSign } from '#fights/crusade/BossSign';
import { FarBlow } from '#fights/crusade/FarBlow';
import type { Thunder } from '#fights/crusade/Thunder';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import { readText } from '#model/readRecord';
import { SpineSprite } from '#model/SpineSprite';
import type { ComponentMap } from '#ui/ComponentMap.gen';

// biome-ignore format: a row a colour
const shade: ColorMatrix = [
  0, 0, 0, 0, 0.07,
  0, 0, 0, 0, 0.17,
  0, 0, 0, 0, 0.23,
  0, 0, 0, 0.94, 0,
];
/** So that he alone is seen there, thicker mist hangs behind him: how large it is and where its middle is, of his height. */
const HAZE = { alpha: 0.02, size: 1.15, middle: 0.42 };
const haze = halo(0xe6eef0, 100, HAZE.alpha);
/** When he roars he reaches so far beyond the figure's box. */
const REACH = 120;
/** Where his shadow stands in the distance and how large it is there, and where he steps out of it. */
const FAR = { x: 440, y: 486, size: 0.42 };
const OUT = { x: 512, y: 572 };
/** From so far aside he comes into sight, within such a share of the way. Whoever is light comes down from the sky. */
const ENTERS = { share: 0.24, aside: 290, above: 170 };
/** Far away his steps hardly bring him nearer: so much steeper the way gets. */
const NEARING = 1.6;
/** His eyes open after such a share of the way, and flare up. */
const OPENS = 0.34;
const FLARE = { size: 2.1, upMs: 110, downMs: 420 };
/** After so much of it he strikes at them from there. */
const STRIKES = 0.52;
/** How large the wave in the ground is, how much dust flies up on each side when he is near, and where: of half his breadth. */
const TREMOR = { ring: 1.5, dust: 3, apart: 0.7 };
/** Whoever loads so late comes without a shadow. */
const LEAST_WAY_MS = 500;
/** One still reads that he comes. */
const SIGN_MS = 500;
/** The mist leaves him. */
const CLEARS_MS = 650;
/** Later from the first one: the team still runs in. */
const LINGERS_MS = 250;

/** The next boss before he stands there: announced by a sign, and seen as a shadow in the mist. */
export class BossAhead {
  private readonly mist = Object.assign(new ColorMatrixFilter(), { matrix: shade, padding: REACH });
  private readonly eyes = new LitEyes();
  private readonly haze = Object.assign(new Graphics({ context: haze }), { label: 'haze' });
  private readonly sign: BossSign;
  private readonly farBlow: FarBlow;
  private shadow: SpineSprite | null = null;
  /** He has come: first unseen, then in place of his shadow. */
  private figure: SpineSprite | null = null;
  /** So long the mist stays on him. */
  private lingersMs = 0;
  private strides = 0;
  /** Strikes behind his shadow when he opens his eyes, and when he steps out of it. */
  thunder: Thunder | null = null;

  constructor(
    private readonly battle: BaseCombatView,
    sign: ComponentMap['crusadeNext'],
    /** How much larger than usual he is seen. */
    private readonly sizeOf: (id: string) => number,
  ) {
    this.farBlow = new FarBlow(battle);
    this.sign = new BossSign(sign);
  }

  announce({ itemId }: CharRecord): void {
    this.sign.announce(readText(itemId));
  }

  /** The team runs towards him for so long, through mist of such a colour. */
  approach({ itemId }: CharRecord, ms: number, air: number): void {
    this.haze.tint = air;
    this.sign.await(ms);
    void this.loom(readText(itemId), ms);
  }

  /** The first one stands in the mist already when the team comes. */
  async lurk({ itemId }: CharRecord): Promise<void> {
    this.lingersMs = LINGERS_MS;
    this.haze.tint = 0xffffff;
    await this.loom(readText(itemId), 0);
  }

  /** He waits where his shadow is, and only that is seen. */
  come(joiner: JoinerInfo | null): void {
    const { shadow, battle } = this;
    if (!shadow || !joiner?.spine) return;
    const { _battleSprite, steps } = battle;
    this.figure = joiner.spine;
    this.figure.alpha = 0;
    steps.appear(joiner, { x: shadow.x - _battleSprite.x, y: shadow.y - _battleSprite.y });
  }

  /** He sets out in his shadow's next step, and the mist clears from him. */
  stepOut(): void {
    const { shadow, figure, mist, eyes } = this;
    if (!shadow || !figure) return;
    // Until the first one is there, his name can be read.
    if (!this.lingersMs) this.sign.hide(SIGN_MS);
    this.thunder?.strike(shadow.x);
    if (shadow.ske) figure.ske?.skel.takeOver(shadow.ske.skel);
    Object.assign(figure, { alpha: 1, filters: [mist] });
    this.removeShadow();
    this.battle._battleSprite.addChild(eyes);
    tween(mist, this)
      .wait(this.lingersMs)
      .to({ alpha: 0 }, CLEARS_MS, Ease.sineIn)
      .call(() => this.clear());
  }

  /** He stands before the team. */
  arrive(): void {
    // Whoever has loaded late hasn't stepped out of it.
    if (this.shadow) this.clear();
    this.sign.hide();
  }

  clear(): void {
    stopTweens(this);
    this.sign.stop();
    this.farBlow.clear();
    ticker.remove(this.follow);
    this.eyes.removeFromParent();
    this.haze.removeFromParent();
    this.removeShadow();
    if (this.figure) Object.assign(this.figure, { alpha: 1, filters: [] });
    this.figure = null;
    this.lingersMs = 0;
  }

  private removeShadow(): void {
    this.shadow?.destroy();
    this.shadow = null;
  }

  private async loom(id: string, ms: number): Promise<void> {
    const { scaleX } = LangResService.getGameObj<{ scaleX?: number }>(EntityType.MONSTER, id);
    const scale = (Number(scaleX) || 1) * this.sizeOf(id);
    const shadow = new SpineSprite(SpineType.MONSTER, id, 0, 0, scale, scale);
    // The one before may have died before he has stepped out of his.
    this.removeShadow();
    this.shadow = shadow;
    if (!(await shadow.createSpine()) || this.shadow !== shadow) return;
    // He may have loaded late.
    const wayMs = ms * this.sign.left;
    if (ms && wayMs < LEAST_WAY_MS) {
      this.clear();
      return;
    }
    const { gameObjcetLayer, _battleSprite } = this.battle;
    this.mist.alpha = 1;
    shadow.filters = [this.mist];
    this.strides = 0;
    this.stride(shadow, id, ms ? 0 : 1);
    this.show(gameObjcetLayer, shadow, gameObjcetLayer.getChildIndex(_battleSprite));
    void shadow.playAction('walk');
    this.eyes.blaze = 0;
    tween(this.eyes, this)
      .wait(OPENS * wayMs)
      .to({ blaze: FLARE.size }, FLARE.upMs, Ease.cubicOut)
      .to({ blaze: 1 }, FLARE.downMs, Ease.sineInOut);
    if (!ms) return;
    tween(this, this)
      .wait(OPENS * wayMs)
      .call(() => {
        // While nothing was drawn he may have stepped out of it.
        if (shadow.destroyed) return;
        App.SoundManager.playEffect('boom');
        this.thunder?.strike(shadow.x);
      });
    tween(this, this)
      .wait(STRIKES * wayMs)
      .call(() => this.farBlow.begin(shadow));
    const way = new Progress(shadow, (share) => this.stride(shadow, id, share));
    tween(way, this).to({ share: 1 }, wayMs);
  }

  /** He comes step by step, each heavier than the last. */
  private stride(shadow: SpineSprite, id: string, gone: number): void {
    const { strides, hop, isLight, aloft = 0 } = lordMannerOf(id);
    const done = Math.min(strides, Math.floor(gone * strides));
    const part = gone * strides - done;
    const come = ((done + Ease.sineInOut(part)) / strides) ** NEARING;
    const share = FAR.size + (1 - FAR.size) * come;
    const size = share * this.battle.outlook.sizeAt(OUT.y - this.battle._battleSprite.y);
    shadow.scale.set(size);
    // However broad he is, he is seen whole.
    const out = Math.min(OUT.x, DESIGN_WIDTH - halfOf(shadow) / share);
    const away = Math.max(0, 1 - gone / ENTERS.share) ** 2;
    shadow.x = FAR.x + (out - FAR.x) * come + away * ENTERS.aside;
    shadow.y = FAR.y + (OUT.y - FAR.y) * come - aloft * (1 - come) * come - 4 * hop * size * part * (1 - part);
    if (isLight) shadow.y -= away * ENTERS.above;
    const tall = heightOf(shadow) * size;
    this.haze.position.set(shadow.x, shadow.y - HAZE.middle * tall);
    this.haze.scale.set((HAZE.size * Math.max(tall, 1.4 * halfOf(shadow))) / 100);
    if (done === this.strides) return;
    this.strides = done;
    if (!isLight) this.tremble(shadow, come);
  }

  private tremble(shadow: SpineSprite, strength: number): void {
    const { x, y, scale } = shadow;
    const { scenery, _battleSprite } = this.battle;
    const at = { x: x - _battleSprite.x, y: y - _battleSprite.y };
    App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 1);
    showRing(_battleSprite, at, TREMOR.ring * scale.y);
    for (const side of [-1, 1]) {
      const foot = { x: at.x + side * TREMOR.apart * halfOf(shadow), y: at.y };
      scenery.dust?.throw('dust', Math.ceil(TREMOR.dust * strength), foot, { side, size: 1.4 * scale.y });
    }
  }

  private show(layer: Container, shadow: SpineSprite, index: number): void {
    layer.addChildAt(this.haze, index);
    layer.addChildAt(shadow, index + 1);
    layer.addChildAt(this.eyes, index + 2);
    ticker.add(this.follow);
  }

  private readonly follow = (now: number): void => {
    const { shadow, figure, eyes, mist } = this;
    const seen = shadow ?? figure;
    if (!seen) return;
    eyes.zIndex = seen.zIndex + 0.1;
    eyes.follow(seen, now, mist.alpha);
    this.haze.alpha = mist.alpha;
  };
}
