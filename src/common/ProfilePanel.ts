/*
 * Draws a leader's profile into a given component: job and experience, ability raises, skill
 * places, worn gear and team. The owner calls the show methods one by one, and showLeader has to
 * come before showAbilities because it empties the list of raises. What a tap does comes from the
 * deeds passed at construction; with null the panel just displays. Gear and team share one way of
 * filling a slot, and the three kinds of skill cell share another.
 */
import { fastestFirst } from '#common/partnerSkills';
import { JoinerType } from '#consts/JoinerType';
import { SpineType } from '#consts/SpineType';
import { type Abilities, type Raise, showAbilityRows } from '#display/abilityRows';
import { FigurePlace } from '#display/FigurePlace';
import { UIUtils } from '#display/UIUtils';
import { showWorn, type Worn } from '#display/wornSlot';
import { LangResService } from '#framework/LangResService';
import { showLevel } from '#framework/levelBar';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { equipmentSlots } from '#rules/EquipmentUtils';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/**
 * The least number of places in the list; a leader with more skills gets a longer one.
 */
const SKILLS = 7;
const LEVELS_PER_SKILL = 10;
const MEMBERS = ['cmpPartner1', 'cmpPartner2', 'cmpPartner3', 'cmpPartner4'] as const;
const EMPTY_AMULET = 'frame010';
const EMPTY_MEMBER = 'frame011';
/** The stage behind each job, by the quality whose colour it has. */
const stages: Record<JoinerType, number> = {
  [JoinerType.WARRIOR]: 8,
  [JoinerType.ARCHER]: 3,
  [JoinerType.ENCHANTER]: 5,
  [JoinerType.WIZARD]: 4,
};

/** What both kinds of leaders have: the player's own, and the server's record of another one. */
interface Leader {
  itemId?: Id;
  type?: string | null;
  lv?: unknown;
  exp?: unknown;
}

/**
 * The count is compared with what the next level needs, see showSkill.
 */
type Skill = SkillInfo & { cnt?: unknown };
type SkillCell = ComponentMap['cmpItemSkill072'];

/**
 * Null means that a tap does nothing.
 */
type Deed = (() => void) | null;

/** What a tap on each thing does, if anything. Without them no badge shows either. */
export interface ProfileDeeds {
  /** None is a free place. */
  forSkill: (skill: SkillInfo | null) => Deed;
  /**
   * Called while the slot is being filled, not at the tap; what it returns becomes the tap
   * handler.
   */
  forItem: (item: Worn) => Deed;
  forMember: (member: Worn) => Deed;
}

/** A leader in full. The player's own profile and that of others show it. */
export class ProfilePanel {
  private readonly figure: FigurePlace;

  constructor(
    private readonly parts: ComponentMap['profileInfo'],
    private readonly deeds: ProfileDeeds | null,
  ) {
    this.figure = new FigurePlace(parts.get('place'), SpineType.CHAR, 0.93, 12);
    // Without deeds the whole area of gear and team ignores touches.
    parts.get('cmpAccesstory').touchable = !!deeds;
  }

  /**
   * For the owner to call when its window closes.
   */
  leave(): void {
    this.figure.leave();
  }

  showLeader(name: string, cultivation: unknown, { itemId, type, lv, exp }: Leader): void {
    const { parts } = this;
    const job = UIUtils.getJoinerTypeIcon(readText(type)) as JoinerType | undefined;
    parts.get('txtTitle').text = name;
    parts.get('txtCult').text = LangResService.getGameObj<string>('cult', readWhole(cultivation));
    parts.get('txtLv').text = `${readWhole(lv, 1)}级`;
    parts.get('loadJob').src = job ?? '';
    // A warrior gets partnerStage8, and a leader without a known job partnerStage1.
    parts.get('loadStage').src = `partnerStage${job ? stages[job] : 1}`;
    parts.get('loadAir').src = job ? `partnerAir_${job}` : '';
    this.showExperience(readWhole(lv), toNumber(exp));
    this.figure.show(readText(itemId));
    // Those of the former player.
    parts.get('listBuff').count = 0;
  }

  private showExperience(lv: number, exp: number): void {
    const bar = this.parts.get('progExp');
    // Reset first, so that the early return below leaves an empty bar without a title instead of
    // the former leader's progress.
    Object.assign(bar, { min: 0, max: 1, value: 0, title: '' });
    if (!lv || !exp) return;
    showLevel(bar, lv, exp);
    // Measured within the current level, so it reads the bounds after showLevel has had the bar.
    // With min 100, max 300 and exp 150 it shows 25%. Rounding down keeps 100% away until the
    // level is really full.
    bar.title = `${Math.floor((100 * (exp - bar.min)) / (bar.max - bar.min))}%`;
  }

  /**
   * Call it after showLeader, which sets this list to no rows.
   */
  showAbilities(abilities: Abilities, raises: Raise[]): void {
    showAbilityRows(this.parts.get('listBuff'), abilities, raises);
  }

  // ---- Skills

  /** So many places are open. The others tell at which level they will be. */
  showSkills(held: SkillInfo[], open = 0): void {
    const skills: Skill[] = fastestFirst(readList(held));
    // Places past the held skills are undefined and become free or locked. With 3 skills and open
    // 5, places 0 to 2 hold skills, 3 and 4 are free, and 5 and 6 are locked and show 50级 and 60级.
    // With open at 0, none is free.
    const places = Array.from({ length: Math.max(SKILLS, skills.length) }, (_, index) => skills[index]);
    this.parts.get('listSkill').showRows('cmpItemSkill072', places, (cell, skill, index) => {
      if (skill) this.showSkill(cell, skill);
      else if (index < open) this.showFree(cell);
      else showLocked(cell, index);
    });
  }

  private showSkill(cell: SkillCell, skill: Skill): void {
    const { deeds } = this;
    const quality = readWhole(skill.quality, 1, 10);
    // A missing count becomes -1, so it can't meet a need of zero or more and no badge appears.
    const canRise = toNumber(skill.cnt, -1) >= AccessoryUtils.calLvUpNeedVal(quality, toNumber(skill.lv));
    fillSkill(cell, `skillLv${quality}`, readText(skill.itemId), `${readWhole(skill.lv)}级`);
    cell.get('imgTip').visible = !!deeds && canRise;
    cell.onTap = deeds?.forSkill(skill) ?? null;
  }

  private showFree(cell: SkillCell): void {
    fillSkill(cell, 'frame014', '', '');
    cell.get('imgTip').visible = true;
    // The null tells the deed that a free place was tapped, not a skill.
    cell.onTap = this.deeds?.forSkill(null) ?? null;
  }

  // ---- What he wears, and who stands by him

  showGear(equipments: Record<string, Worn | null | undefined>, amulet: Worn | null | undefined): void {
    const slots = this.parts.get('cmpAccesstory');
    // An empty slot gets its own placeholder picture, which is why each call brings one along.
    const show = (slot: ComponentMap['wornSlot'], item: Worn | null | undefined, emptyImage: string) =>
      this.fill(slot, item, item ? readText(item.itemId) : emptyImage, this.deeds?.forItem);
    for (const { component, emptyImage, name } of equipmentSlots) {
      show(slots.get(component), equipments[name], emptyImage);
    }
    show(slots.get('cmpAmulet'), amulet, EMPTY_AMULET);
  }

  showTeam(team: Worn[]): void {
    const members = readList(team);
    for (const [index, name] of MEMBERS.entries()) {
      // Undefined when the team has fewer than four members, and the slot then shows the empty
      // frame. Members past the fourth aren't drawn.
      const member = members[index];
      const picture = member ? `avatar${readText(member.itemId)}` : EMPTY_MEMBER;
      this.fill(this.parts.get('cmpAccesstory').get(name), member, picture, this.deeds?.forMember);
    }
  }

  private fill(
    slot: ComponentMap['wornSlot'],
    worn: Worn | null | undefined,
    picture: string,
    deedFor?: (worn: Worn) => Deed,
  ): void {
    showWorn(slot, worn, picture);
    // Comes after showWorn so that it has the last word on the badge.
    if (!deedFor) slot.get('imgTip').visible = false;
    // An empty slot gets null, which also removes the handler of an item worn there before.
    slot.onTap = (worn && deedFor?.(worn)) ?? null;
  }
}

function showLocked(cell: SkillCell, index: number): void {
  fillSkill(cell, 'cell0', 'skillLock', `${LEVELS_PER_SKILL * index}级`);
  cell.get('imgTip').visible = false;
  cell.onTap = null;
}

/**
 * Sets what all kinds of cell have in common. The badge and the tap are left to the callers, and
 * each of them must set both, or a cell filled again would keep the old ones.
 */
function fillSkill(cell: SkillCell, ground: string, picture: string, text: string): void {
  cell.get('loadBg').src = ground;
  cell.icon = picture;
  cell.get('txtVal').text = text;
  // A free place passes no text, so the strip behind it goes too.
  cell.get('imgTxtBg').visible = text !== '';
  cell.get('imgMask').visible = false;
}
