/*
 * Fills the card that the skill windows share: face, name, copies, total and texts, then fits its
 * height to the texts. A subclass has to create the view in initUI before it calls showSkill, and
 * it decides whose attack the numbers are worked out with.
 */
import { shortNumber } from '#display/texts';
import { qualityOf, showCopies, showFace, showName } from '#display/treasures';
import { UIUtils } from '#display/UIUtils';
import { BaseWin } from '#framework/BaseWin';
import type { SkillInfo } from '#model/SkillInfo';
import { JoinerInfoUtils } from '#rules/JoinerInfoUtils';
import { growthOf } from '#rules/treasures';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const GAP = 10;
const MARGIN = 26;

/** One skill: what it does in somebody's hands. */
export abstract class SkillCardWin extends BaseWin {
  declare protected _view: ComponentMap['skillCard'];

  protected showSkill(skill: SkillInfo, attack: number): void {
    const { _view } = this;
    _view.get('imgTitle').src = `gearCard${qualityOf(skill)}`;
    showFace(_view.get('cmpItem'), skill);
    showName(_view.get('txtName'), skill);
    showCopies(_view.get('progLv'), skill);
    // It belongs to the bar, which only the player's own skills have.
    _view.get('imgLvUp').visible = _view.get('progLv').visible && growthOf(skill).isReady;
    const power = _view.get('cmpTotal');
    power.get('labName').text = this.getGameUI('player', 'txtTotal');
    power.get('txtVal').text = shortNumber(JoinerInfoUtils.getSkillTotal(skill, attack));

    const [words, growth] = [_view.get('txtDesp'), _view.get('txtIncrease')];
    words.text = UIUtils.getSkillDesp(attack, skill);
    growth.text = UIUtils.getSkillIncreaseStr(skill);
    // Measured only after both texts are set, as their heights depend on them. With words at y 300
    // and 80 high, and growth 40 high, the card becomes 300 + 80 + 10 + 40 + 26 = 456.
    _view.height = words.y + words.height + GAP + growth.height + MARGIN;
  }
}
