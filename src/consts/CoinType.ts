/** How a price is paid, or what stands in its place. */
export const CoinType = {
  GOLD: 0,
  DIAMOND: 1,
  CURRENCY: 2, // real money
  POINT: 3,
  FREE: 4,
  AD: 5, // watching an advert
  SELLOUT: 6, // sold out
} as const;
export type CoinType = (typeof CoinType)[keyof typeof CoinType];
