import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { BodyText } from '#battle/effects/BodyText';
import { showDust } from '#battle/effects/dust';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { halfOf, heightOf } from '#battle/effects/figurePoints';
import { isGiant } from '#battle/effects/giants';
import { showImpact } from '#battle/effects/impact';
import { sendMarks } from '#battle/effects/lordMarks';
import { Progress } from '#battle/effects/Progress';
import { showRush } from '#battle/effects/trace';
import { isBetweenPeople } from '#battle/isBetweenPeople';
import { isLord } from '#battle/isLord';
import type { Volume } from '#battle/looks/EffectOrder';
import { groundBeside } from '#battle/looks/groundBeside';
import { inField } from '#battle/looks/inField';
import { lordMannerOf } from '#battle/looks/lordManners';
import { pendingHp } from '#battle/pendingHp';
import { BattlePos } from '#consts/BattlePos';
import { CharType } from '#consts/CharType';
import { JoinerType } from '#consts/JoinerType';
import { DESIGN_WIDTH } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';

/** He crouches, is there so long before the blow, stays for so long after it, and goes back. */
const CROUCH_MS = 70;
const EARLY_MS = 110;
const STAYS_MS = 110;
const BACK_MS = 290;
/** Whoever lingers there is struck back. */
const STRUCK_BACK_MS = 250;
/** So far before his victim he stops, at the size of figures. */
const REACH = 82;
/** Between two people: further away he would stand before his victim's neighbour. */
const CLOSE = 66;
/** So high he leaps; less to a lord: he passes below whoever shoots from behind. */
const HEIGHT = { lord: 14, others: 46 };
/** A monster is broader: it stops further away by such a share of half its width. */
const BREADTH = 0.66;
/** Before a lord he stands where the body ends: his weapon reaches it. */
const LORD_BREADTH = 0.95;
/**
 * A lord draws back, throws his whole weight upon his victim and stands over it. So much of half his breadth he keeps away,
 * and so much of that way he goes while somebody is with him. He draws back only as far as his swing, which takes so much
 * of it, stays in the picture.
 */
const LORD = { draws: 0.2, drawMs: 190, staysMs: 150, backMs: 340, breadth: 0.97, short: 66, swing: 1.2, least: 0.1 };
/** So high he rises at least for a great blow; whoever crawls only rears up. */
const GREAT_RISE = { leaps: 64, crawls: 36 };
/** And so much of that while somebody is upon him, whose blow would pass below him. */
const STRUCK_RISE = 0.3;
/** So far before him stands whoever strikes him: of a lord's broad body he and his weapon stay clear. */
const BEFORE = { lord: 14, others: 1 };
/** He strikes a lord's body, not the ground before it: so high he is then, as a share of its height, and at the most. */
const UP = { share: 0.34, most: 84 };
/** What a monster takes up on the field. */
const ROOM = { across: 130, down: 90 };
/** What he strikes from afar sends him back a little; who has no room to leap takes a step. */
const RECOIL = { far: -9, early: 0, outMs: 60, staysMs: 0, backMs: 190 };
const STEP = { far: 34, early: 110, outMs: 90, staysMs: 60, backMs: 230 };
/** A leader who casts at a monster in another row steps towards it: he would seem to mean who lies before him. */
const ASIDE = { far: 44, early: 300, outMs: 140, staysMs: 340, backMs: 200 };
const OTHER_ROW = 110;
/** In the direction of his victim's row rather than straight to him: somebody else may stand on the way. */
const ACROSS = 0.35;
/** Whoever has the eye to himself steps forth for it. */
const FORTH = { far: 34, early: 340, outMs: 130, staysMs: 330, backMs: 230 };
/** In a duel he leaves his opposite aside if he means somebody behind that one. */
const PAST = { ...FORTH, far: 54 };

/** He is out of the way when it comes down, waits until it has gone, and returns. */
const EVADES = { height: 34, outMs: 130, staysMs: 330, backMs: 230 };
/** The word for it stands on free ground before him: behind his head there may be who has struck at him. */
const WORD = { level: 0.34, ahead: 0.56 };
/** Whoever is in terror draws back so far, but not out of the picture. */
const SHRINKS = { far: 24, edge: 150, height: 10, outMs: 150, staysMs: 620, backMs: 320 };

/** On the way to a victim, or thrown back by one's own shot. */
interface Dash extends Progress {
  /** To whom he is on his way; none for a recoil. */
  victim: JoinerInfo | null;
  /** So much higher he is, wherever he is on it. */
  rise: number;
}

/**
 * Whoever fights hand to hand leaps to his victim for the blow and is back at once, one at a time on the whole field.
 * Others recoil. All that is only seen: for the fight everybody stays at his post.
 */
export class Dashes {
  private readonly running = new Map<JoinerInfo, Dash>();
  private busyUntil = 0;
  /** A lord's ghost fire burns red in his anger. */
  isAngry = false;
  /** His next blow is a great one: he rises before it, and comes down on his victim whatever he does else. */
  isGreat = false;

  constructor(private readonly battle: BaseCombatView) {}

  /** The blow lands after the time. Who strikes several does so from the middle of the field, unless they are monsters. */
  begin(hit: ActRst, ms: number, strikesAll: boolean): void {
    const { battle, running } = this;
    const { actor, target } = hit;
    const [by, on] = [actor.spine, target.spine];
    const isMonster = actor.charType === CharType.MONSTER;
    if (!by?.ske || !on?.ske || (isMonster && !battle._enableLunges) || actor.pos === target.pos) return;
    if (!this.isBack(actor)) return;
    if (running.has(actor)) {
      stopTweens(running.get(actor));
      this.end(actor);
    }
    if (isLord(actor)) {
      this.fallUpon(actor, target, ms);
      return;
    }
    const isNear = actor.type === JoinerType.WARRIOR;
    const volume = battle.effectOrder.volumeOf(hit);
    const isFree = volume === 'loud' || (volume === 'usual' && this.canLeap(actor) && !battle.spotlight?.depth);
    const to =
      strikesAll && target.charType !== CharType.MONSTER && battle.ranks.aliveOf(target.pos).length > 1
        ? battle.outlook.pointOf(battle.middle.x, battle.middle.y)
        : this.placeBefore(target, actor);
    // Nobody leaps to whoever falls already.
    const isBarred = !pendingHp(target) || (isMonster && this.isTaken(to, actor));
    if (isNear && isFree && !isBarred) this.leap(hit, to, ms);
    // Whoever holds his arm stays where he is.
    else if (volume !== 'usual' || by.isStriking) {
      const sway = isNear ? STEP : this.swayOf(hit, volume);
      if (sway) this.sway(actor, sway, this.placeOf(target), ms);
    }
  }

  /** None for a leader before monsters: he would still recoil when he has to step towards the next one. */
  private swayOf({ actor, target }: ActRst, volume: Volume): typeof STEP | null {
    const { steps, _enableLunges } = this.battle;
    if (isLord(target)) return RECOIL;
    const up = steps.seenOf(actor).y - steps.seenOf(target).y;
    if (isBetweenPeople(actor, target) && up > OTHER_ROW) return PAST;
    if (volume === 'loud') return FORTH;
    const rows = Math.abs(up);
    if (!_enableLunges || actor.leader !== 1) return RECOIL;
    return rows > OTHER_ROW ? ASIDE : null;
  }

  /** A lord is still on his last step when the first of them are upon him. */
  private placeOf(target: JoinerInfo): PointData {
    const { steps } = this.battle;
    return isLord(target) ? steps.goalOf(target) : steps.seenOf(target);
  }

  /** From where he reaches the target, on his own side of it. */
  private placeBefore(target: JoinerInfo, actor: JoinerInfo): PointData {
    const { spine: by, charType, pos } = actor;
    const on = target.spine!;
    const { x, y } = this.placeOf(target);
    const away = isBetweenPeople(actor, target)
      ? CLOSE * on.scale.x
      : Math.max(REACH * on.scale.x, (isLord(target) ? LORD_BREADTH : BREADTH) * halfOf(on));
    const breadth = charType === CharType.MONSTER ? BREADTH * halfOf(by!) : 0;
    const beside = x - (pos === BattlePos.LEFT ? 1 : -1) * (away + breadth);
    return {
      x: inField(beside, REACH),
      y: y + (isLord(target) ? BEFORE.lord : BEFORE.others),
    };
  }

  private leap(hit: ActRst, to: PointData, ms: number): void {
    const { time, steps, effectOrder } = this.battle;
    const { actor, target } = hit;
    const [by, on] = [actor.spine!, target.spine!];
    const lingersMs = effectOrder.lingersMs(hit);
    const staysMs = STAYS_MS + lingersMs;
    const backMs = lingersMs ? STRUCK_BACK_MS : BACK_MS;
    this.busyUntil = time.now + ms + staysMs + backMs;
    const from = steps.seenOf(actor);
    const rushMs = ms - EARLY_MS - CROUCH_MS;
    const up = isLord(target) ? upBefore(on) : 0;
    tween(this.start(actor, to, target, isLord(target) ? HEIGHT.lord : HEIGHT.others, up))
      .wait(CROUCH_MS)
      .call(() => {
        if (!by.parent) return;
        showDust(by.parent, from.x, from.y, by.scale.y);
        const middle = { x: (from.x + 2 * this.lane + to.x) / 4, y: (3 * from.y + to.y) / 4 };
        showRush(by.parent, middle, { x: to.x, y: to.y - up }, rushMs, by.scale.y);
      })
      .to({ share: 1 }, rushMs, Ease.cubicIn)
      .wait(EARLY_MS)
      // However little it takes of the team's lives, one sees whom it strikes.
      .call(() => actor.charType === CharType.MONSTER && showImpact(on, null, 'felt', 0))
      .wait(staysMs)
      .to({ share: 0 }, backMs, Ease.sineIn)
      .call(() => this.end(actor));
  }

  /** Where he turns, so that he passes before nobody. */
  private get lane(): number {
    const { outlook, middle } = this.battle;
    return Math.max(DESIGN_WIDTH / 2, outlook.pointOf(middle.x, middle.y).x);
  }

  private fallUpon(lord: JoinerInfo, victim: JoinerInfo, ms: number): void {
    const { battle } = this;
    const { steps, time, outlook } = battle;
    const [from, at] = [steps.seenOf(lord), steps.seenOf(victim)];
    const { leap, mark, ...manner } = lordMannerOf(lord.itemId);
    const most = Math.max(manner.rises ?? 0, this.isGreat ? GREAT_RISE[manner.hop ? 'leaps' : 'crawls'] : 0);
    const isStruck = battle.ranks.aliveOf(victim.pos).some((one) => this.isUpon(one, lord));
    const rises = isStruck ? STRUCK_RISE * most : most;
    const closes = this.isGreat ? 1 : (manner.closes ?? 1);
    const half = halfOf(lord.spine!);
    const away = LORD.breadth * half + LORD.short * victim.spine!.scale.x;
    // Whoever has set out for his post by then isn't in his way.
    const share = time.now + ms < this.busyUntil - BACK_MS / 2 ? LORD.least : closes;
    const y = from.y + share * (at.y - 1 - from.y);
    // Nearer to the player's eyes he is broader.
    const rightmost = DESIGN_WIDTH - (half * outlook.sizeAt(y)) / outlook.sizeAt(from.y);
    const to = { x: Math.min(rightmost, from.x + share * Math.min(0, at.x + away - from.x)), y };
    const room = Math.max(0, DESIGN_WIDTH - LORD.swing * half - from.x);
    const draws = Math.min(LORD.draws, room / Math.max(1, from.x - to.x));
    this.busyUntil = Math.max(this.busyUntil, time.now + ms + LORD.staysMs + LORD.backMs);
    const strikesMs = ms - LORD.drawMs;
    tween(this.start(lord, to, victim, share * leap))
      .to({ rise: rises, share: -draws }, LORD.drawMs, Ease.sineOut)
      .call(() => {
        const [by, on] = [lord.spine, victim.spine];
        if (closes === 1 || !by?.parent || !on) return;
        const sent = this.isAngry && mark === 'ghostFire' ? 'wildFire' : mark;
        sendMarks(by.parent, sent, by, on, heightOf(on) * on.scale.y, strikesMs);
      })
      .to({ rise: 0, share: 1 }, strikesMs, Ease.cubicIn)
      .wait(LORD.staysMs)
      .to({ share: 0 }, LORD.backMs, Ease.cubicInOut)
      .call(() => this.end(lord));
  }

  /** What misses him would have crushed him: he leaps to where one sees him well until it has gone. */
  evade(joiner: JoinerInfo, lord: JoinerInfo): void {
    // He lands before the lord, and what that one has lost isn't his loss.
    if (lord.spine) BodyText.leave(lord.spine);
    this.leavePost(joiner, groundBeside(this.battle, joiner), EVADES, 'Leap', () => {
      const ahead = joiner.spine && joiner.spine.x < DESIGN_WIDTH / 2 ? -WORD.ahead : WORD.ahead;
      EffeUtils.showDodge(joiner.spine, { level: WORD.level, out: ahead });
    });
    // His bar stays over him: there is nobody whom it could cover.
    if (joiner.spine && this.isOn(joiner)) joiner.spine.isOut = true;
  }

  /** He shrinks back before somebody terrible, wherever he is just now. */
  shrink(joiner: JoinerInfo): void {
    const { spine } = joiner;
    if (!spine) return;
    const { x, y } = this.battle.steps.seenOf(joiner);
    this.leavePost(joiner, { x: Math.max(Math.min(x, SHRINKS.edge), x - SHRINKS.far), y }, SHRINKS, 'Hit');
  }

  private leavePost(
    joiner: JoinerInfo,
    to: PointData,
    manner: typeof EVADES,
    motion: string,
    onArrival?: () => void,
  ): void {
    const { running } = this;
    const { steps } = this.battle;
    const { spine } = joiner;
    if (!spine?.ske || !spine.parent || spine.isDead || steps.isWalking(joiner)) return;
    let from: PointData = { x: spine.x, y: spine.y };
    if (running.has(joiner)) {
      stopTweens(running.get(joiner));
      this.end(joiner);
    }
    const { height, outMs, staysMs, backMs } = manner;
    const way = new Progress(spine, (share) => {
      steps.stray(joiner, from.x + share * (to.x - from.x), from.y + share * (to.y - from.y));
      if (joiner.spine) joiner.spine.y -= 4 * share * (1 - share) * height * joiner.spine.scale.y;
    });
    const dash: Dash = Object.assign(way, { victim: null, rise: 0 });
    running.set(joiner, dash);
    way.share = 0;
    spine.zIndex = to.y + to.x / 1000;
    spine.strike(motion, outMs);
    showDust(spine.parent, from.x, from.y, spine.scale.y);
    tween(dash)
      .to({ share: 1 }, outMs, Ease.sineOut)
      .call(() => onArrival?.())
      .wait(staysMs)
      .call(() => {
        from = steps.seenOf(joiner);
      })
      .to({ share: 0 }, backMs, Ease.sineInOut)
      .call(() => this.end(joiner));
  }

  /** Whether another monster stands where this one would land. */
  private isTaken({ x, y }: PointData, lander: JoinerInfo): boolean {
    const { ranks, steps } = this.battle;
    return ranks.aliveOf(lander.pos).some((other) => {
      const at = steps.seenOf(other);
      return other !== lander && Math.abs(at.x - x) < ROOM.across && Math.abs(at.y - y) < ROOM.down;
    });
  }

  /** One sees by it whom he means. */
  private sway(
    joiner: JoinerInfo,
    { far, early, outMs, staysMs, backMs }: typeof STEP,
    victim: PointData,
    ms: number,
  ): void {
    const { x, y } = this.battle.steps.seenOf(joiner);
    const [dx, dy] = [ACROSS * (victim.x - x), victim.y - y];
    const share = (far * joiner.spine!.scale.y) / Math.max(1, Math.hypot(dx, dy));
    tween(this.start(joiner, { x: x + share * dx, y: y + share * dy }, null))
      .wait(ms - early)
      .to({ share: 1 }, outMs, Ease.cubicOut)
      .wait(staysMs)
      .to({ share: 0 }, backMs, Ease.cubicInOut)
      .call(() => this.end(joiner));
  }

  /** While somebody leaps, nobody else may. */
  canLeap(joiner: JoinerInfo): boolean {
    return this.hasRoom(joiner, 0);
  }

  /** Whether all others are back when his blow lands after the time. */
  hasRoom(joiner: JoinerInfo, ms: number): boolean {
    return this.battle.time.now + ms >= this.busyUntil && this.isBack(joiner);
  }

  /** From his last leap, even if no frame has shown it yet. */
  private isBack(joiner: JoinerInfo): boolean {
    const dash = this.running.get(joiner);
    return !dash || (dash.victim !== null && this.battle.time.now >= this.busyUntil);
  }

  /** Whether he is seen elsewhere than at his post. */
  isOn(joiner: JoinerInfo): boolean {
    return this.running.has(joiner);
  }

  /** Whether he is seen to have leapt to the victim. */
  isUpon(joiner: JoinerInfo, victim: JoinerInfo): boolean {
    return this.running.get(joiner)?.victim === victim;
  }

  /** Somebody has felled the target: whoever else is on his way to it lowers his arm and turns back. */
  breakOff({ actor, target }: ActRst): void {
    const { now } = this.battle.time;
    const hasStruck = now >= this.busyUntil - BACK_MS - STAYS_MS;
    if (hasStruck) return;
    for (const [joiner, dash] of this.running) {
      if (joiner === actor || dash.victim !== target || isLord(joiner)) continue;
      this.busyUntil = now + BACK_MS;
      joiner.spine?.settle();
      this.turnBack(joiner, dash);
    }
  }

  /** He turns back before he has struck. */
  recall(joiner: JoinerInfo): void {
    const dash = this.running.get(joiner);
    joiner.spine?.settle();
    if (dash) this.turnBack(joiner, dash);
  }

  /** All turn back at once, wherever they are. */
  callBack(): void {
    for (const [joiner, dash] of this.running) this.turnBack(joiner, dash);
  }

  private turnBack(joiner: JoinerInfo, dash: Dash): void {
    stopTweens(dash);
    tween(dash)
      .to({ rise: 0, share: 0 }, BACK_MS, Ease.sineIn)
      .call(() => this.end(joiner));
  }

  /** He leaps so high on the way, and is so high above the ground at its end. */
  private start(joiner: JoinerInfo, to: PointData, victim: JoinerInfo | null, height = HEIGHT.others, up = 0): Dash {
    const { steps } = this.battle;
    const from = steps.seenOf(joiner);
    const turn = victim && !isLord(joiner) ? this.lane : (from.x + to.x) / 2;
    // A lord doesn't hide whom he falls upon. Whoever is behind him stays there.
    const foremost = isLord(joiner) ? from.y : Number.POSITIVE_INFINITY;
    const way = new Progress(joiner.spine, (share) => {
      const left = 1 - share;
      const x = left * left * from.x + 2 * left * share * turn + share * share * to.x;
      steps.stray(joiner, x, from.y + share * share * (to.y - from.y));
      if (!joiner.spine || !victim) return;
      joiner.spine.zIndex = Math.min(joiner.spine.y, foremost);
      joiner.spine.y -= Math.max(0, share) * (4 * (1 - share) * height + share * share * up) + dash.rise;
    });
    const dash: Dash = Object.assign(way, { victim, rise: 0 });
    this.running.set(joiner, dash);
    if (victim) setOut(joiner, true);
    return dash;
  }

  private end(joiner: JoinerInfo): void {
    this.running.delete(joiner);
    setOut(joiner, false);
    this.battle.steps.show(joiner);
  }

  clear(): void {
    for (const [joiner, dash] of this.running) {
      stopTweens(dash);
      setOut(joiner, false);
    }
    this.running.clear();
    this.busyUntil = 0;
    this.isAngry = this.isGreat = false;
  }
}

const upBefore = (lord: SpineSprite): number =>
  isGiant(lord) ? 0 : Math.min(UP.most, UP.share * heightOf(lord) * lord.scale.y);

/** On the way his bar would run over those of others. */
function setOut({ spine, hpBar }: JoinerInfo, isOut: boolean): void {
  if (spine) spine.isOut = isOut;
  if (hpBar && hpBar.parent === spine) hpBar.visible = !isOut;
}
