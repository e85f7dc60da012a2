/*
 * Spreads the given skills over three fixed buttons, the first skill on the first button. A button
 * without a skill is hidden, and a skill beyond the third is not shown. Every opening sets the
 * buttons anew.
 */
import { SysBool } from '#consts/SysBool';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

interface UsableSkill {
  id: number | string;
  lv: number;
  usable: SysBool;
}

/**
 * The order counts: the position of a name is the index of its skill.
 */
const buttons = ['btnSkill1', 'btnSkill2', 'btnSkill3'] as const;

/** Offers up to three skills, of which the first can always be chosen. */
export class UseSkillWin extends BaseWin {
  declare protected _view: ComponentMap['cmpUseSkill'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpUseSkill');
    this._view.get('btnClose').onTap = () => this.hide();
  }

  override open(key: number, skills: UsableSkill[]): void {
    super.open(key);
    for (const [index, name] of buttons.entries()) this.showSkill(name, skills[index], index === 0);
    this.showWin();
  }

  /**
   * With two skills the third call gets undefined and only hides its button. The button is shown
   * again as soon as a later opening has a skill for it.
   */
  private showSkill(name: (typeof buttons)[number], skill: UsableSkill | undefined, isFirst: boolean): void {
    const button = this._view.get(name);
    button.visible = skill !== undefined;
    if (!skill) return;
    button.icon = this.getPackageRes(String(skill.id));
    button.get('txtLv').text = skill.lv;
    // The first skill ignores its usable flag; the others need SysBool.TRUE.
    button.enabled = isFirst || skill.usable === SysBool.TRUE;
    button.onTap = () => this.hide();
  }
}
