import type { Graphics } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { chance } from '#battle/effects/chance';
import { halfOf, heightOf } from '#battle/effects/figurePoints';
import { LitEyes } from '#battle/effects/LitEyes';
import { calm, showWrath } from '#battle/effects/wrath';
import type { Moment } from '#battle/FightTime';
import { isLord } from '#battle/isLord';
import { mixed } from '#battle/looks/mixed';
import { pendingHp } from '#battle/pendingHp';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';

const [SKIN, EYES] = [0xffa08c, 0xff6a4a];
/** How long his colour takes to come, and to go as he falls. */
const [HEATS_MS, COOLS_MS] = [300, 500];
/** How wide his eyes open when it comes over him, and how quickly they narrow again. */
const BLAZE = { from: 1.7, to: 0.8, ms: 420 };
const EMBERS = { ms: 70, size: 1.6 };
/** With such a share of his life left he gets angry. */
const FURIOUS = 0.5;

/** A lord who burns with anger until he falls. */
export class Fury {
  private figure: SpineSprite | null = null;
  private glow: Graphics | null = null;
  private eyes: LitEyes | null = null;
  private embers: Moment | null = null;
  private share = 0;

  constructor(private readonly battle: BaseCombatView) {}

  get isOn(): boolean {
    return this.figure !== null;
  }

  /** Half of a lord's life is gone, and he isn't angry yet. */
  isDue(joiner: JoinerInfo): boolean {
    const left = pendingHp(joiner) / joiner.maxHp;
    return isLord(joiner) && !!joiner.spine?.ske && !this.isOn && left > 0 && left <= FURIOUS;
  }

  begin(figure: SpineSprite): void {
    if (!figure.ske) return;
    this.figure = figure;
    tween(this).to({ heat: 1 }, HEATS_MS, Ease.sineOut);
    this.glow = showWrath(figure, figure);
    this.eyes = figure.addChild(new LitEyes());
    Object.assign(this.eyes, { tint: EYES, blaze: BLAZE.from });
    tween(this.eyes).to({ blaze: BLAZE.to }, BLAZE.ms, Ease.sineOut);
    this.embers = this.battle.time.every(EMBERS.ms, () => this.burn(figure));
    ticker.add(this.follow);
  }

  /** It leaves him as he falls. */
  fade(): void {
    if (!this.isOn) return;
    this.battle.time.cancel(this.embers);
    if (this.glow) calm(this.glow);
    this.glow = null;
    stopTweens(this);
    tween(this)
      .to({ heat: 0 }, COOLS_MS, Ease.sineIn)
      .call(() => this.clear());
  }

  /** The field is left. */
  clear(): void {
    ticker.remove(this.follow);
    this.battle.time.cancel(this.embers);
    stopTweens(this);
    if (this.glow && !this.glow.destroyed) calm(this.glow);
    stopTweens(this.eyes);
    this.eyes?.destroy();
    this.eyes = null;
    this.heat = 0;
    this.figure = this.glow = this.embers = null;
  }

  /** 0 as ever, 1 when he burns. */
  get heat(): number {
    return this.share;
  }
  set heat(share: number) {
    this.share = share;
    if (this.figure?.ske) this.figure.ske.skel.tint = mixed(0xffffff, SKIN, share);
    if (this.eyes) this.eyes.alpha = share;
  }

  private burn(figure: SpineSprite): void {
    const x = figure.x + halfOf(figure) * (2 * chance() - 1);
    const height = heightOf(figure) * figure.scale.y;
    this.battle.scenery.scraps?.throw('embers', 1, { x, y: figure.y }, { size: EMBERS.size, height });
  }

  private readonly follow = (): void => {
    if (this.figure) this.eyes?.keepTo(this.figure);
  };
}
