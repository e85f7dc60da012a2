/*
 * Shows the failure panel with a dazed figure and a button for the restart. Opening it reports to
 * the controller, which then ends the splash.
 */
import { GameConst } from '#consts/GameConst';
import { SpineType } from '#consts/SpineType';
import { BasePanel } from '#framework/BasePanel';
import { SpineSprite } from '#model/SpineSprite';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const DAZED = '102801';

export class BrokenView extends BasePanel {
  declare protected _view: ComponentMap['panelBroken'];
  protected override background = 'initial_bg';
  private figure: SpineSprite | null = null;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelBroken');
    this._view.get('btnRestart').onTap = () => this.applyFunc(GameConst.BROKEN_RESTART);
  }

  override open(...args: unknown[]): void {
    super.open(...args);
    // Comes before the figure, so that the end of the splash is already under way should the
    // figure fail.
    this.applyFunc(GameConst.BROKEN_INITED);
    this.showFigure();
  }

  override close(...args: unknown[]): void {
    // Each opening makes a new figure, so the old one has to be given back here.
    this.figure?.reclaim();
    super.close(...args);
  }

  private showFigure(): void {
    const place = this._view.get('imgPos');
    this.figure = new SpineSprite(SpineType.CHAR, DAZED, place.width / 2, place.height, 1.2, 1.2);
    place.addChild(this.figure);
    // Not awaited: the panel is open whether or not the action has begun.
    void this.figure.playAction('Dizzy');
  }
}
