/*
 * Fills a window with one partner: stage images, name, a motto in hanging columns, skills and
 * ability values with their additions. A subclass calls prepare once for the figure's place, begin
 * to fix whose skills are asked about, and showPartner to draw everything. A tap on a skill leads
 * to explain, which works with the id and attack that begin stored, not with the partner last
 * drawn. Closing releases the figure first.
 */
import { showPartnerSkills, tellDefault } from '#common/partnerSkills';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { SpineType } from '#consts/SpineType';
import { FigurePlace } from '#display/FigurePlace';
import { getQualityColor } from '#display/qualities';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { BaseWin } from '#framework/BaseWin';
import type { JoinerInfo } from '#model/JoinerInfo';
import { readText, readWhole } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import { roundUp } from '#rules/roundUp';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const UP = '#23854C';
/**
 * Colour of an addition of zero, while every other addition gets UP.
 */
const NONE = '#7D6E62';
/** "[传奇]墨千机" fits, the name of somebody else's partner needs more room. */
const SHORT_NAME = 8;
/** Measures of the hanging scroll. */
const SCROLL_ENDS = 48;
const LETTER = 23;
/**
 * Characters a lone phrase may have before inTwo halves it.
 */
const LONGEST = 10;

/** A partner in full: the living figure, his words, what he can do and what the player's possessions add. */
export abstract class PartnerWin extends BaseWin {
  declare protected _view: ComponentMap['partnerWindow'];
  private figure!: FigurePlace;
  /**
   * Set by begin and sent by explain; until begin has run, a request would carry an empty id and
   * an attack of 0.
   */
  protected partnerId = '';
  /** As the partner had it at the opening: descriptions of his skills count with it. */
  protected attack = 0;
  protected readonly showsSkillLevels: boolean = false;

  protected prepare(): void {
    this.figure = new FigurePlace(this._view.get('place'), SpineType.CHAR, 1.02, 22);
  }

  /**
   * The figure leaves its place before the base class closes the window.
   */
  override close(...args: unknown[]): void {
    this.figure.leave();
    super.close(...args);
  }

  protected begin({ id, atk, addAtk }: JoinerInfo): void {
    this.partnerId = id;
    // The addition is included: atk 300 with addAtk 50 makes explain send 350.
    this.attack = atk + addAtk;
  }

  protected showPartner(partner: JoinerInfo, name: string, station: string): void {
    const { _view } = this;
    const id = readText(partner.itemId);
    const quality = readWhole(partner.quality, 1, 10);
    const job = UIUtils.getJoinerTypeIcon(partner.type) ?? '';
    _view.get('loadStage').src = `partnerStage${quality}`;
    // Without a job the source stays empty; otherwise the name would end in a bare underscore and
    // match no job.
    _view.get('loadAir').src = job && `partnerAir_${job}`;
    _view.get('loadName').src = `nameStrip${quality}`;
    _view.get('loadJob').src = job;
    // The brackets count too: "[传奇]墨千机" has 7 characters and takes the short page, while a name of
    // 9 takes the long one.
    _view.pages('name').selectedPage = name.length > SHORT_NAME ? 'long' : 'short';
    _view.get('txtName').text = name;
    _view.get('txtName').color = getQualityColor(quality) ?? null;
    _view.get('txtLv').text = `${partner.lv}级`;
    this.showWords(readText(this.getGameObj(EntityType.PARTNER, id).desp));
    this.showAbilities(partner, station);
    const slots = [_view.get('cmpSkill1'), _view.get('cmpSkill2'), _view.get('cmpSkill3')];
    showPartnerSkills(slots, partner.skills, (skill) => this.explain(skill), this.showsSkillLevels);
    this.figure.show(id);
  }

  /** Downwards from the right, a column for each part. */
  private showWords(words: string): void {
    const [first, second] = inTwo(words);
    const scroll = this._view.get('cmpDesp');
    // Spreading the string puts each character on a line of its own, which makes the text run
    // downwards.
    scroll.get('txtFirst').text = [...first].join('\n');
    scroll.get('txtSecond').text = [...second].join('\n');
    // The longer column sets the height: columns of 7 and 5 characters give 48 + 23 * 7 = 209.
    scroll.height = SCROLL_ENDS + LETTER * Math.max(first.length, second.length);
  }

  private showAbilities(partner: JoinerInfo, station: string): void {
    const { addHp, addAtk, addDef, addAgility, addFortune, addWisdom } = partner;
    const card = this._view.get('cmpAbility');
    // The total of the additions is weighted here, and wisdom has no part in it. With addHp 100,
    // addDef 10 and addAtk 5 and nothing else it is 20 + 40 + 40 = 100.
    const addTotal = roundUp(0.2 * addHp + 4 * addDef + 8 * addAtk + 20 * addAgility + 25 * addFortune);
    showAbility(card.get('cmpTotal'), partner.total, addTotal);
    // Health is the one value from which the addition is taken off before it is shown; the rows
    // below pass theirs as they stand.
    showAbility(card.get('cmpHp'), partner.maxHp - addHp, addHp);
    showAbility(card.get('cmpDef'), partner.def, addDef);
    showAbility(card.get('cmpAtk'), partner.atk, addAtk);
    showAbility(card.get('cmpAgility'), partner.agility, addAgility);
    showAbility(card.get('cmpFortune'), partner.fortune, addFortune);
    showAbility(card.get('cmpWisdom'), partner.wisdom, addWisdom);
    card.get('cmpStation').get('txtVal').text = station;
  }

  /** The server tells of skills that it knows by an id. */
  protected explain({ id, itemId }: SkillInfo): void {
    const { partnerId, attack } = this;
    // A skill without an id is answered on the spot, and no request goes out.
    if (!id) tellDefault();
    else this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SKILL_DESP, partnerId, itemId, attack);
  }

  /** Whether the window's controller does what the message asks for. */
  protected answers(message: number): boolean {
    return this._controller.answers(message);
  }
}

/** In two parts of which none is too long for a column. */
function inTwo(words: string): [first: string, second: string] {
  // Splits at the Chinese comma and full stop. The filter drops the empty piece behind a closing
  // stop, so "甲乙，丙丁。" gives exactly two pieces.
  const [first, ...rest] = words.split(/[，。]/).filter(Boolean);
  // With several pieces the first fills one column and the others are joined, without punctuation,
  // in the second. Empty words give two empty columns.
  if (rest.length || !first || first.length <= LONGEST) return [first ?? '', rest.join('')];
  // The first column takes the odd character: 13 characters become 7 and 6.
  const half = Math.ceil(first.length / 2);
  return [first.slice(0, half), first.slice(half)];
}

function showAbility(row: ComponentMap['abilityRow'], value: number, added: number): void {
  // A value below zero is shown as 0.
  row.get('txtVal').text = shortNumber(Math.max(0, value));
  row.get('txtAdd').text = `+(${shortNumber(added)})`;
  row.get('txtAdd').color = added ? UP : NONE;
}
