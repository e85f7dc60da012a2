/*
 * Turns a building record into what the player reads: a text of its effects, a card and a row of
 * worker heads. Prayer buildings, the town hall and houses have sentences of their own, and other
 * types list their affixes line by line. The card shows its two effects separately and hides one
 * that has no value. The row of heads scales the taken places down to at most ten pictures.
 */
import { BuildingType } from '#consts/BuildingType';
import { EntityType } from '#consts/EntityType';
import { getBuffStr } from '#display/affixLines';
import { affixLine, fillMessage, nameOf } from '#display/texts';
import { LangResService } from '#framework/LangResService';
import type { BuildingRecord } from '#model/BuildingInfo';
import { affixesOf } from '#rules/affixes';
import { BuildingUtils } from '#rules/BuildingUtils';
import { ItemUtils } from '#rules/ItemUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';
import { UIImage } from '#ui/UIImage';
import type { UIText } from '#ui/UIText';

const NO_EFFECT = 29004;
const YIELD = 4042;

/**
 * These effects are worded by the yield message, as in "木材+8"; the others go through `getBuffStr`,
 * as in "防御:+2%".
 */
const yields: string[] = [EntityType.FOOD, EntityType.MITHRIL, EntityType.INTEREST, EntityType.WOOD];

const MOST_WORKERS = 30;
const HEADS = 10;

/** Shows what the building does. */
export function showBuff(text: UIText, building: BuildingRecord): void {
  text.text = effectOf(building);
}

function effectOf(building: BuildingRecord): string {
  const { type, buff1, lv } = building;
  const value = toNumber(building.buff1Val);
  // Either the type or the first effect marks a prayer building, so this check stands before those
  // that look at the type alone.
  if (type === BuildingType.SLOT || buff1 === BuildingType.SLOT) return prayersOf(building);
  if (type === BuildingType.TOWNHALL) {
    return `其他建筑等级上限：${toNumber(lv)} 级\n竞技场掠夺减免：${value} 个百分点（基础 5%，最低 1%）`;
  }
  if (type === BuildingType.HOUSE) return `总人口：${value} 人`;
  const lines = affixesOf(building).map(([id, val]) =>
    yields.includes(id) ? fillMessage(YIELD, { val, name: nameOf(EntityType.BUFF, id) }) : getBuffStr(id, val),
  );
  // Without affixes the joined text is empty, and the message for no effect takes its place.
  return lines.join('\n') || LangResService.getGameMsg(NO_EFFECT);
}

function prayersOf(building: BuildingRecord): string {
  const { total, tickets } = BuildingUtils.getBuildingPrayerQuota(building);
  const [left, claimed] = [toNumber(building.remain), toNumber(building.dailyTicketsClaimed)];
  return `每日随机奖励：${total} 份；剩余：${left} 份\n每日首祈建筑券：${tickets} 张；今日已领：${claimed} 张`;
}

export function showBuildingCard(card: ComponentMap['buildingCard'], building: BuildingRecord): void {
  const type = String(building.type);
  card.get('loadIcon').src = type;
  card.get('txtName').text = nameOf(EntityType.BUILDING, type);
  card.get('txtLv').text = `LV.${toNumber(building.lv)}`;
  showAffix(card.get('txtBuff1'), building.buff1, building.buff1Val);
  showAffix(card.get('txtBuff2'), building.buff2, building.buff2Val);
}

function showAffix(text: UIText, id: string | null | undefined, value: NumberLike | undefined): void {
  // An effect needs both an id and a value other than zero to be seen. With an id the text is
  // written even while hidden.
  text.visible = !!id && !!toNumber(value);
  if (id) text.text = affixLine(id, toNumber(value), ItemUtils.getVal<string>(EntityType.BUFF, id, 'msg'));
}

/** Shows up to ten heads for the places, blue as far as they are taken. */
export function showEmloyee(row: UIComponent, capacity: number, employed: number): void {
  // Whole places between 1 and 30. The lower bound also keeps the division below from dividing by
  // zero.
  const places = Math.min(MOST_WORKERS, Math.max(1, Math.floor(toNumber(capacity))));
  const heads = Math.min(HEADS, places);
  const taken = Math.min(places, Math.max(0, toNumber(employed)));
  // Rounded up so that one worker is already visible: 10 heads, 1 of 30 places taken, gives
  // ceil(10 / 30) = 1. As `taken` never exceeds `places`, the result never exceeds `heads`.
  const blue = Math.ceil((heads * taken) / places);
  for (let place = 1; place <= HEADS; place++) {
    const head = row.find<UIComponent>(`cmp${place}`);
    // A row may have fewer than ten heads; absent ones are passed over.
    if (!head) continue;
    head.visible = place <= heads;
    const icon = head.find('icon', UIImage);
    if (icon) icon.src = place <= blue ? 'blueHead' : 'grayHead';
  }
}
