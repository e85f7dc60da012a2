import { UIUtils } from '#display/UIUtils';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { SkillInfo } from '#model/SkillInfo';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { PACKAGE_ADDRESS } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';

const FULL = 72;
const RISE_MS = 300;
const LEAP = { height: 16, upMs: 90, downMs: 320 };

/** One place of the skill bar. It works as well when there is nothing to show it on. */
export class SkillSlot {
  skill: SkillInfo | null = null;
  /** In ms. */
  cd = 0;
  private isRecovering = false;
  /** It has waited for its turn since, also when the fight has ended meanwhile. */
  private isUnused = false;

  constructor(private readonly cmp: ComponentMap['skillSlot'] | null) {}

  get mask(): UINode | null {
    return this.cmp?.get('imgMask') ?? null;
  }

  fill(skill: SkillInfo, cd: number, onTap: () => void): void {
    this.skill = skill;
    this.cd = cd;
    this.draw(skill, `${skill.lv}级`, String(skill.itemId), onTap);
    if (this.cmp) UIUtils.setSkillQualityBg(this.cmp.get('loadBg'), this.cmp.get('icon'), toNumber(skill.quality));
    this.clearStatus();
  }

  /** Open, but without a skill. */
  open(onTap: () => void): void {
    this.draw({ itemId: -1 }, '', '', onTap);
    if (!this.cmp) return;
    this.cmp.get('loadBg').src = `${PACKAGE_ADDRESS}frame014`;
    this.cmp.get('imgTip').visible = true;
  }

  /** Opens at the level. */
  lock(level: number): void {
    this.draw(null, `${level}级`, 'skillLock', null);
  }

  /**
   * The mask goes down in this time, from where it is if the skill has begun to recover before the fight. What is left from
   * the last one stays lit.
   */
  showCooldown(ms: number): void {
    if (this.isRecovering && this.isUnused) return;
    const height = this.isRecovering ? this.mask?.height : FULL;
    this.clearStatus();
    if (this.mask) tween(Object.assign(this.mask, { height })).to({ height: 0 }, ms);
  }

  /**
   * After a fight the mask rises and goes down again. When the next fight begins after the time, it has come so far that it
   * goes on evenly. A skill that the leader didn't need stays ready.
   */
  recover(ms: number): void {
    const { mask, cd } = this;
    if (!mask) return;
    stopTweens(mask);
    this.isRecovering = true;
    if (this.isUnused) {
      mask.height = 0;
      this.light(true);
      return;
    }
    tween(Object.assign(mask, { height: 0 }))
      .to({ height: FULL }, RISE_MS, Ease.sineOut)
      .to({ height: (FULL * cd) / (cd + ms) }, ms - RISE_MS);
  }

  /** A full mask, and nothing that is ready. */
  clearStatus(): void {
    this.isRecovering = false;
    this.light(false);
    const { mask } = this;
    if (!mask) return;
    stopTweens(mask);
    Object.assign(mask, { visible: true, height: FULL });
  }

  showReady(flag: boolean): void {
    this.isUnused = flag;
    this.isRecovering = false;
    this.light(flag);
  }

  private light(flag: boolean): void {
    const clip = this.cmp?.get('mcReady');
    if (clip) clip.visible = clip.playing = flag;
  }

  /** The leader uses it now: it leaps out of its row. */
  leap(): void {
    const { cmp } = this;
    if (!cmp) return;
    stopTweens(cmp);
    cmp.y = 0;
    tween(cmp).to({ y: -LEAP.height }, LEAP.upMs, Ease.sineOut).to({ y: 0 }, LEAP.downMs, Ease.bounceOut);
  }

  private draw(data: SkillInfo | null, text: string, icon: string, onTap: (() => void) | null): void {
    const { cmp } = this;
    if (!cmp) return;
    this.clearStatus();
    cmp.get('imgMask').visible = false;
    cmp.get('imgTip').visible = false;
    cmp.get('loadBg').src = '';
    cmp.get('txtVal').text = text;
    cmp.get('imgTxtBg').visible = !!onTap && text !== '';
    cmp.icon = icon && PACKAGE_ADDRESS + icon;
    cmp.data = data;
    cmp.onTap = onTap;
  }
}
