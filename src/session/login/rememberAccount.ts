import { platform } from '#engine/platform';

/** A draw that is still pending, the filter of automatic drawing, the stories that were told. */
const OWN_VALUES = ['lottery', 'autoLotteryCfg', 'drama'];

/** Notes who plays on this phone. What belongs to the former player waits until he comes back. */
export function rememberAccount(account: string): void {
  const former = platform.storage.getItem('account');
  platform.storage.setItem('account', account);
  if (!former || former === account) return;
  for (const key of OWN_VALUES) {
    move(key, `${key}@${former}`);
    move(`${key}@${account}`, key);
  }
}

function move(from: string, to: string): void {
  const { storage } = platform;
  const value = storage.getItem(from);
  if (value === null) return;
  storage.setItem(to, value);
  storage.removeItem(from);
}
