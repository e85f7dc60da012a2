import type { Container } from 'pixi.js';
import type { BaseArenaView } from '#battle/BaseArenaView';
import { BodyText } from '#battle/effects/BodyText';
import { showCut } from '#battle/effects/cut';
import { halfOf } from '#battle/effects/figurePoints';
import { Scraps } from '#battle/effects/Scraps';
import { TargetCircle } from '#battle/effects/TargetCircle';
import { isLord } from '#battle/isLord';
import { focusOf } from '#battle/looks/focusOf';
import { mixed } from '#battle/looks/mixed';
import { weightOf } from '#battle/looks/weightOf';
import { pendingHp } from '#battle/pendingHp';
import { DESIGN_HEIGHT, DESIGN_WIDTH, stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';
import type { SpineSprite } from '#model/SpineSprite';

/** The eye needs so much time between two of them. */
const REST_MS = 2500;
/** Whoever falls, and what a leader does to all, needn't wait for so much of it. */
const EVENT_EARLIER_MS = 1200;
/** All stand still for so long. */
const STILL_MS = 100;
/** How dark it gets around them, how much nearer one looks on, how long that takes to come, to last and to end. */
const BLOW = { dark: 0.5, zoom: 0.03, inMs: 50, ms: 130, outMs: 260 };
const CAST = { dark: 0.42, zoom: 0.03, inMs: 50, ms: 400, outMs: 300 };
/** Whoever isn't a leader falls in less of it. */
const COMPANION_FALLS = { dark: 0.36, zoom: 0.05, inMs: 50, ms: 240, outMs: 340 };
/** Of a leader's life: what takes so much at once, or leaves no more of it, may decide the fight. */
const [GREAT, LITTLE] = [0.3, 0.25];
const [BRIGHT_BLOW, BRIGHT_CAST] = [BLOW, CAST].map((one) => ({ ...one, dark: 0 }));
/** Somebody faces somebody terrible. */
const CHALLENGE = { dark: 0.5, zoom: 0.12, inMs: 380, ms: 900, outMs: 300 };
const CROSSING = { dark: 0.5, zoom: 0.16, inMs: 50, ms: 170, outMs: 320 };
/** Somebody gets angry. */
const WRATH = { dark: 0.5, zoom: 0.1, inMs: 90, ms: 560, outMs: 360 };
const LEADER_FALLS = { dark: 0.55, zoom: 0.07, inMs: 50, ms: 360, outMs: 420 };
const LAST_BLOW = { dark: 0.62, zoom: 0.13, inMs: 50, ms: 420, outMs: 480 };
/** Between two teams it stays dark until the end of the fight has its own light, for so long at the most. */
const LIFTS = { latestMs: 1600, ms: 240 };
/** Whoever fells a lord comes to rest so slowly, and what else strikes him is gone so soon. */
const [WRATH_PACE, OTHERS_FADE_MS] = [0.25, 100];
/** Of what the land loses of its light: one still sees what the others do. */
const BYSTANDERS = 0.55;
/** So much room both need to lean out, or such a share of half his breadth whoever is struck. */
const SWAY = { least: 80, share: 1.1 };
/** Of the height at which somebody stands, where one looks at him. */
const CHEST = 90;

/** What is dark is also a little blue. */
const SHADE = 0x000833;

/** Lets a heavy blow be felt: for a moment all stand still, and only the two whom it concerns are in the light. */
export class Spotlight {
  private restsUntil = Number.NEGATIVE_INFINITY;
  /** He fell last. */
  private fallen: JoinerInfo | null = null;
  private strength = BLOW;
  private share = 0;
  /** How much nearer one can look on and still see both. */
  private nearest = 0;
  private striker: SpineSprite | null = null;
  /** By their labels: whom it strikes, and the clip of the blow. */
  private readonly lit = new Set<string>();
  private struck: SpineSprite[] = [];
  /** Of a life. */
  private loss = 0;
  private since = 0;
  /** How much of the dark the last blow brings, and how broad the light is that cuts through whom it strikes. */
  pomp = { dark: 1, breadth: 1 };

  constructor(
    private readonly battle: BaseArenaView,
    /** It gets dark only when a leader falls, and for the last blow. */
    private readonly staysBright = false,
    private readonly restMs = REST_MS,
    /** Then also when somebody else falls. */
    private readonly isOfTeams = false,
  ) {}

  /** The blow has reached its target. */
  follow(hit: ActRst): void {
    const { actor, target, rst, skill } = hit;
    const { time, skipJudge, _isEnd } = this.battle;
    if (!rst || !(rst.atk > 0) || !actor.spine || !target.spine || _isEnd || target === this.fallen) return;
    const loss = rst.atk / target.maxHp;
    // Of many whom one blow strikes, the one who suffers most is in the light.
    if (actor.spine === this.striker && time.now === this.since && loss > this.loss) {
      this.light([target.spine], skill);
      this.lightTexts();
      this.loss = loss;
    }
    const left = pendingHp(target);
    const kills = left === 0;
    if (kills) this.fallen = target;
    const isLast = kills && skipJudge.isDecided;
    const isTurn = target.leader === 1 && (loss >= GREAT || isLittle(target, left, rst.atk));
    const isDue = time.now >= this.restsUntil - (kills || isTurn ? EVENT_EARLIER_MS : 0);
    const counts = kills || isTurn || (weightOf(target, rst) === 'heavy' && !(this.staysBright && target.leader !== 1));
    if (!isLast && !(isDue && counts)) return;
    const strength = isLast ? LAST_BLOW : this.strengthOf(target, kills);
    // What matters less doesn't end the dark.
    if (!strength.dark && this.isDark) return;
    this.since = time.now;
    // One sees who strikes a lord down, also when he has been struck since or his blow has flown for long, and no other.
    const endsLord = isLast && isLord(target);
    if (endsLord) {
      for (const one of this.battle.ranks.aliveOf(actor.pos)) if (one !== actor) one.spine?.settle();
      actor.spine.strike('Attack', 0, WRATH_PACE);
      McObject.fadeAll(target.spine, OTHERS_FADE_MS);
    }
    this.shineOn(hit, loss, strength);
    // A lord falls at his post, wherever the blow has met him.
    const place = endsLord ? this.battle.steps.seenOf(target) : target.spine;
    if (this.staysBright && this.strength.dark)
      showCut(actor, target.spine, endsLord, isLast ? this.pomp.breadth : 1, place);
  }

  /** A leader strikes all at once: that is always an event, unless there is one already. */
  cast({ actor, skill }: ActRst, targets: JoinerInfo[]): void {
    const { time, _isEnd } = this.battle;
    const first = targets[0]?.spine;
    if (!actor.spine || !first || _isEnd || this.depth || time.now < this.restsUntil - EVENT_EARLIER_MS) return;
    const strength = this.staysBright ? BRIGHT_CAST : CAST;
    const struck = targets.flatMap(({ spine }) => spine ?? []);
    this.light(struck, skill);
    this.play(actor.spine, first, 1, strength);
  }

  /** Where it stays bright, only a fall darkens the field. */
  private strengthOf(target: JoinerInfo, kills: boolean): typeof BLOW {
    if (!this.staysBright) return BLOW;
    if (kills && target.leader === 1) return LEADER_FALLS;
    return kills && this.isOfTeams ? COMPANION_FALLS : BRIGHT_BLOW;
  }

  private get isDark(): boolean {
    return this.depth > 0 && this.strength.dark > 0;
  }

  /** What follows the last blow has a light of its own. */
  lift(): void {
    if (!this.depth || !this.isOfTeams) return;
    stopTweens(this);
    tween(this).to({ depth: 0 }, LIFTS.ms, Ease.sineInOut);
  }

  /** Two who challenge each other. */
  introduce(one: SpineSprite, other: SpineSprite): void {
    this.face(one, other, CHALLENGE);
  }

  /** Both strike at once, and all others look on. */
  cross(one: SpineSprite, other: SpineSprite): void {
    for (const { spine } of this.battle._joiners.values()) spine?.ske?.skel.hold(STILL_MS);
    this.face(one, other, CROSSING);
  }

  /** All look at him alone. */
  behold(one: SpineSprite): void {
    this.face(one, one, WRATH);
  }

  private face(one: SpineSprite, other: SpineSprite, strength: typeof BLOW): void {
    this.light([one, other], null);
    this.play(one, other, 0, strength);
    // Both stand well within the field.
    this.nearest = strength.zoom;
  }

  private light(struck: SpineSprite[], skill: ActRst['skill']): void {
    this.struck = struck;
    this.lit.clear();
    for (const { label } of struck) this.lit.add(label);
    this.lit.add(String(skill?.itemId));
  }

  /** Whoever suffers a blow meanwhile that has to be seen isn't left in the dark. */
  include(joiner: JoinerInfo): void {
    const { spine } = joiner;
    if (!spine || !this.leavesOut(joiner)) return;
    this.lit.add(spine.label);
    this.struck = [...this.struck, spine];
    this.lightTexts();
  }

  /** What the striker suffers himself meanwhile counts no less. */
  private lightTexts(): void {
    if (this.strength.dark) BodyText.light(...this.struck, ...(this.striker ? [this.striker] : []));
  }

  /** For a blow that counts for more than it takes. False while the eye still rests from the last one. */
  show(hit: ActRst): boolean {
    if (this.battle.time.now < this.restsUntil || !hit.actor.spine || !hit.target.spine) return false;
    this.shineOn(hit, 1, BLOW);
    return true;
  }

  /** He falls last. Whoever dies of poison, without a blow, has the light for it all the same. */
  close(hit: ActRst): void {
    if (hit.target === this.fallen || !hit.actor.spine || !hit.target.spine) return;
    this.fallen = hit.target;
    this.shineOn(hit, 1, LAST_BLOW);
  }

  private shineOn({ actor, target, skill }: ActRst, loss: number, strength: typeof BLOW): void {
    const [by, on] = [actor.spine!, target.spine!];
    const joiners = [...this.battle._joiners.values()];
    for (const { spine } of joiners) spine?.ske?.skel.hold(STILL_MS);
    this.light([on], skill);
    // A lord falls to all of them.
    if (this.staysBright && isLord(target)) for (const { spine } of joiners) if (spine) this.lit.add(spine.label);
    this.play(by, on, loss, strength);
  }

  /** Whether he stands in the dark, where nothing is to draw the eye. */
  leavesOut({ spine }: JoinerInfo): boolean {
    return this.isDark && !this.lit.has(spine?.label ?? '');
  }

  /** Before the next fight. */
  clear(): void {
    stopTweens(this);
    this.depth = 0;
    this.striker = this.fallen = null;
    this.lit.clear();
    this.struck = [];
    this.restsUntil = Number.NEGATIVE_INFINITY;
  }

  private play(striker: SpineSprite, struck: SpineSprite, loss: number, strength: typeof BLOW): void {
    const { _battleSprite, _enableZoom, gameObjcetLayer, scenery, time } = this.battle;
    this.restsUntil = time.now + this.restMs;
    this.loss = loss;
    // It may still be dark from the last one: nothing flickers.
    stopTweens(this);
    const shade = this.dark * this.share;
    this.striker = striker;
    this.strength = strength;
    if (this.dark) this.share = Math.min(1, shade / this.dark);
    this.lightTexts();
    const half = halfOf(struck);
    const sway = Math.max(SWAY.least, SWAY.share * half);
    const breadth = Math.abs(striker.x - struck.x) + halfOf(striker) + half + sway;
    if (!this.depth) this.nearest = _enableZoom ? Math.max(0, DESIGN_WIDTH / breadth - 1) : 0;
    App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 2);
    const y = _battleSprite.y + this.levelOf(striker, struck);
    if (!this.depth) gameObjcetLayer.origin.set(this.focusOn(striker.x, struck.x, half), y);
    tween(this)
      .to({ depth: 1 }, strength.inMs, strength.inMs < CHALLENGE.inMs ? Ease.sineOut : Ease.sineInOut)
      .to({ depth: 1 }, strength === LAST_BLOW && this.isOfTeams ? LIFTS.latestMs : strength.ms)
      .to({ depth: 0 }, strength.outMs, Ease.sineInOut);
  }

  /** Across the field: what stays where it is when one looks on from nearer. */
  protected focusOn(striker: number, struck: number, half: number): number {
    return focusOf(striker, struck, half, 1 + this.zoom);
  }

  /** The same from above. */
  protected levelOf(striker: SpineSprite, struck: SpineSprite): number {
    return (striker.y + struck.y) / 2 - CHEST;
  }

  /** A higher screen leaves more room around the last two, as long as both are seen whole. */
  protected get zoom(): number {
    const room = this.strength === LAST_BLOW ? stage.height / DESIGN_HEIGHT - 1 : 0;
    return Math.min(this.strength.zoom + room / 2, this.nearest);
  }

  /** How dark it gets now. */
  private get dark(): number {
    return this.strength.dark * (this.strength === LAST_BLOW ? this.pomp.dark : 1);
  }

  /** The two, with the blow's clip, its number, and what flies off them; and whoever is on his way between all. */
  private isLit(object: Container): boolean {
    if (object === this.striker || this.lit.has(object.label)) return true;
    // Where a lord will strike one has to see at all times.
    if (object instanceof Scraps || object instanceof TargetCircle) return true;
    return (object as SpineSprite).isOut;
  }

  /** 0 as ever, 1 at its height. */
  get depth(): number {
    return this.share;
  }
  set depth(share: number) {
    this.share = share;
    const { dark } = this;
    const { _battleSprite, gameObjcetLayer, scenery } = this.battle;
    if (!share) BodyText.light();
    if (scenery.landscape) scenery.landscape.tint = mixed(0xffffff, SHADE, dark * share);
    const tint = mixed(0xffffff, SHADE, BYSTANDERS * dark * share);
    // Also what has come meanwhile.
    if (_battleSprite) for (const child of _battleSprite.children) child.tint = this.isLit(child) ? 0xffffff : tint;
    gameObjcetLayer?.scale.set(1 + this.zoom * share);
  }
}

/** Whether a blow that has taken so much is the one that leaves little of a life. */
function isLittle({ maxHp }: JoinerInfo, left: number, taken: number): boolean {
  return left < LITTLE * maxHp && left + taken >= LITTLE * maxHp;
}
