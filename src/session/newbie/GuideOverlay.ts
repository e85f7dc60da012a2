import type { Container } from 'pixi.js';
import { GlobalCfg } from '#consts/GlobalCfg';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { controlsOf, disabledControlsOf, isShown, willShow } from '#session/newbie/controls';
import { GuideClickMask } from '#session/newbie/GuideClickMask';
import { GuideFinger } from '#session/newbie/GuideFinger';
import type { GuideStep, Preparation, ScreenControls } from '#session/newbie/guideSteps';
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
  private hidden: UINode[] = [];
  /** Controls that take touches only for the guide, and whether each was resting. */
  private readonly woken = new Map<UINode, boolean>();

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

  get pointedAt(): UINode | null {
    return this.finger.control;
  }

  /** Whether a window or the like stands above the object's screen. */
  isCovered(object: Container): boolean {
    return this.mask.isCovered(object);
  }

  /** Whether the control waits for a tap. It rests while its last one is being answered. */
  isReady(control: UINode): boolean {
    return isShown(control) && control.touchable && !this.isCovered(control);
  }

  /** Keeps taps from what these name, and from nothing else. */
  disable(parts: Preparation[]): void {
    this.mask.disabled = parts.flatMap(disabledControlsOf);
    this.updateGuideClickMask();
  }

  enable({ root, enable }: Preparation): void {
    for (const control of controlsOf(root, enable)) this.enableUI(control);
  }

  /** Hides these controls, and shows those that were hidden before. */
  hide(screens: ScreenControls[]): void {
    const controls = screens.flatMap(({ root, cmp }) => controlsOf(root, cmp));
    for (const control of this.hidden) if (!controls.includes(control)) fadeIn(control);
    this.hidden = controls.filter((control) => control.visible || this.hidden.includes(control));
    for (const control of this.hidden) control.visible = false;
  }

  /** Shows controls that are hidden. */
  visibleUI({ root, visible }: Preparation): void {
    const controls = controlsOf(root, visible);
    this.hidden = this.hidden.filter((control) => !controls.includes(control));
    for (const control of controls) if (!control.visible) fadeIn(control);
  }

  /** Whether the step points at something that shows, or will once the step has begun. */
  canFlash({ root, flash, visible }: GuideStep): boolean {
    const later = controlsOf(root, visible);
    return controlsOf(root, flash).some((control) => willShow(control, later));
  }

  /** Brings what the step points at into view. */
  reveal({ root, flash }: GuideStep): void {
    const control = controlsOf(root, flash).find(isShown);
    if (control) scrollTo(control);
  }

  /** Keeps the player to those of the step's controls that show, and tells whether there are any. */
  flashUI({ root, flash }: GuideStep): boolean {
    const controls = controlsOf(root, flash).filter(isShown);
    if (!controls.length) return false;
    this.pointAt(controls[0]);
    this.mask.targets = controls;
    this.updateGuideClickMask();
    for (const control of controls) {
      this.enableUI(control);
      App.EffectUtils.startFlash(control, true, GLOW, GLOW_MS);
    }
    return true;
  }

  pointAt(control: UINode): void {
    scrollTo(control);
    this.finger.pointAt(control);
  }

  /** Ends what a step has on the screen. */
  clearStepUIState(): void {
    this.finger.hide();
    for (const control of this.mask.targets) App.EffectUtils.stopFlash(control);
    this.mask.targets = [];
    // Whoever let a control rest may have woken it meanwhile.
    for (const [control, wasResting] of this.woken) control.touchable = wasResting && !control.greyed;
    this.woken.clear();
    this.updateGuideClickMask();
  }

  private enableUI(control: UINode): void {
    if (control.touchable) return;
    this.woken.set(control, control.greyed);
    control.touchable = true;
  }

  /** What is added to the stage later lies above the mask. */
  private updateGuideClickMask(): void {
    const { mask } = this;
    if (mask.targets.length || mask.disabled.length) stage.addChild(mask);
    else mask.removeFromParent();
  }
}

function fadeIn(control: UINode): void {
  stopTweens(control);
  Object.assign(control, { visible: true, alpha: 0 });
  tween(control).to({ alpha: 1 }, GlobalCfg.TWEEN_TIME, Ease.sineIn);
}

/** Scrolls whatever the control lies in. */
function scrollTo(control: UINode): void {
  for (let one = control.parent; one; one = one.parent) if (one instanceof UIScroll) one.scroll.centre(control);
}
