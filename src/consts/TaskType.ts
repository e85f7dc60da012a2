/** What a task counts. */
export const TaskType = {
  LVUP: 'LvUp',
  PASSLAYER: 'PassLayer',
  DEFEATENEMY: 'DefeatEnemy',
  LOTTERY: 'Lottery',
  LOTTERYLV: 'LotteryLv',
  OCUPPYCITY: 'OcuppyCity', // sic
  ARENA: 'Arena',
  TOWERLV: 'TowerLv',
  TOWNHALLLV: 'TownhallLv',
  HOUSELV: 'HouseLv',
  FOODFACTORYLV: 'FoodFactoryLv',
  ACADEMYLV: 'AcademyLv',
  CAMPLV: 'CampLv',
  HOSPITALLV: 'HospitalLv',
  BANKLV: 'BankLv',
  SLOTSKILL: 'SlotSkill',
  SLOTPARTNER: 'SlotPartner',
  SLOTAMULET: 'SlotAmulet',
  STRENGTHSKILL: 'StrengthSkill',
  STRENGTHPARTNER: 'StrengthPartner',
  STRENGTHAMULET: 'StrengthAmulet',
  LOGIN: 'Login',
  WATCHVIDEO: 'WatchVideo',
  FRIENDVAL: 'FriendVal',
  SLOTHORSE: 'SlotHorse',
} as const;
/**
 * The union of the strings above, taken from the table itself, so a new entry widens it without a
 * second edit. It holds the values, not the keys: 'LvUp' fits, 'LVUP' does not, and 'OcuppyCity'
 * is accepted in that spelling alone.
 */
export type TaskType = (typeof TaskType)[keyof typeof TaskType];
