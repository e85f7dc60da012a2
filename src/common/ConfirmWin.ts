/*
 * Shows a text with a confirm and a cancel button, and can cancel by itself after a countdown. One
 * view serves all openings, so each one sets the texts, handlers and action flag anew. Confirming
 * with a callback, cancelling with one and the countdown all pass through the same check, so
 * whichever comes first shuts out the others.
 */
import { fitToText } from '#display/fitToText';
import { TimedButton } from '#display/TimedButton';
import type { ConfirmOptions } from '#framework/BaseSpriteView';
import { BaseWin } from '#framework/BaseWin';
import { isRecord } from '#framework/parseRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

type Callback = (...args: unknown[]) => void;

/** A question with two buttons. The first action of an opening is the only one. */
export class ConfirmWin extends BaseWin {
  declare protected _view: ComponentMap['cmpConfirmWin'];
  private _actionResolved = false;
  private _cancelMethod: (() => void) | null = null;
  private readonly wait = new TimedButton();

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpConfirmWin');
  }

  /** The callback gets the further arguments. After it the window stays open until its key is closed. */
  override open(
    key: number,
    btnTitle: string,
    text: string,
    callback?: Callback | null,
    thisObj?: unknown,
    ...further: unknown[]
  ): void {
    super.open(key);
    const [options, args] = splitOptions(further);
    this._actionResolved = false;
    this._view.get('txtTitle').text = this.getGameUI('common', 'tips');
    this._view.get('txtDesp').text = text;
    // Comes after the text is set, as the fit depends on it.
    fitToText(this._view);

    const execute = this._view.get('btnExcute');
    execute.title = btnTitle;
    // A tap after the cancel action has run finds the opening resolved and skips the callback.
    // Without a callback the button merely hides the window.
    if (callback) execute.tapOnce(() => this.resolve() && callback.apply(thisObj, args));
    else execute.onTap = () => this.hide();

    this.prepareCancel(options, thisObj);
    this.showWin();
  }

  override close(...args: unknown[]): void {
    // A countdown left running would cancel a window that is already closed.
    this.wait.stop();
    super.close(...args);
  }

  private prepareCancel(options: ConfirmOptions, thisObj: unknown): void {
    const { cancelCallback, cancelThisObj = thisObj, cancelArgs = [], autoCancelSeconds = 0 } = options;
    const button = this._view.get('btnCancel');
    button.title = options.cancelBtnTitle ?? this.getGameUI('common', 'cancel');
    this._cancelMethod = cancelCallback ? () => cancelCallback.apply(cancelThisObj, cancelArgs as never[]) : null;
    button.onTap = () => (cancelCallback ? this.cancel() : this.hide());
    // The countdown needs both a cancel callback and a time above zero; with no callback, seconds
    // given in the options have no effect.
    if (cancelCallback && autoCancelSeconds > 0) this.wait.start(button, autoCancelSeconds, () => this.cancel());
  }

  /** False when the opening has had its action. */
  private resolve(): boolean {
    if (this._actionResolved) return false;
    this._actionResolved = true;
    this.wait.stop();
    return true;
  }

  private cancel(): void {
    if (!this.resolve()) return;
    // Hiding goes first, so that a callback which opens this window again does not have its new
    // opening hidden.
    this.hide();
    this._cancelMethod?.();
  }
}

/** The options, if the first argument is one, and all other arguments. */
function splitOptions(further: unknown[]): [options: ConfirmOptions, args: unknown[]] {
  const [first, ...rest] = further;
  // Only a record marked with __confirmOptions counts as options. A marked record followed by 7
  // leaves [7] for the callback, while an unmarked { id: 3 } followed by 7 is passed on whole as
  // two arguments.
  return isRecord(first) && first.__confirmOptions ? [first as ConfirmOptions, rest] : [{}, further];
}
