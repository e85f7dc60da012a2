import { type Container, type PointData, Sprite } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { showDust } from '#battle/effects/dust';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { Progress } from '#battle/effects/Progress';
import { middleOf } from '#battle/looks/middleOf';
import { mixed } from '#battle/looks/mixed';
import { inkSheet } from '#battle/looks/Scenery';
import { BattlePos } from '#consts/BattlePos';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';
import type { SpineSprite } from '#model/SpineSprite';
import { pictureNow } from '#ui/pictures';

const SLOW_MS = 600;
const SLOW_PACE = 0.25;
/** Then nobody strikes any more: all watch him fall. */
const WATCH_AFTER_MS = 240;
const CHEER_MS = 1200;
/** What follows on a field that is left covers it by then. */
const COVERED_MS = 250;
/** Whoever has died of it falls slowly at first, and lies there before the winners cheer. */
const FALL = { ms: 300, pace: 0.5 };
/** Where nothing follows on this field, it is quiet for a moment then. */
const QUIET_MS = 200;
/** Side by side nobody cheers like his neighbour. */
const CHEERS = ['Joy', 'Cute', 'Proud'];
const HOP = 12;
const HOP_MS = 200;
const RAYS_SCALE = 1.5;
const RISE_MS = 400;
/** How dark the land gets behind the gold, and how warm. */
const DUSK = { dark: 0.45, tint: 0x8a4a14 };
const RAYS_TURN_MS = 60_000;

/** How the hero of the day gets to his place. */
const HERO = { size: 1.2, up: 36, upMs: 170, downMs: 150 };
const DUST = 1.4;
/** The player comes nearer to him for so long. */
const APPROACH_MS = 700;
const FOREMOST = 10_000;
/** After a defeat: how dark the land and the winners get, how soon, and how near the player comes. */
const GLOOM = { dark: 0.32, tint: 0x9298b0, ms: 260, zoom: 1.24 };
/** What leaves whoever has lost, again and again. */
const MOTES = { pieces: 6, times: 4, everyMs: 280, height: 50 };

const NEVER = Number.NEGATIVE_INFINITY;

/** The end of a fight as it is seen: its last blow is held, and the winners cheer. What follows waits for that. */
export class Finale {
  /** Of the fight's time; never before it begins, and once all rest. */
  private endsAt = NEVER;
  private isSkipped = false;
  private isWon = false;
  private moving: object[] = [];
  /** The dark over the land, and the gold light on it. */
  private lights: Container[] = [];

  constructor(
    private readonly battle: BaseCombatView,
    private readonly quietMs = QUIET_MS,
    private readonly dusk = DUSK,
  ) {}

  play(isWon: boolean): void {
    const { time, ranks, deaths, _battleSprite, _marchesOn } = this.battle;
    if (this.isSkipped || this.endsAt > time.now) return;
    this.isWon = isWon;
    const cheersAfter = SLOW_MS + (_marchesOn ? 0 : this.quietMs);
    this.endsAt = time.now + cheersAfter + CHEER_MS;
    const side = isWon ? BattlePos.LEFT : BattlePos.RIGHT;
    for (const { spine } of this.battle._joiners.values()) spine?.ske?.skel.hold(SLOW_MS, SLOW_PACE);
    this.watch(side);
    // What is left of former blows doesn't cover whoever falls.
    McObject.fadeAll(_battleSprite);
    for (const figure of deaths.fallen) {
      McObject.fadeAll(figure);
      figure.ske?.skel.hold(FALL.ms, FALL.pace);
    }
    time.after(cheersAfter, () => {
      const alive = ranks.aliveOf(side);
      const winners = alive.flatMap(({ spine }) => (spine?.ske ? spine : []));
      for (const winner of winners) EffeUtils.clearBuffEffe(winner);
      if (isWon) this.lights.push(...this.battle.celebrate());
      if (_marchesOn) {
        for (const [i, winner] of winners.entries()) this.cheer(winner, wayOf(i));
        if (isWon) this.shine(winners);
      } else this.close(alive, winners, isWon);
    });
  }

  /** The side sees whom it has beaten fall. */
  watch(side: BattlePos): void {
    const { time, ranks, dashes } = this.battle;
    time.after(WATCH_AFTER_MS, () => {
      dashes.callBack();
      for (const { spine } of ranks.aliveOf(side)) {
        spine?.ske?.skel.hold(0);
        spine?.settle();
      }
    });
  }

  /** Nothing follows on this field: one of them has it to himself, or all is dark. */
  private close(alive: JoinerInfo[], winners: SpineSprite[], isWon: boolean): void {
    for (const { hpBar } of alive) if (hpBar) tween(hpBar).to({ alpha: 0 }, HOP_MS);
    this.battle.spotlight?.lift();
    const leader = alive.find((one) => one.leader === 1)?.spine;
    const hero = isWon ? (leader?.ske ? leader : winners[0]) : null;
    for (const [i, winner] of winners.entries())
      if (winner !== hero) this.cheer(winner, winner === leader ? 'Proud' : wayOf(i));
    if (hero) this.shine([this.leapForth(hero)]);
    else this.mourn(winners, leader?.ske ? leader : winners[0]);
  }

  /** The hero of the day lands before all others. Gives the place. */
  private leapForth(hero: SpineSprite): PointData {
    const { outlook, scenery, heroPost } = this.battle;
    const { x, y } = outlook.pointOf(heroPost.x, heroPost.y);
    const scale = HERO.size * outlook.sizeAt(y);
    hero.zIndex = y + FOREMOST;
    this.moving.push(hero);
    tween(hero).to({ x, scale }, HERO.upMs + HERO.downMs, Ease.sineOut);
    tween(hero)
      .to({ y: Math.min(hero.y, y) - HERO.up }, HERO.upMs, Ease.sineOut)
      .to({ y }, HERO.downMs, Ease.sineIn)
      .call(() => {
        if (!hero.parent) return;
        showDust(hero.parent, x, y, DUST * scale);
        App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 2);
        this.cheer(hero);
        this.approach(x, y);
      });
    return { x, y };
  }

  private approach(x: number, y: number): void {
    const { gameObjcetLayer, _battleSprite, heroZoom } = this.battle;
    if (heroZoom === 1) return;
    gameObjcetLayer.origin.set(x, _battleSprite.y + y);
    tween(gameObjcetLayer).to({ scale: heroZoom }, APPROACH_MS, Ease.cubicOut);
    this.moving.push(gameObjcetLayer);
  }

  /** What light there is falls on those who have lost, and on the victor: the player comes nearer to both. */
  private mourn(winners: SpineSprite[], victor: SpineSprite | undefined): void {
    const { gameObjcetLayer, _battleSprite, deaths } = this.battle;
    const dusk = this.addDusk();
    tween(dusk).to({ alpha: GLOOM.dark }, GLOOM.ms);
    const shade = new Progress(_battleSprite, (share) => {
      for (const { ske } of winners) if (ske && ske !== victor?.ske) ske.skel.tint = mixed(0xffffff, GLOOM.tint, share);
      for (const { ske } of deaths.fallen) if (ske) ske.skel.tint = 0xffffff;
    });
    tween(shade).to({ share: 1 }, GLOOM.ms);
    const loser = [...deaths.fallen].at(-1);
    const seen = [loser, victor].flatMap((figure) => figure ?? []);
    const x = middleOf(seen.map((figure) => figure.x));
    // The feet of the foremost stay in sight.
    const y = Math.max(...seen.map((figure) => figure.y));
    tween(gameObjcetLayer)
      .wait(GLOOM.ms)
      .call(() => seen.length && gameObjcetLayer.origin.set(x, _battleSprite.y + y))
      .to({ scale: GLOOM.zoom }, CHEER_MS - GLOOM.ms, Ease.cubicOut);
    this.moving.push(shade, gameObjcetLayer);
    if (loser) this.fadeOut(loser);
  }

  private fadeOut(loser: SpineSprite): void {
    const { time, scenery } = this.battle;
    const { pieces, times, everyMs, height } = MOTES;
    for (let i = 0; i < times; i++)
      time.after(i * everyMs, () => scenery.scraps?.throw('motes', pieces, loser, { size: loser.scale.y, height }));
  }

  /** Over the land, behind all figures. */
  private addDusk(): Sprite {
    const { _battleSprite, gameObjcetLayer } = this.battle;
    const dusk = Object.assign(inkSheet(), { alpha: 0 });
    gameObjcetLayer.addChildAt(dusk, gameObjcetLayer.getChildIndex(_battleSprite));
    this.lights.push(dusk);
    this.moving.push(dusk);
    return dusk;
  }

  /** The player has seen enough: what follows comes at once. */
  skip(): void {
    this.isSkipped = true;
  }

  /** Until the end has been seen. */
  get left(): number {
    return Math.max(0, this.endsAt - this.battle.time.now);
  }

  /** Runs when the end has been seen, unless the battle is left before. */
  afterwards(run: () => void): void {
    const { left } = this;
    const { time, cheersOn, _marchesOn } = this.battle;
    const goOn = () => {
      if (_marchesOn) this.rest();
      else if (!this.isWon || !cheersOn) time.after(COVERED_MS, () => this.rest());
      run();
    };
    if (left > 0) time.after(left, goOn);
    else goOn();
  }

  /** What follows covers the field: nothing has to move below it. */
  private rest(): void {
    if (this.endsAt === NEVER) return;
    this.endsAt = NEVER;
    for (const object of this.moving) stopTweens(object);
    this.moving = [];
    if (this.battle._marchesOn) this.putOut();
    for (const joiner of this.battle._joiners.values()) joiner.idle();
  }

  private putOut(): void {
    for (const light of this.lights) {
      stopTweens(light);
      light.destroy({ children: true });
    }
    this.lights = [];
  }

  clear(): void {
    this.isSkipped = false;
    this.rest();
    this.putOut();
  }

  private cheer(figure: SpineSprite, way = 'Joy'): void {
    const { skel } = figure.ske!;
    figure.bear(null);
    if (skel.findAnimation(way)) void figure.playAction(way);
    else {
      tween(skel).to({ y: -HOP }, HOP_MS, Ease.sineOut).to({ y: 0 }, HOP_MS, Ease.sineIn).loop();
      this.moving.push(skel);
    }
  }

  /** It gets dark, with gold light behind the winners. */
  private shine(winners: PointData[]): void {
    const texture = pictureNow('resultRays');
    if (!texture || !winners.length) return;
    const rays = new Sprite({ texture, anchor: 0.5, alpha: 0, scale: 0.5, zIndex: -1 });
    rays.position.set(middleOf(winners.map(({ x }) => x)), middleOf(winners.map(({ y }) => y)) - 80);
    this.battle._battleSprite.addChild(rays);
    this.lights.push(rays);
    this.moving.push(rays);
    const { dark, tint } = this.dusk;
    tween(Object.assign(this.addDusk(), { tint })).to({ alpha: dark }, RISE_MS);
    tween(rays).to({ alpha: 1, scale: RAYS_SCALE }, RISE_MS, Ease.cubicOut);
    tween(rays).to({ angle: 360 }, RAYS_TURN_MS).loop();
  }
}

const wayOf = (place: number): string => CHEERS[place % CHEERS.length];
