import { Container, type PointData, Sprite } from 'pixi.js';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { figurePoints, heightOf } from '#battle/effects/figurePoints';
import { areaPart, GIANT_SIZE, isGiant, partOf, showOnGiant, struckPart } from '#battle/effects/giants';
import { isLordFigure } from '#battle/effects/isLordFigure';
import { pinToBottom } from '#battle/effects/pins';
import { showStrikes } from '#battle/effects/trace';
import { isBetweenPeople } from '#battle/isBetweenPeople';
import { middleOf } from '#battle/looks/middleOf';
import { ActType } from '#consts/ActType';
import { BattlePos } from '#consts/BattlePos';
import { EndMcPos } from '#consts/EndMcPos';
import { EntityType } from '#consts/EntityType';
import { JoinerType } from '#consts/JoinerType';
import { McType } from '#consts/McType';
import { Range } from '#consts/Range';
import { SpineType } from '#consts/SpineType';
import { tween } from '#engine/tween';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { ActRst } from '#model/ActRst';
import { BaseMc } from '#model/BaseMc';
import type { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';
import type { SpineSprite } from '#model/SpineSprite';
import { skillEntry } from '#rules/skillEntry';
import { pictureNow } from '#ui/pictures';

type Callback = ((...args: never[]) => void) | null;

/** How a skill is shown, from the object table. */
interface SkillLook {
  type?: string;
  /** What flies is the skill's own clip, and nothing follows it. */
  obj?: boolean;
  flight?: boolean;
  scale?: number;
  /** Of what flies when it is one that many skills share. */
  color?: string;
  /** Where it strikes its target. */
  pos?: EndMcPos;
  /** An area skill strikes each target as well. */
  endMc?: boolean;
}

interface Flight {
  from: PointData;
  to: PointData;
  /** In degrees. */
  angle: number;
  ms: number;
}

interface Show {
  /** How long it takes what flies; by itself a millisecond for a pixel. */
  flightMs?: number;
  /** The clip on the target strikes so long after its beginning, and with what flies. By itself it begins then. */
  strikesAfter?: number;
  /** Another effect leads at this moment: this one is smaller and fainter. */
  isAside?: boolean;
  /** Where somebody stands who may be on his way back there: an area clip doesn't meet him among those whom he has struck. */
  postOf?: (joiner: JoinerInfo) => PointData;
}

/** Over a single monster an area clip is so much smaller: it would reach whoever fights it. */
const SINGLE = 0.7;
const ASIDE = { one: 0.5, all: 0.7, alpha: 0.7 };
const FLYING = { leading: 0.3, aside: 0.2 };
const AMONG_PEOPLE = 1.5;
/** So far before its target, towards whoever strikes, an effect stands: the further, the less there is to see of it. */
const BEFORE = { leading: 14, aside: 34 };
/** Of a clip, above its origin: what strikes the middle of a usual figure. */
const CLIP_MIDDLE = 55;
/** And what strikes its head. */
const CLIP_TOP = 116;
/** And where clouds hang in it. */
const CLIP_CLOUDS = 136;
/** Pixels a ms. */
const SPEED = 1;
const LONGEST_FLIGHT_MS = 9999;
const SUPPORT_MS = 200;
/** So far before all others whoever leads them is struck by himself. */
const APART = 120;
/** Of figures, for which effects are made. */
const USUAL_SIZE = 1.2;
/** Between two teams one hardly ends before the next one begins: nobody is to fight in clouds all the time. */
const BRIEF = { ms: 460, fadeMs: 180 };
/** So soon an area clip is gone when another one leads. */
const GIVES_WAY_MS = 140;
/** So soon all is gone that strikes a lord when one has to see him. */
export const WIPE_MS = 70;
/** Of his height: such a clip is drawn out until its clouds hang over a lord's head. His face is free. */
const OVER_LORD = 0.68;
/** What a warrior brings down on him lies before him, up to his chest. */
const BEFORE_LORD = 0.7;
const ARROW = 'sprite#106331Arrow';

/** What is seen of one skill when it strikes. The blow lands by itself: a battle gives no callback. */
export class SkillMc {
  private readonly posts = new Map<SpineSprite, PointData>();

  constructor(private readonly show: Show = {}) {}

  /** Loads what is seen when the combatant strikes. */
  static prepare({ type, skills, spine }: JoinerInfo): void {
    if (!spine?.ske) return;
    for (const skill of skills) {
      const entry = skillEntry(skill);
      if (!entry) continue;
      const isPointDef = entry.type === ActType.DEF && entry.range !== Range.ALL;
      McObject.prepare(isPointDef ? McType.WIZARD : type, String(skill.itemId));
      const { flight, obj, range, color }: SkillLook & typeof entry = entry;
      const isShared = flight && !obj && range !== Range.ALL;
      if (isShared && (type === JoinerType.WARRIOR || type === JoinerType.ENCHANTER))
        McObject.prepare(McType.DEFAULT, sharedClip(type, color));
    }
  }

  /** Lets all skills fade that these hold; statuses stay. */
  static wipe(...parents: Container[]): void {
    for (const parent of parents)
      for (const { label } of [...parent.children]) if (/^\d+$/.test(label)) McObject.fade(parent, label, WIPE_MS);
  }

  /** Calls back when the target is struck. */
  playPoint(hit: ActRst, callback?: Callback, thisObj?: unknown, ...extra: unknown[]): void {
    const land = () => callback?.apply(thisObj, [hit, ...extra] as never[]);
    const look = lookOf(hit);
    if (look.type === ActType.DEF) void this.pointDef(hit, look).then(land);
    else if (look.type === ActType.ATK) void this.pointAtk(hit, look).then(land);
  }

  /** Calls back for each target. */
  playAll(
    hit: ActRst,
    type: string,
    targets: JoinerInfo[],
    parent: Container,
    callback?: Callback,
    thisObj?: unknown,
    ...extra: unknown[]
  ): void {
    const land = (one: ActRst) => callback?.apply(thisObj, [one, ...extra] as never[]);
    const hits = targets.map((target) => new ActRst(hit.actor, target, hit.skill));
    const look = lookOf(hit);
    const landAll = () => (hits.length ? hits : [hit]).forEach(land);
    if (type === ActType.DEF) void this.allDef(hit, look, parent).then(landAll);
    if (type !== ActType.ATK) return;
    void this.allAtk(hit, look, targets, parent).then(() => {
      if (!look.endMc) landAll();
      else for (const one of hits) void this.strike(one, look, 1 / 2, one.target.pos).then(() => land(one));
    });
  }

  // ---- On one target

  /** A wizard strikes from afar; from all others something may fly first. */
  private async pointAtk(hit: ActRst, look: SkillLook): Promise<void> {
    const { type } = hit.actor;
    const flies = look.flight && type !== JoinerType.WIZARD && hit.target.spine?.ske && hit.actor.spine;
    if (flies && look.obj) {
      await this.flyOwnClip(hit, look);
      return;
    }
    if (flies) await this.flyBefore(hit, look);
    await this.playEndMc(hit, look);
  }

  /** Until the clip on the target has to begin. */
  private async flyBefore(hit: ActRst, look: SkillLook): Promise<void> {
    const flight = this.getPoint(hit);
    if (hit.actor.type === JoinerType.ARCHER) void this.flyArrow(hit, flight);
    else void this.flyCommonClip(hit, look, flight);
    const { strikesAfter = 0 } = this.show;
    await new Promise<void>((resolve) => {
      tween({ parent: hit.target.spine })
        .wait(flight.ms - strikesAfter)
        .call(resolve);
    });
  }

  private async flyArrow(hit: ActRst, flight: Flight): Promise<void> {
    const arrow = new Sprite({
      label: 'arrow',
      texture: pictureNow(ARROW) ?? undefined,
      anchor: 0.5,
      scale: 0.26 * nearer(hit),
    });
    hit.target.spine!.addChild(arrow);
    await this.fly(hit, arrow, flight, flight.angle);
    arrow.destroy();
  }

  /** A warrior's blade spins; the others' magic heads for its target. */
  private async flyCommonClip(hit: ActRst, { color }: SkillLook, flight: Flight): Promise<void> {
    const { type } = hit.actor;
    const angle = type === JoinerType.WARRIOR ? 0 : flight.angle;
    const { x, y } = flight.from;
    const parent = hit.target.spine;
    const size = (this.show.isAside ? FLYING.aside : FLYING.leading) * nearer(hit);
    const play = BaseMc.playByDuration(
      McType.DEFAULT,
      sharedClip(type, color),
      x,
      y,
      size,
      size,
      angle,
      LONGEST_FLIGHT_MS,
      parent,
    );
    await this.flyClip(hit, await play, flight, angle);
  }

  private async flyOwnClip(hit: ActRst, { scale = 1 }: SkillLook): Promise<void> {
    const flight = this.getPoint(hit);
    const { x, y } = flight.from;
    const { spine } = hit.target;
    const size = (scale * nearer(hit) * (this.show.isAside ? ASIDE.one : 1)) / (spine?.scale.y ?? 1);
    const play = BaseMc.playByTimes(clipType(hit), keyOf(hit), x, y, size, size, 1, spine);
    await this.flyClip(hit, await play, flight, flight.angle);
  }

  private async flyClip(hit: ActRst, clip: McObject | null, flight: Flight, angle: number): Promise<void> {
    await this.fly(hit, clip?.mc ?? new Container(), flight, angle);
    clip?.reclaim(10);
  }

  private fly({ target }: ActRst, object: Container, { from, to, ms }: Flight, angle: number): Promise<void> {
    object.angle = angle;
    if (this.show.isAside) object.alpha = ASIDE.alpha;
    object.position.copyFrom(from);
    if (target.spine) EffeUtils.pinToTop(target.spine, object);
    return new Promise((resolve) => {
      tween(object)
        .to({ ...to }, ms)
        .call(resolve);
    });
  }

  /** The way from body to body, in the target's own coordinates. */
  getPoint({ actor, target }: ActRst): Flight {
    const [by, on] = [actor.spine, target.spine];
    const origin = { x: 0, y: 0 };
    if (!by?.ske || !on?.ske) return { from: origin, to: origin, angle: 0, ms: 0 };
    const start = on.toLocal(origin, by);
    const side = start.x > 0 ? -1 : 1;
    const reach = (side * on.ske.w * Math.abs(on.ske.skel.scale.y)) / 6;
    const from = { x: start.x + reach, y: start.y - heightOf(by) / 2 };
    const to = { x: -reach, y: -heightOf(on) / 2 };
    // Who stands close to his target doesn't send anything back.
    if ((to.x - from.x) * side < 0) to.x = from.x;
    const { MathUtils } = App;
    const angle = MathUtils.getAngle(MathUtils.getRadian2(from.x, from.y, to.x, to.y));
    const ms = this.show.flightMs ?? Math.ceil(MathUtils.getDistance(from.x, from.y, to.x, to.y) / SPEED);
    return { from, to, angle, ms };
  }

  private playEndMc(hit: ActRst, look: SkillLook): Promise<void> {
    return this.strike(hit, look, 1 / 6, hit.actor.pos);
  }

  /** The skill's own clip on its target; where the skill doesn't say, at that share of its height. */
  private async strike(hit: ActRst, { scale = 1, pos }: SkillLook, share: number, side: BattlePos): Promise<void> {
    const { spine } = hit.target;
    if (!spine?.ske) return;
    const height = heightOf(spine);
    const isHuge = isGiant(spine);
    const near = isHuge ? GIANT_SIZE.one : this.nearness(spine);
    const size = (scale * near * (this.show.isAside ? ASIDE.one : 1)) / spine.scale.y;
    const before = (this.show.isAside ? BEFORE.aside : BEFORE.leading) / spine.scale.y;
    const towards = side === BattlePos.LEFT ? 1 : -1;
    const struck = struckPart(pos);
    const part = isHuge ? partOf(spine, struck) : { x: 0, y: -height * share };
    // What comes down on somebody small ends at his feet, too.
    const top = Math.min(figurePoints.head(spine).y, (-CLIP_TOP * size) / scale);
    const usual = pos === EndMcPos.BOTTOM ? 0 : pos === EndMcPos.TOP ? top : part.y;
    const y = isHuge ? part.y + CLIP_MIDDLE * size : usual;
    const x = part.x - towards * before;
    const clip = await BaseMc.playByTimes(clipType(hit), keyOf(hit), x, y, towards * size, size, 1, spine);
    this.lower(spine, keyOf(hit), [spine]);
    if (isHuge) showOnGiant(clip, spine, struck);
    else if (isLordFigure(spine)) passSoon(clip, spine);
  }

  /** The effect that leads is as large as those whom it strikes are drawn. */
  private nearness({ scale }: SpineSprite): number {
    return this.show.isAside ? 1 : Math.max(1, scale.y / USUAL_SIZE);
  }

  private async pointDef(hit: ActRst, { scale = 1 }: SkillLook): Promise<void> {
    const { spine } = hit.target;
    if (!spine?.ske) return;
    const side = facing(hit.actor.spine);
    await BaseMc.playByDuration(McType.WIZARD, keyOf(hit), 0, 0, side * scale, scale, 0, SUPPORT_MS, spine);
    this.lower(spine, keyOf(hit), [spine]);
  }

  // ---- On many

  /** Over the middle of all who are struck; whoever stands far before the others has his own. */
  private async allAtk(hit: ActRst, look: SkillLook, targets: JoinerInfo[], parent: Container): Promise<void> {
    const figures = targets.flatMap(({ spine }) => spine ?? []);
    if (!figures.length) return;
    const { postOf } = this.show;
    for (const target of targets) if (target.spine && postOf) this.posts.set(target.spine, postOf(target));
    const isOfTeams = isBetweenPeople(hit.actor, hit.target);
    // It takes the place of the last one.
    if (!this.show.isAside && isOfTeams) McObject.fadeAll(parent, GIVES_WAY_MS, keyOf(hit));
    if (isOfTeams && look.pos === EndMcPos.TOP) {
      showStrikes(figures, look.color);
      await this.hangClouds(hit, look, figures, parent);
      return;
    }
    const front = figures.reduce((one, other) => (other.y > one.y ? other : one));
    const others = figures.filter(({ y }) => front.y - y > APART);
    const isAlone = others.length > 0 && others.length === figures.length - 1 && !figures.some(isGiant);
    // Of one that shows already there is no second.
    if (!isAlone || parent.getChildByLabel(keyOf(hit))) await this.strikeAll(hit, look, figures, parent);
    else await Promise.all([[front], others].map((group) => this.strikeAll(hit, look, group, parent, true)));
  }

  /** Where he belongs, also while he strikes among those who send the clip. */
  private postOf(figure: SpineSprite): PointData {
    return this.posts.get(figure) ?? figure;
  }

  /** Over the head of whoever stands hindmost. */
  private async hangClouds(
    hit: ActRst,
    { scale = 1 }: SkillLook,
    struck: SpineSprite[],
    parent: Container,
  ): Promise<void> {
    const hindmost = struck.reduce((one, other) => (this.postOf(other).y < this.postOf(one).y ? other : one));
    const { x, y } = this.postOf(hindmost);
    const size = scale * this.nearness(hindmost) * (this.show.isAside ? ASIDE.all : 1);
    const down = CLIP_CLOUDS * size - heightOf(hindmost) * hindmost.scale.y;
    const clip = await BaseMc.playByTimes(clipType(hit), keyOf(hit), x, y + down, size, size, 1, parent);
    if (clip?.mc.parent === parent) this.putBehind(parent, clip.mc);
    passSoon(clip, parent);
  }

  private async strikeAll(
    hit: ActRst,
    { scale = 1, pos }: SkillLook,
    figures: SpineSprite[],
    parent: Container,
    isOneOfTwo = false,
  ): Promise<void> {
    const isSingle = isSingleMonster(figures);
    const points = figures.map((figure) => {
      const post = isSingle ? this.postOf(figure) : figure;
      const { x, y } = isGiant(figure) ? partOf(figure, areaPart(pos)) : { x: 0, y: 0 };
      return { x: post.x + x * figure.scale.x, y: post.y + y * figure.scale.y };
    });
    const [x, y] = [middleOf(points.map((point) => point.x)), middleOf(points.map((point) => point.y))];
    const giant = figures.find(isGiant);
    const near = giant ? GIANT_SIZE.all : this.nearness(figures[0]) * (isSingle ? SINGLE : 1);
    const size = scale * near * (this.show.isAside ? ASIDE.all : 1);
    const play = isOneOfTwo ? BaseMc.playByTimesD : BaseMc.playByTimes;
    const lord = giant ? undefined : figures.find(isLordFigure);
    const falls = lord && pos === EndMcPos.TOP;
    const isOverLord = falls && hit.actor.type !== JoinerType.WARRIOR;
    const broad = falls && !isOverLord ? BEFORE_LORD * size : size;
    const tall = isOverLord ? Math.max(size, (OVER_LORD * heightOf(lord) * lord.scale.y) / CLIP_CLOUDS) : broad;
    const clip = await play(clipType(hit), keyOf(hit), x, y, broad, tall, 1, parent);
    if (clip?.mc.parent === parent) this.putBehind(parent, clip.mc, figures);
    if (clip && isOverLord) clip.mc.zIndex = lord.zIndex - 0.5;
    if (lord || isBetweenPeople(hit.actor, hit.target)) passSoon(clip, parent);
    if (giant) showOnGiant(clip, giant, areaPart(pos));
  }

  private async allDef(hit: ActRst, { scale = 1 }: SkillLook, parent: Container): Promise<void> {
    const { spine } = hit.actor;
    const side = facing(spine);
    const size = (scale * (this.show.isAside ? ASIDE.all : 1)) / (spine?.scale.y ?? 1);
    const play = BaseMc.playByTimesD(clipType(hit), keyOf(hit), 0, 0, side * size, size, 1, spine ?? parent);
    const clip = await play;
    if (clip) this.putBehind(spine ?? parent, clip.mc);
  }

  private lower(parent: Container, key: string, struck: SpineSprite[]): void {
    const clip = parent.getChildByLabel(key);
    if (clip) this.putBehind(parent, clip, struck);
  }

  /** Nobody is hidden by what strikes him. A giant or a lord would hide it himself. */
  private putBehind(parent: Container, clip: Container, struck: SpineSprite[] = []): void {
    if (this.show.isAside) clip.alpha = ASIDE.alpha;
    const huge = struck.find((figure) => isGiant(figure) || isLordFigure(figure));
    if (huge) clip.zIndex = huge === parent ? 1 : huge.zIndex + 0.5;
    else pinToBottom(parent, clip);
  }
}

function passSoon(clip: McObject | null, parent: Container): void {
  tween({ parent })
    .wait(BRIEF.ms)
    .call(() => clip?.reclaim(BRIEF.fadeMs));
}

const isSingleMonster = ([one, ...others]: SpineSprite[]): boolean =>
  !others.length && one.ske?.type === SpineType.MONSTER && !isLordFigure(one);

/** What flies at a giant is larger, too, and so is what has to be seen among two teams. */
const nearer = (hit: ActRst): number => {
  const { spine } = hit.target;
  if (spine && isGiant(spine)) return GIANT_SIZE.one;
  return isBetweenPeople(hit.actor, hit.target) ? AMONG_PEOPLE : 1;
};
const sharedClip = (type: string, color = 'Yellow'): string => type + color;
const keyOf = ({ skill }: ActRst): string => String(skill?.itemId);
const clipType = ({ actor }: ActRst): McType => actor.type as McType;
const facing = (figure: SpineSprite | null): number => ((figure?.ske?.skel.scale.x ?? 1) < 0 ? -1 : 1);

/** Empty for a skill that the table doesn't know: nothing is seen of it. */
const lookOf = (hit: ActRst): SkillLook =>
  LangResService.getGameObj<SkillLook | null>(EntityType.SKILL, keyOf(hit)) ?? {};
