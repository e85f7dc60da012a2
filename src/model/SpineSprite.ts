import { Container, type DestroyOptions } from 'pixi.js';
import type { SpineType } from '#consts/SpineType';
import { pictureMemory } from '#engine/pictureMemory';
import type { PlayOptions } from '#engine/skeleton/AnimationPlay';
import { after } from '#engine/timers';
import { App } from '#framework/App';
import { McObject } from '#model/McObject';
import { SpineObject } from '#model/SpineObject';

const REST_MIX_SECONDS = 0.2;
const ONCE_MIX_SECONDS = 0.1;
const SWINGS = ['Attack', 'attack', 'Skill1'];
/** Above what he does: what weighs on him, and a blow that meets him meanwhile. */
const TRACKS = { burden: 1, blow: 2 };
const BURDEN_MIX_SECONDS = 0.25;
const BLOW_MIX_SECONDS = 0.04;

type Callback = ((...args: never[]) => void) | null;

/** A place for a figure, which comes from its pool or its files and goes back when the sprite is reclaimed. */
export class SpineSprite extends Container {
  /** Free for the owner. */
  data: unknown = null;
  /** Higher ones are dressed more richly, when it is known before the figure is loaded. */
  quality = 0;
  /** The colours of its slots, when they are known before the figure is loaded. */
  dyes: ((slot: string) => number) | null = null;
  /** Seen elsewhere than where it belongs, for the time of a blow. */
  isOut = false;
  /** What it does while it has nothing else to do. */
  rest = 'idle';
  /** Somebody may strike it: it stands ready where others stand at ease. */
  isReady = false;
  /** What shows in all that it does. */
  private burden: string | null = null;
  private _ske: SpineObject | null = null;
  private _createPromise: Promise<SpineSprite | null> | null = null;
  /** Given back; what is still asked of it then comes too late. */
  private isReclaimed = false;

  constructor(
    private readonly _type: SpineType,
    readonly spineId: string,
    /** Where the figure is put inside the sprite when it is loaded. */
    public posX = 0,
    public posY = 0,
    private readonly _scaleX = 1,
    private readonly _scaleY = 1,
  ) {
    super();
  }

  /** None until the figure is loaded, and once it is reclaimed. */
  get ske(): SpineObject | null {
    return this._ske;
  }

  /** Gives the sprite once its figure is loaded; none when there is no such figure. All who ask meanwhile share one load. */
  createSpine(): Promise<SpineSprite | null> {
    this.isReclaimed = false;
    if (this._ske) return Promise.resolve(this);
    if (!this._createPromise) {
      const loading = pictureMemory.expect(this, this.load()).finally(() => {
        if (this._createPromise === loading) this._createPromise = null;
      });
      this._createPromise = loading;
    }
    return this._createPromise;
  }

  /**
   * Plays the animation, 0 times without end, and calls back after the last time, unless another one comes before.
   * Without such an animation or figure it counts as played, so that its caller goes on. Gives true as soon as it has
   * started, false when there is no figure. A dead figure plays nothing more.
   */
  async playAction(
    name: string,
    loops = 0,
    callback?: Callback,
    thisObj?: unknown,
    ...args: unknown[]
  ): Promise<boolean> {
    if (!this._ske && !this.isReclaimed) await this.createSpine();
    const skel = this._ske?.skel;
    if (this.isDead) return true;
    skel?.halt();
    const onEnd = () => callback?.apply(thisObj, args as never[]);
    const isPlaying = skel && this.play(name === 'idle' ? this.rest : name, { times: loops, onEnd });
    if (!isPlaying && loops > 0) after(0, onEnd);
    return skel !== undefined;
  }

  /** Plays the first animation, then passes over to the next. Does nothing while the first one plays already. */
  async playActionWithNext(
    first: string,
    next: string,
    loops1: number,
    mixSeconds: number,
    loops2: number,
  ): Promise<void> {
    if (!this._ske && !this.isReclaimed) await this.createSpine();
    const skel = this._ske?.skel;
    if (!skel || skel.playing === first) return;
    skel.halt();
    const goOn = () => this.play(next, { times: loops2, mix: mixSeconds });
    if (!this.play(first, { times: loops1, onEnd: goOn })) goOn();
  }

  /** Plays the animation once, then rests or does what comes next. A dead figure plays nothing more. */
  playOnce(name: string, next = this.rest): void {
    if (!this.isDead) void this.playActionWithNext(name, next, 1, ONCE_MIX_SECONDS, 0);
  }

  get isDead(): boolean {
    return this._ske?.skel.playing === 'Dead';
  }

  get isStriking(): boolean {
    return SWINGS.includes(this._ske?.skel.playing ?? '');
  }

  /** Neither on its way nor striking. */
  get stands(): boolean {
    return ['Idle', 'Ready'].includes(this._ske?.skel.playing ?? '');
  }

  /** Comes softly to rest, whatever it does now. */
  settle(): void {
    if (!this.isDead) this.play(this.rest, { mix: REST_MIX_SECONDS });
  }

  /** Strikes once, so fast that the blow falls after the time, or begins with it at the given speed, and rests then. */
  strike(name: string, ms: number, speed = 1): void {
    const skel = this._ske?.skel;
    const swing = [name, ...SWINGS].find((one) => skel?.findAnimation(one));
    if (!skel || !swing || this.isDead) return;
    const [blow] = skel.findAnimation(swing)!.events;
    const pace = ms ? { speed: blow?.time ? (blow.time * 1000) / ms : 1, mix: 0.05 } : { from: blow?.time, speed };
    skel.play(swing, { times: 1, ...pace, onEnd: () => this.play(this.rest, { mix: REST_MIX_SECONDS }) });
  }

  get isBurdened(): boolean {
    return this.burden !== null;
  }

  /** From now on the animation is added to all that it does; none for null. */
  bear(burden: string | null): void {
    const skel = this._ske?.skel;
    if (!skel || this.burden === burden) return;
    this.burden = burden;
    if (!burden) skel.release(TRACKS.burden);
    else skel.play(burden, { track: TRACKS.burden, adds: true, mix: BURDEN_MIX_SECONDS });
  }

  /** Whatever it does, one sees that it hurts. */
  wince(): void {
    this._ske?.skel.play('Wince', { times: 1, track: TRACKS.blow, adds: true, mix: BLOW_MIX_SECONDS });
  }

  /** He strikes: one doesn't see any more that it hurts. */
  rally(): void {
    this._ske?.skel.release(TRACKS.blow);
  }

  /** Takes the sprite off its parent and gives the figure back; only then, with a figure, it calls back. */
  reclaim(callback?: Callback, thisObj?: unknown): void {
    const figure = this._ske;
    this._ske = this.burden = null;
    this._createPromise = null;
    this.isReclaimed = true;
    this.removeFromParent();
    McObject.removeAll(this);
    if (!figure) return;
    SpineObject.reclaim(figure);
    callback?.apply(thisObj);
  }

  /** The scale at which the figure's larger side fills the length; none without a figure. */
  calFullScale(length: number): number | null {
    return this._ske && Math.round((length / Math.max(this._ske.w, this._ske.h)) * 100) / 100;
  }

  override destroy(options?: DestroyOptions): void {
    this.reclaim();
    super.destroy(options);
  }

  /** Plays the animation of that name, else the one whose name begins with a capital. */
  private play(name: string, options: PlayOptions): boolean {
    const skel = this._ske?.skel;
    if (!skel) return false;
    if (this.isReady && name.toLowerCase() === 'idle' && skel.play('Ready', options)) return true;
    return skel.play(name, options) || skel.play(App.StringUtils.capitalizeFirstLetter(name), options);
  }

  private async load(): Promise<SpineSprite | null> {
    const figure = await SpineObject.create(this._type, this.spineId);
    if (!figure) return null;
    // Given back, and perhaps loaded anew, or thrown away in the meantime.
    if (this._ske || this.isReclaimed || this.destroyed) {
      SpineObject.reclaim(figure);
      return this._ske && this;
    }
    const { skel } = figure;
    skel.position.set(this.posX, this.posY);
    skel.scale.set(this._scaleX, this._scaleY);
    // A figure from the pool still wears what it wore before.
    if (!skel.setSkin(this.spineId) && !skel.setSkin(String(this.quality))) skel.setSkin('default');
    skel.dyes = this.dyes;
    this._ske = figure;
    this.addChild(skel);
    return this;
  }
}
