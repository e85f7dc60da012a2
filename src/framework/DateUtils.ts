import { SingtonClass } from '#framework/SingtonClass';

/** The style of a battle clock: minutes and seconds. */
const BATTLE_CLOCK = 3;

export class DateUtils extends SingtonClass {
  /** "01:02:05", or "62:05" in style 3. */
  getFormatBySecond(seconds: number, style = 1): string {
    const left = Math.max(0, Math.ceil(seconds));
    const minutes = Math.floor(left / 60);
    const parts = style === BATTLE_CLOCK ? [minutes] : [Math.floor(minutes / 60), minutes % 60];
    return [...parts, left % 60].map(pad).join(':');
  }

  /** Local time by a pattern such as "yyyyMMddhhmmss"; "hh" is the hour of 24. */
  format(date: Date, pattern: string): string {
    const groups: Record<string, number> = {
      yyyy: date.getFullYear(),
      MM: date.getMonth() + 1,
      dd: date.getDate(),
      hh: date.getHours(),
      mm: date.getMinutes(),
      ss: date.getSeconds(),
    };
    return pattern.replace(/yyyy|MM|dd|hh|mm|ss/g, (group) => pad(groups[group]));
  }
}

function pad(value: number): string {
  return String(value).padStart(2, '0');
}
