import { mkdir, readFile, writeFile } from 'node:fs/promises';
import subsetFont from 'subset-font';
import { cached, hash } from '#tools/pictures/cache';

const ASCII = Array.from({ length: 95 }, (_, i) => String.fromCharCode(32 + i)).join('');

const BRUSH = 'ma-shan-zheng/files/ma-shan-zheng-chinese-simplified-400-normal.woff2';

/** The 3,755 characters that people write most, for their names and messages. */
const COMMON = new TextDecoder('gb2312').decode(
  Uint8Array.from(Array.from({ length: 40 * 94 - 5 }, (_, i) => [0xb0 + Math.floor(i / 94), 0xa1 + (i % 94)]).flat()),
);

interface Font {
  file: string;
  source: string;
  /** All that the game and its players write, or only what is given. */
  characters: 'all' | 'titles' | string;
}

const fonts: Font[] = [
  {
    file: 'font.ttf',
    source: 'noto-sans-sc/files/noto-sans-sc-chinese-simplified-500-normal.woff2',
    characters: 'all',
  },
  {
    file: 'fontBold.ttf',
    source: 'noto-sans-sc/files/noto-sans-sc-chinese-simplified-700-normal.woff2',
    characters: 'all',
  },
  {
    file: 'fontSerif.ttf',
    source: 'noto-serif-sc/files/noto-serif-sc-chinese-simplified-900-normal.woff2',
    characters: 'titles',
  },
  {
    file: 'fontBrush.ttf',
    source: BRUSH,
    characters:
      '岚上宗门问心战胜利失败成功探索渡突破一二三四五六七八九天劫得手受阻恭喜获继承降服圣兽认可力竭落交锋' +
      // The realms.
      '练气筑基开光融合动虚金丹元婴出窍分神体洞大乘初中后期阶圆满•' +
      // The pills.
      '静凝历悟道',
  },
];

/**
 * Cuts the fonts to the characters that the game needs. `titles` are those of screens and buttons. The
 * characters of the `first` screens are in files of their own; those in `more` have the rest.
 */
export async function buildFonts(folder: string, texts: { all: string; titles: string; first: string }): Promise<void> {
  await mkdir(`${folder}/more`, { recursive: true });
  const first = new Set(ASCII + texts.first);
  await Promise.all(
    fonts.map(async ({ file, source, characters }) => {
      const text = characters === 'all' ? texts.all + COMMON : characters === 'titles' ? texts.titles : characters;
      const needed = [...new Set(ASCII + text)];
      const now = needed.filter((character) => first.has(character));
      const later = needed.filter((character) => !first.has(character));
      await writeFile(`${folder}/${file}`, await cut(source, now.join(''), 'sfnt'));
      await writeFile(`${folder}/more/${file}`, await cut(source, later.join(''), 'sfnt'));
    }),
  );
}

/** The brush font with these characters only, for a page that has to write them before anything is loaded. */
export async function brushFont(characters: string): Promise<string> {
  return (await cut(BRUSH, characters, 'woff2')).toString('base64');
}

function cut(source: string, text: string, targetFormat: 'sfnt' | 'woff2'): Promise<Buffer> {
  const characters = [...new Set(text)].sort().join('');
  return cached(`${hash(source, characters)}.${targetFormat}`, async () =>
    subsetFont(await readFile(`node_modules/@fontsource/${source}`), characters, { targetFormat }),
  );
}
