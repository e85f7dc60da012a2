/*
 * Lists the leader's skills and shows him above them, with a bobbing ball for each skill in use,
 * up to seven. Opening stores the user info, fills the list and sets the figure and the balls
 * moving; refreshList can then be called alone for new skills, using the stored user info. A tap
 * on a skill asks for its upgrade window, and closing stops the motion.
 */
import { isDefault } from '#common/partnerSkills';
import { TreasureListWin } from '#common/TreasureListWin';
import { GameConst } from '#consts/GameConst';
import { SpineType } from '#consts/SpineType';
import { FigurePlace } from '#display/FigurePlace';
import { getQualityColor } from '#display/qualities';
import { qualityOf } from '#display/treasures';
import { stopTweens, tween } from '#engine/tween';
import { readText } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import type { UserInfo } from '#model/UserInfo';
import { toNumber } from '#rules/toNumber';
import { growthOf, isUsed } from '#rules/treasures';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/**
 * Used skills fill these in order; an eighth would get no ball.
 */
const BALLS = ['cmpBall1', 'cmpBall2', 'cmpBall3', 'cmpBall4', 'cmpBall5', 'cmpBall6', 'cmpBall7'] as const;
const BOB = { by: 4, ms: 800, later: 200 };

/** The leader's skills. Above them he plays with those that he uses. */
export class SkillWin extends TreasureListWin<SkillInfo> {
  declare protected _view: ComponentMap['cmpSkill'];
  protected override readonly words = {
    title: '技能',
    useAll: '一键装备',
    none: '还没有技能',
    toFirst: '去商店唤取技能',
    picture: '704001',
  };
  protected override readonly cardGround = 'gearCard';
  private figure!: FigurePlace;
  private userInfo!: UserInfo;

  override initUI(): void {
    super.initUI();
    const view = createComponent('cmpSkill');
    this._view = view;
    // He stands behind the window.
    view.addChildAt(view.get('place'), 0);
    this.figure = new FigurePlace(view.get('place'), SpineType.CHAR, 0.88, 0);
    this.prepare(
      () => this.applyFunc(GameConst.COMMON_SKILL_AUTO_FIGHT),
      () => this.applyFunc(GameConst.COMMON_SKILL_AUTO_LVUP),
    );
  }

  override open(key: number, userInfo: UserInfo, skills: SkillInfo[]): void {
    super.open(key);
    // Must come before refreshList, which reads the leader's level from it.
    this.userInfo = userInfo;
    this.refreshList(skills);
    this.figure.show(readText(userInfo.leader?.itemId));
    // Hidden balls bob as well, so one that refreshList brings up later is already moving.
    for (const [index, name] of BALLS.entries()) this.bob(this._view.get(name), index);
    this.showWin(true);
  }

  override close(...args: unknown[]): void {
    // Ends the bobbing, which would otherwise start itself anew for ever.
    stopTweens(this);
    this.figure?.leave();
    super.close(...args);
  }

  refreshList(skills: SkillInfo[]): void {
    this.loadList(skills);
    const used = skills.filter(isUsed);
    this.showFightTip(UserinfoUtils.chkUnFight(toNumber(this.userInfo.leader?.lv), used, skills.length));
    this.showLvUpTip(skills.some((skill) => growthOf(skill).isReady));
    // Goes through all the balls rather than the used skills, so that those left without a skill
    // are hidden: with 3 in use, the last four disappear.
    for (const [index, name] of BALLS.entries()) {
      const ball = this._view.get(name);
      const skill = used[index];
      ball.visible = !!skill;
      if (!skill) continue;
      ball.icon = `skillSign${readText(skill.itemId)}`;
      ball.get('imgHalo').color = getQualityColor(qualityOf(skill))!;
    }
  }

  protected override choose(skill: SkillInfo): void {
    // An entry without an id, or a default skill, has no upgrade to show and only brings a tip.
    if (skill.id && !isDefault(skill)) {
      this.applyFunc(GameConst.COMMON_SHOW_SKILL_UPGRADE, skill);
    } else this.showTip('默认的攻击技能');
  }

  private bob(ball: ComponentMap['skillBall'], index: number): void {
    ball.place(this._view.width, this._view.height);
    // Taken once, as the resting height. Both ends of the swing are reckoned from it, so the ball
    // doesn't drift.
    const { y } = ball;
    const rise = (by: number) => {
      tween(ball, this)
        .to({ y: y + by }, BOB.ms)
        .call(() => rise(-by));
    };
    // Even balls set off upwards and odd ones downwards, so neighbours move against each other.
    // From a y of 100 an even ball goes to 96, then 104, then 96 again, each in 800 ms.
    rise(index % 2 ? BOB.by : -BOB.by);
  }
}
