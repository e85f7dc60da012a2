import { GlobalCfg } from '#consts/GlobalCfg';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { createComponent } from '#ui/screens';
import type { UINode } from '#ui/UINode';

const SHOW_MS = 3000;
const GAP = 8;
/** Above and below a text of several lines. */
const MARGIN = 15;

/** The toasts on the stage, apart from those that fade out. */
const shown = new Set<UINode>();

/** A short message in the middle of the stage, gone after a while or with a tap. */
export class EasyTip {
  private tip = createComponent('cmpTip');

  /** The parameters fill the text's placeholders. */
  constructor(text: string, params?: object | null) {
    const txtTip = this.tip.get('txtTip');
    txtTip.text = params ? App.StringUtils.replaceParam(text, params) : text;
    this.tip.height = Math.max(this.tip.height, txtTip.height + 2 * MARGIN);
    this.tip.onTap = () => this.hide();
  }

  /** Toasts that show already make room above the new one. */
  show(ms = SHOW_MS): void {
    const { tip } = this;
    tip.centreOnStage();
    const lowestEdge = Math.max(...[...shown].map((former) => former.y + former.height));
    const lift = Math.max(0, lowestEdge + GAP - tip.y);
    for (const former of shown) former.y -= lift;
    shown.add(tip);
    tip.alpha = 0;
    stage.addChild(tip);
    tween(tip).to({ alpha: 1 }, GlobalCfg.TWEEN_TIME, Ease.backIn);
    App.TimerManager.setTimeOut(ms, this.hide, this);
  }

  hide(): void {
    const { tip } = this;
    if (!shown.delete(tip)) return;
    App.TimerManager.remove(this.hide, this);
    tip.onTap = null;
    stopTweens(tip);
    tween(tip)
      .to({ alpha: 0 }, GlobalCfg.TWEEN_TIME, Ease.backIn)
      .call(() => tip.destroy({ children: true }));
  }
}
