import 'pixi.js/graphics';
import { Graphics, type PointData } from 'pixi.js';
import { weaponOf } from '#battle/effects/figurePoints';
import { Lunge } from '#common/Lunge';
import { Retinue } from '#common/Retinue';
import { FALL_MS, VersusSign } from '#common/VersusSign';
import { LeaderManId } from '#consts/LeaderManId';
import { LeaderWomanId } from '#consts/LeaderWomanId';
import { SpineType } from '#consts/SpineType';
import { pictureMemory } from '#engine/pictureMemory';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { isAboveGround } from '#model/isAboveGround';
import { isInOutline } from '#model/isInOutline';
import type { SpineSprite } from '#model/SpineSprite';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';
import type { UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

type Figure = SpineSprite | null;

/** How far the left half lies beside its place, out of sight on the highest screen: at right angles to the edge. */
const AWAY = { x: -660, y: 381 };
const [COME_MS, FOLLOW_MS, PART_MS] = [230, 330, 460];
/** Who stands on a half is still so much of that way outside when both meet, and comes to rest slowly. */
const BEHIND = 0.2;
/**
 * Both draw back, strike and stand still with the blow, until what flies from their weapons has met on the sign and breaks
 * it. That throws them far back. A shot has just left the weapon then, and an arrow is about to hit. Staffs strike it themselves,
 * before they are stretched out.
 */
const BLOW = {
  backMs: 630,
  shoutMs: 130,
  lungeMs: 90,
  early: 12,
  arrowEarly: -35,
  staffEarly: -35,
  shotMs: 70,
  contactMs: 90,
  recoil: -2,
  staffRecoil: 3.2,
  recoilMs: 300,
};
/** As long as the blow is in contact, there are but two black shapes before the light of it. */
const FLASH = { light: 0xfff3cc, figures: 0x000000, beyond: 40 };
/** While they draw back, the ground on which they stand comes slowly nearer. */
const NEARER = 1.16;
/** Where their weapons meet, before both. */
const SPARK = { from: 0.2, size: 0.5, ms: 70, fadeMs: 230 };
/** From then on figures hardly move of themselves, until they are out of sight. */
const SLOW = { ms: 800, pace: 0.1 };
const SHOT = { length: 0.5, fadeMs: 110 };
/** Then a seal tells who is stronger. */
const SEAL = { from: 0.3, waitMs: 40, ms: 160 };
/** Last come the powers of each member, one after the other, from the edge of the screen. */
const MEMBERS = { afterMs: 400, apartMs: 40, ms: 130, way: 40 };
/** Names and powers are gone before the halves move: what lies behind has its own. */
const WORDS_MS = 90;
const CRACK = { length: 2.6, ms: 90, fadeMs: 260 };

const ARROW = 'arrow';
const hasBow = (figure: Figure): boolean => !!figure?.ske?.skel.data.slots.some(({ name }) => name === ARROW);
const WIZARDS: string[] = [LeaderManId.wizard, LeaderWomanId.wizard];
const LEADERS: string[] = [LeaderManId, LeaderWomanId].flatMap((ids) => Object.values(ids));
const ARCHERS: string[] = [LeaderManId.archer, LeaderWomanId.archer];
export const hasStaff = ({ spineId }: SpineSprite): boolean => WIZARDS.includes(spineId);
/** Whether he raises his weapon over his head for it. */
export const strikesFromAbove = ({ spineId }: SpineSprite): boolean =>
  LEADERS.includes(spineId) && !ARCHERS.includes(spineId);
/** The face of whoever shouts. */
const isCalm = (slot: string): boolean => slot !== 'defiant' && isAboveGround(slot);
/** The arrow has flown, and no light covers the weapon any more. */
const isSpent = (slot: string): boolean => ![ARROW, 'flare'].includes(slot) && isAboveGround(slot);

/** Two halves of the screen crash together, who stand on them strike the sign between them, and it tears both apart. */
export class Clash {
  private readonly halves: [UINode, UINode][];
  private readonly sign: VersusSign;
  private readonly light: UIImage;
  private readonly shots: UIImage[];
  private readonly seals: UINode[];
  /** Who stands behind the two leaders. */
  readonly retinues = [new Retinue('left'), new Retinue('right')];
  private readonly words: UINode[];
  private readonly flash = new Graphics({ visible: false }).rect(0, 0, 1, 1).fill(FLASH.light);
  private readonly crack: UIImage;
  private readonly spark: UIImage;
  private isParting = false;
  private stillness: TimerId = 0;
  private shout: TimerId = 0;

  constructor(private readonly view: ComponentMap['panelBossInit']) {
    this.halves = [
      [view.get('cmpTeal'), view.get('cmpLeft')],
      [view.get('cmpRed'), view.get('cmpRight')],
    ];
    this.sign = new VersusSign(view.get('cmpCenter'));
    this.light = view.get('imgClash');
    this.shots = [view.get('imgSlash1'), view.get('imgSlash2')];
    this.crack = view.get('imgCrack');
    this.spark = view.get('imgSpark');
    this.seals = [view.get('cmpLeft').get('cmpStronger'), view.get('cmpRight').get('cmpStronger')];
    this.words = [view.get('cmpLeft'), view.get('cmpRight')].flatMap((side) => wordsOf(side));
    view.addChildAt(this.flash, view.getChildIndex(this.light));
    // On the ground: a half may pass before the sign.
    for (const [i, retinue] of this.retinues.entries()) this.halves[i][0].addChild(retinue);
    for (const part of [...this.lights, ...this.seals]) part.setAnchor(0.5);
  }

  private get lights(): UIImage[] {
    return [this.light, this.crack, this.spark, ...this.shots];
  }

  hide(): void {
    for (const part of [...this.halves.flat(), this.sign.parts]) part.visible = false;
    for (const light of this.lights) light.alpha = 0;
    for (const word of this.words) word.alpha = 1;
    this.showAround(true);
  }

  come(figures: Figure[]): void {
    const { view, sign } = this;
    for (const [i, parts] of this.halves.entries()) {
      const side = i ? -1 : 1;
      for (const part of parts) {
        part.visible = true;
        part.position.set(side * AWAY.x, side * AWAY.y);
        tween(part).to({ x: 0, y: 0 }, COME_MS, Ease.cubicIn);
      }
      const figure = figures[i];
      if (!figure) continue;
      const behind = (-side * BEHIND) / figure.scale.x;
      figure.pivot.set(behind * AWAY.x, behind * AWAY.y);
      tween(figure.pivot, this).wait(COME_MS).to({ x: 0, y: 0 }, FOLLOW_MS, Ease.circOut);
    }
    for (const part of [sign.parts, ...this.lights]) part.place(view.width, view.height);
    for (const [ground] of this.halves) ground.scale.set(1);
    // Nothing covers it before it is struck.
    this.layer(this.halves[1][1], this.halves[0][1], sign.parts);
    sign.fall(
      COME_MS,
      () => this.jolt(1.5, 260),
      () => this.jolt(1.1, 240),
    );
    for (const seal of this.seals) {
      seal.place(view.width, view.height);
      seal.alpha = 0;
      seal.scale.set(SEAL.from);
      tween(seal)
        .wait(COME_MS + FALL_MS + SEAL.waitMs)
        .to({ alpha: 1, scale: 1 }, SEAL.ms, Ease.backOut);
    }
    this.showMembers();
  }

  private showMembers(): void {
    const { afterMs, apartMs, ms, way } = MEMBERS;
    for (const [i, [, side]] of this.halves.entries()) {
      const slots = this.words.filter(({ parent, label }) => parent === side && label.startsWith(MEMBER));
      for (const [turn, slot] of slots.entries()) {
        slot.alpha = 0;
        slot.pivot.y = i ? way : -way;
        tween(slot, this)
          .wait(afterMs + turn * apartMs)
          .to({ alpha: 1 }, ms);
        tween(slot.pivot, this)
          .wait(afterMs + turn * apartMs)
          .to({ y: 0 }, ms, Ease.cubicOut);
      }
    }
  }

  /** They raise their weapons at once, and begin to strike after the time. */
  strike(figures: Figure[], ms: number): void {
    for (const [ground] of this.halves) {
      ground.origin.set(ground.width / 2, ground.height / 2);
      tween(ground, this).to({ scale: NEARER }, ms + BLOW.backMs, Ease.sineInOut);
    }
    const blows = figures.flatMap((figure, i) => {
      return figure?.ske ? { figure, shot: this.shots[i], lunge: this.throwForward(figure, i === 1, ms) } : [];
    });
    // The player's leader collects himself while the other one shouts already, and joins in just before he strikes.
    const own = figures[0]?.ske;
    if (own) own.skel.shows = isCalm;
    this.shout = after(ms + BLOW.backMs - BLOW.shoutMs, () => {
      if (own && figures[0]?.ske === own) own.skel.shows = isAboveGround;
    });
    // What the one above strikes with passes before the other one.
    tween({ parent: this.view }, this)
      .wait(ms + BLOW.backMs)
      .call(() => {
        this.layer(this.sign.parts, this.halves[0][1], this.halves[1][1]);
        // Whoever throws himself into it passes where they stand.
        for (const word of [...this.words, ...this.seals]) tween(word, this).to({ alpha: 0 }, BLOW.lungeMs);
      });
    // Frames may be far apart, a swing is short: all of them see the same moment of it.
    this.stillness = after(ms + BLOW.backMs + BLOW.lungeMs, () => {
      for (const { figure, shot, lunge } of blows) {
        if (!figure.ske) continue;
        const { skel } = figure.ske;
        skel.catchUp();
        // Staffs that have met stay together.
        skel.hold(SLOW.ms, lunge.meets ? 0 : SLOW.pace);
        lunge.reach = 1;
        if (!lunge.meets) this.shoot(shot, figure);
      }
      this.stillness = after(BLOW.shotMs, () => {
        for (const { figure } of blows) if (figure.ske) figure.ske.skel.shows = isSpent;
        this.break();
        this.flare(blows.map(({ figure }) => figure));
      });
    });
  }

  private throwForward(figure: SpineSprite, isAbove: boolean, ms: number): Lunge {
    const { backMs, lungeMs, arrowEarly, staffEarly, shotMs, contactMs, recoil, staffRecoil, recoilMs } = BLOW;
    // From above he would have to lie in the air for it: he sends light.
    const isWizard = hasStaff(figure) && !isAbove;
    const early = hasBow(figure) ? arrowEarly : isWizard ? staffEarly : BLOW.early;
    figure.strike('Attack', ms + backMs + lungeMs - early);
    const isMonster = figure.ske!.type === SpineType.MONSTER;
    const aims = isAbove && hasBow(figure);
    // Whoever aims keeps to it.
    const [back, end] = aims ? [1, 1] : [-1, isWizard ? staffRecoil : recoil];
    const side = isAbove ? 'right' : 'left';
    const kind = isMonster ? 'monster' : aims ? 'archer' : isWizard ? 'leftStaff' : side;
    const lunge = new Lunge(figure, kind, () => figure.parent!.toLocal(this.middle, this.view));
    tween(lunge, this)
      .to({ reach: back }, ms + backMs, Ease.sineInOut)
      .to({ reach: 1 }, lungeMs, Ease.cubicIn)
      .wait(shotMs + contactMs)
      .to({ reach: end }, recoilMs, Ease.cubicOut);
    return lunge;
  }

  /** What lies behind shows as soon as it is whole. */
  part(onEnd: () => void): void {
    this.isParting = true;
    this.view.touchable = false;
    pictureMemory.whenSeen(() => {
      // It may have begun anew meanwhile.
      if (!this.isParting) return;
      this.isParting = false;
      for (const [i, parts] of this.halves.entries()) {
        const side = i ? -1 : 1;
        for (const part of parts) tween(part).to({ x: side * AWAY.x, y: side * AWAY.y }, PART_MS, Ease.cubicIn);
      }
      for (const word of [...this.words, ...this.seals]) tween(word).to({ alpha: 0 }, WORDS_MS);
      // Light breaks through the gap.
      this.sign.parts.visible = false;
      stopTweens(this.light);
      this.light.alpha = 1;
      tween(this.light).to({ alpha: 0 }, PART_MS * 0.75, Ease.cubicIn);
      tween(this.view, this)
        .wait(PART_MS)
        .call(() => {
          this.stop();
          this.view.removeFromParent();
          onEnd();
        });
    });
  }

  /** It may begin anew at any moment. */
  stop(): void {
    this.isParting = false;
    this.view.touchable = true;
    cancelTimer(this.stillness);
    cancelTimer(this.shout);
    for (const retinue of this.retinues) retinue.dismiss();
    const { view, sign, lights, seals, halves } = this;
    sign.stop();
    for (const part of [this, view, ...lights, ...seals, ...halves.flat()]) stopTweens(part);
  }

  private get middle(): PointData {
    return { x: this.view.width / 2, y: this.view.height / 2 };
  }

  /** A stroke of light flies from the weapon to the middle. */
  private shoot(shot: UIImage, { ske }: SpineSprite): void {
    const { skel } = ske!;
    const { middle } = this;
    const bone = weaponOf(skel);
    // Bones count upwards.
    const { x, y } = this.view.toLocal({ x: bone.x, y: -bone.y }, skel);
    shot.position.set(x, y);
    const turn = Math.atan2(middle.y - y, middle.x - x);
    // Their points meet.
    const half = (SHOT.length * shot.width) / 2;
    const end = { x: middle.x - half * Math.cos(turn), y: middle.y - half * Math.sin(turn) };
    shot.rotation = turn;
    shot.scale.set(SHOT.length, 1);
    shot.alpha = 1;
    tween(shot).to(end, BLOW.shotMs, Ease.sineIn).to({ scaleY: 0, alpha: 0 }, SHOT.fadeMs);
  }

  /** From the lowest to the foremost. */
  private layer(...parts: UINode[]): void {
    const { view } = this;
    const lowest = Math.min(...parts.map((part) => view.getChildIndex(part)));
    for (const [i, part] of parts.entries()) view.setChildIndex(part, lowest + i);
  }

  private break(): void {
    this.jolt(2.1, 500);
    const { spark } = this;
    spark.alpha = 1;
    spark.scale.set(SPARK.from);
    tween(spark)
      .to({ scale: SPARK.size }, SPARK.ms, Ease.cubicOut)
      .to({ scale: 0, alpha: 0 }, SPARK.fadeMs, Ease.sineIn);
    this.sign.break();
    const { crack } = this;
    crack.alpha = 1;
    crack.scale.set(0.2, 1);
    tween(crack)
      .to({ scaleX: CRACK.length }, CRACK.ms, Ease.cubicOut)
      .to({ scaleY: 0, alpha: 0 }, CRACK.fadeMs, Ease.sineIn);
  }

  /** For a moment there is nothing but light, and two who strike. Their companions are gone with it: the fight needs them. */
  private flare(figures: SpineSprite[]): void {
    const { flash, view } = this;
    const struck = figures.flatMap(({ ske }) => (ske ? [{ ske, shows: ske.skel.shows }] : []));
    // The screen shakes meanwhile.
    flash.position.set(-FLASH.beyond);
    flash.scale.set(view.width + 2 * FLASH.beyond, view.height + 2 * FLASH.beyond);
    this.showAround(false);
    for (const retinue of this.retinues) retinue.dismiss();
    for (const { ske, shows } of struck) {
      ske.skel.tint = FLASH.figures;
      ske.skel.shows = (slot) => isInOutline(slot) && shows?.(slot) !== false;
    }
    this.stillness = after(BLOW.contactMs, () => {
      this.showAround(true);
      for (const { ske, shows } of struck) Object.assign(ske.skel, { tint: 0xffffff, shows });
    });
  }

  /** All but the two who strike: either that or the light shows. */
  private showAround(isShown: boolean): void {
    this.flash.visible = !isShown;
    for (const part of [...this.words, ...this.seals, this.sign.parts, this.light]) part.renderable = isShown;
  }

  private jolt(size: number, ms: number): void {
    const { light, view } = this;
    stopTweens(light);
    light.scale.set(size * 0.4);
    light.alpha = 1;
    tween(light)
      .to({ scale: size }, ms * 0.2, Ease.cubicOut)
      .to({ scale: size * 1.15, alpha: 0 }, ms * 0.8, Ease.cubicIn);
    App.ShockUtils.shock(App.ShockUtils.MAP, view, 2);
  }
}

const MEMBER = 'cmpJoiner';
const wordsOf = (side: UIComponent): UINode[] =>
  side.children.filter((child) => /^(txt|cmpJoiner|cmpTotal)/.test(child.label)) as UINode[];
