import type { Container } from 'pixi.js';
import { BossFightView } from '#battle/BossFightView';
import { heightOf } from '#battle/effects/figurePoints';
import { showRing } from '#battle/effects/ring';
import { Outlook } from '#battle/Outlook';
import { leads, withLeader } from '#battle/withLeader';
import { BattlePos } from '#consts/BattlePos';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { shineTitle } from '#display/shineTitle';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import type { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import type { Cell } from '#rules/formation';
import { loadPicture } from '#ui/pictures';
import { createComponent } from '#ui/screens';

/** The lord of a layer towers over the team, those who came with him don't. */
const SIZES = { lord: 1.75, others: 1.1 };
/** Where he is seen. */
const POST: Cell = { x: 8.1, y: 4 };
/** He roars as soon as he stands there. */
const ROAR_MS = 450;
/** He flinches from blows, but not all the time. */
const FLINCH_REST_MS = 800;
/** When he has fallen, the ground hears it so long after the blow. */
const FALL_MS = 620;
const EMBERS = { roar: 8, death: 34 };
/** As a share of the screen's height. */
const TITLE = 0.17;

/** The fight against the boss of a layer. */
export class BossView extends BossFightView {
  override readonly outlook = Outlook.BEFORE_LORD;
  override _enableLunges = true;
  override _marchesOn = false;
  private hasRoared = false;
  private flinchesFrom = 0;

  override initData(): void {
    super.initData();
    Object.assign(this, { hasRoared: false, flinchesFrom: 0 });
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

  override rightPreBattle(joiner: JoinerInfo): void {
    super.rightPreBattle(joiner);
    if (!isLord(joiner) || this.hasRoared) return;
    this.hasRoared = true;
    joiner.spine?.strike('Skill1', ROAR_MS);
    this.time.after(ROAR_MS, () => joiner.spine && this.quake(joiner.spine, EMBERS.roar));
  }

  override touched(hit: ActRst): void {
    super.touched(hit);
    const { actor, target } = hit;
    if (isLord(actor) && target.spine) this.quake(target.spine);
    if (isLord(target)) this.flinch(target.spine);
  }

  override death(hit: ActRst): void {
    const { spine } = hit.target;
    super.death(hit);
    if (isLord(hit.target) && spine) this.time.after(FALL_MS, () => this.quake(spine, EMBERS.death));
  }

  private flinch(figure: SpineSprite | null): void {
    const { now } = this.time;
    if (!figure || figure.isStriking || figure.isDead || now < this.flinchesFrom) return;
    this.flinchesFrom = now + FLINCH_REST_MS;
    void figure.playActionWithNext('Hit', 'idle', 1, 0.1, 0);
  }

  /** The ground shakes where the figure stands. */
  private quake(figure: SpineSprite, embers = 0): void {
    const { scenery, gameObjcetLayer, _battleSprite } = this;
    if (figure.parent !== _battleSprite) return;
    const size = figure.scale.y;
    App.ShockUtils.shock(App.ShockUtils.MAP, gameObjcetLayer, embers ? 2 : 1);
    showRing(_battleSprite, figure, size * (embers ? 2.4 : 1.3));
    scenery.dust?.throw('dust', embers ? 14 : 6, figure, { size: size * (embers ? 1.9 : 1.1) });
    if (embers) scenery.scraps?.throw('glints', embers, figure, { size, height: (heightOf(figure) * size) / 3 });
  }

  // ---- Victory

  override celebrate(): Container[] {
    const title = createComponent('cmpTriumph');
    title.x = (stage.width - title.width) / 2;
    title.y = TITLE * stage.height;
    this.gameEffectLayer.addChild(title);
    shineTitle(title, title);
    App.SoundManager.playEffect('sound_success');
    return [title];
  }
}

const isLord = ({ pos, leader }: JoinerInfo): boolean => pos === BattlePos.RIGHT && leader === 1;
