import type { Container } from 'pixi.js';
import { BaseArenaView } from '#battle/BaseArenaView';
import { BodyText } from '#battle/effects/BodyText';
import { Tally } from '#battle/effects/Tally';
import { Champions } from '#battle/looks/Champions';
import { Defiance } from '#battle/looks/Defiance';
import { duelRanks } from '#battle/looks/duelRanks';
import { Grief } from '#battle/looks/Grief';
import { Outlook } from '#battle/looks/Outlook';
import { Solo } from '#battle/looks/Solo';
import { Spotlight } from '#battle/looks/Spotlight';
import { FATAL_SHARE, lossColor, showLoss } from '#battle/looks/showHit';
import { TeamLife } from '#battle/looks/TeamLife';
import { withLeader } from '#battle/withLeader';
import { BattlePos } from '#consts/BattlePos';
import { ValColor } from '#consts/ValColor';
import { rehearse } from '#engine/rehearse';
import { App } from '#framework/App';
import type { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';
import type { Cell } from '#rules/formation';
import { createComponent } from '#ui/screens';
import type { UIProgressBar } from '#ui/UIProgressBar';

/** Each has room for a longer one. */
const BAR_LENGTH = 1.35;
/** Both sides storm in together, however long the opponents are on their way, and are in sight from the beginning. */
const CHARGE_MS = 1500;
/** In columns: so far from his post everybody is when the field opens. */
const CHARGE = 2.3;
/** Where one blow at a time is seen, most of them may be felt. */
const FELT_EVERY_MS = 800;
/** Gold springs up on both sides of the victor, from when he lands on. */
const GOLD = { pieces: 8, times: 3, firstMs: 320, everyMs: 260, size: 1.6, apart: 170 };

/** Two teams against each other, until one of them has nobody left. */
export abstract class DuelView extends BaseArenaView {
  /** How long the opponents take for a cell of their way in. */
  protected readonly msPerCell: number = 600;
  override readonly outlook = Outlook.WIDE;
  override readonly effectOrder = new Solo(this);
  override readonly spotlight = new Spotlight(this, true, FELT_EVERY_MS, true);
  /** Beside the other leader, who may lie there. */
  override readonly heroPost = { x: 4.4, y: 3.05 };
  override readonly heroZoom = 1.28;
  protected override readonly opensNearer = 1.2;
  override readonly showsSources = true;
  override _countsDefeated = false;
  override _marchesOn = false;
  private readonly champions = new Champions(this);
  private readonly defiance = new Defiance(this);
  private readonly grief = new Grief(this, this.champions);
  private readonly lives = [new TeamLife(this, BattlePos.LEFT), new TeamLife(this, BattlePos.RIGHT)];

  override initData(): void {
    super.initData();
    this._enableRandomTarget = true;
    this._endOnlyWhenAllDead = true;
    this._timeUpNoAutoLose = true;
    this._enableNonLeaderHpBars = true;
    this._resetSkillBarOnLeftLeaderDead = true;
    this.champions.clear();
    this.defiance.clear();
  }

  /** The name is that of the opponents' team. */
  protected openDuel(userInfo: UserInfo, city: string, opponents: CharRecord[], name: string, music: string): void {
    App.SoundManager.playBg(music);
    this.setTeamNames(userInfo.playerName, name);
    void rehearse(() => createComponent('clashWord'));
    void this.build(userInfo, city, () => [
      this.createLimitedLeft(),
      this.createLeader(),
      this.createRight(withLeader(opponents)),
      this.showSkill(userInfo.leader?.skills ?? []),
    ]);
  }

  override createRight(opponents: CharRecord[]): Promise<void> {
    return this.createOpponents(opponents);
  }

  override getSeenCell(joiner: JoinerInfo): Cell {
    const cell = duelRanks(joiner, this.champions.isOne(joiner), this.champions.areClose);
    const away = joiner.leader === 1 ? this.defiance.distance : 0;
    return { x: cell.x + (joiner.pos === BattlePos.LEFT ? -away : away), y: cell.y };
  }

  override death(hit: ActRst): void {
    this.tellDeath(hit);
    if (this.skipJudge.isDecided) this.spotlight.close(hit);
    super.death(hit);
    this.champions.replace(hit.target);
    this.grief.show(hit.target);
  }

  /** Nobody had been sure that he would die of it. */
  private tellDeath({ target, rst }: ActRst): void {
    const { spine } = target;
    if (spine && rst?.atk && !BodyText.isOn(spine, lossColor(target))) showLoss(target, rst.atk, FATAL_SHARE);
  }

  override showHpBar(joiner: JoinerInfo, bar: UIProgressBar): void {
    bar.scale.x *= BAR_LENGTH;
    super.showHpBar(joiner, bar);
  }

  override startJoinerAutoAtkNow(): void {
    super.startJoinerAutoAtkNow();
    for (const { spine, maxHp } of this._joiners.values()) if (spine) Tally.of(spine, ValColor.RED).measure(maxHp);
    // Whoever has stood there from the beginning hasn't had the time.
    this.defiance.begin(0);
  }

  override celebrate(): Container[] {
    const { scenery, outlook, heroPost, time } = this;
    const { x, y } = outlook.pointOf(heroPost.x, heroPost.y);
    for (let i = 0; i < GOLD.times; i++)
      time.after(GOLD.firstMs + i * GOLD.everyMs, () => {
        for (const side of [-1, 1])
          scenery.scraps?.throw('glints', GOLD.pieces, { x: x + side * GOLD.apart, y }, { size: GOLD.size });
      });
    return [];
  }

  override leftRun(): void {
    for (const joiner of this._joiners.values()) {
      const { x, y } = this.getSeenCell(joiner);
      this.steps.appear(joiner, this.outlook.pointOf(x + (joiner.pos === BattlePos.LEFT ? -CHARGE : CHARGE), y));
    }
    super.leftRun();
    this.defiance.charge(CHARGE_MS);
    for (const life of this.lives) life.open(this._view);
  }

  override clearData(): void {
    super.clearData();
    for (const life of this.lives) life.close();
  }

  override rightMove(joiner: JoinerInfo): void {
    this.entry.walkToPost(joiner, this.msPerCell, CHARGE_MS, Number.POSITIVE_INFINITY);
  }
}
