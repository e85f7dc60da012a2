/*
 * Fills a popup from one character: quality background, avatar, name, level bar, five stats and
 * skills. Everything that depends on the character is set anew in open, before showWin, so one
 * window can serve one character after another. The select button sends the job it was opened with
 * as GUILD_LEADER_SEL.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import type { JoinerType } from '#consts/JoinerType';
import { UIUtils } from '#display/UIUtils';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { JoinerInfo } from '#model/JoinerInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const stats = ['hp', 'atk', 'def', 'agility', 'fortune'] as const;

/** Offers a character as the leader. Nothing opens it; its key belongs to the window that shows the leader. */
export class LeaderSelWin extends BaseWin {
  declare protected _view: ComponentMap['cmpLeaderSel'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpLeaderSel');
    this._view.get('btnClose').onTap = () => this.hide();
  }

  override open(key: number, joiner: JoinerInfo, type: JoinerType): void {
    super.open(key);
    const { itemId, quality, lv, val, total, skills } = joiner;
    UIUtils.setQualityBg(this._view.get('imgBg'), quality);
    this._view.get('loadIcon').src = this.getPackageRes(`avatar${itemId}`);
    this._view.get('txtName').text = this.getGameObj(EntityType.PARTNER, itemId).name;
    this._view.get('txtLv').text = `${lv} 级`;
    // The bar's full length is what this quality and level need for the next level, so both must
    // come from the same joiner as val.
    Object.assign(this._view.get('progLv'), { max: AccessoryUtils.calLvUpNeedVal(quality, lv), value: val });
    this._view.get('total').get('txtVal').text = App.NumberUtils.getCnShort(total);
    for (const stat of stats) {
      // One name does four jobs here: the row in the layout, the icon, the label's key and the
      // field of the joiner. A new stat needs all four.
      const row = this._view.get(stat);
      row.get('icon').src = UIUtils.getPropIconName(stat);
      row.get('labName').text = this.getGameUI('prop', stat);
      row.get('txtVal').text = App.NumberUtils.getCnShort(joiner[stat]);
    }
    const list = this._view.get('listSkill');
    // The renderer is set before the count, so cells drawn for the new count use this character's
    // skills.
    list.render = (index, cell) => (cell.get('icon').src = this.getPackageRes(`skill${skills[index].itemId}`));
    list.count = skills.length;
    // Assigning the handler at each opening replaces the former one, so a tap never sends an
    // earlier job.
    this._view.get('btnSelect').onTap = () => this.applyFunc(GameConst.GUILD_LEADER_SEL, type);
    this.showWin();
  }
}
