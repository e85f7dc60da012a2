/*
 * Plays a comic on one reused panel: open builds it at the first call, play sets the captions and
 * staggers the fades, and close stops the tweens, which are grouped under the view itself. A tap
 * on the button or a failure while opening leads to start, which picks the next place by whether
 * the user has a leader.
 */
import { GameConst } from '#consts/GameConst';
import { resources } from '#engine/ResourceStore';
import { ticker } from '#engine/Ticker';
import { stopTweens, tween } from '#engine/tween';
import { BasePanel } from '#framework/BasePanel';
import { Log } from '#framework/Log';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UINode } from '#ui/UINode';

const FADE_MS = 1000;

/** Tells a story in pictures: each fades in, then its caption, and at the end the button that leads on. */
export class CartoonView extends BasePanel {
  declare protected _view: ComponentMap['panelCartoon'];
  protected override background = 'initial_bg';
  private _userInfo!: UserInfo;

  /** Nobody stays before a comic that can't be shown. */
  override open(userInfo: UserInfo, story: string): void {
    this._userInfo = userInfo;
    try {
      this._view ??= this.createPanel();
      super.open();
      this.play(resources.get<Record<string, string[]>>('cartoon')?.[story] ?? []);
    } catch (error) {
      Log.warn('cartoon resource fallback', error);
      // Deferred, so that CARTOON_INITED below goes out before the message that leads on.
      ticker.callLater(() => this.start());
    }
    this.applyFunc(GameConst.CARTOON_INITED);
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    stopTweens(this);
  }

  private createPanel(): ComponentMap['panelCartoon'] {
    const panel = createComponent('panelCartoon');
    panel.get('btnStart').onTap = () => this.start();
    return panel;
  }

  private play(captions: string[]): void {
    const comic = this._view.get('cmpCartoon');
    const button = this._view.get('btnStart');
    comic.visible = captions.length > 0;
    // The panel is reused, so a fade that close cut short may have left the button transparent;
    // without captions no tween would bring it back.
    button.alpha = 1;
    if (!captions.length) {
      Log.warn('cartoon data missing; showing recoverable continue action');
      return;
    }
    const panels = captions.flatMap((caption, index) => {
      const box = comic.get(`cmpD${index + 1}` as 'cmpD1');
      box.get('txtMsg').text = caption;
      return [comic.get(`img${index + 1}` as 'img1'), box];
    });
    [...panels, button].forEach((part: UINode, index) => {
      part.alpha = 0;
      // With two captions there are five parts: the first picture fades in from 0 to 1 s, its
      // caption from 1 to 2 s, and the button from 4 to 5 s.
      tween(part, this)
        .wait(index * FADE_MS)
        .to({ alpha: 1 }, FADE_MS);
    });
  }

  private start(): void {
    this.applyFunc(this._userInfo.leader ? GameConst.CARTOON_TO_HOME : GameConst.CARTOON_TO_GUILD);
  }
}
