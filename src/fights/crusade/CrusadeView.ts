import type { Container } from 'pixi.js';
import { isLord } from '#battle/isLord';
import { LordFightView } from '#battle/LordFightView';
import { Daylight, type HourName } from '#battle/looks/Daylight';
import { Finale } from '#battle/looks/Finale';
import { lordMannerOf } from '#battle/looks/lordManners';
import { Outlook } from '#battle/looks/Outlook';
import { MARCH_MS } from '#battle/March';
import { pendingHp } from '#battle/pendingHp';
import { isAlive } from '#battle/Ranks';
import { BattlePos } from '#consts/BattlePos';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { MainHeader } from '#display/MainHeader';
import { pictureMemory } from '#engine/pictureMemory';
import { tween } from '#engine/tween';
import { BossAhead } from '#fights/crusade/BossAhead';
import { StageBoard } from '#fights/crusade/StageBoard';
import { Thunder } from '#fights/crusade/Thunder';
import { DAWN, HERO, Triumph } from '#fights/crusade/Triumph';
import { App } from '#framework/App';
import type { PreviewMessage } from '#framework/chatPreview';
import type { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import type { Cell } from '#rules/formation';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIProgressBar } from '#ui/UIProgressBar';

/** The run takes a day. */
const HOURS: HourName[] = ['day', 'afternoon', 'dusk', 'omen', 'night'];
const HOUR_MS = 2600;
/** He towers over the team, each by more than the one before, and nobody like the last one. */
const BOSS = { size: 1.4, growth: 0.07, last: 0.08, post: { x: 8, y: 3.9 } };
/** Each with his own ground: nobody's weapon is on another one's body, and before the leader it is free. */
const TEAM = {
  leader: { x: 4.55, y: 3.4 },
  partners: { 3: { x: 2, y: 2.1 }, 4: { x: 1.15, y: 4.1 }, 5: { x: 3.95, y: 5.5 } },
};
/** He burns with anger before anybody has struck him; the last one does from the middle of his fight on. */
const ANGRY_STAGE = 4;
/** So many of a boss's blows are as good as one great one. */
const GREAT_EVERY = 2;
/** The team walks when he is in sight. */
const WARY = 0.4;
/** From the heads of the bosses down to the life of the one who is fought. */
const BAR = 112;
/** The boss has fallen before the team sets out. */
const FALL_MS = 1100;
/** Between the march and the next one's coming. */
const LAST_STEPS_MS = 100;
/** What a boss had in him leaves him so high above the ground. */
const LIGHT_HEIGHT = 50;
/** The last blow is greater from boss to boss. */
const POMP = [
  { dark: 0.65, breadth: 1 },
  { dark: 0.72, breadth: 1.15 },
  { dark: 0.8, breadth: 1.3 },
  { dark: 0.9, breadth: 1.5 },
  { dark: 1, breadth: 1.8 },
];
/** So often the number of his life is written anew. */
const COUNTS_MS = 50;
const STANDS_MS = 550;
const CLEARS_MS = 330;
const FADE_MS = 250;
/** So long a boss's name stands where his life will be. The first one's stays while the team runs in. */
const NAME_MS = { first: 1800, next: 850 };

/** Five bosses, one after another. Each has its own two minutes, and nobody strikes harder towards their end. */
export class CrusadeView extends LordFightView {
  declare protected _view: ComponentMap['panelCrusade'];
  protected override readonly panel = 'panelCrusade';
  override readonly outlook = Outlook.NEARER;
  private header!: MainHeader;
  private next!: CharRecord;
  private ahead!: BossAhead;
  private stages!: StageBoard;
  private readonly daylight = new Daylight(this);
  private readonly thunder = new Thunder(this, this.daylight);
  override readonly finale = new Finale(this, 0, DAWN);
  override readonly heroPost = HERO;
  readonly triumph = new Triumph(this);
  protected override readonly team = TEAM;
  /** Behind the way nothing but the next boss is seen. */
  override readonly waysideReach = 0;
  /** From edge to edge the field is full. */
  override _enableZoom = false;
  override _fieldFoot = 88;

  override initUI(): void {
    super.initUI();
    this.header = new MainHeader(this._controller, this._view.get('cmpEntry'));
    this.ahead = new BossAhead(this, this._view.get('cmpNext'), (id) => this.sizeOf(id));
    this.lord.greatEvery = GREAT_EVERY;
    this.stages = new StageBoard(this._view.get('cmpSchedual'));
  }

  override close(...args: unknown[]): void {
    this.triumph.clear();
    this.ahead.clear();
    this.stages.clear();
    this.daylight.clear();
    this.thunder.clear();
    super.close(...args);
  }

  override open(userInfo: UserInfo, city: string, bosses: CharRecord[]): void {
    App.SoundManager.playBg('boss');
    this.header.open(userInfo);
    this.header.showPartnerTip(userInfo.charUpdate === 1);
    this.stages.open(bosses);
    this.ahead.thunder = null;
    this.showTime();
    if (bosses[0]) this.ahead.announce(bosses[0]);
    void this.build(userInfo, city, () => [
      // Nobody sees the field without them.
      pictureMemory.expect(this, Promise.all([this.createLeft(), this.createLeader(), this.createRight(bosses)])),
      this.showSkill(userInfo.leader?.skills ?? []),
    ]);
  }

  override inited(): void {
    this.applyFunc(GameConst.CRUSADE_INITED);
  }

  /** The others wait for their turn. */
  override async createRight([boss, ...others]: CharRecord[]): Promise<void> {
    this._marchesOn = others.length > 0;
    this.spotlight.pomp = POMP[this.stages.stage - 1] ?? POMP[0];
    if (!boss) return;
    await Promise.all([this.rightSide.enterBoss(boss), this.stages.stage === 1 && this.ahead.lurk(boss)]);
    this.ahead.come(this.ranks.of(BattlePos.RIGHT)[0] ?? null);
  }

  protected override get barY(): number {
    return this._view.get('cmpSchedual').y + BAR;
  }

  override showHpBar(joiner: JoinerInfo, bar: UIProgressBar): void {
    super.showHpBar(joiner, bar);
    if (!isLord(joiner)) return;
    this.nameLife(joiner, bar);
    bar.alpha = 0;
    tween(bar)
      .wait(this.stages.stage === 1 ? NAME_MS.first : NAME_MS.next)
      .to({ alpha: 1 }, FADE_MS);
  }

  private nameLife(joiner: JoinerInfo, bar: UIProgressBar): void {
    const foe = bar.addChild(createComponent('crusadeFoe'));
    foe.get('txtName').text = this.getGameObj<{ name?: string }>(EntityType.MONSTER, joiner.itemId).name ?? '';
    const write = () => {
      // Nothing is left as soon as the deadly blow is seen.
      const life = App.NumberUtils.getCnShort(pendingHp(joiner) && joiner.hp);
      const digits = foe.get('txtLife');
      if (digits.text !== life) digits.text = life;
    };
    write();
    const counting = this.time.every(COUNTS_MS, write);
    foe.once('removed', () => this.time.cancel(counting));
    bar.once('destroyed', () => this.time.cancel(counting));
  }

  override getMonsterSize({ itemId }: JoinerInfo): number {
    return this.sizeOf(itemId);
  }

  private sizeOf(id: string): number {
    const { stage, isLast } = this.stages;
    return (BOSS.size + BOSS.growth * (stage - 1) + (isLast ? BOSS.last : 0)) * (lordMannerOf(id).size ?? 1);
  }

  override getSeenCell(joiner: JoinerInfo): Cell {
    return isLord(joiner) ? BOSS.post : super.getSeenCell(joiner);
  }

  /** The others have no time for it. */
  protected override enrage(joiner: JoinerInfo): void {
    if (!this.stages.isLast) return;
    super.enrage(joiner);
    if (joiner.spine) this.thunder.strike(joiner.spine.x);
  }

  override rightMove(joiner: JoinerInfo): void {
    super.rightMove(joiner);
    this.ahead.stepOut();
    const { landscape } = this.scenery;
    if (!landscape?.isMoving) return;
    landscape.slowDown(WARY);
    for (const one of this.ranks.of(BattlePos.LEFT)) one.walk();
    this.threaten(joiner, CLEARS_MS);
  }

  /** As soon as one sees who he is, and before anybody strikes. */
  private threaten(joiner: JoinerInfo, afterMs: number): void {
    this.time.after(afterMs, () => {
      if (!this.lord.arrive(joiner)) return;
      App.SoundManager.playEffect('boom');
      if (this.stages.stage !== ANGRY_STAGE || !joiner.spine) return;
      this.fury.begin(joiner.spine);
      this.lord.burn();
    });
  }

  // ---- The clock

  override refreshCostTime(): void {
    this._duration--;
    this.showTime();
    if (this._duration <= 0) this.clock.runOut();
  }

  private showTime(): void {
    this._view.get('labInBattle').text = `${this.getGameUI('crusade', 'txtInBattle')}[${this._duration}]`;
  }

  // ---- From boss to boss

  get isLeaderAlive(): boolean {
    return this._leader !== null && isAlive(this._leader);
  }

  /** What was on its way to the leader as the boss fell may still kill him. */
  override death(hit: ActRst): void {
    const { spine } = hit.target;
    super.death(hit);
    this.lord.fall(hit.target, spine, () => {
      this.bringLight(spine);
      if (this._marchesOn) for (const one of this.ranks.aliveOf(BattlePos.LEFT)) void one.spine?.playAction('Joy');
    });
    if (isLord(hit.target) && this._marchesOn) this.finale.watch(BattlePos.LEFT);
    if (this._isEnd && !this.isLeaderAlive) this.applyFunc(GameConst.COMMON_BATTLE_FAIL);
  }

  /** His head is struck out as soon as it has his light. */
  private bringLight(figure: SpineSprite | null): void {
    const { stage, head } = this.stages;
    const strikeOut = () => {
      this.stages.strikeOut(stage);
      App.SoundManager.playEffect('attacked');
    };
    if (figure?.parent) this.triumph.keepLight(figure, { x: 0, y: -LIGHT_HEIGHT }, head, strikeOut);
    else strikeOut();
  }

  advance(next: CharRecord): void {
    this.next = next;
    // Gone before the team would run over him.
    for (const figure of this.deaths.fallen) {
      tween(figure)
        .wait(FALL_MS - FADE_MS)
        .to({ alpha: 0 }, FADE_MS);
    }
    this.leftMove();
  }

  override leftMoveOp(): void {
    super.leftMoveOp();
    this.onset.clear();
    this.stages.goOn();
    this.daylight.turn(HOURS[this.stages.stage - 1] ?? 'night', HOUR_MS);
    this.showTime();
    this.ahead.announce(this.next);
    // The last one brings a storm.
    this.ahead.thunder = this.stages.isLast ? this.thunder : null;
    this.ahead.approach(this.next, MARCH_MS, this.daylight.air);
  }

  override rightPreBattle(joiner: JoinerInfo): void {
    super.rightPreBattle(joiner);
    this.ahead.arrive();
    // Before the first one the team still has to take its stand.
    this.threaten(joiner, this.stages.stage === 1 ? STANDS_MS : 0);
  }

  override leftMove(): void {
    this.march.beginSoon(FALL_MS);
  }

  /** Nobody marches on. */
  halt(): void {
    this._marchesOn = false;
    this.triumph.clear();
    this.march.cancel();
    this.ahead.clear();
    this.leftStopMove();
  }

  /** The team runs on until he comes into sight. */
  override refreshRight(): void {
    this.time.after(LAST_STEPS_MS, () => this.applyFunc(GameConst.BATTLE_GET_MONSTERS));
  }

  override startJoinerAutoAtkNow(): void {
    this.leftStopMove();
    super.startJoinerAutoAtkNow();
  }

  override celebrate(): Container[] {
    this.stages.triumph((head) => this.triumph.takeLight(head, { x: head.width / 2, y: head.height / 2 }));
    this.daylight.turn('noon', DAWN.ms);
    this.triumph.begin();
    return [];
  }

  // ---- Around the field

  override refreshLv(): void {
    this.header.refreshExp();
  }

  override setChatMsg(message: PreviewMessage): void {
    this.header.showChatMsg(message);
  }
}
