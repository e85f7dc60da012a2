import { readFile } from 'node:fs/promises';
import type { ComponentDef } from '#ui/screenFormat';

/**
 * Screens that nobody should wait for. The pictures of each group have a sheet of their own. `entrance` is what a player may
 * see before the game behind the sign-in is there; the last two are pictures that the kit itself shows.
 */
const groups = {
  entrance: [
    'panelLogin',
    'cmpAgeWin',
    'panelLoading',
    'cmpTip',
    'cmpAlertWin',
    'cmpBusy',
    'inputBox',
    'inputBoxFocus',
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
        if (typeof value === 'string' && key !== 'name') strings.add(value);
        return value;
      });
    }
    return strings;
  };
  return { entrance: below(groups.entrance), home: below(groups.home) };
}

/** What the entrance writes, with the messages of a sign-in. */
export async function entranceTexts({ entrance }: FirstScreens, tables: string): Promise<string> {
  const table = async (name: string) => JSON.parse(await readFile(`${tables}/${name}_sc.json`, 'utf8'));
  const [{ login }, messages] = await Promise.all([table('gameUI'), table('gameMsg')]);
  const codes = Object.keys(messages).filter((code) => Number(code) < 2100);
  return [...entrance, ...Object.values(login), ...codes.map((code) => messages[code])].join('');
}
