import type { Container } from 'pixi.js';
import { GlobalCfg } from '#consts/GlobalCfg';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { controlsOf, disabledControlsOf, isShown } from '#session/newbie/controls';
import { GuideClickMask } from '#session/newbie/GuideClickMask';
import { GuideFinger } from '#session/newbie/GuideFinger';
import type { GuideStep, Preparation } from '#session/newbie/guideSteps';
import { press } from '#ui/press';
import type { UINode } from '#ui/UINode';
import { UIScroll } from '#ui/UIScroll';

const GLOW = 0xcc0000;
const GLOW_MS = 1000;

/** What the player sees and feels of the guide: which controls show, which take taps, and which one is pointed at. */
export class GuideOverlay {
  private readonly mask = new GuideClickMask();
  private readonly finger = new GuideFinger((control) => this.mask.isWithinReach(control));
  /** What the guide has hidden and not shown again. */
  private readonly hidden = new Set<UINode>();
  /** Whether controls took touches before the guide let them. */
  private readonly touchable = new Map<UINode, boolean>();

  constructor(onTargetTap: () => void) {
    stage.on('pointertap', ({ target }) => {
      // Whatever else lies there may have taken the tap.
      const isHit = this.mask.targets.some((control) => this.mask.belongsTo(control, target));
      if (isHit && !press.dragged) onTargetTap();
    });
  }

  /** Whether the player can tap nothing of what was pointed at, though no window stands above it. */
  get isLost(): boolean {
    const { mask } = this;
    const { targets } = mask;
    return targets.length > 0 && !targets.some((control) => mask.isWithinReach(control) || mask.isCovered(control));
  }

  /** Whether a window or the like stands above the object's screen. */
  isCovered(object: Container): boolean {
    return this.mask.isCovered(object);
  }

  prepare(key: string, part: Preparation): void {
    const { disabled } = this.mask;
    const controls = disabledControlsOf(part);
    if (controls.length) disabled.set(key, new Set([...(disabled.get(key) ?? []), ...controls]));
    for (const control of controlsOf(part.root, part.invisible)) this.invisibleUI(control);
    for (const control of controlsOf(part.root, part.enable)) this.enableUI(control);
    this.updateGuideClickMask();
  }

  /** Shows controls that are hidden. */
  visibleUI({ root, visible }: Preparation, fade = true): void {
    for (const control of controlsOf(root, visible)) {
      if (control.visible) continue;
      this.hidden.delete(control);
      stopTweens(control);
      control.visible = true;
      control.alpha = fade ? 0 : 1;
      if (fade) tween(control).to({ alpha: 1 }, GlobalCfg.TWEEN_TIME, Ease.sineIn);
    }
  }

  /** Whether the step points at something that shows, or will once the step has begun. */
  canFlash({ root, flash, visible }: GuideStep): boolean {
    const later = controlsOf(root, visible);
    return controlsOf(root, flash).some((control) => isShown(control) || later.some((one) => isWithin(control, one)));
  }

  /** Keeps the player to those of the step's controls that show, and tells whether there are any. */
  flashUI({ root, flash }: GuideStep): boolean {
    const controls = controlsOf(root, flash).filter(isShown);
    if (controls.length) scrollTo(controls[0]);
    this.mask.targets = controls;
    this.updateGuideClickMask();
    for (const control of controls) {
      this.enableUI(control);
      App.EffectUtils.startFlash(control, true, GLOW, GLOW_MS);
    }
    if (controls.length) this.finger.pointAt(controls[0]);
    return controls.length > 0;
  }

  /** Ends what a step has on the screen. Its disabled controls may stay so. */
  clearStepUIState(key: string, keepDisabled = false): void {
    this.finger.hide();
    for (const control of this.mask.targets) App.EffectUtils.stopFlash(control);
    this.mask.targets = [];
    if (!keepDisabled) this.mask.disabled.delete(key);
    for (const [control, touchable] of this.touchable) control.touchable = touchable;
    this.touchable.clear();
    this.updateGuideClickMask();
  }

  /** Gives the player back all that the guide has taken. */
  reset(): void {
    this.mask.disabled.clear();
    this.clearStepUIState('');
    for (const control of this.hidden) control.visible = true;
    this.hidden.clear();
  }

  private invisibleUI(control: UINode): void {
    if (!control.visible) return;
    control.visible = false;
    this.hidden.add(control);
  }

  private enableUI(control: UINode): void {
    if (!this.touchable.has(control)) this.touchable.set(control, control.touchable);
    control.touchable = true;
  }

  /** What is added to the stage later lies above the mask. */
  private updateGuideClickMask(): void {
    const { mask } = this;
    if (mask.targets.length || mask.disabled.size) stage.addChild(mask);
    else mask.removeFromParent();
  }
}

/** Scrolls whatever the control lies in. */
function scrollTo(control: UINode): void {
  for (let one = control.parent; one; one = one.parent) if (one instanceof UIScroll) one.scroll.centre(control);
}

const isWithin = (object: Container | null, container: Container): boolean =>
  object === container || (!!object && isWithin(object.parent, container));
