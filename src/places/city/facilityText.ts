import { EntityType } from '#consts/EntityType';
import { fillMessage } from '#display/texts';
import { LangResService } from '#framework/LangResService';
import { readText, readWhole } from '#model/readRecord';
import type { FacilityOffer } from '#places/city/CityLevel';
import { toNumber } from '#rules/toNumber';

/** What the facility gives now, and what it would with its next level. */
export function facilityText({ type, lv, oldVal, newVal }: FacilityOffer): string {
  const { name, lvUp } = LangResService.getGameObj<{ name: string; lvUp: string }>(EntityType.FACILITY, readText(type));
  return fillMessage(lvUp, { name, lv: readWhole(lv, 1) + 1, oldVal: toNumber(oldVal), newVal: toNumber(newVal) });
}
