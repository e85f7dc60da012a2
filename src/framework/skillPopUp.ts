import type { Rectangle } from 'pixi.js';
import { stage } from '#engine/Stage';
import { LangResService } from '#framework/LangResService';
import { createComponent } from '#ui/screens';
import { PACKAGE_ADDRESS } from '#ui/UIImage';

/** A small card with the name and the description of a skill, at the corner of a box on the stage. */
export function createSkillPopUp(skill: string, beside: Rectangle) {
  const card = createComponent('cmpSkillTip');
  const { name, desp } = LangResService.getGameObj('skill', skill);
  card.get('cmpSkill').icon = `${PACKAGE_ADDRESS}skill${skill}`;
  card.get('txtName').text = name;
  card.get('txtDesp').text = desp;
  card.x = Math.min(Math.max(0, beside.x), stage.width - card.width);
  card.y = Math.min(Math.max(0, beside.y), stage.height - card.height);
  return card;
}
