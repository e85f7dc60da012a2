/** The name that a wrong one probably stands for; none when no name is near. */
export function likelyName(wrong: string, names: Iterable<string>): string | null {
  let likely: string | null = null;
  let nearest = wrong.length > 3 ? 3 : 2;
  for (const name of names) {
    const away = distance(name.toLowerCase(), wrong.toLowerCase());
    if (away < nearest) [likely, nearest] = [name, away];
  }
  return likely;
}

/** How many letters have to be changed, added or dropped to turn one word into the other. */
function distance(a: string, b: string): number {
  let row = [...Array(b.length + 1).keys()];
  for (let i = 1; i <= a.length; i++) {
    const next = [i];
    for (let j = 1; j <= b.length; j++) {
      next[j] = Math.min(row[j] + 1, next[j - 1] + 1, row[j - 1] + (a[i - 1] === b[j - 1] ? 0 : 1));
    }
    row = next;
  }
  return row[b.length];
}
