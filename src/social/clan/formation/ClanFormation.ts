/*
 * Adds the formation window to the clan and lets CLAN_SHOW_FORMATION load the state that belongs
 * to it. One load is made here and opened again on each call.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import type { ClanController } from '#social/clan/ClanController';
import { ClanFormationWin, type FormationState } from '#social/clan/formation/ClanFormationWin';

/** The formation that guards the mountain. */
export class ClanFormation {
  constructor(clan: ClanController) {
    clan.addWindow(ViewConst.ClanFormation, ClanFormationWin);
    const state = clan.load<FormationState>('getFormationState', { window: ViewConst.ClanFormation });
    clan.registerFunc(GameConst.CLAN_SHOW_FORMATION, () => state.open());
  }
}
