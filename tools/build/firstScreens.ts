import { readFile } from 'node:fs/promises';
import type { ComponentDef, ScreenPackage } from '#ui/screenFormat';

/**
 * Screens that nobody should wait for, with what the kit itself shows there. The pictures of each group have a sheet of their
 * own. At the entrance the game behind the sign-in isn't there yet: these are all that its script can make.
 */
const groups = {
  entrance: [
    ...['panelLogin', 'cmpAgeWin', 'panelLoading', 'panelUpdate', 'panelBroken'],
    ...['cmpTip', 'cmpAlertWin', 'cmpBusy', 'cmpWait', 'cmpSkillTip', 'inputBox', 'inputBoxFocus'],
  ],
  home: ['panelHome'],
};

export type FirstScreens = Record<keyof typeof groups, ReadonlySet<string>>;

/** All that stands in the definitions of these screens and of what they contain: names of pictures, texts and more. */
export function firstScreens(components: Record<string, ComponentDef>): FirstScreens {
  const below = (names: string[]) => {
    const strings = new Set(names);
    for (const one of strings) {
      JSON.stringify(components[one] ?? null, (key, value) => {
        if (typeof value === 'string' && key !== 'name' && key !== 'look') strings.add(value);
        return value;
      });
    }
    return strings;
  };
  return { entrance: below(groups.entrance), home: below(groups.home) };
}

/** The package of the entrance, and that of all other screens. */
export function splitPackage(
  whole: ScreenPackage,
  { entrance }: FirstScreens,
): [first: ScreenPackage, rest: ScreenPackage] {
  const { looks, pictures } = whole;
  const [components, otherComponents] = split(whole.components, entrance);
  const [frames, otherFrames] = split(pictures.frames, entrance);
  const [sheets, otherSheets] = split(pictures.sheets, new Set(Object.values(frames).map(({ sheet }) => sheet)));
  return [
    { components, looks, pictures: { ...pictures, sheets, frames } },
    { components: otherComponents, looks: {}, pictures: { sheets: otherSheets, files: {}, frames: otherFrames } },
  ];
}

function split<T>(
  entries: Record<string, T>,
  names: ReadonlySet<string>,
): [these: Record<string, T>, others: Record<string, T>] {
  const part = (isThere: boolean) =>
    Object.fromEntries(Object.entries(entries).filter(([name]) => names.has(name) === isThere));
  return [part(true), part(false)];
}

/** What the entrance writes, with the messages of a sign-in. */
export async function entranceTexts({ entrance }: FirstScreens, tables: string): Promise<string> {
  const table = async (name: string) => JSON.parse(await readFile(`${tables}/${name}_sc.json`, 'utf8'));
  const [{ login }, messages] = await Promise.all([table('gameUI'), table('gameMsg')]);
  const codes = Object.keys(messages).filter((code) => Number(code) < 2100);
  return [...entrance, ...Object.values(login), ...codes.map((code) => messages[code])].join('');
}
