/*
 * Shows the layers of a city as rows and turns taps into messages for its controller. initUI
 * builds the panel, open fills title and list from its arguments, and close empties the list
 * before the panel goes. Names and descriptions come from the game objects, status and boss from
 * the layers handed in.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { LayerStatus } from '#consts/LayerStatus';
import { BasePanel } from '#framework/BasePanel';
import type { JoinerInfo } from '#model/JoinerInfo';
import { type Id, readList, readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

export interface AdveLayer {
  name: string;
  status: LayerStatus;
  /**
   * May be missing; the first one gives the row its picture.
   */
  boss?: { monsterId?: Id }[];
}

type Row = ComponentMap['cmpExploreLayer'];

/** A row for each layer of a city. */
export class AdveView extends BasePanel {
  /**
   * `declare` narrows the type of the inherited field without defining it again, which could
   * overwrite what the base class has set.
   */
  declare protected _view: ComponentMap['panelAdve'];
  protected override background = 'default_bg';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelAdve');
    this._view.get('cmpPanelTitle').get('btnBackHome').onTap = () => this.applyFunc(GameConst.ADVE_TO_HOME);
  }

  override open(_userInfo: UserInfo, city: string, _party: JoinerInfo[], layers: AdveLayer[]): void {
    super.open();
    this._view.get('cmpPanelTitle').get('txtTitle').text = this.getGameObj(EntityType.CITY, city).name ?? '';
    const rows = readList(layers);
    const list = this._view.get('listLayer');
    list.render = (index, row) => this.showLayer(row as Row, city, rows[index]);
    list.count = rows.length;
    this.applyFunc(GameConst.ADVE_INITED);
  }

  override close(...args: unknown[]): void {
    this._view.get('listLayer').count = 0;
    super.close(...args);
  }

  private showLayer(row: Row, city: string, { name, status, boss }: AdveLayer): void {
    // City city003 and layer 1 give the key city003_1. Without a name there, the layer's own is
    // shown.
    const layer = this.getGameObj(EntityType.LAYER, `${city}_${name}`);
    row.get('txtName').text = layer.name ?? name;
    row.get('txtDesp').text = layer.desp ?? '';
    row.get('loadAvatar').src = readText(readList(boss)[0]?.monsterId);
    const enter = row.get('btnEnter');
    enter.enabled = status !== LayerStatus.WAITING;
    enter.onTap = () => this.applyFunc(GameConst.ADVE_TO_EXPLORE);
  }
}
