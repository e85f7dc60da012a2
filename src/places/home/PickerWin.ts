/*
 * Lets the player tick people in a list and sends the ticked ones off as a team. `showTeam` starts
 * with nobody chosen, the check boxes fill `chosen`, and `execute` builds the team, asks
 * `refusalOf` and then either shows the refusal or calls `send` and hides.
 */
import { type Member, MemberListWin, showMember } from '#places/home/MemberListWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIList } from '#ui/UIList';

/** Base of the windows in which the player puts a team together. */
export abstract class PickerWin extends MemberListWin {
  declare protected _view: ComponentMap['cmpMemberInfoWin'];
  /**
   * Decides both the page of the component and the list in use, so it has to be set before initUI
   * runs.
   */
  protected readonly purpose: 'trip' | 'assault' = 'trip';
  /** Asks for a choice. */
  protected abstract readonly nobody: string;
  /**
   * Holds the member objects themselves, so membership goes by identity, not by id.
   */
  private readonly chosen = new Set<Member>();

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpMemberInfoWin');
    this._view.pages('purpose').selectedPage = this.purpose;
    for (const button of ['btnExcute', 'btnAssault'] as const) this._view.get(button).onTap = () => this.execute();
    for (const button of ['btnCancel', 'btnClose'] as const) this._view.get(button).onTap = () => this.cancel();
    this.list.render = (index, row) => this.renderMember(row as ComponentMap['cmpCharListItem'], this.members[index]);
  }

  protected get list(): UIList {
    return this._view.get(this.purpose === 'trip' ? 'listMember' : 'listPartner');
  }

  protected showTeam(members: Member[]): void {
    // Cleared first, because drawing a row reads the set.
    this.chosen.clear();
    this.showMembers(members);
    this.showWin();
  }

  protected abstract send(team: Member[]): void;

  protected refusalOf(team: Member[]): string | null {
    return team.length ? null : this.nobody;
  }

  protected cancel(): void {
    this.hide();
  }

  private execute(): void {
    // Filtering keeps the order of the list: whoever ticks the third and then the first sends the
    // first and then the third.
    const team = this.members.filter((member) => this.chosen.has(member));
    const refusal = this.refusalOf(team);
    if (refusal) {
      // The window stays open with its ticks, so the player can correct the choice.
      this.showTip(refusal);
      return;
    }
    this.send(team);
    this.hide();
  }

  private renderMember(row: ComponentMap['cmpCharListItem'], member: Member): void {
    showMember(row, member);
    const check = row.get('chkAct');
    // State and handler are set at each drawing, so a row that is drawn for another member doesn't
    // keep the last one's tick.
    check.selected = this.chosen.has(member);
    check.onChange = () => {
      if (check.selected) this.chosen.add(member);
      else this.chosen.delete(member);
    };
  }
}
