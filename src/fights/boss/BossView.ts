import type { Container } from 'pixi.js';
import { isLord } from '#battle/isLord';
import { LordFightView } from '#battle/LordFightView';
import { Daylight } from '#battle/looks/Daylight';
import { Finale } from '#battle/looks/Finale';
import { lordMannerOf } from '#battle/looks/lordManners';
import { Outlook } from '#battle/looks/Outlook';
import { TeamLife } from '#battle/looks/TeamLife';
import { withLeader } from '#battle/withLeader';
import { BattlePos } from '#consts/BattlePos';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { shineTitle } from '#display/shineTitle';
import { stage } from '#engine/Stage';
import { Ease, tween } from '#engine/tween';
import { breakDay } from '#fights/boss/breakDay';
import { Pearl } from '#fights/boss/Pearl';
import type { Spoils } from '#fights/boss/Spoils';
import { App } from '#framework/App';
import type { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import type { Cell } from '#rules/formation';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { loadPicture } from '#ui/pictures';
import { createComponent } from '#ui/screens';
import type { UIProgressBar } from '#ui/UIProgressBar';

/** The lord of a layer towers over the team, those who came with him don't. */
const SIZES = { lord: 1.66, others: 1.1 };
/** Where he is seen. */
const POST: Cell = { x: 7.75, y: 4.15 };
/** Each has his own ground, and room to raise his weapon. */
const TEAM = {
  leader: { x: 4.75, y: 2.95 },
  partners: { 3: { x: 1.15, y: 3 }, 4: { x: 1, y: 4.2 }, 5: { x: 3.8, y: 5.15 } },
};
/** Between his team and whom it has beaten. */
const HERO: Cell = { x: 4.4, y: 2.8 };
/** What the lord leaves rolls there: before the hero's feet. */
const PEARL: Cell = { x: 6.15, y: 2.75 };
const BAR = { width: 500, height: 30 };
/** All of it flares up when no more is left than its mark says. */
const FLARE = { size: 2.2, ms: 480 };
/** As a share of the screen's height. */
const TITLE = 0.12;
/** Of a lord who has left nothing. */
const GOLD = 0xffd96a;
const [STORM_MS, DAWN_MS] = [600, 500];
/** After him the day is bright: the gold is only around the winners. */
const BRIGHT = { dark: 0.16, tint: 0xc47a1e };

/** The fight against the boss of a layer. */
export class BossView extends LordFightView {
  override readonly outlook = Outlook.BEFORE_LORD;
  override _marchesOn = false;
  override readonly heroPost = HERO;
  override readonly cheersOn = true;
  protected override readonly team = TEAM;
  protected override readonly barSize = BAR;
  protected override readonly comesInMs = 1900;
  protected override readonly opensNearer = 1.2;
  /** What the layer has brought. The player sees it when he has come to the next one. */
  spoils: Spoils | null = null;
  override readonly finale = new Finale(this, undefined, BRIGHT);
  private readonly hour = new Daylight(this);
  private readonly life = new TeamLife(this, BattlePos.LEFT);
  private marks: ComponentMap['lordMarks'] | null = null;
  private pearl: Pearl | null = null;

  override initData(): void {
    super.initData();
    this.spoils = null;
    this.hour.clear();
    // The word of the victory is there with it.
    void loadPicture('strokeRed');
  }

  override open(userInfo: UserInfo, city: string, _layer: number, layer: number, monsters: CharRecord[]): void {
    const enemies = withLeader(monsters);
    this.setTeamNames(userInfo.playerName, `第${layer}层之主`);
    void this.build(userInfo, city, () => [
      this.createLeft(),
      this.createLeader(),
      this.createRight(enemies),
      this.showSkill(userInfo.leader?.skills ?? []),
    ]);
  }

  override close(...args: unknown[]): void {
    const { spoils } = this;
    const colour = this.pearl?.colour ?? GOLD;
    if (spoils) {
      spoils.withhold();
      breakDay(() => spoils.show(colour));
    }
    this.hour.clear();
    this.pearl?.destroy();
    this.pearl = this.marks = null;
    super.close(...args);
  }

  /** The day of a layer ends with him. */
  override createBg(): void {
    this.hour.turn('omen', 0);
    void this.scenery.createLandscape().then(() => this.hour.renew());
  }

  override leftRun(): void {
    super.leftRun();
    this.life.open(
      this._view,
      this.ranks.of(BattlePos.LEFT).filter(({ leader }) => leader === 1),
    );
  }

  override clearData(): void {
    super.clearData();
    this.life.close();
  }

  /** Below the leader's. */
  protected override get barY(): number {
    return 128;
  }

  override inited(): void {
    this.applyFunc(GameConst.BOSS_INITED);
  }

  // ---- The lord has weight

  override getMonsterSize(joiner: JoinerInfo): number {
    return isLord(joiner) ? SIZES.lord * (lordMannerOf(joiner.itemId).size ?? 1) : SIZES.others;
  }

  /** It tells who he is. */
  override showHpBar(joiner: JoinerInfo, bar: UIProgressBar): void {
    super.showHpBar(joiner, bar);
    if (!isLord(joiner)) return;
    this.marks = bar.addChild(createComponent('lordMarks'));
    this.marks.get('txtName').text = this.getGameObj(EntityType.MONSTER, joiner.itemId).name ?? '';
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
    this.ranks.aliveLeftLeader?.spine?.playOnce('Fierce');
  }

  protected override enrage(joiner: JoinerInfo): void {
    super.enrage(joiner);
    this.hour.turn('storm', STORM_MS);
    if (this.marks) flare(this.marks);
  }

  override death(hit: ActRst): void {
    const { spine } = hit.target;
    if (isLord(hit.target)) this.spotlight.close(hit);
    super.death(hit);
    this.lord.fall(hit.target, spine, () => spine && this.leavePearl(spine));
  }

  private leavePearl(lord: SpineSprite): void {
    this.pearl = Pearl.drop(this, lord, this.outlook.pointOf(PEARL.x, PEARL.y), this.ranks.aliveLeftLeader?.spine);
  }

  // ---- Victory

  override celebrate(): Container[] {
    this.hour.turn('noon', DAWN_MS);
    const title = createComponent('cmpTriumph');
    title.x = (stage.width - title.width) / 2;
    title.y = TITLE * stage.height;
    this.gameEffectLayer.addChild(title);
    shineTitle(title, title);
    App.SoundManager.playEffect('sound_success');
    return [title, ...this.tellBeaten()];
  }

  private tellBeaten(): Container[] {
    const { marks, _btnSkip: skip, _view } = this;
    if (!marks || !skip || !_view) return [];
    const word = _view.addChild(createComponent('lordBeaten'));
    word.get('title').text = `${marks.get('txtName').text} 已伏诛`;
    word.position.set((_view.width - word.width) / 2, skip.y + (skip.height - word.height) / 2);
    word.alpha = 0;
    tween(word).to({ alpha: 1 }, DAWN_MS);
    return [word];
  }
}

function flare(marks: ComponentMap['lordMarks']): void {
  const [mark, blaze] = [marks.get('imgFury'), marks.get('imgBlaze')];
  mark.origin.set(mark.width / 2, mark.height / 2);
  mark.scale.set(FLARE.size);
  blaze.alpha = 1;
  tween(mark).to({ scale: 1 }, FLARE.ms, Ease.cubicOut);
  tween(blaze).to({ alpha: 0 }, FLARE.ms, Ease.sineIn);
}
