import { Sprite } from 'pixi.js';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { chance } from '#battle/effects/chance';
import { showSpark } from '#battle/effects/clash';
import { showDust } from '#battle/effects/dust';
import { LEAPS_EARLY_MS, land, leapOver, leapUp } from '#battle/effects/leapUp';
import { showRing } from '#battle/effects/ring';
import type { ScrapKind } from '#battle/effects/scrapManners';
import { BattlePos } from '#consts/BattlePos';
import { JoinerType } from '#consts/JoinerType';
import { DESIGN_WIDTH } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { stopTweens } from '#engine/tween';
import { App } from '#framework/App';
import type { JoinerInfo } from '#model/JoinerInfo';
import { loadPicture, pictureNow } from '#ui/pictures';

/** What one breaks falls into pieces; the trunk lies across the whole road, and all leap over it. */
const BARS: { picture: string; pieces: ScrapKind | null }[] = [
  { picture: 'roadStakes', pieces: 'shards' },
  { picture: 'roadTrunk', pieces: null },
  { picture: 'roadRock', pieces: 'stones' },
];
const BREAKABLE = BARS.filter(({ pieces }) => pieces);
/** The first of the team is there so long after it has set out: all are past it before the next monsters come. */
const MEETS_MS = { least: 1050, more: 300 };
/** Whoever breaks it leaps towards it with his blow, and runs on. */
const SWING_MS = 300;
const LEAP = { up: 44, upMs: 190, staysMs: 60, downMs: 130 };
const RUNS_ON_MS = 200;
/** So far before him it is then, at the size of figures. */
const REACH = 84;
const PIECES = 16;
/** Half of what lies before the field's edge when it begins to be seen. */
const BREADTH = 220;
/** How far the trunk lies aslant, with that in its picture, and how much of the picture's height is its length. */
const TRUNK = { skew: -0.42, lean: 0.33, length: 182, ahead: 18 };

/** Between two waves something bars the road. The team doesn't stop for it. */
export class Roadblock {
  private readonly thing = new Sprite({ anchor: { x: 0.5, y: 1 }, eventMode: 'none' });
  private last: (typeof BARS)[number] | null = null;
  /** Next time it is somebody else's turn. */
  private breaker: JoinerInfo | null = null;
  /** When it passes which column, and how fast. */
  private meetsAt = 0;
  private meetsX = 0;
  private pace = 0;

  constructor(private readonly battle: BaseCombatView) {}

  prepare(): void {
    for (const { picture } of BARS) void loadPicture(picture);
  }

  /** The team sets out, and everybody knows where he will run. */
  begin(): void {
    this.bar(BARS);
  }

  /** Another one on the same way, to break: the team may close up by then. False if the first one still lies there. */
  follow(): boolean {
    if (this.thing.parent) return false;
    this.bar(BREAKABLE);
    return true;
  }

  private bar(bars: typeof BARS): void {
    const { ranks, scenery, time, _battleSprite: field } = this.battle;
    const others = bars.filter((bar) => bar !== this.last);
    const { picture, pieces } = (this.last = others[Math.floor(chance() * others.length)]);
    const texture = pictureNow(picture);
    const team = ranks.aliveOf(BattlePos.LEFT).filter(({ spine }) => spine?.ske);
    if (!texture || !scenery.landscape || !team.length) return;
    const { thing } = this;
    thing.texture = texture;
    thing.skew.x = pieces ? 0 : TRUNK.skew;
    this.pace = scenery.landscape.pace;
    const ms = MEETS_MS.least + MEETS_MS.more * chance();
    this.meetsAt = time.now + ms;
    if (pieces) this.stand(team, pieces, ms);
    else this.lie(team, ms);
    field.addChild(thing);
    this.pass();
    ticker.add(this.pass);
  }

  /** Whoever leaps lands at once. */
  clear(): void {
    this.breaker = null;
    this.remove();
    stopTweens(this);
    for (const { spine } of this.battle.ranks.of(BattlePos.LEFT)) if (spine) land(spine);
  }

  private remove(): void {
    ticker.remove(this.pass);
    this.thing.removeFromParent();
  }

  /** Before somebody who strikes hand to hand, if there is one. */
  private stand(team: JoinerInfo[], pieces: ScrapKind, ms: number): void {
    const { steps, outlook, time } = this.battle;
    const near = team.filter(({ type, leader }) => type !== JoinerType.ARCHER && !leader);
    const others = near.filter((one) => one !== this.breaker);
    const runner = others[Math.floor(chance() * others.length)] ?? near[0] ?? team[0];
    this.breaker = runner;
    const { x, y } = steps.goalOf(runner);
    const size = outlook.sizeAt(y);
    this.thing.scale.set(size);
    this.thing.y = this.thing.zIndex = y + 2;
    this.meetsX = x + REACH * size;
    time.after(ms - SWING_MS, () => {
      const { spine } = runner;
      if (!spine) return;
      spine.strike('Attack', SWING_MS);
      leapUp(spine, LEAP, this);
    });
    time.after(ms, () => this.burst(pieces));
    time.after(ms + RUNS_ON_MS, () => this.battle.scenery.landscape?.isMoving && runner.run());
  }

  private burst(pieces: ScrapKind): void {
    const { scenery, _battleSprite: field } = this.battle;
    const { x, y, scale } = this.thing;
    const size = scale.y;
    this.remove();
    // Behind the team, which runs through them.
    scenery.dust?.throw(pieces, PIECES, { x, y }, { side: 1, height: 50 * size, size: 1.2, drift: -this.pace });
    showSpark(field, { x, y: y - 46 * size }, size, y + 3);
    showRing(field, { x, y }, size);
    showDust(field, x, y, 1.4 * size);
    App.ShockUtils.shock(App.ShockUtils.MAP, scenery.landscape?.shaken, 1);
    App.SoundManager.playEffect('attacked');
  }

  /** Below all who leap over it. */
  private lie(team: JoinerInfo[], ms: number): void {
    const { steps, outlook, time } = this.battle;
    const goals = team.map((runner) => ({ runner, ...steps.goalOf(runner) }));
    const [far, near] = [Math.min(...goals.map(({ y }) => y)), Math.max(...goals.map(({ y }) => y))];
    const size = outlook.sizeAt(far);
    this.thing.scale.set(size, Math.max(size, (near - far + 2 * TRUNK.ahead) / TRUNK.length));
    this.thing.y = near + TRUNK.ahead;
    this.thing.zIndex = far - TRUNK.ahead;
    this.meetsX = Math.max(...goals.map(({ x }) => x));
    for (const { runner, x, y } of goals) {
      const lean = (TRUNK.lean * size) / this.thing.scale.y - Math.tan(TRUNK.skew);
      const late = (this.meetsX + lean * (this.thing.y - y) - x) / this.pace;
      time.after(ms + late - LEAPS_EARLY_MS, () => runner.spine && leapOver(runner.spine, this));
    }
  }

  /** In each frame: no garbage. */
  private readonly pass = (): void => {
    const { thing } = this;
    thing.x = this.meetsX + (this.meetsAt - this.battle.time.now) * this.pace;
    thing.visible = thing.x < DESIGN_WIDTH + BREADTH;
    if (thing.x < -BREADTH) this.remove();
  };
}
