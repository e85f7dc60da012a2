import { vi } from 'vitest';
import { EasyTip } from '#framework/EasyTip';

/** Keeps the texts of all toasts in place of showing them, until the mocks are restored. */
export function hearTips(): string[] {
  const tips: string[] = [];
  vi.spyOn(EasyTip.prototype, 'show').mockImplementation(function (this: EasyTip) {
    tips.push(Reflect.get(this, 'text'));
  });
  return tips;
}
