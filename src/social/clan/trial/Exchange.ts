import type { PointData } from 'pixi.js';
import type { BaseArenaView } from '#battle/BaseArenaView';
import { weaponOnField } from '#battle/effects/figurePoints';
import { areaPart, partOnField } from '#battle/effects/giants';
import { SkillMc } from '#battle/effects/SkillMc';
import type { Moment } from '#battle/FightTime';
import { CLIP_STRIKES_MS } from '#battle/looks/BlowLook';
import { gainOf, showGain } from '#battle/looks/showHit';
import { pendingHp } from '#battle/pendingHp';
import { flies } from '#battle/swings';
import { ActType } from '#consts/ActType';
import { BuffType } from '#consts/BuffType';
import { JoinerType } from '#consts/JoinerType';
import { Range } from '#consts/Range';
import { App } from '#framework/App';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';
import type { SpineSprite } from '#model/SpineSprite';
import { skillEntry } from '#rules/skillEntry';
import type { BeastBlows } from '#social/clan/trial/BeastBlows';
import { type BoltSize, showBolt } from '#social/clan/trial/bolt';
import { drive, type Throw } from '#social/clan/trial/drive';
import { LEAPT_MS } from '#social/clan/trial/leap';
import { markOf } from '#social/clan/trial/markOf';

/**
 * How long the leader draws back for a blow and for a heavy one, and the beast for its own; then how long the beast and the
 * leader are left alone with their pain.
 */
const CALM = { windMs: 440, heavyMs: 630, pawMs: 540, restMs: 280, painMs: 500 };
/** In the last seconds each blow of the beast is seen. */
const RUSH = { windMs: 230, heavyMs: 360, pawMs: 400, restMs: 140, painMs: 200 };
/** What flies strikes together with the skill's clip. */
const FLIGHT_MS = CLIP_STRIKES_MS;
/** So long after a blow that has cost the leader something he is seen to heal. */
const HEALS_MS = 650;
/** The last blow of all. */
const LAST_WIND_MS = 550;
/** So much longer one of them waits for the other's answer. */
const PATIENCE_MS = 500;
/** What would take more of a life at once comes in two blows, so long apart, once the beast can do that. */
const COMBINED = { from: 0.26, gapMs: 90 };
/** How the leader casts from afar, in turn: from where he stands, with a step forward or back; a heavy one also from the air. */
const STANCES = {
  light: [
    { back: 30, up: 0, turn: 0.04 },
    { back: 0, up: 0, turn: 0 },
    { back: -34, up: 0, turn: -0.05 },
  ],
  heavy: [
    { back: 14, up: 96, turn: 0.06 },
    { back: 40, up: 0, turn: 0.05 },
    { back: -30, up: 70, turn: -0.1 },
  ],
};
/** After a blow the leader stays for so long as he was when he struck. */
const FIERCE = { ms: 700, pace: 0.2 };
/** Every third blow of the leader brings all that the others have left. */
const HEAVY_EVERY = 3;
/** From afar two come instead of the second one, so fast that the beast can't answer: how long he draws back and rests. */
const CHAIN = { windMs: 170, restMs: 30 };
/** Of all that has come, the others bring at the most so much: none of them tops the heavy one. */
const LIGHT_SHARE = 0.4;
/** What hasn't been seen for so many of them counts for no more than that. */
const LONG_UNSEEN = 4;

interface Blow {
  hit: ActRst;
  damage: number;
}

/** What a blow of the leader brings, and where it does. */
export interface Wound extends Blow {
  isHeavy: boolean;
  /** What it brings as a share of the greatest heavy one before; 0 for the first one. */
  rank: number;
  /** Of all that hasn't been seen before. */
  share: number;
}

/**
 * The two strike several times a second, which nobody could follow. So the player sees one blow of the leader's, then the
 * beast's answer: each whole, from drawing back to the wound, and with what has come since the last one.
 */
export class Exchange {
  private tempo = CALM;
  /** From when on the next blow of each may be seen. */
  private leadersFrom = 0;
  private beastsFrom = 0;
  /** When the beast has got over the last heavy blow. */
  private recoversAt = 0;
  private waiting: Blow[] = [];
  /** What the beast has struck unseen: the last blow that has hurt, or one that was evaded. */
  private answer: ActRst | null = null;
  private turn: Moment | null = null;
  /** What the beast would have lost, and the leader has, without a blow that was seen. */
  private dealt = 0;
  private taken = 0;
  /** What has given the leader life since he was seen to heal, and how much in all. */
  private cure: ActRst | null = null;
  private healed = 0;
  /** What the leader has left by all that was seen. */
  private told = 0;
  private hasFallen = false;
  private count = 0;
  /** What the greatest heavy blow has brought. */
  private greatest = 0;
  /** The skill of the last heavy blow: the next one looks different. */
  private crowned = '';
  /** The first of two quick blows has been seen. */
  private isChained = false;
  private isOpening = false;
  private combines = false;
  /** The first of two blows of the beast's has been seen. */
  private isFollowed = false;
  /** When each skill was seen last, counted in blows. */
  private readonly seen = new Map<string, number>();

  constructor(
    private readonly battle: BaseArenaView,
    private readonly blows: BeastBlows,
    private readonly onWound: (wound: Wound) => void,
    /** Hears what the leader has left by all that the player has seen. */
    private readonly onLife: (hp: number) => void = () => {},
  ) {}

  /** The leader has fallen, which the fight feels only with its next beat: nobody strikes any more. */
  fall(): void {
    this.hasFallen = true;
  }

  private get isOver(): boolean {
    return this.hasFallen || this.battle._isEnd;
  }

  clear(): void {
    this.tempo = CALM;
    this.hasFallen = false;
    this.waiting = [];
    this.answer = null;
    this.battle.time.cancel(this.turn);
    this.turn = null;
    this.leadersFrom = this.beastsFrom = this.recoversAt = 0;
    this.dealt = this.taken = this.healed = this.count = this.greatest = 0;
    this.crowned = '';
    this.cure = null;
    this.isChained = this.isOpening = this.combines = this.isFollowed = false;
    this.seen.clear();
  }

  /** For the first blow that is seen the leader has raised his weapon already: he strikes as for a heavy one. */
  open(): void {
    this.isOpening = true;
    this.gather();
  }

  /** From now on the beast follows up its hardest blows. */
  combine(): void {
    this.combines = true;
  }

  /** The end is near. */
  hurry(): void {
    this.tempo = RUSH;
  }

  /** The next blow of the leader's is a heavy one. */
  gather(): void {
    this.count += HEAVY_EVERY - 1 - (this.count % HEAVY_EVERY);
  }

  /** Lets the blow that is under way be seen whole, and what it does; then runs. For so long nobody strikes. */
  interrupt(ms: number, run: () => void): void {
    this.waitFor(Math.max(0, Math.min(this.leadersFrom, this.beastsFrom) - this.battle.time.now), ms, run);
  }

  private waitFor(waitMs: number, ms: number, run: () => void): void {
    const { time } = this.battle;
    this.rest(waitMs + ms);
    time.after(waitMs, () => {
      const reelsMs = this.recoversAt - time.now;
      if (this.isOver) return;
      if (reelsMs > 0) this.waitFor(reelsMs, ms, run);
      else run();
    });
  }

  /** The beast can't do anything for the time, and nobody strikes. */
  reel(ms: number): void {
    this.recoversAt = this.battle.time.now + ms;
    this.rest(ms);
  }

  /** Nobody strikes for the time. */
  private rest(ms: number): void {
    this.leadersFrom = this.beastsFrom = Math.max(this.leadersFrom, this.beastsFrom, this.battle.time.now + ms);
  }

  /** The leader waits for the beast's next blow. */
  expectBeast(): void {
    this.leadersFrom = this.beastsFrom + PATIENCE_MS;
  }

  /** The leader has struck the beast. */
  deal(hit: ActRst, damage: number): void {
    this.dealt += damage;
    this.waiting.push({ hit, damage });
    this.takeTurns();
  }

  /** Whoever has struck unseen is seen to strike as soon as it is his turn. */
  private takeTurns(): void {
    const { time } = this.battle;
    const leaders = this.waiting.length ? this.leadersFrom : Number.POSITIVE_INFINITY;
    const beasts = this.answer ? this.beastsFrom : Number.POSITIVE_INFINITY;
    const waitMs = Math.min(leaders, beasts) - time.now;
    time.cancel(this.turn);
    this.turn = null;
    if (waitMs === Number.POSITIVE_INFINITY || this.isOver) return;
    if (waitMs > 0) this.turn = time.after(waitMs, () => this.takeTurns());
    else {
      if (leaders <= beasts) this.letLeaderStrike();
      else this.letBeastStrike();
      this.takeTurns();
    }
  }

  private letLeaderStrike(): void {
    const { time } = this.battle;
    const { restMs } = this.tempo;
    const turn = (this.count + 1) % HEAVY_EVERY;
    const isHeavy = turn === 0;
    const blow = this.choose(isHeavy);
    this.count++;
    const isQuick = turn === HEAVY_EVERY - 1 && blow.hit.actor.type !== JoinerType.WARRIOR;
    if (isQuick) {
      this.isChained = !this.isChained;
      if (this.isChained) this.count--;
    }
    const { windMs: usualMs, heavyMs } = this.isOpening ? RUSH : this.tempo;
    const windMs = isQuick ? CHAIN.windMs : isHeavy ? heavyMs : usualMs;
    const landsMs = windMs + FLIGHT_MS;
    if (isQuick) {
      this.leadersFrom = time.now + landsMs + CHAIN.restMs;
      this.beastsFrom = this.leadersFrom + PATIENCE_MS;
    } else {
      this.beastsFrom = time.now + landsMs + restMs;
      this.leadersFrom = this.beastsFrom + PATIENCE_MS;
    }
    this.cast(blow.hit, isHeavy, windMs, isQuick);
    time.after(landsMs, () => this.land(blow, isHeavy));
  }

  /** Of what has come, the strongest that hasn't been seen for long. */
  private choose(isHeavy: boolean): Blow {
    const worth = ({ hit, damage }: Blow) =>
      isHeavy && keyOf(hit) === this.crowned
        ? 0
        : damage * Math.min(LONG_UNSEEN, this.count + 1 - (this.seen.get(keyOf(hit)) ?? -LONG_UNSEEN));
    const best = this.waiting.reduce((one, other) => (worth(other) > worth(one) ? other : one));
    this.waiting = [];
    this.seen.set(keyOf(best.hit), this.count + 1);
    if (isHeavy) this.crowned = keyOf(best.hit);
    return best;
  }

  /** Of a quick one only light is seen. */
  private cast(hit: ActRst, isHeavy: boolean, windMs: number, isQuick: boolean): void {
    const { time, dashes, skillBar, _battleSprite } = this.battle;
    const { actor, target } = hit;
    const entry = skillEntry(hit.skill);
    const isNear = actor.type === JoinerType.WARRIOR;
    // He may still stand there after the blow before.
    actor.spine?.ske?.skel.hold(0);
    actor.spine?.strike(isHeavy ? 'Skill1' : 'Attack', isNear ? windMs + FLIGHT_MS : windMs);
    if (!isNear && !isQuick && actor.spine) drive(actor.spine, this.stanceFor(isHeavy, windMs), 1);
    if (hit.skill) skillBar.showUse(hit.skill);
    App.SoundManager.playEffect('attack');
    dashes.begin(hit, windMs + FLIGHT_MS, false);
    time.after(windMs, () => {
      if (this.isOver || !actor.spine?.ske || !target.spine?.ske) return;
      if (!isNear) actor.spine.ske.skel.hold(FLIGHT_MS, FIERCE.pace);
      if (isQuick) {
        this.shoot(hit, 'light');
        return;
      }
      const clip = new SkillMc({ flightMs: FLIGHT_MS, strikesAfter: CLIP_STRIKES_MS });
      if (entry?.range === Range.ALL) clip.playAll(hit, ActType.ATK, [target], _battleSprite);
      else clip.playPoint(hit);
      if (!isNear && !flies(hit, entry)) this.shoot(hit, isHeavy ? 'heavy' : 'light');
    });
  }

  private stanceFor(isHeavy: boolean, ms: number): Throw {
    const stances = STANCES[isHeavy ? 'heavy' : 'light'];
    return { ...stances[Math.floor(this.count / HEAVY_EVERY) % stances.length], ms, staysMs: 2 * FLIGHT_MS };
  }

  /** Light leaves the weapon where it strikes. */
  private shoot(hit: ActRst, size: BoltSize): void {
    const [by, on] = [hit.actor.spine, hit.target.spine];
    if (!by?.ske || !on?.ske) return;
    by.ske.skel.catchUp();
    const look = { size, mark: markOf(hit), label: on.label };
    showBolt(this.battle._battleSprite, weaponOnField(by), woundOf(on, hit.skill), FLIGHT_MS, look);
  }

  private land({ hit, damage }: Blow, isHeavy: boolean): void {
    if (this.isOver) return;
    const shown = isHeavy ? this.dealt : Math.min(damage, Math.ceil(this.dealt * LIGHT_SHARE));
    const share = isHeavy ? 1 : Math.min(1, shown / Math.max(1, this.dealt));
    this.dealt -= shown;
    // Little has come when the first one lands, however he has drawn back for it.
    const isGreat = isHeavy && !this.isOpening;
    this.isOpening = false;
    const rank = isGreat && this.greatest ? shown / this.greatest : 0;
    if (isGreat) this.greatest = Math.max(this.greatest, shown);
    this.onWound({ hit, damage: shown, isHeavy: isGreat, share, rank });
    if (hit.actor.type !== JoinerType.WARRIOR) hit.actor.spine?.ske?.skel.hold(FIERCE.ms, FIERCE.pace);
  }

  /** The beast has struck the leader. */
  suffer(felt: ActRst): void {
    if (!felt.rst) return;
    this.taken += Math.max(0, felt.rst.atk);
    if (!isEvaded(felt) || !this.answer) this.answer = felt;
    this.takeTurns();
  }

  private letBeastStrike(): void {
    const { time } = this.battle;
    const felt = this.answer!;
    const { pawMs, painMs } = this.tempo;
    const whole = isEvaded(felt) ? 0 : this.taken;
    this.isFollowed = this.combines && !this.isFollowed && whole > COMBINED.from * felt.target.maxHp;
    const loss = this.isFollowed ? Math.round(whole / 2) : whole;
    this.taken -= loss;
    if (this.isFollowed) {
      this.beastsFrom = time.now + pawMs + COMBINED.gapMs;
      this.leadersFrom = this.beastsFrom + PATIENCE_MS;
    } else {
      this.answer = null;
      this.leadersFrom = time.now + pawMs + (loss ? painMs : LEAPT_MS);
      this.beastsFrom = this.leadersFrom + PATIENCE_MS;
    }
    this.blows.strike(felt, loss, pawMs);
    if (!loss) return;
    time.after(pawMs, () => this.tellLife(felt.target));
    if (this.isFollowed) return;
    time.after(pawMs + HEALS_MS, () => this.showCure());
  }

  /** All that the leader has left goes into one last blow. Calls when it lands. */
  end(leader: JoinerInfo, beast: JoinerInfo, onLanding: () => void): void {
    const { time, spotlight } = this.battle;
    const hit = new ActRst(leader, beast, null);
    const { spine } = leader;
    // The blow before it, and the slow motion that follows on the last one by itself.
    spine?.ske?.skel.hold(0);
    spine?.strike('Skill1', LAST_WIND_MS);
    time.after(LAST_WIND_MS, () => this.shoot(hit, 'last'));
    time.after(LAST_WIND_MS + FLIGHT_MS, () => {
      // However short a time ago the last heavy blow was.
      spotlight?.clear();
      spotlight?.show(hit);
      onLanding();
    });
  }

  /** The leader has helped himself. */
  heal(felt: ActRst): void {
    this.healed += Math.max(0, gainOf(felt.target, felt.rst?.def ?? 0));
    this.cure = felt;
  }

  /** All that has helped him since it was seen last, without what it has made up for unseen. */
  private showCure(): void {
    const { cure, told } = this;
    this.cure = null;
    this.healed = 0;
    if (!cure?.actor.spine || this.isOver) return;
    const clip = new SkillMc();
    if (skillEntry(cure.skill)?.range === Range.ALL) {
      clip.playAll(cure, ActType.DEF, [cure.target], this.battle._battleSprite);
    } else clip.playPoint(cure);
    this.tellLife(cure.target);
    showGain(cure.target, this.told - told);
  }

  private tellLife(leader: JoinerInfo): void {
    if (this.isOver) return;
    this.told = Math.max(0, Math.min(leader.maxHp, pendingHp(leader) + this.taken - this.healed));
    this.onLife(this.told);
  }
}

const isEvaded = ({ rst }: ActRst): boolean => rst?.buff === BuffType.DODGE;

const keyOf = ({ skill }: ActRst): string => String(skill?.itemId);

/** Where a blow strikes the beast, on the field: beside its face, or where the sky comes down on it. */
export function woundOf(spine: SpineSprite, skill: SkillInfo | null = null): PointData {
  if (!spine.ske) return { x: 0, y: 0 };
  const entry = skillEntry(skill);
  const isFromSky = entry?.range === Range.ALL && areaPart(entry.pos) === 'back';
  return partOnField(spine, isFromSky ? 'back' : 'chest');
}
