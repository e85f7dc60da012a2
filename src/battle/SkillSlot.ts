import { stopTweens, tween } from '#engine/tween';
import type { SkillInfo } from '#model/SkillInfo';
import { toNumber } from '#rules/toNumber';
import { UIUtils } from '#rules/UIUtils';
import { UIClip } from '#ui/UIClip';
import type { UIComponent } from '#ui/UIComponent';
import { PACKAGE_ADDRESS, UIImage } from '#ui/UIImage';
import type { UINode } from '#ui/UINode';
import { UIText } from '#ui/UIText';

const FULL = 72;

/** One place of the skill bar. It works as well when there is nothing to show it on. */
export class SkillSlot {
  skill: SkillInfo | null = null;
  /** In ms. */
  cd = 0;

  constructor(private readonly cmp: UIComponent | null) {}

  get mask(): UINode | null {
    return this.cmp?.find('imgMask') ?? null;
  }

  fill(skill: SkillInfo, cd: number, onTap: () => void): void {
    this.skill = skill;
    this.cd = cd;
    this.draw(`${skill.lv}级`, String(skill.itemId), false, onTap);
    const [background, icon] = [this.cmp?.find('loadBg', UIImage), this.cmp?.find('icon', UIImage)];
    if (background && icon) UIUtils.setSkillQualityBg(background, icon, toNumber(skill.quality));
    this.clearStatus();
  }

  /** Open, but without a skill. */
  open(onTap: () => void): void {
    this.skill = null;
    this.draw('', '', true, onTap);
    const background = this.cmp?.find('loadBg', UIImage);
    if (background) background.src = `${PACKAGE_ADDRESS}frame014`;
    if (this.cmp) this.cmp.data = { itemId: -1 };
  }

  /** Opens at the level. */
  lock(level: number): void {
    this.skill = null;
    this.draw(`${level}级`, 'skillLock', false, null);
  }

  /** The mask goes down in this time. */
  showCooldown(ms: number): void {
    this.clearStatus();
    if (this.mask) tween(this.mask).to({ height: 0 }, ms);
  }

  /** A full mask, and nothing that is ready. */
  clearStatus(): void {
    this.showReady(false);
    const { mask } = this;
    if (!mask) return;
    stopTweens(mask);
    Object.assign(mask, { visible: true, height: FULL });
  }

  showReady(flag: boolean): void {
    const clip = this.cmp?.find('mcReady', UIClip);
    if (!clip) return;
    clip.visible = clip.playing = flag;
  }

  private draw(text: string, icon: string, hasTip: boolean, onTap: (() => void) | null): void {
    const { cmp, mask } = this;
    if (!cmp) return;
    this.clearStatus();
    if (mask) mask.visible = false;
    Object.assign(cmp.find('txtVal', UIText) ?? {}, { text });
    cmp.icon = icon && PACKAGE_ADDRESS + icon;
    Object.assign(cmp.find('loadBg', UIImage) ?? {}, { src: '' });
    Object.assign(cmp.find('imgTip') ?? {}, { visible: hasTip });
    cmp.data = this.skill;
    cmp.onTap = onTap;
  }
}
