import type { BaseController } from '#framework/BaseController';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { settleOnce } from '#net/settleOnce';
import { addToBalance, loadBalances } from '#rules/balances';
import { toNumber } from '#rules/toNumber';

const SHIELDED = 34001;

/** How it ends to take gold from another player's city. */
interface Endings {
  won(gold: number): void;
  /** The city's shield has kept the player off. */
  shielded(): void;
  failed(code: number | undefined): void;
  /** The connection was lost before the answer. */
  cut?(): void;
}

export function takeLoot(
  owner: BaseController,
  userInfo: UserInfo,
  route: string,
  body: { id: Id | undefined; city: string },
  endings: Endings,
): void {
  settleOnce(route, body, {
    book: (answer) => addToBalance(userInfo, answer, 'gold', toNumber(answer.bonus)),
    recover: () => loadBalances(owner, userInfo),
    goOn: ({ error, code, bonus }) => {
      if (!error) endings.won(toNumber(bonus));
      else if (toNumber(code) === SHIELDED) endings.shielded();
      else endings.failed(code);
    },
    cut: () => endings.cut?.(),
  });
}
