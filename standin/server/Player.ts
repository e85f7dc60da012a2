/** What the server keeps of a player, grouped as the steps of the login hand it out. */
export interface Player {
  account: string;
  id: string;
  createTime: number;
  /** True until the player has created a leader. */
  recruit: boolean;
  onboardingStage: number;
  player: Record<string, unknown> & { name: string; gold: number; diamond: number };
  resources: Record<string, number>;
  /** `fighter` lists the leader and the team; `horse`, `amulet` and `total` stand beside it. */
  formation: { fighter: object[]; horse?: object; amulet?: object; total?: number };
  building: object[];
  offlineBonus?: object;
}

/** A player on the first day, before the leader is created. */
export function newPlayer(account: string, name: string): Player {
  return {
    account,
    id: `player-${account}`,
    createTime: Date.now(),
    recruit: true,
    onboardingStage: 10,
    player: { name, gold: 1000, diamond: 100, lv: 1, exp: 0, sense: 100, tutorial: 1, newbie: 'step1' },
    resources: {
      lottery: 10,
      lotteryLv: 1,
      mithril: 0,
      speedUp: 0,
      wood: 0,
      food: 0,
      crew: 0,
      trumpet: 0,
      alchemyLv: 1,
    },
    formation: { fighter: [] },
    building: [],
  };
}
