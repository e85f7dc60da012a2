import { GlobalCfg } from '#consts/GlobalCfg';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { createComponent } from '#ui/screens';

const SHOW_MS = 3000;
const GAP = 8;
/** Above and below a text of several lines. */
const MARGIN = 15;

/** The toasts on the stage, apart from those that fade out. */
const shown = new Set<EasyTip>();

/** A short message, usually in the middle of the stage, gone after a while or with a tap. */
export class EasyTip {
  private readonly tip = createComponent('cmpTip');
  private readonly text: string;

  /** The parameters fill the text's placeholders. */
  constructor(text: string, params?: object | null) {
    this.text = params ? App.StringUtils.replaceParam(text, params) : text;
    const txtTip = this.tip.get('txtTip');
    txtTip.text = this.text;
    this.tip.height = Math.max(this.tip.height, txtTip.height + 2 * MARGIN);
    this.tip.onTap = () => this.hide();
  }

  /** Toasts that show already make room above the new one; one that says the same gives way to it. The height is a share. */
  show(ms = SHOW_MS, height = 0.5): void {
    const { tip } = this;
    tip.centreOnStage();
    tip.y += (height - 0.5) * stage.height;
    for (const former of shown) if (former.text === this.text) former.hide();
    const lowestEdge = Math.max(...[...shown].map((former) => former.tip.y + former.tip.height));
    const lift = Math.max(0, lowestEdge + GAP - tip.y);
    for (const former of shown) former.tip.y -= lift;
    shown.add(this);
    tip.alpha = 0;
    stage.addChild(tip);
    tween(tip).to({ alpha: 1 }, GlobalCfg.TWEEN_TIME, Ease.backIn);
    pictureMemory.whenSeen(() => {
      if (shown.has(this)) App.TimerManager.setTimeOut(ms, this.hide, this);
    });
  }

  hide(): void {
    const { tip } = this;
    if (!shown.delete(this)) return;
    App.TimerManager.remove(this.hide, this);
    tip.onTap = null;
    stopTweens(tip);
    tween(tip)
      .to({ alpha: 0 }, GlobalCfg.TWEEN_TIME, Ease.backIn)
      .call(() => tip.destroy({ children: true }));
  }
}
