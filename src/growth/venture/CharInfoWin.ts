/*
 * Shows one adventurer and passes on what the player taps. `open` turns the record into the
 * window's own state: the id, the level and three stone places, which later messages and redraws
 * rely on. Taps only send messages. The answers come back from the controller through
 * `showSkills`, `showAbilities` and `setStone`, and the controller reads `adventurer` and `socket`
 * to know where a stone belongs.
 */
import { AbilityType } from '#consts/AbilityType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { SpineType } from '#consts/SpineType';
import { Usage } from '#consts/Usage';
import { ViewConst } from '#consts/ViewConst';
import { FigurePlace } from '#display/FigurePlace';
import { nameOf } from '#display/texts';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { LangResService } from '#framework/LangResService';
import type { Adventurer, AdventurerSkill } from '#growth/venture/Adventurer';
import type { Stone } from '#growth/venture/stones';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const { HP, MP, STRENGTH, PHYSICAL, INTELL, SPIRIT, AGILITY, FORTUNE } = AbilityType;
/**
 * The six abilities after HP and MP stand here twice under different names, so a strength of 12
 * appears both at 力量 and at 物理攻击.
 */
const abilities: [name: string, ability: AbilityType][] = [
  ['生命', HP],
  ['法力', MP],
  ['力量', STRENGTH],
  ['体质', PHYSICAL],
  ['智力', INTELL],
  ['精神', SPIRIT],
  ['敏捷', AGILITY],
  ['幸运', FORTUNE],
  ['物理攻击', STRENGTH],
  ['物理防御', PHYSICAL],
  ['智力攻击', INTELL],
  ['精神防御', SPIRIT],
  ['敏捷防御', AGILITY],
  ['幸运攻击', FORTUNE],
];
/**
 * The order counts: index 0 here is `pos` 1 in a stone.
 */
const SOCKETS = ['loadStone1', 'loadStone2', 'loadStone3'] as const;
const EMPTY_SOCKET = 'itemCardBg';
const SKILLS = 3;
const LEVELS_PER_SKILL = 10;

/** An adventurer with his abilities or skills, and the stones that strengthen them. */
export class CharInfoWin extends BaseWin {
  declare protected _view: ComponentMap['cmpCharInfoW'];
  private figure!: FigurePlace;
  /**
   * Goes along when stones are asked for, so the tab in view decides which ones are offered.
   */
  private usage: Usage = Usage.ABILITY;
  /**
   * Kept from `open`, because the answer with the skills does not bring the level that
   * `showSkills` needs.
   */
  private lv = 1;
  /**
   * Place `pos` lies at index `pos - 1`. After `open` there is an entry for each socket, an empty
   * one too.
   */
  private stones: Stone[] = [];
  adventurer: Id = '';
  /** The place of the stone that is being changed. */
  socket = 0;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpCharInfoW');
    const { _view } = this;
    this.figure = new FigurePlace(_view.get('place'), SpineType.CHAR, 0.9, 24);
    _view.get('btnClose').onTap = () => this.hide();
    _view.get('btnAbility').onTap = () => this.use(Usage.ABILITY);
    _view.get('btnSkill').onTap = () => this.applyFunc(GameConst.VENTURE_GET_SKILLS, this.adventurer);
    for (const [index, name] of SOCKETS.entries()) _view.get(name).onTap = () => this.chooseStone(index);
  }

  override open(key: number, char: Adventurer): void {
    super.open(key);
    const { _view } = this;
    // 'char_102010' becomes '102010', which serves both the name and the figure.
    const kind = readText(char.itemId).replace('char_', '');
    this.adventurer = char.id ?? '';
    this.lv = readWhole(char.lv, 1);
    this.socket = 0;
    _view.get('txtTitle').text = nameOf(EntityType.PARTNER, kind);
    _view.get('txtLv').text = `${this.lv} 级`;
    _view.get('txtCity').text = nameOf(EntityType.CITY, readText(char.cityId));
    Object.assign(_view.get('progExp'), { min: 0, max: 1, value: 0 });
    this.showLvProg(_view.get('progExp'), this.lv, toNumber(char.exp));
    this.figure.show(kind);
    // A ruby with `pos` 1 gives [ruby, { pos: 2 }, { pos: 3 }]. The comparison is strict, and of
    // two stones with one place the first wins.
    this.stones = SOCKETS.map(
      (_, pos) => readList(char.stones).find((stone) => stone.pos === pos + 1) ?? { pos: pos + 1 },
    );
    for (const index of SOCKETS.keys()) this.showSocket(index);
    this.showAbilities(char);
    // The window is used again for other adventurers, so it must leave the skills tab that may
    // still be showing.
    this.use(Usage.ABILITY);
    this.showWin();
  }

  override hide(): void {
    // These windows act on the socket chosen here and would have no target once this one is gone.
    for (const key of [ViewConst.VentureUpdateItem, ViewConst.VentureUpdateItemW, ViewConst.VentureMountItem]) {
      App.ViewManager.close(key);
    }
    super.hide();
  }

  override close(...args: unknown[]): void {
    this.figure.leave();
    super.close(...args);
  }

  addAbility(): void {
    this.applyFunc(GameConst.VENTURE_ADD_ABILITY, this.adventurer, HP);
  }

  showAbilities(char: Adventurer): void {
    this._view.get('btnAbility').title = `能力[${toNumber(char.point)}]`;
    this._view.get('listAbility').showRows('ventureAbility', abilities, (row, [name, ability]) => {
      row.title = name;
      row.get('txtVal').text = toNumber(char[ability]);
    });
  }

  /** One skill opens every ten levels. */
  showSkills(skills: AdventurerSkill[]): void {
    // The tab changes when the skills arrive, not at the tap on the button.
    this.use(Usage.SKILL);
    const shown = readList(skills).slice(0, SKILLS);
    this._view.get('listSkill').showRows('ventureSkill', shown, (row, { itemId, lv, lvUp }, index) => {
      const { name = '', desp = '' } = LangResService.getGameObj(EntityType.SKILL, readText(itemId));
      row.icon = readText(itemId);
      row.get('txtName').text = name;
      row.get('txtLv').text = `${readWhole(lv)}级`;
      row.get('txtDesp').text = desp;
      row.get('btnUp').enabled = toNumber(lvUp) === 1;
      row.get('btnUp').onTap = () => this.applyFunc(GameConst.VENTURE_UPGRADE_SKILL, this.adventurer, itemId);
      // Level 15 gives ceil(1.5) = 2, so rows 0 and 1 are open and row 2 is grey. Level 10 still
      // gives 1; the second skill opens at 11.
      row.greyed = index >= Math.ceil(this.lv / LEVELS_PER_SKILL);
    });
  }

  /** Without a stone the socket is empty again. */
  setStone(pos: number, stone: Stone = {}): void {
    const { id, itemId, lv, params } = stone;
    // A stone from the bag may carry no place, so it gets the socket's. `params` must stay, as the
    // window for a filled socket describes the stone from this entry.
    this.stones[pos - 1] = id ? { id, itemId, pos, lv, params } : { pos };
    this.showSocket(pos - 1);
  }

  private use(usage: Usage): void {
    this.usage = usage;
    this._view.get('listAbility').visible = usage === Usage.ABILITY;
    this._view.get('listSkill').visible = usage === Usage.SKILL;
  }

  private showSocket(index: number): void {
    const { id, itemId } = this.stones[index];
    this._view.get(SOCKETS[index]).icon = id ? readText(itemId) : EMPTY_SOCKET;
  }

  private chooseStone(index: number): void {
    // Set before the message goes out, since the controller later reads it to tell the server
    // which place to change. Places count from 1, and 0 means that none is chosen.
    this.socket = index + 1;
    this.applyFunc(GameConst.VENTURE_SHOW_UPDATE_ITEMS, this.usage, this.stones[index]);
  }
}
