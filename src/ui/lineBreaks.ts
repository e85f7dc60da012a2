import { CanvasTextMetrics, type TextStyle } from 'pixi.js';

/** In letters. */
const LONGEST_SCRAP = 4;
const CLAUSE_END = /[，。；：！？](?![”」』）》，。；：！？…])|.(?=（)/g;
/** The shorter of two lines that end with a clause, as a share of both. */
const SHORTEST_CLAUSE = 0.3;

/** Whether the text's last paragraph leaves only a few letters for its last line. */
export function endsWithScrap(text: string, style: TextStyle): boolean {
  const last = CanvasTextMetrics.measureText(text, style).lines.at(-1)!.trim();
  const most = Math.min(LONGEST_SCRAP, style.wordWrapWidth / style.fontSize / 4);
  return last.length <= most && text.slice(text.lastIndexOf('\n') + 1).trim().length > last.length;
}

/** Parts the last paragraph, if it has two lines, between two clauses, if that leaves neither line too short. */
export function partAtClause(text: string, style: TextStyle): string | null {
  const start = text.lastIndexOf('\n') + 1;
  const last = text.slice(start);
  if (CanvasTextMetrics.measureText(last, style).lines.length !== 2) return null;
  let [best, longest] = [null as string | null, SHORTEST_CLAUSE];
  for (const { index } of last.matchAll(CLAUSE_END)) {
    const parted = `${last.slice(0, index + 1)}\n${last.slice(index + 1)}`;
    const { lineWidths } = CanvasTextMetrics.measureText(parted, style);
    const shorter = Math.min(...lineWidths) / (lineWidths[0] + lineWidths[1]);
    if (lineWidths.length === 2 && shorter > longest) [best, longest] = [parted, shorter];
  }
  return best && text.slice(0, start) + best;
}

/** How narrow the lines can be without more of them, so that none is left with a letter or two. */
export function balancedWidth(text: string, style: TextStyle): number {
  const { wordWrapWidth: widest, fontSize } = style;
  const countLines = (width: number) => {
    style.wordWrapWidth = width;
    return CanvasTextMetrics.measureText(text, style).lines.length;
  };
  const count = countLines(widest);
  const step = fontSize / 2;
  // So many steps narrower, at most to the half.
  let fits = 0;
  for (let over = Math.ceil(widest / 2 / step) + 1; count > 1 && over - fits > 1; ) {
    const steps = (fits + over) >> 1;
    if (countLines(widest - steps * step) === count) fits = steps;
    else over = steps;
  }
  return widest - fits * step;
}
