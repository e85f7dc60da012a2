import type { PointData } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { BodyText } from '#battle/effects/BodyText';
import { setAblaze } from '#battle/effects/blaze';
import { showDust } from '#battle/effects/dust';
import { heightOf } from '#battle/effects/figurePoints';
import { showImpact } from '#battle/effects/impact';
import { showEruption, showLordMark } from '#battle/effects/lordMarks';
import { Progress } from '#battle/effects/Progress';
import { showPeril } from '#battle/effects/peril';
import { showRing } from '#battle/effects/ring';
import { SkillMc, WIPE_MS } from '#battle/effects/SkillMc';
import { remainsOf } from '#battle/effects/scrapManners';
import type { Moment } from '#battle/FightTime';
import { isLord } from '#battle/isLord';
import { GreatBlow } from '#battle/looks/GreatBlow';
import { lordMannerOf } from '#battle/looks/lordManners';
import { mixed } from '#battle/looks/mixed';
import { pendingHp } from '#battle/pendingHp';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { Ease, isTweening, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';
import type { SpineSprite } from '#model/SpineSprite';

const TREAD_MS = 420;
/** As soon as he stands there he rears up as if to strike, at such a pace, and comes down again before he would. */
const THREAT = { paceMs: 460, upMs: 380, downMs: 520 };
/** In his anger he rears up for so long before he comes down. Whoever he is upon just then has to be let go first. */
const SLAM = { upMs: 420, waitsMs: 100 };
/** He flinches from blows, but not all the time; from the last one always. */
const FLINCH_REST_MS = 800;
/** What takes so much of his life at once throws him back, and so much flies off him. */
const REELS = { share: 0.1, scraps: 14 };
/** From such a share on all stands still for longer, and the whole field shakes. */
const STAGGERS = { share: 0.3, stillMs: 320 };
/** When he has fallen, the ground hears it so long after the blow. */
const FALL_MS = 520;
/** How large the wave in the ground is, how much dust flies up on each side, how large it is and how far apart. */
const TREMOR = { ring: 1.3, dust: 3, size: 1.1, apart: 18 };
const QUAKE = { ring: 2, dust: 7, size: 1.5, apart: 62 };
const WRATH = { ring: 3.6, dust: 12, size: 1.8, apart: 70 };
const SPLINTERS = 6;
/** The life of whom he strikes in his anger shows larger for a moment. */
const ALARM = { size: 1.5, upMs: 110, staysMs: 520, downMs: 240 };
/** How red the edges of the picture get when it is the leader: for a scratch, and by how much more for all of his life. */
const PERIL = { least: 0.32, growth: 2.4 };
/** Whom he strikes is red with pain for so long. */
const PAIN = { tint: 0xffb0a0, ms: 420 };

/** Whoever towers over the team has weight. */
export class LordActing {
  /** Who has threatened them already. */
  private last: JoinerInfo | null = null;
  private flinchesFrom = 0;
  private treading: Moment | null = null;
  private isFurious = false;
  private owesSlam = false;
  private readonly greatBlow: GreatBlow;
  /** His last one, and how many there were. */
  private blow: ActRst['skill'] = null;
  private blows = 0;
  /** One of so many of his blows is a great one; in his anger each is. */
  greatEvery = Number.POSITIVE_INFINITY;

  constructor(private readonly battle: BaseCombatView) {
    this.greatBlow = new GreatBlow(battle);
  }

  clear(): void {
    this.last = null;
    this.flinchesFrom = 0;
    this.isFurious = this.owesSlam = false;
    this.blow = null;
    this.blows = 0;
    this.greatBlow.clear();
  }

  /** The ground feels each step of his way in. */
  tread(joiner: JoinerInfo): void {
    const { time, steps } = this.battle;
    if (!isLord(joiner) || this.last === joiner) return;
    time.cancel(this.treading);
    this.treading = time.every(TREAD_MS, () => {
      if (joiner.spine && steps.isWalking(joiner)) this.quake(joiner.spine);
      else time.cancel(this.treading);
    });
  }

  /** False if he has done so already. */
  arrive(joiner: JoinerInfo): boolean {
    if (!isLord(joiner) || this.last === joiner) return false;
    const { time, dashes } = this.battle;
    this.last = joiner;
    this.blows = 0;
    // The one before him may have been angry.
    this.isFurious = dashes.isAngry = false;
    joiner.spine?.strike('Skill1', THREAT.paceMs);
    time.after(THREAT.upMs, () => {
      if (!dashes.isOn(joiner)) joiner.spine?.settle();
    });
    time.after(THREAT.downMs, () => joiner.spine && this.quake(joiner.spine, QUAKE));
    return true;
  }

  /** He is angry from the beginning. */
  burn(): void {
    this.isFurious = this.battle.dashes.isAngry = true;
  }

  /** From now on his blows are heavier. The whole team is thrown back by the first one, or before it, if he has the time. */
  enrage(joiner: JoinerInfo): void {
    this.burn();
    this.owesSlam = true;
    App.SoundManager.playEffect('boom');
    this.ignite(joiner);
    for (const one of this.battle.ranks.aliveOf(BattlePos.LEFT)) this.battle.dashes.shrink(one);
    this.rearUp(joiner);
  }

  /** Fire shoots up behind him, where he stands: from a blow he comes back first. */
  private ignite(joiner: JoinerInfo): void {
    const { time, dashes, scenery } = this.battle;
    if (dashes.isOn(joiner)) time.after(SLAM.waitsMs, () => this.ignite(joiner));
    else if (joiner.spine) setAblaze(joiner.spine, scenery.scraps, 'behind');
  }

  private rearUp(joiner: JoinerInfo): void {
    const { time, dashes } = this.battle;
    if (!this.owesSlam) return;
    if (dashes.isOn(joiner)) {
      time.after(SLAM.waitsMs, () => this.rearUp(joiner));
      return;
    }
    joiner.spine?.strike('Skill1', SLAM.upMs);
    time.after(SLAM.upMs, () => {
      if (joiner.spine && !dashes.isOn(joiner)) this.slam(joiner.spine);
    });
  }

  /** Whom he strikes with it reels anyway. */
  private slam(lord: SpineSprite, struck: SpineSprite | null = null): void {
    const { ranks, _isEnd } = this.battle;
    if (!this.owesSlam || _isEnd) return;
    this.owesSlam = false;
    if (!struck) this.quake(lord, WRATH);
    for (const { spine } of ranks.aliveOf(BattlePos.LEFT)) {
      if (!spine?.parent || spine === struck) continue;
      showImpact(spine, lord, 'shaken', 0);
      showDust(spine.parent, spine.x, spine.y, spine.scale.y);
      if (!spine.isOut) spine.playOnce('Hit');
    }
  }

  /** A blow of his, or one that strikes him. */
  feel({ actor, target, skill }: ActRst): void {
    const rst = target.acts.at(-1)?.rst;
    const isEvaded = rst?.buff === BuffType.DODGE;
    if (isLord(actor) && target.spine) {
      const place = this.greatBlow.land();
      // He is so close upon his victim that what he has lost would seem to be the other one's.
      if (place && actor.spine) BodyText.leave(actor.spine);
      this.strike(actor, target.spine, isEvaded, place);
      if (!isEvaded) this.hurt(target, rst?.atk ?? 0, !!place);
      if (actor.spine) this.slam(actor.spine, target.spine);
      if (skill !== this.blow) this.blows++;
      this.blow = skill;
      this.greatBlow.prepare(actor, () => this.isFurious || (this.blows + 1) % this.greatEvery === 0);
    }
    if (!isLord(target)) return;
    const isGreat = !isEvaded && (rst?.atk ?? 0) >= REELS.share * target.maxHp;
    if (isGreat && pendingHp(target) && !this.battle.dashes.isOn(target))
      this.reel(target, actor.spine, (rst?.atk ?? 0) / target.maxHp);
    else this.flinch(target.spine, !pendingHp(target));
  }

  /** Whom he strikes reels, and what he is made of flies on over him. */
  private strike({ itemId }: JoinerInfo, struck: SpineSprite, isEvaded: boolean, place: PointData | null): void {
    const { mark } = lordMannerOf(itemId);
    this.quake(struck, place ? WRATH : this.isFurious ? QUAKE : TREMOR);
    if (place) {
      showEruption(mark, struck, place, isEvaded, this.isFurious);
      App.SoundManager.playEffect('boom');
    } else showLordMark(mark, struck, isEvaded, this.isFurious);
    if (isEvaded) return;
    struck.playOnce('Hit');
    redden(struck);
    this.battle.scenery.scraps?.throw(remainsOf(itemId), this.isFurious ? 2 * SPLINTERS : SPLINTERS, struck, {
      side: -1,
      size: struck.scale.y,
      height: heightOf(struck) / 4,
    });
  }

  /** One looks at what is left of his life. A great blow brings him to his knees. */
  private hurt({ spine, hpBar, maxHp, leader }: JoinerInfo, loss: number, isGreat: boolean): void {
    if (!spine || spine.isDead) return;
    if (isGreat) spine.playOnce('Weary');
    if (leader === 1 && loss > 0)
      showPeril(this.battle.gameBackEffectLayer, Math.min(1, PERIL.least + PERIL.growth * (loss / maxHp)));
    if (hpBar?.parent !== spine || isTweening(hpBar.scale)) return;
    const { x, y } = hpBar.scale;
    tween(hpBar.scale)
      .to({ x: ALARM.size * x, y: ALARM.size * y }, ALARM.upMs, Ease.backOut)
      .wait(ALARM.staysMs)
      .to({ x, y }, ALARM.downMs, Ease.sineInOut);
  }

  /** The figure is still there when the record has lost it. Calls when he lies there. */
  fall(joiner: JoinerInfo, figure: SpineSprite | null, onGround?: () => void): void {
    if (!isLord(joiner)) return;
    this.greatBlow.breakOff();
    // What still strikes him neither hides his fall nor sinks with him.
    if (figure) {
      SkillMc.wipe(this.battle._battleSprite);
      McObject.fadeAll(figure, WIPE_MS);
    }
    this.battle.time.after(FALL_MS, () => {
      if (figure) this.quake(figure, QUAKE);
      onGround?.();
    });
  }

  private reel({ spine, itemId }: JoinerInfo, striker: SpineSprite | null, share: number): void {
    if (!spine || spine.isDead) return;
    const { time, scenery } = this.battle;
    this.flinchesFrom = time.now + FLINCH_REST_MS;
    spine.playOnce('Hit');
    showImpact(spine, striker, 'reeling', 0);
    const staggers = share >= STAGGERS.share;
    if (staggers) for (const one of [spine, striker]) one?.ske?.skel.hold(STAGGERS.stillMs);
    this.quake(spine, staggers ? WRATH : QUAKE);
    const size = spine.scale.y;
    scenery.scraps?.throw(remainsOf(itemId), REELS.scraps, spine, { side: 1, size, height: heightOf(spine) / 2 });
  }

  private flinch(figure: SpineSprite | null, isLast: boolean): void {
    const { now } = this.battle.time;
    if (!figure || figure.isDead || (!isLast && (figure.isStriking || now < this.flinchesFrom))) return;
    this.flinchesFrom = now + FLINCH_REST_MS;
    figure.playOnce('Hit');
  }

  /** The ground shakes where the figure stands. */
  private quake(figure: SpineSprite, { ring, dust, size, apart } = TREMOR): void {
    const { scenery, gameObjcetLayer, _battleSprite } = this.battle;
    if (figure.parent !== _battleSprite) return;
    const { x, y, scale } = figure;
    App.ShockUtils.shock(App.ShockUtils.MAP, ring > TREMOR.ring ? gameObjcetLayer : scenery.landscape?.shaken, 2);
    showRing(_battleSprite, figure, scale.y * ring);
    for (const side of [-1, 1]) {
      scenery.dust?.throw('dust', dust, { x: x + side * apart * scale.y, y }, { side, size: scale.y * size });
    }
  }
}

function redden(figure: SpineSprite): void {
  const pain = new Progress(figure, (share) => {
    // Whoever lies there has a colour of his own.
    if (figure.ske && !figure.isDead) figure.ske.skel.tint = mixed(PAIN.tint, 0xffffff, share);
  });
  tween(pain).to({ share: 1 }, PAIN.ms, Ease.sineIn);
}
