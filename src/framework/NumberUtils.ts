import { SingtonClass } from '#framework/SingtonClass';
import { StringUtils } from '#framework/StringUtils';

const shortForms: [below: number, unit: number, decimals: number, suffix: string][] = [
  [1e4, 1e3, 2, 'K'],
  [1e5, 1e3, 1, 'K'],
  [1e6, 1e3, 0, 'K'],
  [1e7, 1e6, 2, 'M'],
  [1e8, 1e6, 1, 'M'],
  [1e9, 1e6, 0, 'M'],
  [1e10, 1e9, 2, 'B'],
  [1e11, 1e9, 1, 'B'],
  [1e12, 1e9, 0, 'B'],
];

export class NumberUtils extends SingtonClass {
  /** The short number form of the whole interface: 9999, 12.5万, 3.200亿. Empty from 1000亿 on. */
  getCnShort(n: number): string {
    const whole = Math.trunc(n);
    if (whole <= 9999) return String(whole);
    if (whole <= 9999999) return `${StringUtils.getSingtonInstance().formatNumber(whole, 10000)}万`;
    if (whole <= 99999999999) return `${inUnits(whole, 1e8, 3)}亿`;
    return '';
  }

  /** Three digits and K, M or B. Empty from 1000B on. */
  getShort(n: number): string {
    if (n < 1000) return String(n);
    for (const [below, unit, decimals, suffix] of shortForms) {
      if (n < below) return inUnits(n, unit, decimals) + suffix;
    }
    return '';
  }

  /** The power of ten above a whole number: 345 gives 1000. */
  getCeil(n: number): number {
    const power = 10 ** String(n).length;
    return Math.ceil(n / power) * power;
  }

  /** Infinities count as valid. */
  isValidNumber(value: unknown): value is number {
    return typeof value === 'number' && !Number.isNaN(value);
  }
}

/** Ties go up, which `toFixed` alone doesn't do. */
function inUnits(n: number, unit: number, decimals: number): string {
  const steps = 10 ** decimals;
  return (Math.round(n / (unit / steps)) / steps).toFixed(decimals);
}
