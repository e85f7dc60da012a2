import { randomUUID } from 'node:crypto';
import type { StandInServer } from '#standin/server/StandInServer';

type Form = Record<string, string>;

/** The account service: forms that the page posts, by their address. A phone number is an account's name. */
export const accountForms: Record<string, (form: Form, server: StandInServer) => object> = {
  // The code stands in the terminal, so there is nothing to send.
  '/account/code': ({ tel }) => (tel ? { code: 200 } : { error: true, code: 2006 }),

  '/account/check': ({ tel, code }, server) =>
    tel && code === server.phoneCode
      ? { code: 200, account: tel, platToken: newToken(tel, server) }
      : { error: true, code: 2003 },

  '/account/login': ({ account, platToken }, server) =>
    account && server.tokens.get(platToken) === account
      ? { code: 200, account, platToken, token: newToken(account, server), timeStamp: Date.now(), channel: 1 }
      : { error: true, code: 501 },
};

function newToken(account: string, server: StandInServer): string {
  const token = randomUUID();
  server.tokens.set(token, account);
  return token;
}
