import type { PageController } from '#ui/PageController';
import type { UIText } from '#ui/UIText';

interface Row {
  get(name: 'txtDesp'): UIText;
  pages(name: 'length'): PageController;
}

/** Words of more letters stand smaller: so they stay in their row. */
export function showWords(row: Row, words: string, most: number): void {
  row.pages('length').selectedPage = words.length > most ? 'long' : 'short';
  row.get('txtDesp').text = words;
}
