import type { Container } from 'pixi.js';
import type { BattleAction } from '#battle/ActionLoop';
import { BossFightView } from '#battle/BossFightView';
import { Daylight } from '#battle/Daylight';
import { isLord } from '#battle/isLord';
import { LordActing } from '#battle/LordActing';
import { Onset } from '#battle/Onset';
import { Outlook } from '#battle/Outlook';
import { pendingHp } from '#battle/pendingHp';
import { Spotlight } from '#battle/Spotlight';
import { leads, withLeader } from '#battle/withLeader';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { shineTitle } from '#display/shineTitle';
import { stage } from '#engine/Stage';
import { breakDay } from '#fights/boss/breakDay';
import { Fury } from '#fights/boss/Fury';

import type { Spoils } from '#fights/boss/Spoils';
import { App } from '#framework/App';
import type { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';
import type { Cell } from '#rules/formation';
import { loadPicture } from '#ui/pictures';
import { createComponent } from '#ui/screens';

/** The lord of a layer towers over the team, those who came with him don't. */
const SIZES = { lord: 1.55, others: 1.1 };
/** Where he is seen. */
const POST: Cell = { x: 7.75, y: 4 };
/** Before his team, beside whom it has beaten. */
const HERO: Cell = { x: 5.3, y: 2.3 };
/** As a share of the screen's height. */
const TITLE = 0.12;
const GOLDEN_MS = 500;
/** With such a share of his life left he gets angry. */
const FURIOUS = 0.5;

/** The fight against the boss of a layer. */
export class BossView extends BossFightView {
  override readonly outlook = Outlook.BEFORE_LORD;
  override _enableLunges = true;
  override _marchesOn = false;
  override readonly heroPost = HERO;
  protected override readonly comesInMs = 1900;
  protected override readonly opensNearer = 1.2;
  /** What the layer has brought. The player sees it when he has come to the next one. */
  spoils: Spoils | null = null;
  override readonly spotlight = new Spotlight(this, true);
  private readonly lord = new LordActing(this);
  private readonly onset = new Onset(this);
  private readonly fury = new Fury(this);
  private readonly hour = new Daylight(this);

  override initData(): void {
    super.initData();
    this.spoils = null;
    this.lord.clear();
    this.onset.clear();
    this.fury.clear();
    this.hour.clear();
    // The word of the victory is there with it.
    void loadPicture('strokeRed');
  }

  override open(userInfo: UserInfo, city: string, _layer: number, _curLayer: number, monsters: CharRecord[]): void {
    const enemies = withLeader(monsters);
    const boss = enemies.find(leads);
    this.setTeamNames(userInfo.playerName, boss && this.getGameObj(EntityType.MONSTER, String(boss.itemId)).name);
    void this.build(userInfo, city, () => [
      this.createLeft(),
      this.createLeader(),
      this.createRight(enemies),
      this.showSkill(userInfo.leader?.skills ?? []),
    ]);
  }

  override close(...args: unknown[]): void {
    const { spoils } = this;
    if (spoils) breakDay(() => spoils.show());
    this.hour.clear();
    this.fury.clear();
    super.close(...args);
  }

  /** The day of a layer ends with him. */
  override createBg(): void {
    this.hour.turn('omen', 0);
    void this.scenery.createLandscape().then(() => this.hour.renew());
  }

  override inited(): void {
    this.applyFunc(GameConst.BOSS_INITED);
  }

  // ---- The lord has weight

  override getMonsterSize(joiner: JoinerInfo): number {
    return isLord(joiner) ? SIZES.lord : SIZES.others;
  }

  override getSeenCell(joiner: JoinerInfo): Cell {
    return isLord(joiner) ? POST : super.getSeenCell(joiner);
  }

  override rightMove(joiner: JoinerInfo): void {
    super.rightMove(joiner);
    this.lord.tread(joiner);
  }

  override faceOff(joiner: JoinerInfo): void {
    this.lord.arrive(joiner);
  }

  override rightPreBattle(joiner: JoinerInfo): void {
    super.rightPreBattle(joiner);
    this.lord.arrive(joiner);
  }

  /** The leader takes up the challenge. */
  override startJoinerAutoAtkNow(): void {
    super.startJoinerAutoAtkNow();
    void this.ranks.aliveLeftLeader?.spine?.playActionWithNext('Fierce', 'idle', 1, 0.1, 0);
  }

  override leftAtk(joiner: JoinerInfo, action: BattleAction): void {
    super.leftAtk(joiner, action);
    if (joiner.leader === 1) this.onset.begin();
  }

  override touched(hit: ActRst): void {
    super.touched(hit);
    this.lord.feel(hit);
    this.enrage(hit.target);
  }

  /** Half of his life is gone. */
  private enrage(joiner: JoinerInfo): void {
    const left = pendingHp(joiner) / joiner.maxHp;
    if (!isLord(joiner) || !joiner.spine || this.fury.isOn || !left || left > FURIOUS) return;
    this.fury.begin(joiner.spine);
    this.lord.enrage(joiner);
  }

  override death(hit: ActRst): void {
    const { spine } = hit.target;
    if (isLord(hit.target)) {
      this.spotlight.close(hit);
      this.fury.clear();
    }
    super.death(hit);
    this.lord.fall(hit.target, spine);
  }

  // ---- Victory

  override celebrate(): Container[] {
    this.hour.turn('gold', GOLDEN_MS);
    const title = createComponent('cmpTriumph');
    title.x = (stage.width - title.width) / 2;
    title.y = TITLE * stage.height;
    this.gameEffectLayer.addChild(title);
    shineTitle(title, title);
    App.SoundManager.playEffect('sound_success');
    return [title];
  }
}
