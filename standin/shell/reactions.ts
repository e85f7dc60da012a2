import type { Shell } from './Shell';

/** Who plays may be a minor: `?shell=taptap&age=8&remain=120` in the page's address gives the age class and the seconds left. */
function playTime(): { age: number; remain: number } {
  const given = (name: string) => new RegExp(`[?&]${name}=(\\d+)`).exec(location.href)?.[1];
  return { age: Number(given('age') ?? 18), remain: Number(given('remain') ?? 9999) };
}

/** What the shell does about a text from the page: by the text up to its first bar, with the fields behind it. */
export const reactions: Record<string, (shell: Shell, ...fields: string[]) => void> = {
  TapTap: (shell) => {
    const { account, playerName, platToken } = shell.player;
    shell.say(`TAPTAP_V2|${shell.encode(JSON.stringify({ account, platToken, playerName, ...playTime() }))}`);
  },
  HYKB: (shell) => {
    const { account, playerName, platToken } = shell.player;
    shell.say(`HYKB|${account}|${playerName}|${platToken}`);
  },
  SignStatus: (shell, channel) => reactions[channel === '12' ? 'HYKB' : 'TapTap'](shell),
  RemainTime: (shell) => {
    const { age, remain } = playTime();
    shell.say(`REMAINTIME||||${age}|${remain}`);
  },
  RestartApp: () => location.reload(),
  HotUpdateCheck: (shell) => shell.call('HotUpdateNeed', '{"needUpdate":false}'),
  HotUpdateStart: (shell) => {
    const totalBytes = 1000;
    for (const percent of [0, 50, 100]) {
      const progress = { phase: 'download', percent, downloadedBytes: percent * 10, totalBytes };
      shell.call('HotUpdateProgress', JSON.stringify(progress));
    }
    shell.call('HotUpdateReady', '{}');
  },
};

/** What the shell answers to a request of the page, by module and action. */
export const answers: Record<string, () => object> = {
  'hotUpdate/getEntryUrl': () => ({ ok: true, data: { hotEntryUrl: location.href } }),
};
