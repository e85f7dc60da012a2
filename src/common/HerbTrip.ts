import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { nameOf } from '#display/texts';
import { App } from '#framework/App';
import type { BaseWin } from '#framework/BaseWin';
import { type Id, readText } from '#model/readRecord';
import { failureCode } from '#net/Answer';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIButton } from '#ui/UIButton';

/** What a recipe needs of a herb. */
export interface HerbNeed {
  itemId?: Id;
  val?: NumberLike;
}

const PATIENCE_MS = 5000;
/** Above and below the list. */
const MARGINS = 8;

/** The herbs that a recipe needs, in a window, and the way to where each of them grows. */
export class HerbTrip {
  /** The tapped button while the server is being asked. */
  private button: UIButton | null = null;
  private trips = 0;

  constructor(
    private readonly win: BaseWin,
    private readonly panel: ComponentMap['herbPanel'],
  ) {}

  /** Makes the panel as high as the herbs need, and gives the height of their list. */
  show(herbs: HerbNeed[]): number {
    this.forget();
    const list = this.panel.get('listHerb');
    list.showRows('herbRow', herbs, (row, { itemId, val }, index) => {
      const id = readText(itemId);
      row.icon = id;
      row.get('txtName').text = nameOf(EntityType.HERB, id);
      row.get('txtVal').text = toNumber(val);
      row.get('imgSlipt').visible = index < herbs.length - 1;
      row.get('btnGo').onTap = () => this.go(id, row.get('btnGo'));
    });
    const height = list.scroll.contentHeight;
    this.panel.height = height + MARGINS;
    list.height = height;
    return height;
  }

  /** To be called when the window closes: an answer that still comes leads nowhere. */
  clear(): void {
    this.forget();
    this.panel.get('listHerb').count = 0;
  }

  private go(itemId: string, button: UIButton): void {
    if (this.button || !itemId) return;
    this.button = button;
    button.enabled = false;
    const trip = ++this.trips;
    App.pomelo!.requestBounded('city.cityHandler.getHerbExploreCity', { itemId }, PATIENCE_MS, (answer) => {
      if (trip !== this.trips) return;
      this.forget();
      const { error, city, connection } = answer;
      if (error === false && typeof city === 'string' && city) this.leave(city);
      // Whoever restores a lost connection tells the player of it.
      else if (!connection) this.win.showTipByCode(failureCode(answer));
    });
  }

  private leave(city: string): void {
    this.win.hide();
    this.win.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_EXPLORE, city, true);
  }

  private forget(): void {
    this.trips++;
    if (this.button) this.button.enabled = true;
    this.button = null;
  }
}
