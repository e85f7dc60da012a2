import { platform } from '#engine/platform';

interface RememberedSignIn {
  account: string;
  channel: number;
  platToken: string;
}

/** What the last sign-in has left for the next start; none after a sign-out. */
export function rememberedSignIn(): RememberedSignIn | null {
  const [account, channel, platToken] = ['account', 'channel', 'platToken'].map((key) => platform.storage.getItem(key));
  return account && channel && platToken ? { account, channel: Number(channel), platToken } : null;
}
