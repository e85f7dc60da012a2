import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { settleOnce } from '#net/settleOnce';
import { addToBalance } from '#rules/balances';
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

export function takeLoot(route: string, userInfo: UserInfo, id: Id | undefined, city: string, endings: Endings): void {
  settleOnce(
    route,
    { id, city },
    (answer) => addToBalance(userInfo, answer, 'gold', toNumber(answer.bonus)),
    ({ error, code, bonus }) => {
      if (!error) endings.won(toNumber(bonus));
      else if (toNumber(code) === SHIELDED) endings.shielded();
      else endings.failed(code);
    },
    () => endings.cut?.(),
  );
}
