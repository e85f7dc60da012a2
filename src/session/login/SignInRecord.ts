import { PlayerChannel } from '#consts/PlayerChannel';
import { App } from '#framework/App';
import { parseRecord } from '#framework/parseRecord';
import type { NumberLike } from '#rules/toNumber';

/** What a platform says of the player who has signed in. Nothing in it is checked. */
export interface SignInRecord {
  account?: string;
  playerName?: string;
  platToken?: string;
  /** The account server's token for the game server. */
  token?: string;
  timeStamp?: NumberLike;
  curTime?: NumberLike;
  channel?: NumberLike;
  /** Result code of the account server. */
  code?: NumberLike;
  age?: NumberLike;
  /** Seconds that a minor may still play. */
  remain?: NumberLike;
}

/** How the shell tells of a sign-in: the text's beginning, and what it makes of the fields behind the bars. */
export const shellRecords: [prefix: string, read: (...fields: string[]) => SignInRecord][] = [
  ['SIGNIN', (account, playerName, platToken, channel) => ({ account, playerName, platToken, channel })],
  [
    'TAPTAP|',
    (account, playerName, platToken, age, remain) => ({
      account,
      playerName,
      platToken,
      age,
      remain,
      channel: PlayerChannel.TAPTAP,
    }),
  ],
  ['TAPTAP_V2|', readTaptapV2],
  ['GOOGLE|', (account, playerName, platToken) => ({ account, playerName, platToken, channel: PlayerChannel.GOOGLE })],
  ['HYKB|', (account, playerName, platToken) => ({ account, playerName, platToken, channel: PlayerChannel.HYKB })],
];

/** The only field is a record in Base64. */
function readTaptapV2(field: string): SignInRecord {
  const { account, platToken, token, playerName, age, remain }: SignInRecord = parseRecord(
    App.StringUtils.decodeBase64(field),
  );
  const anyToken = platToken || token;
  if (!account || !anyToken) return {};
  return {
    account: String(account),
    platToken: String(anyToken),
    playerName,
    age,
    remain,
    channel: PlayerChannel.TAPTAP,
  };
}
