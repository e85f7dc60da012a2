import type { ScrapKind } from '#battle/effects/scrapManners';

/** What the wind carries over a land, and the colours of the grass along its ways and of the dust on them. */
export interface Climate {
  wind: ScrapKind;
  grass: number;
  dust?: number;
}

const mild: Climate = { wind: 'petals', grass: 0x74a880 };
const climates: Record<string, Climate> = {
  snow: { wind: 'flakes', grass: 0xa8c6d8, dust: 0xffffff },
  volcano: { wind: 'embers', grass: 0x5c4a50, dust: 0xa08c88 },
  desert: { wind: 'sand', grass: 0xc9a062 },
  marsh: { wind: 'flakes', grass: 0x8a9a5c },
  cliff: { wind: 'petals', grass: 0x8f8a78 },
  ruins: { wind: 'petals', grass: 0x90a070 },
};

export const climateOf = (map: string): Climate => climates[map] ?? mild;
