import type { FacilityOffer } from '#city/CityLevel';
import { EntityType } from '#consts/EntityType';
import { LangResService } from '#framework/LangResService';
import { readText, readWhole } from '#model/readRecord';
import { fillMessage } from '#rules/display/texts';
import { toNumber } from '#rules/toNumber';

/** What the facility gives now, and what it would with its next level. */
export function facilityText({ type, lv, oldVal, newVal }: FacilityOffer): string {
  const { name, lvUp } = LangResService.getGameObj<{ name: string; lvUp: string }>(EntityType.FACILITY, readText(type));
  return fillMessage(lvUp, { name, lv: readWhole(lv, 1) + 1, oldVal: toNumber(oldVal), newVal: toNumber(newVal) });
}
