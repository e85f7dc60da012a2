import type { ClanController } from '#social/clan/ClanController';
import type { ClanLoad } from '#social/clan/requests/ClanLoad';

/** What members have put up for contribution. */
export class ClanWarehouse {
  readonly stock: ClanLoad<object>;

  constructor(clan: ClanController) {
    this.stock = clan.load('listWarehouse', {});
  }
}
