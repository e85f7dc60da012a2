/** What the player owns, earns or looks up: kinds in server answers and sections of the object table. */
export const EntityType = {
  SUPPORT: 'support',
  WEALTH: 'wealth',
  FOOD: 'food',
  MITHRIL: 'mithril',
  WOOD: 'wood',
  INTEREST: 'interest',
  ITEM: 'item',
  PILL: 'pill',
  GOLD: 'gold',
  GOLDPACK: 'goldpack',
  DIAMOND: 'diamond',
  CURRENDY: 'currency', // sic
  STRENGTH: 'strength',
  DRUG: 'drug',
  STONE: 'stone',
  STONETYPE: 'stoneType',
  REEL: 'reel',
  SKILL: 'skill',
  CITY: 'city',
  LAYER: 'layer',
  BOOK: 'book',
  AUTOSLOTSPEED: 'autoLotterySpeed',
  BUFF: 'buff',
  SLOT: 'slot', // the equipment lottery
  LOTTERY: 'lottery', // draws of the equipment lottery
  HORSE: 'horse',
  BUILDING: 'building',
  EQUIPMENT: 'equipment',
  TASK: 'task',
  MATERIAL: 'material',
  PARTNER: 'partner',
  MONSTER: 'monster',
  UNSEAL: 'unseal', // the shop's draws
  AMULET: 'amulet',
  GIFT: 'gift',
  STATUS: 'status',
  UNION: 'union', // factions
  RELATIONSHIP: 'relationship',
  FACILITY: 'facility',
  SHIELD: 'shield',
  TAX_RATE: 'taxRate',
  CHANCE: 'chance',
  JOB: 'job',
  CULT: 'cult', // cultivation levels
  HERB: 'herb',
  RECIPE: 'recipe',
} as const;
export type EntityType = (typeof EntityType)[keyof typeof EntityType];
